/*
 * Fetches a teacher's whole day in one request that names no teacher; `record` unwraps the reply.
 */
import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { Observable } from 'rxjs';
import { apiUrl } from '../../../environments/environment';
import { record, Reply } from '../../core/reply';
import { TeacherDashboard } from './teacher-dashboard.model';

@Injectable({ providedIn: 'root' })
export class TeacherDashboardApiService {
  private readonly http = inject(HttpClient);

  /**
   * May yield undefined, so the page has to cope with a day that is not there.
   */
  load(): Observable<TeacherDashboard | undefined> {
    return this.http.get<Reply<TeacherDashboard>>(`${apiUrl}/teacher-dashboard`).pipe(record);
  }
}
