/*
 * Shows the wallet of online payments and sends two kinds of write: the payout account and a
 * withdrawal. Three separate reads feed the screen; the summary yields the balances, the right to
 * withdraw and the start values of the account form. Both writes go through one
 * `ScreenWriteService` provided by the component, so they share a single outcome, which `notice`
 * displays. A withdrawal is first registered as an attempt, because a repeated one is treated
 * differently from a new one.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { map } from 'rxjs';
import { AuthService } from '../../core/auth.service';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { SingleWriteService } from '../../core/offline/single-write.service';
import { inPortions } from '../../ui/in-portions';
import { injectIsWanted } from '../../ui/is-wanted';
import { formatCentsWhole, formatGnf, Francs, gnfToCents } from '../../ui/money';
import { Notice } from '../../ui/notice.component';
import { PAGE } from '../../ui/page';
import { recordForm } from '../../ui/record-form';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { BadgeColor } from '../../ui/status-badge.component';
import { refusalMessage } from '../../ui/write-outcome';
import { VadovoWalletService } from './vadovo-wallet.service';
import { withdrawalObjection } from './wallet.model';

/**
 * A type without an entry here appears as its raw code, see `movement`.
 */
const MOVEMENTS: Readonly<Record<string, string>> = {
  payment_credit: 'Crédit paiement parent',
  withdrawal_debit: 'Retrait vers OM',
  withdrawal_refund: 'Annulation retrait',
};

const STATES: Readonly<Record<string, { text: string; color: BadgeColor }>> = {
  pending: { text: 'En attente', color: 'warning' },
  processing: { text: 'En cours', color: 'warning' },
  completed: { text: 'Payé', color: 'success' },
  rejected: { text: 'Rejeté', color: 'danger' },
  cancelled: { text: 'Annulé', color: 'dark' },
};

/** What parents paid online; the accountant draws it out, the school's leaders look on. */
@Component({
  selector: 'app-school-wallet',
  imports: [PAGE],
  providers: [ScreenWriteService],
  templateUrl: './vadovo-wallet.component.html',
  // Years of movements stand above the withdrawals.
  styles: `
    .movements {
      max-height: 32rem;
      overflow: auto;
    }
  `,
})
export default class VadovoWalletComponent {
  protected readonly write = inject(ScreenWriteService);
  private readonly api = inject(VadovoWalletService);
  private readonly auth = inject(AuthService);
  private readonly translate = inject(TranslateService);
  private readonly singleWrite = inject(SingleWriteService);
  private readonly isWanted = injectIsWanted();

  /**
   * Tells which form the current outcome belongs to. It is set just before a send, and the methods
   * here don't set it back, so it can't serve as a sign that a write is still running.
   */
  protected readonly sending = signal<'account' | 'withdrawal' | null>(null);
  private readonly summary = latestRead(() => this.api.getSummary());
  protected readonly movements = latestRead(() => this.api.getTransactions());
  protected readonly drawn = latestRead(() => this.api.getWithdrawals());

  protected readonly loading = this.summary.isAwaited;
  protected readonly wallet = computed(() => this.summary.value()?.wallet);
  /**
   * False until the summary has been read, and also when that read fails.
   */
  protected readonly canWithdraw = computed(() => this.summary.value()?.can_withdraw ?? false);
  protected readonly transactions = computed(() => this.movements.value() ?? []);
  protected readonly movementList = inPortions(this.transactions, this.movements.isAwaited);
  protected readonly withdrawals = computed(() => this.drawn.value() ?? []);

  /**
   * The outcome of a write goes before a failed load. Only the summary's failure is told here, not
   * that of the movements or the withdrawals.
   */
  protected readonly notice = computed<Notice | null>(() => {
    const text = this.summary.hasFailed() ? 'Impossible de charger le wallet.' : '';
    return this.write.outcome() ?? (text ? { kind: 'danger', text, unread: true } : null);
  });

