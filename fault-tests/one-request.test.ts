/*
 * Follows single requests through broken lines, refusals, restarts and second windows, and checks
 * two sides: what the caller is told, and what the server's journal holds in the end. A test
 * usually plants a fault, acts, takes the fault away and waits for the queue to catch up by
 * itself. Nothing here empties the server between tests, so writes carry names of their own and
 * are counted by them.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { offlineDb } from '../src/app/core/offline/offline-db';
import { OfflineStore } from '../src/app/core/offline/offline-store';
import { control } from './control';
import { Device } from './device';

let device: Device;

beforeEach(async () => {
  device = await Device.start();
  await device.signIn('vadovo_admin@ecole.test');
});

// The mocks go first, so that closing and the call to the server use the real functions. The
// online flag belongs to the module and would otherwise stay off for the next test.
afterEach(async () => {
  vi.restoreAllMocks();
  device.setOnline(true);
  device.close();
  await control.noFaults();
});

/**
 * What the caller is told when the device believed itself online but no usable answer came, and
 * the write was kept.
 */
const INTERRUPTED = 'Connexion interrompue. Action enregistrée pour synchronisation différée.';
const read = (path = '/departments') => device.request('GET', path);
const save = (name: string) => device.request('POST', '/departments', { name });
/**
 * Counts corrections as well as creations, since the journal is searched by the start of the path.
 * One means delivered without a double.
 */
const recorded = async (name: string) =>
  (await control.journal('/departments')).filter(({ body }) => body['name'] === name).length;

test('a read shows its copy when the server cannot answer, and the refusal when it does', async () => {
  const fresh = await read();
  // No answer, or a 503, leaves the copy standing. A 403 or 404 is the server's own word and must
  // reach the caller, even though a copy exists.
  for (const [fault, result] of [
    [{ cut: 'unread' }, 'copy'],
    [{ status: 503 }, 'copy'],
    [{ status: 403 }, 403],
    [{ status: 404 }, 404],
  ] as const) {
    // With times at 0 the fault stands until noFaults removes it; without times it strikes one
    // request.
    await control.fail({ path: '/departments', times: 0, ...fault });
    if (result === 'copy') await expect(read()).resolves.toEqual(fresh);
    else await expect(read()).rejects.toMatchObject({ status: result });
    await control.noFaults();
  }
  device.setOnline(false);
  await expect(read()).resolves.toEqual(fresh);
  // Page 2 was never read, so it has no copy: copies are kept by full address, query included.
  // Offline, the device itself makes up this 503.
  await expect(read('/departments?page=2')).rejects.toMatchObject({
    status: 503,
    error: {
      message: 'Données non disponibles hors ligne. Connectez-vous au réseau pour les charger.',
    },
  });
});

test('the page of a Wi-Fi gate is no answer', async () => {
  // A Response has status 200 unless told otherwise, so nothing but its content gives the gate
  // away. The mock serves one call, and the next attempt reaches the real server.
  const gate = new Response('<html>Bienvenue</html>', { headers: { 'Content-Type': 'text/html' } });
  vi.spyOn(globalThis, 'fetch').mockResolvedValueOnce(gate);
  await expect(save('Portail')).resolves.toMatchObject({ offline: true, message: INTERRUPTED });
  await vi.waitFor(async () => expect(await recorded('Portail')).toBe(1));
});

test('a write goes on when its screen is left, and is kept when the line then drops', async () => {
  await control.fail({ method: 'POST', path: '/departments', cut: 'unread', times: 0 });
  // Subscribing and leaving at once is what a screen does when it closes during its request. The
  // write must carry on without a listener.
  device.send('POST', '/departments', { name: 'Quitté' }).subscribe().unsubscribe();
  await vi.waitFor(() => expect(device.sync.queueItems()).toHaveLength(1));
  await control.noFaults();
  // No call asks for another attempt: once the fault is gone, the queue sends by itself.
  await vi.waitFor(async () => expect(await recorded('Quitté')).toBe(1));
});

