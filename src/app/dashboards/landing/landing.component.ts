import { Component, computed, inject } from '@angular/core';
import { AuthService } from '../../core/auth.service';
import { roleLabel } from '../../core/roles';

/** The home of a role, under the role's name. */
@Component({
  selector: 'app-landing',
  template: '<h1 class="h3">{{ title() }}</h1>',
})
export class LandingComponent {
  private readonly auth = inject(AuthService);
  protected readonly title = computed(() => roleLabel(this.auth.userRole()));
}
