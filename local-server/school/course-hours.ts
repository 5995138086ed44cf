import { type Call, refuse } from '../server/section.ts';
import type { Row, School } from '../server/store.ts';

export interface ClassSubject {
  vadovo_class_id: number;
  subject_id: number;
  teacher_user_id: number | null;
  weekly_hours: number | string | null;
}

export interface CourseLog {
  class_subject_id: number;
  teacher_user_id: number;
  session_date: string;
  hours: number;
  notes: string | null;
  status: 'pending' | 'validated' | 'rejected';
}

export function lineView(school: School, line: Row<ClassSubject> | undefined) {
  return {
    ...line,
    vadovo_class: school.get('vadovo-classes', line?.vadovo_class_id),
    subject: school.get('subjects', line?.subject_id),
  };
}

export function pendingLog(call: Call): Row<CourseLog> {
  const log = call.school.get<CourseLog>('teacher-course-logs', call.id) ?? refuse(404);
  if (log.status !== 'pending') refuse(422, 'Ce cours est déjà jugé.');
  return log;
}
