import { Component } from '@angular/core';
import { LoansComponent } from '../loans/loans.component';

/** The loans that are still running. */
@Component({
  selector: 'app-issue-book',
  imports: [LoansComponent],
  template: '<app-loans status="active" heading="library.issues.issueTitle" />',
})
export default class IssueBookComponent {}
