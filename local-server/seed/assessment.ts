/*
 * Sets up a school's assessment periods, examinations and marking rubrics. Years, classes,
 * subjects and levels are read from the store, so they must be seeded first, and the code picks
 * years and classes by their place in the list. A revision group stops before the rubrics.
 */
import { day } from '../school/dates.ts';
import type { Rubric } from '../school/rubrics.ts';
import { components, seedRubric, STANDARD } from '../sections/assessment.ts';
import type { School } from '../server/store.ts';

export function seedAssessment(school: School): void {
  // Relies on the earlier year being listed first and the current one second.
  const [lastYear, year] = school.list<{ label: string }>('vadovo-years');
  if (school.id === 1)
    school.create('assessment-periods', {
      vadovo_year_id: lastYear.id,
      name: '3ème trimestre',
      starts_on: day(-300),
    });
  // The terms start 100 and 30 days ago and in 40 days, so the second is running and the third is
  // still to come.
  ['1er trimestre', '2ème trimestre', '3ème trimestre'].forEach((name, n) =>
    school.create('assessment-periods', {
      vadovo_year_id: year.id,
      name,
      starts_on: day(n * 70 - 100),
    }),
  );

  // The first class must exist; the second and third may be missing, and their examinations are
  // then skipped below. The fourth is read only once revision groups have left.
  const [first, second, third, strict] = school.list('vadovo-classes');
  const examinations: [string, number | undefined, number][] = [
    ['Composition de décembre', first.id, -60],
    ['Composition de mars', first.id, 21],
    ['Composition de mars', second?.id, 22],
    ['Examen blanc', third?.id, 40],
  ];
  for (const [name, vadovo_class_id, days] of examinations)
    if (vadovo_class_id)
      school.create('examinations', {
        name,
        vadovo_year_id: year.id,
        vadovo_class_id,
        starts_on: day(days),
      });

  // The revision group has none: marks are typed under the usual three kinds.
  if (school.record?.type === 'revision_group') return;
  seedRubric(school, "Barème standard de l'école", {}, STANDARD);
  // The weights of each rubric written out here add up to 100.
  seedRubric(
    school,
    'Barème strict 10ème Année',
    { scope_type: 'vadovo_class', vadovo_class_id: strict.id, fallback_policy: 'strict' },
    components([
      ['Interrogations', 'evaluation', 40],
      ['Composition', 'exam', 60],
    ]),
  );
  seedRubric(
    school,
    'Barème Anglais',
    {
      scope_type: 'subject',
      subject_id: school.find('subjects', { name: 'Anglais' })?.id,
      description: "L'oral compte autant que l'écrit.",
    } as Partial<Rubric>,
    components([
      ['Oral', 'custom', 50],
      ['Écrit', 'exam', 50],
    ]),
  );
  seedRubric(
    school,
    'Barème du lycée',
    { scope_type: 'level', level_id: school.find('levels', { cycle: 'lycee' })?.id },
    components([
      ['Devoirs surveillés', 'evaluation', 40],
      ['Composition', 'exam', 60],
    ]),
  );
}
