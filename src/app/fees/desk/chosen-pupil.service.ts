import { HttpContext } from '@angular/common/http';
import { computed, inject, Injectable, signal } from '@angular/core';
import { catchError, combineLatest, forkJoin, Observable, of, ReplaySubject, tap } from 'rxjs';
import { latestRead } from '../../core/latest-read';
import { behindScreens, firstRows, MORE_FOLLOW } from '../../core/offline/request-marks';
import { enrollmentOf, vadovoClassLabel } from '../../school-data/academic.model';
import { Student, studentClassIds } from '../../students/student.model';
import { StudentsApiService } from '../../students/students-api.service';
import { Hundredths } from '../../ui/money';
import { Enrollment } from '../enrollment.model';
import { EnrollmentsService } from '../enrollments.service';
import { PaymentTrace, StudentFee } from '../fees.model';
import { FeesService } from '../fees.service';
import { WaitingPaymentsService } from '../waiting-payments.service';

/** What an open cash desk has read: the school's pupils, and what the chosen one owes and has paid. */
@Injectable()
export class ChosenPupilService {
  private readonly fees = inject(FeesService);
  private readonly studentsApi = inject(StudentsApiService);
  private readonly enrollmentsApi = inject(EnrollmentsService);
  private readonly waiting = inject(WaitingPaymentsService);

  private readonly chosenId = signal<number | null>(null);
  readonly selectedStudentId = this.chosenId.asReadonly();

  private readonly isWhole = signal(false);
  /** Whoever is not in the list is no pupil: of a long one the first rows come ahead. */
  readonly areAllKnown = this.isWhole.asReadonly();
  readonly opening = latestRead(() =>
    combineLatest({
      students: this.readStudents(),
      // A device that has never opened the desk may lack these; money can be taken without them.
      discounts: this.fees.listDiscounts().pipe(catchError(() => of([]))),
    }),
  );
  /** Only a receipt needs them, and they are the longest list of all: the pupils come first. */
  private readonly enrollments = latestRead(() => this.enrollmentsApi.list(), {
    about: () => !!this.opening.value(),
  });
  readonly isOpening = this.opening.isAwaited;
  readonly students = computed(() => this.opening.value()?.students ?? []);
  readonly discounts = computed(
    () => this.opening.value()?.discounts.filter(({ is_active }) => is_active) ?? [],
  );
  readonly selectedStudent = computed(
    () => this.students().find(({ id }) => id === this.selectedStudentId()) ?? null,
  );

  readonly lines = latestRead(() => this.fees.listStudentFees(this.chosenId()), {
    about: this.chosenId,
  });
  readonly readFees = computed(() => this.waiting.known(this.lines.value() ?? []));
  /** Less what was taken or granted without a network: nobody else may be asked for it. */
  readonly studentFees = computed(() => this.waiting.laidOver(this.readFees(), this.discounts()));
  readonly totalOpenRemainingCents = computed<Hundredths>(() =>
    this.studentFees().reduce((sum, fee) => sum + Math.max(0, fee.remaining_cents), 0),
  );

  readonly payments = latestRead(() => this.readPayments(this.chosenId()), {
    about: () => this.chosenId() ?? (this.opening.value() && 'school'),
  });
  readonly paymentTraces = computed(() =>
    this.payments.hasFailed() ? [] : (this.payments.value() ?? []),
  );

  readonly isLoading = this.lines.isLoading;
  readonly isAwaited = this.lines.isAwaited;
  readonly loadError = computed(() => {
    if (this.opening.hasFailed()) return 'Impossible de charger les élèves.';
    return this.lines.hasFailed() ? 'Impossible de charger les frais élève.' : null;
  });

  readonly waitingPayments = computed(() => this.waiting.on(this.readFees()));

  /**
   * What a receipt says of the payer's class: that of the paid fees' year, of both if there are two, and
   * without one the present class.
   */
  enrollmentFor(
    payer: Pick<Student, 'id' | 'enrollments' | 'student_profile'>,
    paid: readonly StudentFee[],
  ): Pick<Enrollment, 'vadovo_class' | 'vadovo_year'> | undefined {
    const own = this.enrollments.value()?.filter(({ user_id }) => user_id === payer.id) ?? [];
    const years = new Set(paid.flatMap(({ vadovo_fee }) => vadovo_fee?.vadovo_year_id ?? []));
    // Whoever was enrolled since the list was read is known by what they pay.
    const feeOf = (year: number) =>
      paid.find(({ vadovo_fee }) => vadovo_fee?.vadovo_year_id === year)?.vadovo_fee;
    const ofYears = [...years]
      .sort((a, b) => a - b)
      .flatMap((id) => enrollmentOf(own, id) ?? feeOf(id) ?? []);
    if (ofYears.length > 1) {
      const classes = ofYears.flatMap((one) => one.vadovo_class ?? []).map(vadovoClassLabel);
      const labels = ofYears.flatMap((one) => one.vadovo_year?.label ?? []);
      return {
        vadovo_class: { name: classes.join(', ') },
        vadovo_year: { label: labels.join(', ') },
      };
    }
    if (years.size) return ofYears[0];
    const [classId] = studentClassIds(payer);
    return own.find(({ vadovo_class_id }) => vadovo_class_id === classId);
  }

  private readStudents(): Observable<Student[]> {
    let read = new HttpContext();
    return this.studentsApi
      .list(null, (context) => (read = firstRows(context)))
      .pipe(tap(() => this.isWhole.set(!read.get(MORE_FOLLOW))));
  }

  choose(id: number): void {
    this.chosenId.set(id);
    this.refresh();
  }

  refresh(): void {
    this.lines.again();
    this.payments.again();
  }

  refreshPayments(): void {
    this.payments.again();
  }

  /**
   * What the pupil owes and has paid now. Read to the end when the desk has been left, too: without a network
   * the next payment must know of it.
   */
  readAnew(id: number): Observable<[StudentFee[], PaymentTrace[]]> {
    const answer = new ReplaySubject<[StudentFee[], PaymentTrace[]]>(1);
    forkJoin([
      this.fees.listStudentFees(id, behindScreens()),
      this.readPayments(id, behindScreens()),
    ]).subscribe(answer);
    return answer;
  }

  readPayments(studentUserId: number | null, context?: HttpContext): Observable<PaymentTrace[]> {
    return this.fees.listPaymentTraces({ studentUserId, limit: studentUserId ? 50 : 30 }, context);
  }
}
