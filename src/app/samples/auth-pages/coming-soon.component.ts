/*
 * Counts down to a fixed moment, second by second. A timer writes the time left into a signal, the
 * four boxes are computed from it, and a second signal tells the template that the moment has
 * passed.
 */
import { Component, computed, DestroyRef, inject, signal } from '@angular/core';
import { CopyrightComponent } from './copyright.component';
import { timeLeft } from './countdown';
import { LogoComponent } from './logo.component';

/**
 * Months count from zero, so this is 31 July 2024 at 16:00 in the visitor's own time zone.
 */
const TARGET = new Date(2024, 6, 31, 16);

@Component({
  selector: 'app-coming-soon',
  imports: [CopyrightComponent, LogoComponent],
  host: { lang: 'en' },
  templateUrl: './coming-soon.component.html',
  styleUrls: ['./status-page.scss', './coming-soon.component.scss'],
})
export default class ComingSoonComponent {
  /**
   * Zeros stand in the boxes until the first tick, one second after the page opens.
   */
  private readonly left = signal(timeLeft(0));
  protected readonly countdownExpired = signal(false);
  protected readonly boxes = computed(() => {
    const { days, hours, minutes, seconds } = this.left();
    return [
      { unit: 'Day', value: days },
      { unit: 'Hrs', value: hours },
      { unit: 'Min', value: minutes },
      { unit: 'Sec', value: seconds },
    ];
  });
  protected readonly networks = [
    { name: 'Facebook', icon: 'ti-brand-facebook' },
    { name: 'Instagram', icon: 'ti-brand-instagram' },
    { name: 'Twitter', icon: 'ti-brand-twitter' },
    { name: 'Pinterest', icon: 'ti-brand-pinterest' },
    { name: 'LinkedIn', icon: 'ti-brand-linkedin' },
  ];

  constructor() {
    // The timer would outlive the page if it were not cleared on destruction.
    const timer = this.setCountdown();
    inject(DestroyRef).onDestroy(() => clearInterval(timer));
  }

  private setCountdown() {
    const timer = setInterval(() => {
      const difference = TARGET.getTime() - Date.now();
      this.left.set(timeLeft(difference));
      // At exactly 0 the timer runs once more; the first negative difference stops it, after the
      // boxes have been set to zeros.
      if (difference >= 0) return;
      clearInterval(timer);
      this.countdownExpired.set(true);
    }, 1000);
    return timer;
  }
}
