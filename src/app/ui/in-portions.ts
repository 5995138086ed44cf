import { computed, linkedSignal } from '@angular/core';

/**
 * Draws a long list a portion at a time, from the first one again whenever `startOver` gives something else:
 * the choice, the filter or the search. Never the rows, which are others with each answer.
 *
 *   protected readonly entries = inPortions(() => this.found(), () => this.search());
 *   @for (entry of entries.drawn(); track entry.id) { ... }   <div [appEndInView]="entries.drawMore"></div>
 */
export function inPortions<T>(
  rows: () => readonly T[],
  startOver: () => unknown = () => null,
  portion = () => 25,
) {
  const size = linkedSignal({ source: computed(startOver), computation: portion });
  const drawn = computed(() => rows().slice(0, size()));
  const drawMore = () => {
    const isPartial = size() < rows().length;
    if (isPartial) size.update((before) => before + portion());
    return isPartial;
  };
  return { drawn, drawMore: Object.assign(drawMore, { drawn }) };
}
