/*
 * Wraps each handler in the steps that all API calls share. A request passes the faults set for
 * tests, has its body read, and is then worked on inside one store transaction that finds the
 * account, looks for an earlier answer, runs the handler and records the outcome. Repeated writes
 * are recognised by `X-Sync-Id` in two ways: `underWay` joins those that overlap, the `answers`
 * table serves those that come later. The reply is sent only after the transaction, so a fault can
 * still cut or change it.
 */
import type { HttpBindings } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import type { Context } from 'hono';
import { readCorrection, withoutOvertaken } from './correction.ts';
import type { Faults } from './faults.ts';
import {
  type Account,
  type Api,
  type App,
  type Call,
  type Handler,
  Refusal,
  refuse,
  Reply,
  type Rules,
  type Upload,
} from './section.ts';
import type { Fields, Store } from './store.ts';

type Request = Context<{ Bindings: HttpBindings }>;

/** Turns handlers into routes: session, body, transaction, repeated writes, faults for tests. */
export function apiFor(app: App, store: Store, faults: Faults, rules: Rules): Api {
  const underWay = new Map<string, Promise<Reply>>();

  const answer = async (c: Request, handler: Handler, open: boolean): Promise<Response> => {
    const { incoming } = c.env;
    const method = c.req.method;
    const fault = faults.next(method, c.req.path);
    if (fault.cut === 'unread') return hangUp(c);
    if (fault.cut === 'body') {
      // Waits for the first piece of the body, or its end when there is none, so that the cut
      // falls after sending has begun.
      await new Promise((read) => incoming.once('data', read).once('end', read));
      return hangUp(c);
    }

    const input = await readBody(c);
    // The body is already in memory here, so the work below goes on although the caller is gone.
    if (fault.cut === 'working') hangUp(c);
    const syncId = method === 'GET' ? null : (c.req.header('X-Sync-Id') ?? null);

    const work = async (): Promise<Reply> => {
      try {
        await faults.wait(fault);
        if (fault.status && !fault.recorded) return new Reply(fault.status, fault.body);
        // The callback is synchronous, so nothing in it may be awaited. A refusal thrown inside
        // leaves before `record` runs, so the same id sent again runs the handler again.
        return store.transaction(() => {
          const user = rules.accountOf(store, c.req.header('Authorization') ?? null);
          if (!user && !open) refuse(401, 'Votre session a pris fin.');
          const known = user && syncId && faults.remembersIds && firstAnswer(store, user, syncId);
          if (known) return known;
          const call = callOf(c, store, user, input);
          const result = handler(call);
          const reply = result instanceof Reply ? result : new Reply(200, result);
          // Looks at `call.user`, not `user`: a sign-in starts without a session, and its handler
          // puts the person there. With id 0 nobody is known and nothing is entered.
          if (method !== 'GET' && call.user.id && reply.status < 400) enterWrite(c, call, result);
          if (method !== 'GET' && user) record(c, user, syncId, input.body, reply);
          return reply;
        });
      } catch (error) {
        // Errors become replies here, so a request waiting on the same promise gets an answer too.
        return refusalReply(error);
      }
    };

    // The same write sent twice at once: the second waits for the first and gets its answer.
    const key = syncId && faults.remembersIds && `${c.req.header('Authorization')} ${syncId}`;
    // The key joins the session header with the id, so equal ids from different sessions stay
    // apart. A GET has no id and is always worked on directly.
    const running = key ? (underWay.get(key) ?? work()) : work();
    if (key) {
      underWay.set(key, running);
      void running.finally(() => underWay.delete(key));
    }
    const reply = await running;

    if (fault.cut === 'working') return RESPONSE_ALREADY_SENT;
    if (fault.cut === 'recorded') return hangUp(c);
    if (fault.cut === 'answer') return hangUp(c, reply);
    if (fault.without) return send(c, lacking(reply, fault.without));
    // With `recorded`, the work has been done and stored by now, and only the answer is replaced
    // by the fault's status.
    return send(c, fault.status ? new Reply(fault.status, fault.body) : reply);
  };

  // Runs inside the handler's transaction, so the stored answer and the change it reports are kept
  // or undone together. `slice(4)` takes off `/api`.
  const record = (c: Request, user: Account, syncId: string | null, body: Fields, reply: Reply) => {
    if (syncId && faults.remembersIds)
      store.db
        .prepare('INSERT INTO answers VALUES (?, ?, ?, ?, ?)')
        .run(user.id, syncId, reply.status, reply.type, reply.body);
    if (faults.journal)
      store.db
        .prepare(
          'INSERT INTO journal (user, profile, sync_id, method, path, body) VALUES (?, ?, ?, ?, ?, ?)',
        )
        .run(
          user.id,
          user.profileId,
          syncId,
          c.req.method,
          c.req.path.slice(4),
          JSON.stringify(body),
        );
  };

  const enterWrite = (c: Request, call: Call, result: unknown) => {
    // Finds the id in results shaped like `{ data: { id: 12 } }`; for other shapes it is
    // undefined.
    const created = (result as { data?: { id?: number } | null } | null)?.data?.id;
    const address = c.env.incoming.socket.remoteAddress;
    rules.enterWrite(call, { method: c.req.method, path: c.req.path, address }, created);
  };

  const on =
    (method: string) =>
    (path: string, handler: Handler, access?: 'open'): void => {
      app.on(method, `/api${path}`, (c) => answer(c, handler, access === 'open'));
    };
  return {
    get: on('GET'),
    post: on('POST'),
    put: on('PUT'),
    patch: on('PATCH'),
    delete: on('DELETE'),
  };
}

