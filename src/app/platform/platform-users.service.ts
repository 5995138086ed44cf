/*
 * Fetches one page of accounts from the platform's users endpoint, with optional filters sent as
 * query parameters. The reply keeps its paging fields beside the rows, so a caller can use it as
 * both.
 */
import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { whenSet } from '../core/query-params';
import { PagedMeta, Reply } from '../core/reply';

export interface PlatformUser {
  id: number;
  name: string;
  email: string;
  role: string;
  vadovo?: { name: string } | null;
  email_verified_at?: string | null;
  created_at: string;
}

/** The counts stand beside `data`. */
type PlatformUsersPage = Reply<PlatformUser[]> & PagedMeta;

interface PlatformUserFilters {
  page?: number;
  per_page?: number;
  search?: string;
  role?: string;
  vadovo_id?: number;
}

/** The accounts of all schools. */
@Injectable({ providedIn: 'root' })
export class PlatformUsersService {
  private readonly http = inject(HttpClient);

  list({ search, ...filters }: PlatformUserFilters = {}): Observable<PlatformUsersPage> {
    // The search is trimmed here, so " sow " is sent as "sow", while callers keep the text exactly
    // as typed.
    const params = whenSet({ ...filters, search: search?.trim() });
    return this.http.get<PlatformUsersPage>(`${apiUrl}/platform/users`, { params });
  }
}
