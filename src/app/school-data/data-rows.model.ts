/** How the records of the registers become the rows that their lists show. */

export type Fields = Readonly<Record<string, unknown>>;

/**
 * Null and undefined become an empty string, while 0 and false are kept as '0' and 'false'.
 */
const text = (value: unknown) => String(value ?? '');
/**
 * Only a real `true` counts as active; 1, 'true' or a missing field give 'Inactive'.
 */
const activity = (record: Fields) => (record['is_active'] === true ? 'Active' : 'Inactive');

/**
 * `id` is the number and `ids` the same value as text: a record with id 3 gives 3 and '3', one
 * without an id gives 0 and ''.
 */
export const toSport = (record: Fields) => ({
  isSelected: false,
  id: Number(record['id'] ?? 0),
  ids: text(record['id']),
  name: text(record['name']),
  coach: text(record['coach']),
  startedYear: text(record['started_year']),
  status: activity(record),
  img: '',
});

/**
 * An id that comes as text is turned into a number, '8' into 8. The empty columns and `sNo` don't
 * come from the record.
 */
export const toPlayer = (record: Fields) => ({
  sNo: 0,
  isSelected: false,
  id: Number(record['id']),
  name: text(record['name']),
  sports: text(record['sport_name']),
  coachName: text(record['coach']),
  dateofJoin: text(record['date_of_join']),
  year: '',
  designation: '',
  department: '',
  img: '',
  img2: '',
});

export const toDepartment = (record: Fields) => ({
  isSelected: false,
  ids: text(record['id']),
  department: text(record['name']),
  status: activity(record),
});

export const toDesignation = (record: Fields) => ({
  isSelected: false,
  ids: text(record['id']),
  designation: text(record['name']),
  status: activity(record),
});

/**
 * A request without a number of days counts as 0 days.
 */
export const toLeave = (record: Fields) => ({
  isSelected: false,
  id: Number(record['id']),
  status: text(record['status']),
  leaveType: text(record['leave_type']),
  requesterName: text(record['requester_name']),
  requesterRole: text(record['requester_role']),
  startsOn: text(record['starts_on']),
  endsOn: text(record['ends_on']),
  numberOfDays: Number(record['number_of_days'] ?? 0),
});

export const toStaffSheet = (record: Fields) => {
  // Somebody with no attendance recorded yet has null here; the empty object lets the status and
  // notes below come out as empty strings.
  const recorded = (record['attendance'] ?? {}) as Fields;
  // Shown with a capital first letter, 'present' as 'Present'; 'half_day' is set apart because
  // that rule would give 'Half_day'. An empty status stays empty.
  const status = text(recorded['status']);
  return {
    isSelected: false,
    key: text(Number(record['staff_member_id'])),
    ids: Number(record['staff_member_id']),
    name: text(record['staff_name']),
    department: text(record['department']),
    designation: text(record['designation']),
    attendance:
      status === 'half_day' ? 'Halfday' : status.charAt(0).toUpperCase() + status.slice(1),
    notes: text(recorded['notes']),
    img: '',
  };
};

/** The same list takes leave requests, whose fields bear other names. */
export const toAcademic = (record: Fields, index: number) =>
  ({
    ...record,
    key: index + 1,
    id: record['id'] ?? record['ids'] ?? index + 1,
    role: record['role'] ?? record['requester_role'] ?? 'Student',
    reason: record['reason'] ?? record['leave_type'] ?? 'N/A',
    createdDate: record['createdDate'] ?? record['created_at'] ?? record['applied_on'] ?? '',
    is_active: record['is_active'] ?? record['status'] === 'Active',
    status: record['status'] ?? activity(record),
  }) as AcademicRow;

/**
 * These types follow from the mappers, so a column added to or renamed in a mapper changes its row
 * type too.
 */
export type SportRow = ReturnType<typeof toSport>;
export type PlayerRow = ReturnType<typeof toPlayer>;
export type DepartmentRow = ReturnType<typeof toDepartment>;
export type DesignationRow = ReturnType<typeof toDesignation>;
export type LeaveListRow = ReturnType<typeof toLeave>;
export type StaffSheetRow = ReturnType<typeof toStaffSheet>;

/**
 * `toAcademic` casts to this shape without checking it, and its rows also keep the record's other
 * fields. Without `is_active`, a record is active only if its status is exactly 'Active'.
 */
export interface AcademicRow {
  readonly key: number;
  readonly id: number;
  readonly role: string;
  readonly reason: string;
  readonly createdDate: string;
  readonly is_active: boolean;
  readonly status: string;
}
