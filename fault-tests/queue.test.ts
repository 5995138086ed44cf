/*
 * Compares the server's journal with the writes that were made, to show that none is lost, doubled
 * or out of order. One test sends numbered writes through random cuts, restarts and profile
 * switches; the other lets two windows empty the same queue. The faults and the memory of ids are
 * kept by the server, so both are reset after each test.
 */
import { firstValueFrom } from 'rxjs';
import { afterEach, expect, test, vi } from 'vitest';
import { control } from './control';
import { Device } from './device';

const WRITES = 300;
/**
 * An empty SEED, 0 or text that is no number falls through to a random seed. The seed is printed
 * so that a failed run can be repeated.
 */
const seed = Number(import.meta.env['SEED']) || Math.floor(Math.random() * 1e6);

afterEach(async () => {
  await control.noFaults();
  await control.rememberIds(true);
});

test('every write stands on the server once and in order, whatever happens to the line', async () => {
  console.log(`Cuts follow from SEED=${seed}`);
  const device = await Device.start();
  const { profiles = [] } = await device.signIn('profils@ecole.test');
  const [school, other] = profiles.slice(-2).map(({ id }) => id);
  const become = async (profile: number) => {
    // A cut connection can fail the switch, so the error is swallowed and the switch tried again
    // until the device shows the wanted profile.
    while (device.auth.activeProfileId() !== profile)
      await firstValueFrom(device.auth.switchProfile(profile)).catch(() => undefined);
  };
  await become(school);
  const { data: shared } = await device.request<{ data: { id: number } }>('POST', '/designations', {
    name: 'Partagé',
    number: 0,
  });
  await control.cutConnections(seed, 1 / 3);

  for (let number = 1; number <= WRITES; number++) {
    // Each round of 30 writes is offline from step 5 to 11, restarts in the middle of the sync at
    // 12 and starts a switch at 20. That switch is not awaited before the write, so the two
    // overlap.
    const step = number % 30;
    if (step === 5) device.setOnline(false);
    if (step === 12) {
      device.setOnline(true);
      await vi.waitFor(() => expect(device.sync.isSyncing()).toBe(true), { interval: 1 });
      await device.restart();
    }
    const away = step === 20 && become(other);

    if (number % 3) await device.request('POST', '/designations', { name: `N° ${number}`, number });
    else await device.request('PATCH', `/designations/${shared.id}`, { number });

    await away;
    await become(school);
  }

  await control.noFaults();
  await vi.waitFor(() => expect(device.sync.queueItems()).toEqual([]), { timeout: 20_000 });
  const journal = await control.journal('/designations');
  expect(new Set(journal.map(({ profile }) => profile))).toEqual(new Set([school]));
  const recorded = journal.map(({ body }) => body['number']);
  // Number 0 is the shared designation created before the cuts began, hence one entry more than
  // WRITES. As 300 is divisible by three, the last write is a PATCH and leaves the shared record
  // at 300.
  expect(recorded).toEqual(Array.from({ length: WRITES + 1 }, (_, number) => number));
  const { data } = await device.request<{ data: object }>('GET', `/designations/${shared.id}`);
  expect(data).toMatchObject({ number: WRITES });
  device.close();
}, 180_000);

test('two windows send what waits once and in order', async () => {
  // A server without a memory shows every write that was sent twice.
  await control.rememberIds(false);
  const first = await Device.start();
  await first.signIn('vadovo_admin@ecole.test');
  const second = await first.anotherWindow();
  first.setOnline(false);
  const names = Array.from({ length: 30 }, (_, index) => `Fenêtre ${index}`);
  // Odd numbers go through the first window, even ones through the second. Each is awaited, so the
  // order of names is the order of saving.
  for (const [index, name] of names.entries())
    await (index % 2 ? first : second).request('POST', '/designations', { name });

  first.setOnline(true);
  await vi.waitFor(() => {
    expect(first.sync.queueItems()).toEqual([]);
    expect(second.sync.queueItems()).toEqual([]);
  }, 20_000);
  const recorded = (await control.journal('/designations')).map(({ body }) => body['name']);
  expect(recorded.filter((name) => String(name).startsWith('Fenêtre'))).toEqual(names);
  first.close();
  second.close();
});
