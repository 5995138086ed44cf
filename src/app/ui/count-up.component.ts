import {
  booleanAttribute,
  Component,
  computed,
  DestroyRef,
  effect,
  inject,
  input,
  signal,
} from '@angular/core';

const GROUPED = new Intl.NumberFormat('fr-FR', { maximumFractionDigits: 0 });

/**
 * A number that counts up to its value. Who listens to the page, or asked for less motion, gets the
 * value at once.
 *
 *   <app-count-up [value]="students()" />
 *   <app-count-up [value]="rate()" [format]="percent" [duration]="600" replay />   a press plays it again
 */
@Component({
  selector: 'app-count-up',
  host: { '(click)': 'replay() && play()' },
  template: `
    <span class="visually-hidden">{{ format()(value()) }}</span>
    <span aria-hidden="true">{{ format()(shown()) }}</span>
  `,
})
export class CountUpComponent {
  readonly value = input.required<number>();
  /** Milliseconds. */
  readonly duration = input(1000);
  readonly format = input<(value: number) => string>((value) => GROUPED.format(value));
  readonly replay = input(false, { transform: booleanAttribute });

  /** How much of the way is done, from 0 to 1. */
  private readonly way = signal(1);
  protected readonly shown = computed(() => {
    const way = this.way();
    return way === 1 ? this.value() : this.value() * (1 - (1 - way) ** 3);
  });
  private frame = 0;

  constructor() {
    effect(() => {
      this.value();
      this.play();
    });
    inject(DestroyRef).onDestroy(() => cancelAnimationFrame(this.frame));
  }

  protected play(): void {
    cancelAnimationFrame(this.frame);
    const isStill = !this.duration() || matchMedia('(prefers-reduced-motion: reduce)').matches;
    this.way.set(isStill ? 1 : 0);
    const start = performance.now();
    const step = (now: number) => {
      this.way.set(Math.min(1, Math.max(0, now - start) / this.duration()));
      if (this.way() < 1) this.frame = requestAnimationFrame(step);
    };
    if (!isStill) this.frame = requestAnimationFrame(step);
  }
}
