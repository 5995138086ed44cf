// Keeps the application's own files, so that it starts without a network. Angular's worker does the
// keeping; this file says what reaches it, how long it waits, and when it learns of a new release.

const HOME = self.registration.scope;
const OWN_FILE = /^([^/]+\.(js|css)|(assets\/img|media)\/.+)$/;
const SERVER_PAGE = /^(api|files|gateway|storage)\//;
const PATIENCE = 4000;

// What belongs to a person, or comes from another host, goes past as if there were no worker.
self.addEventListener('fetch', (event) => {
  const { method, mode, url } = event.request;
  const path = url.startsWith(HOME) ? url.slice(HOME.length).replace(/[?#].*/, '') : null;
  const isPage = mode === 'navigate' && !SERVER_PAGE.test(path);
  const isOwn = method === 'GET' && path !== null && (isPage || OWN_FILE.test(path));
  if (!isOwn) event.stopImmediatePropagation();
});

const fetchNow = self.fetch.bind(self);

self.fetch = (request, options) => {
  if (request.mode === 'navigate') return newestPage(request);
  if (request.url?.startsWith(`${HOME}ngsw.json`)) return listOfFiles(request);
  return fetchNow(request, options);
};

/** A start takes the newest release, unless the line is dead or somebody else answers. */
async function newestPage(request) {
  const late = new Promise((_, reject) => setTimeout(reject, PATIENCE, new Error('No answer.')));
  const page = await Promise.race([fetchNow(request), late]);
  if (!page.ok) throw new Error(`Answered ${page.status}.`);
  return page;
}

/**
 * A release replaces the one that is kept only when a window that runs it has fetched its screens
 * and puts its list here (see kept-files.service.ts). Otherwise a restart without a network could
 * find a new start page and none of its screens.
 */
async function listOfFiles(request) {
  const lists = await caches.open('application-files');
  const kept = await lists.match('ngsw.json');
  if (kept) return kept;
  const list = await fetchNow(request);
  if (list.ok) await lists.put('ngsw.json', list.clone());
  return list;
}

importScripts('./ngsw-worker.js');
