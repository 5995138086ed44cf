/*
 * Checks that cached answers and waiting writes stay with the person and profile they belong to,
 * through sign-outs, restarts, second windows and profile switches whose answer is late or lost.
 * Typically one owner writes offline or under a fault, another takes over, and the first comes
 * back. The server's journal then tells under which user or profile a write was recorded.
 * Department names serve as keys into that journal, which is why they differ from test to test.
 */
import { firstValueFrom } from 'rxjs';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { apiUrl } from '../src/environments/environment';
import { offlineDb } from '../src/app/core/offline/offline-db';
import { control } from './control';
import { Device } from './device';

let device: Device;

beforeEach(async () => {
  device = await Device.start();
});

afterEach(() => {
  device.setOnline(true);
  device.close();
});

const isEmpty = () => vi.waitFor(() => expect(device.sync.queueItems()).toEqual([]));
/**
 * A write that must not be sent gives nothing to wait for, so the tests allow it 300 ms to appear
 * and then check that it has not.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve, 300));
/**
 * What a read rejects with when the device is offline and the present owner has no copy of the
 * answer.
 */
const unavailable = { status: 503, error: { offline: true } };

test('people who share a device see and send only what is theirs', async () => {
  const { user: first } = await device.signIn('vadovo_admin@ecole.test');
  // This read leaves a copy on the device. The owner gets it back offline below, while the next
  // person, who has read nothing yet, must be refused.
  await device.request('GET', '/departments');
  device.setOnline(false);
  const answer = await device.request('POST', '/departments', { name: 'Labo' });
  expect(answer).toMatchObject({ success: true, offline: true, queue_id: expect.any(String) });
  await expect(device.request('GET', '/departments')).resolves.toHaveProperty('data');
  // Without a network the server cannot be told; the header then ends the session on the device.
  device.auth.clearSession();

  device.setOnline(true);
  await device.signIn('accounting@ecole.test');
  device.setOnline(false);
  await expect(device.request('GET', '/departments')).rejects.toMatchObject(unavailable);
  expect(device.sync.queueItems()).toEqual([]);
  device.setOnline(true);
  // A write that does reach the server shows that the line works for the second person, so the
  // absence of Labo is not merely a matter of being offline.
  await device.request('POST', '/departments', { name: 'Caisse' });
  await settle();
  const names = async () => (await control.journal('/departments')).map(({ body }) => body['name']);
  expect(await names()).not.toContain('Labo');

  await device.signOut();
  await device.signIn('vadovo_admin@ecole.test');
  await isEmpty();
  const entry = (await control.journal('/departments')).find(({ body }) => body['name'] === 'Labo');
  expect(entry?.user).toBe(first.id);
});

test('money that a sign-out cuts off waits for its owner, and then counts once', async () => {
  await device.signIn('accounting@ecole.test');
  // Recorded, but nobody hears of it.
  await control.fail({ method: 'POST', path: '/departments', delay: 500, cut: 'recorded' });
  device.single
    .post(`${apiUrl}/departments`, { name: 'Coupé' })
    .subscribe({ error: () => undefined });
  // After 200 of the 500 ms the request is still on its way, so the entry copied next is in the
  // state it has while being sent.
  await new Promise((resolve) => setTimeout(resolve, 200));
  const onItsWay = await offlineDb.syncQueue.toArray();
  device.auth.clearSession();
  device.close();
  // A window that is closed at once leaves the entry as it was.
  await settle();
  // The sign-out and close above may have changed the entry. Writing the copy back leaves the
  // database as a window would that vanished in the middle of sending.
  await offlineDb.syncQueue.bulkPut(onItsWay);
  device = await device.anotherWindow();
  const recorded = async () =>
    (await control.journal('/departments')).filter(({ body }) => body['name'] === 'Coupé').length;
  await vi.waitFor(async () => expect(await recorded()).toBe(1));

  await device.signIn('accounting@ecole.test');
  await settle();
  // The owner finds the payment as unclear: it was sent, but no answer came. It stays in the queue
  // until retryItem is called, and the journal must still hold it once afterwards.
  expect(device.record.writes()).toMatchObject([{ state: 'unclear', body: { name: 'Coupé' } }]);
  await device.sync.retryItem(device.sync.queueItems()[0].id);
  await isEmpty();
  expect(await recorded()).toBe(1);
});

