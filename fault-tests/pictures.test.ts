/*
 * Puts pictures, marks, phone numbers and homework copies through a Device against the local
 * server while requests are slowed, cut or refused, and checks which write is left standing. Each
 * test gets a fresh signed-in device. The usual path is to go offline or set a fault, write, lift
 * the fault, wait until the queue is empty and read the value back. Faults belong to the server
 * and spies to the global objects, so both must be cleared after each test or they would reach
 * into the next.
 */
import { HttpContext } from '@angular/common/http';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { liveOnly } from '../src/app/core/offline/request-marks';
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
  // The first request gets a promise that settles only when its signal is aborted. The abort is
  // therefore the sole way for the test to see that the client gave up the older picture.
  vi.spyOn(globalThis, 'fetch').mockImplementationOnce(
    (_, init) =>
      new Promise((_answered, reject) =>
        init?.signal?.addEventListener('abort', () => {
          isCut = true;
          reject(new DOMException('Cut', 'AbortError'));
        }),
      ),
  );
  // This picture is expected to be cut, and its rejection may come before anything awaits it. The
  // catch keeps that from counting as an unhandled rejection.
  const first = send().catch(() => undefined);
  // The first picture must have taken the silent answer before the second is sent; otherwise the
  // second could be the one that hangs.
  await vi.waitFor(() => expect(globalThis.fetch).toHaveBeenCalledOnce());
  vi.mocked(globalThis.fetch).mockImplementation(answer);
  const { avatar_url } = await send();
  expect(isCut).toBe(true);
  await first;
  expect(await held()).toBe(avatar_url);
  expect(device.record.writes().map(({ state }) => state)).toEqual(['recorded']);
});

// In the first case the removal is refused with 503 and stays in the queue. In the second it is
// slowed by 300 ms, so the new picture is sent while the removal is on its way.
test.each([
  ['waits', { status: 503, times: 0 }],
  ['is being sent', { delay: 300 }],
])('no older removal that %s deletes a picture', async (_, fault) => {
  await send();
  device.setOnline(false);
  await remove();
  await control.fail({ method: 'DELETE', path: PHOTO, ...fault });
  device.setOnline(true);
  // Polled every millisecond, because a short sync could begin and end between two polls at the
  // default interval of 50 ms.
  await vi.waitFor(() => expect(device.sync.isSyncing()).toBe(true), { interval: 1 });
  const { avatar_url } = await send();
  await control.noFaults();
  await vi.waitFor(() => expect(device.sync.queueItems()).toEqual([]));
  expect(await held()).toBe(avatar_url);
});

const teacher = async () => {
  interface Teacher {
    id: number;
    profile: { phone: string };
  }
  const { data } = await device.request<{ data: Teacher[] }>('GET', '/teachers');
  const path = `/teachers/${data[0].id}`;
  // Names every field it sends in typed_fields, those of the profile with a prefix. A phone
  // corrected together with SIGN gives profile.phone, password and password_confirmation.
  const correct = (profile: object, sign: object = {}) => {
    const typed = Object.keys(profile).map((name) => `profile.${name}`);
    const typed_fields = [...typed, ...Object.keys(sign)];
    return device.request('PATCH', path, { profile, ...sign, typed_fields });
  };
  const profile = async () => (await device.request<{ data: Teacher }>('GET', path)).data.profile;
  return { correct, profile };
};
const password = 'ecole-demo-2';
/**
 * A correction that carries this does not wait in the queue: without an answer it rejects, where a
 * plain one resolves with offline: true.
 */
const SIGN = { password, password_confirmation: password };

/** What waits, a newer save of the same that can't wait, and what is recorded once the first has been sent. */
const SAVES = {
  marks: async () => {
    const read = () =>
      device.request<{ data: { enrollment_id: number; value: number }[] }>('GET', '/marks');
    // The first row gives its enrolment and, as sheet, all its other fields, which go along with
    // each bulk save. save([11, 12]) marks both enrolments, save([111]) only the first.
    const [{ enrollment_id: first, ...sheet }, { enrollment_id: second }] = (await read()).data;
    const save = (values: number[], context?: HttpContext) => {
      const marks = values.map((value, n) => ({ enrollment_id: [first, second][n], value }));
      return device.request('POST', '/marks/bulk', { ...sheet, marks }, context);
    };
    return {
      waits: () => save([11, 12]),
      next: () => save([111], liveOnly()),
      held: async () => (await read()).data.slice(0, 2).map(({ value }) => value),
      wanted: [11, 12],
    };
  },
  'a number': async () => {
    const { correct, profile } = await teacher();
    return {
      waits: () => correct({ phone: '620 00 00 07' }),
      next: () => correct({ phone: '620 00 00 08' }, SIGN),
      held: async () => (await profile()).phone,
      wanted: '620 00 00 07',
    };
  },
  'a removal': async () => {
    // There must be a picture first, or the null expected at the end would be true even if the
    // removal were never sent.
    await send();
    return { waits: remove, next: send, held, wanted: null };
  },
};

