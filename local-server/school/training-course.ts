/** The teachers' training as a school gives it. The server keeps what `Answers` holds to itself. */
export interface Lesson extends Answers {
  /**
   * Ids run on from one module to the next, 1 to 6, instead of starting again, so an id alone
   * picks out a lesson in `LESSONS`. A new lesson needs one that neither module uses.
   */
  id: number;
  /**
   * The type goes with the optional fields that are filled: `content` for theory, `quiz` and
   * `right` for the quiz and the final exam, `points` for the two written tasks, `lines` with
   * `scenario_key` and `min_exchanges` for the roleplay. The compiler does not check this pairing,
   * so a lesson that lacks its fields still compiles.
   */
  type: 'theory' | 'quiz' | 'practice_chat' | 'situation_analysis' | 'roleplay' | 'final_exam';
  title: string;
  duration_min: number;
  /**
   * Left out for the theory lesson, which asks nothing; the others range from 60 to 75. Where the
   * four questions of a quiz count equally, a threshold of 70 takes three right answers, as two
   * make only 50.
   */
  passing_score?: number;
  /**
   * `bullets` is required, so a section without a list carries an empty array and readers can loop
   * over it without a test.
   */
  content?: { sections: { heading: string; body: string; bullets: string[] }[] };
  /**
   * Nothing in a question tells which option is right; that stands in `right`, matched by place.
   * Question ids begin with the lesson's own, 21 to 24 in lesson 2 and 61 to 64 in lesson 6, which
   * keeps them distinct across lessons.
   */
  quiz?: { id: number; question: string; options: string[] }[];
  /**
   * It asks for the same four things that the lesson's `points` look for: objective, example,
   * group exercise and final question. Change one and the other has to follow.
   */
  practice_prompt?: string;
  /**
   * The line breaks are part of the text: four headings, each on its own line and ending in a
   * colon.
   */
  situation_template?: string;
  scenario_key?: string;
  /**
   * The roleplay asks for 4 and has 5 `lines`, enough for an opening and one reply to each of four
   * answers.
   */
  min_exchanges?: number;
}

/**
 * A lesson holds these fields next to its questions, in the same object, so they have to be taken
 * out before a lesson is sent to the application. `right` counts options from 0: in lesson 2, [0,
 * 2, 1, 1] gives question 22 its third option, the raised slates. Moving a question or an option
 * therefore means changing `right` too.
 */
interface Answers {
  /** The right option of each question, in order. */
  right?: number[];
  /** What a good text speaks of, and how one finds it there. */
  points?: [name: string, found: RegExp][];
  /** What the character says, one line after the other. */
  lines?: string[];
}

/**
 * The subtitle gives the number of lessons as plain text, so it does not follow when `MODULES`
 * gains or loses one.
 */
export const COURSE = {
  code: 'FE-01',
  title: 'Enseigner et accompagner une classe nombreuse',
  subtitle: 'Six leçons évaluées, à faire à votre rythme',
};

/**
 * The weights add up to 100, which keeps a weighted average on the scale of the marks: 80, 60 and
 * 72 give 32 + 21 + 18 = 71. Changing one weight means adjusting another.
 */
export const RUBRIC = [
  { criterion: 'method', label: 'Méthode et préparation', weight: 40 },
  { criterion: 'care', label: "Écoute et protection de l'élève", weight: 35 },
  { criterion: 'words', label: 'Clarté du propos', weight: 25 },
];

/**
 * Separate from the `passing_score` of each lesson: changing either leaves the other as it is.
 */
export const PASSING_AVERAGE = 70;

/**
 * In `points`, one alternative of a pattern is enough, in either case and even inside a word:
 * "absen" finds both "absent" and "absence". Classes such as [ée] also accept words typed without
 * accents. The patterns have no global flag, so testing one repeatedly keeps no position between
 * texts.
 */
