/*
 * Handles homework from its writing to its correction. Teachers and leaders create, change and
 * delete it and review the copies; pupils hand in one copy for each homework, which gets an
 * automatic grade at once, and parents follow their children's copies. Two paths guard the access:
 * `findOwn` for those who teach, `publishedFor` for families. A copy's `teacher_reviewed` flag
 * links the two sides: handing in clears it, a review sets it, and parents see grades only while
 * it is set.
 */
import { createHash } from 'node:crypto';
import { FAMILIES, LEADERS } from '../school/accounts.ts';
import {
  COPIES,
  type Homework,
  homeworkViews,
  homeworkWhere,
  type Submission,
  submissionView,
} from '../school/homework.ts';
import type { SchoolClass } from '../school/pupil-classes.ts';
import { checkDocument, childrenOf } from '../school/pupils.ts';
import { classesOf } from '../school/timetable.ts';
import {
  type Call,
  isEmpty,
  refuse,
  requireFields,
  type Role,
  type Section,
} from '../server/section.ts';
import { type Fields, now, type Row } from '../server/store.ts';

/**
 * Leaders may do what teachers may; `checkTeacher` then restricts the teachers alone.
 */
const TEACHERS: readonly Role[] = [...LEADERS, 'teacher'];

export interface Line {
  vadovo_class_id: number;
  subject_id: number;
  teacher_user_id: number | null;
}

const find = ({ school, id }: Call) =>
  school.get<Homework>('homeworks', id) ?? refuse(404, 'Introuvable.');

/** Teachers have the homework of the lessons that they give, leaders all. */
function checkTeacher({ user }: Call, line: Line | undefined): void {
  // A missing line also refuses a teacher, since undefined never equals the user's id. Other roles
  // pass, so callers must have checked the role before.
  if (user.role === 'teacher' && line?.teacher_user_id !== user.id)
    refuse(403, 'Un autre enseignant donne ce cours.');
}

/** To be changed or corrected. */
function findOwn(call: Call): Row<Homework> {
  // The role is checked first, then the homework is found, then its lesson is compared with the
  // teacher. Routes that change homework or read its copies rely on all three.
  call.only(TEACHERS);
  const { school } = call;
  const homework = find(call);
  checkTeacher(call, school.get<Line>('class-subjects', homework.class_subject_id));
  return homework;
}

/**
 * Limits families to published homework of their own classes. Both reading and handing in go
 * through it, so a draft can be neither seen nor answered.
 */
const publishedFor = (call: Call) => {
  const classes = new Set(classesOf(call).map(({ id }) => id));
  return homeworkWhere(call.school, { is_published: true }).filter((row) =>
    classes.has(row.vadovo_class_id),
  );
};

function checkDates({ assigned_on }: Fields): void {
  // A missing date becomes the text 'undefined' and fails the pattern too, so no separate test is
  // needed.
  if (!/^\d{4}-\d\d-\d\d$/.test(String(assigned_on)))
    refuse(422, "La date du devoir n'est pas valide.");
}

const shown = ({ school }: Call, row: Row<Homework>) => ({ data: homeworkViews(school, [row])[0] });

/** Parents learn of a grade and a correction once the teacher has validated them. */
const forParent = (copy: Row<Submission>): Row<Submission> =>
  copy.teacher_reviewed
    ? copy
    : { ...copy, ai_grade: null, ai_feedback: null, teacher_grade: null, teacher_comment: null };

/** What the AI would say: the same answer always gets the same grade. */
function correct(answer: string, file?: Uint8Array): Partial<Submission> {
  // Text and file both enter the hash, so changing either can change the grade.
  const hash = createHash('sha256')
    .update(answer)
    .update(file ?? '')
    .digest();
  // The remainder runs from 0 to 44 and its quarter from 0 to 11, so grades go from 8 to 19 in
  // steps of 0.25. A first byte of 100 leaves 10, adds 2.5 and gives 10.5.
  const ai_grade = 8 + (hash[0] % 45) / 4;
  return {
    status: 'corrected',
    ai_grade,
    ai_feedback: [
      '### Points forts',
      'La démarche est **claire** et les étapes se suivent.',
      '### À reprendre',
      'Vérifie le calcul du discriminant : $\\Delta = b^2 - 4ac$, puis',
      '$$x = \\frac{-b \\pm \\sqrt{\\Delta}}{2a}$$',
    ].join('\n'),
  };
}

