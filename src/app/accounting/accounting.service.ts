/*
 * Turns each question or change about the books into one HTTP request under `apiUrl`. Simple reads
 * go through `one`, which shapes the parameters with `whenSet` and unwraps the reply with
 * `record`; `list` builds on it and makes an array of a missing answer. Changes and deletions go
 * straight through HttpClient, while new invoices and journal entries go through
 * SingleWriteService, with a context that the caller may bring from its own attempt. Nothing is
 * kept here between two calls.
 */
import { HttpClient, HttpContext } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { map, Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { SingleWriteService } from '../core/offline/single-write.service';
import { showsLeaving } from '../core/offline/request-marks';
import { withWaiting } from '../core/offline/with-waiting';
import { whenGiven, whenSet } from '../core/query-params';
import { goneIsDeleted, PagedMeta, record, Reply, WriteReply } from '../core/reply';
import {
  AccountingSummary,
  AccountTransaction,
  AccountTransactionBody,
  AccountTransactionType,
  CashRegisterSettings,
  DailyCashFlow,
  ExpenseCategory,
  ExpenseCategoryBody,
  Invoice,
  InvoiceBody,
  InvoiceListQuery,
  InvoicePage,
} from './accounting.model';

/** Whom it is for may be somebody else now; the name comes with the next answer. */
const corrected = (invoice: Invoice, changes: Partial<Invoice>): Invoice => ({
  ...invoice,
  ...changes,
  student: isOther('student_user_id', invoice, changes) ? null : invoice.student,
  parent: isOther('parent_user_id', invoice, changes) ? null : invoice.parent,
});
/**
 * `name in changes` keeps apart a change that does not mention the field and one that empties it.
 * On an invoice with `student_user_id` 7, changes of `{ student_user_id: 9 }` or of null blank the
 * student, while `{ total_cents: 500 }` leaves the name standing. The comparison is strict, so
 * both sides must hold the id in the same type.
 */
const isOther = (name: keyof Invoice, invoice: Invoice, changes: Partial<Invoice>) =>
  name in changes && changes[name] !== invoice[name];

/**
 * The accountant's books: invoices, the journal of income and expenses, the daily cash. Reads hand on
 * the records, writes the whole reply: one kept for later has no `data` but a `message` to show.
 */
@Injectable({ providedIn: 'root' })
export class AccountingService {
  private readonly http = inject(HttpClient);
  private readonly singleWrite = inject(SingleWriteService);

  /** Days as year-month-day; without them, over all time. */
  getSummary(from?: string, to?: string): Observable<AccountingSummary | undefined> {
    return this.one('/accounting/summary', { from, to });
  }

  /**
   * `marked` lets a caller add marks to the context that already carries `withWaiting()`; left
   * out, it hands the context back as it came.
   */
  listExpenseCategories(marked = (context: HttpContext) => context): Observable<ExpenseCategory[]> {
    return this.list('/expense-categories', {}, marked(withWaiting()));
  }

  createExpenseCategory(body: ExpenseCategoryBody): Observable<WriteReply<ExpenseCategory>> {
    return this.http.post<WriteReply<ExpenseCategory>>(`${apiUrl}/expense-categories`, body);
  }

  updateExpenseCategory(
    id: number,
    body: ExpenseCategoryBody,
  ): Observable<WriteReply<ExpenseCategory>> {
    return this.http.patch<WriteReply<ExpenseCategory>>(`${apiUrl}/expense-categories/${id}`, body);
  }

  /**
   * The answer may be null as well as a reply, so a caller has to check before reading a message
   * from it.
   */
  deleteExpenseCategory(id: number): Observable<WriteReply | null> {
    return this.http.delete<WriteReply>(`${apiUrl}/expense-categories/${id}`).pipe(goneIsDeleted);
  }

  listInvoices(query: InvoiceListQuery = {}): Observable<InvoicePage> {
    const { page = 1, perPage = 15, search, status, studentUserId, parentUserId } = query;
    // Page and size are in every request; the text filters pass through `whenSet`, the ids through
    // `whenGiven`. The search is trimmed first, so that a few blanks count as an empty text.
    const params = {
      page,
      per_page: perPage,
      ...whenSet({ search: search?.trim(), status }),
      ...whenGiven({ student_user_id: studentUserId, parent_user_id: parentUserId }),
    };
    // `corrected` goes along so that a row with a change laid over it does not keep the name of
    // the former student or parent.
    return this.http
      .get<Reply<Invoice[]> & { meta?: PagedMeta }>(`${apiUrl}/invoices`, {
        params,
        context: showsLeaving(withWaiting({ lay: corrected })),
      })
      .pipe(
        map((reply) => {
          // Callers can read `data` and `meta` without a check. A reply without `data` gives no
          // rows, and one without `meta` counts as the only page: three rows asked for as page 1
          // give last_page 1 and total 3.
          const data = reply?.data ?? [];
          const onePage = { current_page: page, last_page: 1, per_page: perPage };
          return { data, meta: reply?.meta ?? { ...onePage, total: data.length } };
        }),
      );
  }

  /** As it was last changed, also while that change waits. */
  getInvoice(id: number): Observable<Invoice | undefined> {
    return this.http
      .get<Reply<Invoice>>(`${apiUrl}/invoices/${id}`, { context: withWaiting() })
      .pipe(record);
  }

  /**
   * Goes through SingleWriteService, since an invoice created twice would bill twice. The context
   * belongs to the attempt that the caller made for this very body.
   */
  createInvoice(body: InvoiceBody, context?: HttpContext): Observable<WriteReply<Invoice>> {
    return this.singleWrite.post(`${apiUrl}/invoices`, body, context);
  }

  updateInvoice(id: number, body: InvoiceBody): Observable<WriteReply<Invoice>> {
    return this.http.patch<WriteReply<Invoice>>(`${apiUrl}/invoices/${id}`, body);
  }

  deleteInvoice(id: number): Observable<WriteReply | null> {
    return this.http.delete<WriteReply>(`${apiUrl}/invoices/${id}`).pipe(goneIsDeleted);
  }

  getDailyCashFlow(date?: string, context?: HttpContext): Observable<DailyCashFlow | undefined> {
    return this.one('/accounting/daily-cash-flow', { date }, context);
  }

  getCashRegisterSettings(): Observable<CashRegisterSettings | undefined> {
    return this.one('/accounting/daily-cash-flow/settings');
  }

  updateCashRegisterSettings(
    body: CashRegisterSettings,
  ): Observable<WriteReply<CashRegisterSettings>> {
    return this.http.post<WriteReply<CashRegisterSettings>>(
      `${apiUrl}/accounting/daily-cash-flow/settings`,
      body,
    );
  }

  listAccountTransactions(
    type?: AccountTransactionType,
    from?: string,
    to?: string,
  ): Observable<AccountTransaction[]> {
    const context = showsLeaving(withWaiting({ newestFirst: true }));
    return this.list('/account-transactions', { type, from, to }, context);
  }

  createAccountTransaction(
    body: AccountTransactionBody,
    context?: HttpContext,
  ): Observable<WriteReply<AccountTransaction>> {
    return this.singleWrite.post(`${apiUrl}/account-transactions`, body, context);
  }

  /** With a supporting document. A form does not wait in the queue: without a network it fails at once. */
  createAccountTransactionMultipart(
    form: FormData,
    context?: HttpContext,
  ): Observable<WriteReply<AccountTransaction>> {
    // Same address as the plain entry. No content type may be set for a form: the browser writes
    // it itself, with the boundary that separates the parts.
    return this.singleWrite.post(`${apiUrl}/account-transactions`, form, context);
  }

  /** The address of an entry's document, to be opened as it is. */
  getAttachmentUrl(id: number): string {
    // Makes no request. A browser that opens the address does not pass through HttpClient, so
    // nothing that interceptors add goes with it.
    return `${apiUrl}/account-transactions/${id}/attachment`;
  }

  deleteAccountTransaction(id: number): Observable<WriteReply | null> {
    return this.http.delete<WriteReply>(`${apiUrl}/account-transactions/${id}`).pipe(goneIsDeleted);
  }

  /**
   * `path` begins with a slash, as it is joined to `apiUrl` as it stands. `T` follows from the
   * return type of the calling method and is not checked at run time.
   */
  private one<T>(path: string, params: Parameters<typeof whenSet>[0] = {}, context?: HttpContext) {
    return this.http
      .get<Reply<T>>(apiUrl + path, { params: whenSet(params), context })
      .pipe(record);
  }

  private list<T>(
    path: string,
    params: Parameters<typeof whenSet>[0] = {},
    context?: HttpContext,
  ): Observable<T[]> {
    // Only a missing answer becomes an empty array. A failed request still reaches the caller as
    // an error, because `map` touches values alone.
    return this.one<T[]>(path, params, context).pipe(map((rows) => rows ?? []));
  }
}
