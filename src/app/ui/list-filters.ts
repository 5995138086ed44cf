import { computed, Signal, signal, WritableSignal } from '@angular/core';

type Values<K extends string> = Readonly<Record<K, string>>;

/**
 * The choices of a list's filter panel. What is picked holds for the list once it is applied; each
 * field offers the values of the rows read last. '' stands for no choice.
 */
export class ListFilters<K extends string> {
  readonly rows = signal<readonly Readonly<Record<K, unknown>>[]>([]);
  readonly offered: Signal<Readonly<Record<K, readonly string[]>>>;
  readonly picked: WritableSignal<Values<K>>;
  readonly applied: WritableSignal<Values<K>>;
  private readonly none: Values<K>;

  constructor(fields: readonly K[]) {
    const each = <T>(value: (field: K) => T) =>
      Object.fromEntries(fields.map((field) => [field, value(field)])) as Record<K, T>;
    this.none = each(() => '');
    this.picked = signal(this.none);
    this.applied = signal(this.none);
    this.offered = computed(() =>
      each((field) =>
        [...new Set(this.rows().map((row) => String(row[field] ?? '')))].filter(Boolean),
      ),
    );
  }

  pick(field: K, value: string): void {
    this.picked.update((picked) => ({ ...picked, [field]: value }));
  }

  /** Counts as a change even when the choices are the same: the list shows its first page. */
  apply(): void {
    this.applied.set({ ...this.picked() });
  }

  reset(): void {
    this.picked.set(this.none);
    this.apply();
  }
}
