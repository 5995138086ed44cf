import {
  HttpErrorResponse,
  HttpEvent,
  HttpInterceptorFn,
  HttpRequest,
  HttpResponse,
} from '@angular/common/http';
import { inject } from '@angular/core';
import { Router } from '@angular/router';
import { catchError, concatMap, map, of, tap, throwError } from 'rxjs';
import { environment } from '../../environments/environment';
import { askerInterceptor } from './asker';
import { AuthService } from './auth.service';
import { readJson } from './json-reply';
import { offlineInterceptor } from './offline/offline.interceptor';
import { isQueueable } from './offline/offline-rules';
import { OWN_WRITE } from './offline/request-marks';
import { waitingInterceptor } from './offline/with-waiting';
import { routes } from './route-names';
import { tellUnusable } from './unusable-reply';
import { WayBackService } from './way-back.service';

const SERVER = originOf(environment.apiBaseUrl);

function originOf(address: string): string {
  return new URL(address, document.baseURI).origin;
}

/** The application may come from another host than the school's server; the session is none of its business. */
const isForServer = ({ url }: HttpRequest<unknown>) => originOf(url) === SERVER;

export const authTokenInterceptor: HttpInterceptorFn = (request, next) => {
  const token = inject(AuthService).token();
  if (!token || !isForServer(request) || request.headers.has('Authorization')) return next(request);
  const setHeaders: Record<string, string> = { Authorization: `Bearer ${token}` };
  if (request.responseType !== 'blob') setHeaders['Accept'] = 'application/json';
  return next(request.clone({ setHeaders }));
};

/**
 * Some platforms cannot read timestamps with more than three fraction digits. The steps behind this
 * one see a read as the server sent it, and so the device keeps it.
 */
const dateFractionInterceptor: HttpInterceptorFn = (request, next) => {
  if (request.responseType === 'blob') return next(request);
  if (request.method !== 'GET' || request.responseType !== 'json')
    return next(request).pipe(
      map((event: HttpEvent<unknown>) =>
        event instanceof HttpResponse && event.body !== null
          ? event.clone({ body: trimTimestamps(event.body) })
          : event,
      ),
    );
  return next(request.clone({ responseType: 'arraybuffer' })).pipe(
    concatMap((event: HttpEvent<unknown>) =>
      event instanceof HttpResponse && event.body instanceof ArrayBuffer
        ? readJson(event.body).pipe(map((body) => event.clone({ body })))
        : of(event),
    ),
    catchError((error: unknown) => throwError(() => readable(error))),
  );
};

/** What the server says about a refusal, for the screens to show. */
function readable(error: unknown): unknown {
  if (!(error instanceof HttpErrorResponse) || !(error.error instanceof ArrayBuffer)) return error;
  const text = new TextDecoder().decode(error.error);
  let body: unknown = text || null;
  try {
    body = JSON.parse(text);
  } catch {
    // A page or a sentence.
  }
  const { headers, status, statusText, url } = error;
  return new HttpErrorResponse({ error: body, headers, status, statusText, url: url ?? undefined });
}

/** Ends the session that was refused, never a newer one. */
export const sessionExpiryInterceptor: HttpInterceptorFn = (request, next) => {
  if (!isForServer(request)) return next(request);
  const auth = inject(AuthService);
  const router = inject(Router);
  const wayBack = inject(WayBackService);
  return next(request).pipe(
    catchError((error: unknown) => {
      if (!(error instanceof HttpErrorResponse) || error.status !== 401)
        return throwError(() => error);
      const sentWith = request.headers.get('Authorization');
      const current = auth.token() ? `Bearer ${auth.token()}` : null;
      if (sentWith === current) {
        auth.clearSession();
        if (!router.url.startsWith(routes.login)) {
          wayBack.keep();
          void router.navigateByUrl(routes.login);
        }
      }
      const write = request.context.get(OWN_WRITE);
      if (write) wayBack.noteEntry(isQueueable(request) ? 'kept' : 'lost');
      return throwError(() => error);
    }),
  );
};

/** For whoever writes the school's server: the pages can only say that something went wrong. */
export const usableInterceptor: HttpInterceptorFn = (request, next) => {
  const about = `${request.method} ${request.url}`;
  return next(request).pipe(
    tap((event) => {
      if (isForServer(request) && event instanceof HttpResponse && Array.isArray(event.body))
        tellUnusable(`${about} gives a list without "data" around it`);
    }),
  );
};

/** A request passes these steps in this order, a reply in the opposite one. */
export const requestChain: HttpInterceptorFn[] = [
  askerInterceptor,
  authTokenInterceptor,
  waitingInterceptor,
  usableInterceptor,
  dateFractionInterceptor,
  offlineInterceptor,
  sessionExpiryInterceptor,
];

const LONG_TIMESTAMP = /^(\d{4}-\d{2}-\d{2}T\d{2}:\d{2}:\d{2}\.\d{3})\d+(Z|[+-]\d{2}:\d{2})$/i;

/** Changes the body in place: a copy of a thousand pupils holds up a cheap phone. */
export function trimTimestamps(value: unknown): unknown {
  if (typeof value === 'string') return value.replace(LONG_TIMESTAMP, '$1$2');
  if (value === null || typeof value !== 'object') return value;
  const fields = value as Record<string, unknown>;
  for (const key of Object.keys(fields)) fields[key] = trimTimestamps(fields[key]);
  return value;
}
