import { inject, linkedSignal, WritableSignal } from '@angular/core';
import { AuthService } from './auth.service';

/** A value that starts anew when another person or profile takes over. */
export function owned<T>(first: T): WritableSignal<T> {
  return linkedSignal({ source: inject(AuthService).owner, computation: () => first });
}
