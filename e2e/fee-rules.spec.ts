/*
 * Checks through the API alone, without a page, which fees a pupil ends up owing when tariffs,
 * instalments, enrolments and discounts come in different orders. Each test calls found() first,
 * which creates a year, two classes and three fee types and returns helpers bound to them, so
 * amounts and pupils never mix with other years. The helpers share one pupil counter and the same
 * ids. A test sets tariffs, enrols pupils, changes something, and then compares the list from
 * owed() in its exact order.
 */
import type { APIRequestContext } from '@playwright/test';
import { caller, expect, test } from './school';

interface Row {
  id: number;
}
interface Line extends Row {
  status: string;
  total_cents: number;
  remaining_cents: number;
}

/** A year of its own with two classes, and one fee type. Amounts are thousands of francs. */
async function found(request: APIRequestContext) {
  const founder = await caller(request, 'founder');
  // Tariffs and years are set by the founder, while enrolments go through the accounting account,
  // so both roles take part in each scenario.
  const office = await caller(request, 'accounting');
  const { call } = founder;
  const { id: vadovo_year_id } = await call<Row>('POST', '/vadovo-years', {
    label: '2040-2041',
    starts_on: '2040-09-01',
    ends_on: '2041-08-31',
  });
  const [{ id: level_id }] = await call<Row[]>('GET', '/levels');
  const group = async (name: string) =>
    (await call<Row>('POST', '/vadovo-classes', { name, vadovo_year_id, level_id })).id;
  // A null class id makes a tariff that holds for every class of the year, which is how 'all'
  // passes through the same helper as A and B.
  const classes = { A: await group('A'), B: await group('B'), all: null };
  const type = async (name: string) => (await call<Row>('POST', '/fee-types', { name })).id;
  const types = {
    Cours: await type('Cours'),
    Inscription: await type("Frais d'inscription"),
    Examen: await type("Inscription à l'examen"),
  };

  // Builds the request body only and sends nothing, so that a test can also post it where a
  // refusal is expected. Amounts go out in cents: 2400 thousand francs become 2400 * 100_000 =
  // 240,000,000 cents.
  const tariff = (
    of: keyof typeof classes,
    thousands: number,
    { type: name = 'Cours' as keyof typeof types, is_optional = false } = {},
  ) => ({
    vadovo_year_id,
    vadovo_class_id: classes[of],
    fee_type_id: types[name],
    amount_cents: thousands * 100_000,
    due_date: null,
    is_optional,
    is_active: true,
  });
  const inClass = (of: 'A' | 'B') => ({ vadovo_year_id, vadovo_class_id: classes[of] });
  // Counts up with each pupil so that names and emails differ; the same email twice could not
  // stand for two pupils.
  let pupils = 0;
  const newPupil = () => ({
    ...{ first_name: `Awa ${++pupils}`, last_name: 'Condé', email: `awa${pupils}@regles.test` },
    ...{ gender: 'female', birth_date: '2014-03-05', address_line: 'Kipé' },
    ...{ password: 'ecole-demo', password_confirmation: 'ecole-demo' },
    ...{ father_name: 'Sékou', father_phone: '620', mother_name: 'Saran', mother_phone: '620' },
    emergency_contact: '620',
  });
  return {
    ...founder,
    classes,
    tariff,
    set: (...[of, thousands, more]: Parameters<typeof tariff>) =>
      call<Row>('POST', '/vadovo-fees', tariff(of, thousands, more)),
    /** The grouped tuition of class A, saved with these instalments. */
    setParts: (thousands: number, parts: Record<string, number>) => {
      // The bulk route takes a list of classes, so the single class id is taken out of the tariff
      // and sent as a list of one.
      const { vadovo_class_id, ...fee } = tariff('A', thousands);
      // The position in the record sets the date: the first part is due on 2040-10-05, the second
      // on 2040-11-05, the third on 2040-12-05. A fourth would give month 13, so three is the
      // limit. An empty record sends no instalments, which makes the fee whole.
      const installments = Object.entries(parts).map(([label, amount], n) => ({
        label,
        amount_cents: amount * 100_000,
        due_date: `2040-1${n}-05`,
      }));
      const vadovo_class_ids = [vadovo_class_id];
      return call('POST', '/vadovo-fees/bulk', { ...fee, vadovo_class_ids, installments });
    },
    enrol: async (of: 'A' | 'B', optional: Row[] = []) => {
      const { vadovo_class_id, ...year } = inClass(of);
      const pupil = await office.call<Row>('POST', '/accounting/quick-student-enrollment', {
        ...newPupil(),
        requested_vadovo_class_id: vadovo_class_id,
        requested_vadovo_year_id: year.vadovo_year_id,
        optional_vadovo_fee_ids: optional.map(({ id }) => id),
      });
      return pupil.id;
    },
    /** By the form, which asks for a registration fee; without a class, if none is named. */
    admission: async (thousands: number, payment_status: string, of?: 'A' | 'B') => {
      // Each call opens a draft of its own, but the finalizing request is only described, not
      // sent. The returned tuple is spread into call() or refused(), depending on whether the test
      // expects success. The registration amount is in francs, not cents, hence the factor 1000
      // instead of 100_000.
      const draft = await call<Row>('POST', '/student-registration-drafts', { step: 1 });
      const papers = ['birth_certificate', 'identity_document_photo', 'vadovo_certificate'];
      return [
        'POST',
        `/student-registration-drafts/${draft.id}/finalize`,
        {
          ...newPupil(),
          ...Object.fromEntries(papers.map((paper) => [paper, 'vu'])),
          ...(of && {
            requested_vadovo_class_id: classes[of],
            requested_vadovo_year_id: vadovo_year_id,
          }),
          registration_fee_amount: thousands * 1000,
          registration_date: '2026-09-01',
          payment_method: 'cash',
          payment_status,
        },
      ] as const;
    },
    reenrol: (of: 'A' | 'B', pupil: number) =>
      call('POST', '/enrollments/reenroll', { ...inClass(of), user_ids: [pupil] }),
    // Gives the number of pupils or lines newly provisioned in provisioned_count, which has to be
    // 0 when nothing was missing.
    assign: (of: 'A' | 'B', pupil: number) =>
      call<{ provisioned_count: number }>('POST', '/student-fees/bulk-provision', {
        ...inClass(of),
        student_user_ids: [pupil],
        optional_vadovo_fee_ids: [],
      }),
    // Lists one field of the pupil's fee lines in thousands of francs, in the order the server
    // returns them. Tests compare with toEqual, so that order counts too: 15,000,000 cents read as
    // 150.
    owed: async (pupil: number, field: 'total_cents' | 'remaining_cents' = 'total_cents') =>
      (await call<Line[]>('GET', `/student-fees?student_user_id=${pupil}`)).map((line) => {
        // The year is still to come.
        expect(line.status).not.toBe('overdue');
        return line[field] / 100_000;
      }),
  };
}

