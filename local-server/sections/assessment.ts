import { LEADERS, STAFF } from '../accounts.ts';
import type { Section } from '../section.ts';

export default {
  resources: {
    'assessment-periods': { write: LEADERS, required: ['name', 'vadovo_year_id'] },
    'grading-rubrics': { read: STAFF, write: LEADERS },
    examinations: { read: STAFF, write: LEADERS, required: ['name'] },
  },

  seed(school) {
    const year = school.find('vadovo-years', { is_current: true });
    for (const name of ['1er trimestre', '2ème trimestre', '3ème trimestre'])
      school.create('assessment-periods', {
        vadovo_year_id: year?.id,
        name,
        is_current: name.startsWith('1'),
      });
  },
} satisfies Section;
