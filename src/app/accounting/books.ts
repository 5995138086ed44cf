import { HttpErrorResponse } from '@angular/common/http';
import { computed, inject, Signal } from '@angular/core';
import { Observable } from 'rxjs';
import { AuthService } from '../core/auth.service';
import { latestRead } from '../core/latest-read';
import { SingleWriteService } from '../core/offline/single-write.service';
import { WriteReply } from '../core/reply';
import { isAccountingRole } from '../core/roles';
import { injectIsWanted } from '../ui/is-wanted';
import { formatAppDate } from '../ui/dates';
import { formatFrancs } from '../ui/money';
import { Notice } from '../ui/notice.component';
import { fieldMessages, refusalMessage } from '../ui/write-outcome';
import { AccountTransaction, AccountTransactionBody } from './accounting.model';
import { AccountingService } from './accounting.service';

/**
 * Whether the signed-in person keeps the books. The frame lets the leaders in too, but its pages then
 * show a warning and ask the server for nothing.
 */
export function canUseBooks(): Signal<boolean> {
  const { user } = inject(AuthService);
  return computed(() => isAccountingRole(user()?.role));
}

/**
 * A read of the books, for those who keep them, anew for each choice that `about` names. `problem`
 * says why the last one failed: the server has its own rule about who may read.
 */
export function booksRead<T>(
  stream: () => Observable<T | undefined>,
  failed: Pick<Notice, 'text' | 'key'>,
  about: () => unknown = () => null,
) {
  const { owner } = inject(AuthService);
  const canUse = canUseBooks();
  const read = latestRead(stream, { about: () => canUse() && owner() && { about: about() } });
  const problem = computed<Notice | null>(() => {
    const error = read.error();
    if (!error) return null;
    const isForbidden = error instanceof HttpErrorResponse && error.status === 403;
    const text = 'Accès réservé au fondateur ou à la comptabilité.';
    return { kind: 'danger', ...(isForbidden ? { text } : { ...failed, unread: true }) };
  });
  return { ...read, problem };
}

/** Tells an entry from others with the same label. */
export const entryName = ({ label, transacted_at, amount_cents }: AccountTransaction) =>
  [label, formatAppDate(transacted_at), formatFrancs(amount_cents)].join(', ');

/** What to say of an entry that the server did not take: its word on the amount counts most. */
export const entryRefusal = (error: unknown, refused: string) =>
  fieldMessages(error)['amount_cents']?.[0] ?? refusalMessage(error, refused);

/**
 * Books an entry once, whatever becomes of its answer. `form` is another object whenever something was
 * typed.
 */
export function injectBookEntry() {
  const accounting = inject(AccountingService);
  const singleWrite = inject(SingleWriteService);
  const isWanted = injectIsWanted();
  return (
    entry: AccountTransactionBody,
    form: object,
  ): Observable<WriteReply<AccountTransaction>> | null => {
    const attempt = singleWrite.attempt({
      content: entry,
      about: 'books',
      words: `${entry.label}, ${formatFrancs(entry.amount_cents)}`,
      form,
    });
    return isWanted(attempt) ? accounting.createAccountTransaction(entry, attempt.context) : null;
  };
}
