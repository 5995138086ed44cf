import { Component, DestroyRef, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import { isOutcomeUnknown } from '../../core/offline/single-write.service';
import { routes } from '../../core/route-names';
import { NoticeComponent } from '../../ui/notice.component';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { withReason } from '../../ui/server-words';
import { ParentFormComponent } from '../parent-form/parent-form.component';
import { ParentBody } from '../parent.model';
import { ParentsApiService } from '../parents-api.service';

/** Creates a parent account for the school. */
@Component({
  selector: 'app-add-parent',
  imports: [NoticeComponent, PageHeaderComponent, ParentFormComponent],
  template: `
    <app-page-header heading="Ajouter un parent" [trail]="trail" />
    <section class="card">
      <div class="card-header"><h2 class="h5 mb-0">Nouveau compte parent</h2></div>
      <div class="card-body">
        <app-notice reveal kind="danger" [text]="error()" />
        <p class="text-body-secondary">
          Un compte avec le rôle parent sera créé pour l’établissement actif. Réservé au fondateur
          ou à la comptabilité (selon les droits sur le serveur).
        </p>
        <app-parent-form [saving]="saving()" (submitted)="submit($event)" />
      </div>
    </section>
  `,
})
export class AddParentComponent {
  private readonly api = inject(ParentsApiService);
  private readonly router = inject(Router);
  private readonly translate = inject(TranslateService);
  private readonly destroyRef = inject(DestroyRef);

  protected readonly trail = [
    { text: 'Tableau de bord', link: routes.adminDashboard },
    { text: 'Parents', link: routes.parentList },
    { text: 'Ajout' },
  ];
  protected readonly saving = signal(false);
  protected readonly error = signal<string | null>(null);

  protected submit(body: ParentBody): void {
    this.saving.set(true);
    this.error.set(null);
    this.api.create(body).subscribe({
      next: (parent) => {
        if (!parent || this.destroyRef.destroyed) return this.saving.set(false);
        // Pressed again before the parent's page has come, the button would refuse the used e-mail.
        void this.router
          .navigate([routes.parentDetails], { queryParams: { id: parent.id } })
          .finally(() => this.saving.set(false));
      },
      error: (error: unknown) => {
        this.saving.set(false);
        this.error.set(
          isOutcomeUnknown(error)
            ? (this.translate.instant('common.errors.outcomeUnknown') as string)
            : withReason(
                'Création impossible. Vérifiez les données ou votre droit d’ajouter un parent.',
                error,
              ),
        );
      },
    });
  }
}
