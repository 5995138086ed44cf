import { OFFICE, STAFF } from '../accounts.ts';
import type { Section } from '../section.ts';
import { day } from '../seed.ts';

const READERS = [...OFFICE, 'super_admin'] as const;

export default {
  resources: {
    teachers: { read: STAFF, from: { resource: 'users', where: { role: 'teacher' } } },
    'staff-members': { read: READERS, write: OFFICE, required: ['first_name', 'last_name'] },
    departments: { read: READERS, write: OFFICE, required: ['name'] },
    designations: { read: READERS, write: OFFICE, required: ['name'] },
  },

  /** The sheet of the day: everybody once, with the attendance recorded so far. */
  routes(api) {
    api.get('/teacher-attendances/daily-sheet', (call) => {
      call.only(READERS);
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