/** The instalments with which a pupil was charged, those saved later, and what is owed in the end. */
const INSTALMENTS: Record<string, [Record<string, number>, Record<string, number>, number[]]> = {
  'two were added after the enrolment': [
    { T1: 900 },
    { T1: 900, T2: 900, T3: 600 },
    [900, 900, 600],
  ],
  'the first was added last': [
    { T2: 900, T3: 600 },
    { T1: 900, T2: 900, T3: 600 },
    [900, 600, 900],
  ],
  'all were saved again': [{ T1: 1200, T2: 1200 }, { T1: 1200, T2: 1200 }, [1200, 1200]],
  'all got new names and a price': [{ T1: 1200, T2: 1200 }, { Un: 1300, Deux: 1300 }, [1200, 1200]],
  'others took their place': [{ T1: 900 }, { Un: 800, Deux: 800, Trois: 800 }, [900, 800, 700]],
  'the fee was charged whole': [{}, { T1: 1200, T2: 1200 }, [2400]],
  'the fee is whole by now': [{ T1: 1200, T2: 1200 }, {}, [1200, 1200]],
};

test('"Assigner les frais" adds the instalments that are missing, and nothing twice', async ({
  request,
}) => {
  const school = await found(request);
  // No parts add up to 0, which falls back to 2400, the price of the whole fee in those cases.
  const sum = (parts: Record<string, number>) =>
    Object.values(parts).reduce((total, amount) => total + amount, 0) || 2400;
  for (const [how, [before, after, owed]] of Object.entries(INSTALMENTS)) {
    await school.setParts(sum(before), before);
    // A new pupil for each case, since class A's tuition is saved over and over and earlier pupils
    // keep their lines.
    const pupil = await school.enrol('A');
    await school.setParts(sum(after), after);
    await school.assign('A', pupil);
    // The second run right after the first must find nothing to add.
    expect(await school.assign('A', pupil), how).toMatchObject({ provisioned_count: 0 });
    expect(await school.owed(pupil), how).toEqual(owed);
  }
});

