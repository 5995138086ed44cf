/*
 * Fetches a pupil's whole day in one request that names no pupil; `record` unwraps the reply.
 */
import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { Observable } from 'rxjs';
import { apiUrl } from '../../../environments/environment';
import { record, Reply } from '../../core/reply';
import { StudentDashboard } from './student-dashboard.model';

@Injectable({ providedIn: 'root' })
export class StudentDashboardApiService {
  private readonly http = inject(HttpClient);

  /**
   * Nothing is sent before someone subscribes, and each subscription sends a new request.
   */
  load(): Observable<StudentDashboard | undefined> {
    return this.http.get<Reply<StudentDashboard>>(`${apiUrl}/student-dashboard`).pipe(record);
  }
}
