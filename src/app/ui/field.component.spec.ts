/*
 * One form holds four fields over different kinds of control, and the test looks at them only
 * through the page. `control` goes from a label's text to the element that the browser itself ties
 * to it, so a `for` that points nowhere fails here. The second half changes the first field's
 * control and error while the form stands, because the join has to be made again at each check of
 * the content.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormsModule } from '@angular/forms';
import { NgSelectComponent } from '@ng-select/ng-select';
import { provideTranslateService } from '@ngx-translate/core';
import { AmountComponent } from './amount.component';
import { FieldComponent } from './field.component';

@Component({
  imports: [AmountComponent, FieldComponent, FormsModule, NgSelectComponent],
  template: `
    <app-field label="Nom" hint="Comme sur l'acte" [required]="isNew()" [error]="error()">
      @if (isNew()) {
        <input [(ngModel)]="name" />
      } @else {
        <select disabled></select>
      }
    </app-field>
    <app-field label="Niveau"><input beside /><input id="level" /></app-field>
    <app-field label="Matières"><ng-select [items]="['Maths']" [(ngModel)]="name" /></app-field>
    <app-amount label="Montant" />
  `,
})
class FormComponent {
  readonly isNew = signal(true);
  readonly error = signal('');
  readonly name = signal('');
}

it('a field joins its label, its hint and its error to whatever control it holds', async () => {
  TestBed.configureTestingModule({ providers: [provideTranslateService()] });
  const form = TestBed.createComponent(FormComponent);
  const page = form.nativeElement as HTMLElement;
  const control = (label: string) =>
    [...page.querySelectorAll('label')].find(({ textContent }) => textContent.trim() === label)
      ?.control as HTMLInputElement;
  await form.whenStable();

  expect(control('Nom').matches('input.form-control[aria-required]:not(.is-invalid)')).toBe(true);
  // The input with `beside` is projected into `.head`, which the field's search skips. The next
  // one is taken, and its own id is kept instead of `field-N`.
  expect(control('Niveau').id).toBe('level');
  expect(control('Matières').getAttribute('role')).toBe('combobox');
  expect(control('Montant').inputMode).toBe('decimal');

  // The new `select` comes without an id or classes, so it passes only if the field has joined it
  // afresh.
  form.componentInstance.isNew.set(false);
  form.componentInstance.error.set('Déjà pris.');
  await form.whenStable();
  const name = control('Nom');
  expect(name.matches('select.form-select.is-invalid:not([aria-required])')).toBe(true);
  const note = page.querySelector(`#${name.getAttribute('aria-describedby')}`);
  // The error stands before the hint, with no text between the two spans.
  expect(note?.textContent).toBe("Déjà pris.Comme sur l'acte");
});
