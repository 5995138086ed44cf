/*
 * Renders a whole record page from a small register and reads the amounts out of its table cells.
 * One column holds francs and the other hundredths, and the third row also carries a waiting
 * change in the unit of its form field. The services are real but for the sync manager, whose
 * queue is empty.
 */
import { provideHttpClient } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideTranslateService } from '@ngx-translate/core';
import { of } from 'rxjs';
import { SyncManager } from '../../core/offline/sync-manager';
import { PagedList } from '../paged-list';
import { RecordPageComponent } from './register.component';
import { ENGLISH, Register } from './register.model';

// The first test pays for preparing every piece of the page.
vi.setConfig({ testTimeout: 20_000 });

it('a column shows francs, whichever unit its records, or a change that waits, hold', async () => {
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      provideRouter([]),
      provideHttpClient(),
      { provide: SyncManager, useValue: { queueItems: () => [] } },
    ],
  });
  // The same number in both columns must read differently: 150000 is 150 000 as francs, but 1 500
  // as hundredths.
  const rows = [
    { id: 1, price: 150_000, deposit_cents: 150_000 },
    { id: 2, price: null, deposit_cents: 0 },
    // What was typed lies over the row under the name of its field.
    { id: 3, price: 1500, deposit_cents: 200_000, price_cents: 250_000 },
  ];
  // The price column is in francs while its edit field keeps hundredths under `price_cents`;
  // `typed` links the two.
  const register = TestBed.runInInjectionContext((): Register<(typeof rows)[number]> => ({
    title: 'Rooms',
    card: 'Rooms',
    texts: ENGLISH,
    filters: [],
    list: new PagedList({ read: () => of(rows), reads: 'once' }),
    columns: [
      { heading: 'Price', field: 'price', as: 'amount', typed: 'price_cents', missing: '—' },
      { heading: 'Deposit', field: 'deposit_cents', as: 'hundredths' },
    ],
    edit: {
      heading: '',
      submit: '',
      fields: [{ label: 'Price', name: 'price_cents', as: 'hundredths' }],
    },
  }));
  const fixture = TestBed.createComponent(RecordPageComponent);
  fixture.componentRef.setInput('register', register);
  await fixture.whenStable();
  const page = fixture.nativeElement as HTMLElement;
  // The first cell of a row is not one of the two columns under test, so the slice starts after
  // it.
  const cells = [...page.querySelectorAll('tbody tr')].map((row) =>
    [...row.querySelectorAll('td')].slice(1, 3).map((cell) => cell.textContent?.trim()),
  );
  // A null price gives the dash while a zero deposit stays '0'. In the third row the changed
  // 250000 hundredths win over the row's own 1500 francs. The thousands are parted by a narrow
  // no-break space.
  expect(cells).toEqual([
    ['150\u202f000', '1\u202f500'],
    ['—', '0'],
    ['2\u202f500', '2\u202f000'],
  ]);
});
