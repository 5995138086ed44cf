import { vadovoClassLabel } from '../school-data/academic.model';
import { Francs } from '../ui/money';

/** A pupil's account. The first enrolment is the one of the running year. */
export interface Student {
  id: number;
  name: string;
  email: string;
  role: string;
  vadovo_id: number;
  avatar_url?: string | null;
  student_profile?: StudentProfile | null;
  enrollments?: StudentEnrollment[];
}

interface NamedClass {
  id?: number;
  name: string;
  code?: string | null;
}

interface StudentEnrollment {
  vadovo_class_id: number;
  vadovo_year_id?: number;
  vadovo_class?: NamedClass | null;
}

type ProfileText =
  | 'matricule'
  | 'first_name'
  | 'last_name'
  | 'gender'
  | 'birth_date'
  | 'birth_place'
  | 'nationality'
  | 'address_line'
  | 'city'
  | 'neighborhood'
  | 'country'
  | 'student_phone'
  | 'student_contact_email'
  | 'father_name'
  | 'father_phone'
  | 'father_profession'
  | 'mother_name'
  | 'mother_phone'
  | 'mother_profession'
  | 'guardian_name'
  | 'guardian_phone'
  | 'guardian_relationship'
  | 'emergency_contact'
  | 'previous_vadovo'
  | 'last_diploma'
  | 'blood_group'
  | 'allergies'
  | 'specific_illnesses'
  | 'handicap'
  | 'payment_method'
  | 'payment_status'
  | 'registration_date'
  | 'receipt_reference'
  | 'photo_url'
  | 'birth_certificate_path'
  | 'identity_document_photo_path'
  | 'vadovo_certificate_path'
  | 'previous_report_card_path'
  | 'photo_path';

/** The admission file. The fee is the amount as typed, not in hundredths. */
export interface StudentProfile extends Partial<Record<ProfileText, string | null>> {
  requested_vadovo_year_id?: number | null;
  requested_vadovo_class_id?: number | null;
  requested_vadovo_class?: NamedClass | null;
  registration_fee_amount?: Francs | string | null;
}

/** The fields that are corrected after the admission. */
export type StudentChanges = Record<
  'name' | 'email' | 'first_name' | 'last_name' | 'student_phone' | 'registration_date',
  string
>;

/** The account bears the name of the file. */
export function withChanges(student: Student, changes: Partial<StudentChanges>): Student {
  const { name = student.name, email = student.email, ...file } = changes;
  return { ...student, name, email, student_profile: { ...student.student_profile, ...file } };
}

/** Each document of a pupil's file, with the profile field that holds its stored path. */
export const STUDENT_DOCUMENT_FIELDS = {
  birth_certificate: 'birth_certificate_path',
  identity_document_photo: 'identity_document_photo_path',
  vadovo_certificate: 'vadovo_certificate_path',
  previous_report_card: 'previous_report_card_path',
  student_photo: 'photo_path',
} as const satisfies Record<string, ProfileText>;

export type StudentDocumentType = keyof typeof STUDENT_DOCUMENT_FIELDS;
export type StudentDocumentFiles = Partial<Record<StudentDocumentType, File | null>>;

/** An address that opens a document without a session until it expires. */
export interface StudentDocumentLink {
  url: string;
  expires_at: string;
}

/** The server's verdict on one line of an imported file; the status "erreur" marks a refused one. */
export interface StudentImportResult {
  line: number;
  matricule?: string | null;
  enrollment?: string | null;
  status: string;
  message?: string | null;
  /** As the pupil's file has it, or as the line was written. */
  student_name?: string | null;
}

type Names = Pick<StudentProfile, 'first_name' | 'last_name'>;

interface NamedStudent {
  name?: string | null;
  email?: string | null;
  student_profile?: Names | null;
  /** Where the pupil is read as a parent's child. */
  profile?: Names | null;
}

/** The name of a pupil on every page and paper: the file's, which the school corrects, else the account's. */
export function resolveStudentDisplayName(
  student: NamedStudent | null | undefined,
  fallback = 'Élève',
): string {
  return (
    profileName(student?.student_profile ?? student?.profile) ||
    student?.name?.trim() ||
    student?.email ||
    fallback
  );
}

/** First and last name of a file, whichever are there; empty when both are blank. */
export function profileName(profile: Names | null | undefined): string {
  return `${profile?.first_name ?? ''} ${profile?.last_name ?? ''}`.trim();
}

export function studentClassName(student: Student): string | null {
  const group =
    student.enrollments?.[0]?.vadovo_class ?? student.student_profile?.requested_vadovo_class;
  return group ? vadovoClassLabel(group) : null;
}

/** The pupil's classes, one of each year, the present one first; else the requested one. */
export function studentClassIds({
  enrollments = [],
  student_profile,
}: Pick<Student, 'enrollments' | 'student_profile'>): readonly number[] {
  if (enrollments.length) return enrollments.map(({ vadovo_class_id }) => vadovo_class_id);
  const requested = student_profile?.requested_vadovo_class_id;
  return requested ? [requested] : [];
}

export function studentPicture(student: Student): string | null {
  return student.student_profile?.photo_url || student.avatar_url || null;
}
