/*
 * Checks how the pupil form body is built, how the facade tells refusals and guards its shared
 * state, and how names and relationships are worded. The facade and the API service are the real
 * ones; the HTTP backend and the signed-in owner are replaced. A test subscribes first, then
 * answers the open requests in an order of its choosing, and that order is often the very thing
 * under test. Reads and writes start on subscription, so a call without one would leave
 * `expectOne` with nothing to find.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AuthService } from '../core/auth.service';
import { parentRelationshipI18nKey } from './parent.model';
import { resolveStudentDisplayName, Student } from './student.model';
import { StudentsApiService } from './students-api.service';
import { StudentsFacadeService } from './students-facade.service';

/**
 * Id and name are enough, hence the cast. Without a profile the display name is the account name,
 * so a pupil comes back from the service equal to the one that was sent.
 */
const pupil = (id: number) => ({ id, name: `Élève ${id}` }) as Student;

function setUp() {
  // The owner is a signal handed to the test, which can thus change the user or profile while a
  // request is open.
  const owner = signal<string | null>('1/1');
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(),
      provideHttpClientTesting(),
      { provide: AuthService, useValue: { owner } },
    ],
  });
  return {
    owner,
    server: TestBed.inject(HttpTestingController),
    facade: TestBed.inject(StudentsFacadeService),
  };
}

describe('pupil form body', () => {
  const photo = new File(['x'], 'photo.jpg');
  const report = new File(['x'], 'bulletin.pdf');
  it.each([
    ['zero is a value', { registration_fee_amount: 0 }, {}, [['registration_fee_amount', '0']]],
    ['empty values stay out', { city: '', country: null, handicap: undefined }, {}, []],
    [
      'a document is never text',
      { student_photo: 'old.jpg', city: 'Labé' },
      {},
      [['city', 'Labé']],
    ],
    [
      'files keep their names and order',
      {},
      { student_photo: photo, vadovo_certificate: null, previous_report_card: report },
      [
        ['student_photo', 'photo.jpg'],
        ['previous_report_card', 'bulletin.pdf'],
      ],
    ],
  ])('%s', (_name, payload, files, parts) => {
    // The service injects `HttpClient`, so the test module has to be set up although no request is
    // sent.
    setUp();
    const body = TestBed.inject(StudentsApiService).toFormData(payload, files);
    // Each file is reduced to its name, so the table can state the parts as plain text. The
    // comparison also covers their order.
    const sent = [...body].map(([key, value]) => [key, value instanceof File ? value.name : value]);
    expect(sent).toEqual(parts);
  });
});

