import {
  booleanAttribute,
  Component,
  DestroyRef,
  effect,
  inject,
  input,
  signal,
  untracked,
} from '@angular/core';
import { formatCount } from './count';

/**
 * A number that counts from the one shown to its value, the first time from zero. Who listens to the
 * page, or asked for less motion, gets the value at once. Without a value, a dash.
 *
 *   <app-count-up [value]="students()" />
 *   <app-count-up [value]="rate()" [format]="percent" [duration]="600" replay />   a press plays it again
 */
@Component({
  selector: 'app-count-up',
  host: { '(click)': 'pressed()' },
  styles: ':host { font-variant-numeric: tabular-nums; }',
  template: `
    @let known = value();
    @if (known === null || known === undefined) {
      —
    } @else {
      <span class="visually-hidden">{{ format()(known) }}</span>
      <span aria-hidden="true">{{ format()(shown()) }}</span>
    }
  `,
})
export class CountUpComponent {
  readonly value = input.required<number | null | undefined>();
  /** Milliseconds. */
  readonly duration = input(1000);
  /** Gets the steps on the way too, which are no whole numbers. */
  readonly format = input<(value: number) => string>(formatCount);
  readonly replay = input(false, { transform: booleanAttribute });

  protected readonly shown = signal(0);
  private frame = 0;

  constructor() {
    effect(() => {
      this.value();
      untracked(() => this.play(this.shown()));
    });
    inject(DestroyRef).onDestroy(() => cancelAnimationFrame(this.frame));
  }

  /** A method, for a listener that yields false cancels the press. */
  protected pressed(): void {
    if (this.replay()) this.play(0);
  }

  private play(from: number): void {
    cancelAnimationFrame(this.frame);
    const to = this.value() ?? 0;
    const isStill = matchMedia('(prefers-reduced-motion: reduce)').matches;
    const start = performance.now();
    const step = (now: number) => {
      const way = Math.min(1, Math.max(0, now - start) / this.duration());
      // A duration of 0 leaves no way to go.
      this.shown.set(way < 1 ? to - (to - from) * (1 - way) ** 3 : to);
      if (way < 1) this.frame = requestAnimationFrame(step);
    };
    if (isStill || from === to) this.shown.set(to);
    else this.frame = requestAnimationFrame(step);
  }
}
