/*
 * Enrols pupils for a school year, either a new one with account, class, fees and an optional
 * first payment, or a batch of known ones into one class. Two previews let the office see
 * beforehand the fees of a class and what the chosen pupils still owe. The batch and its preview
 * read the same `user_ids` and take the debts from the same function, so both show them alike.
 */
import { OFFICE, passwordErrors } from '../school/accounts.ts';
import { classOf, enrol, feesOf, isRegistration } from '../school/class-fees.ts';
import { oldDebts, paymentIn, spread } from '../school/fees.ts';
import { stayIn } from '../school/pupil-classes.ts';
import { admit, pupilView, refuseKnownPupil } from '../school/pupils.ts';
import { type Call, refuseWith, requireFields, type Section } from '../server/section.ts';

/**
 * Anything but an array counts as an empty list. The ids are turned into numbers because the debts
 * are looked up in a Map, where '12' wouldn't find 12.
 */
const askedPupils = ({ body }: Call) =>
  Array.isArray(body['user_ids']) ? body['user_ids'].map(Number) : [];

const REQUIRED = [
  'first_name', 'last_name', 'birth_date', 'email', 'address_line', 'father_name', 'father_phone',
  'mother_name', 'mother_phone', 'emergency_contact',
]; // prettier-ignore

/** Pupil, class, fee lines and first payment: all of it or nothing. */
function enrolNewPupil(call: Call): unknown {
  call.only(['accounting']);
  const { school, body, user } = call;
  requireFields(body, REQUIRED);
  refuseWith(passwordErrors(body));
  refuseKnownPupil(call);
  const schoolClass = classOf(
    school,
    body['requested_vadovo_class_id'],
    body['requested_vadovo_year_id'],
  );
  // Whatever isn't meant for the account, the fees or the payment goes into the profile. The
  // pattern matches beginnings: `password_confirmation` is dropped along with `password`, while
  // `emergency_contact` stays.
  const profile = Object.fromEntries(
    Object.entries(body).filter(
      ([name]) => !/^(email|password|optional_|initial_|is_namesake)/.test(name),
    ),
  );
  // The address is trimmed; the password is kept exactly as typed.
  const account = { email: String(body['email']).trim(), password: String(body['password']) };
  const pupil = admit(school, account, profile);
  enrol(school, pupil.id, schoolClass, (body['optional_vadovo_fee_ids'] ?? []) as number[]);
  // Only a missing amount means no payment; a 0 or null still goes on to `paymentIn`. The
  // `initial_` fields are renamed to build a body like that of an ordinary payment.
  if (body['initial_payment_cents'] !== undefined) {
    const payment = {
      amount_cents: body['initial_payment_cents'],
      payment_method: body['initial_payment_method'],
      paid_at: body['initial_payment_paid_at'],
    };
    spread(school, pupil.id, paymentIn({ body: payment, user }), isRegistration);
  }
  return { data: pupilView(pupil, school) };
}

/** One place for each pupil and year, with its mandatory fees. Who has left it may come back. */
function reenrol(call: Call): unknown {
  call.only(OFFICE);
  const { school, body } = call;
  // Found once, before any pupil is touched, and used for the whole batch.
  const schoolClass = classOf(school, body['vadovo_class_id'], body['vadovo_year_id']);
  const { vadovo_year_id } = schoolClass;
  // Read before the loop, so the debts reported are those from before this batch.
  const debts = oldDebts(school);
  const results = askedPupils(call).map((user_id) => {
    // Each outcome carries the old debt, including the refused ones. One pupil's failure doesn't
    // stop those after.
    const result = (status: string, reason: string) => ({
      user_id,
      status,
      reason,
      old_unpaid_cents: debts.get(user_id) ?? 0,
    });
    if (!school.find('users', { id: user_id, role: 'student' }))
      return result('echec', 'Élève introuvable.');
    // Repeated ids aren't removed here, so a second mention meets this check after the first has
    // been enrolled.
    if (stayIn(school, user_id, vadovo_year_id))
      return result('deja_inscrit', 'Déjà inscrit pour cette année scolaire.');
    enrol(school, user_id, schoolClass);
    return result('promu', 'Inscription créée.');
  });
  return { data: results };
}

export default {
  routes(api) {
    api.get('/vadovo-fees/enrollment-preview', (call) => {
      call.only(OFFICE);
      const { vadovo_year_id, vadovo_class_id } = call.query;
      const schoolClass = classOf(call.school, vadovo_class_id, vadovo_year_id);
      return { data: feesOf(call.school, schoolClass.vadovo_year_id, schoolClass.id) };
    });

    api.post('/accounting/quick-student-enrollment', enrolNewPupil);

    api.post('/enrollments/reenroll-preview', (call) => {
      call.only(OFFICE);
      const debts = oldDebts(call.school);
      // The Set drops repeated ids, or a debt would be added twice: for 5, 5 and 7, where only 5
      // owes 3000, the total is 3000 and not 6000.
      const rows = [...new Set(askedPupils(call))].map((user_id) => ({
        user_id,
        old_unpaid_cents: debts.get(user_id) ?? 0,
      }));
      return {
        data: {
          rows,
          total_old_unpaid_cents: rows.reduce((total, row) => total + row.old_unpaid_cents, 0),
          students_with_debt_count: rows.filter((row) => row.old_unpaid_cents).length,
        },
      };
    });

    api.post('/enrollments/reenroll', reenrol);
  },
} satisfies Section;
