/*
 * Runs the calls for pupils, their documents and registration drafts, and keeps the pupil list and
 * the state of the last failure in signals. The public calls go through `attempt`, which turns a
 * failure into a plain value and lets `capture` record its cause, text and field errors.
 * `answered` and `heard` do the reverse for callers that need an error: they read the cause back
 * from `causeState`. This works because the cause is settled in the same turn in which a call
 * delivers its value, so neither may be delayed.
 */
import { HttpContext, HttpErrorResponse } from '@angular/common/http';
import { computed, inject, Injectable } from '@angular/core';
import {
  catchError,
  defaultIfEmpty,
  defer,
  EMPTY,
  finalize,
  map,
  mergeMap,
  Observable,
  of,
  tap,
  throwError,
} from 'rxjs';
import { AuthService } from '../core/auth.service';
import { NotSentError } from '../core/offline/own-write';
import { forSameOwner, owned } from '../core/owned';
import { ValidationErrorReply, WriteReply } from '../core/reply';
import { knownPupil } from '../school-data/known-pupil.component';
import { RegistrationDraft, RegistrationPayload } from './registration-draft.model';
import { RegistrationDraftsApiService } from './registration-drafts-api.service';
import {
  Student,
  StudentChanges,
  StudentDocumentFiles,
  StudentDocumentLink,
  StudentDocumentType,
} from './student.model';
import { StudentsApiService } from './students-api.service';

/**
 * This text is also a mark: `reason` compares `error` with it to find out whether anything more
 * precise is known.
 */
const UNKNOWN = 'Une erreur est survenue.';

type FieldErrors = NonNullable<ValidationErrorReply['errors']>;

/**
 * Used when the refusal brings no message of its own. A status that is not listed, 0 included,
 * gets UNKNOWN.
 */
const SENTENCES: Readonly<Record<number, string>> = {
  401: 'Vous devez vous reconnecter.',
  403: 'Action non autorisée pour votre rôle.',
  404: 'Ressource introuvable.',
  422: 'Données invalides.',
};

/**
 * The pupils and the last refusal, shared by the pupil screens. No call fails: a refusal yields
 * nothing and leaves its text in `error`.
 */
@Injectable({ providedIn: 'root' })
export class StudentsFacadeService {
  private readonly studentsApi = inject(StudentsApiService);
  private readonly draftsApi = inject(RegistrationDraftsApiService);

  private readonly owner = inject(AuthService).owner;
  private readonly studentsState = owned<Student[]>([]);
  private readonly loadingState = owned(false);
  private readonly errorState = owned<string | null>(null);
  private readonly fieldErrorsState = owned<FieldErrors>({});
  /** How the call that ended last has failed: in the turn in which a call ends, its own failure. */
  private readonly causeState = owned<unknown>(null);
  /**
   * Identifies the newest load by object identity; it is compared and never read for content.
   */
  private latestLoad?: object;

  readonly students = this.studentsState.asReadonly();
  readonly loading = this.loadingState.asReadonly();
  readonly error = this.errorState.asReadonly();
  /** The status with which the last call failed; 0 when no answer came. */
  readonly failure = computed(() => {
    const cause = this.causeState();
    // Null means that no failure is kept, which is different from 0, a failure without an HTTP
    // status.
    if (!cause) return null;
    return cause instanceof HttpErrorResponse ? cause.status : 0;
  });
  /** The last call has not left the device. */
  readonly isUnsent = computed(() => this.causeState() instanceof NotSentError);
  /** The last refusal as far as somebody gave a reason, for screens with a sentence of their own. */
  readonly reason = computed(() => (this.error() === UNKNOWN ? null : this.error()));
  readonly knownPupil = computed(() => knownPupil(this.causeState()));
  readonly fieldErrors = this.fieldErrorsState.asReadonly();
  readonly hasStudents = computed(() => this.students().length > 0);

  loadStudents(
    classId?: number | string | null,
    marked?: (context: HttpContext) => HttpContext,
  ): Observable<Student[]> {
    // Each subscription is a load of its own, and nothing is reset or requested before it. A load
    // overtaken by a later one still yields its pupils to its own subscriber but leaves the shared
    // list alone: if class 7 is asked for second and answered first, the late first answer is not
    // stored.
    return defer(() => {
      const load = (this.latestLoad = {});
      const isLatest = () => this.latestLoad === load;
      this.errorState.set(null);
      this.loadingState.set(true);
      return this.attempt(this.studentsApi.list(classId, marked), [], (students) => {
        if (!isLatest()) return;
        this.studentsState.set(students);
        // Loading ends before the subscriber gets the pupils. The `finalize` below covers failure
        // and an early unsubscribe, and its check keeps an overtaken load from ending the loading
        // state of the newer one.
        this.loadingState.set(false);
      }).pipe(finalize(() => isLatest() && this.loadingState.set(false)));
    });
  }

  /** As `loadStudents`, for screens that have to hear how a read failed. */
  readStudents(marked?: (context: HttpContext) => HttpContext): Observable<readonly Student[]> {
    // Yields the shared list and not this load's own reply, so a reader whose load was overtaken
    // gets what the screens show.
    return this.answered(this.loadStudents(null, marked)).pipe(map(() => this.students()));
  }

  readStudent(id: number): Observable<Student> {
    // `getStudent` clears the error as soon as it is called; the `defer` puts that off until
    // somebody subscribes.
    return this.answered(defer(() => this.getStudent(id)));
  }

