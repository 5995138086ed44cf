/*
 * Lists the courses that the reader may open and holds the form for a new one. The choice of year,
 * class and subject becomes a filter; the filter decides what is read, and the rows then pass
 * through the text search and are shown in portions. The same choice supplies the subjects that
 * the form offers. Once a course is created, or a row is opened, the router leads on to the course
 * itself.
 */
import { NgTemplateOutlet } from '@angular/common';
import { HttpErrorResponse } from '@angular/common/http';
import { Component, computed, effect, inject, linkedSignal, signal } from '@angular/core';
import { Router } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import { AuthService } from '../../core/auth.service';
import { latestRead } from '../../core/latest-read';
import { isTeaching } from '../../core/roles';
import { routes } from '../../core/route-names';
import { FocusFirstDirective } from '../../ui/focus-first.directive';
import { inPortions } from '../../ui/in-portions';
import { filterRows } from '../../ui/list-rows';
import { PAGE } from '../../ui/page';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { refusalMessage } from '../../ui/write-outcome';
import { AcademicFacadeService } from '../../school-data/academic-facade.service';
import { ClassChoiceService } from '../../school-data/class-choice.service';
import { Course, formatTeacherName } from '../course.model';
import { CoursesApiService } from '../courses-api.service';
import { SubjectChoiceComponent } from '../subject-choice.component';

const ERRORS = 'academic.courses.errors';

/** The way into each course, and where teachers and leaders create one. */
@Component({
  selector: 'app-course-list',
  imports: [PAGE, FocusFirstDirective, NgTemplateOutlet, SubjectChoiceComponent],
  providers: [ClassChoiceService, ScreenWriteService],
  templateUrl: './course-list.component.html',
})
export default class CourseListComponent {
  private readonly coursesApi = inject(CoursesApiService);
  private readonly auth = inject(AuthService);
  private readonly router = inject(Router);
  private readonly translate = inject(TranslateService);
  private readonly years = inject(AcademicFacadeService);
  protected readonly choice = inject(ClassChoiceService);
  protected readonly write = inject(ScreenWriteService);

  private readonly role = this.auth.userRole;
  protected readonly isStudent = computed(() => this.role() === 'student');
  protected readonly isVadovoLeader = computed(() =>
    ['vadovo_admin', 'founder'].includes(this.role() ?? ''),
  );
  protected readonly canManage = computed(() => isTeaching(this.role()));

  protected readonly searchText = computed(() =>
    this.isStudent() ? 'academic.courses.searchStudent' : 'academic.courses.search',
  );
  protected readonly openText = computed(() =>
    this.isStudent() ? 'academic.courses.read' : 'academic.courses.open',
  );
  protected readonly trail = computed(() => [
    {
      key: 'peoples.breadcrumb.dashboard',
      link: this.isStudent() ? routes.studentDashboard : routes.adminDashboard,
    },
    { key: 'academic.courses.title' },
  ]);

  /** Pupils are given their courses; the others see none before a school year is chosen. */
  private readonly filter = computed(
    () => {
      // A new object is built on each run. The comparison as JSON below treats two with the same
      // ids as equal, so what depends on the filter is not run again for nothing.
      const filter = {
        vadovoYearId: this.choice.yearId(),
        vadovoClassId: this.choice.classId(),
        classSubjectId: this.choice.subjectId(),
      };
      // An empty filter is still truthy, unlike null, so the read below has a subject for pupils
      // too.
      if (this.isStudent()) return {};
      return filter.vadovoYearId === null ? null : filter;
    },
    { equal: (a, b) => JSON.stringify(a) === JSON.stringify(b) },
  );
  protected readonly courses = latestRead(() => this.coursesApi.listCourses(this.filter() ?? {}), {
    // The reader is part of what the read is about, so the same filter under another account
    // counts as a different read.
    about: () => this.filter() && { ...this.filter(), reader: this.auth.owner() },
  });
  /**
   * The school years are waited for as well, except by pupils, whose filter needs no year.
   */
  protected readonly loading = computed(
    () => this.courses.isAwaited() || (!this.isStudent() && this.years.loading()),
  );
  protected readonly failure = computed(() =>
    this.courses.hasFailed() ? refusalMessage(this.courses.error(), '') : null,
  );
  /**
   * After a failure the list is empty, whatever value the read may still hold.
   */
  private readonly rows = computed(() =>
    this.courses.hasFailed() ? [] : (this.courses.value() ?? []),
  );
  protected readonly search = signal('');
  /**
   * Subject and class are optional in a course, hence the optional steps to their names.
   */
  protected readonly filteredRows = computed(() =>
    filterRows(this.rows(), this.search(), (course) => [
      course.title,
      course.class_subject?.subject?.name,
      course.vadovo_class?.name,
    ]),
  );
  /**
   * The filter and the search text together identify the list that is divided up.
   */
  protected readonly portions = inPortions(this.filteredRows, () => [this.filter(), this.search()]);
  protected readonly teacherName = formatTeacherName;

