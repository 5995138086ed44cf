/*
 * Tests the admission wizard against a fake server and the real `localStorage`. It covers which
 * draft is taken up, what happens when the network returns late, that a finished admission clears
 * its copy even after the page is left, and whose copy the device gives back. `open` builds the
 * page with a chosen address and network state, and the tests then answer its requests by hand.
 * Each test starts with empty storage.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, convertToParamMap, provideRouter } from '@angular/router';
import { provideTranslateService } from '@ngx-translate/core';
import { of } from 'rxjs';
import { AuthService } from '../../core/auth.service';
import { NetworkService } from '../../core/offline/network.service';
import { AcademicApiService } from '../../school-data/academic-api.service';
import { StudentDocumentType } from '../student.model';
import AddStudentComponent from './add-student.component';
import { ADMISSION_COPY, takeUpCopy } from './admission-copy';

const DRAFTS = '/api/student-registration-drafts';
/**
 * Searches the whole document, so a fixture must be attached to the body before its fields can be
 * found.
 */
const text = (id: string) => document.querySelector<HTMLInputElement>(`#${id}`);

// Storage outlives a test, and a leftover copy would change which draft the next one takes up.
beforeEach(() => localStorage.clear());

/**
 * `address` becomes the route's `draftId`, and null leaves the parameter out. The network signal
 * is returned so that a test can go online midway.
 */
function open(address: string | null, online = true) {
  const isOnline = signal(online);
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(),
      provideHttpClientTesting(),
      provideRouter([]),
      provideTranslateService(),
      { provide: AuthService, useValue: { owner: signal('1/1'), userRole: signal('founder') } },
      {
        provide: AcademicApiService,
        useValue: {
          // Empty answers keep years and classes from adding requests that the tests would have to
          // expect.
          listVadovoYears: () => of([]),
          listVadovoClasses: () => of([]),
          asChoices: () => of([]),
        },
      },
      { provide: NetworkService, useValue: { isOnline, isOffline: () => !isOnline() } },
      {
        provide: ActivatedRoute,
        useValue: {
          snapshot: { paramMap: convertToParamMap(address ? { draftId: address } : {}) },
        },
      },
    ],
  });
  const fixture = TestBed.createComponent(AddStudentComponent);
  const server = TestBed.inject(HttpTestingController);
  return { fixture, server, isOnline };
}

/**
 * The owner matches the signed-in one in `open`. `fields` comes last and so can replace anything,
 * and `JSON.stringify` drops undefined keys, which is how a copy without an owner is made.
 */
const copy = (fields: object) =>
  JSON.stringify({ currentStep: 2, form: { last_name: 'Bah' }, owner: '1/1', ...fields });
const NOT_FOUND = { status: 404, statusText: 'Not Found' };

describe('the draft that the wizard takes up', () => {
  // Each row gives the stored copy, the address, the drafts read from the server, the body of the
  // draft created (null for none) and the step shown. 'restored' stands for a body that is
  // compared only in part.
  it.each([
    ['a new one', null, null, [], { step: 1, payload: {} }, 1],
    ['the one of the address', null, '7', [7], null, 3],
    ['a new one for an address of letters', null, 'abc', [], { step: 1, payload: {} }, 1],
    [
      'a new one when the address names none that exists',
      null,
      '404',
      [404],
      { step: 1, payload: {} },
      1,
    ],
    ["the copy's, whatever the address says", { draftId: 5 }, '7', [5], null, 2],
    ["the address's for a copy without one", {}, '7', [7], null, 2],
    ['a new one with the restored values', { draftId: 404 }, '7', [404], 'restored', 2],
  ])('is %s', async (_name, kept, address, read, created, step) => {
    if (kept) localStorage.setItem(ADMISSION_COPY, copy(kept));
    const { fixture, server } = open(address);
    // `expectOne` fails unless exactly one such request is open. Id 404 is answered with the
    // status 404.
    for (const id of read) {
      const request = server.expectOne(`${DRAFTS}/${id}`);
      if (id === 404) request.flush({}, NOT_FOUND);
      else request.flush({ data: { id, step: 5, payload: { last_name: 'Du serveur' } } });
    }
    if (created) {
      const request = server.expectOne(DRAFTS);
      if (created === 'restored')
        expect(request.request.body.payload).toMatchObject({ last_name: 'Bah' });
      else expect(request.request.body).toEqual(created);
      request.flush({ data: { id: 9 } });
    }
    // Fails if the page sent any request the row doesn't name.
    server.verify();
    await fixture.whenStable();
    const page = fixture.nativeElement.textContent;
    // The server says step 5. Without a copy the page shows 3, the last step; with a copy its own
    // step 2 wins. A created draft has id 9 from the answer above.
    expect(page).toContain(`Brouillon #${created ? 9 : read[0]} (étape ${step} / 3)`);
    if (kept) expect(page).toContain('Brouillon local restauré.');
  });

  it('waits for the network, and then holds what was typed meanwhile', async () => {
    const { fixture, server, isOnline } = open(null, false);
    await fixture.whenStable();
    // `text` looks in the document, where the fixture is not yet attached.
    document.body.append(fixture.nativeElement);
    const name = text('last_name');
    if (name) name.value = 'Camara';
    // Setting a value from code fires no event, so the form would not learn of it.
    name?.dispatchEvent(new Event('input'));
    // Nothing may have been sent while offline.
    server.verify();
    isOnline.set(true);
    await fixture.whenStable();
    const { request } = server.expectOne(DRAFTS);
    expect(request.body.payload).toMatchObject({ last_name: 'Camara' });
  });
});

