/*
 * Runs courses from writing to learning: leaders and teachers build chapters out of ordered
 * blocks, and pupils work through them with a tutor and quizzes. Rights aren't stored on the
 * course but follow from its class subject, which names the class and the teacher. Reading goes
 * through `readable`, and changes to existing content through `writable` and the helpers built on
 * it. Most writing routes answer with the whole course, read again after the change.
 */
import { LEADERS } from '../school/accounts.ts';
import {
  type Block,
  blocksOf,
  type Chapter,
  chaptersOf,
  type CourseRow,
  PASS_PERCENT,
  progressOf,
  quizFor,
  score,
  tutorAnswer,
} from '../school/course-learning.ts';
import type { SchoolClass } from '../school/pupil-classes.ts';
import { teacherOf } from '../school/teachers.ts';
import { classesOf } from '../school/timetable.ts';
import {
  type Api,
  type Call,
  refuse,
  requireFields,
  type Role,
  type Section,
} from '../server/section.ts';
import type { Row, School } from '../server/store.ts';

/**
 * Ties a class, a subject and perhaps a teacher together; changing the teacher here moves the
 * right to edit its courses.
 */
interface Line {
  vadovo_class_id: number;
  subject_id: number;
  teacher_user_id: number | null;
}

/**
 * These keys serve twice: as the `kind` of an upload and, through BLOCK_TYPES, as types of block.
 * A kind added here is accepted in both places.
 */
const FILE_TYPES: Record<string, string[]> = {
  image: ['image/png', 'image/jpeg', 'image/gif', 'image/webp'],
  pdf: ['application/pdf'],
  video: ['video/mp4', 'video/webm', 'video/ogg'],
};
const BLOCK_TYPES = ['text', 'formula', 'quiz', ...Object.keys(FILE_TYPES)];
/**
 * In bytes: 52,428,800. A file of exactly this size still passes.
 */
const LARGEST_FILE = 50 * 1024 * 1024;
const WRITERS: readonly Role[] = [...LEADERS, 'teacher'];

const lineOf = (school: School, { class_subject_id }: Pick<CourseRow, 'class_subject_id'>) =>
  school.get<Line>('class-subjects', class_subject_id);

/** Which courses the caller may know of. */
function reader(call: Call): (course: CourseRow) => boolean {
  const { school, user } = call;
  if (LEADERS.includes(user.role)) return () => true;
  // Teachers also see their drafts, unlike pupils.
  if (user.role === 'teacher')
    return (course) => lineOf(school, course)?.teacher_user_id === user.id;
  // Worked out once, outside the returned function, so that filtering a long list doesn't repeat
  // it for each course.
  const classes = new Set(classesOf(call).map(({ id }) => id));
  return (course) =>
    course.status === 'published' && classes.has(lineOf(school, course)?.vadovo_class_id ?? 0);
}

/**
 * A hidden course and a missing one give the same 404, so a pupil can't learn from the answer that
 * a draft exists.
 */
function readable(call: Call, id = call.id): Row<CourseRow> {
  const course = call.school.get<CourseRow>('courses', id);
  return course && reader(call)(course) ? course : refuse(404, "Ce cours n'existe pas.");
}

/** Courses are written by the school's leaders and by whoever teaches the subject. */
function checkWriter({ school, user }: Call, course: Pick<CourseRow, 'class_subject_id'>): void {
  const isOwn = user.role === 'teacher' && lineOf(school, course)?.teacher_user_id === user.id;
  if (!isOwn && !LEADERS.includes(user.role)) refuse(403);
}

/**
 * Existence is checked first, then rights: 404 for a course that is gone, 403 for one that belongs
 * to someone else.
 */
function writable(call: Call, id: unknown): Row<CourseRow> {
  const course = call.school.get<CourseRow>('courses', id);
  if (!course) return refuse(404, "Ce cours n'existe plus.");
  checkWriter(call, course);
  return course;
}

/**
 * A chapter has no rights of its own; the check climbs to its course, and for a block from block
 * to chapter to course.
 */
function writableChapter(call: Call, id: unknown): Row<Chapter> {
  const chapter = call.school.get<Chapter>('course-chapters', id);
  if (!chapter) return refuse(404, "Ce chapitre n'existe plus.");
  writable(call, chapter.course_id);
  return chapter;
}

function writableBlock(call: Call) {
  const block = call.school.get<Block>('course-blocks', call.id);
  if (!block) return refuse(404, "Ce bloc n'existe plus.");
  return { block, chapter: writableChapter(call, block.chapter_id) };
}

/**
 * Copes with a class subject that is gone: class_subject is then undefined, while class and
 * teacher are null.
 */