  protected readonly creatableClassSubjects = computed(() => {
    // Without a known user the id is undefined. The check below then refuses every line, even one
    // that has no teacher either.
    const ownId = this.auth.user()?.id;
    // Leaders may create for each subject of the chosen class, others for those they teach
    // themselves.
    return this.choice
      .subjects()
      .filter((line) => this.isVadovoLeader() || (ownId && line.teacher_user_id === ownId));
  });
  protected readonly creatableOptions = computed(() =>
    this.creatableClassSubjects().map(({ id, subject }) => ({
      value: id,
      label: subject?.name ?? '—',
    })),
  );

  protected readonly showForm = signal(false);
  /** Another class may be chosen while the form is open: only a subject that it offers counts. */
  protected readonly formClassSubjectId = linkedSignal<
    { offered: readonly { value: number }[]; filtered: number | null },
    number | null
  >({
    source: computed(() => ({
      offered: this.creatableOptions(),
      filtered: this.choice.subjectId(),
    })),
    // Keeps the subject chosen before if it is still offered, then tries the one in the filter,
    // then the first on offer. With 4 and 9 offered, 5 chosen before and 9 in the filter, the
    // result is 9; without a filter it is 4. Nothing on offer gives null.
    computation: ({ offered, filtered }, before) => {
      const isOffered = (id?: number | null) => offered.some(({ value }) => value === id);
      const wanted = [before?.value, filtered].find(isOffered);
      return wanted ?? offered[0]?.value ?? null;
    },
  });
  protected readonly formTitle = signal('');
  protected readonly formDescription = signal('');

  constructor() {
    // The role is read once here, when the component is created.
    if (!this.isStudent()) this.choice.begin({ subject: 'none' });
    // What was refused was about the class that was chosen.
    effect(() => {
      // Read for the dependency alone: it makes the effect run again when the filter changes.
      this.filter();
      // Outcomes in another state than "refused" stay as they are.
      this.write.outcome.update((shown) => (shown?.state === 'refused' ? null : shown));
    });
  }

  protected openCreate(): void {
    // Without a subject to create for, the form stays closed and the reason is shown, worded
    // differently for leaders and teachers.
    const [first] = this.creatableClassSubjects();
    if (!first) {
      const whose = this.isVadovoLeader() ? 'noSubjectFounder' : 'noSubjectTeacher';
      return this.write.refuse(this.text(whose));
    }
    this.write.outcome.set(null);
    const filtered = this.choice.subjectId();
    const isOwn = this.creatableClassSubjects().some(({ id }) => id === filtered);
    // Starts from the subject in the filter, if the user may create for it, rather than from the
    // one left by an earlier form. What is set here holds until the offer or the filter changes.
    this.formClassSubjectId.set(isOwn ? filtered : first.id);
    this.formTitle.set('');
    this.formDescription.set('');
    this.showForm.set(true);
  }

  protected cancelCreate(): void {
    this.showForm.set(false);
  }

  protected saveCreate(): void {
    const class_subject_id = this.formClassSubjectId();
    const title = this.formTitle().trim();
    // A title of nothing but spaces is empty after trimming, so nothing is sent.
    if (!class_subject_id || !title) return;
    // A blank description is sent as null, not as an empty text.
    const description = this.formDescription().trim() || null;
    this.write.outcome.set(null);
    this.write.send(
      this.coursesApi.createCourse({ class_subject_id, title, description }),
      { refused: (error) => refusalMessage(error, this.text(creationFailure(error))) },
      (_, { data }) => {
        this.showForm.set(false);
        // The editor needs the new course's id, so without data in the answer the form closes and
        // the list stays.
        if (data) void this.router.navigate([routes.smartCourses, data.id, 'edit']);
      },
    );
  }

  protected openCourse({ id }: Course): void {
    // Those who teach go to the editor, everyone else to the reading view.
    void this.router.navigate([routes.smartCourses, id, this.canManage() ? 'edit' : 'view']);
  }

  private text(error: string): string {
    return this.translate.instant(`${ERRORS}.${error}`) as string;
  }
}

/**
 * Picks the key of the message: status 403 has its own, and any other error shares the general
 * one.
 */
const creationFailure = (error: unknown) =>
  error instanceof HttpErrorResponse && error.status === 403 ? 'forbiddenCreate' : 'createFailed';
