/*
 * Holds the text of sample courses as nested tuples and writes them to a school as courses,
 * chapters and blocks. The course on fractions is built by a function because it needs the
 * addresses of stored files; the others are constants made when the module loads. seedCourses
 * stores the files, passes each course to seedCourse, and records a result for the test pupil on
 * the first chapter of the first course. Classes, subjects and their links for the running year
 * must be in place before.
 */
import { readFileSync } from 'node:fs';
import { findUserByEmail } from '../school/accounts.ts';
import type { Question } from '../school/course-learning.ts';
import { runningYear } from '../school/years.ts';
import { onePagePdf } from '../server/pdf.ts';
import type { School } from '../server/store.ts';

/**
 * Content is the text, the formula or the address of a file, depending on the type. A quiz has
 * null here and keeps its questions in the metadata.
 */
type NewBlock = [type: string, content: string | null, metadata?: object];
/**
 * The class is named by its label and the subject by its code; both are looked up when the course
 * is stored. The status comes last so that it can be left out, which means published.
 */
type Course = [
  className: string,
  subject: string,
  title: string,
  description: string | null,
  chapters: [title: string, blocks: NewBlock[]][],
  status?: 'draft' | 'archived',
];

/**
 * Shared by every question and never set back, so option ids stay unique across quizzes. The
 * constant courses take the first numbers at load time, before fractions is called.
 */
let asked = 0;

/** The right answer is given first and stands elsewhere. */
function question(prompt: string, answers: string[], explanation?: string): Omit<Question, 'id'> {
  // Questions share a page, and an answer's id is part of its element's.
  const own = `o${++asked}`;
  // Ids are given before the options are moved, so the right answer always has the id ending in
  // -0, wherever it is shown. At least one answer is needed.
  const options = answers.map((label, n) => ({ id: `${own}-${n}`, label }));
  // The place depends on the length of the prompt, so it is the same on each run. "Dans trois
  // quarts, que compte le nombre 4 ?" has 43 characters; 43 % 3 is 1, and the right answer moves
  // to second place behind "Les parts prises". With a remainder of 0 it stays first. Rewording a
  // prompt can therefore move its answer.
  const place = prompt.length % answers.length;
  return {
    prompt,
    options: [...options.slice(1, place + 1), options[0], ...options.slice(place + 1)],
    correct_option_id: options[0].id,
    explanation,
  };
}

/**
 * Question ids start again at q1 in each quiz, so they tell questions apart only within one block;
 * the option ids carry the wider uniqueness.
 */
const quiz = (title: string, ...questions: Omit<Question, 'id'>[]): NewBlock => [
  'quiz',
  null,
  { title, questions: questions.map((one, n) => ({ id: `q${n + 1}`, ...one })) },
];

/** The course of mathematics of the first class, which has every kind of block. */
const fractions = (files: Record<'picture' | 'video' | 'sheet', string>): Course => [
  '7ème Année',
  'MATH',
  'Les fractions',
  'Lire, comparer et additionner des fractions.',
  [
    [
      'Lire une fraction',
      [
        [
          'text',
          'Une fraction dit combien de parts on prend dans un tout partagé en parts égales.\n' +
            'Le dénominateur, sous la barre, compte les parts du tout. ' +
            'Le numérateur, au-dessus de la barre, compte les parts que l’on prend.',
        ],
        [
          'image',
          files.picture,
          { alt: 'Un disque partagé en quatre, dont trois parts sont bleues' },
        ],
        quiz(
          'Lire une fraction',
          question(
            'Dans trois quarts, que compte le nombre 4 ?',
            ['Les parts du tout', 'Les parts prises', 'Les disques'],
            'Le dénominateur compte les parts égales du tout.',
          ),
          question(
            'Un pain est coupé en 8 parts égales. Awa en mange 3. Quelle fraction a-t-elle mangée ?',
            ['3/8', '8/3', '3/5'],
            'Elle a pris 3 parts sur les 8 du pain.',
          ),
        ),
      ],
    ],
    [
      'Fractions égales',
      [
        [
          'text',
          'Deux fractions sont égales quand elles désignent la même partie du tout.\n' +
            'On obtient une fraction égale en multipliant le numérateur et le dénominateur par le même nombre.',
        ],
        [
          'formula',
          '\\frac{1}{2} = \\frac{1 \\times 2}{2 \\times 2} = \\frac{2}{4} = \\frac{4}{8}',
        ],
        [
          'video',
          files.video,
          { source: 'upload', title: 'Un demi, deux quarts, quatre huitièmes' },
        ],
        quiz(
          'Fractions égales',
          question(
            'Quelle fraction est égale à un demi ?',
            ['4/8', '2/3', '1/4'],
            '4 est la moitié de 8.',
          ),
          question(
            'Par quel nombre multiplie-t-on 3 et 5 pour passer de 3/5 à 12/20 ?',
            ['4', '3', '15'],
            '3 × 4 = 12 et 5 × 4 = 20.',
          ),
        ),
      ],
    ],
    [
      'Additionner des fractions',
      [
        [
          'text',
          'Pour additionner deux fractions de même dénominateur, on additionne les numérateurs et on garde le dénominateur.\n' +
            'Sinon, on les écrit d’abord avec le même dénominateur.',
        ],
        ['formula', '\\frac{1}{2} + \\frac{1}{3} = \\frac{3}{6} + \\frac{2}{6} = \\frac{5}{6}'],
        ['pdf', files.sheet],
        quiz(
          'Additionner',
          question('Combien font 2/7 + 3/7 ?', ['5/7', '5/14', '6/7'], 'Le dénominateur reste 7.'),
        ),
      ],
    ],
  ],
];

