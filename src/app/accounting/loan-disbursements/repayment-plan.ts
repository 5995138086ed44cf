import { Francs } from '../../ui/money';
import { RepaymentType } from '../loan-disbursement.model';

/** How an advance or a loan is taken back. */
export interface RepaymentPlan {
  amount: Francs | null;
  type: RepaymentType;
  /** Monthly deductions. */
  count: number;
  /** A typed one stands until anything else in the plan changes. */
  monthly: Francs | null;
}

export const withAmount = (plan: RepaymentPlan, amount: Francs | null) =>
  divided({ ...plan, amount });

export function withType(plan: RepaymentPlan, type: RepaymentType): RepaymentPlan {
  const count = type === 'single_payroll' ? 1 : plan.count > 1 ? plan.count : 3;
  return divided({ ...plan, type, count });
}

/** A salary gives back its whole part or none. */
export const withCount = (plan: RepaymentPlan, typed: number | null) =>
  divided({ ...plan, count: Math.max(1, Math.floor(typed ?? 1)) });

/** What is really deducted, an emptied field included. */
export const deduction = ({ amount, count, monthly }: RepaymentPlan) =>
  monthly || Math.round((amount ?? 0) / count);

/** "2027-01", also of "1/2027": some browsers draw a month's field as plain text. */
export function monthOf(typed: string): string {
  const [, month, year] = /^\s*(\d\d?)\s*[-/.]\s*(\d{4})\s*$/.exec(typed) ?? [];
  return year ? `${year}-${month.padStart(2, '0')}` : typed.trim();
}

export const isMonth = (text: string) => /^\d{4}-(0[1-9]|1[0-2])$/.test(text);

function divided(plan: RepaymentPlan): RepaymentPlan {
  const isAdvance = plan.type === 'single_payroll';
  return { ...plan, monthly: isAdvance ? plan.amount : deduction({ ...plan, monthly: null }) };
}