function view(school: School, course: Row<CourseRow>) {
  const line = lineOf(school, course);
  return {
    ...course,
    class_subject: line && { ...line, subject: school.get('subjects', line.subject_id) },
    vadovo_class: school.get<SchoolClass>('vadovo-classes', line?.vadovo_class_id) ?? null,
    teacher: line ? teacherOf(line, school) : null,
  };
}

/**
 * Reads the course again by id, so a caller that has just changed it gets the new values. It
 * checks no rights; that must be done before.
 */
function whole(school: School, id: number) {
  const course = school.get<CourseRow>('courses', id);
  if (!course) return refuse(404);
  const chapters = chaptersOf(school, id).map((chapter) => ({
    ...chapter,
    blocks: blocksOf(school, chapter.id),
  }));
  return { ...view(school, course), chapters };
}

/**
 * Fields left out become null, so editing a block replaces all three: a patch without content
 * clears the content.
 */
function checkedBlock({ body }: Call): Pick<Block, 'type' | 'content' | 'metadata'> {
  const { type, content, metadata } = body as unknown as Block;
  if (!BLOCK_TYPES.includes(type)) refuse(422, "Ce type de bloc n'existe pas.");
  return { type, content: content ?? null, metadata: metadata ?? null };
}

/** The chapter that a pupil works on; 403 while it is locked. */
function openChapter(call: Call): { course: Row<CourseRow>; chapter_id: number } {
  call.only(['student']);
  const course = readable(call);
  const chapter_id = Number(call.params['chapter']);
  // Looks the chapter up in the pupil's progress on this course, so a chapter of another course
  // isn't found, nor is an id that isn't a number.
  const chapter = progressOf(call.school, call.user.id, course.id).find(
    (one) => one.chapter_id === chapter_id,
  );
  if (!chapter) return refuse(404, "Ce chapitre n'existe plus.");
  if (!chapter.unlocked) refuse(403, 'Ce chapitre est encore fermé.');
  return { course, chapter_id };
}

function writingRoutes(api: Api): void {
  api.post('/courses', (call) => {
    const { school, body } = call;
    call.only(WRITERS);
    requireFields(body, ['class_subject_id', 'title']);
    const class_subject_id = Number(body['class_subject_id']);
    // Must be checked here: checkWriter lets leaders pass without a class subject, and the course
    // would then belong to none.
    if (!lineOf(school, { class_subject_id })) refuse(422, "Cette matière n'existe pas.");
    checkWriter(call, { class_subject_id });
    const { title, description = null } = body;
    // Starts as a draft, which pupils can't see until it is published.
    const course = school.create('courses', {
      class_subject_id,
      title,
      description,
      status: 'draft',
    });
    return { data: whole(school, course.id) };
  });

  api.patch('/courses/:id', (call) => {
    // Sent fields override stored ones: a body with only a title keeps the description. Just these
    // two are written back, so a status in the body has no effect here.
    const { title, description } = { ...writable(call, call.id), ...call.body };
    requireFields({ title }, ['title']);
    call.school.change('courses', call.id, { title, description });
    return { data: whole(call.school, call.id) };
  });

  api.put('/courses/:id/publish', (call) => {
    writable(call, call.id);
    const { status } = call.body;
    if (status !== 'published' && status !== 'draft') refuse(422, "Cet état n'existe pas.");
    call.school.change('courses', call.id, { status });
    return { data: whole(call.school, call.id) };
  });

  api.post('/course-chapters', (call) => {
    const { school, body } = call;
    const course = writable(call, body['course_id']);
    requireFields(body, ['title']);
    const data = school.create('course-chapters', { course_id: course.id, title: body['title'] });
    return { data, course: whole(school, course.id) };
  });

  api.delete('/course-chapters/:id', (call) => {
    const { id } = writableChapter(call, call.id);
    // Everything that refers to the chapter goes first, so that no block, result or quiz is left
    // pointing to a missing chapter.
    for (const resource of ['course-blocks', 'course-results', 'course-quizzes'])
      call.school.removeAll(resource, { chapter_id: id });
    call.school.remove('course-chapters', id);
  });

  api.post('/course-blocks/reorder', (call) => {
    const { school, body } = call;
    const chapter = writableChapter(call, body['chapter_id']);
    const places = body['blocks'] as { id: number; position: number }[];
    // Turns a list into a text that doesn't depend on order: ids 3, 1, 2 and 2, 3, 1 both give
    // '1,2,3'. sort() compares as text, which does no harm because both sides are sorted alike.
    const ids = (rows: readonly { id: number }[]) =>
      rows
        .map(({ id }) => id)
        .sort()
        .join();
    // The list must name exactly the blocks that the chapter has now. If one was added or deleted
    // since the page was loaded, nothing is moved.
    if (!Array.isArray(places) || ids(places) !== ids(blocksOf(school, chapter.id)))
      refuse(422, 'Les blocs de ce chapitre ont changé entre-temps.');
    for (const { id, position } of places) school.change('course-blocks', id, { position });
    return { data: whole(school, chapter.course_id) };
  });

  api.post('/course-blocks', (call) => {
    const { school, body } = call;
    const chapter = writableChapter(call, body['chapter_id']);
    // In an empty chapter -1 + 1 puts the first block at 0; after a last block at 4, the new one
    // gets 5.
    const last = blocksOf(school, chapter.id).at(-1)?.position ?? -1;
    const block = { ...checkedBlock(call), chapter_id: chapter.id, position: last + 1 };
    const data = school.create('course-blocks', block);
    return { data, course: whole(school, chapter.course_id) };
  });

  api.patch('/course-blocks/:id', (call) => {
    const { block, chapter } = writableBlock(call);
    const data = call.school.change('course-blocks', block.id, checkedBlock(call));
    return { data, course: whole(call.school, chapter.course_id) };
  });

  api.delete('/course-blocks/:id', (call) => {
    const { block } = writableBlock(call);
    call.school.remove('course-blocks', block.id);
  });

  api.post('/course-uploads', ({ school, body, files, only }) => {
    only(WRITERS);
    const { file } = files;
    if (!file) return refuse(422, 'Choisissez un fichier.');
    // The file must suit the announced kind: a PNG sent as 'pdf' is refused, and so is a kind
    // without a list, such as 'audio'.
    if (!FILE_TYPES[String(body['kind'])]?.includes(file.type))
      refuse(422, "Ce type de fichier n'est pas accepté.");
    if (file.bytes.length > LARGEST_FILE) refuse(422, 'Le fichier dépasse 50 Mo.');
    return { data: { path: school.store.keepPublicFile('courses', file) } };
  });
}