test('a write on its way outlives a reload, and nobody else sends it before', async () => {
  // A server without a memory would show it twice.
  await control.rememberIds(false);
  await control.fail({ method: 'POST', path: '/departments', delay: 1_000 });
  const other = await device.anotherWindow();
  // The server holds this request for a second. Meanwhile the other window sees it as under way,
  // and neither counts it as waiting to be sent.
  device.send('POST', '/departments', { name: 'Rechargé' }).subscribe();
  await vi.waitFor(() => expect(other.record.underWay()).toHaveLength(1));
  expect([device, other].map(({ sync }) => sync.pendingCount())).toEqual([0, 0]);
  // Half a second is inside the delay. The fault strikes one request, so a second one from the
  // other window would have gone straight through and shown up here.
  await new Promise((resolve) => setTimeout(resolve, 500));
  expect(await recorded('Rechargé')).toBe(0);
  // Needed before the restart, which may send the write again while the first is still held: the
  // server then knows it by its id and records it once.
  await control.rememberIds(true);
  await device.restart();
  await vi.waitFor(() => expect(device.record.underWay()).toEqual([]));
  await vi.waitFor(async () => expect(await recorded('Rechargé')).toBe(1));
  other.close();
});

test('what a window kept and had no time to tell the others is sent all the same', async () => {
  const other = await device.anotherWindow();
  // Silences the messages between windows, as if the other had closed before it could speak.
  vi.spyOn(BroadcastChannel.prototype, 'postMessage').mockReturnValue();
  await control.fail({ method: 'POST', path: '/departments', cut: 'unread', times: 0 });
  await other.request('POST', '/departments', { name: 'Muet' });
  other.close();
  await control.noFaults();
  // The write now exists in the database alone, its window being closed, so the queue has to be
  // read from there.
  await device.sync.loadQueueFromDb();
  await vi.waitFor(async () => expect(await recorded('Muet')).toBe(1));
});

test('an outage refuses nothing, and a refused correction never undoes a later one', async () => {
  const { data } = await device.request<{ data: { id: number } }>('POST', '/departments', {
    name: 'Panne',
  });
  const path = `/departments/${data.id}`;
  const correct = (name: string) => device.request('PATCH', path, { name, code: name });
  device.setOnline(false);
  await correct('Ancien numéro');
  await correct('Nouveau numéro');
  // Five answers of 502, then one refusal. The outage must merely lead to new attempts; the
  // refusal falls on the older correction, as the newer one is recorded and the queue ends empty.
  await control.fail({ method: 'PATCH', path, status: 502, times: 5 });
  await control.fail({ method: 'PATCH', path, status: 422 });
  device.setOnline(true);
  // Six failed attempts come first, which may take longer than the one second waitFor allows by
  // default.
  await vi.waitFor(async () => expect(await recorded('Nouveau numéro')).toBe(1), 5_000);
  await vi.waitFor(() => expect(device.sync.queueItems()).toEqual([]));
  expect(await recorded('Ancien numéro')).toBe(0);

  // Sent again while a newer one is recorded, but not answered yet.
  device.setOnline(false);
  await correct('Refusé');
  await control.fail({ method: 'PATCH', path, status: 422 });
  device.setOnline(true);
  // The refused correction stays in the queue as failed, ready to be tried again by hand further
  // down.
  await vi.waitFor(() => expect(device.sync.stats().failed).toBe(1));
  const answer = globalThis.fetch;
  // The real fetch runs first and the reply is held afterwards, so the server has recorded Dernier
  // for half a second before the device learns of it.
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (url, init) => {
    const reply = await answer(url, init);
    const isLate = String(init?.body).includes('Dernier');
    await new Promise((resolve) => setTimeout(resolve, isLate ? 500 : 0));
    return reply;
  });
  const newer = correct('Dernier');
  await vi.waitFor(async () => expect(await recorded('Dernier')).toBe(1));
  // Retried in that gap, the older correction would overwrite the newer one on the server. It must
  // leave the queue without being sent.
  await device.sync.retryItem(device.sync.queueItems()[0].id);
  await newer;
  await vi.waitFor(() => expect(device.sync.queueItems()).toEqual([]));
  expect(await recorded('Refusé')).toBe(0);
});

