import type { User } from '../school/accounts.ts';
import { day } from '../school/dates.ts';
import { COPIES, type Homework, type Submission } from '../school/homework.ts';
import type { SchoolClass } from '../school/pupil-classes.ts';
import { runningYear } from '../school/years.ts';
import type { Line } from '../sections/homework.ts';
import { onePagePdf } from '../server/pdf.ts';
import type { Row, School } from '../server/store.ts';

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

export function seedHomework(school: School): void {
  const classes = school
    .list<SchoolClass>('vadovo-classes', {
      vadovo_year_id: runningYear(school)?.id,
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
      submitted_at: `${homework.assigned_on}T17:00:00.000000Z`,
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
