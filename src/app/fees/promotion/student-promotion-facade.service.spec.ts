/*
 * Checks the re-enrolment facade against Angular's fake HTTP backend, with the signed-in owner and
 * the record of sent writes replaced by signals that a test can change midway. Asking for a list
 * only sets state: the request goes out at the next TestBed.tick(), and the awaited timeout lets
 * the reply settle before the rows are read. The tests cover a changed filter, a run that waited
 * for the network, and a change of user during a run.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { AuthService } from '../../core/auth.service';
import { OwnWrite } from '../../core/offline/own-write';
import { WriteRecord } from '../../core/offline/write-record';
import { UnsentWrites } from '../../ui/unsent-writes';
import { StudentPromotionFacadeService } from './student-promotion-facade.service';

/**
 * Results of a run name the pupil by user_id 10, not by the enrolment's own id 1.
 */
const enrollment = { id: 1, user_id: 10, vadovo_year_id: 2, vadovo_class_id: 1, status: 'active' };

describe('re-enrolment', () => {
  function setUp() {
    const owner = signal('1/1');
    const writes = signal<Partial<OwnWrite>[]>([]);
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        provideTranslateService(),
        { provide: AuthService, useValue: { owner } },
        { provide: UnsentWrites, useValue: { at: () => [] } },
        { provide: WriteRecord, useValue: { writes, changedAt: () => 0 } },
      ],
    });
    const facade = TestBed.inject(StudentPromotionFacadeService);
    return { owner, writes, facade, server: TestBed.inject(HttpTestingController) };
  }

  it('shows the list of the newest filter, whichever reply comes last', async () => {
    const { facade, server } = setUp();
    facade.loadEnrollments();
    TestBed.tick();
    // Taken but left unanswered, so that it is still open when the next filter arrives.
    const [older] = server.match('/api/enrollments');
    facade.loadEnrollments(2, 7);
    TestBed.tick();
    expect(older.cancelled).toBe(true);
    server
      .expectOne('/api/enrollments?vadovo_year_id=2&vadovo_class_id=7')
      .flush({ data: [enrollment] });
    await new Promise((resolve) => setTimeout(resolve));
    expect(facade.rows()).toHaveLength(1);
  });

  it('that waited for the network ends with its result on its own page', async () => {
    const { facade, server, writes } = setUp();
    facade.loadEnrollments();
    TestBed.tick();
    server.expectOne('/api/enrollments').flush({ data: [enrollment] });
    await new Promise((resolve) => setTimeout(resolve));
    facade.promoteStudents(facade.rows(), 3, 9);
    const kept = { success: true, offline: true, queue_id: 'kept', message: 'Plus tard.' };
    server.expectOne('/api/enrollments/reenroll').flush(kept);
    const each = [{ user_id: 10, status: 'echec', reason: 'Élève introuvable.' }];
    // The id equals the queue_id of the reply above; by it the facade finds its own run among the
    // writes.
    writes.set([{ id: 'kept', state: 'recorded', rows: { taken: 0, refused: 1, each } }]);
    TestBed.tick();
    expect(facade.promotionMessage()).toContain('0 promu(s), 0 déjà inscrit(s), 1 échec(s)');
    expect(facade.promotionDetails()).toMatchObject([{ reason: 'Élève introuvable.' }]);
  });

  it('leaves nothing to the next user, not even a late result', async () => {
    const { owner, facade, server } = setUp();
    facade.loadEnrollments();
    TestBed.tick();
    server.expectOne('/api/enrollments').flush({ data: [enrollment] });
    await new Promise((resolve) => setTimeout(resolve));
    facade.promoteStudents(facade.rows(), 3, 9);
    // The user changes while the request is still open; its reply comes only afterwards.
    owner.set('2/2');
    TestBed.tick();
    expect(facade.rows()).toEqual([]);
    server
      .expectOne('/api/enrollments/reenroll')
      .flush({ data: [{ user_id: 10, status: 'promu' }] });
    expect(facade.promotionMessage()).toBeNull();
    expect(facade.promotionDetails()).toEqual([]);
    // The tick gives a new read the chance to start; verify would then fail on the unanswered
    // request.
    TestBed.tick();
    server.verify();
  });
});
