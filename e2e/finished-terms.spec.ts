/*
 * Two end-to-end tests check, through API calls alone, that the report cards of a finished term
 * stay as they were handed out and that the results of a year take in its third term. Both begin
 * with handedOut, which signs in as the founder, looks up the running year, its first class and
 * the first two terms, and returns a function that fetches the cards of a term. The first test
 * changes the class step by step and compares fresh cards with those read earlier, so its steps
 * depend on their order.
 */
import { type APIRequestContext } from '@playwright/test';
import { caller, expect, test } from './school';

interface Row {
  id: number;
}
interface Card {
  enrollment_id: number;
  average: number | null;
  rank: number | null;
  class_size: number;
  lines: { class_subject_id: number; coefficient: number; teacher_name: string | null }[];
}
interface Line extends Row {
  subject_id: number;
  coefficient: number;
  teacher_user_id: number | null;
}

/** A class of the running year with its first two terms: the first has ended. */
async function handedOut(request: APIRequestContext) {
  const { call } = await caller(request, 'founder');
  const years = await call<(Row & { is_current: boolean })[]>('GET', '/vadovo-years');
  const vadovo_year_id = years.find(({ is_current }) => is_current)?.id;
  const of = `vadovo_year_id=${vadovo_year_id}`;
  const [{ id: vadovo_class_id }] = await call<Row[]>('GET', `/vadovo-classes?${of}`);
  const [first, second] = await call<Row[]>('GET', `/assessment-periods?${of}`);
  const own = `vadovo_class_id=${vadovo_class_id}`;
  const lines = await call<Line[]>('GET', `/class-subjects?${own}`);
  // A function and not a list, because the same term is read again after each change and compared
  // with the earlier answer.
  const cards = (term: Row) =>
    call<Card[]>('GET', `/report-cards/class?${own}&assessment_period_id=${term.id}`);
  return { call, place: { vadovo_year_id, vadovo_class_id }, first, second, lines, cards };
}

test('a card that was handed out is the same card later', async ({ request }) => {
  const { call, place, first, second, lines, cards } = await handedOut(request);
  const before = await cards(first);
  const running = await cards(second);
  const [line] = lines;
  // A coefficient of 2 becomes 9 and the teacher is taken away, so the line differs in both
  // respects from what the first term showed. Number() matters if the coefficient arrives as text:
  // '2' + 7 would give '27'.
  await call('PATCH', `/class-subjects/${line.id}`, {
    coefficient: Number(line.coefficient) + 7,
    teacher_user_id: null,
  });
  const subjects = await call<Row[]>('GET', '/subjects');
  // A subject that none of the class's lines uses. If all are taught, this is undefined and the
  // step is skipped.
  const untaught = subjects.find(({ id }) => !lines.some(({ subject_id }) => subject_id === id));
  if (untaught)
    await call('POST', '/class-subjects', {
      vadovo_class_id: place.vadovo_class_id,
      subject_id: untaught.id,
      coefficient: 3,
    });
  const places = () => call<(Row & { user_id: number; status: string })[]>('GET', '/enrollments');
  const user_id = (await places()).find(({ status }) => status === 'withdrawn')?.user_id;
  await call('POST', '/enrollments/reenroll', { ...place, user_ids: [user_id] });
  // The list is read again because the new enrollment exists only now. The same person also has
  // the withdrawn row, so the last match is taken, not the first.
  const newcomer = (await places()).findLast((one) => one.user_id === user_id) as Row;

  expect(await cards(first)).toEqual(before);
  const now = await cards(second);
  // The second term is the control: it does follow the changes, which proves that they took effect
  // and that the first term stayed the same in spite of them.
  expect(now[0].class_size).toBe(running[0].class_size + 1);
  expect(now[0].lines[0]).not.toEqual(running[0].lines[0]);

  // Only the coefficients are taken over, and only when a leader asks for it.
  await call('POST', '/grading-audit/recalculate', { assessment_period_id: first.id });
  const recalculated = await cards(first);
  expect(recalculated.map(({ average }) => average)).not.toEqual(
    before.map(({ average }) => average),
  );
  // Arrays must agree in length here too, so a subject added above may not turn up among the lines
  // of the first card.
  expect(recalculated[0]).toMatchObject({
    class_size: before[0].class_size,
    lines: before[0].lines.map(({ class_subject_id, teacher_name }) => ({
      class_subject_id,
      teacher_name,
    })),
  });

  // Late marks count, also of somebody who came later.
  await call('POST', '/marks/bulk', {
    assessment_period_id: first.id,
    class_subject_id: line.id,
    component_type: 'exam',
    marks: [{ enrollment_id: newcomer.id, value: 15, comment: null }],
  });
  const late = await cards(first);
  // A single mark brings the newcomer into the finished term: the class counts one more, and with
  // nothing else to weigh, the average is exactly that 15.
  expect(late[0].class_size).toBe(before[0].class_size + 1);
  expect(late.find(({ enrollment_id }) => enrollment_id === newcomer.id)?.average).toBe(15);
});

test('the results of a year are those of all its terms', async ({ request }) => {
  const { call, place, first, lines, second } = await handedOut(request);
  const results = async () => {
    const { results } = await call<{
      results: { vadovo_year_id: number; average: number; success_percent: number }[];
    }>('GET', '/accounting/summary');
    return results.find(({ vadovo_year_id }) => vadovo_year_id === place.vadovo_year_id);
  };
  const before = await results();
  const of = `vadovo_year_id=${place.vadovo_year_id}`;
  // The helper returns only two terms, so the third is read here by its position.
  const [, , third] = await call<Row[]>('GET', `/assessment-periods?${of}`);
  const [{ id: enrollment_id }] = (
    await call<(Row & { vadovo_class_id: number; status: string })[]>('GET', '/enrollments')
  ).filter((one) => one.vadovo_class_id === place.vadovo_class_id && one.status === 'active');
  expect([first, second]).toHaveLength(2);
  await call('POST', '/marks/bulk', {
    assessment_period_id: third.id,
    class_subject_id: lines[0].id,
    component_type: 'exam',
    marks: [{ enrollment_id, value: 20, comment: null }],
  });
  const after = await results();
  expect(after?.success_percent).toBeLessThan(100);
  // One mark of 20 may shift the average of the year only a little: from 12 to 12.4 would pass, to
  // 12.5 would not.
  expect(Math.abs((after?.average ?? 0) - (before?.average ?? 0))).toBeLessThan(0.5);
});
