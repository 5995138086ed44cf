import { ADMINISTRATION, OFFICE, STAFF } from '../accounts.ts';
import type { Section } from '../section.ts';

export default {
  resources: {
    teachers: { read: STAFF, from: { resource: 'users', where: { role: 'teacher' } } },
    'staff-members': { read: ADMINISTRATION, write: OFFICE, required: ['first_name', 'last_name'] },
    departments: { read: ADMINISTRATION, write: OFFICE, required: ['name'] },
    designations: { read: ADMINISTRATION, write: OFFICE, required: ['name'] },
  },
} satisfies Section;
