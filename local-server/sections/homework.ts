import { createHash } from 'node:crypto';
import { LEADERS, type Role, type User } from '../school/accounts.ts';
import {
  type Homework,
  homeworkViews,
  homeworkWhere,
  type Submission,
  submissionView,
} from '../school/homework.ts';
import { onePagePdf } from '../server/pdf.ts';
import { checkDocument, type SchoolClass } from '../school/pupils.ts';
import { type Call, isEmpty, refuse, requireFields, type Section } from '../server/section.ts';
import { day } from '../seed/seed.ts';
import type { Fields, Row, School } from '../server/store.ts';
import { childrenOf } from './students.ts';
import { classesOf } from './timetable.ts';

const TEACHERS: readonly Role[] = [...LEADERS, 'teacher'];
const FAMILIES: readonly Role[] = ['student', 'parent'];
const COPIES = 'homework-submissions';

interface Line {
  vadovo_class_id: number;
  subject_id: number;
  teacher_user_id: number | null;
}

const find = ({ school, id }: Call) =>
  school.get<Homework>('homeworks', id) ?? refuse(404, 'Introuvable.');

const publishedFor = (call: Call) => {
  const classes = new Set(classesOf(call).map(({ id }) => id));
  return homeworkWhere(call.school, { is_published: true }).filter((row) =>
    classes.has(row.vadovo_class_id),
  );
};

function checkDates({ assigned_on }: Fields): void {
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
  const hash = createHash('sha256')
    .update(answer)
    .update(file ?? '')
    .digest();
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
  const count = isEmpty(body['count']) ? 5 : Number(body['count']);
  if (!Number.isInteger(count) || count < 1 || count > 20)
    return refuse(422, "Le nombre d'exercices va de 1 à 20.");
  const theme = String(body['theme'] ?? '').trim() || subject;
  const difficulty = String(body['difficulty'] ?? 'moyen');
  const instructions = String(body['instructions'] ?? '').trim();
  const exercises = Array.from({ length: count }, (_, n) => {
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
      const classes = new Set(
        school
          .list<SchoolClass>('vadovo-classes', {
            ...(query['vadovo_year_id'] && { vadovo_year_id: Number(query['vadovo_year_id']) }),
          })
          .map(({ id }) => id),
      );
      const rows = FAMILIES.includes(user.role) ? publishedFor(call) : homeworkWhere(school, {});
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
        const copies = own.flatMap((user_id) =>
          school.list<Submission>(COPIES, { homework_id: row.id, user_id }),
        );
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
      if (line?.vadovo_class_id !== Number(body['vadovo_class_id']))
        refuse(422, "Cette matière n'est pas enseignée dans la classe.");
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
      call.only(TEACHERS);
      const { school, body } = call;
      const { vadovo_class_id, class_subject_id, creator_user_id, ...before } = find(call);
      const fields = { ...before, ...body, vadovo_class_id, class_subject_id, creator_user_id };
      checkDates(fields);
      return shown(call, school.change<Homework>('homeworks', before.id, fields));
    });

    api.delete('/homeworks/:id', (call) => {
      call.only(TEACHERS);
      const { school } = call;
      const { id } = find(call);
      for (const copy of school.list(COPIES, { homework_id: id })) school.remove(COPIES, copy.id);
      school.remove('homeworks', id);
      return { message: 'Supprimé.' };
    });

    api.post('/homeworks/:id/submission', (call) => {
      call.only(['student']);
      const { school, body, files, user } = call;
      const homework = publishedFor(call).find(({ id }) => id === call.id);
      if (!homework) return refuse(404, 'Introuvable.');
      const text = String(body['body_text'] ?? '').trim();
      const file = files['file'];
      if (!text && !file) refuse(422, 'Ajoutez un fichier ou saisissez votre réponse.');
      const reason = file && checkDocument(file, 10);
      if (reason) refuse(422, reason);
      const where = { homework_id: homework.id, user_id: user.id };
      school.put(COPIES, where, {
        body_text: text || null,
        attachment_url: file ? call.keepFile(file) : null,
        ...correct(text, file?.bytes),
        teacher_grade: null,
        teacher_comment: null,
        teacher_reviewed: false,
      });
      return { data: school.find<Submission>(COPIES, where) };
    });

    api.get('/homeworks/:id/submissions', (call) => {
      call.only(TEACHERS);
      const { school } = call;
      const copies = school.list<Submission>(COPIES, { homework_id: find(call).id });
      return { data: copies.map((copy) => submissionView(school, copy)) };
    });

    api.patch('/homeworks/:id/submissions/:copy/review', (call) => {
      call.only(TEACHERS);
      const { school, body, params } = call;
      const copy = school.get<Submission>(COPIES, params['copy']);
      if (copy?.homework_id !== call.id) return refuse(404, 'Introuvable.');
      const grade = body['teacher_grade'] ?? null;
      if (grade !== null && !(Number(grade) >= 0 && Number(grade) <= 20))
        refuse(422, 'La note va de 0 à 20.');
      const reviewed = school.change<Submission>(COPIES, copy.id, {
        teacher_grade: grade,
        teacher_comment: body['teacher_comment'] ?? null,
        teacher_reviewed: true,
      });
      return { data: submissionView(school, reviewed) };
    });
  },

  seed(school) {
    if (school.record?.type === 'revision_group') return;
    seedHomework(school);
  },
} satisfies Section;

