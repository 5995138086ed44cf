import { Component, computed, inject, input, signal } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { FormsModule } from '@angular/forms';
import { RouterLink } from '@angular/router';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { routes } from '../../core/route-names';
import { NoticeComponent } from '../../ui/notice.component';
import { byName, FamilyLinks } from '../family-links';
import { Parent, PARENT_RELATIONSHIP_OPTIONS, parentRelationshipI18nKey } from '../parent.model';
import { ParentsApiService } from '../parents-api.service';
import { recordId } from '../../ui/record-id';

const TEXTS = 'peoples.studentDetails.errors.';

/** The parent accounts of one pupil, and the form that links another. */
@Component({
  selector: 'app-student-parents',
  imports: [FormsModule, NoticeComponent, RouterLink, TranslatePipe],
  providers: [FamilyLinks],
  templateUrl: './student-parents.component.html',
})
export class StudentParentsComponent {
  readonly studentId = input.required<number>();
  readonly accounts = input.required<readonly Parent[]>();
  readonly accountsLoading = input(false);

  private readonly parentsApi = inject(ParentsApiService);
  private readonly translate = inject(TranslateService);
  protected readonly links = inject(FamilyLinks);

  protected readonly routes = routes;
  protected readonly relationships = PARENT_RELATIONSHIP_OPTIONS;
  protected readonly relationshipKey = parentRelationshipI18nKey;
  protected readonly linkParentUserId = signal('');
  protected readonly linkRelationship = signal('');

  protected readonly read = rxResource({
    params: this.studentId,
    stream: ({ params: id }) => this.parentsApi.listByStudent(id),
  });
  protected readonly linkedParents = computed(() =>
    this.read.hasValue() ? this.read.value() : [],
  );
  protected readonly selectableParents = computed(() => {
    const linked = new Set(this.linkedParents().map((parent) => parent.id));
    return this.accounts()
      .filter(({ id }) => !linked.has(id) && !this.links.isKept('attach', id, this.studentId()))
      .sort(byName);
  });

  protected link(): void {
    const parentId = recordId(this.linkParentUserId());
    if (!parentId) {
      this.links.notice.set({ kind: 'warning', text: this.text('selectParent') });
      return;
    }
    this.links
      .attach(parentId, this.studentId(), this.linkRelationship(), this.text('linkFailed'))
      .subscribe(() => {
        this.linkParentUserId.set('');
        this.linkRelationship.set('');
        this.read.reload();
      });
  }

  protected unlink(parentId: number): void {
    this.links
      .detach(parentId, this.studentId(), parentId, this.text('unlinkFailed'))
      .subscribe(() => this.read.reload());
  }

  private text(key: string): string {
    return this.translate.instant(TEXTS + key);
  }
}
