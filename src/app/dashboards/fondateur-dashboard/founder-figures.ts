/*
 * Works out the lists and counts on the founder's page from data already read. Pupils are first
 * counted by cycle, and that map is then the input for each cycle's part of the success rate. The
 * other functions pick and word recent activities and split announcements by today's date. None of
 * them changes the lists it is given, as these belong to the shared reply.
 */
import { todayUtc } from '../../core/today';
import { AccountingSummary } from '../../accounting/accounting.model';
import { Announcement } from '../../communication/announcement.model';
import { Enrollment } from '../../fees/enrollment.model';
import { OverdueStudent } from '../../fees/fees.model';
import { Level, VadovoClass } from '../../school-data/academic.model';
import { resolveStudentDisplayName } from '../../students/student.model';
import { formatWholeAmount } from '../../ui/money';
import { latestFirst } from '../school-overview';

const CYCLE_NAMES: Readonly<Record<string, string | undefined>> = {
  primaire: 'Primaire',
  college: 'Collège',
  lycee: 'Lycée',
};

const toTenth = (value: number) => Math.round(value * 10) / 10;

/** Running enrolments of a year by the cycle of their class, in the order in which cycles first occur. */
export function studentsByCycle(
  yearId: number | null,
  enrollments: readonly Enrollment[],
  classes: readonly VadovoClass[],
  levels: readonly Level[],
): Map<string, number> {
  const counts = new Map<string, number>();
  // Without a year there is nothing to count, and the empty map also stands for that in the chart
  // and the shares.
  if (yearId === null) return counts;
  const levelById = new Map(levels.map((level) => [level.id, level]));
  const cycleOf = new Map(
    classes
      .filter((group) => group.vadovo_year_id === yearId)
      .map(({ id, level_id }) => {
        const level = levelById.get(level_id);
        // The level's own label comes first, then the name for its cycle code. If neither exists
        // the value is undefined, and the pupils end up under "Autre".
        return [id, level?.cycle_label || CYCLE_NAMES[level?.cycle ?? '']];
      }),
  );
  for (const { vadovo_year_id, vadovo_class_id, status } of enrollments) {
    if (vadovo_year_id !== yearId || status !== 'active') continue;
    // Also catches classes that are not in the map, such as those of another year, so an active
    // enrolment is never dropped for want of a cycle.
    const cycle = cycleOf.get(vadovo_class_id) ?? 'Autre';
    counts.set(cycle, (counts.get(cycle) ?? 0) + 1);
  }
  return counts;
}

/** How much each cycle's pupils are of the success rate. */
export function performanceByCycle(cycles: ReadonlyMap<string, number>, success: number | null) {
  // Cannot be 0 where it divides: studentsByCycle stores counts from 1 up, and an empty map yields
  // no rows. With 30 and 10 pupils and a rate of 80, the parts are 60 and 20, which add up to the
  // rate.
  const total = [...cycles.values()].reduce((sum, count) => sum + count, 0);
  return [...cycles].map(([label, count]) => ({
    label,
    count,
    percent: success === null ? null : toTenth((count / total) * success),
  }));
}

/**
 * Rounds down at each step: 90 minutes read "Il y a 1 h" and 50 hours "Il y a 2 j". A negative
 * span, from a date still to come, reads as just now.
 */
export function relativeTime(milliseconds: number): string {
  const minutes = Math.floor(milliseconds / 60_000);
  if (minutes < 1) return 'À l’instant';
  if (minutes < 60) return `Il y a ${minutes} min`;
  const hours = Math.floor(minutes / 60);
  return hours < 24 ? `Il y a ${hours} h` : `Il y a ${Math.floor(hours / 24)} j`;
}

interface Activity {
  readonly icon: string;
  readonly text: string;
  readonly time: string;
}

/**
 * At most four enrolments, then the income line, which is there even without a summary, then at
 * most one overdue student. An enrolment without a readable date counts as made now.
 */
export function activities(
  enrollments: readonly Enrollment[],
  summary: AccountingSummary | undefined,
  overdue: readonly OverdueStudent[],
): Activity[] {
  const now = Date.now();
  const collected = summary ? formatWholeAmount(summary.income_cents) : '—';
  return [
    ...latestFirst(enrollments)
      .slice(0, 4)
      .map(({ student, enrolled_on }) => ({
        icon: 'ti-user-plus',
        text: `Inscription : ${resolveStudentDisplayName(student)}`,
        time: relativeTime(now - (Date.parse(enrolled_on ?? '') || now)),
      })),
    {
      icon: 'ti-currency-frank',
      text: `Encaissements (période) : ${collected} FCFA`,
      time: 'Synthèse comptable',
    },
    ...overdue.slice(0, 1).map(({ student_name }) => ({
      icon: 'ti-alert-circle',
      text: `Relance impayé : ${student_name}`,
      time: 'À traiter',
    })),
  ];
}

/** Announcements come with what was written last first. */
export const latestNotices = (all: readonly Announcement[], today = todayUtc()) =>
  all.filter((one) => one.is_published && one.notice_date <= today).slice(0, 3);

/**
 * Starts the day after today, where latestNotices ends, so no notice is in both. Dates are
 * compared as text, which needs year, month, day order. The sort works on the copy made by filter
 * and leaves the reply's order alone.
 */
export const upcomingNotices = (all: readonly Announcement[], today = todayUtc()) =>
  all
    .filter((one) => one.is_published && one.notice_date > today)
    .sort((a, b) => a.notice_date.localeCompare(b.notice_date))
    .slice(0, 3);