const PLAIN = [
  ['Mathématiques', 'Nombres relatifs', 'Range dans l\'ordre croissant : $-7$ ; $3{,}5$ ; $-\\frac{1}{2}$ ; $0$.'],
  ['Français', 'Dictée préparée', 'Apprends le texte de la page 42, puis recopie **trois phrases** au passé composé.'],
  ['Physique', 'Masse volumique', 'Un cube de fer a une arête de $4\\ \\text{cm}$. Calcule sa masse avec $\\rho = \\frac{m}{V}$.'],
  ['Histoire', 'Les grands empires', "Présente en dix lignes l'empire du Mali et son commerce."],
  ['Anglais', 'My family', 'Write *ten sentences* about your family.'],
  ['Chimie', 'Mélanges et corps purs', 'Donne deux exemples de chaque et explique comment séparer un mélange.'],
  ['Géographie', 'Les régions naturelles', 'Dessine la carte des quatre régions naturelles et nomme leurs villes.'],
  ['Biologie', 'La digestion', "Décris le chemin d'un aliment, de la bouche à l'intestin."],
]; // prettier-ignore

const EQUATIONS = `# Avant de commencer
Réponds sur une feuille **double** et justifie chaque étape.

## Exercice 1
Résous $2x - 5 = 11$, puis vérifie avec \\(x = 8\\).

## Exercice 2
Résous le système :
\\begin{cases}
x + y = 10 \\\\
x - y = 4
\\end{cases}

## Exercice 3
Développe et réduis :
$$(a+b)^4 = a^4 + 4a^3b + 6a^2b^2 + 4ab^3 + b^4 \\quad\\text{et}\\quad (a-b)^4 = a^4 - 4a^3b + 6a^2b^2 - 4ab^3 + b^4$$
---
*Bon travail !*`;

const FEEDBACK = `### Correction
La méthode est bonne. Pour la dernière ligne, $x = \\frac{16}{2} = 8$ et non $9$.`;

