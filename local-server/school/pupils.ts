import { type Call, isEmpty, refuse, type Upload } from '../server/section.ts';
import type { Fields, Row, School, Store } from '../server/store.ts';
import { createAccount, type User } from './accounts.ts';
import { day } from './dates.ts';
import { feeLines } from './fees.ts';
import { keepFinishedTerms } from './finished-terms.ts';
import { refuseIfHeld } from './holds.ts';
import { type Enrollment, enrollmentsOf, type SchoolClass, stayIn } from './pupil-classes.ts';
import { runningYear } from './years.ts';

export interface Pupil extends User {
  created_at?: string;
  student_profile?: Fields | null;
}

/** The profile field that records each document of a pupil's file. */
export const DOCUMENT_FIELDS: Readonly<Record<string, string>> = {
  birth_certificate: 'birth_certificate_path',
  identity_document_photo: 'identity_document_photo_path',
  vadovo_certificate: 'vadovo_certificate_path',
  previous_report_card: 'previous_report_card_path',
  student_photo: 'photo_path',
};

export function findPupil(school: School, id: unknown): Row<Pupil> {
  return (
    school.find<Pupil>('users', { id: Number(id) || 0, role: 'student' }) ??
    refuse(404, 'Élève introuvable.')
  );
}

/** The account bears the name of the file as soon as there is one: `name` is the pupil's only name. */
export const nameInFile = ({ first_name, last_name }: Fields) =>
  `${first_name ?? ''} ${last_name ?? ''}`.trim();

/** The pupil as the screens read them, the running year's enrolment first. */
export function pupilView(pupil: Row<Pupil>, school: School) {
  const profile = pupil.student_profile;
  const enrollments = enrollmentsOf(school, pupil.id).map((line) => ({
    ...line,
    vadovo_class: school.get<SchoolClass>('vadovo-classes', line.vadovo_class_id) ?? null,
  }));
  const requested = profile?.['requested_vadovo_class_id'];
  return {
    ...pupil,
    student_profile:
      profile &&
      ({
        ...profile,
        requested_vadovo_class: requested ? school.get('vadovo-classes', requested) : null,
      } as Fields),
    enrollments,
  };
}

/** A new account with its file and a matricule. `enrol` in class-fees.ts gives it a class. */
export function admit(
  school: School,
  account: { email: string; password: Parameters<typeof createAccount>[2] },
  profile: Fields,
): Row<Pupil> {
  if (String(profile['birth_date'] ?? '') > day()) {
    const reason = 'La date de naissance est encore à venir.';
    refuse(422, reason, { birth_date: [reason] });
  }
  return createAccount(
    school,
    {
      name: nameInFile(profile),
      email: account.email,
      role: 'student',
      student_profile:
        'matricule' in profile ? profile : { matricule: nextMatricule(school), ...profile },
    },
    account.password,
  );
}

/** Without any fees: `enrol` charges them too. Who had left this class has their marks again. */
export function enrollIn(school: School, user_id: number, classId: unknown): void {
  const schoolClass = school.get<SchoolClass>('vadovo-classes', classId);
  if (!schoolClass) return;
  const { id: vadovo_class_id, vadovo_year_id } = schoolClass;
  const place = { user_id, vadovo_class_id, vadovo_year_id };
  keepFinishedTerms(school);
  const isBack = school.find('enrollments', { user_id, vadovo_year_id });
  const fields = isBack ? { enrolled_on: day(), back_on: day() } : { enrolled_on: day() };
  school.put('enrollments', place, { status: 'active', ...fields });
}

export const plain = (text: string) =>
  text.normalize('NFD').replace(/\p{M}/gu, '').trim().toLowerCase();

/** The pupils of this name and birthday. */
function namesakes(school: School, person: Fields): Row<Pupil>[] {
  const key = (file: Fields) =>
    plain([file['first_name'], file['last_name'], file['birth_date']].join(' '));
  if (isEmpty(person['birth_date'])) return [];
  return school
    .list<Pupil>('users', { role: 'student' })
    .filter(({ student_profile: file }) => file && key(file) === key(person));
}

/** The pupil who is this child. Another number means another one of that name and birthday. */
export function findPerson(school: School, person: Fields): Row<Pupil> | undefined {
  const { matricule } = person;
  return namesakes(school, person).find(
    ({ student_profile: file }) =>
      isEmpty(matricule) || isEmpty(file?.['matricule']) || file?.['matricule'] === matricule,
  );
}

/**
 * A child is entered once. The refusal names the `pupil`: one who has `left`, or is not in a class of
 * that year yet, comes back by re-enrolment. Sent again with `is_namesake`, it is another child.
 */
export function refuseKnownPupil({ school, body }: Call): void {
  const known = findPerson(school, body);
  if (!known || String(body['is_namesake']) === 'true') return;
  const { id, name } = known;
  const year = Number(body['requested_vadovo_year_id']) || runningYear(school)?.id;
  const left = !stayIn(school, id, year) && !!school.find('enrollments', { user_id: id });
  const paid_cents = feeLines(school, { student_user_id: id })
    .filter(({ vadovo_fee }) => vadovo_fee.vadovo_year_id === year)
    .reduce((sum, line) => sum + line.paid_cents, 0);
  const message = left
    ? `${name} a déjà un dossier dans l'école : une réinscription suffit.`
    : `${name} est déjà inscrit(e).`;
  refuse(422, message, undefined, { pupil: { id, name, left, paid_cents } });
}

