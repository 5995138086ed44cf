/*
 * Draws a form of four boxes for a code, one character each, inside three looks of the same page
 * frame. Typing stores the character and moves the focus on; Backspace in an empty box moves it
 * back. Both ways meet in `moveFocus`, which finds the neighbour by the number at the end of its
 * id. These ids are fixed, so only one such form can stand on a page.
 */
import { Component, DOCUMENT, inject } from '@angular/core';
import { Router } from '@angular/router';
import { routes } from '../../core/route-names';
import { AuthLayoutComponent } from './auth-layout.component';

/**
 * The keys of `oneTimePassword`, so that the template can index it by the entries of `digits` with
 * types checked.
 */
type Digit = 'data1' | 'data2' | 'data3' | 'data4';

/** Verifies nothing: whatever the boxes hold, it leads to the dashboard. */
@Component({
  selector: 'app-code-form',
  template: `
    <form
      class="card login-card"
      autocomplete="off"
      (submit)="navigation(); $event.preventDefault()"
    >
      <h1 class="h3 mb-1">Login with your Email Address</h1>
      <p class="text-body-secondary">
        We sent a verification code to your email. Enter the code from the email in the field below
      </p>
      <div class="d-flex gap-3 mb-3">
        @for (digit of digits; track digit) {
          @let id = 'digit-' + ($index + 1);
          <input
            #box
            class="form-control fs-3 fw-bold text-center px-0"
            type="text"
            maxlength="1"
            [id]="id"
            [name]="id"
            [value]="oneTimePassword[digit]"
            [attr.aria-label]="'Character ' + ($index + 1)"
            (input)="oneTimePassword[digit] = box.value; ValueChanged(box.value, id)"
            (keydown.backspace)="tiggerBackspace(box.value, id, $event)"
          />
        }
      </div>
      <p class="text-center">
        <span class="badge badge-soft-danger">Otp will expire in 09:59</span>
      </p>
      <button class="btn btn-primary w-100" type="submit">Verify My Account</button>
    </form>
  `,
})
class CodeFormComponent {
  private readonly document = inject(DOCUMENT);
  private readonly router = inject(Router);

  /**
   * The order here is the order of the boxes. Their ids count from 1, so `data1` belongs to
   * `digit-1`.
   */
  protected readonly digits: readonly Digit[] = ['data1', 'data2', 'data3', 'data4'];
  protected readonly oneTimePassword = { data1: '', data2: '', data3: '', data4: '' };

  /**
   * The template stores the value first and then calls this. Deleting a character also raises
   * `input`, but with empty data, and then the focus stays.
   */
  protected ValueChanged(data: string, box: string): void {
    if (data) this.moveFocus(box, 1);
  }

  /** The key would also delete the character of the box that gets the focus. */
  protected tiggerBackspace(data: string, box: string, event: Event): void {
    // A filled box keeps the key's usual effect: the first Backspace empties it, and only the next
    // one moves back.
    if (data) return;
    event.preventDefault();
    this.moveFocus(box, -1);
  }

  protected navigation(): void {
    void this.router.navigateByUrl(routes.adminDashboard);
  }

  /** A box that holds a character is selected, so that the next one takes its place. */
  private moveFocus(from: string, step: 1 | -1): void {
    // From `digit-3` a step of -1 gives `digit-2`. Only the last character of the id is read, so
    // this holds for up to nine boxes.
    const next = this.document.getElementById(`digit-${Number(from.slice(-1)) + step}`);
    // Ends the row on both sides: `digit-0` and `digit-5` do not exist, the lookup gives null, and
    // the focus stays where it is.
    if (!(next instanceof HTMLInputElement)) return;
    next.focus();
    // With `maxlength="1"` a full box would refuse another character unless the old one is
    // selected.
    next.select();
  }
}

const imports = [AuthLayoutComponent, CodeFormComponent];

@Component({
  selector: 'app-two-step-verification',
  imports,
  template: ` <app-auth-layout photo="authentication-03"><app-code-form /></app-auth-layout> `,
})
export class TwoStepVerificationComponent {}

@Component({
  selector: 'app-two-step-verification-2',
  imports,
  template: ` <app-auth-layout drawing="authentication-06"><app-code-form /></app-auth-layout> `,
})
export class TwoStepVerification2Component {}

@Component({
  selector: 'app-two-step-verification-3',
  imports,
  template: '<app-auth-layout><app-code-form /></app-auth-layout>',
})
export class TwoStepVerification3Component {}
