// Keeps the application's own files, so that it starts without a network. Angular's worker does the
// keeping; this file says what reaches it, how long it waits, and when it learns of a new release.

const HOME = self.registration.scope;
const OWN_FILE = /^([^/]+\.(js|css)|(assets\/img|media)\/.+)$/;
const SERVER_PAGE = /^(api|files|gateway|storage)\//;
const PATIENCE = 4000;
const PATIENCE_FOR_FILES = 60_000;

// What belongs to a person, or comes from another host, goes past as if there were no worker.
self.addEventListener('fetch', (event) => {
  const { method, mode, url } = event.request;
  const path = url.startsWith(HOME) ? url.slice(HOME.length).replace(/[?#].*/, '') : null;
  const isPage = mode === 'navigate' && !SERVER_PAGE.test(path);
  const isOwn = method === 'GET' && path !== null && (isPage || OWN_FILE.test(path));
  if (!isOwn) event.stopImmediatePropagation();
});

const fetchNow = self.fetch.bind(self);

self.fetch = (request) => {
  if (request.mode === 'navigate') return newestPage(request);
  return request.url.startsWith(`${HOME}ngsw.json`) ? listOfFiles(request) : ownFile(request);
};

function fetchInTime(request, patience) {
  const late = new Promise((_, reject) => setTimeout(reject, patience, new Error('No answer.')));
  return Promise.race([fetchNow(request), late]);
}

/** A start takes the newest release, unless the line is dead or somebody else answers. */
async function newestPage(request) {
  const page = await fetchInTime(request, PATIENCE);
  if (!page.ok) throw new Error(`Answered ${page.status}.`);
  return page;
}

/**
 * A file that a newer release has taken away is "no network": Angular's worker would take a 404, or
 * a page in place of a script, for a broken release and no longer start without a network.
 */
async function ownFile(request) {
  const arrived = await (await caches.open('application-files')).match(request);
  if (arrived) return arrived;
  const reply = await fetchInTime(request, PATIENCE_FOR_FILES);
  const isPage = reply.headers.get('Content-Type')?.startsWith('text/html');
  const isFile = reply.ok && (!isPage || request.url.startsWith(`${HOME}index.html`));
  return isFile ? reply : new Response(null, { status: 504 });
}

/**
 * A release replaces the one that is kept only when a window that runs it has put its files and its
 * list here (see kept-files.service.ts). Otherwise a restart without a network could find a new
 * start page and none of its screens.
 */
async function listOfFiles(request) {
  const arrived = await caches.open('application-files');
  const kept = await arrived.match('ngsw.json');
  if (kept) return kept;
  const list = await fetchNow(request);
  if (list.ok) await arrived.put('ngsw.json', list.clone());
  return list;
}

importScripts('./ngsw-worker.js');
