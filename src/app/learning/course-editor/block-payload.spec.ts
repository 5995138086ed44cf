/*
 * Checks the way a quiz block takes in both directions: stored metadata of any shape becomes
 * questions the form can show, and the form's fields become the payload to send. Tables of cases
 * vary one set of base fields and one valid question, so each row names just what differs. The
 * last group checks which questions keep a quiz from being saved.
 */
import { createQuizQuestion, normalizeQuizMetadata, QuizQuestion } from '../course.model';
import { BlockFields, buildBlockPayload, isQuizComplete } from './block-payload';

/**
 * The blank content and title are spaces, not empty strings, so the cases also show that text is
 * trimmed before it is judged. The metadata must come back unchanged for texts and pictures, and
 * vanish for formulas.
 */
const fields: BlockFields = {
  blockType: 'text',
  blockContent: '  ',
  blockMetadata: { alt: 'Une carte' },
  quizTitle: ' ',
  quizQuestions: [],
  videoTitle: '',
  videoSource: 'external',
};
const option = (id: string, label = id) => ({ id, label });
/**
 * Option c has a blank label on purpose: it is left out of the payload, and choosing it as the
 * right answer must make the question incomplete.
 */
const question: QuizQuestion = {
  id: 'q',
  prompt: 'Combien ?',
  options: [option('a'), option('b'), option('c', ' ')],
  correct_option_id: 'a',
  explanation: 'Parce que.',
};

describe('a stored quiz', () => {
  const blank = {
    prompt: '',
    correct_option_id: '',
    options: [{ label: '' }, { label: '' }],
  };

  it.each([
    ['nothing', null, { questions: [blank] }],
    ['a title that is no text', { title: 5, questions: [] }, { questions: [blank] }],
    [
      'questions that are no list',
      { title: 'T', questions: 'x' },
      { title: 'T', questions: [blank] },
    ],
    ['a question that is none', { questions: [null] }, { questions: [blank] }],
    [
      'too few answers',
      { questions: [{ ...question, options: [option('a')] }] },
      { questions: [{ ...question, options: blank.options }] },
    ],
    ['all it needs', { title: 'T', questions: [question] }, { title: 'T', questions: [question] }],
  ])('with %s can be shown', (_, metadata, quiz) => {
    // `toMatchObject` ignores properties that the expectation doesn't name, so the ids of newly
    // made questions and options don't matter. The lengths of the arrays still do.
    expect(normalizeQuizMetadata(metadata)).toMatchObject(quiz);
  });
});

describe('what a block sends', () => {
  // A full address whose path holds `/storage/` is expected to be sent as the part after it, here
  // 'courses/a.png'.
  const picture = 'https://old.example/storage/courses/a.png';

  it.each<[string, Partial<BlockFields>, object]>([
    ['a blank text', {}, { content: null, metadata: { alt: 'Une carte' } }],
    [
      'a text',
      { blockContent: ' Bonjour ' },
      { content: 'Bonjour', metadata: { alt: 'Une carte' } },
    ],
    [
      'a formula',
      { blockType: 'formula', blockContent: ' x^2' },
      { content: 'x^2', metadata: null },
    ],
    [
      'a picture',
      { blockType: 'image', blockContent: picture },
      { content: 'courses/a.png', metadata: { alt: 'Une carte' } },
    ],
    ['a video', { blockType: 'video' }, { content: null, metadata: { source: 'external' } }],
    [
      'a quiz, without its blank answers',
      { blockType: 'quiz', quizTitle: ' QCM ', quizQuestions: [question] },
      {
        content: null,
        metadata: {
          title: 'QCM',
          questions: [{ ...question, options: [option('a'), option('b')] }],
        },
      },
    ],
  ])('for %s', (_, changes, payload) => {
    // Each row's changes are spread last and so override the base fields; the rest stays as above.
    expect(buildBlockPayload({ ...fields, ...changes })).toEqual(payload);
  });

  it.each<[string, Partial<QuizQuestion>]>([
    ['without a text', { prompt: ' ' }],
    ['with one answer', { options: [option('a'), option('b', '')] }],
    ['without a right answer', { correct_option_id: '' }],
    ['whose right answer is blank', { correct_option_id: 'c' }],
    ['whose right answer is gone', { correct_option_id: 'd' }],
  ])('refuses a question %s', (_, changes) => {
    // Shows that the unchanged question passes, so that the refusals below can come only from the
    // change.
    expect(isQuizComplete([question])).toBe(true);
    // The altered question stands second, after a valid one: a check of the first question alone
    // would not notice it.
    expect(isQuizComplete([question, { ...question, ...changes }])).toBe(false);
    expect(isQuizComplete([question, createQuizQuestion()])).toBe(false);
  });
});
