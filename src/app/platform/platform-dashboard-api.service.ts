/*
 * Reads the two parts of the platform dashboard, the key figures and the latest actions, and
 * unwraps each reply with the shared operators, so callers receive plain data. The number of
 * actions is 20 unless the caller gives another limit.
 */
import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { needed, record, records, Reply } from '../core/reply';
import { PlatformActivity, PlatformKpis } from './platform-dashboard.model';

@Injectable({ providedIn: 'root' })
export class PlatformDashboardApiService {
  private readonly http = inject(HttpClient);
  private readonly base = `${apiUrl}/platform/dashboard`;

  kpis(): Observable<PlatformKpis> {
    return this.http.get<Reply<PlatformKpis>>(`${this.base}/kpis`).pipe(record, needed);
  }

  recentActivity(limit = 20): Observable<PlatformActivity[]> {
    return this.http
      .get<Reply<PlatformActivity[]>>(`${this.base}/recent-activity`, { params: { limit } })
      .pipe(records);
  }
}
