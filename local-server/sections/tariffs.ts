/*
 * Keeps the fee tariffs of a school with their instalments, and answers the reports on fees and
 * arrears. Single saves and the bulk route for several classes go through the same tariff check.
 * The bulk route looks up the tariff a class already has, changes or creates it, and then brings
 * its instalments in line with those sent. Instalments that pupils are already charged for are
 * switched off there instead of deleted.
 */
import { ADMINISTRATION, OFFICE } from '../school/accounts.ts';
import { overdueStudents, sum } from '../school/arrears.ts';
import {
  classOf,
  type Instalment,
  instalmentsOf,
  isSameFee,
  provision,
  type Tariff,
} from '../school/class-fees.ts';
import { feeLines, isDueWithin, type Payment } from '../school/fees.ts';
import { refuseIfHeld } from '../school/holds.ts';
import { type Call, refuse, requireFields, type Section } from '../server/section.ts';
import type { Fields, Row, School } from '../server/store.ts';

const REQUIRED = ['vadovo_year_id', 'fee_type_id', 'amount_cents'];

/**
 * Checks a whole tariff, so callers with a partial change must merge it with the stored one first.
 * `before` is the stored record and is absent for a new tariff.
 */
function checkTariff(school: School, tariff: Fields, before?: Row): void {
  if (!school.get('vadovo-years', tariff['vadovo_year_id']))
    refuse(422, "Cette année scolaire n'existe pas.");
  if (!school.get('fee-types', tariff['fee_type_id']))
    refuse(422, "Ce type de frais n'existe pas.");
  // The returned class is not used; the call is made with the year so that the two are looked at
  // together.
  if (tariff['vadovo_class_id'])
    classOf(school, tariff['vadovo_class_id'], tariff['vadovo_year_id']);
  checkAmount(tariff);
  // The defaults apply to undefined only. A tariff without a class is looked up under null, and
  // one that does not say otherwise counts as active.
  const { vadovo_year_id, vadovo_class_id = null, is_active = true } = tariff;
  // A tariff may change its year only while no pupil's fee line refers to it.
  if (
    before &&
    before['vadovo_year_id'] !== vadovo_year_id &&
    school.find('student-fees', { vadovo_fee_id: before.id })
  )
    refuse(422, 'Des élèves ont déjà une ligne de ce barème : il reste dans son année.');
  // Carries the stored id, and the record itself is left out of the comparison, so saving a tariff
  // unchanged does not collide with itself. Class tariffs are compared within their class, and
  // those for all classes among themselves.
  const wanted = { ...tariff, id: before?.id } as Row<Tariff>;
  const others = school
    .list<Tariff>('vadovo-fees', { vadovo_year_id, vadovo_class_id, is_active: true })
    .filter(({ id }) => id !== before?.id);
  if (is_active && others.some((other) => isSameFee(other, wanted)))
    refuse(
      422,
      `${vadovo_class_id ? 'Cette classe a' : 'Toutes les classes ont'} déjà des frais obligatoires de ce type pour cette année.`,
    );
}

/**
 * Number.isInteger is false for text, so "100" is refused like 12.5 or a missing amount, while 0
 * passes.
 */
function checkAmount({ amount_cents }: Fields): void {
  if (!Number.isInteger(amount_cents) || Number(amount_cents) < 0)
    refuse(422, 'Le montant doit être un nombre entier, 0 ou plus.');
}

/**
 * Missing relations become null, since undefined would vanish from the JSON. Switched-off
 * instalments are not shown.
 */
function tariffView(tariff: Row, school: School) {
  return {
    ...tariff,
    fee_type: school.get('fee-types', tariff['fee_type_id']) ?? null,
    vadovo_year: school.get('vadovo-years', tariff['vadovo_year_id']) ?? null,
    vadovo_class: school.get('vadovo-classes', tariff['vadovo_class_id']) ?? null,
    installments: instalmentsOf(school, { vadovo_fee_id: tariff.id, is_active: true }),
  };
}

/**
 * Takes the inactive instalments too, as no filter on is_active is given.
 */
const forget = (tariff: Row, { school }: Call) =>
  school.removeAll('fee-installments', { vadovo_fee_id: tariff.id });

