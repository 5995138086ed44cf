/*
 * Sends the parent form to the server and, once a parent comes back, opens that parent's page.
 * `ScreenWriteService` is provided here and drives both the notice and the busy state, while
 * `isCreated` keeps the form in its saving state from the answer until the page changes.
 */
import { Component, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { routes } from '../../core/route-names';
import { NoticeComponent } from '../../ui/notice.component';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { withReason } from '../../ui/server-words';
import { ParentFormComponent } from '../parent-form/parent-form.component';
import { ParentBody } from '../parent.model';
import { ParentsApiService } from '../parents-api.service';

/** Creates a parent account for the school. */
@Component({
  selector: 'app-add-parent',
  imports: [NoticeComponent, PageHeaderComponent, ParentFormComponent],
  providers: [ScreenWriteService],
  template: `
    <app-page-header heading="Ajouter un parent" [trail]="trail" />
    <section class="card">
      <div class="card-header"><h2 class="h5 mb-0">Nouveau compte parent</h2></div>
      <div class="card-body">
        <app-notice reveal [notice]="write.outcome()" />
        <p class="text-body-secondary">
          Un compte avec le rôle parent sera créé pour l’établissement actif. Réservé au fondateur
          ou à la comptabilité (selon les droits sur le serveur).
        </p>
        <app-parent-form [saving]="write.busy() || isCreated()" (submitted)="submit($event)" />
      </div>
    </section>
  `,
})
export default class AddParentComponent {
  private readonly api = inject(ParentsApiService);
  private readonly router = inject(Router);
  protected readonly write = inject(ScreenWriteService);

  protected readonly trail = [
    { text: 'Tableau de bord', link: routes.adminDashboard },
    { text: 'Parents', link: routes.parentList },
    { text: 'Ajout' },
  ];
  /** Pressed again before the parent's page has come, the button would refuse the used e-mail. */
  protected readonly isCreated = signal(false);

  protected submit(body: ParentBody): void {
    // The general sentence is joined with the reason drawn from the error, so the notice can say
    // more than that creation failed.
    const refused = (error: unknown) =>
      withReason(
        'Création impossible. Vérifiez les données ou votre droit d’ajouter un parent.',
        error,
      );
    this.write.send(this.api.create(body), { refused }, (_, parent) => {
      // Without a parent there is no id to open, so the page stays and the form isn't held.
      if (!parent) return;
      // Set before navigating, because the write is no longer busy while the next page loads. It
      // is not set back, so a new account needs a fresh visit to this page.
      this.isCreated.set(true);
      void this.router.navigate([routes.parentDetails], { queryParams: { id: parent.id } });
    });
  }
}