test('of a child whose enrolment has no answer, the device keeps the name and the payment', async () => {
  await device.signIn('accounting@ecole.test');
  await control.fail({ method: 'POST', path: '/departments', cut: 'unread', times: 0 });
  const child = { first_name: 'Awa', last_name: 'Bah', initial_payment_cents: 500 };
  const request = { ...child, address_line: 'Kipé', password: 'secret' };
  const send = (content: object) => {
    // Both tries name the same child in about, which ties them together although their addresses
    // differ.
    const { context } = device.single.attempt({ content, about: 'child bah awa' });
    return firstValueFrom(device.single.post(`${apiUrl}/departments`, content, context));
  };
  await expect(send(request)).rejects.toMatchObject({ status: 0 });
  // The last of several tries speaks for all.
  await expect(send({ ...request, address_line: 'Kipé 2' })).rejects.toMatchObject({ status: 0 });
  await control.noFaults();
  await device.restart();
  // For an array, toMatchObject also compares the length, so the two tries must have left a single
  // trace.
  await vi.waitFor(() =>
    expect(device.record.writes()).toMatchObject([{ state: 'unclear', isTrace: true }]),
  );
  expect(device.record.writes()[0].body).toEqual(child);
  expect(JSON.stringify(await offlineDb.syncQueue.toArray())).not.toMatch(/secret|Kipé/);
  // A trace lacks the address and password of the real request, so a sync must pass it over and
  // not send it as an enrolment.
  await device.sync.syncAll();
  expect(await control.journal('/departments')).not.toContainEqual(
    expect.objectContaining({ body: expect.objectContaining({ first_name: 'Awa' }) }),
  );

  // The server has judged the same child: the first try is no question any more.
  await send({ name: 'Awa Bah' });
  await isEmpty();
});

test('two profiles of one person are two owners', async () => {
  const { profiles = [] } = await device.signIn('profils@ecole.test');
  const [school, other] = [profiles[0], profiles[profiles.length - 1]];
  const become = async (profile: typeof school) => {
    await new Promise((done) =>
      device.auth.switchProfile(profile.id).subscribe({ complete: () => done(undefined) }),
    );
  };
  await become(other);
  await device.request('GET', '/levels');
  device.setOnline(false);
  await device.request('POST', '/departments', { name: 'Annexe' });

  // Between going online and the end of the switch, the queue could already send Annexe. The fault
  // keeps it waiting, so that it is still there when its own profile returns.
  await control.fail({ method: 'POST', path: '/departments', cut: 'unread', times: 0 });
  device.setOnline(true);
  await become(school);
  await control.noFaults();
  device.setOnline(false);
  await expect(device.request('GET', '/levels')).rejects.toMatchObject(unavailable);
  expect(device.sync.queueItems()).toEqual([]);
  device.setOnline(true);
  await settle();

  await become(other);
  await isEmpty();
  const entry = (await control.journal('/departments')).find(
    ({ body }) => body['name'] === 'Annexe',
  );
  expect(entry?.profile).toBe(other.id);
});

test('what somebody saved before their profile was named is theirs', async () => {
  const unnamed = { path: '/login', without: ['active_profile_id'] };
  await control.fail(unnamed);
  // Only the login answer lacks the profile here, and the device still learns it. Further down /me
  // fails as well, and then the profile stays null.
  await device.signIn('vadovo_admin@ecole.test');
  const profile = device.auth.activeProfileId();
  expect(profile).not.toBeNull();
  await device.signOut();

  await control.fail(unnamed);
  await control.fail({ path: '/me', status: 503 });
  await device.signIn('vadovo_admin@ecole.test');
  expect(device.auth.activeProfileId()).toBeNull();
  device.setOnline(false);
  await device.request('POST', '/departments', { name: 'Sans profil' });
  const second = await device.anotherWindow();
  // The other window shares the stored session and hears of the naming too. Starting anew would
  // throw away what is typed there, so a call to it fails the test.
  second.auth.startAnew = () => expect.fail('Nothing typed there may be lost.');
  device.setOnline(true);
  await device.restart();
  await vi.waitFor(() => expect(device.auth.activeProfileId()).toBe(profile));
  await isEmpty();
  await vi.waitFor(async () => expect(await profileOf('Sans profil')).toBe(profile));
  second.close();
});

test('a save under way when its profile is named goes over with it', async () => {
  await control.fail({ path: '/login', without: ['active_profile_id'] });
  await control.fail({ path: '/me', status: 503 });
  await device.signIn('vadovo_admin@ecole.test');
  await control.fail({ method: 'POST', path: '/departments', delay: 4_000 });
  const save = device.request('POST', '/departments', { name: 'Profil nommé' });
  // The save has been under way for 300 ms of its 4 seconds when refreshMe names the profile. It
  // then resolves as offline: true, which means it was kept for the queue and not awaited to the
  // end.
  await new Promise((resolve) => setTimeout(resolve, 300));
  await firstValueFrom(device.auth.refreshMe());
  expect(device.auth.activeProfileId()).not.toBeNull();
  await expect(save).resolves.toMatchObject({ offline: true });
  await vi.waitFor(async () => expect(await offlineDb.syncQueue.count()).toBe(0), 8_000);
  expect(await profileOf('Profil nommé')).toBe(device.auth.activeProfileId());
});

test('a profile switch whose answer is lost has still happened', async () => {
  const { profiles = [] } = await device.signIn('profils@ecole.test');
  const { id } = profiles[profiles.length - 1];
  await control.fail({ path: '/me/switch-profile', cut: 'recorded' });
  await firstValueFrom(device.auth.switchProfile(id));
  expect(device.auth.activeProfileId()).toBe(id);
  // The active profile is held in two places, the signal and the user, and both have to follow the
  // switch.
  expect(device.auth.user()?.active_profile_id).toBe(id);
});

