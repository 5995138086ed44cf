import { OFFICE, STAFF } from '../accounts.ts';
import type { Call, Section } from '../section.ts';

/** User ids of the pupils whose records the caller may see as their own: themselves or their children. */
export function childrenOf({ user, school }: Call): number[] {
  if (user.role === 'student') return [user.id];
  return school
    .list<{ student_user_id: number }>('parent-links', { parent_user_id: user.id })
    .map((link) => link.student_user_id);
}

export default {
  resources: {
    students: {
      read: STAFF,
      from: { resource: 'users', where: { role: 'student' } },
      view: (student, school) => ({
        ...student,
        enrollments: school
          .list('enrollments', { user_id: student.id })
          .reverse()
          .map((enrollment) => ({
            ...enrollment,
            vadovo_class: school.get('vadovo-classes', enrollment['vadovo_class_id']),
          })),
      }),
    },
    parents: {
      read: [...OFFICE, 'super_admin'],
      from: { resource: 'users', where: { role: 'parent' } },
      view: (parent, school) => ({
        ...parent,
        students: school
          .list('parent-links', { parent_user_id: parent.id })
          .map(({ student_user_id, relationship }) => {
            const student = school.get('users', student_user_id);
            return {
              id: student_user_id,
              name: student?.['name'],
              relationship,
              profile: student?.['student_profile'],
            };
          }),
      }),
    },
  },
} satisfies Section;
