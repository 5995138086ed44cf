import {
  computed,
  effect,
  inject,
  Injectable,
  linkedSignal,
  signal,
  untracked,
} from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { forkJoin } from 'rxjs';
import { SyncManager } from '../../core/offline/sync-manager';
import { StudentsApiService } from '../../students/students-api.service';
import { currentEnrollments } from '../enrollment.model';
import { EnrollmentsService } from '../enrollments.service';
import { PaymentRequest, StudentFee } from '../fees.model';
import { FeesService } from '../fees.service';

/** What an open cash desk has read: the school's pupils, and what the chosen one owes and has paid. */
@Injectable()
export class ChosenPupilService {
  private readonly fees = inject(FeesService);
  private readonly studentsApi = inject(StudentsApiService);
  private readonly enrollmentsApi = inject(EnrollmentsService);
  private readonly sync = inject(SyncManager);

  private readonly chosenId = signal<number | null>(null);
  readonly selectedStudentId = this.chosenId.asReadonly();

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
    params: () => this.selectedStudentId() ?? undefined,
    stream: ({ params }) => this.fees.listStudentFees(params),
  });
  /** The chosen pupil's lines as last read; a failed new read leaves them, another pupil never does. */
  readonly studentFees = linkedSignal<
    { pupil: number | null; read: StudentFee[] | null },
    readonly StudentFee[]
  >({
    source: () => ({
      pupil: this.selectedStudentId(),
      read: this.lines.hasValue() ? this.lines.value() : null,
    }),
    computation: ({ pupil, read }, before) =>
      read ?? (before?.source.pupil === pupil ? before.value : []),
  });
  readonly totalOpenRemainingCents = computed(() =>
    this.studentFees().reduce((sum, fee) => sum + Math.max(0, fee.remaining_cents), 0),
  );

  private readonly payments = rxResource({
    params: () => this.selectedStudentId() ?? (this.school() ? 0 : undefined),
    stream: ({ params: studentUserId }) =>
      this.fees.listPaymentTraces({ studentUserId, limit: studentUserId ? 50 : 30 }),
  });
  readonly paymentTraces = computed(() => (this.payments.hasValue() ? this.payments.value() : []));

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
      queued = this.sync.queueItems().length;
      if (queued < before) untracked(() => this.refresh());
    });
  }

  choose(id: number): void {
    if (id === this.chosenId()) this.refresh();
    else this.chosenId.set(id);
  }

  refresh(): void {
    this.lines.reload();
    this.refreshPayments();
  }

  refreshPayments(): void {
    this.payments.reload();
  }
}