/**
 * One tariff for each class. One that the caller saw (`seen_vadovo_class_ids`) is corrected in what was typed; the
 * classes that are new to the group take all of it.
 */
function setForClasses({ school, body, form }: Call) {
  // Without a list of seen classes, all the chosen ones count as seen. The empty `installments` is
  // a default that the form overrides.
  const {
    vadovo_class_ids,
    seen_vadovo_class_ids: seen = vadovo_class_ids,
    typed_fields,
    ...tariff
  } = { installments: [], ...form } as Fields;
  if (!Array.isArray(vadovo_class_ids) || !vadovo_class_ids.length)
    return refuse(422, 'Choisissez au moins une classe.');
  requireFields(tariff, REQUIRED);
  // Converting before the Set removes mixed duplicates: [5, "5", 6] gives 5 and 6. Each class is
  // checked and written before the next one is looked at.
  const set = [...new Set(vadovo_class_ids.map(Number))].map((vadovo_class_id) => {
    const known = tariffToChange(school, { ...tariff, vadovo_class_id });
    // Say class 5 has a tariff the caller saw and class 6 has none: with typed_fields set, 5 takes
    // its values from `body`, and 6 takes the complete `tariff`.
    const isCorrected = known && typed_fields && (seen as number[]).includes(vadovo_class_id);
    const { installments, ...said } = isCorrected ? body : tariff;
    const fields: Fields = { ...said, vadovo_class_id, vadovo_class_ids: undefined };
    // The stored tariff lies underneath, so the check sees all fields even when only one was
    // typed.
    checkTariff(school, { ...known, ...fields }, known);
    const { id } = known
      ? school.change('vadovo-fees', known.id, fields)
      : school.create('vadovo-fees', fields);
    // Undefined means that instalments were not mentioned, and they stay. An empty list or null is
    // a statement and clears them.
    if (installments !== undefined)
      setInstalments(school, id, (installments ?? []) as Partial<Instalment>[]);
    return id;
  });
  // Read again after the writes, so that the views include the new instalments.
  return set.map((id) => tariffView(school.get('vadovo-fees', id) as Row, school));
}

/** Of several, as two bus lines are, the price tells which is meant. */
function tariffToChange(school: School, fields: Fields): Row | undefined {
  const { vadovo_year_id, vadovo_class_id, fee_type_id, is_active = true } = fields;
  const known = school.list('vadovo-fees', {
    vadovo_year_id,
    vadovo_class_id,
    fee_type_id,
    is_active,
  });
  // One match is taken whatever its price, which lets the price be corrected; no match gives
  // undefined, and the caller creates a tariff.
  if (known.length < 2) return known[0];
  // Among optional tariffs at 5000 and 8000, an amount of 8000 picks the second, and 6000 picks
  // neither, so a new one is created. For obligatory ones the price is not compared.
  const isMeant = ({ is_optional, amount_cents }: Row) =>
    is_optional === fields['is_optional'] &&
    (!is_optional || amount_cents === fields['amount_cents']);
  return known.find(isMeant);
}

/** Pupils are charged by instalment: one that keeps its name stays the same record. */
function setInstalments(
  school: School,
  vadovo_fee_id: number,
  parts: readonly Partial<Instalment>[],
): void {
  // Includes switched-off instalments, so one whose label comes back is revived with its old
  // record.
  const before = instalmentsOf(school, { vadovo_fee_id });
  parts.forEach(({ label, amount_cents, due_date }, n) => {
    const part = { vadovo_fee_id, label, amount_cents, due_date, position: n + 1, is_active: true };
    requireFields(part, ['label', 'due_date']);
    checkAmount(part);
    // A match is taken out of `before`, so a record is used once even if two parts share a label,
    // and what remains is no longer wanted. With A and B stored and A and C sent, A is changed, C
    // created and B left over.
    const at = before.findIndex((known) => known.label === label);
    const [known] = at < 0 ? [] : before.splice(at, 1);
    if (known) school.change('fee-installments', known.id, part);
    else school.create('fee-installments', part);
  });
  // An instalment that a pupil's fee refers to must keep its record, or that reference would point
  // to nothing.
  for (const { id } of before)
    if (school.find('student-fees', { fee_installment_id: id }))
      school.change('fee-installments', id, { is_active: false });
    else school.remove('fee-installments', id);
}