  getStudent(id: number): Observable<Student | null> {
    this.errorState.set(null);
    return this.attempt(this.studentsApi.get(id), null);
  }

  /** The whole reply: a change kept for later has no pupil but the queue's sentence. */
  updateStudent(id: number, changes: StudentChanges): Observable<WriteReply<Student> | null> {
    // Clears the field errors too, so that marks from an earlier attempt do not stay on the form.
    // Calls that clear only `errorState` leave them standing.
    this.resetErrors();
    return this.attempt(this.studentsApi.update(id, changes), null);
  }

  deleteStudent(id: number): Observable<boolean> {
    // The reply is replaced by true, because `attempt` would take an empty one for a failure and
    // yield false.
    const removed = this.studentsApi.remove(id).pipe(map(() => true));
    return this.attempt(removed, false, () =>
      this.studentsState.update((students) => students.filter((student) => student.id !== id)),
    );
  }

  getDraft(id: number): Observable<RegistrationDraft | null> {
    this.errorState.set(null);
    return this.attempt(this.draftsApi.get(id), null);
  }

  createDraft(payload: RegistrationPayload = {}): Observable<RegistrationDraft | null> {
    this.resetErrors();
    return this.attempt(this.draftsApi.create(payload), null);
  }

  updateDraft(
    id: number,
    payload: RegistrationPayload,
    step?: number,
  ): Observable<RegistrationDraft | null> {
    // Field errors from an earlier refusal remain, unless this call is refused with new ones.
    this.errorState.set(null);
    return this.attempt(this.draftsApi.update(id, payload, step), null);
  }

  finalizeDraft(
    id: number,
    payload: RegistrationPayload,
    files: StudentDocumentFiles,
    context?: HttpContext,
  ): Observable<Student | null> {
    this.resetErrors();
    return this.attempt(this.draftsApi.finalize(id, payload, files, context), null);
  }

  issueDocumentLink(
    id: number,
    document: StudentDocumentType,
  ): Observable<StudentDocumentLink | null> {
    this.errorState.set(null);
    return this.attempt(this.studentsApi.issueDocumentLink(id, document), null);
  }

  uploadDocument(
    id: number,
    document: StudentDocumentType,
    file: File,
  ): Observable<Student | null> {
    this.errorState.set(null);
    const uploaded = this.studentsApi
      .uploadDocument(id, document, file)
      .pipe(map((reply) => reply.data));
    return this.attempt(uploaded, null, (updated) => {
      // A reply without a pupil changes nothing in the list. Otherwise the pupil replaces the
      // entry with the same id; one that is not in the list is not added.
      if (!updated) return;
      this.studentsState.update((students) =>
        students.map((student) => (student.id === updated.id ? updated : student)),
      );
    });
  }

  /** For `ScreenWriteService`, which has to hear how a write failed. */
  heard<T>(call: Observable<T | null>): Observable<T> {
    // Only null counts as a refusal here. A call that marks failure in another way, such as the
    // false of `deleteStudent`, would pass as a success.
    return call.pipe(
      mergeMap((reply) => (reply === null ? throwError(() => this.causeState()) : of(reply))),
    );
  }

  private answered<T>(call: Observable<T | null>): Observable<T> {
    return call.pipe(
      mergeMap((reply) => {
        // The cause is asked before the value, since a failed load yields an empty list, which
        // looks like a good answer. Null without a cause completes without a value.
        if (this.causeState()) return throwError(() => this.causeState());
        return reply === null ? EMPTY : of(reply);
      }),
    );
  }

  resetErrors(): void {
    this.errorState.set(null);
    this.fieldErrorsState.set({});
  }

  /** Yields `failed` on a refusal, and for a reply that was asked for by somebody else. */
  private attempt<T, F>(
    call: Observable<T>,
    failed: F,
    succeed?: (value: T) => void,
  ): Observable<NonNullable<T> | F> {
    return defer(() => {
      this.causeState.set(null);
      // A reply held back because the owner has changed leaves the stream empty; `defaultIfEmpty`
      // then yields `failed` although no cause is recorded. As `catchError` comes after `tap`, an
      // error thrown in `succeed` is captured as well.
      return call.pipe(
        forSameOwner(this.owner),
        tap((value) => {
          // Cleared again because another call may have failed since this one began. Without it, a
          // pupil arriving after a refused upload would be reported by `answered` with the
          // upload's 422.
          this.causeState.set(null);
          succeed?.(value);
        }),
        map((value) => value ?? failed),
        catchError((error: unknown) => {
          this.capture(error);
          return of(failed);
        }),
        defaultIfEmpty(failed),
      );
    });
  }

  private capture(error: unknown): void {
    // An error that did not come from HTTP has neither body nor status: it falls to status 0 and
    // so to UNKNOWN, while `causeState` keeps the error itself.
    const refusal = error instanceof HttpErrorResponse ? error : null;
    const { errors, message } = (refusal?.error ?? {}) as ValidationErrorReply;
    this.causeState.set(error);
    // Replaced only when the reply brings some; a refusal without field errors leaves the earlier
    // ones to `resetErrors`.
    if (errors) this.fieldErrorsState.set(errors);
    this.errorState.set(
      typeof message === 'string' ? message : (SENTENCES[refusal?.status ?? 0] ?? UNKNOWN),
    );
  }
}
