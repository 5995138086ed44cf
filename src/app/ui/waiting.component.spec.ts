import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { apiUrl } from '../../environments/environment';
import { SyncManager } from '../core/offline/sync-manager';
import { WriteRecord } from '../core/offline/write-record';
import { waitingAt, WAITING_ROWS, withAdded } from './waiting.component';

const write = (method: string, path: string, state = 'waiting', body?: object) => ({
  method,
  url: apiUrl + path,
  state,
  body,
});

@Component({
  imports: [WAITING_ROWS],
  template: `
    @for (row of rows(); track row.id) {
      @let waits = waiting(row);
      <p>
        {{ row.name }} <app-waiting [state]="waits" /><button [appDeeds]="waits">Modifier</button>
      </p>
    }
  `,
})
class BooksComponent {
  readonly read = signal<{ id: number; name: string }[] | undefined>(undefined);
  protected readonly rows = withAdded('/books', this.read);
  protected readonly waiting = waitingAt('/books');
}

it('a list shows what waits for its rows, and closes what cannot be done with them', async () => {
  const writes = [
    write('PATCH', '/books/1'),
    write('POST', '/books/2/lend'),
    write('DELETE', '/books/3', 'sending'),
    write('POST', '/books/bulk-delete', 'waiting', { ids: [4, 5] }),
    write('DELETE', '/books/6', 'refused'),
  ];
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: WriteRecord, useValue: { writes: () => writes, isUnread: () => false } },
      {
        provide: SyncManager,
        useValue: { queueItems: () => [write('POST', '/books', 'pending', { name: 'new' })] },
      },
    ],
  });
  const list = TestBed.createComponent(BooksComponent);
  const page = list.nativeElement as HTMLElement;
  await list.whenStable();
  expect(page.querySelectorAll('p')).toHaveLength(0);

  // Some servers give rows that they compute a number below 0.
  list.componentInstance.read.set([1, 2, 3, 4, 6, -7].map((id) => ({ id, name: `${id}` })));
  await list.whenStable();
  const shown = [...page.querySelectorAll('p')].map((row) => [
    row.firstChild?.textContent?.trim(),
    row.querySelector('.badge')?.textContent?.trim(),
    row.querySelector('button')?.inert,
  ]);
  expect(shown).toEqual([
    ['new', 'offline.unsent', true],
    ['1', 'offline.unsent', false],
    ['2', 'offline.unsent', false],
    ['3', 'offline.leaving', true],
    ['4', 'offline.leaving', true],
    ['6', undefined, false],
    ['-7', undefined, false],
  ]);
});
