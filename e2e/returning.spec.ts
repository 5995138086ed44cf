/*
 * Works the enrolment endpoints over HTTP, with no page opened, around pupils who have left or
 * were entered twice. All but the removal test start from the same helper, which signs in as
 * accounting, picks one withdrawn enrollment and returns closures that read places and fee labels
 * afresh at each call. The re-enrolment and import tests take a reading of the fees, write, then
 * read again and expect the same list. The order of the writes counts, since later expectations
 * rest on what earlier ones left on the server.
 */
import { type APIRequestContext } from '@playwright/test';
import { caller, expect, test } from './school';

interface Place {
  id: number;
  user_id: number;
  vadovo_class_id: number;
  vadovo_year_id: number;
  status: string;
}

/** The accountant, and a pupil who has left. */
async function office(request: APIRequestContext) {
  const { call } = await caller(request, 'accounting');
  const placesOf = async (id: number) =>
    (await call<Place[]>('GET', '/enrollments')).filter(({ user_id }) => user_id === id);
  // The cast drops undefined, so the school's data must hold at least one withdrawn enrollment;
  // without one, reading left.user_id throws.
  const left = (await call<Place[]>('GET', '/enrollments')).find(
    ({ status }) => status === 'withdrawn',
  ) as Place;
  // Keeps labels alone, so a change of amount or status goes unnoticed here, while order and
  // repeats count: a fee charged a second time makes the list longer and breaks the comparison.
  const charged = async () => {
    const lines = await call<{ label: string }[]>(
      'GET',
      `/student-fees?student_user_id=${left.user_id}`,
    );
    return lines.map(({ label }) => label);
  };
  return { call, left, placesOf, charged };
}

for (const where of ['the same class', 'another class'])
  test(`who has left comes back to ${where}, and owes nothing twice`, async ({ request }) => {
    const { call, left, placesOf, charged } = await office(request);
    const { vadovo_year_id, user_id } = left;
    const classes = await call<{ id: number }[]>(
      'GET',
      `/vadovo-classes?vadovo_year_id=${vadovo_year_id}`,
    );
    const isSame = ({ id }: { id: number }) => id === left.vadovo_class_id;
    // Comparing two booleans serves both runs. With the pupil's old class 4 and classes 4 and 5,
    // "the same class" wants true and finds 4, while "another class" wants false, passes over 4
    // and finds 5.
    const target = classes.find((group) => isSame(group) === (where === 'the same class'));
    const before = await charged();
    const back = () =>
      call<{ status: string }[]>('POST', '/enrollments/reenroll', {
        vadovo_year_id,
        vadovo_class_id: target?.id,
        user_ids: [user_id],
      });
    expect(await back()).toMatchObject([{ status: 'promu' }]);
    // The expected array has one element, so this also proves that the pupil has a single active
    // place and not one in each class.
    const running = (await placesOf(user_id)).filter(({ status }) => status === 'active');
    expect(running.map(({ vadovo_class_id }) => vadovo_class_id)).toEqual([target?.id]);
    // Without at least one fee beforehand, the equality below could hold between two empty lists
    // and prove nothing.
    expect(before.length).toBeGreaterThan(0);
    expect(await charged()).toEqual(before);
    // The same request sent again is answered with a status for the pupil, not with an error.
    expect(await back()).toMatchObject([{ status: 'deja_inscrit' }]);
  });

test('a known child is refused by name, unless somebody says that it is another', async ({
  request,
}) => {
  const { call, left } = await office(request);
  const known = await call<{ name: string; student_profile: object }>(
    'GET',
    `/students/${left.user_id}`,
  );
  const { vadovo_year_id, vadovo_class_id } = left;
  const login = { email: 'accounting@ecole.test', password: 'ecole-demo' };
  const signedIn = await request.post('/api/login', { data: login });
  const { token } = (await signedIn.json()) as { token: string };
  // Posts directly, so that the status code and the body of a refusal can be read together. The
  // spreads are ordered: the pupil's own profile overrides the sample contact details, the
  // passwords and the null matricule override the profile, and the caller's extra fields override
  // everything.
  const enrol = async (more: object) => {
    const reply = await request.post('/api/accounting/quick-student-enrollment', {
      headers: { Authorization: `Bearer ${token}` },
      data: {
        ...{ address_line: 'Kipé', emergency_contact: '622', email: 'encore@ecole.test' },
        ...{ father_name: 'Sékou', father_phone: '620', mother_name: 'Aïssata', mother_phone: '1' },
        ...known.student_profile,
        ...{ password: 'ecole-demo', password_confirmation: 'ecole-demo', matricule: null },
        requested_vadovo_year_id: vadovo_year_id,
        requested_vadovo_class_id: vadovo_class_id,
        ...more,
      },
    });
    return { status: reply.status(), body: (await reply.json()) as object };
  };
  const pupil = { id: left.user_id, name: known.name };
  expect(await enrol({})).toMatchObject({ status: 422, body: { pupil: { ...pupil, left: true } } });
  const back = { vadovo_year_id, vadovo_class_id, user_ids: [left.user_id] };
  await call('POST', '/enrollments/reenroll', back);
  // Being enrolled again doesn't lift the refusal; it changes only the left flag that goes with
  // the pupil's name.
  expect(await enrol({})).toMatchObject({
    status: 422,
    body: { pupil: { ...pupil, left: false } },
  });
  expect(await enrol({ is_namesake: true })).toMatchObject({ status: 200 });
});

