/*
 * Keeps the log of hours that teachers say they have taught, from entry to decision. An entry is
 * checked against the caller's own lessons and starts as pending; a leader then validates or
 * rejects it. Decision and removal both fetch the entry through pendingLog before they act on it.
 */
import { LEADERS, STAFF } from '../school/accounts.ts';
import {
  type ClassSubject,
  type CourseLog,
  isTaughtOn,
  lessonsOfTeacher,
  lineView,
  pendingLog,
} from '../school/course-hours.ts';
import { utcDay } from '../school/dates.ts';
import { teacherView } from '../school/payroll.ts';
import { isDay, refuse, type Section } from '../server/section.ts';

export default {
  routes(api) {
    api.get('/class-subjects/my-assignments', (call) => {
      call.only(STAFF);
      const { school, user, query } = call;
      // Lessons that now belong to another teacher are left out unless the query sets with_former.
      const lessons = lessonsOfTeacher(school, user.id).filter(
        ({ teacher_user_id }) => query['with_former'] || teacher_user_id === user.id,
      );
      return { data: lessons.map((line) => lineView(school, line)) };
    });

    api.get('/teacher-course-logs', (call) => {
      call.only(STAFF);
      const { period_year, period_month, status } = call.query;
      const isOwn = call.user.role === 'teacher';
      // A teacher's own id replaces whatever the query asks for, so teachers can't list a
      // colleague's entries.
      const teacher_user_id = isOwn ? call.user.id : call.query['teacher_user_id'];
      // A filter missing from the query adds no key at all, so it doesn't narrow the list.
      const where = {
        ...(status && { status }),
        ...(teacher_user_id && { teacher_user_id: Number(teacher_user_id) }),
      };
      const data = call.school
        .list<CourseLog>('teacher-course-logs', where)
        .filter(({ session_date }) => {
          // '2024-03-15' gives 2024 and 3. The query is converted too, so both '3' and '03' match
          // March.
          const [year, month] = session_date.split('-').map(Number);
          return (
            (!period_year || year === Number(period_year)) &&
            (!period_month || month === Number(period_month))
          );
        })
        .sort((a, b) => b.session_date.localeCompare(a.session_date))
        .map((log) => ({
          ...log,
          ...(!isOwn && { teacher: teacherView(call.school, log.teacher_user_id) }),
          class_subject: lineView(
            call.school,
            call.school.get<ClassSubject>('class-subjects', log.class_subject_id),
          ),
        }));
      return { data };
    });

    // Access rests on the lesson search: a class subject outside the caller's lessons gets a 403.
    api.post('/teacher-course-logs', ({ school, user, body }) => {
      const lesson = lessonsOfTeacher(school, user.id).find(
        ({ id }) => id === Number(body['class_subject_id']),
      );
      if (!lesson) return refuse(403);
      const [hours, session_date] = [Number(body['hours']), String(body['session_date'])];
      // Doubling tests for half-hours: 1.5 gives 3 and passes, 1.25 gives 2.5 and fails. The
      // negated form also refuses NaN, for which each comparison is false.
      if (!(hours >= 0.5 && hours <= 12 && Number.isInteger(hours * 2)))
        refuse(422, 'Entre une demi-heure et douze heures, par demi-heures.');
      // The current UTC day itself is accepted.
      if (!isDay(session_date) || session_date > utcDay()) refuse(422, "Ce jour n'est pas passé.");
      if (!isTaughtOn(lesson, session_date))
        refuse(422, "Ce cours n'était pas le vôtre ce jour-là.");
      const data = school.create('teacher-course-logs', {
        class_subject_id: lesson.id,
        teacher_user_id: user.id,
        session_date,
        hours,
        notes: body['notes'] ?? null,
        status: 'pending',
      });
      return { data };
    });

    api.post('/teacher-course-logs/:id/validate', (call) => {
      call.only(LEADERS);
      const { status } = call.body;
      if (status !== 'validated' && status !== 'rejected') refuse(422, "Ce statut n'existe pas.");
      return { data: call.school.change('teacher-course-logs', pendingLog(call).id, { status }) };
    });

    api.delete('/teacher-course-logs/:id', (call) => {
      const log = pendingLog(call);
      // Teachers may withdraw their own entry; for someone else's, the caller must be a leader.
      if (log.teacher_user_id !== call.user.id) call.only(LEADERS);
      call.school.remove('teacher-course-logs', log.id);
      return { message: 'Supprimé.' };
    });
  },
} satisfies Section;
