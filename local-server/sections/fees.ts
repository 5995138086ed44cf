import { OFFICE } from '../accounts.ts';
import type { Section } from '../section.ts';

export default {
  resources: {
    'fee-types': { read: [...OFFICE, 'super_admin'], write: OFFICE, required: ['name'] },
  },

  seed(school) {
    for (const name of ['Scolarité', 'Inscription', 'Transport', 'Cantine', 'Tenue'])
      school.create('fee-types', { name, is_active: true });
  },
} satisfies Section;
