/*
 * Checks the way from a stored member to form values and on to the request body. Each case lays
 * typed values over the form of a known member, or of none, and compares the whole body.
 */
import { StaffMember, staffFormValues, staffMemberRequest } from './staff-member.model';

const NOTHING = {
  email: null,
  phone: null,
  department: null,
  designation: null,
  hire_date: null,
  notes: null,
};
/**
 * The cast allows a member without full_name, which neither conversion reads.
 */
const member = (fields: Partial<StaffMember>) =>
  ({ id: 4, first_name: 'Awa', last_name: 'Bah', is_active: true, ...fields }) as StaffMember;

describe('what the staff form sends', () => {
  it.each([
    ['two names alone', {}, { first_name: ' Awa ', last_name: 'Bah ' }, NOTHING],
    ['a record without anything else', member(NOTHING), {}, NOTHING],
    ['blanks count as nothing', member({ notes: 'x' }), { notes: ' \n ', email: ' ' }, NOTHING],
    [
      'a stored text outside the lists stays, and a full timestamp is a day',
      member({ department: 'Santé', designation: 'Infirmière', hire_date: '2024-03-05T12:00:00Z' }),
      {},
      { ...NOTHING, department: 'Santé', designation: 'Infirmière', hire_date: '2024-03-05' },
    ],
    ['gone', member({}), { is_active: false }, { ...NOTHING, is_active: false }],
  ])('%s', (_name, known, typed, sent) => {
    // The cases for a new member pass {}, which has no id and so becomes null; the form then
    // starts empty and active.
    const form = staffFormValues('id' in known ? known : null);
    expect(staffMemberRequest({ ...form, ...typed })).toEqual({
      first_name: 'Awa',
      last_name: 'Bah',
      is_active: true,
      ...sent,
    });
  });
});