/**
 * These courses need no stored file, so they can be plain data. Drafts and an archived course are
 * among them, so that each status occurs. The class and subject pairs must match links that exist
 * in the school.
 */
const COURSES: Course[] = [
  [
    '7ème Année',
    'MATH',
    'Les nombres décimaux',
    'En préparation pour le mois prochain.',
    [
      [
        'Les dixièmes',
        [['text', 'Un dixième est une part d’un tout partagé en dix parts égales.']],
      ],
    ],
    'draft',
  ],
  [
    '8ème Année',
    'MATH',
    'Calcul mental de l’an dernier',
    null,
    [
      [
        'Multiplier par 5',
        [['text', 'Multiplier par 5, c’est multiplier par 10 puis prendre la moitié.']],
      ],
    ],
    'archived',
  ],
  [
    '8ème Année',
    'FR',
    'Le groupe nominal',
    'Le nom et ce qui l’accompagne.',
    [
      [
        'Le nom et le déterminant',
        [
          [
            'text',
            'Le groupe nominal est formé autour d’un nom. Le déterminant se place devant le nom et s’accorde avec lui.',
          ],
          quiz(
            'À vous',
            question('Quel est le déterminant dans « les grands arbres » ?', [
              'les',
              'grands',
              'arbres',
            ]),
          ),
        ],
      ],
      [
        'L’adjectif',
        [['text', 'L’adjectif s’accorde en genre et en nombre avec le nom qu’il qualifie.']],
      ],
    ],
  ],
  [
    '7ème Année',
    'HIST',
    'L’empire du Mali',
    'De Soundiata Keïta à Kankou Moussa.',
    [
      [
        'La naissance de l’empire',
        [
          [
            'text',
            'En 1235, Soundiata Keïta remporte la bataille de Kirina. Il fonde ensuite l’empire du Mali.',
          ],
          quiz(
            'La naissance de l’empire',
            question('Qui a remporté la bataille de Kirina ?', [
              'Soundiata Keïta',
              'Kankou Moussa',
              'Samory Touré',
            ]),
          ),
        ],
      ],
      [
        'Le pèlerinage de Kankou Moussa',
        [
          [
            'text',
            'En 1324, l’empereur Kankou Moussa part en pèlerinage à La Mecque en passant par Le Caire.',
          ],
        ],
      ],
    ],
  ],
  [
    '7ème Année',
    'GEO',
    'Les régions naturelles de la Guinée',
    null,
    [
      [
        'Quatre régions',
        [
          [
            'text',
            'La Guinée compte quatre régions naturelles : la Guinée maritime, la Moyenne-Guinée, la Haute-Guinée et la Guinée forestière. Conakry se trouve en Guinée maritime. Le massif du Fouta-Djalon se trouve en Moyenne-Guinée.',
          ],
        ],
      ],
    ],
  ],
  [
    '9ème Année',
    'PHY',
    'Les états de la matière',
    'Solide, liquide, gaz.',
    [
      [
        'Les changements d’état',
        [
          [
            'text',
            'La fusion est le passage de l’état solide à l’état liquide. La glace fond à 0 °C. Au niveau de la mer, l’eau bout à 100 °C.',
          ],
        ],
      ],
    ],
  ],
  [
    '9ème Année',
    'ANG',
    'Talking about yourself',
    null,
    [['My family', [['text', 'I have two sisters and one brother. My father works in Conakry.']]]],
  ],
  [
    '10ème Année',
    'CHI',
    'Atomes et molécules',
    null,
    [
      [
        'La molécule d’eau',
        [
          [
            'text',
            'Une molécule d’eau est formée de deux atomes d’hydrogène et d’un atome d’oxygène.',
          ],
          ['formula', '2\\,H_2 + O_2 \\rightarrow 2\\,H_2O'],
        ],
      ],
    ],
  ],
  [
    '11ème Année',
    'MATH',
    'Les suites arithmétiques',
    null,
    [
      [
        'Le terme général',
        [
          [
            'text',
            'On passe d’un terme au suivant en ajoutant toujours le même nombre, la raison.',
          ],
          ['formula', 'u_n = u_0 + n\\,r'],
        ],
      ],
    ],
  ],
  [
    '12ème Année',
    'BIO',
    'La cellule',
    null,
    [['Le noyau', [['text', 'Le noyau de la cellule contient l’information génétique.']]]],
  ],
  [
    'Terminale',
    'HIST',
    'L’indépendance de la Guinée',
    null,
    [
      [
        'Du référendum à l’indépendance',
        [
          [
            'text',
            'Le 28 septembre 1958, la Guinée vote « non » au référendum. L’indépendance est proclamée le 2 octobre 1958.',
          ],
        ],
      ],
    ],
  ],
  [
    '10ème Année',
    'FR',
    'La phrase complexe',
    null,
    [['Les propositions', [['text', 'Une phrase complexe contient plusieurs verbes conjugués.']]]],
    'draft',
  ],
];

