/*
 * Holds the lists, the debt preview and the outcome of a re-enrolment run for the promotion page.
 * Loading sets what a list is asked for, and the list then reads by itself; ticked pupils live in
 * the writable rows and survive a renewed list. A run is posted and its end kept in one signal,
 * from which the separate messages are derived. If the run had to wait for the network, an effect
 * watches the record of writes and fills in the result later. The service outlives the page, so
 * the page must call leave() when it goes.
 */
import { computed, effect, inject, Injectable, linkedSignal } from '@angular/core';
import { finalize, Observable, switchMap, timer } from 'rxjs';
import { AuthService } from '../../core/auth.service';
import { stillAsked } from '../../core/asker';
import { latestRead } from '../../core/latest-read';
import { isOutcomeUnknown } from '../../core/offline/own-write';
import { called, firstRows } from '../../core/offline/request-marks';
import { WriteRecord } from '../../core/offline/write-record';
import { UnsentWrites } from '../../ui/unsent-writes';
import { owned } from '../../core/owned';
import { injectFailureText } from '../../ui/failure-text';
import { accepted, WriteOutcome } from '../../ui/write-outcome';
import { Enrollment, ReenrollResult } from '../enrollment.model';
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

/** How a run ended. */
interface End {
  /**
   * Unclear means that the request failed without showing whether the server did the work.
   */
  is: 'unclear' | WriteOutcome['state'];
  text: string;
}

interface Filter {
  yearId?: number | null;
  classId?: number | null;
}

/** Pupils on their way into the next year. What became of a run stays from visit to visit, never from user to user. */
@Injectable({ providedIn: 'root' })
export class StudentPromotionFacadeService {
  private readonly enrollments = inject(EnrollmentsService);
  private readonly owner = inject(AuthService).owner;
  private readonly unsent = inject(UnsentWrites);
  private readonly record = inject(WriteRecord);
  private readonly failureText = injectFailureText();

  private readonly yearsList = this.list(() => this.enrollments.listVadovoYears());
  /**
   * Source and target classes are two lists because their years are chosen independently.
   */
  private readonly sourceList = this.list(({ yearId }) =>
    this.enrollments.listVadovoClasses(yearId),
  );
  private readonly targetList = this.list(({ yearId }) =>
    this.enrollments.listVadovoClasses(yearId),
  );
  private readonly enrollmentList = this.list(({ yearId, classId }) =>
    this.enrollments.list(yearId, classId, firstRows()),
  );
  private readonly lists = [this.yearsList, this.sourceList, this.targetList, this.enrollmentList];

  readonly years = this.yearsList.rows;
  readonly sourceClasses = this.sourceList.rows;
  readonly targetClasses = this.targetList.rows;
  /**
   * Without a chosen year an empty list says nothing, so only a year that was asked for can count
   * as having no class.
   */
  readonly hasNoTargetClass = computed(
    () => !!this.targetList.asked()?.yearId && this.targetList.read.isEmpty(),
  );
  /** Whoever is ticked stays so when the list is renewed. */
  readonly rows = linkedSignal<readonly Enrollment[], readonly PromotionRow[]>({
    source: this.enrollmentList.rows,
    // With row 2 ticked among 1, 2 and 3, a new list of 2 and 4 keeps only 2 ticked. Ticks of rows
    // that drop out are not remembered, and on the first run there is no earlier value.
    computation: (enrollments, before) => {
      const ticked = new Set(before?.value.filter((row) => row.isSelected).map(({ id }) => id));
      return enrollments
        .map(promotionRow)
        .map((row) => ({ ...row, isSelected: ticked.has(row.id) }));
    },
  });
  readonly enrollmentRead = this.enrollmentList.read;
  readonly loading = this.enrollmentRead.isAwaited;

  readonly promoting = owned(false);
  /**
   * One signal for every kind of end, so a new end replaces the old message whatever its kind was.
   */
  private readonly end = owned<End | null>(null);
  readonly error = computed(
    () =>
      this.told('refused') ??
      (this.enrollmentList.read.hasFailed() ? 'Impossible de charger les inscriptions.' : null),
  );
  /** Unlike a refusal it leaves the pupils in view: whom the server has recorded shows there. */
  readonly unclear = computed(() => this.told('unclear'));
  readonly promotionMessage = computed(() => this.told('recorded'));
  /**
   * Needs both a kept run and a write still unsent at this path, so it goes as soon as the queue
   * is empty.
   */
  readonly waitingMessage = computed(() =>
    this.unsent.at('/enrollments/reenroll').length ? this.told('kept') : null,
  );
  /** A run that waits for the network, and whom it is about. */
  private readonly kept = owned<{ entry: string; rows: readonly PromotionRow[] } | null>(null);
  readonly promotionDetails = owned<readonly PromotionDetail[]>([]);

