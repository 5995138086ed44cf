import { HttpErrorResponse } from '@angular/common/http';
import { computed, inject, Signal } from '@angular/core';
import { Observable } from 'rxjs';
import { AuthService } from '../core/auth.service';
import { latestRead } from '../core/latest-read';
import { isAccountingRole } from '../core/roles';
import { Notice } from '../ui/notice.component';

/**
 * Whether the signed-in person keeps the books. The frame lets the leaders in too, but its pages then
 * show a warning and ask the server for nothing.
 */
export function canUseBooks(): Signal<boolean> {
  const { user } = inject(AuthService);
  return computed(() => isAccountingRole(user()?.role));
}

/**
 * A read of the books, for those who keep them. `problem` says why the last one failed: the server
 * has its own rule about who may read.
 */
export function booksRead<T>(
  stream: () => Observable<T | undefined>,
  failed: Pick<Notice, 'text' | 'key'>,
) {
  const { owner } = inject(AuthService);
  const canUse = canUseBooks();
  const read = latestRead(stream, () => canUse() && owner());
  const problem = computed<Notice | null>(() => {
    const error = read.error();
    if (!error) return null;
    const isForbidden = error instanceof HttpErrorResponse && error.status === 403;
    const text = 'Accès réservé au fondateur ou à la comptabilité.';
    return { kind: 'danger', ...(isForbidden ? { text } : failed) };
  });
  return { ...read, problem };
}
