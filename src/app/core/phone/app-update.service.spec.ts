/*
 * Checks when an update notice opens, stays put off or cannot be closed, which address gets
 * opened, and what a failed check leaves behind. The update service runs against a fake HTTP
 * backend and the real `localStorage`, where `putOff` plants an earlier dismissal. `check` then
 * plays one round trip to the server, and each test reads the service's state straight after it.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { version } from '../../../../package.json';
import { LanguageService } from '../language.service';
import { AppUpdateService } from './app-update.service';

const HOUR = 3_600_000;

describe('AppUpdateService', () => {
  let updates: AppUpdateService;
  let server: HttpTestingController;

  beforeEach(() => {
    localStorage.clear();
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        { provide: LanguageService, useValue: { currentLanguage: signal('de') } },
      ],
    });
    updates = TestBed.inject(AppUpdateService);
    server = TestBed.inject(HttpTestingController);
  });

  const putOff = (version: string, time: string) => {
    localStorage.setItem('app_update_dismissed_version', version);
    localStorage.setItem('app_update_dismissed_time', time);
  };
  // Passing `null` plays a connection failure instead of a reply. The request may go out some time
  // after subscribing, so `expectOne`, which throws until a match is there, is retried for up to
  // four seconds. It also takes the match out of the backend, so a test can call this repeatedly.
  const check = async (body: object | null) => {
    updates.checkForUpdates().subscribe();
    const request = await vi.waitFor(
      () => server.expectOne(`/api/mobile/version-check?version=${version}&platform=web&locale=de`),
      { timeout: 4000 },
    );
    if (body) request.flush(body);
    else request.error(new ProgressEvent('error'));
  };

  // The first two rows enclose the time limit: 23 hours still counts as put off, 25 no longer
  // does. The others cover a different version and times that are no number.
  it.each([
    ['1.2.0', String(Date.now() - 23 * HOUR), true],
    ['1.2.0', String(Date.now() - 25 * HOUR), false],
    ['1.3.0', String(Date.now() - HOUR), false],
    ['1.2.0', 'yesterday', false],
    ['1.2.0', '', false],
  ])('version %s put off at %s: %s', (version, time, expected) => {
    putOff(version, time);
    expect(updates.isDismissed('1.2.0')).toBe(expected);
  });

  it('shows a forced update whatever was put off, and never lets it go', async () => {
    putOff('1.2.0', String(Date.now()));
    const optional = { update_available: true, force_update: false, latest_version: '1.2.0' };
    await check(optional);
    expect(updates.isOpen()).toBe(false);
    await check({ ...optional, force_update: true });
    // Emptied first, so that the length of 0 below shows that `dismiss` stored nothing.
    localStorage.clear();
    updates.dismiss();
    expect(updates.isOpen()).toBe(true);
    expect(localStorage).toHaveLength(0);
  });

  it('fetches an update from a secure address or not at all', async () => {
    const open = vi.spyOn(window, 'open').mockReturnValue(null);
    const update = { update_available: true, force_update: true };
    for (const download_url of ['https://ecole.example/app.apk', 'http://ecole.example/app.apk']) {
      await check({ ...update, download_url });
      updates.downloadAndInstall();
    }
    expect(open.mock.calls.map(([address]) => address)).toEqual([
      'https://ecole.example/app.apk',
      '/',
    ]);
  });

  it('leaves everything as it was when the check fails', async () => {
    vi.spyOn(console, 'warn').mockReturnValue();
    // Opens the notice first, so that the failure has something to leave standing.
    await check({ update_available: true, force_update: false, latest_version: '1.2.0' });
    await check(null);
    expect(updates.isOpen()).toBe(true);
    expect(updates.isChecking()).toBe(false);
    expect(updates.lastCheckError()).toBe('Impossible de vérifier les mises à jour.');
  });
});
