/*
 * Checks how the service lists invoices, against Angular's fake HTTP backend: first the query
 * string it sends, then the paging it reports. The tests subscribe before they look for a request,
 * because HttpClient sends nothing until then.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { SingleWriteService } from '../core/offline/single-write.service';
import { InvoiceListQuery, InvoicePage } from './accounting.model';
import { AccountingService } from './accounting.service';

describe('AccountingService', () => {
  let accounting: AccountingService;
  let server: HttpTestingController;

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        { provide: SingleWriteService, useValue: {} },
      ],
    });
    accounting = TestBed.inject(AccountingService);
    server = TestBed.inject(HttpTestingController);
  });

  // Blank text, an empty status and a null pupil leave no parameter behind, and ' bah ' is sent
  // trimmed. The comparison is on the whole string, so the order of parameters counts too.
  it.each<[InvoiceListQuery | undefined, string]>([
    [undefined, 'page=1&per_page=15'],
    [{ page: 3, perPage: 5, search: ' bah ' }, 'page=3&per_page=5&search=bah'],
    [{ search: '  ', status: '', studentUserId: null }, 'page=1&per_page=15'],
    [{ status: 'paid', parentUserId: 7 }, 'page=1&per_page=15&status=paid&parent_user_id=7'],
  ])('asks for the invoices of %o', (query, params) => {
    accounting.listInvoices(query).subscribe();
    const { request } = server.expectOne(({ url }) => url.endsWith('/invoices'));
    expect(request.params.toString()).toBe(params);
  });

  it('makes up the page when the server names none', () => {
    let page: InvoicePage | undefined;
    accounting.listInvoices({ page: 2 }).subscribe((reply) => (page = reply));
    // The reply has rows but no `meta`: page 2 comes from the query, the total from the three
    // rows. `flush` answers synchronously, so `page` is set before the check.
    server.expectOne(() => true).flush({ data: [{}, {}, {}] });
    expect(page?.meta).toEqual({ current_page: 2, last_page: 1, per_page: 15, total: 3 });
  });
});
