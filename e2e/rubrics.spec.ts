/*
 * Compares report cards before and after changes to the grading rubric, all as founder over HTTP.
 * One helper reads the cards of two terms, cut down to averages, ranks and line values, so that a
 * plain equality shows whether a mark moved. A table of named changes feeds one test per entry,
 * each expecting the same cards afterwards. The last test does the opposite for the running term:
 * absences and a new rubric must alter it, while the finished term stays fixed.
 */
import { caller, type Caller, expect, test } from './school';

interface Card {
  enrollment_id: number;
  average: number | null;
  rank: number | null;
  lines: { value: number | null }[];
}
interface Rubric {
  id: number;
  name: string;
  scope_type: string;
  components: Part[];
}
interface Part {
  name: string;
  type: string;
  weight_percentage: number;
}
/** The cards of the first class in a finished and in the running term. */
async function cards({ call }: Caller): Promise<{ finished: Card[]; running: Card[] }> {
  const years = await call<{ id: number; is_current: boolean }[]>('GET', '/vadovo-years');
  const year = `vadovo_year_id=${years.find(({ is_current }) => is_current)?.id}`;
  const [{ id }] = await call<{ id: number }[]>('GET', `/vadovo-classes?${year}`);
  const terms = await call<{ id: number }[]>('GET', `/assessment-periods?${year}`);
  // Takes the first period as finished and the second as running, relying on the order in which
  // the server lists them.
  const [finished, running] = await Promise.all(
    terms.slice(0, 2).map(async (term) => {
      const list = await call<Card[]>(
        'GET',
        `/report-cards/class?vadovo_class_id=${id}&assessment_period_id=${term.id}`,
      );
      // Names and ids of the lines are left out, so renaming a component doesn't count as a
      // difference, but a lost, added or changed value does.
      return list.map(({ enrollment_id, average, rank, lines }) => ({
        enrollment_id,
        average,
        rank,
        lines: lines.map(({ value }) => ({ value })),
      }));
    }),
  );
  return { finished, running };
}

/**
 * An undefined id vanishes when the body becomes JSON, so the parts are sent as new ones and don't
 * claim the ids of those they were copied from.
 */
const unnumbered = (parts: readonly Part[]) => parts.map((part) => ({ ...part, id: undefined }));
const standard = async ({ call }: Caller) =>
  (await call<Rubric[]>('GET', '/grading-rubrics?scope_type=vadovo_default'))[0];
const EXAM_ONLY = [
  { name: 'Examen / Composition unique', type: 'exam', weight_percentage: 100, is_mandatory: true },
];
/**
 * Sends the rubric back as it was read, with its components exchanged as a whole.
 */
const save = async (person: Caller, components: unknown) => {
  const rubric = await standard(person);
  await person.call('PATCH', `/grading-rubrics/${rubric.id}`, { ...rubric, components });
};

/**
 * The functions alter the rubrics and may check steps on the way; the comparison of the cards is
 * left to the loop below.
 */
const WAYS: Record<string, (person: Caller) => Promise<unknown>> = {
  'a preset, then the standard again': async (person) => {
    await save(person, EXAM_ONLY);
    await person.call('POST', '/grading-rubrics/seed-defaults', {});
  },
  'a second rubric for the school': async (person) => {
    const { components } = await standard(person);
    await person.call('POST', '/grading-rubrics', {
      name: 'Barème personnalisé',
      scope_type: 'vadovo_default',
      fallback_policy: 'dynamic',
      components: unnumbered(components),
    });
    const all = await person.call<Rubric[]>('GET', '/grading-rubrics?scope_type=vadovo_default');
    // The new rubric takes the place of the old: a single one with this scope may remain.
    expect(all.map(({ name }) => name)).toEqual(['Barème personnalisé']);
  },
  'a rubric for one subject, made and deleted': async (person) => {
    const { components } = await standard(person);
    const subjects = await person.call<{ id: number; name: string }[]>('GET', '/subjects');
    const before = await cards(person);
    const { id } = await person.call<Rubric>('POST', '/grading-rubrics', {
      name: 'Maths',
      scope_type: 'subject',
      subject_id: subjects.find(({ name }) => name === 'Mathématiques')?.id,
      fallback_policy: 'dynamic',
      components: unnumbered(components),
    });
    // Checked while the subject rubric exists; the loop compares once more after its deletion.
    expect(await cards(person)).toEqual(before);
    await person.call('DELETE', `/grading-rubrics/${id}`);
  },
  'another type, another name': async (person) => {
    const { components } = await standard(person);
    // Changes the type of the evaluation parts and the name of the exam parts; the rest goes back
    // unchanged apart from the ids.
    await save(
      person,
      unnumbered(components).map((part) =>
        part.type === 'evaluation'
          ? { ...part, type: 'custom' }
          : part.type === 'exam'
            ? { ...part, name: 'Composition' }
            : part,
      ),
    );
  },
};

for (const [way, change] of Object.entries(WAYS))
  test(`${way}: no mark leaves a report card`, async ({ request }) => {
    const person = await caller(request, 'founder');
    const before = await cards(person);
    // Needs more than 20 averages to begin with, or cards without marks would compare equal and
    // prove nothing.
    expect(before.running.filter(({ average }) => average !== null).length).toBeGreaterThan(20);
    await change(person);
    expect(await cards(person)).toEqual(before);
  });

test('a finished term keeps its cards, whatever the rubric and the roll call of today', async ({
  request,
}) => {
  const person = await caller(request, 'founder');
  const before = await cards(person);
  const day = new Date().toISOString().slice(0, 10);
  await person.call('POST', '/student-attendances/bulk', {
    vadovo_class_id: 1,
    attendance_date: day,
    entries: before.running
      .slice(0, 5)
      .map(({ enrollment_id }) => ({ enrollment_id, status: 'absent' })),
  });
  const absent = await cards(person);
  // Shows that the five absences do have an effect, without which the unchanged finished term
  // would be no evidence.
  expect(absent.running).not.toEqual(before.running);
  expect(absent.finished).toEqual(before.finished);
  await save(person, EXAM_ONLY);
  const examOnly = await cards(person);
  // Compared with the cards after the absences, not with the first ones, so that the difference
  // comes from the rubric alone.
  expect(examOnly.running).not.toEqual(absent.running);
  expect(examOnly.finished).toEqual(before.finished);
});
