import type { MiddlewareHandler } from 'hono';

/** What a page of the application may load. A screen that needs more adds exactly that here and in docs/web-server.md. */
const CONTENT_POLICY = [
  "default-src 'self'",
  "script-src 'self'",
  "style-src 'self' 'unsafe-inline'",
  "connect-src 'self'",
  "img-src 'self' data: blob:",
  // A course may show a video of any site.
  "media-src 'self' https:",
  'frame-src https://www.openstreetmap.org https://www.youtube.com',
  "object-src 'none'",
  "base-uri 'self'",
  "frame-ancestors 'none'",
].join('; ');

const THIS_MACHINE = /^(localhost|127\.0\.0\.1|\[::1\])$/;
/** Whoever owns any other name could lead it to this machine, and read the school as its own page. */
const NEARBY = /^([\d.]+|\[[\da-f:.]+\]|[^.]+|.+\.local)$/;

const hostOf = (address: string) => (URL.canParse(address) ? new URL(address).hostname : '');

/**
 * The accounts' password is public: any page open in the same browser could sign in with it. Only
 * pages of this machine and those that this server hands out are answered.
 */
export const localPagesOnly: MiddlewareHandler = async (c, next) => {
  const own = hostOf(c.req.url);
  const page = hostOf(c.req.header('Origin') ?? c.req.url);
  if (!NEARBY.test(own) || (page !== own && !THIS_MACHINE.test(page)))
    return c.text('This server answers only pages of this machine.', 403);
  c.header('Content-Security-Policy', CONTENT_POLICY);
  c.header('X-Content-Type-Options', 'nosniff');
  return next();
};
