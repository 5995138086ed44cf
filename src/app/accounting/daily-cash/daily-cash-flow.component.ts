/*
 * Runs the page for one day of the register: it reads the journal of the chosen day, compares it
 * with writes this device has made, and prints the closing minutes. Changing the day goes through
 * `onDateChange`, which drops a pending print before it reads again. The journal carries its own
 * day, and the computed values use that to tell whether it belongs to the day chosen. Writes that
 * the journal does not show are split into open, doubtful and refused cash. Entries and settings
 * live in child components, which this class opens and whose results it announces.
 */
import { Component, computed, DestroyRef, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { catchError, defaultIfEmpty, map, of, Subscription, timeout } from 'rxjs';
import { behindScreens } from '../../core/offline/request-marks';
import { WriteRecord } from '../../core/offline/write-record';
import { routes } from '../../core/route-names';
import { chosenDay, todayUtc } from '../../core/today';
import { VadovoSettingsService } from '../../school-data/vadovo-settings.service';
import { PrintService } from '../../shell/print/print.service';
import { ConfirmService } from '../../ui/confirm.service';
import { formatFrancs, formatWholeAmount, Francs } from '../../ui/money';
import { PAGE } from '../../ui/page';
import { TrailStep } from '../../ui/page-header.component';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { UnsentWrites } from '../../ui/unsent-writes';
import { CashMovement, DailyCashFlow, ExpenseCategory } from '../accounting.model';
import { AccountingService } from '../accounting.service';
import { booksRead, canUseBooks } from '../books';
import { CashClosingMinutesComponent } from './cash-closing-minutes.component';
import { CashEntryComponent } from './cash-entry.component';
import { BANK_DEPOSIT, EntryKind, EXPENSE, OTHER_INCOME } from './cash-entry.model';
import { CashJournalComponent } from './cash-journal.component';
import { CashRegisterSettingsComponent } from './cash-register-settings.component';
import { entriesIn, waitingCash, WaitingCash } from './waiting-cash';
import { withReason } from '../../ui/server-words';

const SUCCESS_SHOWN = 4000;
/** On a slow line the minutes wait this long for the server's figures. */
const PRINT_PATIENCE = 15_000;

/** The calendar day so many days after the given one, as year-month-day. */
export function dayAfter(day: string, days: number): string {
  // Parses, shifts and prints in UTC throughout, so the local time zone can't move the day.
  // `setUTCDate` accepts numbers outside the month: '2026-03-01' with -1 gives '2026-02-28'.
  const date = new Date(`${day}T00:00:00Z`);
  date.setUTCDate(date.getUTCDate() + days);
  return date.toISOString().slice(0, 10);
}

/** One day of the cash register: what it opened with, what moved, and what must be in the safe. */
@Component({
  selector: 'app-daily-cash-flow',
  imports: [
    PAGE,
    CashClosingMinutesComponent,
    CashEntryComponent,
    CashJournalComponent,
    CashRegisterSettingsComponent,
  ],
  providers: [ScreenWriteService],
  templateUrl: './daily-cash-flow.component.html',
  styles: `
    .day {
      display: flex;
      flex-wrap: wrap;
      gap: 0.5rem;
    }
    /* Two short lines, so that all buttons stand in one row. */
    .situation {
      max-width: 6.5rem;
      font-size: 0.8125rem;
      line-height: 1.3;
    }
    @media (width < 36rem) {
      .day {
        order: 1;
        gap: 0.25rem;
      }
      .day,
      .day .input-group {
        max-width: 100%;
      }
      .day .btn,
      .day .form-control {
        padding-inline: 0.375rem;
        font-size: 0.8125rem;
      }
      .day .form-control {
        width: 7.5rem;
      }
    }
    /* On a small laptop the title has one line. */
    @media (75rem <= width < 84rem) {
      .day .btn {
        padding-inline: 0.625rem;
      }
      .day .form-control {
        width: 8.5rem;
      }
    }
    /* It repeats the day beside it. */
    @media (width < 84rem) {
      .situation {
        display: none;
      }
    }
  `,
})
export default class DailyCashFlowComponent {
  private readonly accounting = inject(AccountingService);
  private readonly confirm = inject(ConfirmService);
  private readonly record = inject(WriteRecord);
  private readonly unsent = inject(UnsentWrites);
  private readonly printing = inject(PrintService);
  private readonly destroyRef = inject(DestroyRef);
  protected readonly write = inject(ScreenWriteService);
  protected readonly school = inject(VadovoSettingsService);

  protected readonly canUse = canUseBooks();
  protected readonly currentDate = chosenDay();
  /** The journal keeps the day it was read for: after a failed read the chosen day is another one. */
  protected readonly data = booksRead(
    () => {
      // Taken before the request, so the answer is labelled with the day that was asked for even
      // if another is chosen meanwhile.
      const day = this.currentDate();
      return this.accounting
        .getDailyCashFlow(day)
        .pipe(map((journal) => journal && { day, ...journal }));
    },
    { text: 'Erreur lors du chargement des mouvements de caisse.' },
  );
  /**
   * False while no journal has been read, since undefined equals no chosen day.
   */
  protected readonly isOfChosenDay = computed(() => this.data.value()?.day === this.currentDate());
  protected readonly journalOfChosenDay = computed(() =>
    this.isOfChosenDay() ? (this.data.value() ?? null) : null,
  );
  private readonly categoryList = booksRead(() => this.accounting.listExpenseCategories(), {
    text: '',
  });
  /**
   * Until the list has been read, consumers get an empty one instead of undefined.
   */
  protected readonly categories = computed(() => this.categoryList.value() ?? []);

  /**
   * Minutes are signed: they wait for the server's figures, or say that these may be older. So they do when the
   * browser's own command prints them.
   */
  private printRead = Subscription.EMPTY;
  protected readonly isPrinting = signal(false);
  /**
   * Holds the very journal object that a read for printing delivered, or undefined if that read
   * brought none.
   */
  private readonly confirmed = signal<DailyCashFlow | undefined>(undefined);
  /**
   * Compares objects, not figures. Any later replacement of the journal, by a new read for
   * instance, makes the minutes unconfirmed again without anyone resetting a flag.
   */
  protected readonly isUnconfirmed = computed(() => this.confirmed() !== this.data.value());

  /** What has gone through the register's drawer and not through this journal: the minutes name it, too. */
  private readonly waitingCash = computed(() => {
    // Uses the journal on display, not the chosen day, so that the waiting cash is matched against
    // the day its figures belong to.
    const journal = this.data.value();
    if (!journal) return [];
    return waitingCash(this.record.writes(), journal, this.unsent.shown('/account-transactions'));
  });
  /**
   * The three lists below divide the waiting cash without overlap: a refusal goes to `refusedCash`
   * whatever else is known, and the rest is split by whether the journal may already hold it.
   */
  protected readonly openCash = computed(() =>
    this.waitingCash().filter(({ refusal, mayBeHeld }) => refusal === null && !mayBeHeld),
  );
  protected readonly doubtfulCash = computed(() =>
    this.waitingCash().filter(({ refusal, mayBeHeld }) => refusal === null && mayBeHeld),
  );
  protected readonly refusedCash = computed(() =>
    this.waitingCash().filter(({ refusal }) => refusal !== null),
  );
  /**
   * Amounts carry their sign, so 5000 in and 15000 out give -10000. Doubtful cash is left out, as
   * it might be counted in the journal already.
   */
  protected readonly openFrancs = computed(() =>
    this.openCash().reduce((sum, { francs }) => sum + francs, 0),
  );

  /** The entry whose dialog is open. */
  protected readonly entry = signal<EntryKind | null>(null);
  protected readonly main = {
    kind: EXPENSE,
    text: 'Nouvelle Dépense',
    icon: 'ti-circle-minus',
  } as const;
  protected readonly entries = [
    { kind: BANK_DEPOSIT, text: 'Versement Banque', icon: 'ti-building-bank' },
    { kind: OTHER_INCOME, text: 'Autre Entrée', icon: 'ti-circle-plus' },
  ];
  protected readonly settings = viewChild(CashRegisterSettingsComponent);

  protected readonly gnf = formatFrancs;
  /**
   * The sign is written separately, so the amount is made positive first; a value of 0 gets a
   * plus.
   */
  protected readonly signed = (francs: Francs) =>
    `${francs < 0 ? '−' : '+'} ${formatFrancs(Math.abs(francs))}`;
  protected readonly trail: readonly TrailStep[] = [
    { text: 'Tableau de bord', link: routes.adminDashboard },
    { text: 'Comptabilité', link: routes.financeAccounts },
    { text: 'Mouvement Journalier' },
  ];

  constructor() {
    // Passes a function, not a list, so that the entries come from whatever journal is there when
    // it is called.
    this.unsent.follow('/account-transactions', () => entriesIn(this.journalOfChosenDay()));
  }

  /** "− Craies, 15 000 GNF": the name may hold the amount already. */
  protected told({ name, francs }: WaitingCash): string {
    const amount = this.signed(francs);
    // `slice(2)` removes the sign and the space after it. For 100000 francs and a name that
    // includes the amount in the same format, the result is the sign and the name; otherwise the
    // signed amount follows a colon.
    return name.includes(amount.slice(2)) ? `${amount[0]} ${name}` : `${name} : ${amount}`;
  }

  /**
   * The pending print must be dropped first: its answer would put the journal of the former day
   * back and print it. Its subscriber is what clears `isPrinting`, so that has to be done by hand
   * here. The new day is set before `again`, because the read takes it from `currentDate`.
   */
  protected onDateChange(day: string): void {
    this.write.begin();
    this.printRead.unsubscribe();
    this.isPrinting.set(false);
    this.currentDate.set(day);
    this.data.again();
  }

  protected setToday(): void {
    this.onDateChange(todayUtc());
  }

  protected setYesterday(): void {
    this.onDateChange(dayAfter(todayUtc(), -1));
  }

  /** From an emptied day the arrows step from today. */
  protected step(days: number): void {
    this.onDateChange(dayAfter(this.currentDate() || todayUtc(), days));
  }

  protected openEntry(kind: EntryKind): void {
    this.write.outcome.set(null);
    this.settings()?.stopOpening();
    // Compares with the constant itself, so callers must pass `EXPENSE` and not a copy. The other
    // kinds have no category field and need no fresh list.
    if (kind === EXPENSE) this.categoryList.again();
    this.entry.set(kind);
  }

  protected addCategory(category: ExpenseCategory): void {
    // Adds the new category on the spot, without another read, and starts from an empty list if
    // none has been loaded.
    this.categoryList.value.update((categories = []) => [...categories, category]);
  }

  protected deleteMovement({ label, amount_cents, source_id }: CashMovement): void {
    const question = `Supprimer l’écriture "${label}" de ${formatWholeAmount(amount_cents)} ?`;
    // Without a yes nothing is sent. The success text further down depends on the deletion being
    // recorded, so one that is still waiting does not claim it.
    if (!this.confirm.ask(question)) return;
    this.write.send(
      this.accounting.deleteAccountTransaction(source_id),
      { refused: (error) => withReason('Suppression impossible.', error), called: label },
      (isRecorded) => isRecorded && this.flashSuccess('Écriture supprimée.'),
    );
  }

  protected changeRegister(): void {
    this.flashSuccess('Paramètres de caisse mis à jour avec succès.');
  }

  protected printReport(): void {
    const day = this.currentDate();
    this.isPrinting.set(true);
    // A timeout, an error and an empty answer all become undefined, and printing goes on with the
    // figures at hand. `takeUntilDestroyed` stands after `defaultIfEmpty` on purpose: the other
    // way round, leaving the page would complete the read, produce the undefined default and start
    // a print.
    this.printRead = this.accounting
      .getDailyCashFlow(day, behindScreens())
      .pipe(
        timeout(PRINT_PATIENCE),
        catchError(() => of(undefined)),
        defaultIfEmpty(undefined),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe((journal) => {
        if (journal) this.data.value.set({ day, ...journal });
        // Reads the value back after setting it, so that both signals hold the same object and
        // `isUnconfirmed` turns false. After a failed read it becomes undefined, and a journal on
        // display then counts as unconfirmed.
        this.confirmed.set(journal && this.data.value());
        this.isPrinting.set(false);
        void this.printing.printWhenReady();
      });
  }

  protected flashSuccess(text: string): void {
    this.write.flashSuccess(text, SUCCESS_SHOWN);
  }
}
