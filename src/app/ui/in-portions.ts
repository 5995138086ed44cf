import { computed, linkedSignal } from '@angular/core';

const PORTION = 25;

/**
 * Draws a long list a portion at a time, from the first one again whenever `startOver` gives something else.
 *
 *   protected readonly entries = inPortions(() => this.found(), () => this.search());
 *   @for (entry of entries.drawn(); track entry.id) { ... }   <div [appEndInView]="entries.drawMore"></div>
 */
export function inPortions<T>(rows: () => readonly T[], startOver: () => unknown) {
  const portion = linkedSignal({ source: startOver, computation: () => PORTION });
  return {
    drawn: computed(() => rows().slice(0, portion())),
    drawMore: () => {
      const isPartial = portion() < rows().length;
      if (isPartial) portion.update((size) => size + PORTION);
      return isPartial;
    },
  };
}
