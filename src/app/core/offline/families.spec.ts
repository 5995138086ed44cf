/*
 * Checks that each of three ways to enroll a child touches the families of fees, enrollments,
 * classes and students, so that their lists count as changed.
 */
import { apiUrl } from '../../../environments/environment';
import { familyOf, touchedBy } from './families';

it.each([
  ['/accounting/quick-student-enrollment'],
  ['/student-registration-drafts/4/finalize'],
  ['/students-import'],
])('a child enrolled by %s stands at the desk and in the class lists of other windows', (path) => {
  const touched = touchedBy(familyOf(apiUrl + path));
  for (const shown of [
    '/student-fees',
    '/enrollments?vadovo_class_id=3',
    '/vadovo-classes',
    '/students',
  ])
    expect(touched).toContain(familyOf(apiUrl + shown));
});
