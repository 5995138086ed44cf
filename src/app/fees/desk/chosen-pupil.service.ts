import {
  computed,
  effect,
  inject,
  Injectable,
  linkedSignal,
  ResourceRef,
  Signal,
  signal,
  untracked,
} from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { forkJoin, Observable } from 'rxjs';
import { SyncManager } from '../../core/offline/sync-manager';
import { StudentsApiService } from '../../students/students-api.service';
import { currentEnrollments } from '../enrollment.model';
import { EnrollmentsService } from '../enrollments.service';
import { PaymentRequest, PaymentTrace, StudentFee } from '../fees.model';
import { FeesService } from '../fees.service';

/** What an open cash desk has read: the school's pupils, and what the chosen one owes and has paid. */
@Injectable()
export class ChosenPupilService {
  private readonly fees = inject(FeesService);
  private readonly studentsApi = inject(StudentsApiService);
  private readonly enrollmentsApi = inject(EnrollmentsService);
  private readonly sync = inject(SyncManager);

  /** Each choice is a new object, also of the same pupil: a read on its way is then begun anew. */
  private readonly choice = signal<{ id: number | null }>({ id: null });
  readonly selectedStudentId = computed(() => this.choice().id);

  private readonly opening = rxResource({
    stream: () =>
      forkJoin({
        students: this.studentsApi.list(),
        discounts: this.fees.listDiscounts(),
        enrollments: this.enrollmentsApi.list(),
      }),
  });
  private readonly school = computed(() => (this.opening.hasValue() ? this.opening.value() : null));
  readonly isOpening = this.opening.isLoading;
  readonly students = computed(() => this.school()?.students ?? []);
  readonly discounts = computed(
    () => this.school()?.discounts.filter(({ is_active }) => is_active) ?? [],
  );
  readonly enrollmentByUserId = computed(() =>
    currentEnrollments(this.school()?.enrollments ?? []),
  );
  readonly selectedStudent = computed(
    () => this.students().find(({ id }) => id === this.selectedStudentId()) ?? null,
  );

  private readonly lines = rxResource({
    params: () => (this.selectedStudentId() ? this.choice() : undefined),
    stream: ({ params }) => this.readLines(params.id),
  });
  readonly studentFees = this.lastOfPupil(this.lines);
  readonly totalOpenRemainingCents = computed(() =>
    this.studentFees().reduce((sum, fee) => sum + Math.max(0, fee.remaining_cents), 0),
  );

  private readonly payments = rxResource({
    params: () => (this.selectedStudentId() || this.school() ? this.choice() : undefined),
    stream: ({ params }) => this.readPayments(params.id),
  });
  private readonly lastPayments = this.lastOfPupil(this.payments);
  readonly paymentTraces = computed(() => (this.payments.error() ? [] : this.lastPayments()));

  readonly isReadingPayments = this.payments.isLoading;
  readonly isLoading = this.lines.isLoading;
  readonly loadError = computed(() => {
    if (this.opening.error()) return 'Impossible de charger les élèves.';
    return this.lines.error() ? 'Impossible de charger les frais élève.' : null;
  });

  /** Payments of the chosen pupil that have not reached the server, or that it refused. */
  readonly waitingPayments = computed(() => {
    const addresses = [
      `/students/${this.selectedStudentId()}/payment-allocation`,
      ...this.studentFees().map(({ id }) => `/student-fees/${id}/payments`),
    ];
    return this.sync
      .queueItems()
      .filter(({ url }) => addresses.some((address) => url.endsWith(address)))
      .map(({ id, body, status, errorMessage }) => ({
        id,
        amount_cents: (body as PaymentRequest).amount_cents,
        refusal: status === 'failed' ? (errorMessage ?? '') : null,
      }));
  });

  constructor() {
    let queued = 0;
    effect(() => {
      const before = queued;
      const items = this.sync.queueItems();
      queued = items.filter(({ entityType }) => entityType === 'invoice').length;
      if (queued < before) untracked(() => this.refresh());
    });
  }

  choose(id: number): void {
    this.choice.set({ id });
  }

  refresh(): void {
    this.choice.update((choice) => ({ ...choice }));
  }

  refreshPayments(): void {
    this.payments.reload();
  }

  /** After a payment the desk closes, but without a network the next one must know of it. */
  renewCopies(id: number): void {
    for (const read of [this.readLines(id), this.readPayments(id)])
      (read as Observable<unknown>).subscribe({ error: () => undefined });
  }

  private readLines(id: number | null): Observable<StudentFee[]> {
    return this.fees.listStudentFees(id);
  }

  private readPayments(studentUserId: number | null): Observable<PaymentTrace[]> {
    return this.fees.listPaymentTraces({ studentUserId, limit: studentUserId ? 50 : 30 });
  }

  /** What was last read for the chosen pupil: a new read leaves it until it succeeds, another pupil never does. */
  private lastOfPupil<T>(list: ResourceRef<T[] | undefined>): Signal<readonly T[]> {
    return linkedSignal<{ pupil: number | null; read: T[] | undefined }, readonly T[]>({
      source: () => ({
        pupil: this.selectedStudentId(),
        read: list.hasValue() ? list.value() : undefined,
      }),
      computation: ({ pupil, read }, before) =>
        read ?? (before?.source.pupil === pupil ? before.value : []),
    });
  }
}
