/*
 * Adds pupils with incomplete or unusual files to the main school and hangs papers on the files of
 * the pupils. The newcomers are admitted first, so the pass over all pupils includes them. One
 * stored document serves for every paper. Classes, pupils and guardian links must already exist.
 */
import { admit, DOCUMENT_FIELDS, enrollIn, type Pupil, storeDocument } from '../school/pupils.ts';
import { onePagePdf } from '../server/pdf.ts';
import type { Upload } from '../server/section.ts';
import type { Fields, School } from '../server/store.ts';
import { DEMO_PASSWORD, pick } from './people.ts';

/** The odd files that every real school has. */
export function seedOddFiles(school: School): void {
  if (school.record?.type === 'revision_group') return;
  const [first, second] = school.list('vadovo-classes');
  const newcomer = (login: string, profile: Fields) =>
    admit(school, { email: `${login}@ecole.test`, password: DEMO_PASSWORD }, profile);
  const bare = newcomer('yaya.fofana', { first_name: 'Yaya', last_name: 'Fofana' });
  // Admission comes first and the file is removed afterwards: this pupil has an account and a
  // class but no profile, which readers of student_profile must allow for.
  school.change('users', bare.id, { student_profile: null });
  enrollIn(school, bare.id, first.id);
  // Admitted but put in no class, without a matricule and with the gender as a single letter.
  newcomer('lamine.conte', {
    first_name: 'Lamine',
    last_name: 'Conté',
    gender: 'M',
    matricule: null,
  });
  // The leading space, the capitals and the missing accent are meant as data: readers have to cope
  // with gender in this form.
  const waiting = { first_name: 'Nènè', last_name: 'Sidibé', gender: ' FEMININ' };
  const { id, student_profile } = newcomer('nene.sidibe', waiting);
  const requested_vadovo_class_id = second.id;
  // The old profile is spread in because the new object takes its place as a whole. The class is
  // only requested; no enrolment is made.
  school.change('users', id, {
    student_profile: { ...student_profile, requested_vadovo_class_id },
  });

  const path = storeDocument(school.store, PAPER);
  school.list<Pupil>('users', { role: 'student' }).forEach((pupil, n) => {
    if (!pupil.student_profile) return;
    // Five, three, no and one paper in turn, taken from the front of the field list.
    const onFile = Object.values(DOCUMENT_FIELDS).slice(0, pick([5, 3, 0, 1], n));
    // The photo path is spread after the papers, so for the fifth pupil it wins over a stored
    // document in the same field.
    school.change('users', pupil.id, {
      student_profile: {
        ...pupil.student_profile,
        ...Object.fromEntries(onFile.map((field) => [field, path])),
        ...(n === 4 && { photo_url: '/files/perdu' }),
      },
    });
  });
  const [link] = school.list('parent-links', { relationship: 'guardian' });
  // A relationship in free words, beside the fixed values that seedParents writes.
  school.change('parent-links', link.id, { relationship: 'Grande sœur' });
}

/**
 * It stands below its use, which works because seedOddFiles is called only after the module has
 * loaded.
 */
const PAPER: Upload = {
  name: 'document.pdf',
  type: 'application/pdf',
  bytes: onePagePdf([{ text: 'Document de test', size: 20 }]),
};
