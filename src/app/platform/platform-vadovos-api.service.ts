/*
 * Reads, creates and changes schools over HTTP, all under one base address. Both creations go
 * through `SingleWriteService` with the `liveOnly()` mark, while a change to a school is a plain
 * `patch` whose reply may stand for something that still waits. The list and the change hand on
 * the whole reply; the other methods unwrap `data`, so that their callers get the school or the
 * user itself.
 */
import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { map, Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { liveOnly } from '../core/offline/request-marks';
import { SingleWriteService } from '../core/offline/single-write.service';
import { withWaiting } from '../core/offline/with-waiting';
import { Reply, WriteReply } from '../core/reply';
import { CredentialsDelivery } from '../school-data/teacher.model';
import {
  PlatformVadovo,
  PlatformVadovoCreateRequest,
  PlatformVadovoCreateResult,
  PlatformVadovoFounderRequest,
} from './platform-vadovo.model';

/** The schools of the platform. Creations happen now or not at all, and once however often they are pressed. */
@Injectable({ providedIn: 'root' })
export class PlatformVadovosApiService {
  private readonly http = inject(HttpClient);
  private readonly singleWrite = inject(SingleWriteService);
  private readonly base = `${apiUrl}/platform/schools`;

  list(): Observable<Reply<PlatformVadovo[]>> {
    return this.http.get<Reply<PlatformVadovo[]>>(this.base, { context: withWaiting() });
  }

  /**
   * The reply's `meta.credentials_delivery` becomes `credentialsDelivery`. Without a `meta` it is
   * undefined, and `creationText` then says just that the school was created.
   */
  create(body: PlatformVadovoCreateRequest): Observable<PlatformVadovoCreateResult> {
    return this.singleWrite
      .post<{
        data: PlatformVadovo;
        meta?: { credentials_delivery?: CredentialsDelivery };
      }>(this.base, body, liveOnly())
      .pipe(
        map(({ data, meta }) => ({
          vadovo: data,
          credentialsDelivery: meta?.credentials_delivery,
        })),
      );
  }

  show(id: number): Observable<PlatformVadovo> {
    return this.http
      .get<{ data: PlatformVadovo }>(`${this.base}/${id}`)
      .pipe(map(({ data }) => data));
  }

  /** The whole reply: a change kept for later has no `data` but a `message` to show. */
  update(id: number, body: Partial<PlatformVadovo>): Observable<WriteReply<PlatformVadovo>> {
    return this.http.patch<WriteReply<PlatformVadovo>>(`${this.base}/${id}`, body);
  }

  /**
   * Of the new user only the name is typed here, which is what the facade puts in its success
   * message.
   */
  createVadovoUser(id: number, body: PlatformVadovoFounderRequest): Observable<{ name: string }> {
    return this.singleWrite
      .post<{ data: { name: string } }>(`${this.base}/${id}/users`, body, liveOnly())
      .pipe(map(({ data }) => data));
  }
}
