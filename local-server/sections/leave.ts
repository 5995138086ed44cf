import { ADMINISTRATION, LEADERS, OFFICE } from '../school/accounts.ts';
import { type Call, type Handler, refuse, type Section } from '../server/section.ts';
import { day, pick } from '../seed/seed.ts';
import type { School } from '../server/store.ts';
import { utcDay } from './student-attendance.ts';

interface StaffMember {
  first_name: string;
  last_name: string;
  department: string;
  designation: string;
}

interface StaffRecord {
  staff_member_id: number;
  attendance_date: string;
  status: string;
  notes: string | null;
}

export interface LeaveRequest {
  requester_name: string;
  requester_reference: string | null;
  /** Of a pupil's request: some pupils have no registration number. */
  student_user_id?: number;
  leave_type: string;
  starts_on: string;
  ends_on: string;
  number_of_days: number;
  applied_on: string;
  reason: string | null;
  status: string;
}

const STATES = ['pending', 'approved', 'disapproved'];

const dailySheet: Handler = ({ school, query, body, only }) => {
  only(ADMINISTRATION);
  const attendance_date = body['attendance_date'] || query['attendance_date'] || utcDay();
  const records = school.list<StaffRecord>('staff-attendances', { attendance_date });
  return {
    data: school.list<StaffMember>('staff-members', { is_active: true }).map((member) => {
      const record = records.find(({ staff_member_id }) => staff_member_id === member.id);
      return {
        staff_member_id: member.id,
        staff_name: `${member.first_name} ${member.last_name}`,
        department: member.department,
        designation: member.designation,
        attendance: record ? { status: record.status, notes: record.notes } : null,
      };
    }),
  };
};

const leaveRequest = ({ school, id }: Call) =>
  school.get('leave-requests', id) ?? refuse(404, "Cette demande n'existe pas.");

export default {
  resources: {
    holidays: { write: LEADERS, required: ['holidayTitle', 'date'] },
    'academic-reasons': {
      write: LEADERS,
      required: ['role', 'reason'],
      save: (fields, { school }, before) => {
        const { role, reason } = fields;
        const same = school.find('academic-reasons', { role, reason });
        if (same && same.id !== before?.id) refuse(422, 'Ce motif existe déjà pour ce rôle.');
        return fields;
      },
    },
  },

  seed(school) {
    seedReasons(school);
    seedHolidays(school);
    if (school.record?.type === 'revision_group') return;
    seedLeaveRequests(school);
    seedStaffAttendance(school);
  },

  routes(api) {
    api.post('/staff-attendances/daily-sheet', dailySheet);
    api.get('/staff-attendances/daily-sheet', dailySheet);

    api.get('/staff-attendances', ({ school, query, only }) => {
      only(ADMINISTRATION);
      const { attendance_date } = query;
      const records = school.list<StaffRecord>(
        'staff-attendances',
        attendance_date ? { attendance_date } : {},
      );
      const members = new Map(school.list('staff-members').map((member) => [member.id, member]));
      return {
        data: records.map((record) => ({
          ...record,
          staff_member: members.get(record.staff_member_id) ?? null,
        })),
        totalData: records.length,
      };
    });

    api.get('/leave-requests', ({ school, query, only }) => {
      only(ADMINISTRATION);
      const exact = ['leave_type', 'requester_role', 'leave_date', 'status'];
      const where = Object.fromEntries(
        exact.filter((name) => query[name]).map((name) => [name, query[name]]),
      );
      const wanted = query['search']?.trim().toLowerCase() ?? '';
      const data = school
        .list<LeaveRequest>('leave-requests', where)
        .filter(({ requester_name, requester_reference, leave_type, reason }) =>
          [requester_name, requester_reference, leave_type, reason].some((text) =>
            (text ?? '').toLowerCase().includes(wanted),
          ),
        );
      return { data, totalData: data.length };
    });

    api.patch('/leave-requests/:id', (call) => {
      call.only(OFFICE);
      const { id } = leaveRequest(call);
      const { status, approval_note = null } = call.body;
      if (!STATES.includes(String(status))) refuse(422, "Ce statut n'existe pas.");
      return { data: call.school.change('leave-requests', id, { status, approval_note }) };
    });

    api.delete('/leave-requests/bulk-delete', (call) => {
      call.only(OFFICE);
      for (const id of (call.body['ids'] ?? []) as number[])
        call.school.remove('leave-requests', leaveRequest({ ...call, id }).id);
      return { message: 'Supprimé.' };
    });

    api.delete('/leave-requests/:id', (call) => {
      call.only(OFFICE);
      call.school.remove('leave-requests', leaveRequest(call).id);
      return { message: 'Supprimé.' };
    });
  },
} satisfies Section;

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

function seedReasons(school: School): void {
  for (const [role, reasons] of Object.entries(REASONS))
    reasons.forEach((reason, n) =>
      school.create('academic-reasons', { role, reason, is_active: n !== 6 }),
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

function seedHolidays(school: School): void {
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

function seedLeaveRequests(school: School): void {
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
    const status = pick(STATES, n % 4);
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
function seedStaffAttendance(school: School): void {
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
