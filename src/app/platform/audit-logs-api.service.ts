import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { map, Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { liveOnly } from '../core/offline/request-marks';
import { whenChosen } from '../core/query-params';
import { PagedMeta, record, Reply } from '../core/reply';
import { AuditLogEntry } from '../school-data/audit-log.model';

/** What the journal is narrowed to; "all" and empty texts narrow nothing. */
export interface AuditLogFilters {
  search: string;
  vadovo_id: number | 'all';
  role: string;
  category: string;
  device_type: string;
  date_from: string;
  date_to: string;
  multi_profile_only: boolean;
  mobile_app_only?: boolean;
  sort_by: string;
  sort_dir: 'asc' | 'desc';
  page: number;
  per_page: number;
}

/** The counts stand beside `data`; `from` and `to` are the ranks of its first and last entry. */
interface AuditLogsPage extends Reply<AuditLogEntry[]>, PagedMeta {
  from?: number | null;
  to?: number | null;
}

export interface AuditLogSummary {
  total_logs?: number;
  today_logs?: number;
  multi_profile_actions_count?: number;
  mobile_app_actions_count?: number;
  devices?: { desktop?: number; mobile_app?: number; mobile?: number; tablet?: number };
}

/** The journal of what everybody did, in every school. */
@Injectable({ providedIn: 'root' })
export class AuditLogsApiService {
  private readonly http = inject(HttpClient);
  private readonly base = `${apiUrl}/platform/audit-logs`;

  list(filters: Partial<AuditLogFilters> = {}): Observable<AuditLogsPage> {
    return this.http.get<AuditLogsPage>(this.base, { params: whenChosen({ ...filters }) });
  }

  summary(): Observable<AuditLogSummary | undefined> {
    return this.http.get<Reply<AuditLogSummary>>(`${this.base}/summary`).pipe(record);
  }

  get(id: number): Observable<AuditLogEntry> {
    return this.http
      .get<{ data: AuditLogEntry }>(`${this.base}/${id}`)
      .pipe(map(({ data }) => data));
  }

  /** Today's journal or none: a copy would carry today's date all the same. */
  export(filters: Partial<AuditLogFilters> = {}): Observable<Blob> {
    return this.http.get(`${this.base}/export`, {
      params: whenChosen({ ...filters }),
      context: liveOnly(),
      responseType: 'blob',
    });
  }
}
