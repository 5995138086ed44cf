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
    for (const name of ['Composition de décembre', 'Composition de mars', 'Examen blanc'])
      school.create('examinations', { name, vadovo_year_id: year?.id });
    school.create('grading-rubrics', {
      name: "Barème de l'école",
      scope_type: 'vadovo_default',
      fallback_policy: 'dynamic',
      vadovo_class_id: null,
      subject_id: null,
      description: null,
      components: [
        { id: 1, name: 'Devoirs', type: 'homework', weight_percentage: 20, position: 1 },
        { id: 2, name: 'Interrogations', type: 'evaluation', weight_percentage: 30, position: 2 },
        { id: 3, name: 'Composition', type: 'exam', weight_percentage: 50, position: 3 },
      ].map((component) => ({ ...component, is_mandatory: component.id === 3, max_score: 20 })),
    });
  },
} satisfies Section;
