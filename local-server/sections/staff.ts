/*
 * Declares the staff members, departments and designations as resources that the administration
 * reads and the office writes. The two lists of names share `register`, while staff members have
 * checks of their own.
 */
import { ADMINISTRATION, isEmail, OFFICE } from '../school/accounts.ts';
import { isEmpty, refuse, refuseWith, type Resource, type Section } from '../server/section.ts';

/** A list of names, each once. */
const register = (resource: string, taken: string): Resource => ({
  read: ADMINISTRATION,
  write: OFFICE,
  required: ['name'],
  save: (fields, { school }, before) => {
    const wanted = String(fields['name']).trim().toLowerCase();
    // The row being saved is passed over, or it couldn't be saved again under its own name. Case
    // and outer spaces of the wanted name don't matter: ' Sciences ' clashes with 'sciences'.
    const same = school
      .list<{ name: string }>(resource)
      .find(({ id, name }) => id !== before?.id && name.toLowerCase() === wanted);
    if (same) refuse(422, taken, { name: [taken] });
    return fields;
  },
});

export default {
  resources: {
    'staff-members': {
      read: ADMINISTRATION,
      write: OFFICE,
      // Attendance goes with the member, or records would be left that point to nobody.
      remove: ({ id }, { school }) =>
        school.removeAll('staff-attendances', { staff_member_id: id }),
      save: (fields) => {
        const { first_name, last_name, email } = fields;
        // Errors are gathered before refusing, so the form can show them all at once.
        const errors: Record<string, string[]> = {};
        if (isEmpty(first_name)) errors['first_name'] = ['Le prénom est obligatoire.'];
        if (isEmpty(last_name)) errors['last_name'] = ['Le nom est obligatoire.'];
        if (!isEmpty(email) && !isEmail(email))
          errors['email'] = ["L'adresse e-mail n'est pas valide."];
        refuseWith(errors);
        // Worked out at each save and placed after the spread, so a `full_name` that was sent in
        // is overwritten.
        return { ...fields, full_name: `${String(first_name)} ${String(last_name)}` };
      },
    },
    departments: register('departments', 'Ce département existe déjà.'),
    designations: register('designations', 'Cette désignation existe déjà.'),
  },
} satisfies Section;
