/*
 * Serves the pupil side of the school server: listing and editing pupils, their documents, the
 * import of a file of pupils, an overview of classes, and the step that turns a registration draft
 * into a pupil. Finalizing a draft runs its checks first, then creates account, enrolment and fee,
 * and marks the draft last, so that a repeated request can be recognised. Profile edits and later
 * document uploads meet in one function, which merges them into the nested profile and settles the
 * display name again. Handlers check the caller's role before they read or write.
 */
import {
  ADMINISTRATION,
  changeSignIn,
  isPassword,
  LEADERS,
  passwordErrors,
  STAFF,
} from '../school/accounts.ts';
import { enrol, takeRegistrationFee } from '../school/class-fees.ts';
import { day } from '../school/dates.ts';
import { IMPORT_TEMPLATE, importPupils } from '../school/pupil-import.ts';
import {
  classLabel,
  classSize,
  type Enrollment,
  type SchoolClass,
} from '../school/pupil-classes.ts';
import {
  admit,
  checkDocument,
  DOCUMENT_FIELDS,
  findPerson,
  findPupil,
  nameInFile,
  type Pupil,
  pupilView,
  readDocument,
  refuseKnownPupil,
  removePupil,
  storeDocuments,
} from '../school/pupils.ts';
import { type Call, isEmpty, refuse, refuseWith, Reply, type Section } from '../server/section.ts';
import type { Fields, Row, School } from '../server/store.ts';

/**
 * Maps each obligatory field to the label shown in its error. The document fields at the end are
 * normally met by an uploaded file instead of a body value.
 */
const REQUIRED: Readonly<Record<string, string>> = {
  last_name: 'Nom',
  first_name: 'Prénom',
  gender: 'Genre',
  birth_date: 'Date de naissance',
  address_line: 'Adresse',
  email: 'Email du compte',
  father_name: 'Père — nom',
  father_phone: 'Père — téléphone',
  mother_name: 'Mère — nom',
  mother_phone: 'Mère — téléphone',
  emergency_contact: "Contact d'urgence",
  registration_fee_amount: "Frais d'inscription",
  payment_method: 'Méthode de paiement',
  payment_status: 'Statut',
  registration_date: "Date d'inscription",
  birth_certificate: 'Acte de naissance',
  identity_document_photo: "Pièce d'identité",
  vadovo_certificate: 'Certificat de scolarité',
};

/**
 * Gathers the objections to an admission in one object keyed by field, so that the form can show
 * them together. It returns nothing: the call simply goes on when the object stays empty.
 */
function checkAdmission({ body, files, school }: Call): void {
  const errors: Record<string, string[]> = {};
  // A value in the body or a file under the same name satisfies the field, so text and documents
  // share one loop.
  for (const [field, label] of Object.entries(REQUIRED))
    if (isEmpty(body[field]) && !files[field]) errors[field] = [`${label} : champ obligatoire.`];
  for (const [type, file] of Object.entries(files)) {
    const reason = checkDocument(file, 2);
    if (reason) errors[type] = [reason];
  }
  // Sending either id makes the pair subject to the check. Class 7 of year 3 sent with year "4"
  // fails, as 3 !== 4; a class sent without a year fails too, because Number(undefined) is NaN and
  // equals nothing. With neither id, the pupil is admitted without a class.
  const classId = body['requested_vadovo_class_id'];
  const yearId = body['requested_vadovo_year_id'];
  if (classId || yearId) {
    const schoolClass = school.get<SchoolClass>('vadovo-classes', classId);
    if (schoolClass?.vadovo_year_id !== Number(yearId))
      errors['requested_vadovo_class_id'] = ["La classe n'existe pas dans cette année scolaire."];
  }
  refuseWith({ ...errors, ...passwordErrors(body) });
}

/**
 * These body fields belong to the account or to the request itself and must not be copied into the
 * stored profile, the password above all.
 */
const NOT_IN_FILE = ['email', 'password', 'password_confirmation', 'is_namesake'];
/**
 * Form values can arrive as text. The class id has to be stored as a number, because the pupil
 * list compares it with ===.
 */
const NUMBERS = [
  'requested_vadovo_year_id',
  'requested_vadovo_class_id',
  'registration_fee_amount',
];

