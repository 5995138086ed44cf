import { HttpErrorResponse } from '@angular/common/http';
import { catchError, map, Observable, of, throwError } from 'rxjs';

/** The server's answer to a read. */
export interface Reply<T> {
  data?: T | null;
}

/** The record that a reply holds, or nothing: `http.get<Reply<School>>(...).pipe(record)`. */
export const record = <T>(replies: Observable<Reply<T> | null>): Observable<T | undefined> =>
  replies.pipe(map((reply) => reply?.data ?? undefined));

/** Where a page can't do without it: a reply that lacks it could not be read. `.pipe(record, needed)` */
export const needed = <T>(answers: Observable<T | undefined>): Observable<T> =>
  answers.pipe(
    map((answer) => {
      if (answer === undefined) throw new TypeError('The reply has no "data".');
      return answer;
    }),
  );

/** The records of a list; a reply without any is an empty one: `http.get<Reply<Row[]>>(...).pipe(records)`. */
export const records = <T>(replies: Observable<Reply<T[]> | null>): Observable<T[]> =>
  replies.pipe(map((reply) => reply?.data ?? []));

/** A deletion that finds no record has reached its aim: somebody else was quicker. `delete(id).pipe(goneIsDeleted)` */
export const goneIsDeleted = <T>(deletion: Observable<T>): Observable<T | null> =>
  deletion.pipe(
    catchError((error: unknown) =>
      error instanceof HttpErrorResponse && error.status === 404
        ? of(null)
        : throwError(() => error),
    ),
  );

/** The body of a refused request. Status 422 marks what somebody has to correct. */
export interface ValidationErrorReply {
  message?: string;
  /** What is wrong with each field. */
  errors?: Readonly<Record<string, string[]>>;
}

/** Where a list that the server pages stands. */
export interface PagedMeta {
  current_page: number;
  last_page: number;
  per_page: number;
  total: number;
}

/** The answer to a write. One kept for later has no record, but the queue's sentence. */
export interface WriteReply<T = unknown> extends Reply<T> {
  offline?: boolean;
  message?: string;
}

/** The answer to a roll or a sheet of marks names whom it did not record. */
export interface SheetReply {
  /** They have left the class. */
  left_out?: readonly string[];
  /** Somebody else has corrected them since the page was read. */
  overtaken?: readonly string[];
}
