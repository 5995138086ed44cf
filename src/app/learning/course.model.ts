import { ClassSubject } from '../school-data/pedagogy.model';
import { PersonName, personOrDash } from '../school-data/teacher.model';

export type CourseStatus = 'draft' | 'published' | 'archived';

export interface Course {
  id: number;
  title: string;
  description: string | null;
  status: CourseStatus;
  class_subject?: ClassSubject | null;
  vadovo_class?: { name: string } | null;
  teacher?: PersonName | null;
  /** In reading order. Lists leave them out. */
  chapters?: CourseChapter[] | null;
}

export const formatTeacherName = ({ teacher }: Course) => personOrDash(teacher);

/** Where the server keeps a file of a course. */
export interface CourseUploadResult {
  path: string;
}

export interface CourseChapter {
  id: number;
  title: string;
  blocks?: CourseBlock[] | null;
}

export const BLOCK_TYPES = ['text', 'formula', 'image', 'pdf', 'video', 'quiz'] as const;
export type BlockType = (typeof BLOCK_TYPES)[number];
export type FileKind = Extract<BlockType, 'image' | 'pdf' | 'video'>;

/** What `content` holds depends on the type: a text, a formula's source, a file's path or an address. */
export interface BlockPayload {
  content: string | null;
  metadata: object | null;
}

export interface CourseBlock extends BlockPayload {
  id: number;
  /** A newer server may know further types. */
  type: BlockType | (string & {});
  position: number;
}

interface QuizOption {
  id: string;
  label: string;
}

export interface QuizQuestion {
  id: string;
  prompt: string;
  options: QuizOption[];
  /** Empty while none is chosen. */
  correct_option_id: string;
  explanation?: string | null;
}

interface QuizMetadata {
  title?: string;
  questions: QuizQuestion[];
}

/** Question id to the id of the chosen option. */
export type QuizAnswers = Readonly<Record<string, string>>;

export interface ChapterProgress {
  chapter_id: number;
  unlocked: boolean;
  consolidation_passed: boolean;
  /** Percent. */
  mastery: number;
}

export interface LearningProgress {
  pass_percent: number;
  chapters: ChapterProgress[];
}

export interface ConsolidationQuiz {
  title?: string | null;
  questions: QuizQuestion[];
}

export interface ConsolidationResult {
  passed: boolean;
  percent: number;
  mastery: number;
  chapters: ChapterProgress[];
  next_chapter_id: number | null;
}

export interface CourseListFilter {
  vadovoYearId?: number | null;
  vadovoClassId?: number | null;
  classSubjectId?: number | null;
  status?: string | null;
}

const freshId = (prefix: string) => prefix + Math.random().toString(36).slice(2, 9);

export const createQuizOption = (): QuizOption => ({ id: freshId('opt_'), label: '' });

export const createQuizQuestion = (): QuizQuestion => ({
  id: freshId('q_'),
  prompt: '',
  options: [createQuizOption(), createQuizOption()],
  correct_option_id: '',
});

/** The quiz that a block shows or edits, whatever was stored: at least one question, each with two answers. */
export function normalizeQuizMetadata(metadata: unknown): QuizMetadata {
  const { title, questions } = Object(metadata) as Partial<Record<keyof QuizMetadata, unknown>>;
  const stored = (Array.isArray(questions) ? questions : []).map(completed);
  return {
    ...(typeof title === 'string' && { title }),
    questions: stored.length ? stored : [createQuizQuestion()],
  };
}

function completed(stored: unknown): QuizQuestion {
  const blank = createQuizQuestion();
  const question = { ...blank, ...(Object(stored) as Partial<QuizQuestion>) };
  const options: unknown = question.options;
  const isWhole = Array.isArray(options) && options.length > 1 && options.every(isRecord);
  return isWhole ? question : { ...question, options: blank.options };
}

const isRecord = (value: unknown) => typeof value === 'object' && value !== null;
