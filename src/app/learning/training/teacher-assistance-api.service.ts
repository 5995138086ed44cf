/*
 * Carries the teachers' training to and from the server. Reads go straight through `get`, the five
 * kinds of lesson work share `submit`, and the two roleplay calls share `speak`. The split
 * matters: lesson work may yield undefined and callers must allow for it, whereas a roleplay line
 * is asked for live and comes back as plain text.
 */
import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { map, Observable } from 'rxjs';
import { apiUrl } from '../../../environments/environment';
import { liveOnly } from '../../core/offline/request-marks';
import { record, records, Reply } from '../../core/reply';
import {
  QuizAnswers,
  RoleplayMessage,
  TeacherAssistanceContext,
  TeacherTrainingCourse,
  TeamEvaluationRow,
  TrainingResult,
} from './training.model';

/**
 * Narrows a result to the parts that one kind of work brings, or undefined.
 */
type Result<K extends keyof TrainingResult> = Observable<Pick<TrainingResult, K> | undefined>;

/** The teachers' training. A lesson's work that is kept for later yields nothing. */
@Injectable({ providedIn: 'root' })
export class TeacherAssistanceApiService {
  private readonly http = inject(HttpClient);
  private readonly base = `${apiUrl}/teacher-assistance`;

  getContext(): Observable<TeacherAssistanceContext | undefined> {
    return this.http.get<Reply<TeacherAssistanceContext>>(`${this.base}/context`).pipe(record);
  }

  getCourse(): Observable<TeacherTrainingCourse | undefined> {
    return this.http.get<Reply<TeacherTrainingCourse>>(`${this.base}/course`).pipe(record);
  }

  completeTheory(lessonId: number): Observable<unknown> {
    return this.submit(lessonId, 'complete-theory', {});
  }

  submitQuiz(lessonId: number, answers: QuizAnswers): Result<'result' | 'summary'> {
    return this.submit(lessonId, 'submit-quiz', { answers });
  }

  submitPractice(lessonId: number, answer: string): Result<'evaluation'> {
    return this.submit(lessonId, 'submit-practice', { answer });
  }

  submitSituation(lessonId: number, description?: string): Result<'analysis'> {
    // An absent or empty description is left out of the body rather than sent as an empty text.
    return this.submit(lessonId, 'submit-situation', description ? { description } : {});
  }

  submitRoleplayLesson(lessonId: number, history: readonly RoleplayMessage[]): Result<'debrief'> {
    return this.submit(lessonId, 'submit-roleplay', { history });
  }

  roleplayStart(scenario_key: string): Observable<string> {
    return this.speak('start', { scenario_key });
  }

  /** `history` ends with the message itself. */
  roleplayReply(
    scenario_key: string,
    message: string,
    history: readonly RoleplayMessage[],
  ): Observable<string> {
    return this.speak('reply', { scenario_key, message, history });
  }

  teamEvaluations(): Observable<TeamEvaluationRow[]> {
    return this.http.get<Reply<TeamEvaluationRow[]>>(`${this.base}/team-evaluations`).pipe(records);
  }

  /**
   * `T` is inferred from the return type of the calling method. Nothing checks it at run time, so
   * each action must match the type declared there.
   */
  private submit<T>(lessonId: number, action: string, body: object): Observable<T | undefined> {
    return this.http
      .post<Reply<T> | null>(`${this.base}/lessons/${lessonId}/${action}`, body)
      .pipe(record);
  }

  /** An answer that comes tomorrow belongs to no conversation. */
  private speak(action: string, body: object): Observable<string> {
    // Unlike `submit`, this reads `data.reply` directly: a response without `data` ends in the
    // observable's error, not in undefined.
    return this.http
      .post<{ data: { reply: string } }>(`${this.base}/roleplay/${action}`, body, {
        context: liveOnly(),
      })
      .pipe(map((reply) => reply.data.reply));
  }
}
