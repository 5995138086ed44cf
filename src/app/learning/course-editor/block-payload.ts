import { toStoragePath, VideoSource } from '../course-media';
import { BlockPayload, BlockType, QuizQuestion } from '../course.model';

/** What the form of a block holds; each type uses its part of it. */
export interface BlockFields {
  blockType: BlockType;
  /** The text, the formula, the quiz's introduction, the file's path or the address. */
  blockContent: string;
  /** As it was stored: the form doesn't show it, and must not lose it. */
  blockMetadata: object | null;
  quizTitle: string;
  quizQuestions: readonly QuizQuestion[];
  videoTitle: string;
  videoSource: VideoSource;
}

export function buildBlockPayload(fields: BlockFields): BlockPayload {
  const { blockType, blockContent, blockMetadata } = fields;
  const content = blockContent.trim() || null;
  switch (blockType) {
    case 'formula':
      return { content, metadata: null };
    case 'video': {
      const title = fields.videoTitle.trim();
      return { content, metadata: { source: fields.videoSource, ...(title && { title }) } };
    }
    case 'quiz': {
      const title = fields.quizTitle.trim();
      const questions = fields.quizQuestions.map((question) => ({
        ...question,
        options: labelled(question),
      }));
      return { content, metadata: { ...(title && { title }), questions } };
    }
    case 'text':
      return { content, metadata: blockMetadata };
    default:
      return { content: toStoragePath(blockContent), metadata: blockMetadata };
  }
}

/** Each question is asked, has two answers at least, and one of those sent is the right one. */
export const isQuizComplete = (questions: readonly QuizQuestion[]): boolean =>
  questions.every((question) => {
    const options = labelled(question);
    const hasRightOne = options.some(({ id }) => id === question.correct_option_id);
    return !isBlank(question.prompt) && options.length > 1 && hasRightOne;
  });

const labelled = ({ options }: QuizQuestion) => options.filter(({ label }) => !isBlank(label));
const isBlank = (text: unknown) => !(typeof text === 'string' && text.trim());
