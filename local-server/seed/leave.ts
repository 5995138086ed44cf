import { day, utcDay } from '../school/dates.ts';
import { STATES } from '../school/leave.ts';
import type { School } from '../server/store.ts';
import { pick } from './people.ts';

const REASONS: Record<string, string[]> = {
  Student: [
    'Maladie', 'Voyage familial', 'Deuil dans la famille', 'Frais impayés', 'Rendez-vous médical',
    'Grossesse', 'Compétition sportive', 'Exclusion temporaire', 'Transport en panne',
    'Cérémonie religieuse',
  ],
  Teacher: [
    'Maladie', 'Formation', "Surveillance d'examen", 'Congé de maternité', 'Mission officielle',
    'Deuil dans la famille', 'Réunion syndicale',
  ],
  Staff: [
    'Maladie', 'Congé annuel', 'Congé de maternité', 'Événement familial', 'Formation',
    'Démarche administrative',
  ],
}; // prettier-ignore

export function seedReasons(school: School): void {
  for (const [role, reasons] of Object.entries(REASONS))
    reasons.forEach((reason, n) =>
      school.create('academic-reasons', {
        role,
        reason,
        createdDate: day(n - 90),
        is_active: n !== 6,
      }),
    );
}

/** Month and day, title, description; a school year runs from September to August. */
const HOLIDAYS: [string, string, string][] = [
  ['10-02', "Fête de l'Indépendance", 'Fête nationale, proclamée en 1958'],
  ['10-05', 'Journée des enseignants', 'Pas de cours, cérémonie dans la cour'],
  ['11-01', 'Toussaint', 'Jour férié'],
  ['12-22', 'Congés de décembre', 'Deux semaines, reprise en janvier'],
  ['12-25', 'Noël', 'Jour férié'],
  ['01-01', "Jour de l'An", 'Jour férié'],
  ['03-08', 'Journée des femmes', "Défilé des élèves l'après-midi"],
  ['04-05', 'Congés du deuxième trimestre', 'Une semaine'],
  ['05-01', 'Fête du Travail', 'Jour férié'],
  ['05-25', "Journée de l'Afrique", 'Jour férié'],
  ['06-16', "Journée de l'enfant africain", 'Jeux et spectacles à Kaloum'],
  ['08-15', 'Assomption', 'Jour férié'],
];

export function seedHolidays(school: School): void {
  const years = school.list<{ starts_on: string }>('vadovo-years').slice(-2);
  const holidays = years.flatMap(({ starts_on }) =>
    HOLIDAYS.map(([date, holidayTitle, description]) => {
      const year = Number(starts_on.slice(0, 4)) + Number(date < '09');
      return { holidayTitle, date: `${year}-${date}`, description };
    }),
  );
  for (const holiday of holidays.slice(0, 23)) school.create('holidays', holiday);
}

const LEAVES: [type: string, reason: string, days: number][] = [
  ['Maladie', 'Paludisme, certificat joint', 3],
  ['Congé annuel', 'Repos', 10],
  ['Événement familial', 'Mariage de ma sœur à Labé', 2],
  ['Maladie', 'Fièvre', 1],
  ['Formation', 'Stage à Kindia', 9],
];

interface Person {
  name?: string;
  full_name?: string;
  student_profile?: { matricule: string | null };
}

export function seedLeaveRequests(school: School): void {
  const groups: [role: string, prefix: string, people: (Person & { id: number })[]][] = [
    ['Élève', '', school.list<Person>('users', { role: 'student' })],
    ['Enseignant', 'ENS', school.list<Person>('users', { role: 'teacher' })],
    ['Personnel', 'PER', school.list<Person>('staff-members')],
  ];
  const requests = Array.from({ length: 23 }, (_, n) => [n, n % 3, Math.floor(n / 3)]);
  // The first pupil has asked three times, with three outcomes.
  for (const [n, group, place] of [...requests, [30, 0, 0], [37, 0, 0]]) {
    const [requester_role, prefix, people] = groups[group];
    const person = people[place];
    const [leave_type, reason, number_of_days] = pick(LEAVES, n);
    const starts_on = day(n * 2 - 20);
    const ends_on = day(n * 2 - 21 + number_of_days);
    const status = pick(Object.keys(STATES), n % 4);
    school.create('leave-requests', {
      requester_name: person.name ?? person.full_name,
      requester_reference: prefix
        ? `${prefix}-${String(person.id).padStart(3, '0')}`
        : (person.student_profile?.matricule ?? null),
      ...(requester_role === 'Élève' && { student_user_id: person.id }),
      requester_role,
      leave_type,
      leave_date: number_of_days > 1 ? `${starts_on} - ${ends_on}` : starts_on,
      starts_on,
      ends_on,
      number_of_days,
      applied_on: day(n - 40),
      authority_name: n % 5 ? 'Elhadj Oumar Barry' : null,
      reason: n === 3 ? null : reason,
      status,
      approval_note: status === 'disapproved' ? 'Période des compositions' : null,
    });
  }
  seedPupilsLeave(school, groups[0][2].slice(40));
}

/** Leave that pupils have had this year, some of it to the last day. */
function seedPupilsLeave(school: School, pupils: readonly (Person & { id: number })[]): void {
  const leaves: [pupil: number, type: string, reason: string, days: number, ago: number][] = [
    [0, 'Maladie', 'Typhoïde, certificat joint', 7, 60],
    [0, 'Maladie', 'Convalescence', 3, 40],
    [1, 'Congé annuel', 'Voyage familial à Kankan', 4, 45],
    [2, 'Congé de maternité', 'Naissance', 10, 50],
    [3, 'Événement familial', 'Deuil dans la famille', 2, 42],
  ];
  for (const [pupil, leave_type, reason, number_of_days, ago] of leaves) {
    const { id, name, student_profile } = pupils[pupil];
    const [starts_on, ends_on] = [day(-ago), day(number_of_days - 1 - ago)];
    school.create('leave-requests', {
      requester_name: name,
      requester_reference: student_profile?.matricule ?? null,
      student_user_id: id,
      requester_role: 'Élève',
      leave_type,
      leave_date: `${starts_on} - ${ends_on}`,
      starts_on,
      ends_on,
      number_of_days,
      applied_on: starts_on,
      authority_name: 'Elhadj Oumar Barry',
      reason,
      status: 'approved',
      approval_note: null,
    });
  }
}

/** The last week. Today one person is not yet recorded and another has left the school. */
export function seedStaffAttendance(school: School): void {
  const members = school.list('staff-members');
  for (let ago = 6; ago >= 0; ago--)
    members.forEach((member, n) => {
      if (!ago && (n === 4 || !member['is_active'])) return;
      const status =
        { 1: 'late', 2: 'half_day', 6: 'absent', 9: 'holiday' }[(n + ago) % 25] ?? 'present';
      school.create('staff-attendances', {
        staff_member_id: member.id,
        attendance_date: utcDay(-ago),
        status,
        notes: status === 'late' ? 'Embouteillage à Bambeto' : null,
      });
    });
}
