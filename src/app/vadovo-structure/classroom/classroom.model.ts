import {
  AcademicClassRow,
  ClassOption,
  ClassStatus,
  sharedIn,
} from '../../school-data/class-rows.model';

/** A class as a room with seats. */
interface ClassroomRow {
  id: number;
  roomNo: string;
  className: string;
  vadovoYear: string;
  usedSeats: number;
  capacity: number;
  status: ClassStatus;
}

const SMALLEST_ROOM = 20;

export function toClassroomRow(row: AcademicClassRow): ClassroomRow {
  return {
    id: row.id,
    roomNo: row.section || `R-${row.id}`,
    className: row.class,
    vadovoYear: row.vadovoYear,
    usedSeats: row.noOfStudents,
    capacity: Math.max(row.noOfStudents, SMALLEST_ROOM),
    status: row.status,
  };
}

/** Most schools have several rooms "A": the class and its year tell them apart. */
export function toRoomOptions(rows: readonly ClassroomRow[]): ClassOption[] {
  const isShared = sharedIn(rows.map(({ roomNo }) => roomNo));
  return rows.map(({ id, roomNo, className, vadovoYear }) => ({
    label: isShared(roomNo) ? `${roomNo} — ${className}, ${vadovoYear}` : roomNo,
    value: id,
  }));
}
