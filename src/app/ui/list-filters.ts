import { computed, Signal, signal, untracked, WritableSignal } from '@angular/core';

type Values<K extends string> = Readonly<Record<K, string>>;

/**
 * The choices of a list's filter panel. What is picked counts from the list's next read on, and
 * "Apply" reads at once. Each field offers the values of the rows read last. '' stands for no choice.
 */
export class ListFilters<K extends string> {
  readonly rows = signal<readonly Readonly<Record<K, unknown>>[]>([]);
  readonly offered: Signal<Readonly<Record<K, readonly string[]>>>;
  readonly picked: WritableSignal<Values<K>>;
  private readonly applied = signal(0);
  private readonly none: Values<K>;
  private counted: Values<K>;

  constructor(fields: readonly K[]) {
    const each = <T>(value: (field: K) => T) =>
      Object.fromEntries(fields.map((field) => [field, value(field)])) as Record<K, T>;
    this.none = each(() => '');
    this.picked = signal(this.none);
    this.counted = this.none;
    this.offered = computed(() =>
      each((field) =>
        [...new Set(this.rows().map((row) => String(row[field] ?? '')))].filter(Boolean),
      ),
    );
  }

  /** For the list's `read` or `where`, which then follow "Apply" and not each pick. */
  chosen(): Values<K> {
    this.applied();
    return (this.counted = untracked(this.picked));
  }

  pick(field: K, value: string): void {
    this.picked.update((picked) => ({ ...picked, [field]: value }));
  }

  /** What was picked since counts too: `PagedList` calls this before it shows another page or search. */
  takeUp(): void {
    if (untracked(this.picked) !== this.counted) this.apply();
  }

  /** Counts as a change even when the choices are the same: the list shows its first page. */
  apply(): void {
    this.applied.update((times) => times + 1);
  }

  reset(): void {
    this.picked.set(this.none);
    this.apply();
  }
}
