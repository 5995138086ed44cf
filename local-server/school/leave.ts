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

/** Each state as a refusal names it. */
export const STATES: Readonly<Record<string, string>> = {
  pending: 'en attente',
  approved: 'acceptée',
  disapproved: 'refusée',
};
