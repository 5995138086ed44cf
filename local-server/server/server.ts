import { serve } from '@hono/node-server';
import { type Context, Hono } from 'hono';
import { compress } from 'hono/compress';
import { cors } from 'hono/cors';
import { etag, RETAINED_304_HEADERS } from 'hono/etag';
import type { AddressInfo } from 'node:net';
import { serveApplication } from './application.ts';
import { apiFor } from './calls.ts';
import { Faults } from './faults.ts';
import { localPagesOnly } from './page-rules.ts';
import { resourceRoutes } from './resources.ts';
import type { App, Rules, Section } from './section.ts';
import type { Store } from './store.ts';

export interface Options {
  /** 0 takes any free port. */
  port: number;
  /** The address it listens on; by default only this machine reaches it. */
  host?: string;
  /** Folder of the built application. */
  application: string;
  /** Opens the addresses by which tests cause faults and read the journal. */
  forTests?: boolean;
}

/** Answers for the schools of a store by their sections' calls. Gives the port it listens on. */
export function startServer(
  store: Store,
  sections: readonly Section[],
  rules: Rules,
  options: Options,
): Promise<number> {
  const app: App = new Hono();
  app.use(localPagesOnly);
  app.use(
    cors({
      origin: '*',
      allowHeaders: [
        'Authorization',
        'Accept',
        'Content-Type',
        'If-None-Match',
        'X-Offline-Synced',
        'X-Sync-Id',
        'X-Sync-Timestamp',
      ],
      exposeHeaders: ['Content-Disposition', 'ETag'],
      maxAge: 600,
    }),
  );

  // On a slow line a list travels packed, and only when it has changed.
  // A page of another host gets no answer without its permission, "unchanged" included.
  const retainedHeaders = [...RETAINED_304_HEADERS, 'Access-Control-Allow-Origin'];
  app.use('/api/*', compress(), etag({ retainedHeaders }));

  const faults = new Faults(!!options.forTests);
  if (options.forTests) faults.routes(app, store);
  const api = apiFor(app, store, faults, rules);
  for (const section of sections) section.routes?.(api);
  for (const section of sections)
    for (const [name, resource] of Object.entries(section.resources ?? {}))
      resourceRoutes(api, name, resource, rules);
  app.all('/api/*', (c) => c.json({ message: "Cette adresse n'existe pas." }, 404));

  const sendFile = (c: Context, key: string) => {
    const file = store.db
      .prepare('SELECT type, bytes FROM files WHERE key = ? AND (expires IS NULL OR expires > ?)')
      .get(key, Date.now()) as { type: string; bytes: Uint8Array } | undefined;
    if (!file) return c.text("Ce lien n'est plus valable.", 404);
    c.header('Content-Type', file.type);
    c.header('Content-Security-Policy', "default-src 'none'; style-src 'unsafe-inline'; sandbox");
    c.header('X-Content-Type-Options', 'nosniff');
    return sendPart(c, new Uint8Array(file.bytes));
  };
  // A name may follow, for people to read.
  app.get('/files/:key/:name?', (c) => sendFile(c, c.req.param('key')));
  app.get('/storage/*', (c) => sendFile(c, c.req.path.slice('/storage/'.length)));
  for (const section of sections) section.pages?.(app, store);
  serveApplication(app, options.application);

  return new Promise((started, failed) => {
    const server = serve(
      {
        fetch: app.fetch,
        port: options.port,
        hostname: options.host ?? '127.0.0.1',
        // With the quicker response objects, an answer cut off on purpose would be written twice.
        overrideGlobalObjects: false,
      },
      ({ port }: AddressInfo) => started(port),
    );
    server.on('error', failed);
  });
}

/** Some browsers play a video only from a server that gives the part they ask for. */
function sendPart(c: Context, bytes: Uint8Array<ArrayBuffer>) {
  c.header('Accept-Ranges', 'bytes');
  const [, from, to] = /^bytes=(\d*)-(\d*)$/.exec(c.req.header('Range') ?? '') ?? [];
  if (!from && !to) return c.body(bytes);
  const size = bytes.length;
  const first = from ? Number(from) : Math.max(size - Number(to), 0);
  const last = from && to ? Math.min(Number(to), size - 1) : size - 1;
  if (first > last) return c.body(null, 416, { 'Content-Range': `bytes */${size}` });
  const range = `bytes ${first}-${last}/${size}`;
  return c.body(bytes.slice(first, last + 1), 206, { 'Content-Range': range });
}
