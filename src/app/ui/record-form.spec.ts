/*
 * Checks how `recordForm` merges a record that is read again with what somebody typed in the
 * meantime. Plain signals play the record, so each `set` stands for another read.
 */
import { signal } from '@angular/core';
import { recordForm } from './record-form';

it('follows its record but for what somebody has typed, and starts anew with another one', () => {
  const record = signal<{ id: number; phone: string; notes: string } | null>(null);
  const form = recordForm(record, (row) => ({ phone: row?.phone ?? '', notes: row?.notes ?? '' }));
  expect(form()).toEqual({ phone: '', notes: '' });
  record.set({ id: 1, phone: '620', notes: 'Nuit' });
  expect(form()).toEqual({ phone: '620', notes: 'Nuit' });
  form.update((values) => ({ ...values, phone: '621' }));
  // The phone shows 621 where 620 was filled in, so it counts as typed and stays; the notes still
  // equal what was filled in and follow.
  record.set({ id: 1, phone: '622', notes: 'Jour' });
  expect(form()).toEqual({ phone: '621', notes: 'Jour' });
  record.set({ id: 1, phone: '623', notes: 'Soir' });
  expect(form()).toEqual({ phone: '621', notes: 'Soir' });
  record.set({ id: 2, phone: '', notes: '' });
  expect(form()).toEqual({ phone: '', notes: '' });
});

it('keeps what stood in a field when somebody began to type, until they have been told better', () => {
  const record = signal({ id: 1, status: 'pending' });
  const form = recordForm(record, (row) => ({ status: row?.status }));
  // Set before the form is first read: 'pending' is never filled in, and `seen` begins with
  // 'sent'.
  record.set({ id: 1, status: 'sent' });
  expect(form.seen()).toEqual({ status: 'sent' });
  // As a template does that is bound to a field of it.
  form().status = 'cancelled';
  record.set({ id: 1, status: 'paid' });
  expect([form(), form.seen()]).toEqual([{ status: 'cancelled' }, { status: 'sent' }]);
  form.told();
  expect(form.seen()).toBeUndefined();
  // A new object with equal values runs the computation again, but brings no news after `told`.
  record.set({ id: 1, status: 'paid' });
  expect(form.seen()).toBeUndefined();
  record.set({ id: 1, status: 'draft' });
  expect([form(), form.seen()]).toEqual([{ status: 'cancelled' }, { status: 'draft' }]);
  // The record has caught up with what was typed, so the field no longer counts as typed.
  record.set({ id: 1, status: 'cancelled' });
  expect(form.seen()).toEqual({ status: 'cancelled' });
});
