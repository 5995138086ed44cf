/*
 * Turns calls about class subjects, assessment periods, marks, report cards and homework into HTTP
 * requests under `apiUrl`. Reads run through the private `list` and `record` at the end of the
 * class, which take the payload out of the reply. Writes that carry a mark or a grade pass through
 * `judged`, which chooses the request context by whether the value is in range. The two functions
 * below the class merge a change into a row, and the reads of class subjects and submissions hand
 * them to `withWaiting`.
 */
import { HttpClient, HttpContext, HttpErrorResponse } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { catchError, map, Observable, throwError } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { NotSentError } from '../core/offline/own-write';
import { called, LIVE_ONLY, liveOnly, showsLeaving } from '../core/offline/request-marks';
import { withWaiting } from '../core/offline/with-waiting';
import { whenGiven, whenSet } from '../core/query-params';
import { record, Reply, WriteReply } from '../core/reply';
import { NewSubject, Subject } from './academic.model';
import {
  AssessmentPeriod,
  ClassSubject,
  ClassSubjectChanges,
  ComponentType,
  Homework,
  HomeworkChanges,
  HomeworkFilter,
  HomeworkGenerationRequest,
  HomeworkSubmission,
  isPossibleMark,
  Mark,
  MarkEntry,
  MarkFilter,
  MyReportCard,
  NewClassSubject,
  NewHomework,
  ReportCard,
  SubmissionReview,
} from './pedagogy.model';

/**
 * Taken from what `whenSet` returns, so the private readers accept the result of the query helpers
 * as it is.
 */
type Params = ReturnType<typeof whenSet>;

/**
 * A mark that doesn't exist never waits: one slip of the finger would have the marks of the whole class
 * refused later, unseen. Without a network it is refused here.
 */
function judged<T>(
  isPossible: boolean,
  name: string,
  send: (context: HttpContext) => Observable<T>,
): Observable<T> {
  // Marks of 12 and 20 are possible and go out under `called(name)` alone; a 25 among them sends
  // the whole request down the path below.
  if (isPossible) return send(called(name));
  // The impossible mark is still handed to `send`, so with a connection the server gives the
  // verdict. Only a `NotSentError` is replaced, by a 422, which callers can treat like a refusal
  // of the server; other errors pass through unchanged.
  return send(called(name).set(LIVE_ONLY, true)).pipe(
    catchError((error: unknown) =>
      throwError(() =>
        error instanceof NotSentError ? new HttpErrorResponse({ status: 422 }) : error,
      ),
    ),
  );
}

/**
 * Subjects of a class, periods, marks, report cards and homework. A write that may be kept for
 * later hands on the whole reply, for `ui/write-outcome`.
 */
@Injectable({ providedIn: 'root' })
export class PedagogyApiService {
  private readonly http = inject(HttpClient);

  /**
   * `marked` gets the context that already carries `laidOverLine` and may add to it. It has to
   * return that context: a fresh one would lose the merging of changes.
   */
  listClassSubjects(
    vadovo_class_id: number,
    marked = (context: HttpContext) => context,
  ): Observable<ClassSubject[]> {
    const context = marked(withWaiting({ lay: laidOverLine }));
    return this.list('/class-subjects', { vadovo_class_id }, context);
  }

  createClassSubject(body: NewClassSubject): Observable<WriteReply<ClassSubject>> {
    return this.http.post<WriteReply<ClassSubject>>(`${apiUrl}/class-subjects`, body);
  }

  /**
   * `ClassSubjectChanges` has no optional field, so a caller that alters one value also sends the
   * present coefficient, hours and teacher.
   */
  updateClassSubject(id: number, body: ClassSubjectChanges): Observable<WriteReply<ClassSubject>> {
    return this.http.patch<WriteReply<ClassSubject>>(`${apiUrl}/class-subjects/${id}`, body);
  }

  deleteClassSubject(id: number): Observable<WriteReply> {
    return this.http.delete<WriteReply>(`${apiUrl}/class-subjects/${id}`);
  }

  /** The lines that the signed-in teacher gives; on request also those that somebody else has taken over. */
  myTeachingAssignments(with_former?: 1): Observable<ClassSubject[]> {
    // The type allows 1 or nothing: to leave former lines out, a caller passes no argument instead
    // of a 0.
    return this.list('/class-subjects/my-assignments', whenSet({ with_former }));
  }

