/*
 * Checks the addresses, bodies and results of the teaching clients against a fake HTTP backend.
 * The plain reads share one table, each run with an empty reply; the writes have tests of their
 * own that look into the request sent. Between them the cases fix when a zero, a null or an empty
 * string is sent and when it is left out, which differs from call to call.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, Observable } from 'rxjs';
import { LIVE_ONLY } from '../core/offline/request-marks';
import { PedagogyApiService } from './pedagogy-api.service';
import { TeachersService } from './teachers.service';

describe('the clients of teaching', () => {
  let api: PedagogyApiService;
  let http: HttpTestingController;

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [provideHttpClient(), provideHttpClientTesting()],
    });
    api = TestBed.inject(PedagogyApiService);
    http = TestBed.inject(HttpTestingController);
  });
  // Fails a test that leaves a request nobody asked about. Requests taken by `expectOne` or
  // `match` count as dealt with, even if they are never answered.
  afterEach(() => http.verify());

  // Each case holds its name, the call, the whole address after `/api` and the value expected from
  // a reply without data: an empty array for lists, undefined for single records.
  const reads: [string, () => Observable<unknown>, string, unknown][] = [
    ['class always', () => api.listClassSubjects(0), '/class-subjects?vadovo_class_id=0', []],
    ['no year', () => api.listAssessmentPeriods(), '/assessment-periods', []],
    ['year 0', () => api.listAssessmentPeriods(0), '/assessment-periods', []],
    ['a year', () => api.listAssessmentPeriods(3), '/assessment-periods?vadovo_year_id=3', []],
    [
      'filter in its own order, zero and missing left out',
      () => api.listMarks({ component_type: 'exam', enrollment_id: 0, vadovo_class_id: 4 }),
      '/marks?vadovo_class_id=4&component_type=exam',
      [],
    ],
    [
      'zero counts as given',
      () => api.getMyReportCard(0, null),
      '/report-cards/mine?vadovo_year_id=0',
      undefined,
    ],
    [
      'both always',
      () => api.getClassReportCards(0, 2),
      '/report-cards/class?vadovo_class_id=0&assessment_period_id=2',
      [],
    ],
    [
      'homework filter',
      () => api.listHomeworks({ vadovo_year_id: null, class_subject_id: 8 }),
      '/homeworks?class_subject_id=8',
      [],
    ],
    ['nothing handed in', () => api.getMySubmission(5), '/homeworks/5/submission', undefined],
  ];

  it.each(reads)('reads with %s', async (_case, call, address, withoutData) => {
    // `firstValueFrom` subscribes at once, so the request is already out on the next line;
    // awaiting it here would hang, as the reply comes only with `flush`.
    const value = firstValueFrom(call());
    // Compares the whole address, so the order of the parameters counts as well.
    http.expectOne((request) => request.urlWithParams === `/api${address}`).flush({});
    expect(await value).toEqual(withoutData);
  });

  it('sends component and type of a mark only when they are set', () => {
    // The first call passes 0 and null, which must both stay out of the body; the second sets
    // both.
    api.upsertMarksBulk(1, 2, [], 0, null).subscribe();
    api.upsertMarksBulk(1, 2, [], 7, 'exam').subscribe();
    const [plain, full] = http.match('/api/marks/bulk').map((sent) => sent.request.body);
    const body = { assessment_period_id: 1, class_subject_id: 2, marks: [] };
    // `toEqual` passes over keys that are undefined, but a 0 or null sent along would fail here.
    expect(plain).toEqual(body);
    expect(full).toEqual({ ...body, grading_component_id: 7, component_type: 'exam' });
  });

  it('hands in only what there is', () => {
    const file = new File(['x'], 'devoir.pdf');
    api.submitHomework(5, 'Réponse').subscribe();
    api.submitHomework(5, '', file).subscribe();
    // Lists only the names of the form fields: the first call has a text and no file, the second
    // an empty text, which isn't sent, and a file.
    const parts = http
      .match('/api/homeworks/5/submission')
      .map((sent) => [...(sent.request.body as FormData).keys()]);
    expect(parts).toEqual([['body_text'], ['file']]);
  });

  it('asks for a generated homework now or never', () => {
    const wish = { theme: null, count: 5, difficulty: 'moyen', instructions: null } as const;
    api.generateHomework({ class_subject_id: 1, ...wish }).subscribe();
    // The mark is read from the request's context, as it isn't part of the address or the body.
    expect(http.expectOne('/api/homeworks/generate').request.context.get(LIVE_ONLY)).toBe(true);
  });

  it('fails an upload whose reply names no file', async () => {
    const url = firstValueFrom(api.uploadHomeworkAttachment(new File([], 'a.pdf')));
    // The request itself succeeds; it is the missing address of the file in the reply that must
    // make the promise fail.
    http.expectOne('/api/homeworks/attachment').flush({});
    await expect(url).rejects.toThrow();
  });

  it('tells what became of the details of a new teacher, when the server does', async () => {
    // An empty request will do, since the test looks only at what is made of the reply.
    const request = {} as Parameters<TeachersService['create']>[0];
    const created = firstValueFrom(TestBed.inject(TeachersService).create(request));
    http.expectOne('/api/teachers').flush({ data: { id: 9 } });
    // The reply says nothing of the delivery, so the result holds undefined for it and the teacher
    // is still returned.
    expect(await created).toEqual({ teacher: { id: 9 }, credentialsDelivery: undefined });
  });
});
