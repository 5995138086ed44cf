import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { whenSet } from '../core/query-params';
import { record, records, Reply } from '../core/reply';
import { Hundredths } from '../ui/money';

/** The signed-in person's school. */
export interface MySchool {
  name: string;
  is_active: boolean;
}

/** Paid fees of a class. */
interface ClassRevenue {
  class_name: string;
  revenue_cents: Hundredths;
}

/** What the server adds up for the school's leaders. */
@Injectable({ providedIn: 'root' })
export class SchoolFiguresService {
  private readonly http = inject(HttpClient);

  mySchool(): Observable<MySchool | undefined> {
    return this.http.get<Reply<MySchool>>(`${apiUrl}/my-school`).pipe(record);
  }

  /** Days as year-month-day; without them, over all time. */
  revenueByClass(from?: string, to?: string): Observable<ClassRevenue[]> {
    const params = whenSet({ from, to });
    return this.http
      .get<Reply<ClassRevenue[]>>(`${apiUrl}/reports/revenue-by-class`, { params })
      .pipe(records);
  }
}