function seedHomework(school: School): void {
  const classes = school
    .list<SchoolClass>('vadovo-classes', {
      vadovo_year_id: school.find('vadovo-years', { is_current: true })?.id,
    })
    .slice(0, 5);
  const subjects = new Map(
    school.list<{ name: string }>('subjects').map(({ id, name }) => [name, id]),
  );
  const give = (at: number, subject: string, fields: Partial<Homework>): Row<Homework> => {
    const line = school.find<Line>('class-subjects', {
      vadovo_class_id: classes[at].id,
      subject_id: subjects.get(subject),
    });
    return school.create<Homework>('homeworks', {
      vadovo_class_id: classes[at].id,
      class_subject_id: line?.id,
      title: null,
      description: null,
      assigned_on: day(-3),
      due_on: day(4),
      attachment_url: null,
      is_published: true,
      creator_user_id: line?.teacher_user_id ?? school.find<User>('users', { role: 'teacher' })?.id,
      ...fields,
    });
  };
  const pupilsOf = (at: number) =>
    school
      .list<{ user_id: number }>('enrollments', {
        vadovo_class_id: classes[at].id,
        status: 'active',
      })
      .map(({ user_id }) => user_id);
  const handIn = (homework: Row<Homework>, user_id: number, fields: Partial<Submission> = {}) =>
    school.create<Submission>(COPIES, {
      homework_id: homework.id,
      user_id,
      body_text: 'Exercice 1 : $2x = 16$ donc $x = 8$.',
      attachment_url: null,
      status: 'corrected',
      ai_grade: 13.5,
      ai_feedback: FEEDBACK,
      teacher_grade: null,
      teacher_comment: null,
      teacher_reviewed: false,
      ...fields,
    });

  PLAIN.slice(0, 7).forEach(([subject, title, description], n) =>
    classes.slice(0, 4).forEach((_, at) => {
      const assigned = -30 + n * 3 + at;
      give(at, subject, {
        title,
        description,
        assigned_on: day(assigned),
        due_on: day(assigned + 7),
      });
    }),
  );

  const sheet = onePagePdf([
    { text: 'Mathématiques : figures du chapitre 3', size: 16, bold: true },
    { text: 'Reproduis le triangle ABC avec AB = 5 cm, BC = 4 cm et AC = 3 cm.' },
  ]);
  const attachment_url = school.store.keepFile({ type: 'application/pdf', bytes: sheet });
  const [girl, ...others] = pupilsOf(0);
  const [brother] = pupilsOf(1);

  const fractions = give(0, 'Mathématiques', {
    title: 'Fractions : révision',
    description: 'Calcule $\\frac{3}{4} + \\frac{5}{6}$ puis simplifie le résultat.',
    assigned_on: day(-10),
    due_on: day(-3),
  });
  const equations = give(0, 'Mathématiques', {
    title: 'Équations et systèmes',
    description: EQUATIONS,
    assigned_on: day(-2),
  });
  give(0, 'Mathématiques', {
    title: 'Géométrie : construire un triangle',
    description: 'Suis les consignes de la feuille jointe.',
    assigned_on: day(-1),
    attachment_url,
  });
  give(0, 'Mathématiques', {
    title: 'Contrôle du mois prochain',
    description: 'À compléter.',
    assigned_on: day(),
    is_published: false,
  });
  give(0, 'Français', {
    description: 'Lis le chapitre 2 et note cinq mots nouveaux.',
    due_on: null,
  });
  give(0, 'Physique', { title: 'Apporter une règle et un cube', assigned_on: day(-1) });
  const angles = give(1, 'Mathématiques', {
    title: 'Angles et parallèles',
    description: 'Démontre que $\\widehat{ABC} = \\widehat{BCD}$ lorsque $(AB) \\parallel (CD)$.',
  });

  handIn(fractions, girl, {
    body_text: '$\\frac{9}{12} + \\frac{10}{12} = \\frac{19}{12}$',
    ai_grade: '15.50',
    teacher_grade: 16,
    teacher_comment: 'Très bien, continue ainsi.',
    teacher_reviewed: true,
  });
  handIn(equations, girl);
  handIn(angles, brother);
  const [fileOnly, failed, zero, validated] = others;
  handIn(equations, fileOnly, { body_text: null, attachment_url, ai_grade: 11.25 });
  handIn(equations, failed, { status: 'failed', ai_grade: null, ai_feedback: null });
  handIn(equations, zero, { body_text: 'Je ne sais pas.', ai_grade: 0 });
  handIn(equations, validated, {
    teacher_grade: 14,
    teacher_comment: 'Bon travail.',
    teacher_reviewed: true,
  });
}
