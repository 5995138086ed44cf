/*
 * Reads the timetable of a class and writes its single lessons over HTTP, all under one base
 * address. Reads are unwrapped by `record` or `records`, so callers get plain data, while writes
 * pass the whole `WriteReply` on. The grid read also carries a request context that tells how
 * waiting lessons fit into the days of the grid.
 */
import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { showsLeaving } from '../core/offline/request-marks';
import { withWaiting } from '../core/offline/with-waiting';
import { record, records, Reply, WriteReply } from '../core/reply';
import { VadovoClass } from '../school-data/academic.model';
import { PedagogyApiService } from '../school-data/pedagogy-api.service';
import { ClassSubject } from '../school-data/pedagogy.model';
import { TimetableGrid, TimetableSlot, TimetableSlotBody } from './timetable.model';

@Injectable({ providedIn: 'root' })
export class ClassTimetableService {
  private readonly http = inject(HttpClient);
  private readonly pedagogyApi = inject(PedagogyApiService);
  private readonly base = `${apiUrl}/class-timetables`;

  /** The classes whose timetable the signed-in user may read. */
  listViewableClasses(): Observable<VadovoClass[]> {
    return this.http.get<Reply<VadovoClass[]>>(`${this.base}/viewable-classes`).pipe(records);
  }

  loadGrid(vadovo_class_id: number): Observable<TimetableGrid | undefined> {
    return this.http
      .get<Reply<TimetableGrid>>(`${this.base}/grid`, {
        params: { vadovo_class_id },
        context: showsLeaving(
          withWaiting({
            at: '/class-timetables',
            // The grid nests its slots under days, so `laid` is called once per day with that
            // day's slots and a test for what belongs there. For the day 'tuesday' the test
            // accepts items whose `day_of_week` is 'tuesday' and turns down the others. The
            // spreads build new objects, so the grid passed in is not changed.
            within: (grid, laid) => ({
              ...grid,
              days: (grid as TimetableGrid).days.map((day) => ({
                ...day,
                slots: laid(day.slots, ({ day_of_week }) => day_of_week === day.day),
              })),
            }),
          }),
        ),
      })
      .pipe(record);
  }

  listClassSubjects(classId: number): Observable<ClassSubject[]> {
    return this.pedagogyApi.listClassSubjects(classId);
  }

  createSlot(body: TimetableSlotBody): Observable<WriteReply<TimetableSlot>> {
    return this.http.post<WriteReply<TimetableSlot>>(this.base, body);
  }

  /**
   * Takes the same full body as `createSlot`, class and subject included; the lesson itself is
   * named by the address alone.
   */
  updateSlot(id: number, body: TimetableSlotBody): Observable<WriteReply<TimetableSlot>> {
    return this.http.patch<WriteReply<TimetableSlot>>(`${this.base}/${id}`, body);
  }

  deleteSlot(id: number): Observable<WriteReply> {
    return this.http.delete<WriteReply>(`${this.base}/${id}`);
  }
}
