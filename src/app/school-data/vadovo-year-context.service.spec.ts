/*
 * Checks how the year context picks a school year from the fetched list and from what local
 * storage remembers. The helper start fills the storage before it creates the service, and answer
 * then replies to the open request for the list. The tests compare the selected year with the id
 * kept in storage, since the service writes its selection back in an effect. A signal stands in
 * for the owner of the session, so a test can change the school midway.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { ApplicationRef, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { AuthService } from '../core/auth.service';
import { VadovoYearContextService } from './vadovo-year-context.service';

const KEY = 'ecole.selectedVadovoYearId';
const year = (id: number, is_current = false) => ({ id, label: `Année ${id}`, is_current });

const LIST = '/api/vadovo-years';

/**
 * The storage must be filled before the tick, because the effects that run there already read the
 * remembered ids.
 */
function start(stored: string | null, running?: string) {
  localStorage.clear();
  if (running) localStorage.setItem('ecole.runningVadovoYearId', running);
  if (stored !== null) localStorage.setItem(KEY, stored);
  const owner = signal('1/1');
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(),
      provideHttpClientTesting(),
      provideTranslateService(),
      { provide: AuthService, useValue: { owner } },
    ],
  });
  const http = TestBed.inject(HttpTestingController);
  const context = TestBed.inject(VadovoYearContextService);
  TestBed.tick();
  // expectOne takes the request out of the open ones and fails unless exactly one matches, so each
  // call answers one new read.
  const answer = async (years: object[]) => {
    http.expectOne(LIST).flush({ data: years });
    await TestBed.inject(ApplicationRef).whenStable();
  };
  return { context, http, owner, answer };
}

describe('VadovoYearContextService', () => {
  // In the second row 7 is not in the list, so the first current year, 5, is selected and written
  // back. With an empty list nothing is selected and nothing is written, so '7' stays.
  it.each([
    ['the stored one', '7', [year(5, true), year(7)], 7, '7'],
    [
      'the current one when the stored one is gone',
      '7',
      [year(4), year(5, true), year(6, true)],
      5,
      '5',
    ],
    ['the first one when none is current', 'abc', [year(4), year(5)], 4, '4'],
    ['none of an empty list', '7', [], undefined, '7'],
  ])('chooses %s', async (_case, stored, years, chosen, kept) => {
    const { context, answer } = start(stored);
    await answer(years);
    expect(context.selected()?.id).toBe(chosen);
    expect(localStorage.getItem(KEY)).toBe(kept);
  });

  it('keeps a choice that the list holds, and no other', async () => {
    const { context, answer } = start(null);
    await answer([year(5, true), year(6)]);
    context.select(6);
    context.select(99);
    TestBed.tick();
    expect(context.selected()?.id).toBe(6);
    expect(localStorage.getItem(KEY)).toBe('6');
  });

  it.each([
    ['goes on into the next year with the school', '5', 6],
    ['keeps a former year that was chosen as such', '4', 4],
  ])('%s', async (_case, stored, chosen) => {
    // Year 5 is stored as the one that was running, and 6 is current now. A stored choice of 5
    // equals that old running year and gives way to 6; a choice of 4 differs from it and stands.
    const { context, answer } = start(stored, '5');
    await answer([year(4), year(5), year(6, true)]);
    expect(context.selected()?.id).toBe(chosen);
  });

  it('forgets the former school at once and drops its late reply', async () => {
    const { context, http, owner, answer } = start('7');
    // Taking the first request here leaves only the second school's request for answer to find.
    const late = http.expectOne(LIST);
    owner.set('1/2');
    TestBed.tick();
    expect(late.cancelled).toBe(true);
    await answer([year(5), year(7)]);
    expect(context.selected()?.id).toBe(7);
    owner.set('1/3');
    expect(context.years()).toEqual([]);
    expect(context.selected()).toBeNull();
    expect(localStorage.getItem(KEY)).toBe('7');
  });
});
