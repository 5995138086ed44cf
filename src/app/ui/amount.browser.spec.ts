/*
 * Plays a person at the keyboard in a real browser, where focus, selection and cursor are genuine.
 * The host page proposes an amount and has a button that calls the field's `focus()`; the two-way
 * binding brings what is typed back into the host's signal. The steps share one field, so their
 * order counts.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { page, userEvent } from 'vitest/browser';
import { AmountComponent } from './amount.component';

@Component({
  selector: 'app-proposal',
  imports: [AmountComponent],
  template: `
    <button type="button" (click)="line.focus()">Debt</button>
    <app-amount #line label="Montant" [(value)]="amount" />
  `,
})
class ProposalComponent {
  readonly amount = signal<number | null>(200_000);
}

it('lets typing replace an amount that the page proposes, and a press set the cursor', async () => {
  TestBed.configureTestingModule({ providers: [provideTranslateService()] });
  const fixture = TestBed.createComponent(ProposalComponent);
  const { amount } = fixture.componentInstance;
  const field = page.getByLabelText('Montant');
  await fixture.whenStable();

  await page.getByRole('button', { name: 'Debt' }).click();
  // Replaces the selected 200 000. The next key must add to the 90 and not replace it, for typed
  // text is not selected again.
  await userEvent.keyboard('90');
  await userEvent.keyboard('0');
  expect(amount()).toBe(900);

  // What is owed has been read again, with the cursor there.
  amount.set(150_000);
  // The new text is selected only after it has been drawn; a key sent earlier could miss that.
  await fixture.whenStable();
  await userEvent.keyboard('7');
  expect(amount()).toBe(7);

  await page.getByRole('button', { name: 'Debt' }).click();
  await field.click();
  await userEvent.keyboard('{End}5');
  expect(amount()).toBe(75);
  // Enter writes it out, and selects nothing that the next key would replace.
  await userEvent.keyboard('000{Enter}');
  await fixture.whenStable();
  const { selectionStart, selectionEnd } = field.element() as HTMLInputElement;
  expect([amount(), selectionStart]).toEqual([75_000, selectionEnd]);
});
