/*
 * Fills a database with the demo schools, each section at most once per school. seedSchools first
 * creates both schools and their people, then walks SEEDS for school 1 and after that for school
 * 2. A row in the table seeded records what has been done, so a later start skips it. Sections
 * that span several schools wait for the pass of school 2, when the records of the first are
 * complete.
 */
import { openSchool } from '../school/open-school.ts';
import { day } from '../school/dates.ts';
import type { Enrollment } from '../school/pupil-classes.ts';
import { runningYear } from '../school/years.ts';
import type { School, Store } from '../server/store.ts';
import { seedAccounts, seedIdentity } from './account.ts';
import { seedBooks } from './accounting.ts';
import { seedAnnouncements } from './announcements.ts';
import { seedAssessment } from './assessment.ts';
import { seedJournal, seedSignIns } from './audit-seed.ts';
import { seedHostels, seedLibrary, seedSports, seedTransport } from './campus.ts';
import { seedConversations } from './chat.ts';
import { seedCourses } from './course-texts.ts';
import { seedFees } from './fees.ts';
import { seedHomework } from './homework.ts';
import { seedHolidays, seedLeaveRequests, seedReasons, seedStaffAttendance } from './leave.ts';
import { seedVouchers } from './loan-disbursements.ts';
import { seedPayroll } from './payroll.ts';
import { account, DEMO_PASSWORD, seedMainSchool, seedRevisionGroup } from './people.ts';
import { seedTariffs } from './registration.ts';
import { seedNotifications } from './shell.ts';
import { seedAttendance } from './student-attendance.ts';
import { seedOddFiles } from './students.ts';
import { seedCharges } from './tariffs.ts';
import { seedRevisions, seedTerms } from './term-marks.ts';
import { seedTickets } from './tickets.ts';
import { seedTimetable } from './timetable.ts';
import { seedTraining } from './training.ts';
import { seedWallet } from './wallet.ts';

type Seed = (school: School) => void;

/**
 * The ids follow from the order in which seedSchools creates the two schools: the main school is
 * 1, the revision group 2.
 */
const isMain = (school: School) => school.id === 1;
const inMain =
  (...seeds: Seed[]): Seed =>
  (school) => {
    // For another school this does nothing, yet the section still counts as seeded there.
    if (isMain(school)) for (const seed of seeds) seed(school);
  };

/**
 * What each section begins with, once per school and database, in this order: later ones find the
 * records of those before. Founded schools know the names.
 */
const SEEDS: Readonly<Record<string, Seed>> = {
  account(school) {
    if (isMain(school)) seedAccounts(school);
    seedIdentity(school);
  },
  accounting: seedBooks,
  assessment: seedAssessment,
  campus: inMain(seedTransport, seedHostels, seedLibrary, seedSports),
  communication(school) {
    seedAnnouncements(school);
    seedTickets(school);
    if (isMain(school)) seedConversations(school);
  },
  courses: inMain(seedCourses),
  fees: seedFees,
  homework: inMain(seedHomework),
  leave(school) {
    seedReasons(school);
    seedHolidays(school);
    if (!isMain(school)) return;
    seedLeaveRequests(school);
    seedStaffAttendance(school);
  },
  'loan-disbursements': seedVouchers,
  payroll: seedPayroll,
  /** With the last school of the seed, so that no record of the others gets another number. */
  'platform-schools'(school) {
    // The third school is outside the loop of seedSchools, so it gets none of the sections of
    // SEEDS from there.
    if (!isMain(school)) seedClosedSchool(school.store);
  },
  platform(school) {
    // Some people have never opened the link that proves their address.
    for (const { id, created_at } of school.list<{ created_at: string }>('users'))
      if (id % 5) school.change('users', id, { email_verified_at: created_at });
    // Once the people of both schools are there.
    if (isMain(school)) return;
    // Both take the whole store rather than one school, so they run in a single pass.
    seedJournal(school.store);
    seedSignIns(school.store);
  },
  registration: seedTariffs,
  'school-figures': seedDaysOfEnrolment,
  shell(school) {
    // School 0 is the platform itself, which the loop of seedSchools never visits; its
    // notifications are written along with those of the main school.
    if (isMain(school)) seedNotifications(school.store.school(0));
    seedNotifications(school);
  },
  'student-attendance': seedAttendance,
  students: seedOddFiles,
  tariffs: seedCharges,
  'term-marks': (school) => (isMain(school) ? seedTerms : seedRevisions)(school),
  timetable: seedTimetable,
  training: inMain(seedTraining),
  wallet: seedWallet,
};

/**
 * Goes through openSchool, which takes the school and its administrator together, instead of
 * writing the rows one by one as for the other two. Closed here means that is_active is false.
 */
function seedClosedSchool(store: Store): void {
  openSchool(store, {
    name: 'École Le Baobab',
    slug: 'le-baobab',
    type: 'vadovo',
    is_active: false,
    cycles: ['primaire'],
    admin: {
      name: 'Saran Doumbouya',
      email: 'baobab@ecole.test',
      phone: null,
      password: DEMO_PASSWORD,
    },
  });
}

function seedDaysOfEnrolment(school: School): void {
  const current = runningYear(school);
  school.list<Enrollment>('enrollments').forEach((line, n) => {
    const daysAgo = line.vadovo_year_id === current?.id ? (n * 11) % 47 : 400 + n;
    school.change('enrollments', line.id, { enrolled_on: n === 5 ? null : day(-daysAgo) });
  });
}

export function seedSchools(store: Store): void {
  const once = (section: string, school: number, seed: () => void) => {
    // An existing pair of section and school is ignored and reports no change, so the seed is
    // skipped. A section added to SEEDS later still runs on a database that already has the
    // others.
    const { changes } = store.db
      .prepare('INSERT OR IGNORE INTO seeded VALUES (?, ?)')
      .run(section, school);
    if (changes) seed();
  };

  const platform = store.school(0);
  // Both school rows come before any person, because seedManyProfiles gives someone of the first
  // school a profile in the second. Main school and revision group must keep this order too.
  once('people', 0, () => {
    platform.create('schools', {
      name: 'Groupe scolaire Les Flamboyants de Kipé et Lambanyi',
      slug: 'les-flamboyants',
      type: 'vadovo',
      is_active: true,
    });
    platform.create('schools', {
      name: 'Révisions Soleil',
      slug: 'revisions-soleil',
      type: 'revision_group',
      is_active: true,
    });
    const root = { name: 'Hawa Béavogui', email: 'super_admin@ecole.test' };
    const email_verified_at = `${day(-300)}T08:00:00Z`;
    account(platform, { ...root, role: 'super_admin', email_verified_at });
    seedMainSchool(store.school(1));
    seedRevisionGroup(store.school(2));
  });
  // All sections of school 1 are done before the first of school 2, which is why the sections
  // above can treat school 2 as the end of the seed.
  for (const id of [1, 2]) {
    const school = store.school(id);
    for (const [name, seed] of Object.entries(SEEDS)) once(name, id, () => seed(school));
  }
}
