import { booleanAttribute, Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { DAY_MARKS, DayMark } from './day-marks';

/** What a day was, as a sign in its colour; the word is there for those who don't see it. */
@Component({
  selector: 'app-day-mark',
  imports: [TranslatePipe],
  template: `
    <span class="badge-soft-{{ look().color }}">
      <i class="ti {{ look().icon }}" aria-hidden="true"></i>
    </span>
    <span [class.visually-hidden]="!withWord()">{{ look().key | translate }}</span>
  `,
  styles: `
    :host {
      display: inline-flex;
      align-items: center;
      gap: 0.375rem;
    }
    span:first-child {
      display: grid;
      place-items: center;
      width: 1.375rem;
      height: 1.375rem;
      border-radius: 4px;
      font-size: 0.875rem;
    }
  `,
})
export class DayMarkComponent {
  readonly mark = input.required<DayMark>();
  readonly withWord = input(false, { transform: booleanAttribute });

  protected readonly look = computed(() => DAY_MARKS[this.mark()]);
}
