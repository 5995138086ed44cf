/*
 * Turns the school's academic records into typed HTTP calls. Reads go through one private helper
 * that unwraps the reply into a list, while creations go through another that leaves the reply as
 * it came. Two methods do more than fetch: one joins classes with their years for a choice, the
 * other decides whether enrollments have to be fetched at all. Nothing is sent until a caller
 * subscribes, and each subscription sends anew.
 */
import { HttpClient, HttpContext } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { catchError, combineLatest, map, Observable, of } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { withWaiting } from '../core/offline/with-waiting';
import { records, Reply, WriteReply } from '../core/reply';
import {
  ClassChoice,
  classChoices,
  Enrollment,
  Level,
  NewLevel,
  NewSubject,
  NewVadovoClass,
  NewVadovoYear,
  Subject,
  VadovoClass,
  VadovoYear,
} from './academic.model';

/** School years, levels, classes and subjects. A creation hands on the whole reply, for `ui/write-outcome`. */
@Injectable({ providedIn: 'root' })
export class AcademicApiService {
  private readonly http = inject(HttpClient);

  listVadovoYears(): Observable<VadovoYear[]> {
    return this.list('/vadovo-years');
  }

  listLevels(): Observable<Level[]> {
    return this.list('/levels');
  }

  /**
   * Null, undefined and 0 alike send no parameter, which asks for the classes without naming a
   * year.
   */
  listVadovoClasses(vadovoYearId?: number | null): Observable<VadovoClass[]> {
    return this.list('/vadovo-classes', vadovoYearId ? { vadovo_year_id: vadovoYearId } : {});
  }

  /** Classes of several years, told apart. Without the years their names have to do. */
  asChoices(classes: Observable<VadovoClass[]>): Observable<ClassChoice[]> {
    // A failed read of the years becomes an empty list, so the choice still appears. A failure of
    // the classes themselves is passed on.
    const years = this.listVadovoYears().pipe(catchError(() => of<VadovoYear[]>([])));
    // Emits once both lists have arrived.
    return combineLatest([classes, years]).pipe(map((both) => classChoices(...both)));
  }

  listEnrollments<T extends Enrollment = Enrollment>(): Observable<T[]> {
    return this.list('/enrollments');
  }

  /** By these the pupils of the classes are counted; none where the server has done it. */
  listEnrollmentsToCount(classes: readonly VadovoClass[]): Observable<Enrollment[]> {
    // One class without a count is enough to fetch the enrollments. An empty list of classes
    // passes the test, so nothing is fetched for it.
    const isCounted = classes.every((group) => group.enrollments_count !== undefined);
    return isCounted ? of([]) : this.listEnrollments();
  }

  /**
   * The caller may add marks of its own to the context; by default it goes out unchanged.
   */
  listSubjects(marked = (context: HttpContext) => context): Observable<Subject[]> {
    return this.list('/subjects', {}, marked(withWaiting()));
  }

  createVadovoYear(body: NewVadovoYear): Observable<WriteReply<VadovoYear>> {
    return this.create('/vadovo-years', body);
  }

  createLevel(body: NewLevel): Observable<WriteReply<Level>> {
    return this.create('/levels', body);
  }

  createVadovoClass(body: NewVadovoClass): Observable<WriteReply<VadovoClass>> {
    return this.create('/vadovo-classes', body);
  }

  createSubject(body: NewSubject): Observable<WriteReply<Subject>> {
    return this.create('/subjects', body);
  }

  private list<T>(
    path: string,
    params: Record<string, number> = {},
    context?: HttpContext,
  ): Observable<T[]> {
    // The body may be null, which is why the unwrapping is left to one shared operator.
    return this.http.get<Reply<T[]> | null>(apiUrl + path, { params, context }).pipe(records);
  }

  private create<T>(path: string, body: object): Observable<WriteReply<T>> {
    return this.http.post<WriteReply<T>>(apiUrl + path, body);
  }
}
