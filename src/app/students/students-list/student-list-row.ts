/*
 * Flattens a pupil and the optional profile into one read-only row for the list, with display
 * fallbacks already applied. Names, classes and pictures are resolved by the helpers of the
 * student model.
 */
import {
  Student,
  studentClassIds,
  studentClassName,
  resolveStudentDisplayName,
  studentPicture,
} from '../student.model';

export interface StudentListRow {
  readonly id: number;
  readonly AdmissionNo: string;
  readonly RollNo: string;
  readonly name: string;
  readonly class: string;
  /** Of that class. */
  readonly yearId?: number;
  readonly classIds: readonly number[];
  readonly gender: string;
  readonly DateofJoin: string;
  readonly DOB: string;
  readonly imgSrc: string | null;
  readonly email: string;
}

/**
 * Keys must be lower case, because toRow trims and lowercases before looking up: ' FEMALE '
 * becomes 'female' and gives 'Féminin', while 'M' becomes 'm', finds nothing and shows '-'.
 */
const GENDERS: Readonly<Record<string, string>> = {
  female: 'Féminin',
  feminin: 'Féminin',
  féminin: 'Féminin',
  male: 'Masculin',
  masculin: 'Masculin',
};

/**
 * Using || rather than ?? makes an empty text show '-' just as null does.
 */
export function toRow(student: Student): StudentListRow {
  const profile = student.student_profile;
  const matricule = profile?.matricule || '-';
  return {
    id: student.id,
    AdmissionNo: matricule,
    RollNo: matricule,
    name: resolveStudentDisplayName(student),
    class: studentClassName(student) || '-',
    yearId: student.enrollments?.[0]?.vadovo_year_id,
    classIds: studentClassIds(student),
    gender: GENDERS[profile?.gender?.trim().toLowerCase() ?? ''] ?? '-',
    DateofJoin: profile?.registration_date || '-',
    DOB: profile?.birth_date || '-',
    imgSrc: studentPicture(student),
    email: student.email,
  };
}