/** The same call for the same draft answers with the pupil of the first; another child needs another draft. */
function finalize(call: Call): unknown {
  call.only(ADMINISTRATION);
  const { school, body, files } = call;
  const draft = school.get<{ student_id?: number; admitted?: string }>(
    'student-registration-drafts',
    call.id,
  );
  if (!draft) return refuse(404, "Ce brouillon n'existe plus.");
  // JSON.stringify drops keys that are undefined, so neither the password nor the namesake flag
  // ends up in the text kept on the draft.
  const values = {
    ...body,
    password: undefined,
    password_confirmation: undefined,
    is_namesake: undefined,
  };
  // Files take part by field, name and byte length; their content is not put into the comparison.
  const papers = Object.entries(files).map(([type, { name, bytes }]) => [type, name, bytes.length]);
  // The text depends on key order, so a repeat matches when it sends the same fields in the same
  // order.
  const admitted = JSON.stringify([values, papers]);
  // The draft already led to a pupil. The repeat gets the same answer only if its data match and
  // its password fits the account, which has to be asked separately because the stored text leaves
  // the password out.
  if (draft.student_id) {
    const pupil = findPupil(school, draft.student_id);
    if (draft.admitted !== admitted || !isPassword(school.store, pupil.id, body['password'])) {
      // Comes before the 409, so a refusal of its own takes precedence over the general message.
      refuseKnownPupil(call);
      refuse(409, `${pupil.name} est déjà inscrit(e) avec ce brouillon.`);
    }
    return { data: pupilView(pupil, school) };
  }
  // Both checks stand ahead of the first write; once admit has run, a refusal would leave a pupil
  // behind.
  checkAdmission(call);
  refuseKnownPupil(call);
  const profile = Object.fromEntries(
    Object.entries(body)
      .filter(([name]) => !NOT_IN_FILE.includes(name))
      .map(([name, value]) => [name, NUMBERS.includes(name) ? Number(value) : value]),
  );
  // Arguments are evaluated first, so the documents are stored before admit starts. Their entries
  // are spread last and win over body values of the same name.
  const pupil = admit(
    school,
    { email: String(body['email']).trim(), password: String(body['password']) },
    { ...profile, ...storeDocuments(call, files) },
  );
  // Without a class found there is no enrolment; the fee is handled either way.
  const schoolClass = school.get<SchoolClass>('vadovo-classes', body['requested_vadovo_class_id']);
  if (schoolClass) enrol(school, pupil.id, schoolClass);
  takeRegistrationFee(call, pupil.id, body);
  // Must stay the last write. Until the draft carries student_id, a repeat takes the full path
  // again, and `admitted` is what later repeats are compared with.
  school.change('student-registration-drafts', draft.id, { student_id: pupil.id, admitted });
  return { data: pupilView(pupil, school) };
}

/** The child may have been enrolled at the counter, by a file, or with an answer that was lost. */
function enrolledSince(school: School, { created_at, payload }: Row<Fields>) {
  // A draft may have no payload yet; an empty object then stands in for it.
  const pupil = findPerson(school, (payload ?? {}) as Fields);
  // Timestamps are compared as text, which needs one sortable format on both sides. A pupil
  // created before the draft is not reported, since the draft cannot have led to them.
  const isSince = (pupil?.created_at ?? '') > String(created_at);
  return pupil && isSince ? { id: pupil.id, name: pupil.name } : null;
}

/**
 * The two lists name what a pupil edit may touch; other body fields are dropped.
 */
const ACCOUNT_FIELDS = ['name', 'email'];
const PROFILE_FIELDS = ['first_name', 'last_name', 'student_phone', 'registration_date'];
/**
 * Tests with `in`, so a field sent as null counts as a change while an absent one is left out. For
 * example, { email, role } with ACCOUNT_FIELDS gives { email }.
 */
const chosen = (fields: Fields, names: readonly string[]) =>
  Object.fromEntries(names.filter((name) => name in fields).map((name) => [name, fields[name]]));

function changeProfile(school: School, pupil: Row<Pupil>, fields: Fields, account: Fields = {}) {
  // New fields are laid over the stored profile, so an upload of one document keeps the others.
  const student_profile = { ...pupil.student_profile, ...fields };
  // The name built from the profile comes first, then a typed name, then the stored one. It is
  // placed after `account` below, so it overrides the name in there.
  const name = nameInFile(student_profile) || (account['name'] ?? pupil.name);
  const changes = { ...account, name, student_profile };
  return { data: pupilView(school.change<Pupil>('users', pupil.id, changes), school) };
}

