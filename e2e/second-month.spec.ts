import { caller, expect, test } from './school';

interface Totals {
  income_cents: number;
  income_from_invoices_cents: number;
}

test('an invoice undone in December leaves November alone', async ({ request }) => {
  const moveTo = (day: string) => request.post('/__test/day', { data: { day } });
  await moveTo('2031-11-10');
  const { call, refused } = await caller(request, 'accounting');
  const month = async (from: string, to: string) =>
    (await call<Totals>('GET', `/accounting/summary?from=${from}&to=${to}`))
      .income_from_invoices_cents;
  const invoice = await call<{ id: number }>('POST', '/invoices', {
    reference: 'FAC-31-001',
    party_name: 'Mairie de Ratoma',
    issue_date: '2031-11-03',
    status: 'paid',
    paid_at: '2031-11-10',
    total_cents: 500_000,
  });
  const months = async () => [
    await month('2031-11-01', '2031-11-30'),
    await month('2031-12-01', '2031-12-31'),
  ];
  expect(await months()).toEqual([500_000, 0]);
  await moveTo('2031-12-05');
  await call('PATCH', `/invoices/${invoice.id}`, { total_cents: 450_000 });
  expect(await months()).toEqual([500_000, -50_000]);
  await call('PATCH', `/invoices/${invoice.id}`, { status: 'cancelled' });
  expect(await months()).toEqual([500_000, -500_000]);
  expect(await refused('DELETE', `/invoices/${invoice.id}`)).toContain('encaissée');
});
