import { computed, inject, Injectable, linkedSignal } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { finalize, Observable, switchMap, timer } from 'rxjs';
import { AuthService } from '../../core/auth.service';
import { isOutcomeUnknown } from '../../core/offline/single-write.service';
import { firstRows } from '../../core/offline/read-marks';
import { SyncManager } from '../../core/offline/sync-manager';
import { whenSent } from '../../core/offline/when-sent';
import { owned } from '../../core/owned';
import { injectFailureText } from '../../ui/failure-text';
import { accepted, isKeptForLater } from '../../ui/write-outcome';
import { Enrollment } from '../enrollment.model';
import { EnrollmentsService } from '../enrollments.service';
import {
  PromotionDetail,
  promotionDetails,
  PromotionRow,
  promotionRow,
  promotionSummary,
} from './student-promotion.model';

/** Several boxes ticked in a row are one question about debts. */
const TICKING_PAUSE = 250;

interface Filter {
  yearId?: number | null;
  classId?: number | null;
}

/** Pupils on their way into the next year: kept from visit to visit, never from user to user. */
@Injectable({ providedIn: 'root' })
export class StudentPromotionFacadeService {
  private readonly enrollments = inject(EnrollmentsService);
  private readonly owner = inject(AuthService).owner;
  private readonly sync = inject(SyncManager);
  private readonly failureText = injectFailureText();

  private readonly yearsList = this.list(() => this.enrollments.listVadovoYears());
  private readonly sourceList = this.list(({ yearId }) =>
    this.enrollments.listVadovoClasses(yearId),
  );
  private readonly targetList = this.list(({ yearId }) =>
    this.enrollments.listVadovoClasses(yearId),
  );
  private readonly enrollmentList = this.list(({ yearId, classId }) =>
    this.enrollments.list(yearId, classId, firstRows()),
  );

  readonly years = this.yearsList.rows;
  readonly sourceClasses = this.sourceList.rows;
  readonly targetClasses = this.targetList.rows;
  /** Whoever is ticked stays so when the list is renewed. */
  readonly rows = linkedSignal<readonly Enrollment[], readonly PromotionRow[]>({
    source: this.enrollmentList.rows,
    computation: (enrollments, before) => {
      const ticked = new Set(before?.value.filter((row) => row.isSelected).map(({ id }) => id));
      return enrollments
        .map(promotionRow)
        .map((row) => ({ ...row, isSelected: ticked.has(row.id) }));
    },
  });
  readonly loading = this.enrollmentList.read.isLoading;

  private readonly runError = owned<string | null>(null);
  readonly error = computed(
    () =>
      this.runError() ??
      (this.enrollmentList.read.error() ? 'Impossible de charger les inscriptions.' : null),
  );
  readonly promoting = owned(false);
  readonly promotionMessage = owned<string | null>(null);
  /** Unlike a refusal it leaves the pupils in view: whom the server has recorded shows there. */
  readonly unclear = owned<string | null>(null);
  private readonly isKept = owned(false);
  readonly promotionDetails = owned<readonly PromotionDetail[]>([]);

  private readonly previewOf = owned<number[]>([]);
  private readonly preview = rxResource({
    params: () => (this.previewOf().length ? this.previewOf() : undefined),
    stream: ({ params }) =>
      timer(TICKING_PAUSE).pipe(switchMap(() => this.enrollments.previewReenroll(params))),
  });
  readonly isPreviewing = this.preview.isLoading;
  /** Nothing while the debts of the selected pupils are not known. */
  readonly previewTotalOldUnpaidCents = computed(() => this.previewed('total_old_unpaid_cents'));
  readonly previewStudentsWithDebtCount = computed(() =>
    this.previewed('students_with_debt_count'),
  );

  constructor() {
    // What was kept for later has arrived, and the sentence about it is untrue.
    whenSent(
      () => this.sync.waitingAt('/enrollments/reenroll').length,
      () => {
        if (!this.isKept()) return;
        this.isKept.set(false);
        this.promotionMessage.set(null);
        this.readEnrollmentsAgain();
      },
    );
  }

  loadYears(): void {
    this.yearsList.asked.set({});
  }

  loadSourceClasses(yearId?: number | null): void {
    this.sourceList.asked.set({ yearId });
  }

  loadTargetClasses(yearId?: number | null): void {
    this.targetList.asked.set({ yearId });
  }

  loadEnrollments(yearId?: number | null, classId?: number | null): void {
    this.runError.set(null);
    this.enrollmentList.asked.set({ yearId, classId });
  }

  loadReenrollPreview(rows: readonly PromotionRow[]): void {
    this.previewOf.set(rows.map(({ userId }) => userId));
  }

  promoteStudents(rows: readonly PromotionRow[], yearId: number, classId: number): void {
    if (this.promoting()) return;
    this.promotionDetails.set([]);
    if (!rows.length)
      return this.promotionMessage.set('Aucun élève sélectionné pour la réinscription.');
    this.promoting.set(true);
    this.runError.set(null);
    this.unclear.set(null);
    this.promotionMessage.set(null);
    const owner = this.owner();
    const pupils = rows.map(({ userId }) => userId);
    this.enrollments
      .reenroll(yearId, classId, pupils)
      .pipe(finalize(() => this.promoting.set(false)))
      .subscribe({
        next: (reply) => {
          if (owner !== this.owner()) return;
          const details = promotionDetails(reply.data ?? [], rows);
          this.promotionDetails.set(details);
          this.isKept.set(isKeptForLater(reply));
          this.promotionMessage.set(
            this.isKept() ? accepted(reply, '').text : promotionSummary(details),
          );
          this.readEnrollmentsAgain();
        },
        error: (error: unknown) => {
          if (owner !== this.owner()) return;
          const text = this.failureText(error, "Impossible d'exécuter la réinscription.");
          if (!isOutcomeUnknown(error)) return this.runError.set(text);
          this.unclear.set(text);
          this.readEnrollmentsAgain();
        },
      });
  }

  private readEnrollmentsAgain(): void {
    this.enrollmentList.asked.update((filter) => ({ ...filter }));
  }

  private previewed(figure: 'total_old_unpaid_cents' | 'students_with_debt_count'): number | null {
    if (!this.previewOf().length) return 0;
    return this.preview.hasValue() ? this.preview.value()[figure] : null;
  }

  /** A list read whenever it is asked for; the newest asking wins. */
  private list<T>(stream: (filter: Filter) => Observable<T[]>) {
    const asked = owned<Filter | undefined>(undefined);
    const read = rxResource({ params: asked, stream: ({ params }) => stream(params) });
    return { asked, read, rows: computed(() => (read.hasValue() ? read.value() : [])) };
  }
}
