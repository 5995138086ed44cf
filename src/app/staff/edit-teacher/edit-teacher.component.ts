/*
 * Loads the teacher named in the address, fills the form with the record, and sends back a
 * correction. The record as read is kept for the saving: it is turned into a request just like the
 * typed values, and the two are compared. After the write the teacher's details open.
 */
import { Component, inject } from '@angular/core';
import { ActivatedRoute, Router } from '@angular/router';
import { correctionOf } from '../../core/correction';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { NoticeComponent } from '../../ui/notice.component';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { recordId } from '../../ui/record-id';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { injectServerWords } from '../../ui/server-words';
import { TeachersService } from '../../school-data/teachers.service';
import { TeacherFormComponent } from '../teacher-form/teacher-form.component';
import { TypedTeacher, typedTeacher, updateRequest } from '../teacher-form/teacher-form.model';
import { hrTrail } from '../teachers/hr-pages';

/** Corrects a teacher's account and HR record. */
@Component({
  selector: 'app-edit-teacher',
  imports: [NoticeComponent, PageHeaderComponent, TeacherFormComponent],
  providers: [ScreenWriteService],
  template: `
    <app-page-header heading="Modifier un enseignant" [trail]="trail" />
    <app-notice kind="danger" [text]="loadError()" [unread]="read.hasFailed()" />
    @if (read.isAwaited()) {
      <div class="card"><div class="card-body" role="status">Chargement…</div></div>
    } @else if (read.value(); as teacher) {
      <section class="card">
        <div class="card-header"><h2 class="card-title">Compte et fiche RH</h2></div>
        <div class="card-body">
          <app-notice reveal [notice]="write.outcome()" />
          <app-teacher-form
            [teacher]="teacher"
            [saving]="write.busy()"
            [settled]="write.outcome()?.state === 'kept'"
            (typed)="write.outcome.set(null)"
            (submitted)="save($event)"
          />
        </div>
      </section>
    }
  `,
})
export default class EditTeacherComponent {
  private readonly teachersApi = inject(TeachersService);
  private readonly router = inject(Router);
  protected readonly write = inject(ScreenWriteService);
  private readonly words = injectServerWords();

  /**
   * The snapshot is taken once, when the component is created; a later change of the `id` in the
   * address is not followed by this field. Null stands for an id that is missing or not valid.
   */
  private readonly teacherId = recordId(inject(ActivatedRoute).snapshot.queryParamMap.get('id'));
  /**
   * The same read feeds the form and, in `save`, the comparison with what was typed.
   */
  protected readonly read = latestRead(() => this.teachersApi.get(this.teacherId as number), {
    about: () => this.teacherId,
  });
  protected readonly trail = hrTrail('Modification');

  protected loadError(): string {
    // This test comes before the one for a failed read, so that a bad address is not reported as a
    // loading problem. An empty text means that there is nothing to say.
    if (this.teacherId === null) return 'Identifiant d’enseignant manquant ou invalide.';
    return this.read.hasFailed() ? 'Impossible de charger cet enseignant.' : '';
  }

  protected save(typed: TypedTeacher): void {
    const known = this.read.value();
    // Without an id there is no record to address, and without the record as read there is nothing
    // to compare the typed values with.
    if (this.teacherId === null || !known) return;
    // Both sides pass through `updateRequest`, so they have the same form, and a field differs
    // only where its value does. Comparing the typed values directly with the record would mix two
    // shapes.
    this.write.send(
      this.teachersApi.update(
        this.teacherId,
        correctionOf(updateRequest(typed), updateRequest(typedTeacher(known)), known),
      ),
      {
        refused: this.words.reason(
          'Enregistrement impossible. Vérifiez les champs ou votre droit de modification.',
        ),
      },
      (_, { data }) => {
        // The id comes from the answer; an answer without data leaves the user on this page with
        // the outcome of the write.
        if (data)
          void this.router.navigate([routes.teacherDetails], { queryParams: { id: data.id } });
      },
    );
  }
}
