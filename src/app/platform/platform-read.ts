import { inject } from '@angular/core';
import { Observable } from 'rxjs';
import { AuthService } from '../core/auth.service';
import { latestRead } from '../core/latest-read';
import { owned } from '../core/owned';

/** A read for a service that outlives its page: nothing is asked for the next person at this device. */
export function platformRead<T>(stream: () => Observable<T>) {
  const isOpened = owned(false);
  const { owner } = inject(AuthService);
  const read = latestRead(stream, { about: () => isOpened() && owner() });
  const load = () => {
    isOpened.set(true);
    read.again();
  };
  return { ...read, load };
}
