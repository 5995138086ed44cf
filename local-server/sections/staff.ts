import { ADMINISTRATION, OFFICE, STAFF } from '../accounts.ts';
import type { Section } from '../section.ts';
import { day } from '../seed.ts';

export default {
  resources: {
    teachers: { read: STAFF, from: { resource: 'users', where: { role: 'teacher' } } },
    'staff-members': { read: ADMINISTRATION, write: OFFICE, required: ['first_name', 'last_name'] },
    departments: { read: ADMINISTRATION, write: OFFICE, required: ['name'] },
    designations: { read: ADMINISTRATION, write: OFFICE, required: ['name'] },
  },

  /** The sheet of the day: everybody once, with the attendance recorded so far. */
  routes(api) {
    api.get('/teacher-attendances/daily-sheet', (call) => {
      call.only(ADMINISTRATION);
      const attendance_date = call.query['attendance_date'] ?? day();
      return {
        data: call.school.list('users', { role: 'teacher' }).map(({ id, name }) => ({
          teacher_user_id: id,
          teacher_name: name,
          attendance:
            call.school.find('teacher-attendances', { teacher_user_id: id, attendance_date }) ??
            null,
        })),
      };
    });
  },
} satisfies Section;
