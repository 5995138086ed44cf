/*
 * Tests an opened row together with the form that takes its values from it. A plain signal plays
 * the list, so a test can change or empty it while the row is open.
 */
import { signal } from '@angular/core';
import { openedRow } from './opened-row';
import { recordForm } from './record-form';

it('opens at once, is read again, and follows what others write but for what is typed', () => {
  const rows = signal([{ id: 7, amount: 350, note: '' }]);
  const renew = vi.fn();
  const opened = openedRow({ renew }, rows);
  const form = recordForm(opened, (row) => ({ amount: row?.amount, note: row?.note }));

  opened.open(rows()[0]);
  expect(renew).toHaveBeenCalledOnce();
  expect(form()).toEqual({ amount: 350, note: '' });
  form.update((values) => ({ ...values, note: 'Avance' }));

  rows.set([{ id: 7, amount: 100, note: 'Prêt' }]);
  // The untouched amount follows the list to 100, while the typed note outlives "Prêt".
  expect(form()).toEqual({ amount: 100, note: 'Avance' });
  // Handed out by somebody else, it has left the list of those that wait.
  rows.set([]);
  expect(form()).toEqual({ amount: 100, note: 'Avance' });

  // Opening again, even the same id, drops the typed "Avance".
  opened.open({ id: 7, amount: 100, note: 'Prêt' });
  expect(form()).toEqual({ amount: 100, note: 'Prêt' });
});

it('begins with what was just saved, while the list has not been read again', () => {
  const rows = signal([{ id: 7, amount: 350 }]);
  const opened = openedRow({ renew: vi.fn() }, rows, () => ({ amount: 100 }));
  const form = recordForm(opened, (row) => row?.amount);
  opened.open(rows()[0]);
  // 350 is what the list still shows, yet it differs from the saved 100, so it counts as a change.
  form.set(350);
  expect([form(), form.known()]).toEqual([350, 100]);
});