export default {
  resources: {
    'student-registration-drafts': {
      read: ADMINISTRATION,
      write: ADMINISTRATION,
      // The matching pupil is worked out at each read and is not part of the draft.
      view: (draft: Row<Fields>, school) => ({
        id: draft.id,
        step: draft['step'],
        payload: draft['payload'],
        pupil: enrolledSince(school, draft),
      }),
    },
  },

  routes(api) {
    api.get('/students', (call) => {
      call.only(STAFF);
      const { school, query } = call;
      // A missing parameter becomes NaN, which is falsy and switches the filter off.
      const classId = Number(query['vadovo_class_id']);
      // The first enrolment decides the class, and the requested class counts only without one. A
      // pupil enrolled in class 4 who had asked for 7 is listed under 4. The filter follows
      // pupilView because it reads the enrolments from the view.
      const pupils = school
        .list<Pupil>('users', { role: 'student' })
        .map((pupil) => pupilView(pupil, school))
        .filter(
          ({ enrollments: [current], student_profile: profile }) =>
            !classId ||
            (current?.vadovo_class_id ?? profile?.['requested_vadovo_class_id']) === classId,
        );
      return { data: pupils, totalData: pupils.length };
    });

    api.get('/students/:id{[0-9]+}', (call) => {
      call.only(STAFF);
      return { data: pupilView(findPupil(call.school, call.id), call.school) };
    });

    api.patch('/students/:id{[0-9]+}', (call) => {
      call.only(ADMINISTRATION);
      const { school, body } = call;
      const pupil = findPupil(school, call.id);
      // Receives the email alone, so a password in the body is not passed on. It precedes the
      // profile change, so a refusal here leaves the profile as it was.
      changeSignIn(call, pupil, chosen(body, ['email']));
      return changeProfile(
        school,
        pupil,
        chosen(body, PROFILE_FIELDS),
        chosen(body, ACCOUNT_FIELDS),
      );
    });

    api.delete('/students/:id{[0-9]+}', (call) => {
      call.only(['super_admin', ...LEADERS]);
      const { school } = call;
      removePupil(school, findPupil(school, call.id));
      return {};
    });

    api.post('/students/:id{[0-9]+}/documents', (call) => {
      call.only(ADMINISTRATION);
      const { school, body, files } = call;
      const pupil = findPupil(school, call.id);
      const type = String(body['document']);
      const file = files['file'];
      // The document name must be a key of DOCUMENT_FIELDS, as it is used below as the key for
      // storing.
      if (!file || !DOCUMENT_FIELDS[type]) return refuse(422, 'Document ou fichier manquant.');
      const reason = checkDocument(file, 5);
      if (reason) refuse(422, reason, { file: [reason] });
      return changeProfile(school, pupil, storeDocuments(call, { [type]: file }));
    });

    api.post('/students/:id{[0-9]+}/document-links', (call) => {
      call.only(ADMINISTRATION);
      const { school, body } = call;
      const field = DOCUMENT_FIELDS[String(body['document'])] ?? '';
      const path = findPupil(school, call.id).student_profile?.[field];
      const file = readDocument(school.store, path);
      if (!file) return refuse(404, "Ce document n'est pas au dossier.");
      // 10 * 60,000 ms is ten minutes. The same instant goes to keepFile and to the client, so
      // both know one expiry.
      const expiresAt = new Date(Date.now() + 10 * 60_000);
      return { url: call.keepFile(file, expiresAt), expires_at: expiresAt.toISOString() };
    });

    api.post('/student-registration-drafts/:id{[0-9]+}/finalize', finalize);

    api.get('/students-import/template', (call) => {
      call.only(ADMINISTRATION);
      return new Reply(200, IMPORT_TEMPLATE, { type: 'text/csv; charset=utf-8' });
    });

    api.post('/students-import', (call) => {
      call.only(ADMINISTRATION);
      const file = call.files['file'];
      return file ? { data: importPupils(call.school, file) } : refuse(422, 'Fichier manquant.');
    });

    api.get('/examinations/overview', (call) => {
      call.only(STAFF);
      const { school } = call;
      // The status is kept apart from the entry because the results show it as it is, while the
      // attendance list turns it into another word.
      const lines = school.list<Enrollment>('enrollments').map((line) => ({
        status: line.status,
        entry: {
          id: line.id,
          student_name: school.get<Pupil>('users', line.user_id)?.name ?? '',
          class_name: classLabel(school.get<SchoolClass>('vadovo-classes', line.vadovo_class_id)),
          vadovo_year: school.get<{ label: string }>('vadovo-years', line.vadovo_year_id)?.label,
          enrolled_on: line.enrolled_on,
        },
      }));
      // Derived from the enrolment status alone: "active" gives "present", any other status
      // "absent".
      const attendance = (status: string) => (status === 'active' ? 'present' : 'absent');
      const classes = school.list<SchoolClass>('vadovo-classes').map(({ id, ...schoolClass }) => ({
        id,
        class_name: schoolClass.name,
        section: schoolClass.code,
        vadovo_year: school.get<{ label: string }>('vadovo-years', schoolClass.vadovo_year_id)
          ?.label,
        pupils: classSize(school, id),
        examinations: school.list<{ starts_on: string }>('examinations', { vadovo_class_id: id }),
      }));
      // An exam list entry shows the nearest examination from today on: of one past, one in 20
      // days and one in 9 days, the last is taken, and null if none is left. Filter and sort work
      // on text, so the dates need a year-first format.
      return {
        data: {
          exam_list: classes.map(({ id, class_name, section, vadovo_year, ...one }) => ({
            id,
            class_name: classLabel({ name: class_name, code: section }),
            vadovo_year,
            candidate_count: one.pupils,
            starts_on:
              one.examinations
                .map(({ starts_on }) => starts_on)
                .filter((starts_on) => starts_on >= day())
                .sort()[0] ?? null,
          })),
          grades: classes.map(({ id, class_name, section, pupils }) => ({
            id,
            class_name,
            section,
            enrollments_count: pupils,
          })),
          results: lines.map(({ entry, status }) => ({ ...entry, status })),
          attendance: lines.map(({ entry, status }) => ({
            ...entry,
            attendance: attendance(status),
          })),
        },
      };
    });
  },
} satisfies Section;
