/*
 * Reads and writes announcements over HTTP, with every call building on one base address. Reading
 * turns a filter into query parameters and unwraps the reply to a list; writing sends the input as
 * it stands and unwraps a single record. A PDF goes up in a call of its own first, and the address
 * it yields then travels in the input of a create or update.
 */
import { HttpClient, HttpContext } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { map, Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { liveOnly } from '../core/offline/request-marks';
import { withWaiting } from '../core/offline/with-waiting';
import { whenSet } from '../core/query-params';
import { record, records, Reply } from '../core/reply';
import { Announcement, AnnouncementInput, AnnouncementListFilter } from './announcement.model';

/** A write that is kept for later yields nothing. */
@Injectable({ providedIn: 'root' })
export class AnnouncementsService {
  private readonly http = inject(HttpClient);
  private readonly announcements = `${apiUrl}/announcements`;

  /**
   * The context from `withWaiting` is passed through `marked`, so a caller can add a mark of its
   * own; left out, it goes on unchanged.
   */
  list(
    filter: AnnouncementListFilter = {},
    marked = (context: HttpContext) => context,
  ): Observable<Announcement[]> {
    const { target_role, date_from, date_to, search } = filter;
    const params = whenSet({ target_role, date_from, date_to, search: search?.trim() });
    const context = marked(withWaiting({ at: '/announcements' }));
    return this.http
      .get<Reply<Announcement[]>>(this.announcements, { params, context })
      .pipe(records);
  }

  create(input: AnnouncementInput): Observable<Announcement | undefined> {
    return this.http.post<Reply<Announcement>>(this.announcements, input).pipe(record);
  }

  update(id: number, input: AnnouncementInput): Observable<Announcement | undefined> {
    return this.http.patch<Reply<Announcement>>(`${this.announcements}/${id}`, input).pipe(record);
  }

  delete(id: number): Observable<unknown> {
    return this.http.delete(`${this.announcements}/${id}`);
  }

  bulkDelete(ids: readonly number[]): Observable<unknown> {
    return this.http.post(`${this.announcements}/bulk-delete`, { ids });
  }

  /** Gives the address to store with the announcement. A file cannot wait for a network. */
  uploadPdf(file: File): Observable<string> {
    const form = new FormData();
    form.append('file', file);
    const address = `${this.announcements}/attachment`;
    const context = liveOnly();
    return this.http.post<Reply<{ url: string }>>(address, form, { context }).pipe(
      map(({ data }) => {
        // Thrown inside `map`, this reaches the subscriber as an error, so a save chained behind
        // the upload is not sent with an empty address.
        if (!data?.url) throw new Error('The upload gave no address.');
        return data.url;
      }),
    );
  }
}
