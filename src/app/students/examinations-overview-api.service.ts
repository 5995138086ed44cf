/*
 * Reads the examinations overview and calendar over HTTP and takes the content out of the reply's
 * `data`. Lists that are absent become empty ones, so callers can loop without a check; a failed
 * request still reaches them as an error.
 */
import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { map, Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { Reply } from '../core/reply';
import { Examination, ExaminationsOverview } from './examinations-overview.model';

@Injectable({ providedIn: 'root' })
export class ExaminationsOverviewApiService {
  private readonly http = inject(HttpClient);

  /**
   * Each list is filled separately: a reply with only `grades` keeps them and gives [] for the
   * other three.
   */
  overview(): Observable<ExaminationsOverview> {
    return this.http
      .get<Reply<Partial<ExaminationsOverview>>>(`${apiUrl}/examinations/overview`)
      .pipe(
        map(({ data }) => ({
          results: data?.results ?? [],
          attendance: data?.attendance ?? [],
          exam_list: data?.exam_list ?? [],
          grades: data?.grades ?? [],
        })),
      );
  }

  calendar(): Observable<Examination[]> {
    return this.http
      .get<Reply<Examination[]>>(`${apiUrl}/examinations/calendar`)
      .pipe(map(({ data }) => data ?? []));
  }
}
