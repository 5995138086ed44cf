import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { signal } from '@angular/core';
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
const group = (id: number, vadovo_year_id: number): VadovoClass => ({
  id,
  name: `Classe ${id}`,
  code: null,
  vadovo_year_id,
  level_id: 1,
});

describe('toClassRows', () => {
  it('joins classes with their year and all their enrollments', () => {
    const enrollments = [5, 5, 6].map((vadovo_class_id) => ({ vadovo_class_id }));
    const rows = toClassRows(
      [group(5, 1), group(6, 2), group(7, 9)],
      [year(1), year(2, true)],
      enrollments,
      'Annee non definie',
    );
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

  const answerClasses = (address: string, classes: VadovoClass[]) => {
    http.expectOne(address).flush({ data: classes });
    http.match('/api/enrollments').forEach((request) => !request.cancelled && request.flush({}));
    http.match('/api/vadovo-years').forEach((request) => !request.cancelled && request.flush({}));
  };

  it.each([
    ['none', [], []],
    ['the first when none runs', [year(4), year(5)], [4]],
    ['the first of two running ones', [year(4), year(5, true), year(6, true)], [5]],
  ])('chooses %s', (_case, years, chosen) => {
    const choices: number[] = [];
    facade.loadVadovoYears(() => facade.selectCurrentVadovoYear((id) => choices.push(id)));
    http.expectOne('/api/vadovo-years').flush({ data: years });
    expect(choices).toEqual(chosen);
  });

  it('shows the classes of the year chosen last and loads until they are there', () => {
    facade.loadClasses(1);
    facade.loadClasses(2);
    expect(http.expectOne('/api/vadovo-classes?vadovo_year_id=1').cancelled).toBe(true);
    expect(facade.loading()).toBe(true);
    answerClasses('/api/vadovo-classes?vadovo_year_id=2', [group(6, 2)]);
    expect(facade.classSelectOptions()).toEqual([{ label: 'Classe 6', value: 6 }]);
    expect(facade.loading()).toBe(false);
  });

  it('reads the year chosen while a class was being created', () => {
    facade.createClass({ name: 'B', code: null, vadovo_year_id: 1, level_id: 1 }, 1);
    facade.loadClasses(2);
    http.expectOne({ method: 'POST' }).flush({ data: group(7, 1) });
    const asked = http.match((request) => request.url === '/api/vadovo-classes');
    expect(asked.map(({ request }) => request.params.get('vadovo_year_id'))).toEqual(['2', '2']);
  });

  it('keeps the rows of the last good load', () => {
    facade.loadClasses();
    answerClasses('/api/vadovo-classes', [group(6, 2)]);
    facade.loadClasses();
    http.expectOne('/api/vadovo-classes').flush({ data: [group(7, 2)] });
    http.match('/api/enrollments')[0].flush(null, { status: 500, statusText: 'Error' });
    expect(facade.error()).toBe('academic.facade.errors.loadClasses');
    expect(facade.classRows()).toHaveLength(1);
    expect(facade.loading()).toBe(false);
  });

  it('tells a recorded creation from one kept for later and a refused one', () => {
    const created: unknown[] = [];
    const create = () => facade.createLevel({ cycle: 'college' }, (level) => created.push(level));
    create();
    http.expectOne({ method: 'POST' }).flush({ data: { id: 3 } });
    expect(facade.createSuccess()).toBe('academic.facade.success.levelCreated');
    create();
    http.expectOne({ method: 'POST' }).flush({ offline: true, message: 'Plus tard.' });
    expect(facade.creation()).toMatchObject({ state: 'kept', text: 'Plus tard.' });
    expect(facade.createSuccess()).toBeNull();
    create();
    http.expectOne({ method: 'POST' }).flush(null, { status: 422, statusText: 'Refused' });
    expect(facade.createError()).toBe('academic.facade.errors.createLevel');
    expect(created).toEqual([{ id: 3 }, undefined]);
  });

  it('forgets everything when another profile takes over, late replies too', () => {
    facade.loadClasses();
    answerClasses('/api/vadovo-classes', [group(6, 2)]);
    facade.loadClasses();
    owner.set('1/2');
    expect(facade.classRows()).toEqual([]);
    expect(facade.loading()).toBe(false);
    answerClasses('/api/vadovo-classes', [group(6, 2)]);
    expect(facade.classRows()).toEqual([]);
  });
});