function generate(subject: string, body: Fields) {
  // Only an empty count takes the default of 5. A 0 is kept and then refused by the range below.
  const count = isEmpty(body['count']) ? 5 : Number(body['count']);
  if (!Number.isInteger(count) || count < 1 || count > 20)
    return refuse(422, "Le nombre d'exercices va de 1 à 20.");
  // A theme of blanks is trimmed to nothing and replaced by the subject's name.
  const theme = String(body['theme'] ?? '').trim() || subject;
  const difficulty = String(body['difficulty'] ?? 'moyen');
  const instructions = String(body['instructions'] ?? '').trim();
  const exercises = Array.from({ length: count }, (_, n) => {
    // The numbers depend on the position alone, so the same request gives the same exercises. The
    // first has a = 2 and b = 5 and asks for 2x - 5 = 10; the second has 3 and 8 and asks for 3/8
    // + 8/3.
    const [a, b] = [n + 2, 3 * n + 5];
    const task =
      n % 2
        ? `Calcule puis simplifie :\n$$\\frac{${a}}{${b}} + \\frac{${b}}{${a}}$$`
        : `Résous l'équation $${a}x - ${b} = ${a * b}$ et vérifie ta réponse.`;
    return `## Exercice ${n + 1}\n${task}`;
  });
  return {
    title: `${subject} : ${theme}`,
    description: [
      `# ${theme}`,
      `*Niveau ${difficulty}.* Réponds sur une feuille et justifie chaque étape.`,
      ...(instructions ? [instructions] : []),
      ...exercises,
    ].join('\n\n'),
  };
}

