/*
 * Edits the fields of a parent account and emits the body to send; the host does the sending.
 * Whether `parent` is null decides between creating and changing: it picks the button's text,
 * whether a password is required, and whether the full body or a correction against the known
 * values goes out.
 */
import { Component, computed, input, linkedSignal, output } from '@angular/core';
import { correctionOf } from '../../core/correction';
import { routes } from '../../core/route-names';
import { recordForm } from '../../ui/record-form';
import { Parent, ParentBody } from '../parent.model';
import { PAGE } from '../../ui/page';

/** The fields of a parent account. A known parent's password changes only when one is typed. */
@Component({
  selector: 'app-parent-form',
  imports: [PAGE],
  templateUrl: './parent-form.component.html',
})
export class ParentFormComponent {
  readonly parent = input<Parent | null>(null);
  /** Sent, and nothing typed since. */
  readonly settled = input(false);
  readonly saving = input(false);
  readonly typed = output();
  readonly submitted = output<ParentBody>();

  protected readonly routes = routes;
  protected readonly name = recordForm(this.parent, (parent) => parent?.name ?? '');
  protected readonly phone = recordForm(this.parent, (parent) => parent?.phone ?? '');
  protected readonly email = recordForm(this.parent, (parent) => parent?.email ?? '');
  protected readonly password = recordForm(this.parent, () => '');
  protected readonly passwordConfirmation = recordForm(this.parent, () => '');
  /**
   * Falls back to false whenever the password changes, so the complaint disappears as soon as
   * typing starts.
   */
  protected readonly isPasswordMissing = linkedSignal({
    source: this.password,
    computation: () => false,
  });
  protected readonly buttonText = computed(() => {
    if (this.parent()) return this.saving() ? 'Enregistrement…' : 'Enregistrer';
    return this.saving() ? 'Création…' : 'Créer le parent';
  });

  protected submit(): void {
    const phone = this.phone().trim();
    const isNew = !this.parent();
    // Only a new account needs a password; for a known one, empty means unchanged.
    this.isPasswordMissing.set(isNew && !this.password());
    if (this.isPasswordMissing()) return;
    // A new parent without a phone gets no `phone` key, while a known one gets '' so that a number
    // can be removed. Names and e-mails are trimmed, but passwords go as typed, since spaces may
    // belong to them.
    const body: ParentBody = {
      name: this.name().trim(),
      email: this.email().trim(),
      ...((phone || !isNew) && { phone }),
      ...((this.password() || isNew) && {
        password: this.password(),
        password_confirmation: this.passwordConfirmation(),
      }),
    };
    // Holds no password, as there is no stored one to compare with.
    const known = {
      name: this.name.known(),
      email: this.email.known(),
      phone: this.phone.known(),
    };
    this.submitted.emit(isNew ? body : correctionOf(body, known, null));
  }
}
