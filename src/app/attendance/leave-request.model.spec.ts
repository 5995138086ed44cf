/*
 * Pins down how a leave request is turned into a row and how a deletion picks its rows. One base
 * request is spread into variants, so each case states just the fields it is about. The tables
 * concentrate on the edges: unknown status words, and references that are empty, null or
 * undefined.
 */
import {
  deletionOf,
  LeaveRequest,
  toApiStatus,
  toDisplayStatus,
  toView,
} from './leave-request.model';

const request: LeaveRequest = {
  id: 7,
  requester_name: 'Mariama Bah',
  requester_reference: 'GSF-0007',
  requester_role: 'Élève',
  leave_type: 'Maladie',
  leave_date: '2026-03-02',
  starts_on: '2026-03-02',
  ends_on: '2026-03-02',
  number_of_days: 1,
  applied_on: '2026-03-01',
  status: 'pending',
};

describe('leave requests', () => {
  // The last case does not round-trip: 'cancelled' has no pair of its own, so it is shown as
  // 'Pending' and would be sent as 'pending'.
  it.each([
    ['approved', 'Approved', 'approved'],
    ['disapproved', 'Disapproved', 'disapproved'],
    ['pending', 'Pending', 'pending'],
    ['cancelled', 'Pending', 'pending'],
  ])('shows %s as %s and sends it as %s', (received, shown, sent) => {
    expect(toDisplayStatus(received)).toBe(shown);
    expect(toApiStatus(shown)).toBe(sent);
  });

  // An empty reference and an absent one differ: '' stays '', while null and undefined fall back
  // to the id, '7'. None of the three adds brackets to the name.
  it.each([
    ['GSF-0007', 'Mariama Bah (GSF-0007)', 'GSF-0007'],
    ['', 'Mariama Bah', ''],
    [null, 'Mariama Bah', '7'],
    [undefined, 'Mariama Bah', '7'],
  ])('names who asks, with the reference %s', (requester_reference, submittedBy, reference) => {
    const row = toView({ ...request, requester_reference });
    expect(row).toMatchObject({ submittedBy, requesterReference: reference, authority: '' });
  });

  it('deletes the marked rows, and the opened one only when none is marked', () => {
    const [opened, ...marked] = [7, 8, 9].map((id) =>
      toView({ ...request, id, requester_reference: `GSF-${id}` }),
    );
    expect(deletionOf(opened, [])).toEqual({ ids: [7], what: 'Mariama Bah (GSF-7)' });
    expect(deletionOf(opened, marked)).toEqual({
      ids: [8, 9],
      what: 'Mariama Bah (GSF-8), Mariama Bah (GSF-9)',
    });
    // A single marked row still takes precedence over the opened one.
    expect(deletionOf(opened, marked.slice(1)).ids).toEqual([9]);
  });
});
