/*
 * Runs in a real browser, since focus, `inert` and what is shown decide every step. Each test
 * opens the same page, gives the focus to something, then takes it away through a signal or a
 * navigation and waits for where it lands. The link stands outside `main`, so it is beyond what
 * the directive remembers.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { page } from 'vitest/browser';
import { KeepsPlaceDirective } from './keeps-place.directive';

@Component({
  selector: 'app-page',
  imports: [KeepsPlaceDirective],
  template: `
    <a href="#menu">Menu</a>
    <main appKeepsPlace>
      <button type="button" (click)="isAdding.set(true)">Add</button>
      @if (isAdding()) {
        <form [inert]="isSending()">
          <input aria-label="Name" />
          <button type="button" [disabled]="isSending()">Save</button>
        </form>
      }
      <ul>
        @for (row of rows(); track row) {
          <li [inert]="leaving() === row">
            <button type="button">Edit {{ row }}</button>
            <button type="button">Delete {{ row }}</button>
          </li>
        }
      </ul>
    </main>
  `,
})
class PageComponent {
  readonly isAdding = signal(false);
  readonly isSending = signal(false);
  readonly leaving = signal('');
  readonly rows = signal(['Awa', 'Bah', 'Cissé']);
}

const button = (name: string) => page.getByRole('button', { name });

async function open() {
  // Any address leads somewhere, so navigations succeed; the page itself is created by hand and
  // stays the same throughout.
  TestBed.configureTestingModule({
    providers: [provideRouter([{ path: '**', component: PageComponent }])],
  });
  const fixture = TestBed.createComponent(PageComponent);
  await fixture.whenStable();
  return fixture.componentInstance;
}

it('goes on in the next row when one goes, and at last where the person was before', async () => {
  const screen = await open();
  await button('Add').click();
  await button('Delete Bah').click();
  // Only the row is inert, not its list, so it counts as gone. The search starts at its index 1,
  // cannot focus Bah, and goes on to Cissé at the same stop, the second button.
  screen.leaving.set('Bah');
  await expect.element(button('Delete Cissé')).toHaveFocus();
  // Cissé stood at index 2, where nothing is left, so the search runs backwards: Bah is still
  // inert, then comes Awa.
  screen.rows.set(['Awa', 'Bah']);
  await expect.element(button('Delete Awa')).toHaveFocus();
  // The list is empty for each remembered row, which leaves the button pressed before them.
  screen.rows.set([]);
  await expect.element(button('Add')).toHaveFocus();
});

it('waits for an answer, and returns from a form that closes to what opened it', async () => {
  const screen = await open();
  await button('Edit Bah').click();
  screen.isAdding.set(true);
  await button('Save').click();
  screen.isSending.set(true);
  // Save is disabled but still shown, so the directive waits instead of moving to an earlier
  // place.
  await expect.poll(() => document.activeElement).toBe(document.body);
  screen.isSending.set(false);
  await expect.element(button('Save')).toHaveFocus();
  // Save stood in no row, so nothing can follow it and the place before it is taken.
  screen.isAdding.set(false);
  await expect.element(button('Edit Bah')).toHaveFocus();
});

it('leaves alone who has pressed beside everything, and follows a link to its page', async () => {
  const screen = await open();
  await button('Edit Awa').click();
  // The button is still shown and enabled when it loses the focus, which counts as leaving on
  // purpose.
  (document.activeElement as HTMLElement).blur();
  screen.rows.set(['Awa']);
  // The focus is on the body already, so a poll would pass at once; the pause gives a wrong return
  // time to happen.
  await new Promise((drawn) => setTimeout(drawn, 50));
  expect(document.activeElement).toBe(document.body);

  const router = TestBed.inject(Router);
  const link = page.getByRole('link', { name: 'Menu' });
  link.element().focus();
  // The first navigation is the page's own opening and moves no focus; the second does.
  await router.navigateByUrl('/first');
  await expect.element(link).toHaveFocus();
  await router.navigateByUrl('/second');
  await expect.element(page.getByRole('main')).toHaveFocus();
});
