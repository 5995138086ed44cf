/*
 * Checks in one scenario which mark wins when saved entries are laid over a class sheet that has
 * not caught up with them.
 */
import { StudentAttendanceSheetRow, withEntries } from './student-attendance.model';

const row = (
  enrollment_id: number,
  attendance: StudentAttendanceSheetRow['attendance'],
): StudentAttendanceSheetRow => ({
  enrollment_id,
  student_user_id: enrollment_id * 10,
  student_name: `Élève ${enrollment_id}`,
  matricule: null,
  attendance,
});

it('lays waiting marks over the sheet of a class, pupil by pupil', () => {
  const rows = [row(1, { status: 'present', notes: 'Vu' }), row(2, null), row(3, null)];
  // Pupil 1's 'absent' replaces the recorded 'present', and the later assumed 'present' does not
  // undo it. Pupil 3 has neither a record nor a mark, so the assumed one counts. Entry 99 matches
  // no row and adds none.
  const sheet = withEntries({ rows }, [
    { enrollment_id: 1, status: 'absent', notes: null },
    { enrollment_id: 2, status: 'late', notes: null },
    { enrollment_id: 99, status: 'late', notes: null },
    ...[1, 2, 3].map((enrollment_id) => ({
      enrollment_id,
      status: 'present' as const,
      notes: null,
      assumed: true,
    })),
  ]);
  expect(sheet.rows.map(({ attendance }) => attendance?.status)).toEqual([
    'absent',
    'late',
    'present',
  ]);
});
