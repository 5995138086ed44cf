/*
 * Checks over HTTP, as founder, who belongs on the roll of a given day. Pupils are tested by
 * rewriting their registration dates and reading the sheet for days around them, teachers by
 * comparing their sheet with hire dates. The pupil test first moves the server's day to March, and
 * all its later dates lie on or before that one.
 */
import { caller, expect, test } from './school';

interface Row {
  id: number;
}
interface Pupil {
  enrollment_id: number;
  student_user_id: number;
}

test('a roll names those who were there on its day, and half a day counts half', async ({
  request,
}) => {
  const { call } = await caller(request, 'founder');
  const years = await call<(Row & { is_current: boolean; starts_on: string })[]>(
    'GET',
    '/vadovo-years',
  );
  const year = years.find(({ is_current }) => is_current);
  const begins = Number(year?.starts_on.slice(0, 4));
  await request.post('/__test/day', { data: { day: `${begins + 1}-03-10` } });
  const [{ id }] = await call<Row[]>('GET', `/vadovo-classes?vadovo_year_id=${year?.id}`);
  const pupilsOn = async (day: string) => {
    const of = `vadovo_class_id=${id}&attendance_date=${day}`;
    const { rows } = await call<{ rows: Pupil[] }>('GET', `/student-attendances/daily-sheet?${of}`);
    return rows.map(({ enrollment_id, student_user_id }) => ({ enrollment_id, student_user_id }));
  };
  const everybody = await pupilsOn(`${begins + 1}-03-10`);
  const [first, second] = everybody;
  // The second pupil is registered on 2 March and the others on 5 March, so the 3rd must list that
  // one alone and the 5th everybody.
  for (const { student_user_id } of everybody)
    await call('PATCH', `/students/${student_user_id}`, {
      registration_date: `${begins + 1}-03-0${student_user_id === second.student_user_id ? 2 : 5}`,
    });
  expect(await pupilsOn(`${begins + 1}-03-03`)).toEqual([second]);
  expect(await pupilsOn(`${begins + 1}-03-05`)).toEqual(everybody);
  // Before anybody's first day the school enters what was on paper.
  const day = `${begins + 1}-03-01`;
  expect(await pupilsOn(day)).toEqual(everybody);

  await call('POST', '/student-attendances/bulk', {
    vadovo_class_id: id,
    attendance_date: day,
    entries: [{ ...first, status: 'half_day', notes: null }],
  });
  const report = `/reports/daily-attendance?vadovo_class_id=${id}&from=${day}&to=${day}`;
  // The range is a single day with one entry, a half day, so the class comes to 50 and not 0 or
  // 100.
  expect(await call(`GET`, report)).toMatchObject([{ presentPercentage: 50 }]);
});

test('teachers stand on the roll from the day of their contract; without one, always', async ({
  request,
}) => {
  const { call } = await caller(request, 'founder');
  const day = new Date(Date.now() - 500 * 86_400_000).toISOString().slice(0, 10);
  const teachers = await call<(Row & { profile?: { hire_date?: string | null } | null })[]>(
    'GET',
    '/teachers',
  );
  const sheet = await call<{ teacher_user_id: number }[]>(
    'GET',
    `/teacher-attendances/daily-sheet?attendance_date=${day}`,
  );
  // ISO dates compare correctly as strings, and a missing hire date becomes an empty string, which
  // sorts before any day, so that teacher is expected on the roll. The order of both lists must
  // agree too.
  expect(sheet.map(({ teacher_user_id }) => teacher_user_id)).toEqual(
    teachers.filter(({ profile }) => (profile?.hire_date ?? '') <= day).map((one) => one.id),
  );
  // At least one teacher must have been hired within the last 500 days; otherwise a sheet that
  // ignored the dates would pass as well.
  expect(sheet.length).toBeLessThan(teachers.length);
});
