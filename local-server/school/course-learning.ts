/*
 * Leads a pupil through a course: hands out quizzes, marks the answers and opens the next chapter.
 * `quizFor` stores the questions it gives, `score` marks against that stored quiz and saves the
 * best result, and `progressOf` reads the results to decide what is open. Questions come from the
 * quiz blocks or, where there are none, from the chapter's text, which also feeds `tutorAnswer`;
 * that one matches words and nothing more.
 */
import type { School } from '../server/store.ts';

/** A course, its chapters and blocks as they are stored; the calls around them stand in `sections/courses.ts`. */
export interface CourseRow {
  class_subject_id: number;
  title: string;
  description: string | null;
  status: string;
}

export interface Chapter {
  course_id: number;
  title: string;
}

export interface Block {
  chapter_id: number;
  type: string;
  content: string | null;
  metadata: { title?: string; questions?: Question[] } | null;
  position: number;
}

export interface Question {
  id: string;
  prompt: string;
  options: { id: string; label: string }[];
  correct_option_id: string;
  explanation?: string;
}

/** The questions that one pupil has been given at the end of a chapter. */
interface Quiz {
  round: number;
  questions: Question[];
}

interface Result {
  mastery: number;
  passed: boolean;
}

export const PASS_PERCENT = 70;

export const chaptersOf = (school: School, course_id: number) =>
  school.list<Chapter>('course-chapters', { course_id });

export const blocksOf = (school: School, chapter_id: number) =>
  school
    .list<Block>('course-blocks', { chapter_id })
    .sort((a, b) => a.position - b.position || a.id - b.id);

/** The first chapter is open, each other one once the one before it is passed. */
export function progressOf(school: School, user_id: number, course_id: number) {
  let unlocked = true;
  return chaptersOf(school, course_id).map(({ id }) => {
    const result = school.find<Result>('course-results', { chapter_id: id, user_id });
    const chapter = {
      chapter_id: id,
      unlocked,
      consolidation_passed: result?.passed ?? false,
      mastery: result?.mastery ?? 0,
    };
    // Set after the chapter's own entry is built, so it acts on the next one. If just the first of
    // three chapters is passed, they come out open, open and closed.
    unlocked = chapter.consolidation_passed;
    return chapter;
  });
}

/** How far a pupil is in all published courses of a subject. */
export function subjectProgress(school: School, user_id: number, class_subject_id: number) {
  const chapters = school
    .list('courses', { class_subject_id, status: 'published' })
    .flatMap(({ id }) => progressOf(school, user_id, id));
  const completed = chapters.filter((chapter) => chapter.consolidation_passed).length;
  return {
    progress_percent: chapters.length ? Math.round((completed / chapters.length) * 100) : 0,
    completed_chapters: completed,
    total_chapters: chapters.length,
  };
}

/** The same questions until new ones are asked for. */
export function quizFor(school: School, user_id: number, chapter_id: number, isNew: boolean) {
  const known = school.find<Quiz>('course-quizzes', { chapter_id, user_id });
  if (known && !isNew) return known.questions;
  // The round both turns the lists and marks the ids, so answers to an earlier round no longer fit
  // in `score`. Options may move freely because the right one is known by its id.
  const round = (known?.round ?? 0) + 1;
  const questions = turned(questionsOf(school, chapter_id), round).map((question) => ({
    ...question,
    id: `${round}-${question.id}`,
    options: turned(question.options, round),
  }));
  school.put('course-quizzes', { chapter_id, user_id }, { round, questions });
  return questions;
}