/**
 * Searches by user and id together, so nobody is given an answer stored for another account.
 */
function firstAnswer(store: Store, user: Account, syncId: string): Reply | undefined {
  const known = store.db
    .prepare('SELECT status, type, body FROM answers WHERE user = ? AND sync_id = ?')
    .get(user.id, syncId) as { status: number; type: string; body: string } | undefined;
  return known && new Reply(known.status, known.body, { type: known.type });
}

interface Input {
  body: Fields;
  files: Record<string, Upload>;
}

async function readBody(c: Request): Promise<Input> {
  const files: Record<string, Upload> = {};
  if (!c.req.header('Content-Type')?.startsWith('multipart/form-data')) {
    const text = await c.req.text();
    try {
      return { body: text ? (JSON.parse(text) as Fields) : {}, files };
    } catch {
      // A body that is not valid JSON counts as empty; the handler then decides what is missing.
      return { body: {}, files };
    }
  }
  const body: Fields = {};
  for (const [name, value] of Object.entries(await c.req.parseBody())) {
    if (value instanceof File)
      files[name] = { name: value.name, type: value.type, bytes: await value.bytes() };
    else body[name] = value;
  }
  return { body, files };
}

/**
 * Stands in when there is no session, so handlers need no null check. Its role opens nothing:
 * `only` tests the missing user itself and refuses before looking at roles.
 */
const NOBODY: Account = {
  id: 0,
  name: '',
  email: '',
  role: 'parent',
  vadovo_id: 0,
  profileId: 0,
  sessionId: 0,
};

function callOf(c: Request, store: Store, user: Account | null, input: Input): Call {
  const { origin } = new URL(c.req.url);
  const params = c.req.param() as Record<string, string>;
  const { said, seen } = readCorrection(input.body);
  const school = store.school(user?.vadovo_id ?? 0);
  const id = Number(params['id']) || 0;
  const proposed = (input.body['proposed_fields'] ?? []) as readonly string[];
  // `/api/users/12` gives `users`. An address that does not end in a number gives an empty name.
  const [, resource = ''] = /^\/api\/(.+)\/\d+$/.exec(c.req.path) ?? [];
  // Teachers, pupils and parents are users.
  const record = (proposed.length && (school.get(resource, id) ?? school.get('users', id))) || {};
  // The order matters: `body` must follow the spread to replace the raw one, which stays available
  // as `form`.
  return {
    ...input,
    body: withoutOvertaken(said, proposed, record),
    form: input.body,
    refuseUnseen: (field, present, message) => {
      if (field in seen && seen[field] !== present) refuse(409, message);
    },
    user: user ?? NOBODY,
    school,
    id,
    params,
    query: c.req.query(),
    headers: c.req.raw.headers,
    origin,
    only: (roles) => {
      if (!user || !roles.includes(user.role)) refuse(403);
    },
    keepFile: (file, expiresAt) => origin + store.keepFile(file, expiresAt),
  };
}

function refusalReply(error: unknown): Reply {
  if (error instanceof Refusal) {
    const { status, errors, about } = error;
    // A 403 without words gets a general message; any other refusal without words is sent without
    // `message`.
    const message = error.message || (status === 403 && 'Action non autorisée pour votre rôle.');
    return new Reply(status, { ...about, ...(message && { message }), ...(errors && { errors }) });
  }
  console.error(error);
  return new Reply(500, { message: "Le serveur de l'école a rencontré une erreur." });
}

/**
 * A reviver that returns undefined deletes the key, so a named field disappears at every depth of
 * the JSON.
 */
function lacking(reply: Reply, fields: readonly string[]): Reply {
  const text = new TextDecoder().decode(Buffer.from(reply.body));
  const left = (name: string, value: unknown) => (fields.includes(name) ? undefined : value);
  return new Reply(reply.status, JSON.parse(text, left));
}

function send(c: Request, reply: Reply): Response {
  const headers: Record<string, string> = {
    'Content-Type': reply.type,
    'Cache-Control': 'no-store',
  };
  if (reply.fileName) headers['Content-Disposition'] = `attachment; filename="${reply.fileName}"`;
  return c.body(reply.body as string, reply.status as 200, headers);
}

/** Ends the connection without an answer, or in the middle of one. */
function hangUp(c: Request, reply?: Reply): Response {
  const { incoming, outgoing } = c.env;
  if (!reply) incoming.socket.destroy();
  else if ('writeHead' in outgoing) {
    const body = Buffer.from(reply.body);
    outgoing.writeHead(reply.status, {
      'Content-Type': reply.type,
      'Content-Length': body.length,
      'Access-Control-Allow-Origin': '*',
    });
    // The header has announced the full length, but only half follows: of 100 bytes the caller
    // gets at most 50, and can tell that the answer is incomplete. The socket is closed once that
    // half has been written.
    outgoing.write(body.subarray(0, body.length / 2), () => incoming.socket.destroy());
  }
  return RESPONSE_ALREADY_SENT;
}