  listAssessmentPeriods(vadovo_year_id?: number | null): Observable<AssessmentPeriod[]> {
    return this.list('/assessment-periods', whenSet({ vadovo_year_id }));
  }

  createAssessmentPeriod(
    body: Omit<AssessmentPeriod, 'id'>,
  ): Observable<WriteReply<AssessmentPeriod>> {
    return this.http.post<WriteReply<AssessmentPeriod>>(`${apiUrl}/assessment-periods`, body);
  }

  listMarks(filter: MarkFilter): Observable<Mark[]> {
    // The fields are picked by name, so an object that carries more than `MarkFilter` declares
    // adds no unknown query parameters.
    const { vadovo_class_id, class_subject_id, enrollment_id } = filter;
    const { assessment_period_id, grading_component_id, component_type } = filter;
    return this.list(
      '/marks',
      whenSet({
        vadovo_class_id,
        class_subject_id,
        enrollment_id,
        assessment_period_id,
        grading_component_id,
        component_type,
      }),
    );
  }

  upsertMarksBulk(
    assessment_period_id: number,
    class_subject_id: number,
    marks: readonly MarkEntry[],
    grading_component_id?: number | null,
    component_type?: ComponentType | null,
    name = '',
  ): Observable<WriteReply<Mark[]>> {
    // The component and its type are spread in through `whenSet`, the helper that also builds
    // queries, while period, class subject and marks are part of each body.
    const body = {
      assessment_period_id,
      class_subject_id,
      marks,
      ...whenSet({ grading_component_id, component_type }),
    };
    // One bad value decides for the batch: 12, 21 and 15 give false, as would -1 or NaN. An empty
    // list gives true.
    const isPossible = marks.every(({ value }) => isPossibleMark(value));
    return judged(isPossible, name, (context) =>
      this.http.post<WriteReply<Mark[]>>(`${apiUrl}/marks/bulk`, body, { context }),
    );
  }

  getMyReportCard(
    vadovo_year_id?: number | null,
    assessment_period_id?: number | null,
  ): Observable<MyReportCard | undefined> {
    return this.record('/report-cards/mine', whenGiven({ vadovo_year_id, assessment_period_id }));
  }

  getReportCard(
    enrollment_id: number,
    assessment_period_id: number,
  ): Observable<ReportCard | undefined> {
    return this.record('/report-cards', { enrollment_id, assessment_period_id });
  }

  getClassReportCards(
    vadovo_class_id: number,
    assessment_period_id: number,
  ): Observable<ReportCard[]> {
    return this.list('/report-cards/class', { vadovo_class_id, assessment_period_id });
  }

  updateSubject(id: number, body: NewSubject): Observable<WriteReply<Subject>> {
    return this.http.patch<WriteReply<Subject>>(`${apiUrl}/subjects/${id}`, body);
  }

  deleteSubject(id: number): Observable<WriteReply> {
    return this.http.delete<WriteReply>(`${apiUrl}/subjects/${id}`);
  }

  listHomeworks(filter: HomeworkFilter = {}): Observable<Homework[]> {
    const { vadovo_year_id, vadovo_class_id, class_subject_id } = filter;
    // A homework holds its class but no `vadovo_year_id`, so the year can't be compared with its
    // fields; `implied` names it as following from the class.
    return this.list(
      '/homeworks',
      whenSet({ vadovo_year_id, vadovo_class_id, class_subject_id }),
      // The class is one of the year.
      showsLeaving(withWaiting({ implied: ['vadovo_year_id'] })),
    );
  }

  createHomework(body: NewHomework): Observable<WriteReply<Homework>> {
    return this.http.post<WriteReply<Homework>>(`${apiUrl}/homeworks`, body);
  }

  updateHomework(id: number, body: HomeworkChanges): Observable<WriteReply<Homework>> {
    return this.http.patch<WriteReply<Homework>>(`${apiUrl}/homeworks/${id}`, body);
  }

  deleteHomework(id: number): Observable<WriteReply> {
    return this.http.delete<WriteReply>(`${apiUrl}/homeworks/${id}`);
  }

  /**
   * Yields a draft and stores nothing here; the caller passes the text on to `createHomework` or
   * `updateHomework`. It is marked live only because the reply is its whole purpose.
   */
  generateHomework(
    body: HomeworkGenerationRequest,
  ): Observable<{ title: string; description: string } | undefined> {
    return this.http
      .post<Reply<{ title: string; description: string }>>(`${apiUrl}/homeworks/generate`, body, {
        context: liveOnly(),
      })
      .pipe(record);
  }

