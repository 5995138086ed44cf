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
  it('sends back every pupil as recorded, and present without a record', () => {
    const marks = toMarks([
      row(1, null),
      row(2, { status: 'excused', notes: 'Fièvre' }),
      row(3, { status: 'late', notes: null }),
    ]);
    expect(toEntries(marks)).toEqual([
      { enrollment_id: 1, status: 'present', notes: null },
      { enrollment_id: 2, status: 'excused', notes: 'Fièvre' },
      { enrollment_id: 3, status: 'late', notes: null },
    ]);
  });

  it('lays waiting marks over the sheet, pupil by pupil', () => {
    const rows = [
      row(1, { status: 'present', notes: 'Vu' }),
      row(2, { status: 'absent', notes: null }),
    ];
    const sheet = withEntries({ rows }, [
      { enrollment_id: 1, status: 'absent', notes: null },
      { enrollment_id: 99, status: 'late', notes: null },
    ]);
    expect(toEntries(toMarks(sheet.rows))).toEqual([
      { enrollment_id: 1, status: 'absent', notes: null },
      { enrollment_id: 2, status: 'absent', notes: null },
    ]);
  });
});
