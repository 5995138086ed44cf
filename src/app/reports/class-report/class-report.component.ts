/*
 * Shows the classes as a report and, after a press on a row's button, the pupils of that class in
 * a dialog. The pupils come from a second request that covers every class within the filters.
 * Reading the classes stores the filters in `asked`, and `pupils` follows that signal. Pressing a
 * row sets `shown`, from which the title and the pupils of the dialog are computed, so opening a
 * class needs no request of its own.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { defer, tap } from 'rxjs';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { vadovoClassLabel } from '../../school-data/academic.model';
import { DialogComponent } from '../../ui/dialog.component';
import { inPortions } from '../../ui/in-portions';
import { toggled } from '../../ui/kept-choice';
import { PAGE } from '../../ui/page';
import { refusalMessage } from '../../ui/write-outcome';
import { ALL_CLASSES, Report } from '../report';
import { pupilPage, ReportColumn, STATUS_BADGE } from '../report-column';
import { ReportCellComponent } from '../report-page/report-cell.component';
import { ReportPageComponent } from '../report-page/report-page.component';
import { ClassReportRow, ClassReportStudentRow, ReportFilters } from '../report.model';
import { ReportService } from '../report.service';

/**
 * `class` is a reserved word and can't be a variable, hence the new name; the section goes in as
 * `code`.
 */
const nameOf = ({ class: name, section }: ClassReportRow) =>
  vadovoClassLabel({ name, code: section });

/**
 * The first value that isn't null or undefined identifies the pupil: without an account, admission
 * number 'A12' is the id.
 */
const idOf = ({ student_user_id, admissionNo, name }: ClassReportStudentRow) =>
  student_user_id ?? admissionNo ?? name;

/** The classes with their number of pupils and, in a window, the pupils themselves. */
@Component({
  selector: 'app-class-report',
  imports: [PAGE, ReportCellComponent, ReportPageComponent],
  templateUrl: './class-report.component.html',
})
export default class ClassReportComponent {
  private readonly reportService = inject(ReportService);
  /**
   * A required view query throws when it is read before the view exists. It is read in `open`
   * alone, which follows a press.
   */
  private readonly details = viewChild.required(DialogComponent);

  protected readonly report = new Report<ClassReportRow>({
    address: routes.classReport,
    title: 'classReport',
    name: 'Class Report',
    heading: 'Class Report List',
    texts: { filterBy: 'Filter', reset: 'Reset', apply: 'Apply' },
    // `defer` runs its body when the list subscribes. The body uses `asked` and `pupils`, which
    // are set after `report`, so it must not run while this field is being built.
    read: (filters) =>
      defer(() => {
        const before = this.asked();
        this.asked.set(filters);
        // `asked` keeps its old object when the new filters are equal, so the same reference means
        // that `pupils` has seen no change and must be told to read again. Reading class '3' twice
        // sets the signal the first time and calls `renew` the second.
        if (this.asked() === before) this.pupils.renew();
        return this.reportService.getClassReport(filters);
      }),
    failure: 'Erreur lors du chargement du rapport des classes:',
    sends: ['vadovo_class_id', 'search'],
    search: 'trimmed',
    afterChange: 'firstPage',
    dates: true,
    panel: [
      { kind: 'class', label: 'Classe', placeholder: ALL_CLASSES },
      { kind: 'choice', label: 'Section' },
      { kind: 'choice', label: 'No Of Students' },
    ],
    rowName: nameOf,
    columns: [
      { heading: 'ID', field: 'id' },
      { heading: 'Class', field: 'class' },
      { heading: 'Section', field: 'section' },
      { heading: 'No of Students', field: 'noOfStudents' },
      { heading: 'Action', text: () => 'View Details', press: (row) => this.open(row) },
    ],
    serial: 'sNo',
  });

  /** The pupils are asked for with the classes, and fail by themselves. */
  private readonly asked = signal<ReportFilters | null>(null, {
    // Each read brings a new object, which would count as a change by reference. The JSON can be
    // compared because the keys come in the fixed order of `sends`.
    equal: (a, b) => JSON.stringify(a) === JSON.stringify(b),
  });
  protected readonly pupils = latestRead(
    () =>
      this.reportService.getClassReportStudents(this.asked() ?? {}).pipe(
        tap({
          // `tap` logs the error and lets it pass, so it still reaches `pupils` and, through it,
          // `refusal`.
          error: (error: unknown) =>
            console.error('Erreur lors du chargement du détail des classes:', error),
        }),
      ),
    { about: this.asked },
  );
  protected readonly refusal = computed(() => refusalMessage(this.pupils.error(), ''));

  protected readonly shown = signal<ClassReportRow | null>(null);
  protected readonly heading = computed(() => {
    const row = this.shown();
    return row ? nameOf(row) : '';
  });
  /**
   * Class and section must both be equal, and a section of null matches null alone. While no class
   * is shown, `row?.class` is undefined and no pupil matches.
   */
  private readonly detailData = computed(() => {
    const row = this.shown();
    return (this.pupils.value() ?? []).filter(
      (pupil) => pupil.class === row?.class && pupil.section === row.section,
    );
  });
  protected readonly portions = inPortions(this.detailData, this.shown);

  /**
   * Holds ids, not rows, so a tick survives a new read of the pupils and a change of the shown
   * class.
   */
  private readonly ticked = signal<ReadonlySet<unknown>>(new Set());
  /** The box over the pupils is the one over the classes; each pupil has their own. */
  protected readonly ticks = {
    initChecked: this.report.list.initChecked,
    selectAll: () => this.report.list.selectAll(),
    isTicked: (pupil: ClassReportStudentRow) => this.ticked().has(idOf(pupil)),
    tick: (pupil: ClassReportStudentRow) =>
      this.ticked.update((ticked) => toggled(ticked, idOf(pupil))),
  };

  protected readonly columns: readonly ReportColumn<ClassReportStudentRow>[] = [
    { heading: 'Admission No', field: 'admissionNo' },
    { heading: 'Roll No', field: 'rollNo' },
    { heading: 'Name', field: 'name', person: { picture: 'img', link: pupilPage } },
    { heading: 'Class', field: 'class' },
    { heading: 'Section', field: 'section' },
    { heading: 'Gender', field: 'gender' },
    { heading: 'Parent Name', field: 'parent', person: { picture: 'parentimg' } },
    { heading: 'Date of Join', field: 'dateOfJoin' },
    { heading: 'Status', field: 'status', badge: STATUS_BADGE },
  ];

  /**
   * The row is set first, so that the title and the pupils belong to it by the time the dialog
   * opens.
   */
  private open(row: ClassReportRow): void {
    this.shown.set(row);
    this.details().open();
  }
}
