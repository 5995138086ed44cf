import { Injectable } from '@angular/core';
import { Student } from '../../students/student.model';
import { Enrollment } from '../enrollment.model';
import { StudentFee } from '../fees.model';

/** What a payment's receipt is made from, as it was when the payment was sent. */
export interface SentPayment {
  student: Student;
  enrollment: Enrollment | undefined;
  fees: readonly StudentFee[];
}

/**
 * Payments of which nobody knows whether the server has booked them. They outlive the desk, as the
 * ids they were sent under do: a new desk must notice that it takes the same payment again.
 */
@Injectable({ providedIn: 'root' })
export class UnconfirmedPaymentsService {
  readonly byContent = new Map<string, SentPayment>();
}
