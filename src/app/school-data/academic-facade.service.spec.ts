/*
 * Tests how classes are joined with years and enrollments, and how the facade loads, keeps and
 * forgets its lists. HTTP is replaced by the testing controller, and the signed-in owner by a
 * signal that a test can change. The helpers carry the order of a test: open a page, start a load,
 * let effects run, then answer the waiting requests by address. Lists are read through the
 * facade's select options, as a screen would read them.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { createEnvironmentInjector, DestroyRef, EnvironmentInjector, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { AuthService } from '../core/auth.service';
import { SyncManager } from '../core/offline/sync-manager';
import { VadovoClass, VadovoYear } from './academic.model';
import { AcademicFacadeService } from './academic-facade.service';
import { toClassRows } from './class-rows.model';

const year = (id: number, is_current = false): VadovoYear => ({
  id,
  label: `Année ${id}`,
  starts_on: '2025-09-01',
  ends_on: '2026-06-30',
  is_current,
});
/**
 * Carries no enrollments_count, so reading such a class makes the facade ask for the enrollments
 * too.
 */
const group = (id: number, vadovo_year_id: number): VadovoClass => ({
  id,
  name: `Classe ${id}`,
  code: null,
  vadovo_year_id,
  level_id: 1,
});

describe('toClassRows', () => {
  it('joins classes with their year and all their enrollments', () => {
    // Class 5 gets two pupils, class 6 one and class 7 none.
    const enrollments = [5, 5, 6].map((vadovo_class_id) => ({ vadovo_class_id }));
    const rows = toClassRows(
      [group(5, 1), group(6, 2), group(7, 9)],
      [year(1), year(2, true)],
      enrollments,
      'Annee non definie',
    );
    // Year 9 is not among the years given, so class 7 takes the fallback label and counts as
    // inactive.
    expect(rows.map((row) => [row.id, row.vadovoYear, row.noOfStudents, row.status])).toEqual([
      [5, 'Année 1', 2, 'Inactif'],
      [6, 'Année 2', 1, 'Actif'],
      [7, 'Annee non definie', 0, 'Inactif'],
    ]);
  });
});

