/*
 * Shows the classes of a chosen year, narrowed by status and search text, and creates new ones.
 * The year goes out with the load, while status and search work on the rows that the facade
 * already holds. Creating runs in a fixed order: fill in the year, check what is missing, empty
 * the form into a request body, send it, then set the filters so that the new class shows.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { AuthService } from '../../core/auth.service';
import { isAdminLike } from '../../core/roles';
import { runningYear } from '../../school-data/academic.model';
import { inPortions } from '../../ui/in-portions';
import { filterRows } from '../../ui/list-rows';
import { PAGE } from '../../ui/page';
import { AcademicFacadeService } from '../../school-data/academic-facade.service';
import { ClassFieldsComponent } from '../class-form/class-fields.component';
import { ClassForm } from '../class-form/class-form';
import { CLASS_STATUSES, ClassStatus } from '../../school-data/class-rows.model';
import { ClassStatusComponent } from '../class-status/class-status.component';
import { FormPageHeaderComponent } from '../form-page-header/form-page-header.component';

@Component({
  selector: 'app-class-list',
  imports: [PAGE, ClassFieldsComponent, ClassStatusComponent, FormPageHeaderComponent],
  templateUrl: './class-list.component.html',
})
export default class ClassListComponent {
  protected readonly facade = inject(AcademicFacadeService);
  private readonly auth = inject(AuthService);

  protected readonly canCreate = computed(() => isAdminLike(this.auth.userRole()));
  protected readonly statuses = CLASS_STATUSES;

  /**
   * Null means that no year was chosen; the facade gets it as it is.
   */
  protected readonly yearId = signal<number | null>(null);
  protected readonly status = signal<ClassStatus>('Actif');
  protected readonly searchText = signal('');
  protected readonly rows = computed(() => {
    const rows = this.facade.classRows().filter((row) => row.status === this.status());
    return filterRows(rows, this.searchText(), (row) => [
      row.class,
      row.section,
      row.vadovoYear,
      row.id,
    ]);
  });

  protected readonly shown = inPortions(this.rows, this.searchText);

  protected readonly formOpen = signal(false);
  /** A new class goes into the year that the list shows, else into the running one. */
  protected readonly formYear = computed(() => {
    const years = this.facade.years();
    return years.find(({ id }) => id === this.yearId()) ?? runningYear(years);
  });
  protected readonly form = new ClassForm();

  constructor() {
    this.facade.yearRead.open();
    this.facade.levelRead.open();
    this.facade.classRead.open();
    this.refresh();
  }

  protected refresh(): void {
    this.facade.loadClasses(this.yearId());
  }

  protected chooseYear(id: number): void {
    this.yearId.set(id);
    this.refresh();
  }

  protected reset(): void {
    this.yearId.set(null);
    this.searchText.set('');
    this.status.set('Actif');
    this.refresh();
  }

  protected create(): void {
    const year = this.formYear();
    // Set at every attempt, because `take` empties it and the list's year may have changed since.
    // Without a known year it is null, and then `take` gives nothing.
    this.form.yearId.set(year?.id ?? null);
    // Has to come before `take`, which empties the form: a return here leaves what was typed in
    // place.
    if (this.facade.lacks(this.form.needed('academic.classList.form'))) return;
    const group = this.form.take();
    // Also stops a name made of blanks, which `needed` hands over untrimmed; `take` returns before
    // it clears anything.
    if (!group) return;
    this.facade.createClass(group);
    this.formOpen.set(false);
    // Else the list would hide the new class.
    this.searchText.set('');
    // A class put into a year that is not the current one counts as 'Inactif', so the filter moves
    // there with it.
    this.status.set(year?.is_current ? 'Actif' : 'Inactif');
  }
}
