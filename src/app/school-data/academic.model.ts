/** The records that make up a school's academic frame. Days are written yyyy-mm-dd. */
export interface VadovoYear {
  id: number;
  label: string;
  starts_on: string;
  ends_on: string;
  is_current: boolean;
}

export interface Level {
  id: number;
  name?: string | null;
  cycle: Cycle;
  cycle_label?: string | null;
}

export type Cycle = 'maternelle' | 'primaire' | 'college' | 'lycee';

export interface VadovoClass {
  id: number;
  name: string;
  code?: string | null;
  vadovo_year_id: number;
  level_id: number;
  /** Pupils in the class; a server may leave it out. */
  enrollments_count?: number;
}

export interface Subject {
  id: number;
  name: string;
  code?: string | null;
  type?: string | null;
  description?: string | null;
  is_active: boolean;
}

/** A pupil in a class for a school year. */
export interface Enrollment {
  id: number;
  user_id: number;
  vadovo_class_id: number;
  vadovo_year_id: number;
  status: string;
  enrolled_on?: string | null;
}

/**
 * Which class a pupil is in depends on the year. One answer for everybody, the local server included:
 * the year's enrolment, and one that runs before one that has ended.
 */
export function enrollmentOf<T extends Pick<Enrollment, 'vadovo_year_id' | 'status'>>(
  enrollments: readonly T[],
  yearId: number | null | undefined,
): T | undefined {
  const ofYear = enrollments.filter(({ vadovo_year_id }) => vadovo_year_id === yearId);
  return ofYear.find(({ status }) => status === 'active') ?? ofYear.at(-1);
}

export type NewVadovoYear = Omit<VadovoYear, 'id'>;
export type NewLevel = Pick<Level, 'cycle'>;
export type NewVadovoClass = Omit<VadovoClass, 'id'>;
export type NewSubject = Omit<Subject, 'id'>;

/** A class in a choice that spans school years. */
export type ClassChoice = VadovoClass & { label: string; year?: VadovoYear };

/** The running year's classes come first; those of other years say which, as their names are the same. */
export function classChoices(
  classes: readonly VadovoClass[],
  years: readonly VadovoYear[],
): ClassChoice[] {
  const known = new Map(years.map((year) => [year.id, year]));
  const choices = classes.map((group) => {
    const year = known.get(group.vadovo_year_id);
    const name = vadovoClassLabel(group);
    return { ...group, year, label: year && !year.is_current ? `${name} — ${year.label}` : name };
  });
  const isOther = ({ year }: ClassChoice) => Number(!!year && !year.is_current);
  return choices.sort((a, b) => isOther(a) - isOther(b));
}

/** Two years that begin within eight months of each other are one, typed twice. */
export function isSameYear(...years: [Begins, Begins]): boolean {
  const [a, b] = years.map(({ starts_on }) => {
    const [year, month, date] = starts_on.split('-').map(Number);
    return (12 * year + month) * 100 + date;
  });
  return Math.abs(a - b) < 800;
}
type Begins = Pick<VadovoYear, 'starts_on'>;

/** The year marked as running, else the first one. */
export function runningYear(years: readonly VadovoYear[]): VadovoYear | undefined {
  return years.find((year) => year.is_current) ?? years[0];
}

/** An empty name is a name; only a missing one passes to the next choice. */
export function levelLabel(level: Partial<Level> & Pick<Level, 'id'>): string {
  return level.name ?? level.cycle_label ?? level.cycle ?? `Niveau ${level.id}`;
}

export function vadovoClassLabel(group: Pick<VadovoClass, 'name' | 'code'>): string {
  return group.code ? `${group.name} (${group.code})` : group.name;
}
