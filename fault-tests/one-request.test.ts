import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { OfflineStore } from '../src/app/core/offline/offline-store';
import { control } from './control';
import { Device } from './device';

let device: Device;

beforeEach(async () => {
  device = await Device.start();
  await device.signIn('vadovo_admin@ecole.test');
});

afterEach(async () => {
  vi.restoreAllMocks();
  device.setOnline(true);
  device.close();
  await control.noFaults();
});

const INTERRUPTED = 'Connexion interrompue. Action enregistrée pour synchronisation différée.';
const read = (path = '/departments') => device.request('GET', path);
const save = (name: string) => device.request('POST', '/departments', { name });
const recorded = async (name: string) =>
  (await control.journal('/departments')).filter(({ body }) => body['name'] === name).length;

test('a read shows its copy when the server cannot answer, and the refusal when it does', async () => {
  const fresh = await read();
  for (const [fault, result] of [
    [{ cut: 'unread' }, 'copy'],
    [{ status: 503 }, 'copy'],
    [{ status: 403 }, 403],
    [{ status: 404 }, 404],
  ] as const) {
    await control.fail({ path: '/departments', times: 0, ...fault });
    if (result === 'copy') await expect(read()).resolves.toEqual(fresh);
    else await expect(read()).rejects.toMatchObject({ status: result });
    await control.noFaults();
  }
  device.setOnline(false);
  await expect(read()).resolves.toEqual(fresh);
  await expect(read('/departments?page=2')).rejects.toMatchObject({
    status: 503,
    error: {
      message: 'Données non disponibles hors ligne. Connectez-vous au réseau pour les charger.',
    },
  });
});

test('the page of a Wi-Fi gate is no answer', async () => {
  const gate = new Response('<html>Bienvenue</html>', { headers: { 'Content-Type': 'text/html' } });
  vi.spyOn(globalThis, 'fetch').mockResolvedValueOnce(gate);
  await expect(save('Portail')).resolves.toMatchObject({ offline: true, message: INTERRUPTED });
  await vi.waitFor(async () => expect(await recorded('Portail')).toBe(1));
});

test('a write goes on when its screen is left, and is kept when the line then drops', async () => {
  await control.fail({ method: 'POST', path: '/departments', cut: 'unread', times: 0 });
  device.send('POST', '/departments', { name: 'Quitté' }).subscribe().unsubscribe();
  await vi.waitFor(() => expect(device.sync.queueItems()).toHaveLength(1));
  await control.noFaults();
  await vi.waitFor(async () => expect(await recorded('Quitté')).toBe(1));
});

test('without a database everything works online, and nothing is called kept', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  vi.spyOn(OfflineStore.prototype as unknown as { open(): unknown }, 'open').mockRejectedValue(
    new Error('no database'),
  );
  await device.restart();
  await expect(read()).resolves.toHaveProperty('data');
  await expect(save('Sans base')).resolves.toHaveProperty('data');
  await control.fail({ method: 'POST', path: '/departments', cut: 'unread', times: 0 });
  await expect(save('Perdu')).rejects.toMatchObject({ status: 0 });
  device.setOnline(false);
  await expect(save('Perdu')).rejects.toMatchObject({ status: 0 });
});
