/*
 * Reads and creates school records over HTTP and takes them out of the reply's envelope. The
 * public methods only name a path and a type; list and create do the work, so a change to the
 * envelope belongs in those two. Errors are not caught here and reach the subscriber.
 */
import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { map, Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import {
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

/**
 * Both the whole reply and its data may be null, so the two helpers check each level.
 */
type Reply<T> = { data?: T | null } | null;

/** School years, levels, classes and subjects. A record created without a network comes back as nothing. */
@Injectable({ providedIn: 'root' })
export class AcademicApiService {
  private readonly http = inject(HttpClient);

  listVadovoYears(): Observable<VadovoYear[]> {
    return this.list('/vadovo-years');
  }

  listLevels(): Observable<Level[]> {
    return this.list('/levels');
  }

  listVadovoClasses(vadovoYearId?: number | null): Observable<VadovoClass[]> {
    // Null, undefined and 0 all send no filter; 12 sends vadovo_year_id=12.
    return this.list('/vadovo-classes', vadovoYearId ? { vadovo_year_id: vadovoYearId } : {});
  }

  /**
   * The type argument is the caller's claim about the records; nothing checks it at run time.
   */
  listEnrollments<T extends Enrollment = Enrollment>(): Observable<T[]> {
    return this.list('/enrollments');
  }

  listSubjects(): Observable<Subject[]> {
    return this.list('/subjects');
  }

  createVadovoYear(body: NewVadovoYear): Observable<VadovoYear | undefined> {
    return this.create('/vadovo-years', body);
  }

  createLevel(body: NewLevel): Observable<Level | undefined> {
    return this.create('/levels', body);
  }

  createVadovoClass(body: NewVadovoClass): Observable<VadovoClass | undefined> {
    return this.create('/vadovo-classes', body);
  }

  createSubject(body: NewSubject): Observable<Subject | undefined> {
    return this.create('/subjects', body);
  }

  /**
   * A reply without data becomes an empty list, so callers can loop over it without a check.
   */
  private list<T>(path: string, params: Record<string, number> = {}): Observable<T[]> {
    return this.http
      .get<Reply<T[]>>(apiUrl + path, { params })
      .pipe(map((reply) => reply?.data ?? []));
  }

  /**
   * A null record becomes undefined, so callers have a single empty value to test for.
   */
  private create<T>(path: string, body: object): Observable<T | undefined> {
    return this.http
      .post<Reply<T>>(apiUrl + path, body)
      .pipe(map((reply) => reply?.data ?? undefined));
  }
}
