/*
 * Shows the pupils as cards, narrowed by class and by search. Both filters are signals over a
 * single read of all pupils, so changing one filters what is already there without asking the
 * server again. The filtered list then goes through `inPortions` before it is drawn. The small
 * methods at the end give each card its text, with something to show when a value is missing.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { AuthService } from '../../core/auth.service';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { inPortions } from '../../ui/in-portions';
import { filterRows } from '../../ui/list-rows';
import { PAGE } from '../../ui/page';
import { ClassFilterComponent } from '../class-filter.component';
import { VadovoYearContextService } from '../../school-data/vadovo-year-context.service';
import { PhotoComponent } from '../../ui/photo.component';
import {
  Student,
  studentClassIds,
  studentClassName,
  resolveStudentDisplayName,
  studentPicture,
} from '../student.model';
import { StudentsFacadeService } from '../students-facade.service';

/** The school's pupils as cards, and the way to admit or import more. */
@Component({
  selector: 'app-student-grid',
  imports: [PAGE, ClassFilterComponent, PhotoComponent],
  templateUrl: './student-grid.component.html',
  styles: `
    /* Cards out of view are neither laid out nor painted. */
    .student {
      content-visibility: auto;
      contain-intrinsic-size: auto 320px;
    }
  `,
})
export default class StudentGridComponent {
  private readonly facade = inject(StudentsFacadeService);
  private readonly auth = inject(AuthService);

  protected readonly routes = routes;
  protected readonly trail = [
    { key: 'peoples.breadcrumb.dashboard', link: routes.adminDashboard },
    { key: 'peoples.breadcrumb.peoples' },
    { key: 'peoples.students.breadcrumb.grid' },
  ];
  /**
   * A role not known yet becomes an empty word, which matches neither entry, so the right is
   * withheld until the role is there.
   */
  protected readonly canAddStudents = computed(() =>
    ['super_admin', 'founder'].includes(this.auth.userRole() ?? ''),
  );
  /**
   * The same signal under a second name: changing who may add pupils changes who may import them.
   */
  protected readonly canImportStudents = this.canAddStudents;

  /**
   * Null means all classes, so it must stay distinct from any id.
   */
  protected readonly classId = signal<number | null>(null);
  protected readonly search = signal('');
  protected readonly read = latestRead(() => this.facade.readStudents());
  protected readonly error = this.facade.error;
  /**
   * The class is tested first, against all the classes `studentClassIds` gives for a pupil, and
   * the search runs on what is left. Before the read has a value the list is empty, not undefined.
   */
  protected readonly filteredStudents = computed(() => {
    const classId = this.classId();
    const students = (this.read.value() ?? []).filter(
      (student) => classId === null || studentClassIds(student).includes(classId),
    );
    // The class goes in as the text shown on the card, year included, so the search sees what the
    // reader sees.
    return filterRows(students, this.search(), (student) => [
      resolveStudentDisplayName(student),
      student.student_profile?.matricule,
      student.email,
      this.studentClass(student),
    ]);
  });

  protected readonly shown = inPortions(this.filteredStudents, () => [
    this.classId(),
    this.search(),
  ]);

  protected readonly nameOf = resolveStudentDisplayName;
  protected readonly studentPicture = studentPicture;

  /**
   * Without a matricule the card shows one built from the id: pupil 42 gets `AD42`.
   */
  protected studentMatricule(student: Student): string {
    return student.student_profile?.matricule || `AD${student.id}`;
  }

  private readonly years = inject(VadovoYearContextService);

  /**
   * The year comes from the first enrollment in the list. Its text is joined on without a space,
   * so any separator has to come from `afterClass`; without a class name the dash still precedes
   * it.
   */
  protected studentClass(student: Student): string {
    const year = this.years.afterClass(student.enrollments?.[0]?.vadovo_year_id);
    return `${studentClassName(student) || '-'}${year}`;
  }

  /**
   * Only the first letter is raised: `male` becomes `Male`. The dash for an unknown gender has no
   * capital and passes unchanged.
   */
  protected studentGender(student: Student): string {
    const gender = student.student_profile?.gender || '-';
    return gender.charAt(0).toUpperCase() + gender.slice(1);
  }
}
