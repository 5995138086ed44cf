/*
 * Turns each call into one request to the server's course endpoints, and keeps no state of its
 * own. Nothing is sent until somebody subscribes, and subscribing again sends again. Reads, the
 * upload and the calls that go through `ask` unwrap the reply here, so their callers get a bare
 * value, or undefined where a single record is expected. Writes to courses, chapters and blocks
 * pass the reply on unopened. `ask` builds the address for the tutor and the consolidation quiz,
 * which both belong to one chapter of one course.
 */
import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { defer, map, Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { liveOnly } from '../core/offline/request-marks';
import { clock, givenAt } from '../core/offline/own-write';
import { withWaiting } from '../core/offline/with-waiting';
import { whenSet } from '../core/query-params';
import { record, records, Reply, WriteReply } from '../core/reply';
import {
  BlockPayload,
  BlockType,
  ConsolidationQuiz,
  ConsolidationResult,
  Course,
  CourseBlock,
  CourseChapter,
  CourseListFilter,
  CourseStatus,
  CourseUploadResult,
  FileKind,
  LearningProgress,
  QuizAnswers,
} from './course.model';

/** Chapter and block writes bring the whole course along. */
export interface CourseWriteReply<T> extends WriteReply<T> {
  /**
   * May be missing as well as null, so a caller has to check before it replaces the course on
   * screen.
   */
  course?: Course | null;
}

interface TutorReply {
  reply: string;
}

/**
 * Courses, their chapters and blocks, and what pupils do with them. A write that may be kept for later
 * hands on the whole reply, for `ui/write-outcome`.
 */
@Injectable({ providedIn: 'root' })
export class CoursesApiService {
  private readonly http = inject(HttpClient);

  listCourses(filter: CourseListFilter = {}): Observable<Course[]> {
    // The filter's camelCase names become the server's snake_case ones here. With the default
    // empty filter all four values are undefined.
    const params = whenSet({
      vadovo_year_id: filter.vadovoYearId,
      vadovo_class_id: filter.vadovoClassId,
      class_subject_id: filter.classSubjectId,
      status: filter.status,
    });
    const context = withWaiting();
    return this.http.get<Reply<Course[]>>(`${apiUrl}/courses`, { params, context }).pipe(records);
  }

  getCourse(id: number): Observable<Course | undefined> {
    return this.http.get<Reply<Course>>(`${apiUrl}/courses/${id}`).pipe(record);
  }

  /** For whoever writes it: with the time from which it is, since a copy lacks what was saved after that. */
  getCourseToEdit(id: number): Observable<{ course: Course; givenAt: number } | undefined> {
    // `defer` runs this anew for each subscription. Without it the time would be taken when the
    // method is called, and a second subscription would reuse the first one's time.
    return defer(() => {
      const askedAt = clock();
      // The whole response is observed instead of the body alone, because `givenAt` needs it
      // together with the time of asking. A reply without data gives undefined, not an object with
      // an empty course.
      return this.http
        .get<Reply<Course>>(`${apiUrl}/courses/${id}`, { observe: 'response' })
        .pipe(
          map((reply) =>
            reply.body?.data
              ? { course: reply.body.data, givenAt: givenAt(reply, askedAt) }
              : undefined,
          ),
        );
    });
  }

  createCourse(body: {
    class_subject_id: number;
    title: string;
    description: string | null;
  }): Observable<WriteReply<Course>> {
    return this.http.post<WriteReply<Course>>(`${apiUrl}/courses`, body);
  }

  /**
   * The title decides the context. { description: 'x' } and { title: 'Algebra' } go without one; a
   * title of three spaces trims to an empty string, which is falsy, so that request gets
   * `liveOnly`.
   */
  updateCourse(
    id: number,
    body: Partial<Pick<Course, 'title' | 'description'>>,
  ): Observable<WriteReply<Course>> {
    // The server refuses a blank title: kept for later, nobody would see why.
    const context = body.title === undefined || body.title.trim() ? undefined : liveOnly();
    return this.http.patch<WriteReply<Course>>(`${apiUrl}/courses/${id}`, body, { context });
  }

  deleteCourse(id: number): Observable<WriteReply> {
    return this.http.delete<WriteReply>(`${apiUrl}/courses/${id}`);
  }

  /**
   * The type keeps 'archived' out, so a course cannot be archived through this call.
   */
  publishCourse(
    id: number,
    status: Exclude<CourseStatus, 'archived'> = 'published',
  ): Observable<WriteReply<Course>> {
    return this.http.put<WriteReply<Course>>(`${apiUrl}/courses/${id}/publish`, { status });
  }

  createChapter(body: {
    course_id: number;
    title: string;
  }): Observable<CourseWriteReply<CourseChapter>> {
    return this.http.post<CourseWriteReply<CourseChapter>>(`${apiUrl}/course-chapters`, body);
  }

  updateChapter(
    id: number,
    body: Partial<Pick<CourseChapter, 'title'>>,
  ): Observable<CourseWriteReply<CourseChapter>> {
    return this.http.patch<CourseWriteReply<CourseChapter>>(
      `${apiUrl}/course-chapters/${id}`,
      body,
    );
  }

  /**
   * Unlike the reply to creating or changing a chapter, the declared one has no `course` to
   * refresh the screen from.
   */
  deleteChapter(id: number): Observable<WriteReply> {
    return this.http.delete<WriteReply>(`${apiUrl}/course-chapters/${id}`);
  }

  reorderChapters(course_id: number, chapters: readonly Place[]): Observable<WriteReply<Course>> {
    // The parameter names are the keys of the JSON that is sent: renaming one changes the request.
    // The same holds in `reorderBlocks`.
    const body = { course_id, chapters };
    return this.http.post<WriteReply<Course>>(`${apiUrl}/course-chapters/reorder`, body);
  }

  /**
   * The payload's fields lie beside `chapter_id` and `type` in one flat object, not nested under a
   * key.
   */
  createBlock(
    body: { chapter_id: number; type: BlockType } & BlockPayload,
  ): Observable<CourseWriteReply<CourseBlock>> {
    return this.http.post<CourseWriteReply<CourseBlock>>(`${apiUrl}/course-blocks`, body);
  }

  /**
   * The type goes along with a change too, not only when a block is created.
   */
  updateBlock(
    id: number,
    body: { type: BlockType } & BlockPayload,
  ): Observable<CourseWriteReply<CourseBlock>> {
    return this.http.patch<CourseWriteReply<CourseBlock>>(`${apiUrl}/course-blocks/${id}`, body);
  }

  deleteBlock(id: number): Observable<WriteReply> {
    return this.http.delete<WriteReply>(`${apiUrl}/course-blocks/${id}`);
  }

  reorderBlocks(chapter_id: number, blocks: readonly Place[]): Observable<WriteReply<Course>> {
    const body = { chapter_id, blocks };
    return this.http.post<WriteReply<Course>>(`${apiUrl}/course-blocks/reorder`, body);
  }

  uploadFile(file: File, kind: FileKind): Observable<CourseUploadResult | undefined> {
    // No content type is set by hand: for a FormData body the browser writes it itself, with the
    // boundary that separates the parts.
    const form = new FormData();
    form.append('file', file);
    form.append('kind', kind);
    return this.http.post<Reply<CourseUploadResult>>(`${apiUrl}/course-uploads`, form).pipe(record);
  }

  /** The signed-in pupil's. */
  getLearningProgress(courseId: number): Observable<LearningProgress | undefined> {
    return this.http
      .get<Reply<LearningProgress>>(`${apiUrl}/courses/${courseId}/learning-progress`)
      .pipe(record);
  }

  /**
   * Without a message the body holds an explicit null; the key is not left out.
   */
  tutorHint(
    courseId: number,
    chapterId: number,
    message: string | null = null,
  ): Observable<TutorReply | undefined> {
    return this.ask(courseId, chapterId, 'tutor/hint', { message });
  }

  tutorExplain(
    courseId: number,
    chapterId: number,
    message: string,
  ): Observable<TutorReply | undefined> {
    return this.ask(courseId, chapterId, 'tutor/explain', { message });
  }

  generateConsolidation(
    courseId: number,
    chapterId: number,
    regenerate = false,
  ): Observable<ConsolidationQuiz | undefined> {
    // The query can travel inside `what` because `ask` puts that last. Course 3, chapter 7 with
    // `regenerate` ends in `/courses/3/chapters/7/consolidation/generate?regenerate=1`.
    const query = regenerate ? '?regenerate=1' : '';
    return this.ask(courseId, chapterId, `consolidation/generate${query}`, {});
  }

  submitConsolidation(
    courseId: number,
    chapterId: number,
    answers: QuizAnswers,
  ): Observable<ConsolidationResult | undefined> {
    return this.ask(courseId, chapterId, 'consolidation/submit', { answers });
  }

  /** Answers made for this pupil now: later they would help nobody, or count for other questions. */
  private ask<T>(
    courseId: number,
    chapterId: number,
    what: string,
    body: object,
  ): Observable<T | undefined> {
    const address = `${apiUrl}/courses/${courseId}/chapters/${chapterId}/${what}`;
    // `T` comes from the return type of the calling method; nothing checks at run time that the
    // reply has that shape.
    return this.http.post<Reply<T>>(address, body, { context: liveOnly() }).pipe(record);
  }
}

/** Where a chapter or block stands, counted from 0. */
export interface Place {
  /**
   * A chapter's id in `reorderChapters`, a block's in `reorderBlocks`.
   */
  id: number;
  position: number;
}
