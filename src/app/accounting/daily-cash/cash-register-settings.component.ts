/*
 * Edits the day from which the register counts and its initial float, in a dialog that the page
 * opens through `openSettingsModal`. Opening reads the recorded settings, lays unsent changes over
 * them, fills the form and then shows the dialog. Saving sends a correction against the values
 * that were known and reports back through `saved` or `told`. A read in progress can be dropped
 * with `stopOpening`, so a late answer does not bring up the dialog.
 */
import { Component, computed, inject, output, signal, viewChild } from '@angular/core';
import { finalize, Subscription } from 'rxjs';
import { correctionOf } from '../../core/correction';
import { UnsentWrites } from '../../ui/unsent-writes';
import { DialogComponent } from '../../ui/dialog.component';
import { PAGE } from '../../ui/page';
import { recordForm } from '../../ui/record-form';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { WriteOutcome } from '../../ui/write-outcome';
import { CashRegisterSettings } from '../accounting.model';
import { AccountingService } from '../accounting.service';
import { withReason } from '../../ui/server-words';

const BY_ITSELF =
  "Laisser vide pour démarrer automatiquement à la première opération ou aujourd'hui.";

/** From which day the register counts, and the float it began with. */
@Component({
  selector: 'app-cash-register-settings',
  imports: [PAGE],
  providers: [ScreenWriteService],
  template: `
    <app-dialog
      heading="Paramètres & Démarrage de la Caisse"
      [submitText]="write.busy() ? 'Enregistrement…' : 'Enregistrer'"
      held
      [busy]="write.busy()"
      [notice]="write.outcome()"
      (submitted)="saveCashSettings()"
    >
      <p class="alert alert-info">
        <strong>Caisse propre et vide par défaut :</strong> Pour éviter les mauvais calculs, la
        caisse démarre à <strong>0</strong>. Les paiements de scolarité historiques passés avant la
        date de démarrage sont ignorés du solde de caisse.
      </p>
      <app-field
        class="mb-3"
        label="Date de démarrage de la caisse"
        [hint]="
          effectiveStartDate()
            ? 'Date active actuelle : ' + (effectiveStartDate() | appDate)
            : byItself
        "
      >
        <input type="date" name="start" [(ngModel)]="settingsStartDate" />
      </app-field>
      <app-amount
        label="Fond de caisse initial"
        placeholder="0"
        [(value)]="settingsInitialBalance"
      />
      <p class="form-text mb-0">
        Montant en espèces présent dans la caisse à l'ouverture initiale (par défaut 0 ).
      </p>
    </app-dialog>
  `,
})
export class CashRegisterSettingsComponent {
  private readonly accounting = inject(AccountingService);
  private readonly unsent = inject(UnsentWrites);
  protected readonly write = inject(ScreenWriteService);

  readonly saved = output();
  /** What the page says instead of opening or closing the dialog as usual. */
  readonly told = output<WriteOutcome>();

  protected readonly byItself = BY_ITSELF;
  private readonly dialog = viewChild.required(DialogComponent);
  /** Its `id` is the opening, which begins the form anew. */
  private readonly settings = signal<(CashRegisterSettings & { id: number }) | null>(null);
  /**
   * Grows with each opening and serves as the `id` of the settings, which tells a further answer
   * to the same opening from the first answer to a new one.
   */
  private openings = 0;
  protected readonly effectiveStartDate = computed(
    () => this.settings()?.effective_start_date ?? '',
  );
  protected readonly settingsStartDate = recordForm(
    this.settings,
    (settings) => settings?.start_date ?? '',
  );
  /**
   * A recorded 0 and settings not yet read both give 0, while the type also allows null for an
   * emptied field.
   */
  protected readonly settingsInitialBalance = recordForm<CashRegisterSettings, number | null>(
    this.settings,
    (settings) => settings?.initial_balance_cents ?? 0,
  );

  readonly isOpening = signal(false);
  private opening?: Subscription;

  /** Whoever has begun something else meanwhile is not interrupted. */
  stopOpening(): void {
    // Unsubscribing also runs the `finalize` of the read, so `isOpening` falls back to false
    // without further work.
    this.opening?.unsubscribe();
  }

  openSettingsModal(): void {
    // Must come before `isOpening` is set: dropping the previous read runs its `finalize`, which
    // would otherwise switch off the flag of the new one.
    this.stopOpening();
    this.isOpening.set(true);
    const id = ++this.openings;
    const read = this.accounting
      .getCashRegisterSettings()
      .pipe(finalize(() => this.isOpening.set(false)));
    this.opening = read.subscribe({
      next: (recorded) => {
        const waiting = this.unsent.changes('/accounting/daily-cash-flow/settings');
        // After the device's copy the server's answer may come while somebody types.
        const isOpen = this.settings()?.id === id;
        // Later spreads win: defaults first, then what the server recorded, then what this device
        // has not yet sent. The `id` comes last so that nothing read can replace it.
        this.settings.set({
          start_date: null,
          initial_balance_cents: 0,
          ...recorded,
          ...waiting,
          id,
        });
        // A second answer to the same opening refreshes the record but neither clears the notice
        // nor opens the dialog again.
        if (isOpen) return;
        this.write.outcome.set(null);
        this.dialog().open();
      },
      error: () =>
        this.told.emit({
          state: 'refused',
          kind: 'danger',
          text: 'Erreur lors du chargement des paramètres de caisse.',
        }),
    });
  }

  protected saveCashSettings(): void {
    // An emptied float counts as 0, the same value the form starts from when none is recorded.
    const initial_balance_cents = this.settingsInitialBalance() ?? 0;
    // Nothing is sent and the dialog stays open, so the amount can be corrected in place.
    if (initial_balance_cents < 0)
      return this.write.refuse('Le fond de caisse initial ne peut pas être négatif.');
    // An emptied date becomes null, which asks for the automatic start described in the hint.
    const start_date = this.settingsStartDate().trim() || null;
    // The known values get the same form as the new ones, an empty date as null and an empty float
    // as 0. Otherwise an untouched empty field would look like a change, '' against null.
    const known = {
      start_date: this.settingsStartDate.known() || null,
      initial_balance_cents: this.settingsInitialBalance.known() ?? 0,
    };
    this.write.send(
      this.accounting.updateCashRegisterSettings(
        correctionOf({ start_date, initial_balance_cents }, known, null),
      ),
      {
        refused: (error) =>
          withReason('Erreur lors de la mise à jour des paramètres de caisse.', error),
      },
      (isRecorded) => {
        // When the write is not recorded, its outcome, if there is one, is handed to the page,
        // since the dialog that displays it closes in either case.
        const outcome = this.write.outcome();
        if (isRecorded) this.saved.emit();
        else if (outcome) this.told.emit(outcome);
        this.dialog().close();
      },
    );
  }
}
