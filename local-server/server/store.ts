import { randomUUID } from 'node:crypto';
import { DatabaseSync } from 'node:sqlite';
import { moment } from './clock.ts';

/** One record as the server sends it. Name the fields you read: `school.list<{ label: string }>(…)`. */
export type Row<T = Record<string, unknown>> = T & { id: number };
export type Fields = Record<string, unknown>;

interface Stored {
  id: number;
  data: string;
}

/** A record before and after a change; after a removal it has no fields. */
export interface Change {
  resource: string;
  before: Fields;
  after: Fields;
}

/** Every record of every resource, as JSON, in one SQLite table. */
export class Store {
  readonly db: DatabaseSync;
  /** What the running transaction has changed so far. */
  readonly changes: Change[] = [];

  constructor(file: string) {
    this.db = new DatabaseSync(file);
    this.db.exec(`
      PRAGMA journal_mode = WAL;
      PRAGMA synchronous = NORMAL;
      CREATE TABLE IF NOT EXISTS rows (
        resource TEXT, id INTEGER, school INTEGER, data TEXT, PRIMARY KEY (resource, id)
      ) WITHOUT ROWID;
      CREATE INDEX IF NOT EXISTS rows_of_school ON rows (resource, school);
      CREATE INDEX IF NOT EXISTS rows_of_user ON rows (resource, json_extract(data, '$."user_id"'));
      CREATE INDEX IF NOT EXISTS rows_of_pupil ON rows (resource, json_extract(data, '$."student_user_id"'));
      CREATE INDEX IF NOT EXISTS rows_of_email ON rows (resource, lower(json_extract(data, '$."email"')));
      CREATE TABLE IF NOT EXISTS last_ids (resource TEXT PRIMARY KEY, id INTEGER);
      CREATE TABLE IF NOT EXISTS seeded (section TEXT, school INTEGER, PRIMARY KEY (section, school));
      CREATE TABLE IF NOT EXISTS files (key TEXT PRIMARY KEY, type TEXT, bytes BLOB, expires INTEGER);
      CREATE TABLE IF NOT EXISTS answers (
        user INTEGER, sync_id TEXT, status INTEGER, type TEXT, body BLOB, PRIMARY KEY (user, sync_id)
      );
      CREATE TABLE IF NOT EXISTS journal (
        number INTEGER PRIMARY KEY, user INTEGER, profile INTEGER, sync_id TEXT, method TEXT, path TEXT,
        body TEXT
      );
    `);
  }

  school(id: number): School {
    return new School(this, id);
  }

  /** Records of all schools. */
  everywhere<T = Fields>(resource: string, where: Fields = {}): Row<T>[] {
    return this.select(resource, null, where);
  }

  /** Gives the file's address on this server. */
  keepFile(file: { type: string; bytes: Uint8Array }, expiresAt?: Date): string {
    const key = randomUUID();
    this.db
      .prepare('INSERT INTO files VALUES (?, ?, ?, ?)')
      .run(key, file.type, file.bytes, expiresAt?.getTime() ?? null);
    return `/files/${key}`;
  }

  /** Gives the path at which the file can be opened under "/storage/", for good and without a session. */
  keepPublicFile(folder: string, { type, bytes }: { type: string; bytes: Uint8Array }): string {
    const path = `${folder}/${randomUUID()}.${type.split('/')[1]}`;
    this.db.prepare('INSERT INTO files VALUES (?, ?, ?, NULL)').run(path, type, bytes);
    return path;
  }

  transaction<T>(work: () => T): T {
    this.db.exec('BEGIN IMMEDIATE');
    this.changes.length = 0;
    try {
      const result = work();
      this.db.exec('COMMIT');
      return result;
    } catch (error) {
      this.db.exec('ROLLBACK');
      throw error;
    }
  }

  select<T>(resource: string, school: number | null, where: Fields): Row<T>[] {
    const tests = ['resource = ?'];
    const values: (string | number | null)[] = [resource];
    if (school !== null) {
      tests.push('school = ?');
      values.push(school);
    }
    for (const [field, value] of Object.entries(where)) {
      tests.push(field === 'id' ? 'id = ?' : `json_extract(data, '$."${field}"') IS ?`);
      values.push(typeof value === 'boolean' ? Number(value) : (value as string | number | null));
    }
    const rows = this.db
      .prepare(`SELECT id, data FROM rows WHERE ${tests.join(' AND ')} ORDER BY id`)
      .all(...values) as unknown as Stored[];
    return rows.map((row) => ({ id: row.id, ...JSON.parse(row.data) }) as Row<T>);
  }
}

/** The records of one school. School 0 is the platform: accounts' profiles, sessions, the schools themselves. */
export class School {
  readonly store: Store;
  readonly id: number;

  constructor(store: Store, id: number) {
    this.store = store;
    this.id = id;
  }

  /** The school's own record, with `name` and `type`. */
  get record(): Row<{ name: string; type: string; is_active: boolean }> | undefined {
    return this.store.school(0).get('schools', this.id);
  }

  /** `where` compares single fields: `{ vadovo_year_id: 2, status: 'active' }`. */
  list<T = Fields>(resource: string, where: Fields = {}): Row<T>[] {
    return this.store.select(resource, this.id, where);
  }

  find<T = Fields>(resource: string, where: Fields): Row<T> | undefined {
    return this.list<T>(resource, where)[0];
  }

  get<T = Fields>(resource: string, id: unknown): Row<T> | undefined {
    return this.find<T>(resource, { id: Number(id) || 0 });
  }

  create<T = Fields>(resource: string, fields: Fields): Row<T> {
    const { id } = this.store.db
      .prepare(
        `INSERT INTO last_ids VALUES (?, 1)
         ON CONFLICT (resource) DO UPDATE SET id = id + 1 RETURNING id`,
      )
      .get(resource) as { id: number };
    const created = now();
    const data = { created_at: created, updated_at: created, ...fields };
    this.store.db
      .prepare('INSERT INTO rows VALUES (?, ?, ?, ?)')
      .run(resource, id, this.id, JSON.stringify({ ...data, id: undefined }));
    return { ...data, id } as unknown as Row<T>;
  }

  /** Changes the given fields and leaves the others. */
  change<T = Fields>(resource: string, id: number, fields: Fields): Row<T> {
    const before = this.get(resource, id) ?? {};
    const data = { ...before, ...fields, updated_at: now(), id };
    this.store.changes.push({ resource, before, after: data });
    this.store.db
      .prepare('UPDATE rows SET data = ? WHERE resource = ? AND id = ? AND school = ?')
      .run(JSON.stringify({ ...data, id: undefined }), resource, id, this.id);
    return data as unknown as Row<T>;
  }

  /** Changes the record that `where` finds, or creates it. */
  put(resource: string, where: Fields, fields: Fields): void {
    const known = this.find(resource, where);
    if (known) this.change(resource, known.id, fields);
    else this.create(resource, { ...where, ...fields });
  }

  remove(resource: string, id: number): void {
    this.store.changes.push({ resource, before: this.get(resource, id) ?? {}, after: {} });
    this.store.db
      .prepare('DELETE FROM rows WHERE resource = ? AND id = ? AND school = ?')
      .run(resource, id, this.id);
  }

  removeAll(resource: string, where: Fields): void {
    for (const { id } of this.list(resource, where)) this.remove(resource, id);
  }
}

/** With six fraction digits, as many servers write it. */
export function now(): string {
  return moment().toISOString().replace('Z', '000Z');
}
