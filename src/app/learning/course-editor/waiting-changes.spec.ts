/*
 * Runs one course through a series of recorded writes and checks what is left of it. The writes
 * are applied one after another, so those that should have no effect stand among those that
 * should.
 */
import { apiUrl } from '../../../environments/environment';
import { Course, CourseBlock } from '../course.model';
import { withWaitingChanges } from './waiting-changes';

const block = (id: number, position: number): CourseBlock => ({
  id,
  type: 'text',
  content: `${id}`,
  metadata: null,
  position,
});
const course: Course = {
  id: 7,
  title: 'Fractions',
  description: null,
  status: 'draft',
  chapters: [
    { id: 1, title: 'A', blocks: [block(11, 0), block(12, 1), block(13, 2)] },
    { id: 2, title: 'B' },
  ],
};
const write = (method: string, path: string, body?: unknown, record?: object) => ({
  method,
  url: apiUrl + path,
  body,
  record,
});

describe('what waits over a course', () => {
  it('adds what was recorded, changes, removes and orders in the order in which it was done', () => {
    // Turns the wanted order into places: block 13 gets position 0, block 11 gets 1 and block 12
    // gets 2.
    const places = [13, 11, 12].map((id, position) => ({ id, position }));
    const changed = withWaitingChanges(course, [
      write('PATCH', '/courses/7', { title: 'Les fractions' }),
      write('PATCH', '/courses/8', { title: 'Un autre cours' }),
      write('PUT', '/courses/7/publish', { status: 'published' }),
      write('PATCH', '/course-blocks/12', { type: 'text', content: 'neuf', metadata: null }),
      write('POST', '/course-blocks/reorder', { chapter_id: 1, blocks: places }),
      write('POST', '/course-blocks', { chapter_id: 1, type: 'text', content: 'x' }),
      write('POST', '/course-blocks', { chapter_id: 1, type: 'text' }, block(14, 3)),
      write('POST', '/course-chapters', { course_id: 7, title: 'C' }, { id: 3, title: 'C' }),
      write('DELETE', '/course-blocks/11'),
      write('DELETE', '/course-chapters/2'),
    ]);
    // The status stays a draft because the publishing request is a PUT, and a course takes over
    // the body of a PATCH.
    expect(changed).toMatchObject({ title: 'Les fractions', status: 'draft' });
    expect(changed.chapters?.map(({ id }) => id)).toEqual([1, 3]);
    // Block 11 is moved and then deleted, 12 keeps its new text through the move, and 14 comes
    // last. The POST without a record adds nothing.
    expect(changed.chapters?.[0].blocks?.map(({ content }) => content)).toEqual([
      '13',
      'neuf',
      '14',
    ]);
  });
});
