/*
 * Shows the certificate for one journal entry in a dialog and prints it. The read is keyed by the
 * entry's id, and its value, loading state and error reach the template as signals. Closing is
 * left to the parent through `closed`.
 */
import { Component, computed, inject, input, output, ViewEncapsulation } from '@angular/core';
import { latestRead } from '../../core/latest-read';
import { AuditLogEntry } from '../../school-data/audit-log.model';
import { PrintService } from '../../shell/print/print.service';
import { UserSessionsApiService } from '../../school-data/user-sessions-api.service';
import { copier } from '../../ui/copier';
import { DialogComponent } from '../../ui/dialog.component';
import { refusalMessage } from '../../ui/write-outcome';

/** The server's certificate for one entry, as it goes to a court. Closed, it asks for nothing more. */
@Component({
  selector: 'app-legal-proof',
  imports: [DialogComponent],
  encapsulation: ViewEncapsulation.None,
  templateUrl: './legal-proof.component.html',
  styleUrl: './legal-proof.component.scss',
})
export class LegalProofComponent {
  readonly log = input.required<AuditLogEntry>();
  readonly closed = output();

  private readonly api = inject(UserSessionsApiService);
  private readonly print = inject(PrintService);
  /**
   * Both are functions because a required input has no value yet while the fields are being set
   * up.
   */
  private readonly read = latestRead(() => this.api.getLegalProof(this.log().id), {
    about: () => this.log().id,
  });
  protected readonly legalProof = this.read.value;
  protected readonly loadingLegalProof = this.read.isLoading;
  /**
   * Null means no failure; the French text is passed along for a refusal.
   */
  protected readonly legalProofError = computed(() =>
    this.read.hasFailed()
      ? refusalMessage(this.read.error(), 'Impossible de générer le certificat de preuve légale.')
      : null,
  );
  protected readonly copier = copier();

  protected printLegalProof(): void {
    // The promise is dropped: nothing here waits for the printing to end.
    void this.print.printWhenReady();
  }
}
