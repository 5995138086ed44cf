import { Component, DestroyRef, inject } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { routes } from '../../core/route-names';
import { NoticeComponent } from '../../ui/notice.component';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { recordId } from '../../ui/record-id';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { TeachersService } from '../../school-data/teachers.service';
import { TeacherFormComponent } from '../teacher-form/teacher-form.component';
import { TypedTeacher, updateRequest } from '../teacher-form/teacher-form.model';
import { hrTrail } from '../teachers/hr-pages';

/** Corrects a teacher's account and HR record. */
@Component({
  selector: 'app-edit-teacher',
  imports: [NoticeComponent, PageHeaderComponent, TeacherFormComponent],
  providers: [ScreenWriteService],
  template: `
    <app-page-header heading="Modifier un enseignant" [trail]="trail" />
    <app-notice kind="danger" [text]="loadError()" />
    @if (read.isLoading()) {
      <div class="card"><div class="card-body" role="status">Chargement…</div></div>
    } @else if (read.hasValue()) {
      <section class="card">
        <div class="card-header"><h2 class="card-title">Compte et fiche RH</h2></div>
        <div class="card-body">
          <app-notice reveal [notice]="write.outcome()" />
          <app-teacher-form
            [teacher]="read.value()"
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
export class EditTeacherComponent {
  private readonly teachersApi = inject(TeachersService);
  private readonly router = inject(Router);
  private readonly destroyRef = inject(DestroyRef);
  protected readonly write = inject(ScreenWriteService);

  private readonly teacherId = recordId(inject(ActivatedRoute).snapshot.queryParamMap.get('id'));
  protected readonly read = rxResource({
    params: () => this.teacherId ?? undefined,
    stream: ({ params: id }) => this.teachersApi.get(id),
  });
  protected readonly trail = hrTrail('Modification');

  protected loadError(): string {
    if (this.teacherId === null) return 'Identifiant d’enseignant manquant ou invalide.';
    return this.read.error() ? 'Impossible de charger cet enseignant.' : '';
  }

  protected save(typed: TypedTeacher): void {
    if (this.teacherId === null) return;
    this.write.outcome.set(null);
    this.write.send(
      this.teachersApi.update(this.teacherId, updateRequest(typed)),
      {
        refused: 'Enregistrement impossible. Vérifiez les champs ou votre droit de modification.',
      },
      (_, { data }) => {
        if (data && !this.destroyRef.destroyed)
          void this.router.navigate([routes.teacherDetails], { queryParams: { id: data.id } });
      },
    );
  }
}
