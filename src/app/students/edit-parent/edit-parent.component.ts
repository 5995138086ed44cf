import { Component, computed, DestroyRef, inject, signal } from '@angular/core';
import { rxResource, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { finalize } from 'rxjs';
import { routes } from '../../core/route-names';
import { Notice, NoticeComponent } from '../../ui/notice.component';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { accepted } from '../../ui/write-outcome';
import { ParentFormComponent } from '../parent-form/parent-form.component';
import { ParentBody } from '../parent.model';
import { ParentsApiService } from '../parents-api.service';
import { recordId } from '../../ui/record-id';

/** Changes a parent's name, e-mail, phone and, when one is typed, password. */
@Component({
  selector: 'app-edit-parent',
  imports: [NoticeComponent, PageHeaderComponent, ParentFormComponent],
  template: `
    <app-page-header heading="Modifier un parent" [trail]="trail" />
    <app-notice kind="danger" [text]="loadError()" />
    @if (read.isLoading()) {
      <div class="card"><div class="card-body" role="status">Chargement…</div></div>
    } @else if (parent(); as parent) {
      <section class="card">
        <div class="card-header"><h2 class="h5 mb-0">Compte</h2></div>
        <div class="card-body">
          <app-notice reveal [notice]="outcome()" />
          <app-parent-form
            [parent]="parent"
            [saving]="saving()"
            [settled]="outcome()?.kind === 'warning'"
            (typed)="outcome.set(null)"
            (submitted)="save(parent.id, $event)"
          />
        </div>
      </section>
    }
  `,
})
export class EditParentComponent {
  private readonly api = inject(ParentsApiService);
  private readonly router = inject(Router);
  private readonly destroyRef = inject(DestroyRef);
  private readonly query = toSignal(inject(ActivatedRoute).queryParamMap, { requireSync: true });

  protected readonly trail = [
    { text: 'Tableau de bord', link: routes.adminDashboard },
    { text: 'Parents', link: routes.parentList },
    { text: 'Modification' },
  ];
  private readonly parentId = computed(() => recordId(this.query().get('id')) ?? undefined);
  protected readonly read = rxResource({
    params: this.parentId,
    stream: ({ params: id }) => this.api.get(id),
  });
  protected readonly parent = computed(() => (this.read.hasValue() ? this.read.value() : null));
  protected readonly loadError = computed(() => {
    if (!this.parentId()) return 'Identifiant de parent manquant ou invalide.';
    return this.read.error() ? 'Impossible de charger ce parent.' : null;
  });
  protected readonly saving = signal(false);
  protected readonly outcome = signal<Notice | null>(null);

  protected save(id: number, body: ParentBody): void {
    this.saving.set(true);
    this.outcome.set(null);
    this.api
      .update(id, body)
      .pipe(finalize(() => this.saving.set(false)))
      .subscribe({
        next: (reply) => {
          const outcome = accepted(reply, '');
          if (outcome.state === 'kept') this.outcome.set(outcome);
          else if (reply.data && !this.destroyRef.destroyed)
            void this.router.navigate([routes.parentDetails], {
              queryParams: { id: reply.data.id },
            });
        },
        error: () =>
          this.outcome.set({
            kind: 'danger',
            text: 'Enregistrement impossible. Vérifiez les champs ou votre droit de modification.',
          }),
      });
  }
}
