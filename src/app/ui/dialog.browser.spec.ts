/*
 * Tries the dialog in a real browser, since focus, Escape and the page's overflow are the
 * browser's own work. Each test starts with the dialog already opened by its Add button and goes
 * on from there by pointer, keyboard or the page's signals.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormsModule } from '@angular/forms';
import { NgSelectComponent } from '@ng-select/ng-select';
import { provideTranslateService } from '@ngx-translate/core';
import { page, userEvent } from 'vitest/browser';
import { DateRangePickerComponent } from './date-range-picker.component';
import { DialogComponent } from './dialog.component';

@Component({
  selector: 'app-long-page',
  imports: [DateRangePickerComponent, DialogComponent, FormsModule, NgSelectComponent],
  template: `
    @if (isHere()) {
      <button type="button" (click)="dialog.open()">Add</button>
      <app-dialog #dialog heading="New class" submitText="Save" [strict]="strict()">
        <input aria-label="Name" />
        <ng-select ariaLabel="Level" [items]="['6e', '5e']" [(ngModel)]="level" />
        <app-date-range-picker />
      </app-dialog>
    }
    <div style="height: 4000px"></div>
  `,
})
class LongPageComponent {
  readonly isHere = signal(true);
  readonly strict = signal(false);
  readonly level = signal<string | null>(null);
}

const dialog = () => document.querySelector('dialog');
const add = page.getByRole('button', { name: 'Add' });
const name = page.getByLabelText('Name');

describe('app-dialog', () => {
  let screen: LongPageComponent;

  beforeEach(async () => {
    // No translations are loaded, so texts stand as their keys; the cancel button is found as
    // common.cancel.
    TestBed.configureTestingModule({ providers: [provideTranslateService()] });
    const fixture = TestBed.createComponent(LongPageComponent);
    screen = fixture.componentInstance;
    await fixture.whenStable();
    await add.click();
  });

  it('keeps what was typed and gives the focus back when Escape closes it', async () => {
    await name.fill('6e A');
    await userEvent.keyboard('{Escape}');
    expect(dialog()?.open).toBe(false);
    await expect.element(add).toHaveFocus();
    await add.click();
    // Closing hides the fields without destroying them, so the same input is there when the dialog
    // opens again.
    await expect.element(name).toHaveValue('6e A');
  });

  it('holds a select and a calendar that can be used, and whose Escape is their own', async () => {
    await page.getByRole('combobox', { name: 'Level' }).click();
    await page.getByRole('option', { name: '5e' }).click();
    expect(screen.level()).toBe('5e');

    const range = page.getByLabelText('Date range');
    await range.click();
    // The calendar is deferred until its picker opens, so the test waits for a selected day to be
    // drawn before it presses one.
    await expect.poll(() => document.querySelector('td span.selected')).not.toBeNull();
    for (const day of ['10', '20']) {
      // The calendar draws a day anew when the pointer comes to it; a hand presses later than that.
      await page.getByText(day, { exact: true }).first().hover();
      await page.getByText(day, { exact: true }).first().click();
    }
    // Only the days are fixed; the months depend on when the test runs, as the range starts from
    // today.
    await expect.element(range).toHaveValue(expect.stringMatching(/^\d\d\/10\/\d{4} - \d\d\/20/));

    // Choosing the range closed the calendar, so it is opened again for Escape to have something
    // of its own to close.
    await range.click();
    await userEvent.keyboard('{Escape}');
    expect(dialog()?.open).toBe(true);
  });

  it('closes by its own buttons only when it is strict', async () => {
    screen.strict.set(true);
    // Two presses, because a browser may close a modal dialog on the second even when the first
    // was prevented.
    await userEvent.keyboard('{Escape}{Escape}');
    expect(dialog()?.open).toBe(true);
    await page.getByRole('button', { name: 'common.cancel' }).click();
    expect(dialog()?.open).toBe(false);
  });

  it('leaves nothing behind when its page goes', async () => {
    expect(getComputedStyle(document.documentElement).overflow).toBe('hidden');
    // The dialog goes while still open, without close(); the overflow rule hangs on an open dialog
    // in the page and lapses with it.
    screen.isHere.set(false);
    await expect.poll(dialog).toBeNull();
    expect(getComputedStyle(document.documentElement).overflow).toBe('visible');
  });
});
