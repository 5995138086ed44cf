import { afterEach, beforeEach, expect, test, vi } from 'vitest';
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

const PHOTO = '/me/avatar';
const send = () => {
  const form = new FormData();
  form.append('avatar', new File(['…'], 'photo.png', { type: 'image/png' }));
  return device.request<{ avatar_url: string }>('POST', PHOTO, form);
};
const remove = () => device.request('DELETE', PHOTO);
const held = async () => {
  const { user } = await device.request<{ user: { avatar_url: string | null } }>('GET', '/me');
  return user.avatar_url;
};

test('on a line that falls silent, the next picture takes the place of the one before', async () => {
  const answer = globalThis.fetch;
  let isCut = false;
  vi.spyOn(globalThis, 'fetch').mockImplementationOnce(
    (_, init) =>
      new Promise((_answered, reject) =>
        init?.signal?.addEventListener('abort', () => {
          isCut = true;
          reject(new DOMException('Cut', 'AbortError'));
        }),
      ),
  );
  const first = send().catch(() => undefined);
  await vi.waitFor(() => expect(globalThis.fetch).toHaveBeenCalledOnce());
  vi.mocked(globalThis.fetch).mockImplementation(answer);
  const { avatar_url } = await send();
  expect(isCut).toBe(true);
  await first;
  expect(await held()).toBe(avatar_url);
  expect(device.record.writes().map(({ state }) => state)).toEqual(['recorded']);
});

test.each([
  ['waits', { status: 503, times: 0 }],
  ['is being sent', { delay: 300 }],
])('no older removal that %s deletes a picture', async (_, fault) => {
  await send();
  device.setOnline(false);
  await remove();
  await control.fail({ method: 'DELETE', path: PHOTO, ...fault });
  device.setOnline(true);
  await vi.waitFor(() => expect(device.sync.isSyncing()).toBe(true), { interval: 1 });
  const { avatar_url } = await send();
  await control.noFaults();
  await vi.waitFor(() => expect(device.sync.queueItems()).toEqual([]));
  expect(await held()).toBe(avatar_url);
});

test('nor does one delete a picture that was recorded without an answer', async () => {
  device.setOnline(false);
  await remove();
  await control.fail({ method: 'DELETE', path: PHOTO, status: 503, times: 0 });
  await control.fail({ method: 'POST', path: PHOTO, status: 502, recorded: true });
  device.setOnline(true);
  await expect(send()).rejects.toMatchObject({ status: 502 });
  await control.noFaults();
  await vi.waitFor(() => expect(device.sync.queueItems()).toEqual([]));
  expect(await held()).toBeTruthy();
});

test('no older correction puts back a number that was saved together with a password', async () => {
  interface Teacher {
    id: number;
    profile: object;
  }
  const { data } = await device.request<{ data: Teacher[] }>('GET', '/teachers');
  const path = `/teachers/${data[0].id}`;
  const correct = (profile: object, sign: object = {}) => {
    const typed = Object.keys(profile).map((name) => `profile.${name}`);
    const typed_fields = [...typed, ...Object.keys(sign)];
    return device.request('PATCH', path, { profile, ...sign, typed_fields });
  };
  device.setOnline(false);
  await device.request('POST', '/departments', { name: 'Photothèque' });
  await correct({ phone: '620 00 00 01', speciality: 'Chimie' });
  await control.fail({ method: 'POST', path: '/departments', delay: 300 });
  device.setOnline(true);
  await vi.waitFor(() => expect(device.sync.stats().syncing).toBe(1), { interval: 1 });
  const password = 'ecole-demo-2';
  await correct({ phone: '620 00 00 02' }, { password, password_confirmation: password });
  await vi.waitFor(() => expect(device.sync.queueItems()).toEqual([]), 5_000);
  await expect(device.request('GET', path)).resolves.toMatchObject({
    data: { profile: { phone: '620 00 00 02', speciality: 'Chimie' } },
  });
});

test('where the browser refuses its locks, a write is recorded', async () => {
  const refused = new DOMException('Access to the Locks API is denied', 'SecurityError');
  vi.spyOn(navigator.locks, 'request').mockRejectedValue(refused);
  await expect(send()).resolves.toHaveProperty('avatar_url');
});
