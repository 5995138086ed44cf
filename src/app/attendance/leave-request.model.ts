/**
 * Translates leave requests between the server's words and the screen's. `toView` turns a received
 * request into the row that the screens use, and `deletionOf` works on such rows. Both directions
 * of the status go through one table of pairs, so a new status is added there and in the two
 * unions. A word outside the table becomes pending in either direction, which is why a row also
 * keeps the status as it was received.
 */
export type LeaveStatus = 'pending' | 'approved' | 'disapproved';
export type LeaveDecision = 'Pending' | 'Approved' | 'Disapproved';

/** A leave request as the server sends it. Days and periods are shown the way it words them. */
export interface LeaveRequest {
  readonly id: number;
  readonly requester_name: string;
  readonly requester_reference?: string | null;
  readonly requester_role: string;
  readonly leave_type: string;
  readonly leave_date: string;
  readonly starts_on: string;
  readonly ends_on: string;
  readonly number_of_days: number;
  readonly applied_on: string;
  readonly authority_name?: string | null;
  readonly reason?: string | null;
  readonly status: string;
  readonly approval_note?: string | null;
}

const DECISIONS: readonly (readonly [LeaveStatus, LeaveDecision])[] = [
  ['pending', 'Pending'],
  ['approved', 'Approved'],
  ['disapproved', 'Disapproved'],
];

export const toDisplayStatus = (status: string): LeaveDecision =>
  DECISIONS.find(([word]) => word === status)?.[1] ?? 'Pending';

export const toApiStatus = (decision: string): LeaveStatus =>
  DECISIONS.find(([, word]) => word === decision)?.[0] ?? 'pending';

/**
 * Inferred from `toView`, so a field added to its result becomes part of the row type without a
 * second declaration.
 */
export type LeaveRequestRow = ReturnType<typeof toView>;

export function toView(request: LeaveRequest) {
  const { id, requester_name: name, requester_reference: reference } = request;
  // `submittedBy` tests for truth and `requesterReference` for null: with id 7, a reference of ''
  // gives the bare name and '', while null gives the bare name and '7'.
  return {
    id,
    submittedBy: reference ? `${name} (${reference})` : name,
    requesterReference: reference ?? String(id),
    leaveType: request.leave_type,
    role: request.requester_role,
    leaveDate: request.leave_date,
    noOfDays: String(request.number_of_days),
    appliedOn: request.applied_on,
    authority: request.authority_name ?? '',
    status: toDisplayStatus(request.status),
    reason: request.reason,
    approvalNote: request.approval_note,
    rawStatus: request.status,
  };
}

/** What a deletion takes, and how its question names it. */
export interface LeaveDeletion {
  readonly ids: readonly number[];
  readonly what: string;
}

/** The marked rows of the shown page go; without any, the opened request. */
export function deletionOf(
  opened: LeaveRequestRow,
  marked: readonly LeaveRequestRow[],
): LeaveDeletion {
  // The two sources are never mixed: with 7 opened and 8 and 9 marked, the ids are 8 and 9.
  return marked.length
    ? {
        ids: marked.map((row) => row.id),
        what: marked.map((row) => row.submittedBy).join(', '),
      }
    : { ids: [opened.id], what: opened.submittedBy };
}
