import type { HttpBindings } from '@hono/node-server';
import type { Hono } from 'hono';
import type { Fields, Row, School, Store } from './store.ts';

/** What a file in `sections/` exports by default. The README shows one. */
export interface Section {
  /** Lists served by the store alone: list, read, create, change, delete. */
  resources?: Record<string, Resource>;
  /** Calls that must compute. They win over the ones of `resources`. */
  routes?(api: Api): void;
  /** Pages that are no part of the API. */
  pages?(app: App, store: Store): void;
}

/** What the server asks of the school that it serves. */
export interface Rules {
  /** Whose session the header names. */
  accountOf(store: Store, authorization: string | null): Account | null;
  /** Enters an accepted write into the journal. */
  enterWrite(
    call: Call,
    write: { method: string; path: string; address?: string },
    id?: number,
  ): void;
  /** 422 while other records need this one. */
  refuseIfHeld(school: School, resource: string, id: number): void;
}

export interface Resource {
  /** Who may read; every signed-in person when left out. */
  read?: readonly Role[];
  /** Who may create, change and delete; nobody when left out. */
  write?: readonly Role[];
  /** Fields that must not be empty. */
  required?: readonly string[];
  /** Which of the store's resources holds the records, when it has another name, and which of them. */
  from?: { resource: string; where?: Fields };
  /** Whether the caller may know of this record. */
  visible?(row: Row, call: Call): boolean;
  /** Completes or refuses the whole record before it is stored. `before` is missing for a new one. */
  save?(fields: Fields, call: Call, before?: Row): Fields;
  /** What the answer to a change says beside the record. */
  changed?(row: Row, before: Row, school: School): Fields;
  /** Takes along what is only its own. What keeps it from being removed stands in `school/holds.ts`. */
  remove?(row: Row, call: Call): void;
  /** What is sent for a record: joins, computed fields. */
  view?(row: Row, school: School): unknown;
}

/**
 * One request. The handler runs in one transaction, so it must not wait for anything;
 * whatever it wrote is undone when it refuses.
 */
export interface Call {
  /** Whoever asks; a sign-in puts the person here who has come in. */
  user: Account;
  /** The records of the school that the caller acts in. */
  school: School;
  /** The address's `:id` as a number, 0 when there is none. */
  id: number;
  params: Record<string, string>;
  query: Record<string, string>;
  /** The JSON body, or the text fields of a form; of a correction only what was typed (`typed_fields`). */
  body: Fields;
  /** All that was sent, for what a correction adds. */
  form: Fields;
  files: Record<string, Upload>;
  headers: Headers;
  /** Scheme and host under which the caller reached the server. */
  origin: string;
  /** Refuses everybody else with 403. */
  only(roles: readonly Role[]): void;
  /**
   * Refuses with 409 a decision on what is no longer true: `seen_status` says which `status` the caller's page
   * showed. A call that names none is taken as it comes. The message says what is true now.
   */
  refuseUnseen(field: string, present: unknown, message: string): void;
  /** Keeps a file; gives an address that opens without a session. */
  keepFile(file: Upload, expiresAt?: Date): string;
}

export interface Upload {
  name: string;
  type: string;
  bytes: Uint8Array;
}

/** The returned value is sent as JSON; use `Reply` for another status or a file. */
export type Handler = (call: Call) => unknown;

export interface Api {
  get(path: string, handler: Handler, access?: 'open'): void;
  post(path: string, handler: Handler, access?: 'open'): void;
  put(path: string, handler: Handler, access?: 'open'): void;
  patch(path: string, handler: Handler, access?: 'open'): void;
  delete(path: string, handler: Handler, access?: 'open'): void;
}

export class Reply {
  readonly status: number;
  readonly body: string | Uint8Array;
  readonly type: string;
  readonly fileName?: string;

  constructor(
    status: number,
    body: unknown,
    file?: { type: string; name?: string }, // the body is then sent as it is
  ) {
    this.status = status;
    this.body = file ? (body as string | Uint8Array) : JSON.stringify(body ?? {});
    this.type = file?.type ?? 'application/json';
    this.fileName = file?.name;
  }
}

export class Refusal extends Error {
  readonly status: number;
  readonly errors?: Record<string, string[]>;
  /** What the reply says beside both: the record that stands in the way. */
  readonly about?: Fields;

  constructor(status: number, message?: string, errors?: Record<string, string[]>, about?: Fields) {
    super(message);
    this.status = status;
    this.errors = errors;
    this.about = about;
  }
}

export function refuse(...why: ConstructorParameters<typeof Refusal>): never {
  throw new Refusal(...why);
}

/** 422 with every reason in the message, for fields that stand on another step of the form. */
export function refuseWith(errors: Record<string, string[]>): void {
  const texts = Object.values(errors).flat();
  if (texts.length) refuse(422, texts.join(' '), errors);
}

export const isEmpty = (value: unknown) =>
  value === undefined || value === null || (typeof value === 'string' && !value.trim());

/** What was typed, without the blanks around it; null when that is nothing. */
export const text = (value: unknown) => (isEmpty(value) ? null : String(value).trim());
export const isDay = (value: unknown) => /^\d{4}-\d{2}-\d{2}$/.test(String(value));

/** 422 with one message for each field that is missing. */
export function requireFields(fields: Fields, names: readonly string[]): void {
  const missing = names.filter((name) => isEmpty(fields[name]));
  if (!missing.length) return;
  refuse(
    422,
    'Des champs obligatoires sont vides.',
    Object.fromEntries(missing.map((name) => [name, ['Ce champ est obligatoire.']])),
  );
}

/** The page that `page` and `per_page` ask for, with its counts beside `data` and under `meta`. */
export function paged(rows: readonly unknown[], query: Record<string, string>) {
  const per_page = Math.max(1, Number(query['per_page']) || 10);
  const last_page = Math.max(1, Math.ceil(rows.length / per_page));
  const current_page = Math.min(last_page, Math.max(1, Number(query['page']) || 1));
  const meta = { current_page, last_page, per_page, total: rows.length };
  const start = (current_page - 1) * per_page;
  return { data: rows.slice(start, start + per_page), ...meta, meta };
}

export const ROLES = [
  'super_admin',
  'vadovo_admin',
  'founder',
  'accounting',
  'teacher',
  'student',
  'parent',
] as const;

export type Role = (typeof ROLES)[number];

/** The signed-in person in the role and school they act in. */
export interface Account {
  id: number;
  name: string;
  email: string;
  role: Role;
  /** 0 for the platform's administrators, who belong to no school. */
  vadovo_id: number;
  profileId: number;
  sessionId: number;
}

export type App = Hono<{ Bindings: HttpBindings }>;
