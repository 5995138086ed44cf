/*
 * Lets the user choose a source list, tick pupils and move them into a target year and class.
 * Lists, ticks and results live in the facade; the page holds the chosen filters, the search text
 * and its own error message. Every change of the ticks made here is followed by a new debt
 * preview, and that preview decides whether the run needs a confirmation. The run itself is handed
 * to the facade, after which the ticks are cleared.
 */
import { Component, computed, DestroyRef, inject, signal } from '@angular/core';
import { ActivatedRoute, Router } from '@angular/router';
import { environment } from '../../../environments/environment';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { vadovoClassLabel } from '../../school-data/academic.model';
import { NoClassComponent } from '../../school-data/no-class.component';
import { VadovoYearContextService } from '../../school-data/vadovo-year-context.service';
import { ConfirmService } from '../../ui/confirm.service';
import { inPortions } from '../../ui/in-portions';
import { formatGnf, Hundredths } from '../../ui/money';
import { PAGE } from '../../ui/page';
import { BadgeColor } from '../../ui/status-badge.component';
import { FeesService } from '../fees.service';
import { NoTariffComponent } from '../no-tariff.component';
import { StudentPromotionFacadeService } from './student-promotion-facade.service';
import { PromotionRow, searchRows, selectShown } from './student-promotion.model';

/**
 * A status not listed here is shown as a failure by outcome().
 */
const OUTCOMES: Readonly<Record<string, { text: string; color: BadgeColor }>> = {
  promu: { text: 'Promu', color: 'success' },
  deja_inscrit: { text: 'Déjà inscrit', color: 'warning' },
};

/** Takes pupils of one school year into the next, with their earlier debts in view. */
@Component({
  selector: 'app-student-promotion',
  imports: [PAGE, NoClassComponent, NoTariffComponent],
  templateUrl: './student-promotion.component.html',
  // The rows scroll by themselves: what follows them must stay within reach.
  styles: `
    .rows {
      max-height: 60vh;
    }
    thead th {
      position: sticky;
      top: 0;
      z-index: 1;
    }
  `,
})
export default class StudentPromotionComponent {
  protected readonly facade = inject(StudentPromotionFacadeService);
  private readonly confirm = inject(ConfirmService);
  private readonly fees = inject(FeesService);

  protected readonly selectedSourceYearId = signal<number | null>(null);
  protected readonly selectedSourceClassId = signal<number | null>(null);
  protected readonly selectedTargetYearId = signal<number | null>(null);
  protected readonly selectedTargetClassId = signal<number | null>(null);
  protected readonly settingsOpen = signal(false);
  /**
   * Null as long as the chosen class is not among the classes read for the target year.
   */
  protected readonly target = computed(() => {
    const id = this.selectedTargetClassId();
    const group = this.facade.targetClasses().find((one) => one.id === id);
    return group ? vadovoClassLabel(group) + this.years.afterClass(group.vadovo_year_id) : null;
  });
  /**
   * What the read is about stays null until year and class are both chosen, and is then the class
   * id alone. That suffices because changing the year resets the class first.
   */
  private readonly targetFees = latestRead(
    () =>
      this.fees.enrollmentFeesPreview(
        Number(this.selectedTargetYearId()),
        Number(this.selectedTargetClassId()),
      ),
    { about: () => this.selectedTargetYearId() && this.selectedTargetClassId() },
  );
  /**
   * True also for a class with no fee lines at all, since every() holds for an empty list. While
   * the fees are unknown it is false.
   */
  protected readonly isTargetFree = computed(
    () => this.targetFees.value()?.lines.every(({ is_optional }) => is_optional) ?? false,
  );

  /**
   * Taken from the address once, at the start; later changes of the query are not followed.
   */
  protected readonly search = signal(
    inject(ActivatedRoute).snapshot.queryParamMap.get('search') ?? '',
  );
  protected readonly actionError = signal<string | null>(null);
  protected readonly shown = computed(() => searchRows(this.facade.rows(), this.search()));
  /**
   * The length check matters: every() is true for an empty list and would show an empty search as
   * fully ticked.
   */
  protected readonly allSelected = computed(
    () => this.shown().length > 0 && this.shown().every(({ isSelected }) => isSelected),
  );
  /**
   * Drawn from all rows, not just those shown: a pupil ticked before a search stays selected when
   * the search hides the row.
   */
  protected readonly selected = computed(() =>
    this.facade.rows().filter(({ isSelected }) => isSelected),
  );

  /** A school has more rows than a phone can draw at once. */
  protected readonly list = inPortions(this.shown, () =>
    this.facade.loading() ? null : this.search(),
  );
  protected readonly results = inPortions(
    this.facade.promotionDetails,
    this.facade.promotionDetails,
  );

