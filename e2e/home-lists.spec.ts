/*
 * Checks, through the API alone, how a pupil's dashboard orders and cuts its lists. The founder
 * publishes homework with chosen dates, and the student reads the dashboard again after each
 * change. The steps build on one another: the overdue homework must lead the to-do list before it
 * is handed in and has to leave it.
 */
import { caller, expect, test } from './school';

interface StudentHome {
  homeworks: { title: string }[];
  todos: { title: string; due_date: string | null; is_urgent: boolean }[];
  announcements: { title: string }[];
}

/**
 * Built from local date parts, because toISOString would give the UTC day, which can differ around
 * midnight. setDate carries over months and years by itself.
 */
const day = (offset: number) => {
  const date = new Date();
  date.setDate(date.getDate() + offset);
  return [date.getFullYear(), date.getMonth() + 1, date.getDate()]
    .map((part) => String(part).padStart(2, '0'))
    .join('-');
};

test('a pupil finds what presses first, and what was published today', async ({ request }) => {
  const founder = await caller(request, 'founder');
  const student = await caller(request, 'student');
  const home = () => student.call<StudentHome>('GET', '/student-dashboard');
  const [line] = await founder.call<{ id: number }[]>('GET', '/class-subjects?vadovo_class_id=1');
  const give = (title: string, assigned_on: string, due_on: string | null) =>
    founder.call<{ id: number }>('POST', '/homeworks', {
      vadovo_class_id: 1,
      class_subject_id: line.id,
      title,
      assigned_on,
      due_on,
      is_published: true,
    });
  const overdue = await give('En retard', day(-80), day(-70));
  await give('Pour demain', day(-60), day(1));
  await give('Dans trois jours', day(-60), day(3));
  await give('Dans quatre jours', day(-60), day(4));
  for (let n = 0; n < 12; n++) await give(`Plus récent ${n}`, day(0), day(20));
  await give('Sans date', day(0), null);

  const { homeworks, todos } = await home();
  expect(homeworks).toHaveLength(10);
  // ISO dates sort as text, and '9' comes after a date that begins with 2, so homework without a
  // due date is expected last.
  const days = todos.map(({ due_date }) => due_date ?? '9');
  expect(days).toEqual(days.toSorted());
  expect(todos[0]).toMatchObject({ title: 'En retard', is_urgent: true });
  const urgent = (title: string) => todos.find((todo) => todo.title === title)?.is_urgent;
  // The edge of urgency: three days ahead still counts, four does not. A title missing from the
  // list gives undefined and fails as well.
  expect(['Pour demain', 'Dans trois jours', 'Dans quatre jours', 'Sans date'].map(urgent)).toEqual(
    [true, true, false, false],
  );
  await student.call('POST', `/homeworks/${overdue.id}/submission`, { body_text: 'Fait.' });
  expect((await home()).todos.map(({ title }) => title)).not.toContain('En retard');

  // Days of events that lie weeks ahead would hide it.
  await founder.call('POST', '/announcements', {
    title: 'École fermée demain',
    notice_date: day(1),
    publish_on: day(0),
    target_roles: ['student'],
    is_published: true,
  });
  expect((await home()).announcements[0].title).toBe('École fermée demain');
});
