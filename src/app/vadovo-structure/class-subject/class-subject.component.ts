/*
 * Lists the subjects with a search and adds, changes or removes them. `editing` decides what the
 * form is for: null means a new subject, a row means a correction of that row, and the field forms
 * take their starting values from it. `save` collects the fields through `bodyOf`, picks the
 * create or the update request and hands it to the `ScreenWriteService` that this component
 * provides for itself.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { correctionOf } from '../../core/correction';
import { latestRead } from '../../core/latest-read';
import { showsLeaving } from '../../core/offline/request-marks';
import { routes } from '../../core/route-names';
import { AcademicApiService } from '../../school-data/academic-api.service';
import { NewSubject, Subject } from '../../school-data/academic.model';
import { ConfirmService } from '../../ui/confirm.service';
import { FocusFirstDirective } from '../../ui/focus-first.directive';
import { filterRows } from '../../ui/list-rows';
import { changesAt, openedRow } from '../../ui/opened-row';
import { PAGE } from '../../ui/page';
import { RecordForm, recordForm } from '../../ui/record-form';
import { PedagogyApiService } from '../../school-data/pedagogy-api.service';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { injectServerWords } from '../../ui/server-words';
import { waitingAt, withAdded } from '../../ui/waiting.component';

@Component({
  selector: 'app-class-subject',
  imports: [PAGE, FocusFirstDirective],
  providers: [ScreenWriteService],
  templateUrl: './class-subject.component.html',
})
export default class ClassSubjectComponent {
  private readonly academicApi = inject(AcademicApiService);
  private readonly pedagogyApi = inject(PedagogyApiService);
  private readonly confirm = inject(ConfirmService);
  private readonly translate = inject(TranslateService);
  private readonly words = injectServerWords();
  protected readonly write = inject(ScreenWriteService);

  protected readonly routes = routes;
  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { key: 'academic.subject.title' },
  ];

  protected readonly waiting = waitingAt('/subjects');
  protected readonly subjects = latestRead(() => this.academicApi.listSubjects(showsLeaving));
  /**
   * The subjects as read plus the additions that still wait. Both the search and the opened row
   * build on this list.
   */
  private readonly all = withAdded('/subjects', this.subjects.value);
  protected readonly searchText = signal('');
  /**
   * Follows the list and the search text without a new request. The description is not searched.
   */
  protected readonly rows = computed(() => {
    return filterRows(this.all(), this.searchText(), ({ name, code, type }) => [name, code, type]);
  });

  protected readonly formOpen = signal(false);
  /**
   * Gets `all` and not `rows`, so a search that hides the subject being edited does not remove it
   * from the list behind the form.
   */
  protected readonly editing = openedRow<Subject>(this.subjects, this.all, changesAt('/subjects'));
  protected readonly name = recordForm(this.editing, (subject) => subject?.name ?? '');
  protected readonly code = recordForm(this.editing, (subject) => subject?.code ?? '');
  protected readonly type = recordForm(this.editing, (subject) => subject?.type ?? '');
  protected readonly description = recordForm(
    this.editing,
    (subject) => subject?.description ?? '',
  );
  /**
   * A new subject starts as active. `??` keeps a stored false, which `||` would turn into true.
   */
  protected readonly active = recordForm(this.editing, (subject) => subject?.is_active ?? true);

  /**
   * Sets `editing` for null too: otherwise a subject opened earlier would still be there, and
   * saving a new one would overwrite it.
   */
  protected open(subject: Subject | null): void {
    this.editing.open(subject);
    this.formOpen.set(true);
  }

  protected save(): void {
    const body = this.bodyOf((field) => field());
    // Looks at the trimmed name, so a name of blanks counts as missing. No other field is checked
    // here.
    if (this.write.lacks({ 'academic.subject.form.name': body.name })) return;
    const edited = this.editing();
    // Built by the same function as `body`, so both sides are trimmed and emptied alike. A known
    // code 'MAT' and a typed 'MAT ' both give 'MAT' and do not look like a change.
    const known = this.bodyOf((field) => field.known());
    const request = edited
      ? this.pedagogyApi.updateSubject(edited.id, correctionOf(body, known, edited))
      : this.academicApi.createSubject(body);
    this.write.send(
      request,
      { refused: this.words.reason('academic.subject.errors.saveFailed') },
      () => this.formOpen.set(false),
    );
  }

  protected remove(subject: Subject): void {
    // The subject itself is passed as the parameters, so the translated sentence can use its
    // fields, such as the name.
    const question = this.translate.instant('academic.subject.confirmDelete', subject);
    if (!this.confirm.ask(question)) return;
    const request = this.pedagogyApi.deleteSubject(subject.id);
    const refused = this.words.reason('academic.subject.errors.deleteFailed');
    this.write.send(request, { refused, called: subject.name });
  }

  /** An emptied code or type is cleared; a description is only ever replaced. */
  private bodyOf(valueOf: <F>(field: RecordForm<F>) => F): NewSubject {
    // When nothing is left after trimming, the spread below adds no key, so the body has no
    // `description` at all. ' Algebra ' goes out as 'Algebra'.
    const description = valueOf(this.description).trim();
    return {
      name: valueOf(this.name).trim(),
      code: valueOf(this.code).trim() || null,
      type: valueOf(this.type).trim() || null,
      is_active: valueOf(this.active),
      ...(description && { description }),
    };
  }
}
