/*
 * Turns the signed-in user and their role into the texts of the profile page. The computed signals
 * follow AuthService, so a change of user reaches the fields without further calls. `show` records
 * which dialog is wanted and then opens it.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { AuthService } from '../../core/auth.service';
import { roleLabel } from '../../core/roles';
import { routes } from '../../core/route-names';
import { DialogComponent } from '../../ui/dialog.component';
import { PAGE } from '../../ui/page';
import { TrailStep } from '../../ui/page-header.component';
import { PasswordInputComponent } from './password-input.component';

/** Who is signed in, and the ways to change it. */
@Component({
  selector: 'app-profile',
  imports: [PAGE, PasswordInputComponent],
  templateUrl: './profile.component.html',
})
export default class ProfileComponent {
  private readonly auth = inject(AuthService);

  protected readonly routes = routes;
  /**
   * The last step has no link, as it is the page itself.
   */
  protected readonly trail: readonly TrailStep[] = [
    { text: 'Tableau de bord', link: routes.adminDashboard },
    { text: 'Profil' },
  ];
  protected readonly addressFields = [
    'Address',
    'Country',
    'State/Province',
    'City',
    'Postal Code',
  ];
  protected readonly passwordFields = ['Current Password', 'New Password', 'Confirm Password'];

  protected readonly user = this.auth.user;
  protected readonly isFounder = computed(() => this.auth.userRole() === 'founder');
  protected readonly roleDisplay = computed(() => roleLabel(this.auth.userRole()));
  /**
   * A missing name and one made of spaces both become an empty string, so one test below is enough
   * to hide the field.
   */
  protected readonly vadovoName = computed(() => this.user()?.vadovo_name?.trim() ?? '');

  /**
   * Only the school sets `hidden`; for the others it is undefined, so they stay even when their
   * text is missing. Without a school name, three fields are left.
   */
  protected readonly fields = computed(() =>
    [
      { id: 'name', label: 'Nom affiché', text: this.user()?.name },
      { id: 'email', label: 'Adresse e-mail', text: this.user()?.email },
      { id: 'role', label: 'Rôle', text: this.roleDisplay() },
      { id: 'school', label: 'Établissement', text: this.vadovoName(), hidden: !this.vadovoName() },
    ].filter((field) => !field.hidden),
  );

  /** The fields of the two dialogs are made anew each time: they keep nothing. */
  protected readonly openDialog = signal<'address' | 'password' | null>(null);

  protected show(name: 'address' | 'password', dialog: DialogComponent): void {
    // The choice is set before opening, so whatever depends on it already knows which dialog is
    // meant.
    this.openDialog.set(name);
    dialog.open();
  }
}
