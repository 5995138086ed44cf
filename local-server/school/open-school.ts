/*
 * Checks a request to open a school and sets the school up from the table of cycles. openSchool
 * first hands the findings of openingErrors to refuseWith, then creates the school's record in
 * school 0 and uses its id to reach the new school's own store. There the order matters: year,
 * level, subjects and class come before the lines that link them, because the links carry their
 * ids.
 */
import { isEmpty, refuse, refuseWith } from '../server/section.ts';
import type { Fields, Row, Store } from '../server/store.ts';
import { createAccount, type HashedPassword } from './accounts.ts';
import { firstYear } from './years.ts';

export interface SchoolRecord {
  name: string;
  slug: string;
  type: string;
  is_active: boolean;
}

/**
 * The spelling counts: openSchool recognises a subject by its name, so that 'Histoire' here and in
 * SECONDARY becomes one subject.
 */
const PRIMARY = [
  'Français', 'Lecture', 'Écriture', 'Mathématiques', "Sciences d'observation", 'Histoire',
  'Géographie', 'Éducation civique', 'Éducation physique',
]; // prettier-ignore
const SECONDARY = [
  'Français', 'Mathématiques', 'Physique', 'Chimie', 'Biologie', 'Histoire', 'Géographie', 'Anglais',
  'Éducation civique', 'Éducation physique',
]; // prettier-ignore

/** What the ministry prescribes: classes (name and series) and subjects. */
const CYCLES: Record<string, { label: string; classes: string[][]; subjects: string[] }> = {
  maternelle: {
    label: 'Maternelle',
    classes: [
      ['Petite Section', 'PS'],
      ['Moyenne Section', 'MS'],
      ['Grande Section', 'GS'],
    ],
    subjects: [],
  },
  primaire: {
    label: 'Primaire',
    classes: [['CP1'], ['CP2'], ['CE1'], ['CE2'], ['CM1'], ['CM2']],
    subjects: PRIMARY,
  },
  college: {
    label: 'Collège',
    classes: [['7ème Année'], ['8ème Année'], ['9ème Année'], ['10ème Année']],
    subjects: [...SECONDARY, 'Technologie'],
  },
  lycee: {
    label: 'Lycée',
    classes: [
      ['11ème Année', 'Sciences'],
      ['11ème Année', 'Lettres'],
      ...['12ème Année', 'Terminale'].flatMap((name) => ['SM', 'SE', 'SS'].map((s) => [name, s])),
    ],
    subjects: [...SECONDARY, 'Philosophie'],
  },
};

/** What most schools grant, in per cent. */
const DISCOUNTS: [string, number][] = [
  ['Fratrie (10 %)', 10],
  ['Enfant du personnel (50 %)', 50],
  ['Bourse entière (100 %)', 100],
];

interface Opening extends SchoolRecord {
  cycles: readonly string[];
  admin?: { name: string; email: string; phone: string | null; password: string | HashedPassword };
}

/** What is wrong with a school that somebody wants to open, by field. */
export function openingErrors(store: Store, body: Fields): Record<string, string[]> {
  const { name, slug, cycles, admin } = body as Partial<Opening>;
  const isTaken = store.school(0).find('schools', { slug: slug ?? '' });
  // An empty list is refused too. hasOwn keeps inherited names such as 'constructor' from passing
  // as a cycle; openSchool later reads CYCLES[cycle] without a further check.
  const isKnown =
    Array.isArray(cycles) && cycles.length && cycles.every((cycle) => Object.hasOwn(CYCLES, cycle));
  // A later entry replaces an earlier one for the same field, and an empty object means that
  // nothing was found wrong. A missing password counts as 0 characters; without an admin none is
  // asked for.
  return {
    ...(isEmpty(name) && { name: ['Le nom est obligatoire.'] }),
    ...(isEmpty(slug) && { slug: ['Le slug est obligatoire.'] }),
    ...(isTaken && { slug: ['Ce slug est déjà utilisé.'] }),
    ...(!isKnown && { cycles: ['Choisissez au moins un cycle connu.'] }),
    ...(admin &&
      String(admin.password ?? '').length < 8 && {
        'admin.password': ['Le mot de passe doit compter au moins 8 caractères.'],
      }),
  };
}

/** A new school with its first year, classes and subjects, and whoever is to run it. */
export function openSchool(store: Store, opening: Opening): Row<SchoolRecord> {
  refuseWith(openingErrors(store, { ...opening }));
  const { name, slug, type, is_active, cycles, admin } = opening;
  const record = store.school(0).create<SchoolRecord>('schools', { name, slug, type, is_active });
  const school = store.school(record.id);
  school.create('vadovo-settings', { name });
  const year = school.create('vadovo-years', { ...firstYear() });
  for (const [discount, value] of DISCOUNTS)
    school.create('discounts', { name: discount, type: 'percent', value, is_active: true });
  // Shared by the cycles: collège and lycée have 11 subjects each, but 10 are the same, so
  // together they create 12.
  const subjectIds = new Map<string, number>();
  for (const cycle of new Set(cycles)) {
    const { label, classes, subjects } = CYCLES[cycle];
    const level = school.create('levels', { name: label, cycle, cycle_label: label });
    for (const subject of subjects)
      if (!subjectIds.has(subject))
        subjectIds.set(subject, school.create('subjects', { name: subject, is_active: true }).id);
    // A class without a series, like CP1, gets the code null; 'Terminale' appears three times, as
    // SM, SE and SS.
    for (const [className, code = null] of classes) {
      const group = school.create('vadovo-classes', {
        name: className,
        code,
        vadovo_year_id: year.id,
        level_id: level.id,
      });
      // Each class takes all subjects of its cycle, so collège gets 4 × 11 = 44 lines, and
      // maternelle none.
      for (const subject of subjects)
        school.create('class-subjects', {
          vadovo_class_id: group.id,
          subject_id: subjectIds.get(subject),
          coefficient: 1,
          weekly_hours: null,
          teacher_user_id: null,
        });
    }
  }
  if (admin) {
    // The password travels apart from the person's fields, and role stands after the spread, so
    // that a role in the request cannot replace it.
    const { password, ...person } = admin;
    if (isEmpty(person.name))
      refuse(422, 'Le nom est obligatoire.', { 'admin.name': ['Le nom est obligatoire.'] });
    createAccount(school, { ...person, role: 'vadovo_admin' }, password);
  }
  return record;
}
