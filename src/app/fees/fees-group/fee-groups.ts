/*
 * Folds single fees into groups that differ by class, filters both forms, and computes the figures
 * of the school. Grouping runs over the whole list first, and the filters then work on finished
 * groups, so a group that passes keeps all its classes. Groups and single fees go through the same
 * test and differ only in the texts they offer to the search. The functions keep no state and
 * leave the given fees as they are.
 */
import { vadovoClassLabel } from '../../school-data/academic.model';
import { Francs, Hundredths } from '../../ui/money';
import { VadovoFee } from '../fees.model';

type Installments = NonNullable<VadovoFee['installments']>;

interface VadovoFeeGroupClass {
  /** 0 for a fee that covers all classes. */
  id: number;
  name: string;
  /**
   * The fee behind this class, since each class of a group has its own.
   */
  feeId: number;
  installments: Installments;
}

/** Fees that differ in nothing but their class. */
export interface VadovoFeeGroup {
  key: string;
  feeTypeId: number;
  feeTypeName: string;
  vadovoYearId: number;
  vadovoYearLabel: string;
  amountCents: Hundredths;
  amountXof: Francs;
  isOptional: boolean;
  dueDate: string | null;
  isActive: boolean;
  classes: VadovoFeeGroupClass[];
  /** Of the first class that has any. */
  installments: Installments;
  feeIds: number[];
}

/** The latest year first, then by the name of the fee type. */
export function groupFees(fees: readonly VadovoFee[], allClasses: string): VadovoFeeGroup[] {
  const groups = new Map<string, VadovoFeeGroup>();
  for (const fee of fees) {
    // All five parts must agree for two fees to share a group. Instalments are not among them,
    // which is why classes of one group can have different schedules. A missing due date becomes
    // an empty last part.
    const key = [
      fee.vadovo_year_id,
      fee.fee_type_id,
      fee.amount_cents,
      fee.is_optional ? 1 : 0,
      fee.due_date ?? '',
    ].join('_');
    const group = groups.get(key) ?? newGroup(key, fee);
    groups.set(key, group);
    group.feeIds.push(fee.id);
    const installments = fee.installments ?? [];
    // No class id means that the fee covers all classes. An id without its class record adds no
    // entry here, but the fee is already in feeIds.
    if (!fee.vadovo_class_id)
      group.classes.push({ id: 0, name: allClasses, feeId: fee.id, installments });
    else if (fee.vadovo_class)
      group.classes.push({
        id: fee.vadovo_class_id,
        name: vadovoClassLabel(fee.vadovo_class),
        feeId: fee.id,
        installments,
      });
    if (!group.installments.length) group.installments = installments;
  }
  const { compare } = new Intl.Collator();
  // Years are ordered by id, the highest first. The collator is asked only when the years are
  // equal, as 0 is falsy.
  return [...groups.values()].sort(
    (a, b) => b.vadovoYearId - a.vadovoYearId || compare(a.feeTypeName, b.feeTypeName),
  );
}

/** The classes whose instalments are not those that the group shows. */
export const classesApart = ({ classes, installments }: VadovoFeeGroup) =>
  classes.filter((one) => scheduleOf(one.installments) !== scheduleOf(installments));

/**
 * Text makes two schedules comparable by content. Dates are cut to the day, so "2025-10-01" equals
 * the same day with a time behind it; the order of the parts counts.
 */
const scheduleOf = (installments: Installments) =>
  JSON.stringify(
    installments.map((part) => [part.label, part.amount_cents, part.due_date.slice(0, 10)]),
  );

/**
 * Starts from the first fee of the group and leaves the lists for groupFees to fill. 15 000 000
 * cents become 150 000 whole units.
 */
function newGroup(key: string, fee: VadovoFee): VadovoFeeGroup {
  return {
    key,
    feeTypeId: fee.fee_type_id,
    feeTypeName: fee.fee_type?.name ?? 'Frais',
    vadovoYearId: fee.vadovo_year_id,
    vadovoYearLabel: fee.vadovo_year?.label ?? String(fee.vadovo_year_id),
    amountCents: fee.amount_cents,
    amountXof: Math.round(fee.amount_cents / 100),
    isOptional: fee.is_optional,
    dueDate: fee.due_date || null,
    isActive: fee.is_active,
    classes: [],
    installments: [],
    feeIds: [],
  };
}

export interface FeeFilter {
  yearId: number | null;
  feeTypeId: number | null;
  search: string;
}

export const filterGroups = (groups: readonly VadovoFeeGroup[], filter: FeeFilter) =>
  groups.filter((group) =>
    passes(filter, group.vadovoYearId, group.feeTypeId, [
      group.feeTypeName,
      group.vadovoYearLabel,
      ...group.classes.map(({ name }) => name),
      String(group.amountXof),
    ]),
  );

export const filterFees = (fees: readonly VadovoFee[], filter: FeeFilter) =>
  fees.filter((fee) =>
    passes(filter, fee.vadovo_year_id, fee.fee_type_id, [
      fee.fee_type?.name ?? '',
      fee.vadovo_class ? vadovoClassLabel(fee.vadovo_class) : '',
      fee.vadovo_year?.label ?? '',
      String(Math.round(fee.amount_cents / 100)),
    ]),
  );

/**
 * A null id lets everything through. The term has to lie within one of the texts, not across two,
 * and capitals make no difference.
 */
function passes(filter: FeeFilter, yearId: number, feeTypeId: number, texts: string[]): boolean {
  const wanted = filter.search.trim().toLowerCase();
  return (
    (filter.yearId === null || filter.yearId === yearId) &&
    (filter.feeTypeId === null || filter.feeTypeId === feeTypeId) &&
    (!wanted || texts.some((text) => text.toLowerCase().includes(wanted)))
  );
}

/** Over all fees of the school, whatever the filters. */
export function feeFigures(fees: readonly VadovoFee[]) {
  const mandatory = fees.filter(({ is_optional }) => !is_optional);
  const sum = mandatory.reduce((total, { amount_cents }) => total + amount_cents, 0);
  // Set keeps a class with several fees from counting twice, and Boolean drops the fees without
  // one. The length check avoids 0 / 0, which would give NaN.
  return {
    coveredClasses: new Set(fees.map((fee) => fee.vadovo_class_id).filter(Boolean)).size,
    averageCents: mandatory.length ? sum / mandatory.length : 0,
  };
}
