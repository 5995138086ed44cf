import { Component } from '@angular/core';
import { LoansComponent } from '../loans/loans.component';

/** The loans whose books have come back. */
@Component({
  selector: 'app-return-book',
  imports: [LoansComponent],
  template: '<app-loans status="returned" heading="library.issues.returnTitle" />',
})
export default class ReturnBookComponent {}