describe('StudentsFacadeService', () => {
  // The first row has both a message and a status sentence, and the message wins. The second has
  // field errors only and falls back to the sentence for 422; 500 has no sentence and gets the
  // general one.
  it.each([
    [422, { message: 'Adresse déjà prise', errors: { email: ['prise'] } }, 'Adresse déjà prise'],
    [422, { errors: { email: ['prise'] } }, 'Données invalides.'],
    [403, null, 'Action non autorisée pour votre rôle.'],
    [404, null, 'Ressource introuvable.'],
    [500, null, 'Une erreur est survenue.'],
  ])('tells a refusal with %i %o', (status, body, text) => {
    const { facade, server } = setUp();
    // The start value tells a call that yielded null from one that yielded nothing at all.
    let result: unknown = 'nothing yet';
    facade.finalizeDraft(4, {}, {}).subscribe((value) => (result = value));
    server.expectOne('/api/student-registration-drafts/4/finalize').flush(body, {
      status,
      statusText: 'refused',
    });
    expect(result).toBeNull();
    expect(facade.error()).toBe(text);
    // The field errors are kept beside the text; a refusal without a body leaves them empty.
    expect(facade.fieldErrors()).toEqual(body && 'errors' in body ? body.errors : {});
  });

  it('keeps its pupils after a failed load and lets the later of two loads win', () => {
    const { facade, server } = setUp();
    // Class 0 counts as no class, so this request goes out without a parameter. It is answered
    // after the one for class 7, and its pupils must not replace that result.
    facade.loadStudents(0).subscribe();
    facade.loadStudents(7).subscribe();
    server.expectOne('/api/students?vadovo_class_id=7').flush({ data: [pupil(7)] });
    server.expectOne('/api/students').flush({ data: [pupil(1)] });
    expect(facade.students()).toEqual([pupil(7)]);

    const yielded: Student[][] = [];
    facade.loadStudents().subscribe((students) => yielded.push(students));
    expect(facade.loading()).toBe(true);
    // A progress event stands for a connection that failed without an answer. The caller gets an
    // empty list, while the stored pupils stay as they were.
    server.expectOne('/api/students').error(new ProgressEvent('error'));
    expect(yielded).toEqual([[]]);
    expect(facade.students()).toEqual([pupil(7)]);
    expect(facade.loading()).toBe(false);
  });

  it('shows a record that arrives after another call was refused', () => {
    const { facade, server } = setUp();
    const seen: unknown[] = [];
    const tell = { next: (pupil: unknown) => seen.push(pupil), error: () => seen.push('failed') };
    facade.readStudent(1).subscribe(tell);
    facade.readStudents().subscribe(tell);
    facade.heard(facade.uploadDocument(1, 'student_photo', new File([], 'a.jpg'))).subscribe(tell);
    // The upload is refused while both reads are still open. `heard` turns its null into an error,
    // hence "failed" comes first; the two reads must then deliver their records and not inherit
    // that failure.
    server.expectOne({ method: 'POST' }).flush(null, { status: 422, statusText: 'refused' });
    server.expectOne('/api/students/1').flush({ data: pupil(1) });
    server.expectOne('/api/students').flush({ data: [pupil(1)] });
    expect(seen).toEqual(['failed', pupil(1), [pupil(1)]]);
  });

  it('forgets the pupils of the former user or profile, also those still on their way', () => {
    const { facade, server, owner } = setUp();
    facade.loadStudents().subscribe();
    server.expectOne('/api/students').flush({ data: [pupil(1)] });
    // The first change of owner empties a list already stored. The second comes while a request is
    // open, and the pupils in its late answer must not be stored for the new owner.
    owner.set('1/2');
    expect(facade.students()).toEqual([]);

    facade.loadStudents().subscribe();
    owner.set('5/5');
    server.expectOne('/api/students').flush({ data: [pupil(1)] });
    expect(facade.students()).toEqual([]);
    expect(facade.loading()).toBe(false);
  });

  it('hands on the sentence of a change kept for later', () => {
    const { facade, server } = setUp();
    // The content of the changes plays no part here, so an empty object is cast to the parameter
    // type.
    const changes = {} as Parameters<typeof facade.updateStudent>[1];
    let result: unknown = 'nothing yet';
    facade.updateStudent(3, changes).subscribe((value) => (result = value));
    server
      .expectOne('/api/students/3')
      .flush({ offline: true, message: 'Gardé' }, { status: 202, statusText: 'Accepted' });
    expect(result).toMatchObject({ message: 'Gardé' });
    expect(facade.error()).toBeNull();
  });
});

// The rows go down the order of preference: the file's name, the trimmed account name, the e-mail
// address, the fallback. A profile with only blanks counts as having no name, which is why the
// third row yields "awa".
it.each([
  [{ student_profile: { first_name: 'Awa', last_name: 'Bah' }, name: 'awa' }, 'Awa Bah'],
  [{ student_profile: { first_name: 'Awa', last_name: null }, name: 'awa' }, 'Awa'],
  [{ student_profile: { first_name: ' ', last_name: '' }, name: ' awa ' }, 'awa'],
  [{ student_profile: null, name: ' ', email: 'awa@ecole.test' }, 'awa@ecole.test'],
  [{ name: '', email: '' }, 'Élève'],
  [null, 'Élève'],
])('names the pupil %o', (student, name) => {
  expect(resolveStudentDisplayName(student)).toBe(name);
});

// Empty and null share one key, while a relationship without a key of its own is shown as it was
// written.
it.each([
  ['father', 'peoples.relationships.father'],
  ['', 'peoples.relationships.unspecified'],
  [null, 'peoples.relationships.unspecified'],
  ['marraine', 'marraine'],
])('relationship %o reads %s', (value, key) => {
  expect(parentRelationshipI18nKey(value)).toBe(key);
});
