/*
 * Keeps the records of who is away: the daily attendance sheet of the staff, the leave requests,
 * and the lists of holidays and reasons. The sheet joins active staff with the records of one day,
 * so people not yet marked appear too. Leave requests are listed with a search, decided on and
 * removed here. The administration reads and the office decides, while leaders maintain the two
 * lists.
 */
import { ADMINISTRATION, LEADERS, OFFICE } from '../school/accounts.ts';
import { onRollOf } from '../school/attendance.ts';
import { day, utcDay } from '../school/dates.ts';
import { type LeaveRequest, STATES } from '../school/leave.ts';
import { type Call, type Handler, refuse, type Section } from '../server/section.ts';

interface StaffMember {
  first_name: string;
  last_name: string;
  department: string;
  designation: string;
  hire_date?: string | null;
  created_at: string;
}

interface StaffRecord {
  staff_member_id: number;
  attendance_date: string;
  status: string;
  notes: string | null;
}

/**
 * One handler serves both GET and POST, so the day may come from the body or the query, and is
 * today in UTC when neither gives it.
 */
const dailySheet: Handler = ({ school, query, body, only }) => {
  only(ADMINISTRATION);
  const attendance_date = body['attendance_date'] || query['attendance_date'] || utcDay();
  const records = school.list<StaffRecord>('staff-attendances', { attendance_date });
  const members = school.list<StaffMember>('staff-members', { is_active: true }).map((member) => ({
    ...member,
    record: records.find((one) => one.staff_member_id === member.id),
  }));
  // The roll is judged by the date of hiring, or by the creation of the row when that date is
  // missing or empty.
  const there = onRollOf(
    String(attendance_date),
    members,
    ({ hire_date, created_at }) => hire_date || created_at,
  );
  return {
    data: members.flatMap((member) => {
      const { record } = member;
      // Someone off the roll that day still appears if a record exists, so no mark is hidden.
      // `includes` compares by identity, so `there` must hold the very objects of `members`.
      if (!record && !there.includes(member)) return [];
      // A null `attendance` means that nobody has marked this person yet.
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
  school.get<LeaveRequest>('leave-requests', id) ?? refuse(404, "Cette demande n'existe pas.");

export default {
  resources: {
    holidays: { write: LEADERS, required: ['holidayTitle', 'date'] },
    'academic-reasons': {
      write: LEADERS,
      required: ['role', 'reason'],
      save: (fields, { school }, before) => {
        const { role, reason } = fields;
        const same = school.find('academic-reasons', { role, reason });
        // The row being edited may match itself; without that exception, saving it unchanged would
        // be refused.
        if (same && same.id !== before?.id) refuse(422, 'Ce motif existe déjà pour ce rôle.');
        // The creation date is added to new reasons only, and a date among the fields wins over
        // it.
        return before ? fields : { createdDate: day(0), ...fields };
      },
    },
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
      // Inactive members are included, unlike on the daily sheet, so older records keep their
      // person.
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
      // Only these names filter by equality, and those absent or empty in the query are dropped
      // rather than compared.
      const exact = ['leave_type', 'requester_role', 'leave_date', 'status'];
      const where = Object.fromEntries(
        exact.filter((name) => query[name]).map((name) => [name, query[name]]),
      );
      // Without a search the text is empty, which every text contains, so all requests stay.
      const wanted = query['search']?.trim().toLowerCase() ?? '';
      // The current name is put in before the filter, so a search finds a pupil by the corrected
      // name, not the one stored with the request.
      const data = school
        .list<LeaveRequest>('leave-requests', where)
        .map((request) => ({
          ...request,
          // A pupil's name may have been corrected since.
          requester_name:
            school.get<{ name: string }>('users', request.student_user_id)?.name ??
            request.requester_name,
        }))
        .filter(({ requester_name, requester_reference, leave_type, reason }) =>
          [requester_name, requester_reference, leave_type, reason].some((text) =>
            (text ?? '').toLowerCase().includes(wanted),
          ),
        );
      return { data, totalData: data.length };
    });

    api.patch('/leave-requests/:id', (call) => {
      call.only(OFFICE);
      const request = leaveRequest(call);
      // Worded from the stored status, not the one asked for, so the message tells where the
      // request stands now.
      const state = `Cette demande est maintenant ${STATES[request.status]}.`;
      call.refuseUnseen('status', request.status, state);
      // Without a status the present one is kept, which lets a note be changed alone.
      const { status = request.status, approval_note } = call.body;
      if (!(String(status) in STATES)) refuse(422, "Ce statut n'existe pas.");
      // A note that isn't sent is left untouched, while null or an empty text is written.
      const decision = { status, ...(approval_note !== undefined && { approval_note }) };
      return { data: call.school.change('leave-requests', request.id, decision) };
    });

    // Declared before the route with `:id`, as a router that matches in order would otherwise take
    // `bulk-delete` for an id.
    api.delete('/leave-requests/bulk-delete', (call) => {
      call.only(OFFICE);
      // Each id is looked up as if it had come in the path, so an unknown one is refused. No list
      // means nothing to remove.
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