describe('AcademicFacadeService', () => {
  const owner = signal('1/');
  let facade: AcademicFacadeService;
  let http: HttpTestingController;

  beforeEach(() => {
    // Set again before each test, since the last test changes the shared signal.
    owner.set('1/');
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        provideTranslateService(),
        { provide: AuthService, useValue: { owner } },
        { provide: SyncManager, useValue: { queueItems: () => [{}] } },
      ],
    });
    facade = TestBed.inject(AcademicFacadeService);
    http = TestBed.inject(HttpTestingController);
  });

  // Stands for a screen: the reads are tied to the DestroyRef of a small injector, so destroying
  // the returned injector closes the page.
  const openPage = () => {
    const page = createEnvironmentInjector([], TestBed.inject(EnvironmentInjector));
    facade.yearRead.open(page.get(DestroyRef));
    facade.classRead.open(page.get(DestroyRef));
    return page;
  };
  // The first tick runs the effects that send requests, the timer lets pending work finish, and
  // the second tick runs what that work has set off.
  const settled = async () => {
    TestBed.tick();
    await new Promise((done) => setTimeout(done));
    TestBed.tick();
  };
  // Answers every waiting request for the address; null stands for a server failure with status
  // 500. Cancelled requests are passed over because flushing one throws.
  const answer = async (address: string, data: unknown[] | null) => {
    await settled();
    for (const request of http.match((asked) => asked.urlWithParams === `/api${address}`))
      if (request.cancelled) continue;
      else if (data) request.flush({ data });
      else request.flush(null, { status: 500, statusText: 'Error' });
    await settled();
  };
  // The order matters: enrollments are asked for after the classes have arrived. The years'
  // address may be waiting twice, for the year list and for the class rows, and both get the same
  // answer.
  const answerClasses = async (query: string, classes: VadovoClass[]) => {
    await answer(`/vadovo-classes${query}`, classes);
    await answer('/enrollments', []);
    await answer('/vadovo-years', []);
  };
  const shown = () => facade.classSelectOptions().map(({ value }) => value);

  // With no years the callback does not run, so nothing is chosen. Years 4 and 5 with none running
  // give 4; with 5 and 6 both running, 5 comes first.
  it.each([
    ['none', [], []],
    ['the first when none runs', [year(4), year(5)], [4]],
    ['the first of two running ones', [year(4), year(5, true), year(6, true)], [5]],
  ])('chooses %s', async (_case, years, chosen) => {
    const choices: number[] = [];
    openPage();
    facade.loadVadovoYears(() => facade.selectCurrentVadovoYear((id) => choices.push(id)));
    await answer('/vadovo-years', years);
    expect(choices).toEqual(chosen);
  });

  it('chooses once there is a year, also after a failure or before one is created', async () => {
    const choices: number[] = [];
    openPage();
    facade.loadVadovoYears(() => facade.selectCurrentVadovoYear((id) => choices.push(id)));
    await answer('/vadovo-years', null);
    // The empty list leaves the callback waiting, year 4 sets it off, and the running year 5 comes
    // too late to choose again.
    for (const years of [[], [year(4)], [year(5, true)]]) {
      facade.yearRead.again();
      await answer('/vadovo-years', years);
    }
    expect(choices).toEqual([4]);
  });

  it('never shows the classes of one year under another, also when those cannot be read', async () => {
    openPage();
    facade.loadClasses(1);
    await answerClasses('?vadovo_year_id=1', [group(5, 1)]);
    expect([shown(), facade.loading()]).toEqual([[5], false]);
    // Checked without settling: the old list must vanish as soon as the year changes, before any
    // reply.
    facade.loadClasses(2);
    expect([shown(), facade.loading()]).toEqual([[], true]);
    await answer('/vadovo-classes?vadovo_year_id=2', null);
    expect([shown(), facade.loading()]).toEqual([[], false]);
    expect(facade.error()).toBe('academic.facade.errors.loadClasses');
  });

  // A list outlives its page, but it is not read again while no page is open.
  it('keeps its lists between pages, and through a failure', async () => {
    const page = openPage();
    facade.loadClasses(2);
    await answerClasses('?vadovo_year_id=2', [group(6, 2)]);
    expect(shown()).toEqual([6]);
    page.destroy();
    facade.loadClasses(2);
    await settled();
    // Matches any request at all, so even a read of the years would fail here.
    http.expectNone(() => true);
    openPage();
    // The reopened page reads again and fails, yet class 6 stays on show beside the error.
    await answer('/vadovo-classes?vadovo_year_id=2', null);
    expect([shown(), facade.error()]).toEqual([[6], 'academic.facade.errors.loadClasses']);
  });

  it('tells a recorded creation from one kept for later and a refused one', () => {
    const created: unknown[] = [];
    const create = () => facade.createLevel({ cycle: 'college' }, (level) => created.push(level));
    create();
    // No translations are loaded, so the texts come back as their keys.
    http.expectOne({ method: 'POST' }).flush({ data: { id: 3 } });
    expect(facade.createSuccess()).toBe('academic.facade.success.levelCreated');
    create();
    http.expectOne({ method: 'POST' }).flush({ offline: true, message: 'Plus tard.' });
    expect(facade.creation()).toMatchObject({ state: 'kept', text: 'Plus tard.' });
    expect(facade.createSuccess()).toBeNull();
    create();
    http.expectOne({ method: 'POST' }).flush(null, { status: 422, statusText: 'Refused' });
    expect(facade.createError()).toBe('academic.facade.errors.createLevel');
    // The kept creation calls back without a record, and the refused one does not call back at
    // all.
    expect(created).toEqual([{ id: 3 }, undefined]);
  });

  it('forgets everything when another profile takes over, late replies too', async () => {
    openPage();
    await answerClasses('', [group(6, 2)]);
    facade.loadClasses();
    await settled();
    owner.set('1/2');
    expect(shown()).toEqual([]);
    // Taken hold of before settling, so that its cancellation can be seen afterwards.
    const late = http.match('/api/vadovo-classes');
    await settled();
    expect(late.map(({ cancelled }) => cancelled)).toEqual([true]);
  });
});
