import { Enrollment, VadovoClass, VadovoYear } from './academic.model';

/** Always one of these words, whatever the language; screens translate them. */
export type ClassStatus = 'Actif' | 'Inactif';

export const CLASS_STATUSES: readonly { value: ClassStatus; key: string }[] = [
  { value: 'Actif', key: 'academic.classList.status.active' },
  { value: 'Inactif', key: 'academic.classList.status.inactive' },
];

/** One class as the class screens list it. */
export interface AcademicClassRow {
  id: number;
  class: string;
  section?: string | null;
  vadovoYear: string;
  noOfStudents: number;
  status: ClassStatus;
}

export interface ClassOption {
  label: string;
  value: number;
}

/** Counts who is in the class, or was to the end of its year. */
export function toClassRows(
  classes: readonly VadovoClass[],
  years: readonly VadovoYear[],
  enrollments: readonly (Pick<Enrollment, 'vadovo_class_id'> & Partial<Enrollment>)[],
  unknownYear: string,
): AcademicClassRow[] {
  const yearById = new Map(years.map((year) => [year.id, year]));
  const students = new Map<number, number>();
  for (const { vadovo_class_id: id, status } of enrollments)
    if (status !== 'withdrawn') students.set(id, (students.get(id) ?? 0) + 1);
  return classes.map((group) => {
    const year = yearById.get(group.vadovo_year_id);
    return {
      id: group.id,
      class: group.name,
      section: group.code,
      vadovoYear: year?.label ?? unknownYear,
      noOfStudents: group.enrollments_count ?? students.get(group.id) ?? 0,
      status: year?.is_current ? 'Actif' : 'Inactif',
    };
  });
}

/** Whether more than one of them bears the name, so that people need something else to tell them apart. */
export const sharedIn = (names: readonly string[]) => (name: string) =>
  names.indexOf(name) !== names.lastIndexOf(name);

/** Two classes of one name are told apart by their sections. */
export function toClassOptions(rows: readonly AcademicClassRow[]): ClassOption[] {
  const isShared = sharedIn(rows.map((row) => row.class));
  return rows.map(({ id, class: name, section }) => ({
    label: section && isShared(name) ? `${name} (${section})` : name,
    value: id,
  }));
}
