/*
 * Shows a parent with the linked pupils and lets links be added or removed. Two reads follow the
 * id in the query: the parent, and the pupils to choose from. The choices are the second list less
 * those already linked in the first and those whose link is still unsent. Writes go through
 * `FamilyLinks`, which is provided here with its own `ScreenWriteService`, so the progress of one
 * page does not show on another.
 */
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { FamilyLinkFormComponent } from '../family-link-form.component';
import { byName, FamilyLinks } from '../family-links';
import {
  LinkedStudent,
  Parent,
  PARENT_RELATIONSHIP_OPTIONS,
  parentRelationshipI18nKey,
} from '../parent.model';
import { injectParentRights } from '../parent-rights';
import { ParentsApiService } from '../parents-api.service';
import { recordId } from '../../ui/record-id';
import { resolveStudentDisplayName, Student } from '../student.model';
import { StudentsApiService } from '../students-api.service';
import { PAGE } from '../../ui/page';

/** One parent account and the pupils tied to it. */
@Component({
  selector: 'app-parent-details',
  imports: [PAGE, FamilyLinkFormComponent],
  providers: [FamilyLinks, ScreenWriteService],
  templateUrl: './parent-details.component.html',
})
export default class ParentDetailsComponent {
  private readonly parentsApi = inject(ParentsApiService);
  private readonly studentsApi = inject(StudentsApiService);
  private readonly query = toSignal(inject(ActivatedRoute).queryParamMap, { requireSync: true });

  protected readonly links = inject(FamilyLinks);
  protected readonly rights = injectParentRights();
  protected readonly routes = routes;
  protected readonly trail = [
    { key: 'peoples.breadcrumb.dashboard', link: routes.adminDashboard },
    { key: 'peoples.parentsList.title', link: routes.parentList },
    { key: 'peoples.parentDetails.detail' },
  ];
  protected readonly relationshipOptions = PARENT_RELATIONSHIP_OPTIONS;
  protected readonly relationshipKey = parentRelationshipI18nKey;
  protected readonly nameOf = resolveStudentDisplayName;

  /**
   * Undefined when the address has no usable id; `error` then says so, and both reads depend on
   * this signal.
   */
  private readonly parentId = computed(() => recordId(this.query().get('id')) ?? undefined);
  protected readonly read = latestRead(() => this.parentsApi.get(this.parentId() as number), {
    about: this.parentId,
  });
  /**
   * Tied to the parent's id although the list itself does not depend on it.
   */
  protected readonly studentsForPicklist = latestRead(() => this.studentsApi.list(), {
    about: this.parentId,
  });
  /**
   * A failure of the pupils' list is not reported here; this text is about the parent alone.
   */
  protected readonly error = computed(() => {
    if (!this.parentId()) return 'Identifiant de parent manquant ou invalide.';
    return this.read.hasFailed() ? 'Impossible de charger ce parent.' : null;
  });

  protected readonly selectableStudents = computed(() => {
    // 0 merely fills the type when there is no id.
    const parentId = this.parentId() ?? 0;
    // `new Set(undefined)` is an empty set, so before the parent is read nobody is left out as
    // linked.
    const linked = new Set(this.read.value()?.students?.map((student) => student.id));
    // `filter` returns a new array, so `sort`, which works in place, leaves the list held by the
    // read in its order.
    return (this.studentsForPicklist.value() ?? [])
      .filter(({ id }) => !linked.has(id) && !this.links.isAttachWaiting(parentId, id))
      .sort(byName);
  });

  /**
   * The form needs only an id and a label, and it keeps the order sorted above.
   */
  protected readonly studentChoices = computed(() =>
    this.selectableStudents().map((student) => ({
      id: student.id,
      label: studentOptionLabel(student),
    })),
  );
  protected readonly linkTexts = {
    person: 'Élève',
    choose: '— Choisir un élève —',
    relationship: 'Lien familial',
    link: 'Lier',
  };

  /**
   * The form hands back a bare id, and the name needed for the request is found here. The search
   * runs over the pupils still selectable: one who has been linked since the choice was made is
   * not found, and nothing is sent.
   */
  protected attachStudent(
    { id, relationship }: { id: number; relationship: string },
    form: FamilyLinkFormComponent,
  ): void {
    const parent = this.read.value();
    const student = this.selectableStudents().find((one) => one.id === id);
    if (!parent || !student) return;
    const refused =
      'Impossible de créer le lien (élève inconnu, lien déjà existant ou droits insuffisants).';
    // The choice is emptied by the callback and not at once, so it is still there if the link is
    // refused.
    this.links.attach({ parent, student }, relationship, refused, () => form.clear());
  }

  /**
   * `FamilyLinks` wants a plain id and name, so the displayed name is worked out first and the
   * confirmation shows the same one as the page. The pupil's id is passed again as the row that is
   * leaving.
   */
  protected detachStudent(parent: Parent, student: LinkedStudent): void {
    const link = { parent, student: { id: student.id, name: this.nameOf(student) } };
    const refused = 'Impossible de retirer le lien.';
    this.links.detach(link, student.id, refused);
  }
}

/** The name comes first: whoever types it into the closed choice finds the child. */
function studentOptionLabel(student: Student): string {
  // A pupil displayed as "Awa Bah" with matricule GSF-0099 and id 4 reads "Awa Bah · GSF-0099 (id
  // 4)"; without a matricule, "Awa Bah (id 4)". The id tells namesakes apart.
  const matricule = student.student_profile?.matricule;
  return `${resolveStudentDisplayName(student)}${matricule ? ` · ${matricule}` : ''} (id ${student.id})`;
}
