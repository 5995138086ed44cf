/*
 * Shows pupils in a paged table that can be searched, sorted and narrowed to one class, and lets a
 * pupil be deleted. Pupils read through the facade pass through toRow into a PagedList, so filter
 * and search work on finished rows. The chosen class lives in a signal and the search text comes
 * from the address. After a recorded delete the loaded rows are edited in place.
 */
import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, NavigationSkipped, Router } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import { filter, map, merge } from 'rxjs';
import { called, showsLeaving } from '../../core/offline/request-marks';
import { routes } from '../../core/route-names';
import { VadovoYearContextService } from '../../school-data/vadovo-year-context.service';
import { ConfirmService } from '../../ui/confirm.service';
import { PAGE } from '../../ui/page';
import { PagedList } from '../../ui/paged-list';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { injectServerWords } from '../../ui/server-words';
import { ClassFilterComponent } from '../class-filter.component';
import { PhotoComponent } from '../../ui/photo.component';
import { StudentsApiService } from '../students-api.service';
import { StudentsFacadeService } from '../students-facade.service';
import { StudentListRow, toRow } from './student-list-row';
import { waitingAt } from '../../ui/waiting.component';

const COLUMNS = [
  { sort: 'AdmissionNo', key: 'peoples.studentsList.cols.matricule' },
  { sort: 'RollNo', key: 'peoples.studentsList.cols.number' },
  { sort: 'name', key: 'peoples.table.name' },
  { sort: 'class', key: 'peoples.studentsList.cols.class' },
  { sort: 'gender', key: 'peoples.studentsList.cols.gender' },
  { sort: 'status', key: 'peoples.studentsList.cols.status' },
  { sort: 'DateofJoin', key: 'peoples.studentsList.cols.enrollment' },
  { sort: 'DOB', key: 'peoples.studentsList.cols.birth' },
];

/** The school's pupils, page by page. The header's search lands here with its text. */
@Component({
  selector: 'app-students-list',
  imports: [PAGE, ClassFilterComponent, PhotoComponent],
  providers: [ScreenWriteService],
  templateUrl: './students-list.component.html',
})
export default class StudentsListComponent {
  private readonly facade = inject(StudentsFacadeService);
  private readonly studentsApi = inject(StudentsApiService);
  private readonly translate = inject(TranslateService);
  private readonly words = injectServerWords();
  protected readonly write = inject(ScreenWriteService);
  private readonly confirm = inject(ConfirmService);

  protected readonly years = inject(VadovoYearContextService);
  protected readonly routes = routes;
  protected readonly trail = [
    { key: 'peoples.breadcrumb.dashboard', link: routes.adminDashboard },
    { key: 'peoples.breadcrumb.peoples' },
    { key: 'peoples.studentsList.title' },
  ];
  protected readonly columns = COLUMNS;
  /**
   * Null means no class filter, so pupils without any class stay in the list too.
   */
  protected readonly classId = signal<number | null>(null);

  protected readonly waiting = waitingAt('/students');
  protected readonly list = new PagedList<StudentListRow>({
    read: () => this.facade.readStudents(showsLeaving).pipe(map((students) => students.map(toRow))),
    failureText: () => this.facade.error() ?? '',
    reads: 'once',
    // Compares with classIds, not with the one class name in the row: a pupil with classIds [5, 9]
    // is kept for class 9 although the column shows the name of class 5.
    where: (row) => {
      const classId = this.classId();
      return classId === null || row.classIds.includes(classId);
    },
    searchIn: (row) => [row.name, row.AdmissionNo, row.email, row.class],
    matches: 'paged',
    sorts: 'matches',
    steps: 2,
    marked: { active: 'name', direction: 'asc' },
  });

  constructor() {
    const route = inject(ActivatedRoute);
    // The header's search asked for once more leaves the address as it is.
    const repeated = inject(Router).events.pipe(filter((e) => e instanceof NavigationSkipped));
    // The parameter map emits its current value on subscribing, which applies the search on first
    // opening. A skipped navigation carries no parameters and does not make the map emit, so both
    // sources read the snapshot instead of their own value. Without a search parameter the text
    // becomes '', clearing an earlier search. takeUntilDestroyed without an argument needs an
    // injection context, so this has to stay in the constructor.
    merge(route.queryParamMap, repeated)
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.list.searchData(route.snapshot.queryParamMap.get('search') ?? ''));
  }

  /**
   * Nothing is sent unless the question is accepted. The row leaves the list only when the
   * callback gets a true isRecorded; otherwise the list stays as it was.
   */
  protected deleteStudent({ id, name }: StudentListRow): void {
    const question = this.translate.instant('peoples.studentsList.confirmDelete', { name });
    if (!this.confirm.ask(question)) return;
    const refused = this.words.reason('common.notDeleted');
    this.write.send(
      this.studentsApi.remove(id, called(name)),
      { refused },
      (isRecorded) =>
        isRecorded && this.list.change((rows) => rows.filter((row) => row.id !== id), 'firstPage'),
    );
  }
}
