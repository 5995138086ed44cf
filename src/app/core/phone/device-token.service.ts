/*
 * Tells the server which push token a phone has, and takes one or all of them back. The methods
 * only describe a request: it is sent when the caller subscribes, and a failure reaches that
 * caller.
 */
import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { Observable } from 'rxjs';
import { apiUrl } from '../../../environments/environment';
import { liveOnly } from '../offline/request-marks';

export interface DeviceToken {
  fcm_token: string;
  device_type: 'ios' | 'android';
}

const URL = `${apiUrl}/device-tokens`;

/** Never queued: a removal sent later would silence the phone of someone who has signed in again. */
@Injectable({ providedIn: 'root' })
export class DeviceTokenService {
  private readonly http = inject(HttpClient);

  register(token: DeviceToken): Observable<unknown> {
    return this.http.post(URL, token, { context: liveOnly() });
  }

  unregister(fcm_token: string): Observable<unknown> {
    // The token travels in the body, since the address is the same for each phone.
    return this.http.delete(URL, { body: { fcm_token }, context: liveOnly() });
  }

  deactivateAll(): Observable<unknown> {
    return this.http.post(`${URL}/logout-all`, {}, { context: liveOnly() });
  }
}
