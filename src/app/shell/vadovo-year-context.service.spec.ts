/*
 * Checks how the year context chooses, stores and drops a school year, against a fake HTTP backend
 * and the real localStorage. Each test begins with start, which prepares the storage, triggers the
 * first load and hands back its open request, to be answered or left hanging.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { VadovoYearContextService } from './vadovo-year-context.service';

/**
 * Must stay equal to the key used in the service, which does not export it.
 */
const KEY = 'ecole.selectedVadovoYearId';
const year = (id: number, is_current = false) => ({ id, label: `Année ${id}`, is_current });

function start(stored: string | null) {
  localStorage.clear();
  // Has to come before load, which reads the stored choice at once and not when the reply arrives.
  if (stored !== null) localStorage.setItem(KEY, stored);
  TestBed.configureTestingModule({
    providers: [provideHttpClient(), provideHttpClientTesting(), provideTranslateService()],
  });
  const http = TestBed.inject(HttpTestingController);
  const context = TestBed.inject(VadovoYearContextService);
  context.load();
  return {
    context,
    http,
    request: http.expectOne((request) => request.url === '/api/vadovo-years'),
  };
}

describe('VadovoYearContextService', () => {
  // In the second case 7 is not in the list and both 5 and 6 are current, so the first of these
  // wins and replaces the stored id. An empty list selects nothing, so nothing is written and "7"
  // stays.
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
  ])('chooses %s', (_case, stored, years, chosen, kept) => {
    const { context, request } = start(stored);
    request.flush({ data: years });
    expect(context.selected()?.id).toBe(chosen);
    expect(localStorage.getItem(KEY)).toBe(kept);
  });

  it('keeps a choice that the list holds, and no other', () => {
    const { context, request } = start(null);
    request.flush({ data: [year(5, true), year(6)] });
    context.select(6);
    context.select(99);
    expect(context.selected()?.id).toBe(6);
    expect(localStorage.getItem(KEY)).toBe('6');
  });

  it('forgets the former school at once and drops its late reply', () => {
    const { context, http, request } = start('7');
    context.load();
    expect(request.cancelled).toBe(true);
    expect(context.years()).toEqual([]);
    // The first request was already taken by start, so this matches only the second one. Its
    // failure leaves the stored id alone.
    http.expectOne('/api/vadovo-years').flush(null, { status: 500, statusText: 'Error' });
    expect(context.selected()).toBeNull();
    expect(localStorage.getItem(KEY)).toBe('7');
  });
});