test('a correction made while an older one waits follows it at once', async () => {
  const { data } = await device.request<{ data: { id: number } }>('POST', '/departments', {
    name: 'Suite',
  });
  const correct = (name: string) =>
    device.request('PATCH', `/departments/${data.id}`, { name, code: name });
  await control.fail({ method: 'PATCH', path: '/departments', cut: 'unread', times: 0 });
  await expect(correct('Suite 1')).resolves.toMatchObject({ offline: true });
  await control.noFaults();
  // An answer with data comes from the server, not from the queue. The older correction is counted
  // without waiting, so it was delivered before this one returned.
  await expect(correct('Suite 2')).resolves.toHaveProperty('data');
  expect(await recorded('Suite 1')).toBe(1);
});

test('what is sent when the session has ended stays on the device for its owner to decide', async () => {
  const { data } = await device.request<{ data: { id: number } }>('POST', '/departments', {
    name: 'Session',
  });
  const both = [
    ['PATCH', `/departments/${data.id}`, 'Corrigé'],
    ['POST', '/departments', 'Nouveau'],
  ] as const;
  // The 401 ends the session, hence the new sign-in before the second write. The caller gets the
  // refusal itself, not word that the write was kept.
  for (const [method, path, name] of both) {
    await control.fail({ method, path: '/departments', status: 401 });
    await expect(device.request(method, path, { name })).rejects.toMatchObject({ status: 401 });
    expect(device.auth.token()).toBeNull();
    await device.signIn('vadovo_admin@ecole.test');
  }
  const held = device.sync.queueItems();
  // Signing in again sends neither of them: they are held as failed until somebody decides.
  expect(held.map(({ status, body }) => [status, body])).toEqual([
    ['failed', { name: 'Corrigé' }],
    ['failed', { name: 'Nouveau' }],
  ]);
  // The decision covers one item. The correction beside it must stay unsent.
  await device.sync.retryItem(held[1].id);
  await vi.waitFor(async () => expect(await recorded('Nouveau')).toBe(1));
  expect(await recorded('Corrigé')).toBe(0);
});

test('without a database everything works online, and nothing is called kept', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  // The prototype is replaced before the restart, so the store that the new application creates
  // fails to open too. The cast is there because open is not public.
  vi.spyOn(OfflineStore.prototype as unknown as { open(): unknown }, 'open').mockRejectedValue(
    new Error('no database'),
  );
  await device.restart();
  await expect(read()).resolves.toHaveProperty('data');
  await expect(save('Sans base')).resolves.toHaveProperty('data');
  await control.fail({ method: 'POST', path: '/departments', cut: 'unread', times: 0 });
  // With nowhere to keep the write, the caller must get the failure, status 0, and not an answer
  // marked offline. The same holds below with the device offline.
  await expect(save('Perdu')).rejects.toMatchObject({ status: 0 });
  device.setOnline(false);
  await expect(save('Perdu')).rejects.toMatchObject({ status: 0 });
});

test('a database that opens late still brings the copy where no server answers', async () => {
  const before = await read();
  const store = OfflineStore.prototype as unknown as { open(): Promise<unknown> };
  const open = store.open;
  // A function with its own this, not an arrow, because the real open has to run on the store it
  // was called on.
  vi.spyOn(store, 'open').mockImplementation(async function (this: typeof store) {
    await new Promise((resolve) => setTimeout(resolve, 3_000));
    return open.call(this);
  });
  await control.fail({ path: '/departments', cut: 'unread', times: 0 });
  await expect(read()).resolves.toEqual(before);
  device.setOnline(false);
  await expect(read()).resolves.toEqual(before);
});

