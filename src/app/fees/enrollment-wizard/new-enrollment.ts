/*
 * Holds the rules of the enrolment wizard as plain functions without shared state. The typed form
 * is checked by `errorsIn` and turned into a request by `quickEnrollmentRequest`, which checks
 * nothing itself. The fee preview gives the total for the chosen options and, when needed, fee
 * lines with the first payment spread over them. Amounts are in hundredths, except the francs that
 * `initialPaymentCents` converts.
 */
import { Francs, gnfToCents, Hundredths } from '../../ui/money';
import { EnrollmentFeesPreview, QuickEnrollmentRequest, StudentFee } from '../fees.model';

/**
 * The pupil and the family as they are typed. The school's whole admission has a form of its own:
 * `students/add-student/admission-fields.ts`.
 */
export const EMPTY_FORM = {
  first_name: '',
  last_name: '',
  gender: 'male' as 'male' | 'female',
  birth_date: '',
  email: '',
  password: '',
  password_confirmation: '',
  address_line: '',
  student_phone: '',
  father_name: '',
  father_phone: '',
  mother_name: '',
  mother_phone: '',
  emergency_contact: '',
};
export type EnrollmentForm = typeof EMPTY_FORM;

/**
 * The pupil's phone is left out because it may stay blank, and the gender because it starts with a
 * value. `as const` keeps the names literal, so they can index the form.
 */
const REQUIRED = [
  'first_name',
  'last_name',
  'birth_date',
  'email',
  'address_line',
  'father_name',
  'father_phone',
  'mother_name',
  'mother_phone',
  'emergency_contact',
  'password',
  'password_confirmation',
] as const;

/** The server takes none that is shorter. */
const SHORTEST_PASSWORD = 8;

/**
 * A field without a key is fine; an empty object means that the form passes.
 */
export type EnrollmentErrors = Partial<Record<keyof EnrollmentForm, string>>;

/** What keeps the wizard from going on, as a key for each field. */
export function errorsIn(form: EnrollmentForm, today: string): EnrollmentErrors {
  const { password, password_confirmation, birth_date } = form;
  const errors: EnrollmentErrors = {};
  // Compared as text, which follows the calendar only while both are written YYYY-MM-DD. Today
  // itself passes, and an empty date sorts before any other, so it is left to the required check.
  if (birth_date > today) errors.birth_date = 'common.errors.toCome';
  if (password.length < SHORTEST_PASSWORD) errors.password = 'common.errors.passwordTooShort';
  if (password !== password_confirmation)
    errors.password_confirmation = 'settings.security.passwordMismatch';
  // Runs last so that "required" replaces an earlier error on a blank field: an empty password is
  // first too short, then required. Eight spaces pass the length check but are caught here.
  for (const name of REQUIRED) if (!form[name].trim()) errors[name] = 'common.errors.required';
  return errors;
}

type Preview = Pick<EnrollmentFeesPreview, 'lines' | 'total_mandatory_cents'> | null;

/**
 * One fee can have several lines, and all of them count: two lines of 200 give 400. An unknown fee
 * gives 0.
 */
export function optionalFeeTotalCents(preview: Preview, feeId: number): Hundredths {
  const lines = preview?.lines.filter(({ vadovo_fee_id }) => vadovo_fee_id === feeId) ?? [];
  return lines.reduce((total, { amount_cents }) => total + amount_cents, 0);
}

/**
 * The mandatory total is the starting value, so the set must hold optional fees only; a mandatory
 * one would be counted twice.
 */
export function totalSelectedCents(
  preview: Preview,
  optionalFeeIds: ReadonlySet<number>,
): Hundredths {
  if (!preview) return 0;
  return [...optionalFeeIds].reduce(
    (total, id) => total + optionalFeeTotalCents(preview, id),
    preview.total_mandatory_cents,
  );
}

/** A first payment; anything that is no amount counts as none. */
export function initialPaymentCents(francs: Francs | null): Hundredths {
  // Null, NaN, infinity, zero and negative numbers all give 0.
  return francs && Number.isFinite(francs) && francs > 0 ? gnfToCents(francs) : 0;
}

interface EnrollmentChoice {
  yearId: number;
  classId: number;
  optionalFeeIds: ReadonlySet<number>;
  paymentCents: Hundredths;
  paymentMethod: string;
  /**
   * Sent as the day of payment, and only with an amount above 0; `today` is the registration date
   * in any case.
   */
  paymentDate: string;
  today: string;
  /** Somebody has said that this is not the pupil of that name and birthday. */
  isNamesake?: boolean;
}

export function quickEnrollmentRequest(
  form: EnrollmentForm,
  choice: EnrollmentChoice,
): QuickEnrollmentRequest {
  // Spreading `false` or `undefined` adds no key, so the namesake mark and the three payment
  // fields are absent rather than false or 0. The passwords aren't trimmed, since spaces may
  // belong to them.
  return {
    first_name: form.first_name.trim(),
    last_name: form.last_name.trim(),
    gender: form.gender,
    birth_date: form.birth_date,
    email: form.email.trim(),
    password: form.password,
    password_confirmation: form.password_confirmation,
    address_line: form.address_line.trim(),
    student_phone: form.student_phone.trim() || null,
    father_name: form.father_name.trim(),
    father_phone: form.father_phone.trim(),
    mother_name: form.mother_name.trim(),
    mother_phone: form.mother_phone.trim(),
    emergency_contact: form.emergency_contact.trim(),
    requested_vadovo_year_id: choice.yearId,
    requested_vadovo_class_id: choice.classId,
    registration_date: choice.today,
    optional_vadovo_fee_ids: [...choice.optionalFeeIds],
    ...(choice.isNamesake && { is_namesake: true }),
    ...(choice.paymentCents > 0 && {
      initial_payment_cents: choice.paymentCents,
      initial_payment_method: choice.paymentMethod,
      initial_payment_paid_at: choice.paymentDate,
    }),
  };
}

/** The pupil's fee lines as the server has probably made them, when they can't be read. */
export function previewLinesToFees(
  preview: Preview,
  optionalFeeIds: ReadonlySet<number>,
  studentId: number,
  paidCents: Hundredths,
): StudentFee[] {
  // Carried from line to line, so the order of the preview decides who is paid first. With 700 for
  // lines of 500 and 300, the first is paid and the second is partial with 100 remaining. Money
  // beyond the last line appears on none.
  let left = paidCents;
  return (preview?.lines ?? [])
    .filter((line) => !line.is_optional || optionalFeeIds.has(line.vadovo_fee_id))
    .map((line, index) => {
      const paid_cents = Math.min(left, line.amount_cents);
      const remaining_cents = line.amount_cents - paid_cents;
      left -= paid_cents;
      // The id is the position among the kept lines, counted from 1, and not an id of the server.
      // A line of 0 counts as paid, because nothing remains on it.
      return {
        id: index + 1,
        vadovo_id: 0,
        student_user_id: studentId,
        vadovo_fee_id: line.vadovo_fee_id,
        label: line.label || 'Frais de scolarité',
        total_cents: line.amount_cents,
        discount_cents: 0,
        paid_cents,
        remaining_cents,
        due_date: line.due_date ?? null,
        status: remaining_cents <= 0 ? 'paid' : paid_cents ? 'partial' : 'unpaid',
      };
    });
}
