/*
 * Runs both fields in a real browser on one small page, each bound two ways to a signal. A value
 * is first set from the opened panel and then by typing, and the text in the input afterwards is
 * what counts.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { page, userEvent } from 'vitest/browser';
import { DateFieldComponent } from './date-field.component';
import { TimeFieldComponent } from './time-field.component';

@Component({
  selector: 'app-fields-page',
  imports: [DateFieldComponent, TimeFieldComponent],
  template: `
    <app-date-field heading="Day" [(value)]="day" />
    <app-time-field heading="Time" placeholder="Choose" [(value)]="time" />
  `,
})
class FieldsPageComponent {
  /**
   * Months count from 0, so 4 is May.
   */
  readonly day = signal<Date | null>(new Date(2024, 4, 15));
  readonly time = signal<Date | null>(null);
}

describe('app-date-field and app-time-field', () => {
  beforeEach(() => TestBed.createComponent(FieldsPageComponent).whenStable());

  it('takes a day from the calendar or as typed, and puts back what is none', async () => {
    const day = page.getByLabelText('Day');
    await expect.element(day).toHaveValue('15 May 2024');
    await day.click();
    // The calendar draws a day anew when the pointer comes to it; a hand presses later than that.
    await page.getByText('20', { exact: true }).hover();
    await page.getByText('20', { exact: true }).click();
    await expect.element(day).toHaveValue('20 May 2024');
    // The rows build on each other: "soon" is no date, so the field returns to 3 June, which the
    // row before it had set.
    for (const [typed, shown] of [
      ['3 june 2024', '03 Jun 2024'],
      ['soon', '03 Jun 2024'],
      ['', ''],
    ]) {
      await day.fill(typed);
      await userEvent.tab();
      await expect.element(day).toHaveValue(shown);
    }
  });

  it('takes a time from its panel or as typed, in both ways to write it', async () => {
    const time = page.getByLabelText('Time');
    await time.click();
    await page.getByLabelText('hours').fill('9');
    await page.getByLabelText('minutes').fill('5');
    // The button bears the half of the day that is set, and pressing AM turns 9:05 into an evening
    // time.
    await page.getByRole('button', { name: 'AM' }).click();
    await expect.element(time).toHaveValue('09:05 PM');
    // 18:30 is shown on the 12-hour clock as 06:30 PM; 25:00 is no time and leaves that value
    // standing.
    for (const [typed, shown] of [
      ['12:15 am', '12:15 AM'],
      ['18:30', '06:30 PM'],
      ['25:00', '06:30 PM'],
      ['', ''],
    ]) {
      await time.fill(typed);
      await userEvent.tab();
      await expect.element(time).toHaveValue(shown);
    }
  });
});
