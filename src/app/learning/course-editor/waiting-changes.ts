/*
 * Lays writes over a course without changing the course that was passed in. Each write is
 * recognised by its method, the parts of its address and its body, and yields the course that the
 * next write starts from. Their order therefore matters: a block has to be added before a later
 * write can move or delete it.
 */
import { apiUrl } from '../../../environments/environment';
import { OwnWrite } from '../../core/offline/own-write';
import { BlockPayload, Course, CourseBlock, CourseChapter } from '../course.model';
import { Place } from '../courses-api.service';

type Write = Pick<OwnWrite, 'url' | 'method' | 'body' | 'record'>;

/**
 * The course as it will stand once the server has answered everything: corrections, deletions and a new
 * order lie over it, and what was recorded since stands in it, so nobody does them twice. Whatever the
 * server refuses is gone from it by itself.
 */
export function withWaitingChanges(course: Course, writes: readonly Write[]): Course {
  return writes.reduce((changed, { url, method, body, record }) => {
    // For "/course-blocks/12" after the API address, the split gives an empty part,
    // "course-blocks" and "12".
    const [, resource, target] = url.slice(apiUrl.length).split('/');
    // For "reorder" this is NaN, which equals no id.
    const id = Number(target);
    // Object() turns a missing body into an empty object, so that it can be taken apart.
    const { course_id, chapter_id } = Object(body) as { course_id?: number; chapter_id?: number };
    if (record && !target && course_id === course.id)
      return { ...changed, chapters: withNew(changed.chapters, record as CourseChapter) };
    if (record && !target && chapter_id)
      return inChapters(changed, (blocks, chapter) =>
        chapter.id === chapter_id ? withNew(blocks, record as CourseBlock) : blocks,
      );
    if (method === 'PATCH' && resource === 'courses')
      return id === course.id ? { ...changed, ...(body as Partial<Course>) } : changed;
    if (method === 'DELETE' && resource === 'course-chapters')
      return { ...changed, chapters: changed.chapters?.filter((chapter) => chapter.id !== id) };
    if (resource !== 'course-blocks' || !target) return changed;
    // The address of a block does not name its chapter, so the blocks of every chapter are
    // searched.
    return inChapters(changed, (blocks, chapter) => {
      if (target === 'reorder') return reordered(blocks, chapter, body as Reorder);
      if (method === 'DELETE') return blocks.filter((block) => block.id !== id);
      return blocks.map((block) =>
        block.id === id ? { ...block, ...(body as BlockPayload) } : block,
      );
    });
  }, course);
}

/**
 * Puts the record last and drops an entry with the same id, so a record that is already in the
 * list does not appear twice.
 */
const withNew = <T extends { id: number }>(
  known: readonly T[] | null | undefined,
  added: T,
): T[] => [...(known ?? []).filter(({ id }) => id !== added.id), added];

interface Reorder {
  chapter_id: number;
  blocks: readonly Place[];
}

function reordered(blocks: CourseBlock[], { id }: CourseChapter, order: Reorder): CourseBlock[] {
  if (order.chapter_id !== id) return blocks;
  // A block without a place in the order keeps its position. The map makes copies, so sorting
  // leaves the given list alone.
  const places = new Map(order.blocks.map((place) => [place.id, place.position]));
  return blocks
    .map((block) => ({ ...block, position: places.get(block.id) ?? block.position }))
    .sort((a, b) => a.position - b.position);
}

const inChapters = (
  course: Course,
  change: (blocks: CourseBlock[], chapter: CourseChapter) => CourseBlock[],
): Course => ({
  ...course,
  chapters: course.chapters?.map((chapter) => ({
    ...chapter,
    blocks: change(chapter.blocks ?? [], chapter),
  })),
});