/** Leads one school and administers another. */
const twoSchools = async () => {
  const { profiles = [] } = await device.signIn('profils@ecole.test');
  const [school, other] = profiles.slice(-2).map(({ id }) => id);
  await firstValueFrom(device.auth.switchProfile(school));
  return { school, other };
};
const department = (name: string) => ({ name });
/**
 * Gives undefined when no entry of that name has reached the journal, which the tests below read
 * as a sign that the write still waits.
 */
const profileOf = async (name: string) =>
  (await control.journal('/departments')).find(({ body }) => body['name'] === name)?.profile;

test('after a switch without an answer, a save waits until the server says who it sees', async () => {
  const { school, other } = await twoSchools();
  await control.fail({ path: '/me/switch-profile', cut: 'recorded' });
  // The switch has happened on the server, but neither its answer nor /me can tell the device so.
  // It goes on showing the former school while the server would record under the other.
  await control.fail({ path: '/me', cut: 'unread', times: 0 });
  await expect(firstValueFrom(device.auth.switchProfile(other))).rejects.toBeDefined();
  expect(device.auth.activeProfileId()).toBe(school);

  await device.request('POST', '/departments', department('Doute'));
  device.setOnline(false);
  await device.request('POST', '/departments', department('Doute hors ligne'));
  await device.restart();
  device.setOnline(true);
  await settle();
  // Neither the restart nor the network settles whose writes these are. Sent now, both would land
  // in the wrong school.
  expect(device.sync.queueItems()).toHaveLength(2);

  await control.noFaults();
  await vi.waitFor(() => expect(device.auth.activeProfileId()).toBe(other));
  await device.request('POST', '/departments', department('Nouvelle école'));
  expect(await profileOf('Nouvelle école')).toBe(other);
  expect(await profileOf('Doute')).toBeUndefined();

  // The two doubtful writes were made while the device showed this school, so they are sent only
  // once it is active again.
  await firstValueFrom(device.auth.switchProfile(school));
  await isEmpty();
  expect([await profileOf('Doute'), await profileOf('Doute hors ligne')]).toEqual([school, school]);
});

test('what is saved while a switch takes its time belongs to the former profile, in every window', async () => {
  const { school, other } = await twoSchools();
  const second = await device.anotherWindow();
  await control.fail({ path: '/me/switch-profile', delay: 500 });
  // On its way before the press, and slower than the switch.
  await control.fail({ method: 'POST', path: '/departments', delay: 300 });
  const before = device.request('POST', '/departments', department('Avant'));
  // Waits until the request has really left. Only a write sent before the switch may still be
  // recorded directly; those made during it have to wait.
  await vi.waitFor(() => expect(device.record.underWay()[0]?.sentAt).toBeTruthy());
  const switched = firstValueFrom(device.auth.switchProfile(other));
  const saves = [device, second].map((window, index) =>
    window.request('POST', '/departments', department(`Pendant ${index}`)),
  );
  for (const save of saves) await expect(save).resolves.toMatchObject({ offline: true });
  await Promise.all([before, switched]);
  // Not told yet, as in the moment before a browser tells its other windows.
  await second.request('POST', '/departments', department('Après'));
  await settle();
  expect(await profileOf('Avant')).toBe(school);
  // At this point the other profile is active. A journal entry now would mean that the write had
  // gone to the wrong school.
  expect(await profileOf('Pendant 0')).toBeUndefined();
  second.close();

  await firstValueFrom(device.auth.switchProfile(school));
  await isEmpty();
  for (const name of ['Pendant 0', 'Pendant 1', 'Après'])
    expect(await profileOf(name)).toBe(school);
});

test("one person's preload is none for the next", async () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  await device.signIn('vadovo_admin@ecole.test');
  await expect(device.preload.preloadAll()).resolves.toEqual({ success: 20, total: 20 });
  expect(device.preload.lastPreloadedAt()).not.toBeNull();
  expect(device.preload.totalCachedItems()).toBe(20);
  device.setOnline(false);
  // The test never asked for this sheet itself, so an answer without a network can only come from
  // the preload.
  await expect(device.request('GET', '/student-attendances/daily-sheet')).resolves.toBeDefined();
  device.setOnline(true);

  await device.signIn('parent@ecole.test');
  expect(device.preload.lastPreloadedAt()).toBeNull();
  // Left running on purpose while somebody else signs in. A preload cut short this way must
  // neither set a time nor reach 100 percent, or the next person would seem to have a full copy.
  const cutShort = device.preload.preloadAll();
  await device.signIn('accounting@ecole.test');
  await cutShort;
  expect(device.preload.lastPreloadedAt()).toBeNull();
  expect(device.preload.preloadProgress()).toBeLessThan(100);

  await device.signIn('parent@ecole.test');
  const { success } = await device.preload.preloadAll();
  // A list that this person cannot load is left out of the count and reported as a warning; the
  // preload goes on and does not reject.
  expect(success).toBeLessThan(20);
  expect(warn).toHaveBeenCalledWith(
    '[OfflinePreload] Could not preload /staff-members',
    expect.anything(),
  );
});