/** "GSF-0042": the school's initials, and the number after its highest. */
export function nextMatricule(school: School): string {
  const prefix = `${initials(school.record?.name ?? '')}-`;
  let highest = 0;
  for (const { student_profile } of school.list<Pupil>('users', { role: 'student' })) {
    const matricule = String(student_profile?.['matricule'] ?? '');
    const number = Number(matricule.startsWith(prefix) && matricule.slice(prefix.length));
    if (number > highest) highest = number;
  }
  return prefix + String(highest + 1).padStart(4, '0');
}

/** At most three, without the small words: "Groupe scolaire Les Flamboyants" is GSF. */
export function initials(name: string): string {
  const words = name
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .toUpperCase()
    .split(/[^A-Z0-9]+/)
    .filter((word) => word && !/^(LES?|LA|L|DES?|DU|D|ET|A|AUX?|EN)$/.test(word));
  return (
    words
      .map(([first]) => first)
      .join('')
      .slice(0, 3) || 'E'
  );
}

const DOCUMENT_TYPES = ['application/pdf', 'image/png', 'image/jpeg', 'image/webp'];

export function checkDocument(file: Upload, megabytes: number): string | null {
  if (file.bytes.length > megabytes * 1024 * 1024)
    return `Le fichier « ${file.name} » dépasse ${megabytes} Mo.`;
  if (!DOCUMENT_TYPES.includes(file.type))
    return `Le fichier « ${file.name} » n'est ni un PDF ni une image PNG, JPG ou WEBP.`;
  return null;
}

/** The profile fields of newly given documents. Only the photo opens without a temporary address. */
export function storeDocuments({ school, keepFile }: Call, files: Record<string, Upload>): Fields {
  const fields: Fields = {};
  for (const [type, file] of Object.entries(files)) {
    fields[DOCUMENT_FIELDS[type]] = storeDocument(school.store, file);
    if (type === 'student_photo') fields['photo_url'] = keepFile(file);
  }
  return fields;
}

/** An expired file: kept, but never served under its own key. */
export function storeDocument(store: Store, file: Upload): string {
  return store.keepFile(file, new Date(0)).replace('/files/', 'documents/');
}

export function readDocument({ db }: Store, path: unknown): Upload | null {
  if (isEmpty(path)) return null;
  const key = String(path).replace('documents/', '');
  const file = db.prepare('SELECT type, bytes FROM files WHERE key = ?').get(key);
  return file ? { name: key, ...(file as { type: string; bytes: Uint8Array }) } : null;
}

interface ForClass {
  enrollment_id: number;
}

/**
 * What a sheet says of those who are still in the class. Whoever has gone since it was read is named;
 * a whole class's roll or marks are not lost for one pupil.
 */
export function stillEnrolled<Entry extends ForClass>(
  school: School,
  vadovo_class_id: number,
  entries: readonly Entry[],
): { entries: Entry[]; left_out: string[] } {
  const pupils = new Set(school.list('enrollments', { vadovo_class_id }).map(({ id }) => id));
  return {
    entries: entries.filter(({ enrollment_id }) => pupils.has(enrollment_id)),
    left_out: entries
      .filter(({ enrollment_id }) => !pupils.has(enrollment_id))
      .map((entry) => nameOnSheet(school, entry)),
  };
}

export function nameOnSheet(school: School, { enrollment_id }: ForClass): string {
  const user_id = school.get<Enrollment>('enrollments', enrollment_id)?.user_id;
  const known =
    school.get<Pupil>('users', user_id) ?? school.find<Pupil>('gone-pupils', { enrollment_id });
  return known?.name ?? `Élève #${enrollment_id}`;
}

/** Entered lately, or twice: then fees were charged that nobody owes. */
const isMistake = (school: School, { created_at, student_profile }: Row<Pupil>) =>
  (created_at ?? '') >= day(-30) || namesakes(school, student_profile ?? {}).length > 1;

/** Takes along what is only the pupil's own; the sheets that still name them get the name from here. */
export function removePupil(school: School, pupil: Row<Pupil>): void {
  const { id, name } = pupil;
  refuseIfHeld(school, 'students', id);
  // Lines that are not due yet came with the enrolment, and go with it.
  const owes = feeLines(school, { student_user_id: id }).some(({ status }) => status === 'overdue');
  if (owes && !isMistake(school, pupil)) refuse(422, 'Des frais échus sont à son compte.');
  keepFinishedTerms(school);
  for (const enrollment of school.list('enrollments', { user_id: id })) {
    refuseIfHeld(school, 'enrollments', enrollment.id);
    school.create('gone-pupils', { enrollment_id: enrollment.id, name });
    school.remove('enrollments', enrollment.id);
  }
  for (const resource of ['student-fees', 'parent-links'])
    school.removeAll(resource, { student_user_id: id });
  school.removeAll('library/members', { user_id: id });
  school.store.school(0).removeAll('profiles', { user_id: id });
  school.remove('users', id);
}

/** User ids of the pupils whose records the caller may see as their own: themselves or their children. */
export function childrenOf({ user, school }: Call): number[] {
  if (user.role === 'student') return [user.id];
  return school
    .list<{ student_user_id: number }>('parent-links', { parent_user_id: user.id })
    .map((link) => link.student_user_id);
}