  /** Yields the address of the stored file. */
  uploadHomeworkAttachment(file: File): Observable<string> {
    // No content type is set by hand: the browser adds the multipart boundary to a `FormData` body
    // itself.
    const form = new FormData();
    form.append('file', file);
    return this.http.post<Reply<{ url: string }>>(`${apiUrl}/homeworks/attachment`, form).pipe(
      map((reply) => {
        // A missing or empty address fails the stream, so no caller goes on with an attachment
        // that has none.
        if (!reply.data?.url) throw new Error('The reply names no file.');
        return reply.data.url;
      }),
    );
  }

  /** The homework of the signed-in pupil, or of the parent's children. */
  myHomeworks(context?: HttpContext): Observable<Homework[]> {
    return this.list('/homeworks/mine', {}, context);
  }

  submitHomework(
    homeworkId: number,
    text: string,
    file?: File | null,
    context?: HttpContext,
  ): Observable<HomeworkSubmission | undefined> {
    const form = new FormData();
    // Empty text and an absent file are left out, so a hand-in of a file alone has no `body_text`
    // at all. With neither, the form goes out empty.
    if (text) form.append('body_text', text);
    if (file) form.append('file', file);
    return this.http
      .post<Reply<HomeworkSubmission>>(`${apiUrl}/homeworks/${homeworkId}/submission`, form, {
        context,
      })
      .pipe(record);
  }

  getMySubmission(homeworkId: number): Observable<HomeworkSubmission | undefined> {
    return this.record(`/homeworks/${homeworkId}/submission`);
  }

  listSubmissions(homeworkId: number): Observable<HomeworkSubmission[]> {
    // `part` is the ending of the address that `reviewSubmission` writes to:
    // `/homeworks/7/submissions/3/review` lies below the list `/homeworks/7/submissions`. If one
    // address changes, the other has to follow.
    const context = withWaiting({ part: '/review', lay: reviewed });
    return this.list(`/homeworks/${homeworkId}/submissions`, {}, context);
  }

  reviewSubmission(
    homeworkId: number,
    submissionId: number,
    body: SubmissionReview,
    name: string,
  ): Observable<WriteReply<HomeworkSubmission>> {
    // Null is a review without a grade and counts as possible; `isPossibleMark` takes numbers
    // only. A grade of 0 is possible too.
    const isPossible = body.teacher_grade === null || isPossibleMark(body.teacher_grade);
    const url = `${apiUrl}/homeworks/${homeworkId}/submissions/${submissionId}/review`;
    return judged(isPossible, name, (context) =>
      this.http.patch<WriteReply<HomeworkSubmission>>(url, body, { context }),
    );
  }

  private list<T>(path: string, params: Params = {}, context?: HttpContext): Observable<T[]> {
    // Absent rows become an empty array, so callers can iterate without a check but can't tell the
    // two cases apart.
    return this.record<T[]>(path, params, context).pipe(map((rows) => rows ?? []));
  }

  private record<T>(
    path: string,
    params: Params = {},
    context?: HttpContext,
  ): Observable<T | undefined> {
    // `path` is appended as it stands and needs its leading slash. The `record` in the pipe is the
    // imported function, not this method.
    return this.http.get<Reply<T> | null>(apiUrl + path, { params, context }).pipe(record);
  }
}

/** A validation is for the copy that was read. */
function reviewed(copy: HomeworkSubmission, review: SubmissionReview): HomeworkSubmission {
  // A review of the copy handed in at 10:00 leaves the one of 11:00 as it was read. Two missing
  // times count as equal.
  const isOfThis = review.submitted_at === copy.submitted_at;
  return isOfThis ? { ...copy, ...review, teacher_reviewed: true } : copy;
}

/** A change names the new teacher by id alone; the old one's name would be wrong. */
function laidOverLine(line: ClassSubject, changes: ClassSubjectChanges): ClassSubject {
  // The default fills in a missing key only; null means no teacher and is kept. For a line with
  // teacher 4, changes without the key keep 4 and the name, while 9 or null set `teacher` to null.
  const { teacher_user_id = line.teacher_user_id } = changes;
  const isSameTeacher = line.teacher_user_id === teacher_user_id;
  return { ...line, ...changes, teacher: isSameTeacher ? line.teacher : null };
}
