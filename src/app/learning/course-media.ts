/** Where the pictures, documents and videos of a course are: files of the school's server, or addresses. */

const YOUTUBE = [
  /(?:youtube\.com\/watch\?v=|youtu\.be\/|youtube\.com\/embed\/)([\w-]{11})/,
  /youtube\.com\/shorts\/([\w-]{11})/,
];
const WEB_ADDRESS = /^https?:\/\//;

export type VideoSource = 'youtube' | 'upload' | 'external';

/** The path inside the server's storage; nothing for an address elsewhere. */
function extractStoragePath(text: string): string | undefined {
  const [, path] = /\/storage\/(.+)/s.exec(text) ?? [];
  if (path) return path;
  return WEB_ADDRESS.test(text) ? undefined : text.replace(/^\/?storage\//, '');
}

/** What the page shows. An address into any server's storage leads to the configured one: schools move. */
export function resolveMediaUrl(content: string | null | undefined, apiBaseUrl: string): string {
  const text = content?.trim();
  if (!text) return '';
  const path = extractStoragePath(text);
  if (!path && WEB_ADDRESS.test(text)) return text;
  return `${apiBaseUrl.replace(/\/$/, '')}/storage/${(path || text).replace(/^\//, '')}`;
}

/** What a picture or document block stores of a typed value or an upload's answer. */
export function toStoragePath(value: string | null | undefined): string | null {
  const text = value?.trim();
  return text ? (extractStoragePath(text) ?? text) : null;
}

export function detectVideoSource(address: string | null | undefined): VideoSource {
  if (!address) return 'external';
  if (extractYouTubeId(address)) return 'youtube';
  const isFile = /\.(mp4|webm|ogg)($|\?)/i.test(address) || address.includes('/storage/');
  return isFile ? 'upload' : 'external';
}

export function extractYouTubeId(address: string | null | undefined): string | undefined {
  for (const form of YOUTUBE) {
    const [, id] = form.exec(address?.trim() ?? '') ?? [];
    if (id) return id;
  }
  return undefined;
}

export function toYouTubeEmbedUrl(address: string | null | undefined): string | undefined {
  const id = extractYouTubeId(address);
  return id && `https://www.youtube.com/embed/${id}`;
}