/**
 * Files are stored before the courses are built, since a block holds the address of its file as
 * content.
 */
export function seedCourses(school: School): void {
  // Reads a file that lies beside the module, wherever the process was started, and gives back
  // what the store returns for it.
  const keep = (name: string, type: string) =>
    school.store.keepPublicFile('courses', {
      type,
      bytes: readFileSync(new URL(`./${name}`, import.meta.url)),
    });
  // Made on the spot, so unlike the picture and the video it needs no file on disk.
  const sheet = onePagePdf([
    { text: 'Additionner des fractions', size: 18, bold: true },
    { text: '1)  1/5 + 3/5 = ........' },
    { text: '2)  1/2 + 1/4 = ........' },
    { text: '3)  2/3 + 1/6 = ........' },
  ]);
  // The keys are the ones fractions asks for; the sheet is already in memory and skips keep.
  const files = {
    picture: keep('fraction.png', 'image/png'),
    video: keep('fraction.webm', 'video/webm'),
    sheet: school.store.keepPublicFile('courses', { type: 'application/pdf', bytes: sheet }),
  };
  // Fractions has to stay first: the destructuring takes the first chapter id of the first course
  // and ignores the rest, and the result below is meant for that chapter, which contains a quiz.
  const [chapter] = [fractions(files), ...COURSES].map((course) => seedCourse(school, course));
  // Gives the test pupil one chapter already passed with full mastery, so that progress is visible
  // beside chapters not yet begun.
  const pupil = findUserByEmail(school.store, 'student@ecole.test');
  school.create('course-results', {
    chapter_id: chapter,
    user_id: pupil?.id,
    mastery: 100,
    passed: true,
  });
}

/** Gives the first chapter. */
function seedCourse(
  school: School,
  [className, code, title, description, chapters, status]: Course,
) {
  // The year is looked up for each course, and the class is searched within it, because the same
  // class name may stand in several years.
  const year = runningYear(school);
  const schoolClass = school.find('vadovo-classes', { name: className, vadovo_year_id: year?.id });
  const subject = school.find('subjects', { code });
  // A course hangs on the link between class and subject, not on either of them. If one of the
  // lookups finds nothing, undefined is passed on and no error is raised here, so a mistyped class
  // name or code is easy to miss.
  const line = school.find('class-subjects', {
    vadovo_class_id: schoolClass?.id,
    subject_id: subject?.id,
  });
  const course = school.create('courses', {
    class_subject_id: line?.id,
    title,
    description,
    status: status ?? 'published',
  });
  // Chapters are stored without a position, so the order of creation is the only trace of their
  // order; map keeps it the same as in the tuple.
  const ids = chapters.map(([name, blocks]) => {
    const { id } = school.create('course-chapters', { course_id: course.id, title: name });
    // Blocks do carry a position, counted from 0 within their chapter. Missing metadata is stored
    // as null.
    blocks.forEach(([type, content, metadata = null], position) =>
      school.create('course-blocks', { chapter_id: id, type, content, metadata, position }),
    );
    return id;
  });
  // Undefined for a course without chapters; the caller uses the value of the first course only.
  return ids[0];
}
