import { LEADERS, OFFICE, STAFF } from '../accounts.ts';
import { refuse, type Section } from '../section.ts';
import { childrenOf } from './students.ts';

const CYCLES: Record<string, string> = {
  maternelle: 'Maternelle',
  primaire: 'Primaire',
  college: 'Collège',
  lycee: 'Lycée',
};

export default {
  resources: {
    'vadovo-years': {
      write: LEADERS,
      required: ['label', 'starts_on', 'ends_on'],
      save: (year, { school }) => {
        if (String(year['ends_on']) < String(year['starts_on']))
          refuse(422, "La fin de l'année précède son début.", {
            ends_on: ['La fin doit suivre le début.'],
          });
        if (year['is_current'])
          for (const other of school.list('vadovo-years', { is_current: true }))
            school.change('vadovo-years', other.id, { is_current: false });
        return year;
      },
    },
    levels: {
      write: LEADERS,
      required: ['cycle'],
      save: (level) => {
        const label = CYCLES[String(level['cycle'])] ?? refuse(422, "Ce cycle n'existe pas.");
        return { ...level, name: label, cycle_label: label };
      },
    },
    'vadovo-classes': {
      write: LEADERS,
      required: ['name', 'vadovo_year_id', 'level_id'],
      save: (fields, { school }) => {
        if (!school.get('vadovo-years', fields['vadovo_year_id']))
          refuse(422, "Cette année scolaire n'existe pas.");
        if (!school.get('levels', fields['level_id'])) refuse(422, "Ce niveau n'existe pas.");
        return fields;
      },
    },
    subjects: { write: LEADERS, required: ['name'] },
    'class-subjects': {
      read: STAFF,
      write: LEADERS,
      required: ['vadovo_class_id', 'subject_id'],
      view: (line, school) => ({
        ...line,
        subject: school.get('subjects', line['subject_id']),
        teacher: school.get('users', line['teacher_user_id']) ?? null,
      }),
    },
    enrollments: {
      visible: (enrollment, call) =>
        !['student', 'parent'].includes(call.user.role) ||
        childrenOf(call).includes(Number(enrollment['user_id'])),
      view: (enrollment, school) => ({
        ...enrollment,
        student: school.get('users', enrollment['user_id']) ?? null,
        vadovo_class: school.get('vadovo-classes', enrollment['vadovo_class_id']),
        vadovo_year: school.get('vadovo-years', enrollment['vadovo_year_id']),
      }),
    },
    'academic-reasons': { write: LEADERS, required: ['role', 'reason'] },
    holidays: { write: LEADERS, required: ['holidayTitle', 'date'] },
  },

  seed(school) {
    for (const [role, reason] of [
      ['Student', 'Maladie'],
      ['Student', 'Voyage familial'],
      ['Teacher', 'Formation'],
      ['Staff', 'Congé annuel'],
    ])
      school.create('academic-reasons', { role, reason, is_active: true });
    const year = new Date().getFullYear();
    for (const [holidayTitle, date] of [
      ["Fête de l'Indépendance", `${year}-10-02`],
      ['Noël', `${year}-12-25`],
      ["Jour de l'An", `${year + 1}-01-01`],
    ])
      school.create('holidays', { holidayTitle, date, description: 'Jour férié' });
  },

  routes(api) {
    api.get('/student-attendances/daily-sheet', (call) => {
      call.only([...OFFICE, 'teacher']);
      return { data: { rows: [] } };
    });
  },
} satisfies Section;