  protected readonly highDebtThresholdCents: Hundredths =
    environment.highDebtConfirmationThresholdCents;
  /** The accountants' menu has the page twice, under names of its own. */
  protected readonly pageTitle = inject(Router).url.startsWith(routes.accountantReenroll)
    ? 'Réinscriptions'
    : undefined;
  protected readonly trail = [
    { text: 'Tableau de bord', link: routes.adminDashboard },
    { text: 'Élèves', link: routes.studentsList },
    { text: 'Réinscription' },
  ];
  protected readonly routes = routes;
  protected readonly gnf = formatGnf;
  protected readonly classLabel = vadovoClassLabel;
  protected readonly years = inject(VadovoYearContextService);

  constructor() {
    this.facade.loadYears();
    this.facade.loadEnrollments();
    this.facade.loadSourceClasses();
    this.facade.loadTargetClasses();
    // The facade is provided in root and does not end with the page, so its reading must be
    // stopped here.
    inject(DestroyRef).onDestroy(() => this.facade.leave());
  }

  protected onSourceYearChange(yearId: number | null): void {
    this.selectedSourceYearId.set(yearId);
    // The class belonged to the former year and would filter the new list down to the wrong
    // pupils.
    this.selectedSourceClassId.set(null);
    this.facade.loadSourceClasses(yearId);
    this.facade.loadEnrollments(yearId);
    // Rows keep their ticks when a list is renewed, so a pupil found under both filters would
    // otherwise stay ticked.
    this.clearSelection();
  }

  protected onSourceClassChange(classId: number | null): void {
    this.selectedSourceClassId.set(classId);
    this.facade.loadEnrollments(this.selectedSourceYearId(), classId);
    this.clearSelection();
  }

  /**
   * The source list and the ticks stay: the target says where the pupils go, not who they are.
   */
  protected onTargetYearChange(yearId: number | null): void {
    this.selectedTargetYearId.set(yearId);
    this.selectedTargetClassId.set(null);
    this.facade.loadTargetClasses(yearId);
  }

  protected toggleAll(): void {
    // With two of three shown rows ticked this ticks all three; only when all are ticked does it
    // untick them.
    const isSelected = !this.allSelected();
    this.facade.rows.update((rows) => selectShown(rows, this.shown(), isSelected));
    this.refreshPreview();
  }

  protected toggle(row: PromotionRow): void {
    // A new object and a new array, because a signal compares by reference and would not notice a
    // change made in place.
    const changed = { ...row, isSelected: !row.isSelected };
    this.facade.rows.update((rows) => rows.map((other) => (other.id === row.id ? changed : other)));
    this.refreshPreview();
  }

  protected promoteSelectedStudents(): void {
    // While the debts are being read nothing is sent, as the warning below depends on their total.
    if (this.facade.promoting() || this.facade.isPreviewing()) return;
    this.actionError.set(null);
    const yearId = this.selectedTargetYearId();
    const classId = this.selectedTargetClassId();
    // Read before the selection is cleared below. Clearing makes new row objects, so those handed
    // to the facade stay as they were, which a waiting run relies on later.
    const rows = this.selected();
    if (!yearId || !classId) {
      this.settingsOpen.set(true);
      return this.actionError.set('Sélectionnez la session et la classe cibles.');
    }
    if (!rows.length) return this.actionError.set('Sélectionnez au moins un élève à réinscrire.');
    const warning = this.debtWarning();
    // The question is asked only when there is a warning; a refusal leaves the ticks in place for
    // another try.
    if (warning && !this.confirm.ask(`${warning}\n\nConfirmer la réinscription ?`))
      return this.actionError.set(
        'Réinscription annulée : confirmation non validée pour impayés élevés.',
      );
    this.facade.promoteStudents(rows, yearId, classId);
    this.clearSelection();
  }

  /**
   * Loading is tested first, then unknown; a real 0 is written as a number and not as a dash.
   */
  protected figure(value: number | null, write: (value: number) => string = String): string {
    if (this.facade.isPreviewing()) return '…';
    return value === null ? '—' : write(value);
  }

  protected outcome(status: string): { text: string; color: BadgeColor } {
    return OUTCOMES[status] ?? { text: 'Échec', color: 'danger' };
  }

  private debtWarning(): string | null {
    const total = this.facade.previewTotalOldUnpaidCents();
    const threshold = this.highDebtThresholdCents;
    // Unknown debts also call for a confirmation, so a failed preview cannot pass for no debt.
    if (total === null) return "Les impayés antérieurs n'ont pas pu être vérifiés.";
    // The threshold itself already warns: with a threshold of 500, a total of 499 passes and 500
    // asks.
    if (total < threshold) return null;
    return `Attention : les impayés des élèves sélectionnés totalisent ${formatGnf(total)} (seuil : ${formatGnf(threshold)}).`;
  }

  /**
   * To be called after the rows have changed, since it sends the selection as it stands at that
   * moment.
   */
  private refreshPreview(): void {
    this.facade.loadReenrollPreview(this.selected());
  }

  private clearSelection(): void {
    this.facade.rows.update((rows) => rows.map((row) => ({ ...row, isSelected: false })));
    // With nobody left ticked the figures return to 0 instead of keeping the last selection's
    // debts.
    this.refreshPreview();
  }
}
