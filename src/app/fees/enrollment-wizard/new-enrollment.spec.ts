/*
 * Pins down the rules of the enrolment form: its errors, the request it sends, the totals and the
 * spreading of a first payment. The cases share one valid form and one fee preview and override
 * only what they test, so a change to either fixture moves the expected values of several tests.
 */
import { EnrollmentFeesPreview } from '../fees.model';
import {
  EMPTY_FORM,
  errorsIn,
  initialPaymentCents,
  previewLinesToFees,
  quickEnrollmentRequest,
  totalSelectedCents,
} from './new-enrollment';

/**
 * Valid as it stands, without a pupil's phone. The spaces around the first name, the email and the
 * passwords tell trimmed fields from untouched ones.
 */
const form = {
  ...EMPTY_FORM,
  first_name: ' Awa ',
  last_name: 'Bah',
  birth_date: '2014-03-02',
  email: ' awa@ecole.test ',
  password: ' secret ',
  password_confirmation: ' secret ',
  address_line: 'Kipé',
  father_name: 'Alpha Bah',
  father_phone: '622 10 20 30',
  mother_name: 'Binta Sow',
  mother_phone: '622 10 20 31',
  emergency_contact: '622 10 20 32',
};

/**
 * Fee 2 has an empty label, so the default label gets tested.
 */
const line = (vadovo_fee_id: number, amount_cents: number, is_optional = false) => ({
  vadovo_fee_id,
  amount_cents,
  is_optional,
  label: vadovo_fee_id === 2 ? '' : `Frais ${vadovo_fee_id}`,
  due_date: null,
});
/**
 * Fee 3 stands on two lines, so choosing it adds 400. The mandatory total is 500 + 300.
 */
const preview = {
  lines: [line(1, 500), line(2, 300), line(3, 200, true), line(3, 200, true), line(4, 50, true)],
  total_mandatory_cents: 800,
} as EnrollmentFeesPreview;

describe('a new enrolment', () => {
  const [REQUIRED, SHORT] = ['common.errors.required', 'common.errors.passwordTooShort'];
  const DIFFERENT = 'settings.security.passwordMismatch';
  // `toEqual` wants exactly these errors and no others. 'longer one' is long enough, so only the
  // confirmation fails; an empty password is also too short, yet must be reported as required.
  it.each([
    ['everything but the phone', {}, {}],
    ['a blank name', { first_name: ' ' }, { first_name: REQUIRED }],
    ['no day of birth', { birth_date: '' }, { birth_date: REQUIRED }],
    ['a birth to come', { birth_date: '2027-01-02' }, { birth_date: 'common.errors.toCome' }],
    ['another confirmation', { password: 'longer one' }, { password_confirmation: DIFFERENT }],
    [
      'a password of three letters',
      { password: 'abc', password_confirmation: 'abc' },
      { password: SHORT },
    ],
    [
      'no password',
      { password: '', password_confirmation: '' },
      { password: REQUIRED, password_confirmation: REQUIRED },
    ],
  ])('with %s', (_, changes, errors) => {
    // A fixed today puts 2027-01-02 one day ahead, whatever the clock says.
    expect(errorsIn({ ...form, ...changes }, '2027-01-01')).toEqual(errors);
  });

  it('sends trimmed texts, passwords as typed, and a payment only when there is one', () => {
    // The payment date and today differ, so swapping them in the request would show.
    const choice = {
      yearId: 2,
      classId: 9,
      optionalFeeIds: new Set([4, 3]),
      paymentCents: 0,
      paymentMethod: 'card',
      paymentDate: '2026-10-01',
      today: '2026-10-02',
    };
    const request = quickEnrollmentRequest(form, choice);
    expect(request).toMatchObject({
      first_name: 'Awa',
      email: 'awa@ecole.test',
      password: ' secret ',
      student_phone: null,
      registration_date: '2026-10-02',
      optional_vadovo_fee_ids: [4, 3],
    });
    // `toMatchObject` ignores extra keys, so the absence of the payment fields needs this check of
    // its own.
    expect(Object.keys(request).filter((name) => name.startsWith('initial'))).toEqual([]);
    expect(quickEnrollmentRequest(form, { ...choice, paymentCents: 150000 })).toMatchObject({
      initial_payment_cents: 150000,
      initial_payment_method: 'card',
      initial_payment_paid_at: '2026-10-01',
    });
  });

  // 800 + 400 = 1200, and fee 4 adds 50; the unknown fee 99 adds nothing.
  it.each([
    [[], 800],
    [[3], 1200],
    [[3, 4], 1250],
    [[99], 800],
  ])('with the optional fees %j costs %i', (ids, total) => {
    expect(totalSelectedCents(preview, new Set(ids))).toBe(total);
  });

  it.each([
    [1500, 150000],
    [0, 0],
    [-5, 0],
    [null, 0],
    [NaN, 0],
  ])('takes %s francs for %i hundredths', (francs, cents) => {
    expect(initialPaymentCents(francs)).toBe(cents);
  });

  it('spreads the payment over the chosen lines in their order', () => {
    // Of 600, the first line takes 500 and the second the last 100 of its 300. Fee 4 gets id 3
    // because ids count the kept lines.
    const fees = previewLinesToFees(preview, new Set([4]), 7, 600);
    expect(fees.map((fee) => [fee.id, fee.label, fee.paid_cents, fee.remaining_cents, fee.status]))
      .toEqual([
        [1, 'Frais 1', 500, 0, 'paid'],
        [2, 'Frais de scolarité', 100, 200, 'partial'],
        [3, 'Frais 4', 0, 50, 'unpaid'],
      ]); // prettier-ignore
    expect(previewLinesToFees(null, new Set(), 7, 600)).toEqual([]);
  });
});
