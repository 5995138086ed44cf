import { OFFICE, STAFF } from '../accounts.ts';
import type { Section } from '../section.ts';

export default {
  resources: {
    teachers: { read: STAFF, from: { resource: 'users', where: { role: 'teacher' } } },
    'staff-members': { read: OFFICE, write: OFFICE, required: ['first_name', 'last_name'] },
    departments: { read: OFFICE, write: OFFICE, required: ['name'] },
    designations: { read: OFFICE, write: OFFICE, required: ['name'] },
  },

  routes(api) {
    api.get('/teacher-attendances/daily-sheet', (call) => {
      call.only(OFFICE);
      return { data: [] };
    });
  },
} satisfies Section;