test.each(Object.entries(SAVES))(
  'a newer save without an answer leaves what waits: %s',
  async (_, prepare) => {
    const { waits, next, held, wanted } = await prepare();
    // With times: 0 the fault outlasts one request: both saves below run into it, and it holds
    // until noFaults.
    await control.fail({ cut: 'unread', times: 0 });
    await expect(waits()).resolves.toMatchObject({ offline: true });
    await expect(next()).rejects.toMatchObject({ status: 0 });
    await control.noFaults();
    await vi.waitFor(() => expect(device.sync.queueItems()).toEqual([]));
    expect(await held()).toEqual(wanted);
  },
);

test('what was recorded without an answer and then undone by what waited counts when it is saved again', async () => {
  const { correct, profile } = await teacher();
  const save = () => correct({ phone: '620 00 00 08' }, SIGN);
  device.setOnline(false);
  // This write stands ahead of the correction in the queue. Its delay of 500 ms keeps the
  // correction waiting while save() goes straight to the server.
  await device.request('POST', '/departments', { name: 'Standard' });
  await correct({ phone: '620 00 00 07' });
  await control.fail({ method: 'POST', path: '/departments', delay: 500 });
  // The server records the correction and still answers 502. The number there goes from 08 to 07
  // when the queue catches up, so the identical save at the end has to count as a new write.
  await control.fail({ method: 'PATCH', status: 502, recorded: true });
  device.setOnline(true);
  await vi.waitFor(() => expect(device.sync.stats().syncing).toBe(1), { interval: 1 });
  await expect(save()).rejects.toMatchObject({ status: 502 });
  await vi.waitFor(() => expect(device.sync.queueItems()).toEqual([]));
  expect((await profile()).phone).toBe('620 00 00 07');
  await save();
  expect((await profile()).phone).toBe('620 00 00 08');
});

test('a copy that is still being corrected does not take the place of the next', async () => {
  device.auth.clearSession();
  await device.signIn('student@ecole.test');
  const { data } = await device.request<{ data: { id: number }[] }>('GET', '/homeworks');
  const path = `/homeworks/${data[0].id}/submission`;
  const handIn = (text: string) => {
    const form = new FormData();
    form.append('body_text', text);
    return device.request('POST', path, form);
  };
  await control.fail({ method: 'POST', path, delay: 1_000 });
  const first = handIn('page 1').catch(() => undefined);
  await vi.waitFor(() => expect(device.record.underWay()[0]?.sentAt).toBeTruthy());
  await handIn('pages 1 et 2');
  await first;
  // The first copy alone takes a second, which is the default limit of waitFor, so this wait gets
  // two.
  await vi.waitFor(async () => expect(await control.journal(path)).toHaveLength(2), 2_000);
  const texts = (await control.journal(path)).map(({ body }) => body['body_text']);
  expect(texts).toEqual(['page 1', 'pages 1 et 2']);
});

test('no older correction puts back a number that was saved together with a password', async () => {
  const { correct, profile } = await teacher();
  device.setOnline(false);
  await device.request('POST', '/departments', { name: 'Photothèque' });
  // Only the phone is overtaken by the later save. The older correction must still deliver the
  // speciality, so it may be neither dropped whole nor sent unchanged.
  await correct({ phone: '620 00 00 01', speciality: 'Chimie' });
  await control.fail({ method: 'POST', path: '/departments', delay: 300 });
  device.setOnline(true);
  await vi.waitFor(() => expect(device.sync.stats().syncing).toBe(1), { interval: 1 });
  await correct({ phone: '620 00 00 02' }, SIGN);
  await vi.waitFor(() => expect(device.sync.queueItems()).toEqual([]), 5_000);
  expect(await profile()).toMatchObject({ phone: '620 00 00 02', speciality: 'Chimie' });
});

test('where the browser refuses its locks, a write is recorded', async () => {
  const refused = new DOMException('Access to the Locks API is denied', 'SecurityError');
  vi.spyOn(navigator.locks, 'request').mockRejectedValue(refused);
  await expect(send()).resolves.toHaveProperty('avatar_url');
});
