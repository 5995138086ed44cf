import { signal } from '@angular/core';
import { recordForm } from './record-form';

it('follows its record but for what somebody has typed, and starts anew with another one', () => {
  const record = signal<{ id: number; phone: string; notes: string } | null>(null);
  const form = recordForm(record, (row) => ({ phone: row?.phone ?? '', notes: row?.notes ?? '' }));
  expect(form()).toEqual({ phone: '', notes: '' });
  record.set({ id: 1, phone: '620', notes: 'Nuit' });
  expect(form()).toEqual({ phone: '620', notes: 'Nuit' });
  form.update((values) => ({ ...values, phone: '621' }));
  record.set({ id: 1, phone: '622', notes: 'Jour' });
  expect(form()).toEqual({ phone: '621', notes: 'Jour' });
  record.set({ id: 1, phone: '623', notes: 'Soir' });
  expect(form()).toEqual({ phone: '621', notes: 'Soir' });
  record.set({ id: 2, phone: '', notes: '' });
  expect(form()).toEqual({ phone: '', notes: '' });
});
