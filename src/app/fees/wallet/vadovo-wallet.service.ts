/*
 * Reads the wallet, its movements and its withdrawals, and sends the payout account and withdrawal
 * requests. Replies are unwrapped here, so callers get the data and not the envelope. Both writes
 * carry the live-only mark; the reads are plain requests without it.
 */
import { HttpClient, HttpContext } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { map, Observable } from 'rxjs';
import { apiUrl } from '../../../environments/environment';
import { LIVE_ONLY, liveOnly } from '../../core/offline/request-marks';
import { record, records, Reply, WriteReply } from '../../core/reply';
import { SingleWriteService } from '../../core/offline/single-write.service';
import { Hundredths } from '../../ui/money';
import {
  PayoutAccount,
  Wallet,
  WalletSummary,
  WalletTransaction,
  WalletWithdrawal,
} from './wallet.model';

/** What parents paid online, and its way to the school's account. Nothing here waits for later. */
@Injectable({ providedIn: 'root' })
export class VadovoWalletService {
  private readonly http = inject(HttpClient);
  private readonly singleWrite = inject(SingleWriteService);
  private readonly base = `${apiUrl}/my-vadovo/wallet`;

  getSummary(): Observable<WalletSummary | undefined> {
    return this.http.get<Reply<WalletSummary>>(this.base).pipe(record);
  }

  getTransactions(): Observable<WalletTransaction[]> {
    return this.list('/transactions');
  }

  getWithdrawals(): Observable<WalletWithdrawal[]> {
    return this.list('/withdrawals');
  }

  /**
   * Nothing is sent until the result is subscribed to, and each subscription sends the change
   * again.
   */
  updateOrangeMoney(account: PayoutAccount): Observable<Wallet | undefined> {
    return this.http
      .patch<Reply<Wallet>>(`${this.base}/orange-money`, account, { context: liveOnly() })
      .pipe(record);
  }

  /**
   * `HttpContext.set` changes the object it is called on and returns it. The caller's own entries
   * therefore stay, and the mark is added beside them.
   */
  requestWithdrawal(
    amount_cents: Hundredths,
    context = new HttpContext(),
  ): Observable<{ withdrawal?: WalletWithdrawal | null; message: string }> {
    // A reply without a body still gives an object, with an empty `message` and no `withdrawal`.
    return this.singleWrite
      .post<WriteReply<WalletWithdrawal>>(
        `${this.base}/withdrawals`,
        { amount_cents },
        context.set(LIVE_ONLY, true),
      )
      .pipe(map((reply) => ({ withdrawal: reply?.data, message: reply?.message ?? '' })));
  }

  /**
   * `path` needs its leading slash, as it is appended to `base` unchanged. `T` is only asserted;
   * nothing checks the rows.
   */
  private list<T>(path: string): Observable<T[]> {
    return this.http.get<Reply<T[]>>(this.base + path).pipe(records);
  }
}
