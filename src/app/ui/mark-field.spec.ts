/*
 * Types each text into the mark field, leaves it, and checks the value handed on and the text that
 * remains.
 */
import { TestBed } from '@angular/core/testing';
import { MarkFieldComponent } from './mark-field.component';

it.each<[typed: string, mark: number | null, left: string]>([
  ['0/20', 0, '0'],
  ['0 sur 20', 0, '0'],
  ['12,5 / 20', 12.5, '12,5'],
  ['08', 8, '08'],
  ['8/10', null, ''],
  ['1a5', 15, '15'],
  ['abs', null, ''],
])('"%s" typed key by key is the mark %s', (typed, mark, left) => {
  const fixture = TestBed.createComponent(MarkFieldComponent);
  fixture.componentRef.setInput('value', null);
  fixture.detectChanges();
  const page = fixture.nativeElement as HTMLElement;
  const field = page.querySelector('input') as HTMLInputElement;
  for (const key of typed) {
    // Adds to what the component left standing: in "1a5" the "a" is already cut, so 5 follows 1.
    field.value += key;
    field.dispatchEvent(new Event('input'));
    fixture.detectChanges();
  }
  expect(fixture.componentInstance.value()).toBe(mark);
  // Leaving cuts "12,5 / 20" to "12,5"; "8/10" reads as null and empties the field.
  field.dispatchEvent(new Event('blur'));
  fixture.detectChanges();
  expect(field.value).toBe(left);
});
