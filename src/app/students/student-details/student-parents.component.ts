/*
 * Lists the parents tied to a pupil and offers the remaining accounts for linking. The host passes
 * in all candidate accounts; this component reads the linked ones itself and subtracts them.
 * Linking and unlinking are left to `FamilyLinks`, provided here so that the instance, and the
 * writing service beside it, belong to this component alone.
 */
import { Component, computed, inject, input } from '@angular/core';
import { latestRead } from '../../core/latest-read';
import { ReadState } from '../../core/read-state';
import { routes } from '../../core/route-names';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { FamilyLinkFormComponent } from '../family-link-form.component';
import { byName, FamilyLinks } from '../family-links';
import { Parent, PARENT_RELATIONSHIP_OPTIONS, parentRelationshipI18nKey } from '../parent.model';
import { injectParentRights } from '../parent-rights';
import { ParentsApiService } from '../parents-api.service';
import { PAGE } from '../../ui/page';

const TEXTS = 'peoples.studentDetails';

/** The parent accounts of one pupil, and the form that links another. */
@Component({
  selector: 'app-student-parents',
  imports: [PAGE, FamilyLinkFormComponent],
  providers: [FamilyLinks, ScreenWriteService],
  templateUrl: './student-parents.component.html',
})
export class StudentParentsComponent {
  readonly studentId = input.required<number>();
  readonly studentName = input.required<string>();
  readonly accounts = input.required<readonly Parent[]>();
  readonly accountsRead = input.required<ReadState>();

  private readonly parentsApi = inject(ParentsApiService);
  protected readonly links = inject(FamilyLinks);
  protected readonly rights = injectParentRights();

  protected readonly routes = routes;
  protected readonly relationshipKey = parentRelationshipI18nKey;

  protected readonly read = latestRead(() => this.parentsApi.listByStudent(this.studentId()), {
    about: this.studentId,
  });
  private readonly student = computed(() => ({ id: this.studentId(), name: this.studentName() }));
  /**
   * No value yet counts as no linked parents, so the template and the filter below can rely on a
   * list.
   */
  protected readonly linkedParents = computed(() => this.read.value() ?? []);
  /**
   * Leaves out accounts already linked and those whose link to this pupil is still waiting. With
   * accounts 1, 2 and 3, where 2 is linked and 3 is waiting, only 1 can be chosen. `filter`
   * returns a new array, so the sort does not reorder the host's input.
   */
  protected readonly selectableParents = computed(() => {
    const linked = new Set(this.linkedParents().map((parent) => parent.id));
    return this.accounts()
      .filter(({ id }) => !linked.has(id) && !this.links.isAttachWaiting(id, this.studentId()))
      .sort(byName);
  });

  /**
   * The email stands beside the name to tell apart two parents who are called the same.
   */
  protected readonly parentChoices = computed(() =>
    this.selectableParents().map(({ id, name, email }) => ({ id, label: `${name} (${email})` })),
  );
  /**
   * The labels are translation keys, not finished words: `mother` becomes
   * `peoples.relationships.mother`. The list can therefore be built once and does not depend on
   * the language.
   */
  protected readonly relationships = PARENT_RELATIONSHIP_OPTIONS.map(({ value }) => ({
    value,
    label: parentRelationshipI18nKey(value),
  }));
  protected readonly linkTexts = {
    person: `${TEXTS}.parentLabel`,
    choose: `${TEXTS}.chooseParent`,
    relationship: `${TEXTS}.familyLink`,
    link: `${TEXTS}.link`,
  };

  protected link(
    { id, relationship }: { id: number; relationship: string },
    form: FamilyLinkFormComponent,
  ): void {
    const refused = `${TEXTS}.errors.linkFailed`;
    // Looks the id up again among the accounts still on offer, which also yields the full record
    // that `attach` takes. An account that has left the list since it was chosen ends the call
    // without a request or a message.
    const parent = this.selectableParents().find((one) => one.id === id);
    if (!parent) return;
    // Clearing the form is handed over as a callback and not done here, so what was chosen is not
    // wiped by the mere sending.
    this.links.attach({ parent, student: this.student() }, relationship, refused, () =>
      form.clear(),
    );
  }

  protected unlink(parent: Parent): void {
    this.links.detach(
      { parent, student: this.student() },
      parent.id,
      `${TEXTS}.errors.unlinkFailed`,
    );
  }
}
