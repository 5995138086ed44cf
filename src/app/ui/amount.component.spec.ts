/*
 * Tries the amount field inside a form, with input events made by hand. What is typed goes through
 * the field into the host's signal, and the spy counts the submits that get past the field's own
 * listener on the document.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { AmountComponent } from './amount.component';

@Component({
  imports: [AmountComponent],
  template: `<form (submit)="sent($event)">
    <app-amount label="Montant" [(value)]="amount" />
  </form>`,
})
class DeskComponent {
  readonly amount = signal<number | null>(null);
  readonly submitted = vi.fn();
  sent(event: Event) {
    // Otherwise the browser would load a new page in the middle of the test.
    event.preventDefault();
    this.submitted();
  }
}

it('hands on what was typed and keeps a form with an unreadable amount', async () => {
  TestBed.configureTestingModule({ providers: [provideTranslateService()] });
  const fixture = TestBed.createComponent(DeskComponent);
  const page = fixture.nativeElement as HTMLElement;
  // A form outside the document is not submitted by `requestSubmit()`.
  document.body.append(page);
  await fixture.whenStable();
  const field = page.querySelector('input') as HTMLInputElement;
  const type = async (text: string) => {
    field.value = text;
    // Setting `value` from code fires no event, so the field would not notice.
    field.dispatchEvent(new Event('input'));
    await fixture.whenStable();
  };
  const send = () => page.querySelector('form')?.requestSubmit();
  const desk = fixture.componentInstance;

  await type('120.000');
  expect(field.value).toBe('120.000');
  expect(desk.amount()).toBe(120_000);
  send();
  expect(desk.submitted).toHaveBeenCalledTimes(1);

  // The first is an amount, but has hundredths without `decimals`; the second is none at all.
  for (const text of ['12,75', '12x']) {
    await type(text);
    expect(desk.amount()).toBeNull();
    send();
  }
  expect(desk.submitted).toHaveBeenCalledTimes(1);

  desk.amount.set(75_000);
  await fixture.whenStable();
  expect(field.value).toBe('75\u202f000');
});
