/*
 * Loads the parent whose id stands in the query string and hands the record to the shared parent
 * form. What the form submits goes through `ScreenWriteService`, whose `busy` and `outcome`
 * signals then steer the form and the notice above it. The service is provided by this component,
 * so its state belongs to this screen. A recorded change leads on to the parent's details.
 */
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { NoticeComponent } from '../../ui/notice.component';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { injectServerWords } from '../../ui/server-words';
import { ParentFormComponent } from '../parent-form/parent-form.component';
import { ParentBody } from '../parent.model';
import { ParentsApiService } from '../parents-api.service';
import { recordId } from '../../ui/record-id';

/** Changes a parent's name, e-mail, phone and, when one is typed, password. */
@Component({
  selector: 'app-edit-parent',
  imports: [NoticeComponent, PageHeaderComponent, ParentFormComponent],
  providers: [ScreenWriteService],
  template: `
    <app-page-header heading="Modifier un parent" [trail]="trail" />
    <app-notice kind="danger" [text]="loadError()" [unread]="read.hasFailed()" />
    @if (read.isAwaited()) {
      <div class="card"><div class="card-body" role="status">Chargement…</div></div>
    } @else if (read.value(); as parent) {
      <section class="card">
        <div class="card-header"><h2 class="h5 mb-0">Compte</h2></div>
        <div class="card-body">
          <app-notice reveal [notice]="write.outcome()" />
          <app-parent-form
            [parent]="parent"
            [saving]="write.busy()"
            [settled]="write.outcome()?.state === 'kept'"
            (typed)="write.outcome.set(null)"
            (submitted)="save(parent.id, $event)"
          />
        </div>
      </section>
    }
  `,
})
export default class EditParentComponent {
  private readonly api = inject(ParentsApiService);
  private readonly words = injectServerWords();
  protected readonly write = inject(ScreenWriteService);
  private readonly router = inject(Router);
  /**
   * The router's `queryParamMap` emits on subscription, which `requireSync` demands; the signal
   * therefore has a value from the start and its type lacks undefined.
   */
  private readonly query = toSignal(inject(ActivatedRoute).queryParamMap, { requireSync: true });

  protected readonly trail = [
    { text: 'Tableau de bord', link: routes.adminDashboard },
    { text: 'Parents', link: routes.parentList },
    { text: 'Modification' },
  ];
  /**
   * An id that `recordId` turns down becomes undefined, which is also what `loadError` tests for.
   */
  private readonly parentId = computed(() => recordId(this.query().get('id')) ?? undefined);
  /**
   * The cast holds only as long as the loader is not run while `about` is undefined.
   */
  protected readonly read = latestRead(() => this.api.get(this.parentId() as number), {
    about: this.parentId,
  });
  /**
   * The id is tested first: without one there is no parent whose loading could fail, and the text
   * names the real cause.
   */
  protected readonly loadError = computed(() => {
    if (!this.parentId()) return 'Identifiant de parent manquant ou invalide.';
    return this.read.hasFailed() ? 'Impossible de charger ce parent.' : null;
  });

  /**
   * The id comes from the loaded record in the template, not from the address, so the body goes to
   * the parent that was on show.
   */
  protected save(id: number, body: ParentBody): void {
    const refused = this.words.reason(
      'Enregistrement impossible. Vérifiez les champs ou votre droit de modification.',
    );
    // The page is left only when `recorded` is truthy. Otherwise the form stays, and the notice
    // shows the outcome until the form emits `typed`, which sets it back to null.
    this.write.send(this.api.update(id, body), { refused }, (recorded) => {
      if (recorded) void this.router.navigate([routes.parentDetails], { queryParams: { id } });
    });
  }
}
