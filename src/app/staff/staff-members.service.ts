import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { map, Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { whenChosen } from '../core/query-params';
import { Reply } from '../core/reply';
import { StaffMember, StaffMemberFilters } from './staff-member.model';

@Injectable({ providedIn: 'root' })
export class StaffMembersService {
  private readonly http = inject(HttpClient);

  list({ search, department, is_active }: StaffMemberFilters = {}): Observable<StaffMember[]> {
    const params = whenChosen({ search: search?.trim(), department, is_active });
    return this.http
      .get<Reply<StaffMember[]>>(`${apiUrl}/staff-members`, { params })
      .pipe(map((reply) => reply?.data ?? []));
  }
}
