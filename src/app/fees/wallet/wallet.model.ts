import { Francs, gnfToCents, Hundredths } from '../../ui/money';

export interface Wallet {
  balance_cents: Hundredths;
  available_cents: Hundredths;
  pending_withdrawal_cents: Hundredths;
  orange_money_number?: string | null;
  orange_money_holder_name?: string | null;
  /** A payout account is recorded. */
  om_configured: boolean;
}

export interface WalletSummary {
  wallet: Wallet;
  djomy_enabled: boolean;
  /** This user may set the payout account and withdraw. */
  can_withdraw: boolean;
}

/** Credits are above 0, debits below. */
export interface WalletTransaction {
  id: number;
  type: string;
  amount_cents: Hundredths;
  balance_after_cents: Hundredths;
  fee_label?: string | null;
  created_at: string;
}

export interface WalletWithdrawal {
  id: number;
  amount_cents: Hundredths;
  status: string;
  orange_money_number: string;
  created_at: string;
}

export interface PayoutAccount {
  orange_money_number: string;
  orange_money_holder_name?: string;
}

/** Why this withdrawal can't be asked for, if it can't. */
export function withdrawalObjection(
  wallet: Pick<Wallet, 'om_configured' | 'available_cents'> | null | undefined,
  francs: Francs | null,
  isConfirmed: boolean,
): string | null {
  const cents = gnfToCents(francs ?? 0);
  if (!wallet?.om_configured) return "Configurez d'abord votre numéro Orange Money.";
  if (cents < 1) return 'Saisissez un montant valide.';
  if (cents > wallet.available_cents) return 'Montant supérieur au solde disponible.';
  return isConfirmed ? null : 'Cochez la confirmation avant de retirer.';
}
