/*
 * Tests the settings screen through its real switches against a fake HTTP backend. `open` creates
 * the screen and answers its first request, `turn` clicks a switch, `sent` picks up the one open
 * PATCH and `isOn` reads the switch once the screen is stable. The cases cover overlapping saves,
 * a failed load and changes still waiting for the network.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { SyncManager } from '../../core/offline/sync-manager';
import { UnsentWrites } from '../../ui/unsent-writes';
import NotificationsSettingsComponent from './notifications-settings.component';

const URL = '/api/me/notification-preferences';
/**
 * All true, unlike the component's defaults, where `activity_only` and `important_reminders_only`
 * are false; a body with these two true therefore proves that the loaded record was used.
 */
const RECORD = {
  email_notifications: true,
  news_updates: true,
  tips_tutorials: true,
  offers_promotions: true,
  more_activity: true,
  all_reminders_activity: true,
  activity_only: true,
  important_reminders_only: true,
};
const FAILURE = { status: 500, statusText: 'Server Error' };

describe('NotificationsSettingsComponent', () => {
  let screen: ComponentFixture<NotificationsSettingsComponent>;
  let server: HttpTestingController;
  // The stub below reads this variable at the time of the call, so a test can replace it before
  // `open`.
  let waiting: object;

  const open = async (loads: boolean) => {
    screen = TestBed.createComponent(NotificationsSettingsComponent);
    const request = server.expectOne(URL);
    if (loads) request.flush({ data: RECORD });
    else request.flush(null, FAILURE);
    await screen.whenStable();
  };
  const toggle = (field: string) =>
    (screen.nativeElement as HTMLElement).querySelector<HTMLInputElement>(`#${field}`);
  const turn = (field: string) => toggle(field)?.click();
  const isOn = async (field: string) => {
    await screen.whenStable();
    return toggle(field)?.checked;
  };
  // `expectOne` fails on none and on several, so each call also checks that no second save is
  // running.
  const sent = () => server.expectOne({ method: 'PATCH', url: URL });

  beforeEach(() => {
    waiting = {};
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        provideTranslateService(),
        { provide: UnsentWrites, useValue: { changes: () => waiting } },
        { provide: SyncManager, useValue: { queueItems: () => [{}] } },
      ],
    });
    server = TestBed.inject(HttpTestingController);
  });

  it('sends one save at a time, and an early reply leaves later turns alone', async () => {
    await open(true);
    turn('news_updates');
    const first = sent();
    expect(first.request.body).toEqual({ ...RECORD, news_updates: false });
    turn('tips_tutorials');
    turn('activity_only');
    // Both turns are held back while the first save is unanswered.
    server.expectNone(URL);
    // The reply still says true for `tips_tutorials`; the later turn must win over it on the
    // screen.
    first.flush({ data: { ...RECORD, news_updates: false } });
    expect(await isOn('tips_tutorials')).toBe(false);
    // No click caused this request: the answer to the first save released both waiting turns
    // together.
    const second = sent();
    expect(second.request.body).toEqual({
      ...RECORD,
      news_updates: false,
      tips_tutorials: false,
      activity_only: false,
    });

    // Turned while the second save runs, so its failure must not undo this one.
    turn('more_activity');
    second.flush(null, FAILURE);
    // The failed save falls back to what is stored: its two turns return to true, while
    // `news_updates` keeps the false confirmed by the first save.
    expect(await isOn('tips_tutorials')).toBe(true);
    expect(await isOn('activity_only')).toBe(true);
    expect(await isOn('news_updates')).toBe(false);
    expect(await isOn('more_activity')).toBe(false);
    const third = sent();
    expect(third.request.body).toEqual({ ...RECORD, news_updates: false, more_activity: false });
    // A success without data. The error of the second save must outlast it, as nothing was turned
    // since that failure.
    third.flush({});
    await screen.whenStable();
    // No translations are loaded, so the keys themselves appear as text.
    const shown = (screen.nativeElement as HTMLElement).textContent;
    expect(shown).toContain('settings.notifications.saveError');
    expect(shown).not.toContain('settings.notifications.saved');
  });

  it('saves only what was turned until the record is known', async () => {
    await open(false);
    turn('activity_only');
    const first = sent();
    expect(first.request.body).toEqual({ activity_only: true });
    // The reply brings a whole record, so the next save may send every field, including
    // `offers_promotions` as the server has it.
    first.flush({ data: { ...RECORD, offers_promotions: false } });
    expect(await isOn('offers_promotions')).toBe(false);
    turn('news_updates');
    expect(sent().request.body).toEqual({
      ...RECORD,
      offers_promotions: false,
      news_updates: false,
    });
  });

  it('shows the changes that wait for the network over the last copy', async () => {
    // Must be set before `open`, since the component reads the waiting changes when the record
    // arrives.
    waiting = { news_updates: false };
    await open(true);
    expect(await isOn('news_updates')).toBe(false);
  });
});