test('of one type and year a pupil owes one obligatory fee, whatever is set or changed later', async ({
  request,
}) => {
  const school = await found(request);
  // Enrolled before any fee exists, so this pupil is charged only by the assignment below, at the
  // general price of 2700. The 2900 set later for class B must not be added to it.
  const early = await school.enrol('B');
  const general = await school.set('all', 2700);
  await school.assign('B', early);
  await school.set('A', 3000);
  await school.set('B', 2900);
  const north = await school.set('A', 450, { is_optional: true });
  const south = await school.set('A', 500, { is_optional: true });
  // Here all tariffs exist already: the class price of 3000 wins over the general 2700, and the
  // two optional fees come on top.
  const late = await school.enrol('A', [north, south]);
  for (const [pupil, of, owed] of [
    [early, 'B', [2700]],
    [late, 'A', [3000, 450, 500]],
  ] as const) {
    await school.assign(of, pupil);
    expect(await school.owed(pupil)).toEqual(owed);
  }

  // A second obligatory fee of the same type and year is refused, both for one class and for all
  // of them.
  const again = (of: 'A' | 'all') =>
    school.refused('POST', '/vadovo-fees', school.tariff(of, 3100));
  expect(await again('A')).toContain('Cette classe a déjà des frais obligatoires');
  expect(await again('all')).toContain('Toutes les classes ont déjà des frais obligatoires');

  // Charged, it stays in its year; its price may still change for those who come.
  const years = await school.call<Row[]>('GET', '/vadovo-years');
  const fee = `/vadovo-fees/${general.id}`;
  // Relies on the first year in the list being another one than the year of this test.
  expect(await school.refused('PATCH', fee, { vadovo_year_id: years[0].id })).toContain(
    'il reste dans son année',
  );
  // The general price goes to 2800, yet the pupil charged before still owes 2700.
  await school.call('PATCH', fee, { amount_cents: 280_000_000 });
  expect(await school.owed(early)).toEqual([2700]);
});

/** What an admission says of the registration fee, and what is left of that fee and the next in the end. */
const REGISTRATIONS: [thousands: number, status: string, left: [number, number]][] = [
  [200, 'pending', [150, 2400]],
  [100, 'paid', [50, 2400]],
  [200, 'paid', [0, 2350]],
  [100, 'partial', [50, 2400]],
];

test('a class that joins a grouped fee takes its price, and the others keep what they have', async ({
  request,
}) => {
  const { call, classes, set, tariff } = await found(request);
  await set('A', 3200);
  await set('B', 2500);
  // The page still shows 3 000 for class A.
  const saved = await call<{ amount_cents: number }[]>('POST', '/vadovo-fees/bulk', {
    ...tariff('A', 3000),
    vadovo_class_ids: [classes.A, classes.B],
    seen_vadovo_class_ids: [classes.A],
    typed_fields: ['vadovo_class_ids'],
  });
  expect(saved.map(({ amount_cents }) => amount_cents / 100_000)).toEqual([3200, 3000]);
});

test('the registration fee of an admission without a class is charged once, at the price of the class', async ({
  request,
}) => {
  const school = await found(request);
  await school.set('all', 150, { type: 'Inscription' });
  await school.set('A', 2400);
  // The name of this type contains the word for registration too, but its 40 must stay owed in
  // full and take no part of the registration payment.
  await school.set('A', 40, { type: 'Examen' });
  for (const [thousands, status, left] of REGISTRATIONS) {
    const pupil = await school.call<Row>(...(await school.admission(thousands, status)));
    // The admission named no class, so the pupil gets one only here; the assignment after it must
    // not charge the registration a second time.
    await school.reenrol('A', pupil.id);
    await school.assign('A', pupil.id);
    expect(await school.owed(pupil.id), `${thousands} ${status}`).toEqual([150, 2400, 40]);
    expect(await school.owed(pupil.id, 'remaining_cents')).toEqual([...left, 40]);
  }
  // Nothing received, or more than the price of 150, cannot be a partial payment.
  for (const thousands of [0, 190])
    expect(await school.refused(...(await school.admission(thousands, 'partial', 'A')))).toContain(
      'Saisissez le montant reçu',
    );
});

test('a pupil who owes a fee without a date stays, and one who owes nothing may go', async ({
  request,
}) => {
  const { call, enrol, refused, set } = await found(request);
  await set('A', 2400);
  const [owing, early, forgiven] = [await enrol('A'), await enrol('A'), await enrol('A')];
  const scholarship = { name: 'Boursier', type: 'percent', value: 100, is_active: true };
  const { id: discount_id } = await call<Row>('POST', '/discounts', scholarship);
  const [line] = await call<Row[]>('GET', `/student-fees?student_user_id=${forgiven}`);
  // A discount of 100 percent leaves the line in place with nothing to pay.
  await call('PATCH', `/student-fees/${line.id}/discount`, { discount_id });

  // Nothing is due before the year begins.
  await request.post('/__test/day', { data: { day: '2040-08-31' } });
  await call('DELETE', `/students/${early}`);
  await request.post('/__test/day', { data: { day: '2040-10-20' } });
  expect(await refused('DELETE', `/students/${owing}`)).toBe('Des frais échus sont à son compte.');
  await call('DELETE', `/students/${forgiven}`);
});