// The copy starts at step 3 because an earlier step would not finalize on submit.
it('forgets an admission that was left before the answer came', async () => {
  const form = { registration_date: '2026-10-01' };
  localStorage.setItem(ADMISSION_COPY, copy({ currentStep: 3, draftId: 5, form }));
  const { fixture, server } = open(null);
  server.expectOne(`${DRAFTS}/5`).flush({ data: { id: 5 } });
  await fixture.whenStable();
  // Bracket access reaches protected members without making them public.
  const { controls } = fixture.componentInstance['form'];
  // Fills only the controls that are still invalid, so the test needn't name each required field.
  for (const control of Object.values(controls))
    if (control.invalid) control.setValue('2015-01-01');
  controls['email'].setValue('hawa@ecole.test');
  const paper = new File(['x'], 'acte.pdf');
  // These are the three papers without which the page refuses to finalize.
  for (const type of ['birth_certificate', 'identity_document_photo', 'vadovo_certificate'])
    fixture.componentInstance['choose'](type as StudentDocumentType, paper);
  fixture.nativeElement.querySelector('form').dispatchEvent(new Event('submit'));
  // The page goes while the request is open. Flushing a cancelled request throws, so the next line
  // also proves that leaving doesn't cancel it.
  fixture.destroy();
  server.expectOne(`${DRAFTS}/5/finalize`).flush({ data: { id: 8, name: 'Hawa Bah' } });
  expect(localStorage.getItem(ADMISSION_COPY)).toBeNull();
});

describe('the copy on the device', () => {
  const mine = copy({});
  const theirs = copy({ owner: '2/2' });
  const unowned = copy({ owner: undefined });
  // Keys are endings added to `ADMISSION_COPY`: the empty one is the current copy, and ':2/2' is
  // the place where that owner's copy is set aside. Each row gives storage before, the copy
  // returned, and storage after.
  it.each([
    ['is mine', { '': mine }, mine, { '': mine }],
    ['is mine when it names nobody', { '': unowned }, unowned, { '': unowned }],
    ["is another's, who keeps it", { '': theirs }, null, { ':2/2': theirs }],
    [
      'gives way to mine from before',
      { '': theirs, ':1/1': mine },
      mine,
      { '': mine, ':2/2': theirs },
    ],
    ['cannot be read', { '': '{' }, null, {}],
    ['has no values', { '': '{"currentStep":2}' }, null, {}],
  ])('%s', (_name, before, taken, after) => {
    for (const [end, value] of Object.entries(before))
      localStorage.setItem(ADMISSION_COPY + end, value);
    expect(takeUpCopy('1/1')).toEqual(taken && JSON.parse(taken));
    // Reads back every key rather than the expected ones, so an entry left behind by mistake fails
    // the test too.
    const left = Object.entries({ ...localStorage }).map(([key, value]) => [
      key.replace(ADMISSION_COPY, ''),
      value,
    ]);
    expect(Object.fromEntries(left)).toEqual(after);
  });
});