  private readonly account = computed(() => this.wallet() ?? null);
  protected readonly omNumber = recordForm(
    this.account,
    (wallet) => wallet?.orange_money_number ?? '',
  );
  protected readonly omHolderName = recordForm(
    this.account,
    (wallet) => wallet?.orange_money_holder_name ?? '',
  );
  /**
   * Whole francs as typed, null for an empty field; `submitWithdrawal` converts them.
   */
  protected readonly withdrawAmountGnf = signal<Francs | null>(null);
  protected readonly confirmWithdraw = signal(false);

  /**
   * Each role other than accounting and founder, a missing one included, leads to the admin
   * dashboard.
   */
  protected readonly home = computed(() => {
    const role = this.auth.userRole();
    if (role === 'accounting') return routes.accountantHub;
    return role === 'founder' ? routes.founderDashboard : routes.adminDashboard;
  });
  /**
   * Without a wallet the three figures stand at 0, so a 0 may also mean that nothing has been
   * read.
   */
  protected readonly figures = computed(() => {
    const { balance_cents, available_cents, pending_withdrawal_cents } = this.wallet() ?? {};
    return [
      { key: 'balance', cents: balance_cents ?? 0 },
      { key: 'available', cents: available_cents ?? 0 },
      { key: 'pending', cents: pending_withdrawal_cents ?? 0 },
    ];
  });
  protected readonly gnf = formatGnf;
  protected readonly whole = formatCentsWhole;

  protected movement(type: string): string {
    return MOVEMENTS[type] ?? type;
  }

  protected state(status: string): { text: string; color: BadgeColor } {
    return STATES[status] ?? { text: status, color: 'dark' };
  }

  protected saveOrangeMoney(): void {
    const orange_money_number = this.omNumber().trim();
    const orange_money_holder_name = this.omHolderName().trim();
    if (!orange_money_number) return this.write.refuse('Saisissez le numéro Orange Money.');
    // An empty name spreads as an empty string, which adds no key: the request then carries the
    // number alone.
    const account = {
      orange_money_number,
      ...(orange_money_holder_name && { orange_money_holder_name }),
    };
    this.sending.set('account');
    // The service hands over the bare wallet; `map` puts it back under `data`, the shape of a
    // reply.
    this.write.send(this.api.updateOrangeMoney(account).pipe(map((data) => ({ data }))), {
      recorded: 'Compte Orange Money enregistré.',
      refused: (error) => refusalMessage(error, 'Enregistrement impossible.'),
    });
  }

  /**
   * The order matters: the attempt comes before the objection, since only it knows whether this is
   * a retry. An empty field becomes 0 and is refused as an invalid amount.
   */
  protected submitWithdrawal(): void {
    const francs = this.withdrawAmountGnf();
    const cents = gnfToCents(francs ?? 0);
    // `recorded` counts the listed withdrawals of the same amount: with two of them in the list it
    // is 2. While the list is unread it is 0.
    const attempt = this.singleWrite.attempt({
      content: ['withdrawal', cents],
      about: 'wallet',
      words: this.translate.instant('accountant.wallet.words', { amount: formatGnf(cents) }),
      // Asked for again in a later visit, it is another one.
      form: this,
      recorded: this.withdrawals().filter(({ amount_cents }) => amount_cents === cents).length,
    });
    const objection = withdrawalObjection(this.wallet(), francs, this.confirmWithdraw());
    // A retry passes in spite of an objection. If the first try for the whole balance did arrive,
    // a fresh summary shows less available than is asked for, and the check would block the
    // repetition.
    if (objection && !attempt.isRetry) return this.write.refuse(objection);
    if (!this.isWanted(attempt)) return;
    this.sending.set('withdrawal');
    // The attempt's context must travel with the request; it ties the post to the attempt made
    // above.
    this.write.send(
      this.api.requestWithdrawal(cents, attempt.context),
      {
        // The service turns a missing message into an empty string, so `||` is needed here where
        // `??` would let it through.
        recorded: (reply) => (reply as { message: string }).message || 'Demande enregistrée.',
        refused: (error) => refusalMessage(error, 'Retrait impossible.'),
      },
      () => {
        // The tick goes together with the amount. If it stayed, the next amount would count as
        // confirmed before it was typed.
        this.confirmWithdraw.set(false);
        this.withdrawAmountGnf.set(null);
      },
    );
  }
}
