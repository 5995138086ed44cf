/*
 * Shows the lines of a day's journal, narrowed by tab, payment mode and search text, and opens a
 * preview of a line's attachment. The filters feed `filteredMovements`, whose result becomes a set
 * that `isShown` consults, while `lines` prepares the display of the whole day independently of
 * them. Typing in the search therefore recomputes which lines are visible, not their formatted
 * texts. The component changes no data itself: deletion is passed to the parent through an output.
 */
import { Component, computed, input, output, signal, viewChild } from '@angular/core';
import { DialogComponent } from '../../ui/dialog.component';
import { formatWholeAmount, Francs } from '../../ui/money';
import { PAGE } from '../../ui/page';
import { BadgeColor } from '../../ui/status-badge.component';
import { CashMovement, DailyCashFlow } from '../accounting.model';
import { waitingAt } from '../../ui/waiting.component';

type Source = CashMovement['source_type'];

/**
 * The tab without a `source` lets all lines through. It must stay first, because the initially
 * active tab is taken by position.
 */
const TABS: readonly { id: string; text: string; source?: Source }[] = [
  { id: 'all', text: 'Tous les mouvements' },
  { id: 'fees', text: 'Recouvrements Scolarité', source: 'student_fee_payment' },
  { id: 'expenses', text: 'Dépenses & Achats', source: 'expense' },
  { id: 'bank_deposits', text: 'Versements Banque', source: 'bank_deposit' },
  { id: 'other_income', text: 'Autres Recettes', source: 'other_income' },
];

/**
 * The record type demands a badge for each source the model knows; for one that arrives unknown,
 * `lines` falls back to null.
 */
const BADGES: Readonly<Record<Source, { text: string; color: BadgeColor; icon: string }>> = {
  student_fee_payment: { text: 'Scolarité', color: 'success', icon: 'ti-school' },
  other_income: { text: 'Autre Recette', color: 'info', icon: '' },
  expense: { text: 'Dépense', color: 'danger', icon: '' },
  bank_deposit: { text: 'Versement Banque', color: 'warning', icon: 'ti-building-bank' },
};

/** The day's figures and lines. Tab, mode and search choose lines; the figures stay the whole day's. */
@Component({
  selector: 'app-cash-journal',
  imports: [PAGE],
  templateUrl: './cash-journal.component.html',
  styleUrl: './cash-journal.component.scss',
})
export class CashJournalComponent {
  private readonly waiting = waitingAt('/account-transactions');

  readonly journal = input.required<DailyCashFlow>();
  /** A line is being deleted. */
  readonly isBusy = input(false);
  readonly deleted = output<CashMovement>();

  protected readonly summary = computed(() => this.journal().summary);
  /**
   * Either direction is enough: a day with non-cash expenses and no non-cash income still counts.
   */
  protected readonly hasNonCash = computed(() => {
    const { total_non_cash_inflows_cents: came, total_non_cash_outflows_cents: went } =
      this.summary();
    return came > 0 || went > 0;
  });

  protected readonly tabs = TABS;
  protected readonly activeTab = signal(TABS[0]);
  protected readonly methodFilter = signal<'all' | 'cash' | 'non_cash'>('all');
  protected readonly searchQuery = signal('');
  /**
   * The three conditions must hold together. With the tab on expenses, the mode on `non_cash` and
   * the search on "camara", a line stays if it is an expense, has `is_cash` false and mentions
   * "camara". Blank search text is trimmed to nothing and excludes no line.
   */
  protected readonly filteredMovements = computed(() => {
    const { source } = this.activeTab();
    const method = this.methodFilter();
    const words = this.searchQuery().trim().toLowerCase();
    return this.journal().movements.filter(
      (movement) =>
        (!source || movement.source_type === source) &&
        (method === 'all' || movement.is_cash === (method === 'cash')) &&
        (!words || isAbout(movement, words)),
    );
  });
  /**
   * Membership goes by object identity. That works because the filter and `lines` both take the
   * movement objects from the same journal; copying them in one place would hide all lines.
   */
  private readonly shown = computed(() => new Set(this.filteredMovements()));
  /** A day may have hundreds of lines: each is drawn once, and hidden while the filters leave it out. */
  protected readonly lines = computed(() =>
    this.journal().movements.map((movement) => ({
      movement,
      badge: BADGES[movement.source_type] ?? null,
      amount: formatWholeAmount(movement.amount_cents),
      balance: formatBalance(movement.running_cash_balance_cents),
      isOverdrawn: (movement.running_cash_balance_cents ?? 0) < 0,
      waiting:
        movement.source_type === 'student_fee_payment'
          ? null
          : this.waiting({ id: movement.source_id }),
    })),
  );

  protected readonly previewAttachment = signal<{
    url: string;
    name: string;
    isImage: boolean;
  } | null>(null);
  private readonly preview = viewChild.required<DialogComponent>('preview');

  protected readonly francs = formatWholeAmount;
  protected readonly isShown = (movement: CashMovement) => this.shown().has(movement);

  protected viewAttachment({ attachment_url: url, attachment_name: name }: CashMovement): void {
    if (!url) return;
    // The name is tested before the address and decides alone when present. The ending must be the
    // very last characters, so "recu.JPG" is an image and "recu.jpg.pdf" is not.
    const isImage = /\.(jpe?g|png|webp|gif)$/i.test(name || url);
    this.previewAttachment.set({ url, name: name || 'Pièce justificative', isImage });
    this.preview().open();
  }
}

/**
 * An absent balance shows as blank, whereas 0 is a real balance and is formatted.
 */
const formatBalance = (balance: Francs | null | undefined) =>
  balance === null || balance === undefined ? '' : formatWholeAmount(balance);

/**
 * Expects `words` in lower case already. They are sought as one phrase inside a single field, so
 * words spread over label and reference do not match.
 */
function isAbout(movement: CashMovement, words: string): boolean {
  const { label, party_name, category, authorized_by, reference } = movement;
  return [label, party_name, category, authorized_by, reference].some((text) =>
    text?.toLowerCase().includes(words),
  );
}
