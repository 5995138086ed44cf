import {
  StudentAttendanceSheetRow,
  toEntries,
  toMarks,
  withEntries,
} from './student-attendance.model';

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

describe('the roll of a class', () => {
  it('sends who was changed here, and who has no record as present unless somebody knows better', () => {
    const marks = toMarks([
      row(1, null),
      row(2, { status: 'excused', notes: 'Fièvre' }),
      row(3, { status: 'late', notes: 'Bus' }),
    ]);
    marks[2] = { ...marks[2], status: 'absent', origin: 'set' };
    expect(toEntries(marks)).toEqual([
      { enrollment_id: 1, status: 'present', notes: null, assumed: true },
      { enrollment_id: 3, status: 'absent', notes: 'Bus' },
    ]);
  });

  it('lays waiting marks over the sheet, pupil by pupil', () => {
    const rows = [row(1, { status: 'present', notes: 'Vu' }), row(2, null), row(3, null)];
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
    expect(toMarks(sheet.rows).map(({ status }) => status)).toEqual(['absent', 'late', 'present']);
  });
});
