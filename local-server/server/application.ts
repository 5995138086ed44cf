/*
 * Answers GET requests with files from the build folder, compressed where the browser accepts it.
 * A path is first resolved to a file, then its extension decides type and compression, and its
 * name decides how long browsers and this server may keep it.
 */
import { readFile } from 'node:fs/promises';
import { extname, join, normalize } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import type { App } from './section.ts';

const TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.webp': 'image/webp',
  '.ico': 'image/x-icon',
  '.woff2': 'font/woff2',
  '.txt': 'text/plain; charset=utf-8',
};
/**
 * Matches names such as `/main-AB12CD34.js`, at the top or in `media/`: a dash and eight
 * characters before the extension.
 */
const HASHED_NAME = /^\/(media\/)?[^/]+-[\w-]{8}\.(js|css|woff2)$/;
const ALREADY_SMALL = ['.png', '.jpg', '.webp', '.woff2'];

const compress = {
  br: (bytes: Buffer) =>
    promisify(brotliCompress)(bytes, { params: { [constants.BROTLI_PARAM_QUALITY]: 9 } }),
  gzip: promisify(gzip),
};
type Encoding = keyof typeof compress;

/** Serves the built application; addresses of its pages all open its start page. */
export function serveApplication(app: App, folder: string): void {
  const compressed = new Map<string, Promise<Buffer>>();

  app.get('*', async (c) => {
    const asked = normalize(decodeURIComponent(c.req.path));
    // A path without an extension, such as `/classes/12`, is a page of the application, whose own
    // router takes over in the browser.
    const path = extname(asked) ? asked : '/index.html';
    const bytes = await readFile(join(folder, path)).catch(() => null);
    if (!bytes)
      return c.text('Introuvable. Lancez « npm run build » pour créer les fichiers.', 404);

    const kind = extname(path);
    const accepted = c.req.header('Accept-Encoding') ?? '';
    // The order of the list decides: `br` wins when the header names both.
    const encoding = (['br', 'gzip'] as Encoding[]).find((name) => accepted.includes(name));
    c.header('Content-Type', TYPES[kind] ?? 'application/octet-stream');
    c.header('Vary', 'Accept-Encoding');
    c.header(
      'Cache-Control',
      HASHED_NAME.test(path) ? 'public, max-age=31536000, immutable' : 'no-cache',
    );
    if (!encoding || ALREADY_SMALL.includes(kind)) return c.body(new Uint8Array(bytes));

    // A new build changes the files below a running server; only a hashed name keeps its content.
    const key = `${encoding} ${path}`;
    // The map holds promises, not finished bytes, so requests that arrive during a compression
    // share it instead of starting another.
    const small = compressed.get(key) ?? compress[encoding](bytes);
    if (HASHED_NAME.test(path)) compressed.set(key, small);
    c.header('Content-Encoding', encoding);
    return c.body(new Uint8Array(await small));
  });
}
