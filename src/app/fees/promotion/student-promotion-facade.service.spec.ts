import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { AuthService } from '../../core/auth.service';
import { UnsentWrites } from '../../ui/unsent-writes';
import { StudentPromotionFacadeService } from './student-promotion-facade.service';

const enrollment = { id: 1, user_id: 10, vadovo_year_id: 2, vadovo_class_id: 1, status: 'active' };

describe('re-enrolment', () => {
  function setUp() {
    const owner = signal('1/1');
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        provideTranslateService(),
        { provide: AuthService, useValue: { owner } },
        { provide: UnsentWrites, useValue: { at: () => [] } },
      ],
    });
    const facade = TestBed.inject(StudentPromotionFacadeService);
    return { owner, facade, server: TestBed.inject(HttpTestingController) };
  }

  it('shows the list of the newest filter, whichever reply comes last', async () => {
    const { facade, server } = setUp();
    facade.loadEnrollments();
    TestBed.tick();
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

  it('leaves nothing to the next user, not even a late result', async () => {
    const { owner, facade, server } = setUp();
    facade.loadEnrollments();
    TestBed.tick();
    server.expectOne('/api/enrollments').flush({ data: [enrollment] });
    await new Promise((resolve) => setTimeout(resolve));
    facade.promoteStudents(facade.rows(), 3, 9);
    owner.set('2/2');
    TestBed.tick();
    expect(facade.rows()).toEqual([]);
    server
      .expectOne('/api/enrollments/reenroll')
      .flush({ data: [{ user_id: 10, status: 'promu' }] });
    expect(facade.promotionMessage()).toBeNull();
    expect(facade.promotionDetails()).toEqual([]);
    TestBed.tick();
    server.verify();
  });
});
