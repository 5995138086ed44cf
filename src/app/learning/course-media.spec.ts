/*
 * Checks with tables of examples how typed or stored addresses are turned into what is shown, what
 * is stored and which kind of video is played.
 */
import {
  detectVideoSource,
  extractYouTubeId,
  resolveMediaUrl,
  toStoragePath,
  toYouTubeEmbedUrl,
} from './course-media';

describe('addresses of course media', () => {
  // Ends in a slash on purpose: the expected addresses have a single one before "storage".
  const server = 'https://school.example/';
  const stored = 'https://school.example/storage/courses/a.png';

  // Paths with or without "storage/" lead to the same file, and so does an address into another
  // server's storage. Text with a scheme other than http or https is treated as a path below the
  // storage.
  it.each([
    ['courses/a.png', stored],
    [' /courses/a.png ', stored],
    ['storage/courses/a.png', stored],
    ['/storage/courses/a.png', stored],
    ['http://old-server.example:8080/storage/courses/a.png', stored],
    ['https://elsewhere.example/a.png', 'https://elsewhere.example/a.png'],
    ['javascript:alert(1)', 'https://school.example/storage/javascript:alert(1)'],
    ['  ', ''],
    [null, ''],
  ])('shows %j at %j', (content, address) => {
    expect(resolveMediaUrl(content, server)).toBe(address);
  });

  it.each([
    ['https://any.example/storage/courses/a.pdf?v=2', 'courses/a.pdf?v=2'],
    ['/storage/courses/a.pdf', 'courses/a.pdf'],
    [
      ' https://www.youtube.com/watch?v=abcdefghijk ',
      'https://www.youtube.com/watch?v=abcdefghijk',
    ],
    ['  ', null],
  ])('stores %j as %j', (typed, path) => {
    expect(toStoragePath(typed)).toBe(path);
  });

  // An id has eleven characters: the surplus "XYZ" is cut off, and "short" is too short to be one.
  it.each([
    ['https://www.youtube.com/watch?v=ab-de_ghijk&t=10', 'ab-de_ghijk'],
    ['youtu.be/ab-de_ghijkXYZ', 'ab-de_ghijk'],
    ['https://m.youtube.com/embed/ab-de_ghijk', 'ab-de_ghijk'],
    ['https://youtube.com/shorts/ab-de_ghijk', 'ab-de_ghijk'],
    ['https://www.youtube.com/watch?t=10&v=ab-de_ghijk', undefined],
    ['https://youtu.be/short', undefined],
  ])('finds the video of %j: %j', (address, id) => {
    expect(extractYouTubeId(address)).toBe(id);
    // Without an id, undefined is expected here too, not an address with a gap.
    expect(toYouTubeEmbedUrl(address)).toBe(id && `https://www.youtube.com/embed/${id}`);
  });

  // The ending counts in capitals and before a query as well.
  it.each([
    ['https://youtube.com/shorts/abcdefghijk', 'youtube'],
    ['https://files.example/film.MP4?token=1', 'upload'],
    ['https://files.example/storage/film', 'upload'],
    ['https://video.example/watch/12', 'external'],
    ['', 'external'],
  ])('takes %j for %s', (address, source) => {
    expect(detectVideoSource(address)).toBe(source);
  });
});
