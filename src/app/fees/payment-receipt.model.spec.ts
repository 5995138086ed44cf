/*
 * Tests the receipt built from one payment and its fee lines, then the helpers that write its
 * number, security mark, dates and QR text. The tests of the receipt start from one shared
 * `input`, over which `receipt` lays their changes, so a figure that a test does not set comes
 * from there. `toMatchObject` compares only the fields named.
 */
import { Discount } from './fees.model';
import {
  buildPaymentReceipt,
  formatGnfNumber,
  formatReceiptDate,
  makeReceiptNumber,
  makeSecuritySignature,
  PaymentReceiptInput,
  receiptNumbering,
  receiptQrText,
} from './payment-receipt.model';

/**
 * Fee 2 is allotted 400 while 300 remain, which reaches the floor at zero. Months of `Date` count
 * from 0, so `paidAtTime` is 9 May while `paidAt` is 5 March: the expected texts show which of the
 * two a field follows.
 */
const input: PaymentReceiptInput = {
  student: { id: 7, name: 'Aïssatou Diallo', student_profile: { matricule: 'GSF-0001' } },
  enrollment: { vadovo_class: { name: '7ème Année' }, vadovo_year: { label: '2025-2026' } },
  fees: [
    { id: 1, label: 'Scolarité', total_cents: 900, paid_cents: 100, remaining_cents: 800 },
    { id: 2, label: 'Cantine', total_cents: 300, paid_cents: 0, remaining_cents: 300 },
  ],
  allocationByFeeId: new Map([
    [1, 200],
    [2, 400],
  ]),
  amountCents: 600,
  methodLabel: 'Espèce',
  paidAt: '2026-03-05',
  paidAtTime: new Date(2026, 4, 9, 9, 5, 7),
  reference: null,
  paymentId: 42,
  cashierName: null,
  vadovoName: ' ',
};
/**
 * The changes replace whole top-level fields: a test that gives a `student` must give the id and
 * name too.
 */
const receipt = (changes: Partial<PaymentReceiptInput> = {}) =>
  buildPaymentReceipt({ ...input, ...changes });

