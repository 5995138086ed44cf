/*
 * Runs the formula field with its real library in a browser, inside a small page that passes each
 * reported value straight back as input. It types into the field, then sets a value from outside,
 * and checks that only the typing is reported.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import type { MathfieldElement } from 'mathlive';
import { userEvent } from 'vitest/browser';
import { FormulaFieldComponent } from './formula-field.component';

@Component({
  imports: [FormulaFieldComponent],
  template: '<app-formula-field [latex]="latex()" (latexChange)="take($event)" />',
})
class FormulaPageComponent {
  /**
   * The starting value, which must appear in the field before anything is typed.
   */
  readonly latex = signal('x');
  readonly reported: string[] = [];

  protected take(latex: string): void {
    this.reported.push(latex);
    this.latex.set(latex);
  }
}

const field = () => document.querySelector<MathfieldElement>('math-field');

it('reports each edit once, and is not disturbed by its own value', async () => {
  // Loads the library up front, since the line below needs the global keyboard object to exist.
  await import('./math-field.library');
  // The test runs in a frame, where the keyboard's place cannot be chosen.
  Object.defineProperty(window.mathVirtualKeyboard, 'container', { value: null, writable: true });
  TestBed.configureTestingModule({ providers: [provideTranslateService()] });
  const fixture = TestBed.createComponent(FormulaPageComponent);
  const page = fixture.componentInstance;
  await expect.poll(() => field()?.value).toBe('x');

  const setValue = vi.spyOn(field() as MathfieldElement, 'setValue');
  field()?.focus();
  await expect.poll(() => document.activeElement).toBe(field());
  field()?.executeCommand('moveToMathfieldEnd');
  await userEvent.keyboard('+2');
  // Two keys give two reports. The first is only checked for containing 'x+', as the unfinished
  // sum may be written with something after it; the second must match exactly.
  await expect.poll(() => page.reported).toEqual([expect.stringContaining('x+'), 'x+2']);
  expect(field()?.value).toBe('x+2');
  // The page has sent both reports back by now; writing them into the field again could move the
  // cursor.
  expect(setValue).not.toHaveBeenCalled();

  page.latex.set('y');
  await expect.poll(() => field()?.value).toBe('y');
  // Still the two from typing: a value set from outside must not come back as an edit.
  expect(page.reported).toHaveLength(2);
});
