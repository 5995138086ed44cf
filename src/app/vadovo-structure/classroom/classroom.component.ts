/*
 * Shows classes as rooms with seats, lets the user narrow the list and creates new classes. One
 * read, `rooms`, feeds everything: its rows become `allRows`, the filter signals cut these down to
 * `rows`, and `shown` hands them out in portions. The choices of the filters come from `allRows`,
 * not from `rows`, so picking one filter does not shrink the choices of the other. Creating goes
 * through the facade, whose year and level reads are opened when the component is made.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { catchError, combineLatest, map, Observable, of, switchMap } from 'rxjs';
import { latestRead } from '../../core/latest-read';
import { AcademicApiService } from '../../school-data/academic-api.service';
import { inPortions } from '../../ui/in-portions';
import { filterRows } from '../../ui/list-rows';
import { PAGE } from '../../ui/page';
import { AcademicFacadeService } from '../../school-data/academic-facade.service';
import { ClassFieldsComponent } from '../class-form/class-fields.component';
import { ClassForm } from '../class-form/class-form';
import { toClassRows } from '../../school-data/class-rows.model';
import { ClassStatusComponent } from '../class-status/class-status.component';
import { FormPageHeaderComponent } from '../form-page-header/form-page-header.component';
import { LevelFormComponent } from '../level-form/level-form.component';
import { VadovoYearFormComponent } from '../vadovo-year-form/vadovo-year-form.component';
import { toClassroomRow, toRoomOptions } from './classroom.model';

@Component({
  selector: 'app-classroom',
  imports: [
    PAGE,
    ClassFieldsComponent,
    ClassStatusComponent,
    FormPageHeaderComponent,
    LevelFormComponent,
    VadovoYearFormComponent,
  ],
  templateUrl: './classroom.component.html',
})
export default class ClassroomComponent {
  protected readonly facade = inject(AcademicFacadeService);
  private readonly academicApi = inject(AcademicApiService);
  private readonly translate = inject(TranslateService);

  protected readonly rooms = latestRead(() => this.loadRooms());
  protected readonly allRows = computed(() => this.rooms.value()?.rows ?? []);
  protected readonly roomOptions = computed(() => toRoomOptions(this.allRows()));
  /**
   * The set drops repeats and keeps the order of first appearance: rooms of 20, 35 and 20 seats
   * give [20, 35].
   */
  protected readonly capacities = computed(() => [
    ...new Set(this.allRows().map((row) => row.capacity)),
  ]);

  protected readonly searchText = signal('');
  protected readonly roomId = signal<number | null>(null);
  protected readonly capacity = signal<number | null>(null);
  /**
   * A filter that is null lets every room through, and a room must pass both filters before the
   * text search runs. The null checks are explicit because a plain truth test would treat the
   * number 0 as no filter.
   */
  protected readonly rows = computed(() => {
    const [id, capacity] = [this.roomId(), this.capacity()];
    const rows = this.allRows().filter(
      (row) => (id === null || row.id === id) && (capacity === null || row.capacity === capacity),
    );
    return filterRows(rows, this.searchText(), (row) => [
      row.roomNo,
      row.className,
      row.vadovoYear,
    ]);
  });

  protected readonly shown = inPortions(this.rows, this.searchText);

  protected readonly formOpen = signal(false);
  /** The list comes first: the form and its helpers are made when they are first asked for, and then kept. */
  protected readonly formIsMade = linkedSignal<boolean, boolean>({
    source: this.formOpen,
    // Once true, this stays true: closed at first gives false, opening gives true, and closing
    // again finds the earlier true in `before` and keeps it. `before` is undefined on the first
    // run, hence the optional access. Taking `formOpen` alone would drop the form on closing.
    computation: (isOpen, before) => isOpen || !!before?.value,
  });
  protected readonly yearFormOpen = signal(false);
  protected readonly levelFormOpen = signal(false);
  protected readonly form = new ClassForm();

  constructor() {
    this.facade.yearRead.open();
    this.facade.levelRead.open();
  }

  protected reset(): void {
    this.roomId.set(null);
    this.capacity.set(null);
    this.searchText.set('');
  }

  protected create(): void {
    // Needed fields are checked before the form is taken, and `take` may still give nothing; in
    // both cases no request is made and the form stays open.
    if (this.facade.lacks(this.form.needed('academic.classroom.form'))) return;
    const group = this.form.take();
    if (!group) return;
    this.facade.createClass(group);
    this.formOpen.set(false);
  }

  /** Rooms are shown without their pupils or years where only those could not be read, which is reported. */
  private loadRooms() {
    // Belongs to one call of `loadRooms`, so a reload starts without the failure of the read
    // before it. It is set before the empty list is emitted, so the `map` below already sees it.
    let failed = false;
    const orEmpty = <T>(request: Observable<T[]>) =>
      request.pipe(
        catchError(() => {
          failed = true;
          return of<T[]>([]);
        }),
      );
    // `combineLatest` gives nothing until each source has emitted, so a failed side request must
    // yield an empty list for the rooms to appear at all. Enrollments are asked for inside
    // `switchMap` because that request needs the classes, while the years load alongside. The
    // class request is not wrapped in `orEmpty`: without classes there are no rooms, so its error
    // fails the whole read.
    return combineLatest([
      this.academicApi
        .listVadovoClasses()
        .pipe(
          switchMap((classes) =>
            combineLatest([of(classes), orEmpty(this.academicApi.listEnrollmentsToCount(classes))]),
          ),
        ),
      orEmpty(this.academicApi.listVadovoYears()),
    ]).pipe(
      map(([[classes, enrollments], years]) => {
        const unknownYear = this.translate.instant('academic.facade.undefinedVadovoYear');
        const rows = toClassRows(classes, years, enrollments, unknownYear).map(toClassroomRow);
        return { rows, failed };
      }),
    );
  }
}