/** Percent of right answers; nothing when the answers are about other questions than those given. */
export function score(
  school: School,
  user_id: number,
  chapter_id: number,
  answers: Record<string, unknown>,
): number | null {
  const quiz = school.find<Quiz>('course-quizzes', { chapter_id, user_id });
  const given = quiz?.questions.map(({ id }) => id).sort() ?? [];
  // Every question needs an answer and no other key may be there. The ids are sorted on both
  // sides, so the order of answering does not matter.
  if (!quiz || given.join() !== Object.keys(answers).sort().join()) return null;
  const right = quiz.questions.filter((one) => answers[one.id] === one.correct_option_id).length;
  const percent = Math.round((right / quiz.questions.length) * 100);
  const before = school.find<Result>('course-results', { chapter_id, user_id });
  // A later, worse attempt takes nothing away: 80 and then 50 returns 50, but mastery stays 80 and
  // the chapter passed.
  school.put(
    'course-results',
    { chapter_id, user_id },
    {
      mastery: Math.max(percent, before?.mastery ?? 0),
      passed: percent >= PASS_PERCENT || !!before?.passed,
    },
  );
  return percent;
}

const turned = <T>(list: readonly T[], by: number): T[] => {
  // Four steps on a list of a, b, c start at 1 and give b, c, a. The `|| 1` keeps an empty list
  // from a remainder by zero, which is NaN.
  const start = by % (list.length || 1);
  return [...list.slice(start), ...list.slice(0, start)];
};

function questionsOf(school: School, chapter_id: number): Question[] {
  // Two blocks may use the same question id, so the block's id goes before it.
  const asked = blocksOf(school, chapter_id).flatMap(({ id, type, metadata }) =>
    type === 'quiz'
      ? (metadata?.questions ?? []).map((question) => ({ ...question, id: `${id}-${question.id}` }))
      : [],
  );
  return asked.length ? asked : [questionAbout(school, chapter_id)];
}

/** So that a course written a minute ago can be followed to its end. */
function questionAbout(school: School, chapter_id: number): Question {
  const [sentence] = sentencesOf(school, chapter_id);
  // The right answer is listed first below, but `turned` shifts the options by the round: round 1
  // gives b, c, a.
  const right = sentence ?? school.get<Chapter>('course-chapters', chapter_id)?.title ?? '';
  return {
    id: 'text',
    prompt: 'Laquelle de ces phrases avez-vous lue dans ce chapitre ?',
    options: [
      { id: 'a', label: right },
      { id: 'b', label: 'La bibliothèque ferme à midi le samedi.' },
      { id: 'c', label: 'Le car de ramassage part à sept heures.' },
    ],
    correct_option_id: 'a',
    explanation: 'Elle se trouve dans le texte du chapitre.',
  };
}

function sentencesOf(school: School, chapter_id: number): string[] {
  // The split falls on the space after a mark, which stays with its sentence. The space before a
  // French question mark follows a word and does not split.
  const texts = blocksOf(school, chapter_id).filter(({ type }) => type === 'text');
  return texts.flatMap(({ content }) =>
    (content ?? '').split(/(?<=[.!?])\s+/).filter((sentence) => sentence.trim()),
  );
}

/** A hint is the sentence that shares most words with the question; an explanation, all that share any. */
export function tutorAnswer(
  school: School,
  chapter_id: number,
  question: string,
  kind: 'hint' | 'explain',
): string {
  // Words under four letters or digits are left out, and a repeated word counts once.
  const wordsOf = (text: string) => new Set(text.toLowerCase().match(/[\p{L}\d]{4,}/gu) ?? []);
  const wanted = wordsOf(question);
  const sentences = sentencesOf(school, chapter_id).map((text) => ({
    text,
    shared: [...wordsOf(text)].filter((word) => wanted.has(word)).length,
  }));
  // `toSorted` leaves `sentences` in the order of the text, which the explanation needs. Equal
  // counts keep that order too, so a question that shares no word gets the first sentence as its
  // hint.
  const [best] = sentences.toSorted((a, b) => b.shared - a.shared);
  const from = '(Serveur de démonstration)';
  if (!best) return `${from} Ce chapitre n'a pas de texte : regardez ses documents.`;
  if (kind === 'hint') return `${from} Un indice : relisez « ${best.text} »`;
  const related = sentences.filter(({ shared }) => shared > 0);
  const told = related.length ? related : sentences.slice(0, 3);
  return `${from} Voici ce que dit le cours : ${told.map(({ text }) => text).join(' ')}`;
}