function learningRoutes(api: Api): void {
  api.get('/courses/:id/learning-progress', (call) => {
    call.only(['student']);
    const { id } = readable(call);
    const chapters = progressOf(call.school, call.user.id, id);
    return { data: { pass_percent: PASS_PERCENT, chapters } };
  });

  // Registers two routes that differ only in the last part of the path, which is also passed on to
  // tutorAnswer.
  for (const kind of ['hint', 'explain'] as const)
    api.post(`/courses/:id/chapters/:chapter/tutor/${kind}`, (call) => {
      const { chapter_id } = openChapter(call);
      const question = String(call.body['message'] ?? '');
      return { data: { reply: tutorAnswer(call.school, chapter_id, question, kind) } };
    });

  api.post('/courses/:id/chapters/:chapter/consolidation/generate', (call) => {
    const { chapter_id } = openChapter(call);
    const { school, user, query } = call;
    const title = school.get<Chapter>('course-chapters', chapter_id)?.title;
    // Only the exact value '1' asks for a new quiz.
    const questions = quizFor(school, user.id, chapter_id, query['regenerate'] === '1');
    return { data: { title, questions } };
  });

  api.post('/courses/:id/chapters/:chapter/consolidation/submit', (call) => {
    const { course, chapter_id } = openChapter(call);
    const { school, user, body } = call;
    const percent = score(school, user.id, chapter_id, Object(body['answers']));
    // Compared with null on purpose: a score of 0 is a valid result and must go on.
    if (percent === null) return refuse(422, 'Ces réponses ne sont pas celles de votre quiz.');
    // Read after scoring, so the answer reflects whatever the attempt has changed.
    const chapters = progressOf(school, user.id, course.id);
    const place = chapters.findIndex((one) => one.chapter_id === chapter_id);
    const passed = percent >= PASS_PERCENT;
    // Null after a failed attempt and after the last chapter. With chapters 4, 8 and 9, passing 8
    // gives 9.
    const next_chapter_id = (passed && chapters[place + 1]?.chapter_id) || null;
    const { mastery } = chapters[place];
    return { data: { passed, percent, mastery, chapters, next_chapter_id } };
  });
}

export default {
  routes(api) {
    api.get('/courses', (call) => {
      const { school, query } = call;
      // A filter that is absent or empty accepts every course. Values are compared as text, so
      // '12' matches the number 12.
      const asked = (name: string, value: unknown) => !query[name] || query[name] === String(value);
      return {
        data: school
          .list<CourseRow>('courses')
          .filter(reader(call))
          .map((course) => view(school, course))
          .filter(
            (course) =>
              asked('vadovo_year_id', course.vadovo_class?.vadovo_year_id) &&
              asked('vadovo_class_id', course.vadovo_class?.id) &&
              asked('class_subject_id', course.class_subject_id) &&
              asked('status', course.status),
          ),
      };
    });
    // `readable` must run first, since `whole` would return any course.
    api.get('/courses/:id', (call) => ({ data: whole(call.school, readable(call).id) }));
    writingRoutes(api);
    learningRoutes(api);
  },
} satisfies Section;
