/*
 * Drives the settings service against a fake server, with signals in place of the signed-in
 * account and the record of writes. The service sends its first read by itself, so each test has
 * that request to answer before anything else. Several tests then answer requests out of order, to
 * show that a late reply doesn't overwrite newer data.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AuthService } from '../core/auth.service';
import { clock } from '../core/offline/own-write';
import { WriteRecord } from '../core/offline/write-record';
import { VadovoSettingsService } from './vadovo-settings.service';

describe('VadovoSettingsService', () => {
  const owner = signal('1/1');
  // This name is the fallback that the first two cases of `fills the gaps` expect.
  const user = signal({ vadovo_name: 'École du compte' });
  const changedAt = signal(0);
  let school: VadovoSettingsService;
  let server: HttpTestingController;

  beforeEach(() => {
    owner.set('1/1');
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        { provide: AuthService, useValue: { owner, user, isAuthenticated: signal(true) } },
        { provide: WriteRecord, useValue: { changedAt } },
      ],
    });
    school = TestBed.inject(VadovoSettingsService);
    server = TestBed.inject(HttpTestingController);
    // Runs the service's effect, which sends the first read; without it `answer` would find no
    // request.
    TestBed.tick();
  });

  // `expectOne` fails on none and on several, so each call also proves that exactly one read is
  // open.
  const answer = (data: object | null) => server.expectOne('/api/vadovo-settings').flush({ data });

  // The empty `header_text` and `postal_code` show that blank text counts as a gap, just like a
  // missing field.
  it.each([
    [null, 'École du compte', '', 'RÉPUBLIQUE DE GUINÉE'],
    [{ city: 'Conakry', header_text: '' }, 'École du compte', 'Conakry', 'RÉPUBLIQUE DE GUINÉE'],
    [
      { name: 'A', address: 'Kipé', postal_code: '', city: 'Conakry', header_text: 'B' },
      'A',
      'Kipé, Conakry',
      'B',
    ],
  ])('fills the gaps of %o', (record, name, address, header) => {
    answer(record);
    expect(school.vadovoName()).toBe(name);
    expect(school.fullAddress()).toBe(address);
    expect(school.headerText().split('\n')[0]).toBe(header);
  });

  it("drops a school's record with its owner, and replies that were meant for it", () => {
    answer({ name: 'A' });
    // A forced read and the removal of the logo are both left open while the owner changes.
    school.loadSettings(true).subscribe();
    school.deleteLogo().subscribe();
    owner.set('1/2');
    TestBed.tick();
    // Requests come back in the order they were sent: the forced read of the old owner, then the
    // one that the change set off.
    const [former, present] = server.match('/api/vadovo-settings');
    // The present owner is answered first, so that the two late replies have a record they could
    // spoil.
    present.flush({ data: { name: 'B', logo_url: '/b.png' } });
    former.flush({ data: { name: 'A' } });
    server.expectOne('/api/vadovo-settings/logo').flush({});
    expect(school.settings()).toEqual({ name: 'B', logo_url: '/b.png' });
  });

  it('takes the new logo from a reply that brings no record', () => {
    answer({ name: 'A', logo_url: '/old.png' });
    school.uploadLogo(new File([], 'logo.png')).subscribe();
    // With no `data` in the reply, the service has to merge `logo_url` into the record it holds.
    server.expectOne('/api/vadovo-settings/logo').flush({ logo_url: '/new.png' });
    expect(school.logoUrl()).toBe('/new.png');
  });

  it('keeps what was saved when an earlier read is answered late', () => {
    answer({ name: 'A', phone: '1' });
    school.loadSettings(true).subscribe();
    // Taken out before the update is sent, so that it can be answered after it.
    const late = server.expectOne('/api/vadovo-settings');
    school.updateSettings({ phone: '2' }).subscribe();
    server.expectOne({ method: 'PUT' }).flush({ data: { name: 'A', phone: '2' } });
    late.flush({ data: { name: 'A', phone: '1' } });
    expect(school.settings()?.phone).toBe('2');
  });

  it('follows a change that waited for the network once it has been sent', () => {
    answer({ name: 'A', phone: '1' });
    // Moves the time of the last change forward, and the tick lets the service react. The second
    // `answer` fails unless a new read went out.
    changedAt.set(clock());
    TestBed.tick();
    answer({ name: 'A', phone: '2' });
    expect(school.settings()).toEqual({ name: 'A', phone: '2' });
  });

  it('says when the first load has ended, even badly', async () => {
    // Asked for while the first read is still open; the error must end the wait, not reject it.
    const loaded = school.whenLoaded();
    server
      .expectOne('/api/vadovo-settings')
      .flush(null, { status: 500, statusText: 'Server Error' });
    await loaded;
    expect(school.settings()).toBeNull();
  });
});
