/*
 * Connects the teachers' service to the shared people overview and describes the button that adds
 * a teacher. `teacherOverview` calls `inject`, so it must run in an injection context, such as a
 * component's field initializer.
 */
import { inject } from '@angular/core';
import { routes } from '../core/route-names';
import { filterRows } from '../ui/list-rows';
import { peopleOverview } from '../ui/people-overview';
import { Teacher } from '../school-data/teacher.model';
import { TeachersService } from '../school-data/teachers.service';

/** The school's teachers, for the table and the cards. */
export function teacherOverview() {
  const api = inject(TeachersService);
  return peopleOverview(() => api.list(), findTeachers);
}

const findTeachers = (teachers: readonly Teacher[], search: string) =>
  filterRows(teachers, search, ({ name, email, id }) => [name, email, id]);

export const ADD_TEACHER = {
  text: 'peoples.teachersList.addTeacher',
  link: routes.addTeacher,
  icon: 'ti-plus',
  isMain: true,
};