test('a dead line holds nobody up', async () => {
  const before = await read();
  // The line accepts the request but stays silent longer than the device waits. A read falls back
  // on its copy, an address without one fails with status 0, and a write is kept.
  await control.fail({ path: '/departments', delay: 6_000, times: 0 });
  await expect(read()).resolves.toEqual(before);
  await expect(read('/departments?page=2')).rejects.toMatchObject({ status: 0 });
  await expect(save('Ligne morte')).resolves.toMatchObject({ offline: true, message: INTERRUPTED });
  await device.restart();
  // The restarted application has nothing in memory, so this item comes from storage.
  await vi.waitFor(() => expect(device.sync.queueItems()).toHaveLength(1));
  await control.noFaults();
  // Fifteen seconds leave room for requests still held on the server. However many attempts were
  // made, one record must result.
  await vi.waitFor(async () => expect(await recorded('Ligne morte')).toBe(1), 15_000);
});

/**
 * Makes the list heavy, the case in which a stored copy is shown before the server has answered.
 */
const LONG_TEXT = 'x'.repeat(60_000);
/**
 * Collects the length of the list at each answer until the read completes: [12, 13] means a copy
 * with 12 was shown first and the server's 13 after it.
 */
const answers = (path: string) => {
  const seen: unknown[] = [];
  return new Promise<unknown[]>((resolve, reject) =>
    device.send<{ data: unknown[] }>('GET', path).subscribe({
      next: (r) => seen.push(r.data.length),
      error: reject,
      complete: () => resolve(seen),
    }),
  );
};

test('a long list is there at once, and again only when it has changed', async () => {
  await save(LONG_TEXT);
  const [count] = (await answers('/departments')) as number[];
  // The copy and the server's list agree, so the caller hears once and not twice.
  await expect(answers('/departments')).resolves.toEqual([count]);
  // Somebody else adds one.
  const other = await device.anotherWindow();
  await other.request('POST', '/departments', { name: 'Ailleurs' });
  await expect(answers('/departments')).resolves.toEqual([count, count + 1]);
  // After a write of one's own nobody is shown the list without it.
  await save('Ici');
  // Two more than at first, one from each window, and in a single answer: the older copy is not
  // shown before it.
  await expect(answers('/departments')).resolves.toEqual([count + 2]);
  other.close();
});

test('two reads of one address at once travel once', async () => {
  const fetched = vi.spyOn(globalThis, 'fetch');
  const [one, other] = await Promise.all([read(), read()]);
  expect(one).toEqual(other);
  // Equal but not the same object, so a caller that changes its answer does not change the
  // other's.
  expect(one).not.toBe(other);
  expect(fetched.mock.calls.filter(([url]) => String(url).endsWith('/departments'))).toHaveLength(
    1,
  );
});

test('a full device gives up its oldest copies one by one, whole lists last', async () => {
  await read();
  for (let id = 1; id <= 5; id++) await read(`/departments?copy=${id}`);
  // Copies may be stored after the read has returned, so the test waits for six: the whole list
  // and five with a query.
  await vi.waitFor(async () => expect(await offlineDb.cachedQueries.count()).toBe(6));
  const put = offlineDb.syncQueue.put.bind(offlineDb.syncQueue);
  // The first three attempts to store the write fail for lack of room and the fourth succeeds, so
  // three copies have to go.
  let missing = 3;
  vi.spyOn(offlineDb.syncQueue, 'put').mockImplementation((item) => {
    if (missing-- > 0) throw new DOMException('Full', 'QuotaExceededError');
    return put(item);
  });
  device.setOnline(false);
  await expect(save('À l’étroit')).resolves.toMatchObject({ offline: true });
  await expect(read()).resolves.toHaveProperty('data');
  await expect(read('/departments?copy=4')).resolves.toHaveProperty('data');
  // Copies 1, 2 and 3 were given up, the oldest with a query. The whole list is older still but
  // remains, as does copy 4.
  await expect(read('/departments?copy=3')).rejects.toMatchObject({ status: 503 });
});