export default {
  routes(api) {
    api.get('/homeworks', (call) => {
      const { school, query, user } = call;
      // Homework is matched to a year through its class. Without a year in the query the set holds
      // all classes.
      const classes = new Set(
        school
          .list<SchoolClass>('vadovo-classes', {
            ...(query['vadovo_year_id'] && { vadovo_year_id: Number(query['vadovo_year_id']) }),
          })
          .map(({ id }) => id),
      );
      const rows = FAMILIES.includes(user.role) ? publishedFor(call) : homeworkWhere(school, {});
      // A filter that isn't given lets every row pass. Query values are text, hence the conversion
      // before comparing.
      const wanted = (name: 'vadovo_class_id' | 'class_subject_id', row: Homework) =>
        !query[name] || row[name] === Number(query[name]);
      const found = rows.filter(
        (row) =>
          classes.has(row.vadovo_class_id) &&
          wanted('vadovo_class_id', row) &&
          wanted('class_subject_id', row),
      );
      return { data: homeworkViews(school, found) };
    });

    api.get('/homeworks/mine', (call) => {
      call.only(FAMILIES);
      const { school, user } = call;
      const own = childrenOf(call);
      const data = homeworkViews(school, publishedFor(call)).map((row) => {
        // Copies are gathered for each child in turn, so a parent of two in the same class gets
        // both under one homework.
        const copies = own.flatMap((user_id) =>
          school.list<Submission>(COPIES, { homework_id: row.id, user_id }),
        );
        // A pupil gets the copy as stored, with the automatic grade even before a review. For
        // parents, `forParent` must run before `submissionView` so that the view is built from the
        // masked copy.
        return user.role === 'student'
          ? { ...row, my_submission: copies[0] ?? null }
          : {
              ...row,
              child_submissions: copies.map((one) => submissionView(school, forParent(one))),
            };
      });
      return { data };
    });

    api.post('/homeworks', (call) => {
      call.only(TEACHERS);
      const { school, body, user } = call;
      requireFields(body, ['vadovo_class_id', 'class_subject_id', 'assigned_on']);
      checkDates(body);
      const line = school.get<Line>('class-subjects', body['class_subject_id']);
      // The class and the line are sent separately and must agree. An unknown line fails here as
      // well, before the teacher is checked.
      if (line?.vadovo_class_id !== Number(body['vadovo_class_id']))
        refuse(422, "Cette matière n'est pas enseignée dans la classe.");
      checkTeacher(call, line);
      // The author comes last, so a value sent in the body can't replace it.
      const fields = { ...body, creator_user_id: user.id };
      return shown(call, school.create<Homework>('homeworks', fields));
    });

    api.post('/homeworks/generate', (call) => {
      call.only(TEACHERS);
      const { school, body } = call;
      const line = school.get<Line>('class-subjects', body['class_subject_id']);
      const subject = school.get<{ name: string }>('subjects', line?.subject_id);
      if (!subject) return refuse(422, 'Choisissez une matière.');
      return { data: generate(subject.name, body) };
    });

    api.post('/homeworks/attachment', (call) => {
      call.only(TEACHERS);
      const file = call.files['file'] ?? refuse(422, 'Aucun fichier.');
      return { data: { url: call.keepFile(file) } };
    });

    api.patch('/homeworks/:id', (call) => {
      const { school, body } = call;
      // These three fields are taken out and put back after the body, so a change can't move the
      // homework to another class or author. The right to edit was checked against the old line
      // only.
      const { vadovo_class_id, class_subject_id, creator_user_id, ...before } = findOwn(call);
      const fields = { ...before, ...body, vadovo_class_id, class_subject_id, creator_user_id };
      // The merged fields are checked, so a change that leaves the date out is judged on the
      // stored one.
      checkDates(fields);
      return shown(call, school.change<Homework>('homeworks', before.id, fields));
    });

    api.delete('/homeworks/:id', (call) => {
      const { school } = call;
      const { id } = findOwn(call);
      // Copies go first, so none is left pointing to a homework that is gone.
      for (const copy of school.list(COPIES, { homework_id: id })) school.remove(COPIES, copy.id);
      school.remove('homeworks', id);
      return { message: 'Supprimé.' };
    });

    api.post('/homeworks/:id/submission', (call) => {
      call.only(['student']);
      const { school, body, files, user } = call;
      // Searching among the published ones, not by id in the store, gives 404 for drafts and other
      // classes.
      const homework = publishedFor(call).find(({ id }) => id === call.id);
      if (!homework) return refuse(404, 'Introuvable.');
      const text = String(body['body_text'] ?? '').trim();
      const file = files['file'];
      if (!text && !file) refuse(422, 'Ajoutez un fichier ou saisissez votre réponse.');
      const reason = file && checkDocument(file, 10);
      if (reason) refuse(422, reason);
      const where = { homework_id: homework.id, user_id: user.id };
      // The earlier copy must be read before `put` replaces its fields. On a first copy both
      // values are null.
      const { teacher_grade = null, teacher_comment = null } =
        school.find<Submission>(COPIES, where) ?? {};
      // The homework and the pupil together name the copy. Its text and attachment are those just
      // sent: handing in text alone sets the attachment to null. Clearing `teacher_reviewed` hides
      // the grades from parents again until the next review.
      school.put(COPIES, where, {
        body_text: text || null,
        attachment_url: file ? call.keepFile(file) : null,
        ...correct(text, file?.bytes),
        // They wait in the teacher's boxes to be validated for the new copy.
        teacher_grade,
        teacher_comment,
        teacher_reviewed: false,
        submitted_at: now(),
      });
      return { data: school.find<Submission>(COPIES, where) };
    });

    api.get('/homeworks/:id/submissions', (call) => {
      const { school } = call;
      const copies = school.list<Submission>(COPIES, { homework_id: findOwn(call).id });
      return { data: copies.map((copy) => submissionView(school, copy)) };
    });

    api.patch('/homeworks/:id/submissions/:copy/review', (call) => {
      const { school, body, params } = call;
      const copy = school.get<Submission>(COPIES, params['copy']);
      // The copy must belong to the homework in the path. Otherwise the right to one homework
      // would open the copies of another.
      if (copy?.homework_id !== findOwn(call).id) return refuse(404, 'Introuvable.');
      // The application knows times to the millisecond.
      const read = body['submitted_at'];
      // Both are compared as instants, so the same time written in another notation still matches.
      // A request without `submitted_at` skips this check.
      if (read && Date.parse(String(read)) !== Date.parse(copy.submitted_at))
        refuse(
          409,
          "L'élève a rendu une nouvelle copie entre-temps : relisez-la avant de valider.",
        );
      const grade = body['teacher_grade'] ?? null;
      // Null is allowed and validates a copy without a grade. The negated test also catches text
      // such as 'abc', which becomes NaN and fails both comparisons.
      if (grade !== null && !(Number(grade) >= 0 && Number(grade) <= 20))
        refuse(422, 'La note va de 0 à 20.');
      // A review replaces both values: leaving the comment out clears the earlier one.
      const reviewed = school.change<Submission>(COPIES, copy.id, {
        teacher_grade: grade,
        teacher_comment: body['teacher_comment'] ?? null,
        teacher_reviewed: true,
      });
      return { data: submissionView(school, reviewed) };
    });
  },
} satisfies Section;