export const MODULES: { id: number; title: string; lessons: Lesson[] }[] = [
  {
    id: 1,
    title: 'Préparer et conduire la leçon',
    lessons: [
      {
        id: 1,
        type: 'theory',
        title: 'Une leçon de 55 minutes avec soixante élèves',
        duration_min: 10,
        content: {
          sections: [
            {
              heading: 'Un seul objectif',
              body: "Écrivez en une phrase ce que l'élève saura faire à la fin de l'heure. Tout ce qui n'y mène pas attend une autre leçon.",
              bullets: [],
            },
            {
              heading: 'Quatre temps',
              body: 'Une classe nombreuse suit mieux quand le travail change de forme.',
              bullets: [
                '5 minutes : deux questions sur la leçon précédente.',
                "15 minutes : l'explication, avec un exemple complet au tableau.",
                '25 minutes : un exercice par groupes de quatre ; vous circulez.',
                '10 minutes : correction, puis une question à laquelle chacun répond sur son ardoise.',
              ],
            },
            {
              heading: 'Voir qui a compris',
              body: "Demandez à tous, pas seulement à ceux qui lèvent la main. Les ardoises levées montrent en un regard ce qu'il faut reprendre.",
              bullets: [],
            },
          ],
        },
      },
      {
        id: 2,
        type: 'quiz',
        title: 'Vérifier que la classe a compris',
        duration_min: 8,
        passing_score: 70,
        quiz: [
          {
            id: 21,
            question: "Que fixe-t-on en premier quand on prépare l'heure ?",
            options: [
              "Ce que l'élève saura faire à la fin",
              "Le nombre d'exercices",
              'La place des élèves',
            ],
          },
          {
            id: 22,
            question: 'Quel moyen montre en un regard ce que toute la classe a compris ?',
            options: [
              'Interroger un volontaire',
              'Demander « Avez-vous compris ? »',
              'Faire lever les ardoises',
            ],
          },
          {
            id: 23,
            question: 'La moitié des ardoises est fausse. Que faites-vous ?',
            options: [
              'Je passe à la suite, le programme est long',
              "Je reprends l'exemple autrement, puis je repose une question",
              'Je punis les élèves distraits',
            ],
          },
          {
            id: 24,
            question: "Pendant l'exercice par groupes, où est l'enseignant ?",
            options: [
              "À son bureau, pour corriger d'autres copies",
              'Entre les groupes, pour voir et relancer',
              'Dans le couloir',
            ],
          },
        ],
        right: [0, 2, 1, 1],
      },
      {
        id: 3,
        type: 'practice_chat',
        title: 'Écrire le déroulé de votre prochaine leçon',
        duration_min: 20,
        passing_score: 60,
        practice_prompt:
          "Choisissez une leçon de la semaine prochaine. Donnez son objectif, l'exemple que vous montrerez, l'exercice des groupes et la question qui vérifiera que chacun a compris.",
        points: [
          ["l'objectif de la leçon", /objectif|saura|sauront|capable/i],
          ['un exemple montré à la classe', /exemple|tableau|montre/i],
          ['un exercice par groupes', /groupe|bin[ôo]me|exercice/i],
          ['la vérification finale', /v[ée]rifi|ardoise|question/i],
        ],
      },
    ],
  },
  {
    id: 2,
    title: "Écouter et protéger l'élève",
    lessons: [
      {
        id: 4,
        type: 'situation_analysis',
        title: "L'élève qui ne vient plus le lundi",
        duration_min: 15,
        passing_score: 60,
        situation_template:
          "Faits observés :\nCe que dit l'élève :\nCe que je propose :\nQui j'informe :",
        points: [
          ['des faits datés, sans jugement', /lundi|absen|semaine|fois/i],
          ["la parole de l'élève", /dit|explique|raconte/i],
          ['la famille', /parent|famille|m[èe]re|p[èe]re|tuteur/i],
          ['la direction', /direction|directeur|directrice|censeur/i],
        ],
      },
      {
        id: 5,
        type: 'roleplay',
        title: "Recevoir la mère d'un élève en difficulté",
        duration_min: 15,
        passing_score: 75,
        scenario_key: 'mother_of_pupil',
        min_exchanges: 4,
        lines: [
          "Bonjour. Vous m'avez fait venir pour mon fils. Qu'a-t-il encore fait ?",
          'À la maison, il dit que tout va bien. Je vends au marché jusqu’au soir, je ne vois pas ses cahiers.',
          "Il a peur des mathématiques, je crois. Il n'ose pas demander devant les autres.",
          'Son grand frère pourrait l’aider. Que doit-il lui faire travailler ?',
          'Je comprends mieux. Quand est-ce que nous nous revoyons ?',
        ],
      },
      {
        id: 6,
        type: 'final_exam',
        title: 'Examen final',
        duration_min: 15,
        passing_score: 70,
        quiz: [
          {
            id: 61,
            question: 'Un élève vous confie un fait grave. Que lui promettez-vous ?',
            options: [
              'De garder le secret',
              "D'en parler seulement à ceux qui peuvent le protéger",
              "De l'interroger devant la classe",
            ],
          },
          {
            id: 62,
            question: "Par quoi commence l'entretien avec une famille ?",
            options: [
              'Par des faits précis, et un progrès',
              'Par la liste des punitions',
              'Par la comparaison avec les autres élèves',
            ],
          },
          {
            id: 63,
            question: 'Comment termine-t-on une heure de cours ?',
            options: [
              'Avec la sonnerie',
              'En dictant le résumé suivant',
              'Par une question à laquelle chacun répond',
            ],
          },
          {
            id: 64,
            question: 'Un élève se blesse pendant le cours. Que faites-vous ?',
            options: [
              "Je reste avec lui et je fais appeler l'infirmerie",
              'Je le renvoie seul chez lui',
              "J'attends la récréation",
            ],
          },
        ],
        right: [1, 0, 2, 0],
      },
    ],
  },
];

/**
 * Built once on loading, in the order of the modules. The entries are the very objects in
 * `MODULES`, answers included, so changing one here changes it there.
 */
export const LESSONS = MODULES.flatMap(({ lessons }) => lessons);
