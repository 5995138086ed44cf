import { Injectable, signal } from '@angular/core';

/** The first three segments of the current address; a query stays on the last of them. */
@Injectable({ providedIn: 'root' })
export class CommonService {
  readonly base = signal('');
  readonly page = signal('');
  readonly last = signal('');
}