test('a pupil entered twice can be removed; one who has been there for long and owes cannot', async ({
  request,
}) => {
  const { call: office } = await caller(request, 'accounting');
  const { call, refused } = await caller(request, 'founder');
  const years = await call<{ id: number; is_current: boolean; starts_on: string }[]>(
    'GET',
    '/vadovo-years',
  );
  const year = years.find(({ is_current }) => is_current);
  const [group] = await call<{ id: number }[]>('GET', `/vadovo-classes?vadovo_year_id=${year?.id}`);
  const enrol = (email: string, more: object) =>
    office<{ id: number }>('POST', '/accounting/quick-student-enrollment', {
      ...{ first_name: 'Awa', last_name: 'Kanté', birth_date: '2015-02-03', email },
      ...{ address_line: 'Kipé', emergency_contact: '622', father_name: 'Sékou' },
      ...{ father_phone: '620', mother_name: 'Aïssata', mother_phone: '621' },
      ...{ password: 'ecole-demo', password_confirmation: 'ecole-demo' },
      requested_vadovo_year_id: year?.id,
      requested_vadovo_class_id: group.id,
      ...more,
    });
  // A start such as 2025-09-15 gives 2025, so the two days below become 2025-10-05 and 2026-06-20,
  // the second in the following calendar year.
  const begins = Number(year?.starts_on.slice(0, 4));
  const moveTo = (day: string) => request.post('/__test/day', { data: { day } });
  await moveTo(`${begins}-10-05`);
  const first = await enrol('awa@ecole.test', {});
  // Name and birth date are the same as for the first, so the flag is what lets this entry
  // through.
  const second = await enrol('awa2@ecole.test', { is_namesake: true });
  await moveTo(`${begins + 1}-06-20`);
  // Makes sure that the duplicate owes an overdue fee before it is deleted; its removal then shows
  // that such a fee alone is no bar.
  expect(await office('GET', `/student-fees?student_user_id=${second.id}`)).toContainEqual(
    expect.objectContaining({ status: 'overdue' }),
  );
  await call('DELETE', `/students/${second.id}`);
  // Runs after the duplicate is gone, so the refusal concerns the pupil who remains.
  expect(await refused('DELETE', `/students/${first.id}`)).toBe(
    'Des frais échus sont à son compte.',
  );
});

test('an import brings back who has left, and charges nothing for a year that is over', async ({
  request,
}) => {
  const { call, left, placesOf, charged } = await office(request);
  const login = { email: 'accounting@ecole.test', password: 'ecole-demo' };
  const signedIn = await request.post('/api/login', { data: login });
  const { token } = (await signedIn.json()) as { token: string };
  const { student_profile: file } = await call<{ student_profile: Record<string, string> }>(
    'GET',
    `/students/${left.user_id}`,
  );
  const bring = async (vadovo_class_id: number, vadovo_year_id: number) => {
    // The order must follow the header below: last name, first name, birth date, matricule, then
    // class and year.
    const line = [file['last_name'], file['first_name'], file['birth_date'], file['matricule']];
    const rows = [
      'nom;prenom;date_naissance;matricule;classe_id;annee_id',
      [...line, vadovo_class_id, vadovo_year_id].join(';'),
    ];
    const buffer = Buffer.from(rows.join('\n'));
    const reply = await request.post('/api/students-import', {
      headers: { Authorization: `Bearer ${token}` },
      multipart: { file: { name: 'eleves.csv', mimeType: 'text/csv', buffer } },
    });
    expect(await reply.json()).toMatchObject({ data: [{ status: 'existant' }] });
  };
  const before = await charged();
  await bring(left.vadovo_class_id, left.vadovo_year_id);
  // One element with the old id means that the import revived the withdrawn enrollment instead of
  // adding a second.
  expect(await placesOf(left.user_id)).toMatchObject([{ id: left.id, status: 'active' }]);

  // Takes the first year listed as the one that is over, so the test depends on the order of that
  // reply.
  const [over] = await call<{ id: number }[]>('GET', '/vadovo-years');
  const classes = await call<{ id: number }[]>('GET', `/vadovo-classes?vadovo_year_id=${over.id}`);
  const [{ id: fee_type_id }] = await call<{ id: number }[]>('GET', '/fee-types');
  // Gives that year a mandatory fee, so that there is something the import could wrongly charge.
  await call('POST', '/vadovo-fees', {
    ...{ fee_type_id, vadovo_year_id: over.id, amount_cents: 5_000_000 },
    ...{ is_optional: false, due_date: null },
  });
  // A different year adds a second place beside the revived one, yet the fee labels stay as they
  // were before both imports.
  await bring(classes[0].id, over.id);
  expect(await placesOf(left.user_id)).toHaveLength(2);
  expect(await charged()).toEqual(before);
});