describe('payment receipt', () => {
  it('adds this payment to what was paid before, and owes nothing below zero', () => {
    // Scolarité had 100 paid and gets 200, so 300 is paid and 800 - 200 = 600 is left. Cantine
    // gets 400 against 300 and stops at 0. The total balance is the sum of the lines' balances,
    // 600, and not 1200 - 700.
    expect(receipt()).toMatchObject({
      fee_lines: [
        { designation: 'Scolarité', total_cents: 900, paid_cents: 300, balance_cents: 600 },
        { designation: 'Cantine', total_cents: 300, paid_cents: 400, balance_cents: 0 },
      ],
      total_due_cents: 1200,
      total_paid_cents: 700,
      total_balance_cents: 600,
      fee_label: 'Paiement (2 lignes)',
      paid_time: '09:05:07',
      certified_timestamp: '09/05/2026 09:05:07',
      vadovo_name: 'Établissement scolaire',
    });
    // The balance follows the allocation and not `amountCents`: with an empty map 800 + 300 stay
    // owed.
    expect(receipt({ allocationByFeeId: new Map() }).total_balance_cents).toBe(1100);
  });

  it('gives a discount its own line, so that total, paid and balance add up', () => {
    const fee = {
      id: 1,
      label: 'Scolarité',
      total_cents: 900,
      paid_cents: 0,
      remaining_cents: 810,
    };
    // The fee keeps its full 900 and the discount stands below it as -90, which gives 810 due; 800
    // paid leaves 10. The label still names the single fee, so the discount line is not counted as
    // a second one.
    const fees = [{ ...fee, discount_cents: 90, discount: { name: 'Fratrie' } as Discount }];
    const allocationByFeeId = new Map([[1, 800]]);
    expect(receipt({ fees, allocationByFeeId })).toMatchObject({
      fee_lines: [
        { designation: 'Scolarité', total_cents: 900, paid_cents: 800, balance_cents: 10 },
        { designation: 'Remise Fratrie', total_cents: -90, paid_cents: 0, balance_cents: 0 },
      ],
      total_due_cents: 810,
      total_paid_cents: 800,
      total_balance_cents: 10,
      fee_label: 'Scolarité',
    });
  });

  it.each([
    [[42], { paymentId: 42, hasPdf: true }],
    [[44, 43, 42], { paymentId: 42, hasPdf: false }],
  ])('numbers a sheet for the payments %s', (ids, numbering) => {
    // One payment keeps its PDF; a sheet for three takes a single number, 42, and has none.
    expect(receiptNumbering(ids.map((id) => ({ id })))).toEqual(numbering);
  });

  it('stands without profile, enrolment and lines', () => {
    // The shared allocation still names fees 1 and 2, which are gone here, and the total due is 0
    // all the same.
    const bare = { student: { id: 7, name: 'Élève' }, enrollment: null, fees: [] };
    expect(receipt(bare)).toMatchObject({
      matricule: null,
      class_name: null,
      guardian_name: '—',
      guardian_phone: '—',
      student_address: '—',
      total_due_cents: 0,
      fee_label: 'Paiement (0 lignes)',
    });
  });

  it('names whoever answers for the pupil, field by field', () => {
    // Each field finds its own source: the blank guardian name gives way to the father's, while
    // the phone is the mother's. The empty address line leaves no stray comma.
    const student_profile = {
      guardian_name: ' ',
      father_name: 'Mamadou Diallo',
      mother_phone: '622 10 20 30',
      city: 'Conakry',
      neighborhood: 'Kipé',
      address_line: '',
    };
    expect(receipt({ student: { id: 7, name: 'A', student_profile } })).toMatchObject({
      guardian_name: 'Mamadou Diallo',
      guardian_phone: '622 10 20 30',
      student_address: 'Kipé, Conakry',
    });
  });

  // Year and month come from `paidAt`, then the id filled up to six digits. An unreadable day
  // falls back to the month of `paidAtTime`, May.
  it.each([
    ['2026-03-05', 'RC2603-000042'],
    ['2025-12-31', 'RC2512-000042'],
    ['illisible', 'RC2605-000042'],
  ])('is numbered by the payment day %s', (paidAt, number) => {
    expect(receipt({ paidAt }).receipt_number).toBe(number);
  });

  it('writes a long payment id whole', () => {
    // Six digits are the least, not the most: a seventh is kept.
    expect(makeReceiptNumber(1_234_567, new Date(2026, 2, 1))).toBe('RC2603-1234567');
  });

  it('bears a mark that never changes for the same payment', () => {
    // Receipts in people's hands carry this one.
    expect(makeSecuritySignature(42, 7, 600, '2026-03-05')).toBe('SEC-75E7-E697-23D4-D30A');
    // For another amount only the form is checked: SEC and four groups of four hexadecimal digits.
    expect(makeSecuritySignature(42, 7, 601, '2026-03-05')).toMatch(/^SEC(-[0-9A-F]{4}){4}$/);
  });

  it('carries its certificate in eleven lines', () => {
    // 150_000_000 hundredths are 1 500 000 francs. The lines are then picked by position from 0,
    // so one inserted above shifts the rest.
    const lines = receiptQrText(receipt({ amountCents: 150_000_000 })).split('\n');
    expect(lines).toHaveLength(11);
    expect(lines[4]).toBe('Élève : Aïssatou Diallo (Matricule : GSF-0001)');
    expect(lines[6]).toBe('Montant Encaissé : 1 500 000 GNF');
    // The day comes from `paidAt`, the hour from `paidAtTime`.
    expect(lines[8]).toBe('Date & Heure : 5 mars 2026 à 09:05:07');
    // `cashierName` is null in the shared input, so the office stands in for a person.
    expect(lines[9]).toBe('Encaissé par : Service Comptabilité');
  });

  it('says nothing of an hour that nobody knows any more', () => {
    const again = receipt({ paidAtTime: null });
    expect(again).toMatchObject({ paid_time: '', certified_timestamp: '' });
    // The line breaks on both sides make sure that the whole line is the date, without the words
    // for the hour.
    expect(receiptQrText(again)).toContain('\nDate : 5 mars 2026\n');
  });

  it('formats what a scanner and a person read', () => {
    expect(formatGnfNumber(150_000_000)).toBe('1 500 000');
    expect(formatReceiptDate('2025-12-05')).toBe('5 décembre 2025');
    // An empty date gives a dash instead of an error.
    expect(formatReceiptDate('')).toBe('—');
  });
});