function feesReport({ school, query }: Call) {
  const { search, status } = query;
  const classId = Number(query['vadovo_class_id']);
  // A missing search becomes the empty text, which every line includes. The other filters are
  // likewise skipped when absent.
  const words = search?.trim().toLowerCase() ?? '';
  const lines = feeLines(school).filter(
    ({ due_date, label, student, status: state, vadovo_fee: fee }) =>
      isDueWithin(query, due_date) &&
      (!status || state === status) &&
      (!classId || fee.vadovo_class?.id === classId) &&
      `${student?.name ?? ''} ${label}`.toLowerCase().includes(words),
  );
  // Sorting before grouping is enough, as groupBy keeps the order: each fee line gets its payments
  // from oldest to newest.
  const payments = Map.groupBy(
    school.list<Payment>('payments').sort((a, b) => a.paid_at.localeCompare(b.paid_at)),
    ({ student_fee_id }) => student_fee_id,
  );
  // The totals cover the filtered lines only and therefore change with the search.
  return {
    summary: {
      total_assigned_cents: sum(lines, 'total_cents'),
      total_paid_cents: sum(lines, 'paid_cents'),
      total_remaining_cents: sum(lines, 'remaining_cents'),
      overdue_count: lines.filter((line) => line.status === 'overdue').length,
    },
    rows: lines.map((line) => ({ ...line, payments: payments.get(line.id) ?? [] })),
  };
}

export default {
  resources: {
    'vadovo-fees': {
      read: ADMINISTRATION,
      write: OFFICE,
      required: REQUIRED,
      // The default comes first in the spread, so a tariff sent as inactive stays inactive.
      save: (tariff, { school }, before) => {
        checkTariff(school, tariff, before);
        return { is_active: true, ...tariff };
      },
      // After a change of amount, tells the caller how many pupils' lines refer to this tariff. It
      // only counts them.
      changed: (tariff, before, school) =>
        tariff['amount_cents'] === before['amount_cents']
          ? {}
          : { kept_lines: school.list('student-fees', { vadovo_fee_id: tariff.id }).length },
      remove: forget,
      view: tariffView,
    },
    'fee-installments': {
      read: ADMINISTRATION,
      write: OFFICE,
      required: ['vadovo_fee_id', 'label', 'due_date'],
      save: (part, { school }) => {
        if (!school.get('vadovo-fees', part['vadovo_fee_id']))
          refuse(422, "Ce barème n'existe pas.");
        checkAmount(part);
        return part;
      },
    },
  },

  routes(api) {
    api.post('/vadovo-fees/bulk', (call) => {
      call.only(OFFICE);
      return { data: setForClasses(call) };
    });

    api.post('/vadovo-fees/bulk-delete', (call) => {
      call.only(OFFICE);
      const { school, body } = call;
      const ids = new Set(((body['ids'] ?? []) as unknown[]).map(Number));
      // Unknown ids fall out here: [3, 3, 99] without a tariff 99 deletes one and reports 1.
      const tariffs = [...ids].flatMap((id) => school.get('vadovo-fees', id) ?? []);
      for (const tariff of tariffs) {
        // Must precede `forget`, or a refused deletion would already have cost the tariff its
        // instalments.
        refuseIfHeld(school, 'vadovo-fees', tariff.id);
        forget(tariff, call);
        school.remove('vadovo-fees', tariff.id);
      }
      return { deleted_count: tariffs.length, data: null };
    });

    api.get('/fee-installments', (call) => {
      call.only(ADMINISTRATION);
      // Without a tariff id the filter is empty and covers the instalments of all tariffs.
      const vadovo_fee_id = Number(call.query['vadovo_fee_id']);
      return { data: instalmentsOf(call.school, vadovo_fee_id ? { vadovo_fee_id } : {}) };
    });

    api.post('/student-fees/bulk-provision', (call) => {
      call.only(OFFICE);
      return { data: provision(call) };
    });

    api.get('/reports/overdue-students', (call) => {
      call.only(ADMINISTRATION);
      return { data: overdueStudents(call.school) };
    });

    api.get('/reports/fees', (call) => {
      call.only(ADMINISTRATION);
      return { data: feesReport(call) };
    });
  },
} satisfies Section;
