import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { map, Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { records, Reply } from '../core/reply';
import { PlatformActivity, PlatformKpis } from './platform-dashboard.model';

@Injectable({ providedIn: 'root' })
export class PlatformDashboardApiService {
  private readonly http = inject(HttpClient);
  private readonly base = `${apiUrl}/platform/dashboard`;

  kpis(): Observable<PlatformKpis | undefined> {
    return this.http
      .get<Reply<PlatformKpis>>(`${this.base}/kpis`)
      .pipe(map((reply) => reply?.data ?? undefined));
  }

  recentActivity(limit = 20): Observable<PlatformActivity[]> {
    return this.http
      .get<Reply<PlatformActivity[]>>(`${this.base}/recent-activity`, { params: { limit } })
      .pipe(records);
  }
}