  private readonly previewOf = owned<number[]>([]);
  /**
   * Each change of the ticked pupils starts the pause again: ticks at 0, 100 and 200 ms lead to
   * one request at about 450 ms. The ids are compared as joined text because a new array with the
   * same ids would count as a change.
   */
  private readonly preview = latestRead(
    () =>
      timer(TICKING_PAUSE).pipe(
        stillAsked,
        switchMap(() => this.enrollments.previewReenroll(this.previewOf())),
      ),
    { about: () => this.previewOf().join() },
  );
  readonly isPreviewing = this.preview.isLoading;
  /** Nothing while the debts of the selected pupils are not known. */
  readonly previewTotalOldUnpaidCents = computed(() => this.previewed('total_old_unpaid_cents'));
  readonly previewStudentsWithDebtCount = computed(() =>
    this.previewed('students_with_debt_count'),
  );

  constructor() {
    // Follows both the kept run and the writes, so it does not matter which changes first. The
    // rows stored with the run give the details, since the list in view may be another by then.
    // Clearing kept at the end stops the result from being applied twice.
    effect(() => {
      const kept = this.kept();
      const sent = this.record.writes().find(({ id }) => id === kept?.entry);
      if (!kept || sent?.state !== 'recorded') return;
      const results = (sent.rows?.each ?? []) as ReenrollResult[];
      const details = promotionDetails(results, kept.rows);
      this.promotionDetails.set(details);
      this.end.set({ is: 'recorded', text: promotionSummary(details) });
      this.kept.set(null);
    });
  }

  /**
   * An empty filter still counts as asked; only undefined means that nothing is wanted.
   */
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
    // A refusal would hide the state of the new list in error(); the other ends may stay beside
    // it.
    if (this.told('refused')) this.end.set(null);
    this.enrollmentList.asked.set({ yearId, classId });
  }

  loadReenrollPreview(rows: readonly PromotionRow[]): void {
    // User ids, not row ids. Setting the same ids again would leave the joined text unchanged and
    // read nothing, hence the explicit renewal.
    const ids = rows.map(({ userId }) => userId);
    // The list was read again, and the same pupils are ticked.
    if (ids.join() === this.previewOf().join()) this.preview.renew();
    else this.previewOf.set(ids);
  }

  /** Without its page nothing is read: a school's enrolments are long, and every payment touches them. */
  leave(): void {
    // Only the lists are let go; the end, the details and a waiting run stay for the next visit.
    for (const { asked } of this.lists) asked.set(undefined);
  }

  promoteStudents(rows: readonly PromotionRow[], yearId: number, classId: number): void {
    if (this.promoting()) return;
    this.promotionDetails.set([]);
    // No request is sent, and the text appears as an ordinary message, not as an error.
    if (!rows.length)
      return this.end.set({
        is: 'recorded',
        text: 'Aucun élève sélectionné pour la réinscription.',
      });
    this.promoting.set(true);
    this.end.set(null);
    // Remembered before sending, so that a reply arriving after a change of user can be recognised
    // and dropped.
    const owner = this.owner();
    const pupils = rows.map(({ userId }) => userId);
    this.enrollments
      .reenroll(yearId, classId, pupils, called(rows.map(({ name }) => name).join(', ')))
      .pipe(finalize(() => this.promoting.set(false)))
      .subscribe({
        next: (reply) => {
          if (owner !== this.owner()) return;
          const details = promotionDetails(reply.data ?? [], rows);
          this.promotionDetails.set(details);
          const { state, text, entry = '' } = accepted(reply, promotionSummary(details));
          this.end.set({ is: state, text });
          // Only one waiting run is followed; any other accepted end clears it.
          this.kept.set(state === 'kept' ? { entry, rows } : null);
        },
        error: (error: unknown) => {
          if (owner !== this.owner()) return;
          const text = this.failureText(error, "Impossible d'exécuter la réinscription.");
          // When the outcome is unknown the pupils may already be enrolled, so it must not be told
          // as a refusal.
          this.end.set({ is: isOutcomeUnknown(error) ? 'unclear' : 'refused', text });
        },
      });
  }

  private told(is: End['is']): string | null {
    const end = this.end();
    return end?.is === is ? end.text : null;
  }

  /**
   * With nobody ticked the figure is a true 0 and needs no reply; null means not known, whether
   * still loading or failed. Callers must keep the two apart.
   */
  private previewed(figure: 'total_old_unpaid_cents' | 'students_with_debt_count'): number | null {
    return this.previewOf().length ? (this.preview.value()?.[figure] ?? null) : 0;
  }

  /** A list read once it is asked for; another filter begins anew. */
  private list<T>(stream: (filter: Filter) => Observable<T[]>) {
    const asked = owned<Filter | undefined>(undefined);
    const read = latestRead(() => stream(asked() ?? {}), { about: asked });
    return { asked, read, rows: computed(() => read.value() ?? []) };
  }
}
