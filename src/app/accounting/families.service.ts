import { computed, inject, Injectable, signal } from '@angular/core';
import { latestRead } from '../core/latest-read';
import { answersOnce } from '../core/offline/request-marks';
import { ParentsApiService } from '../students/parents-api.service';
import { StudentsApiService } from '../students/students-api.service';
import { booksRead, canUseBooks } from './books';

/** Whom an invoice can be linked to. With a pupil chosen, only that pupil's parents are offered. */
@Injectable()
export class FamiliesService {
  private readonly studentsApi = inject(StudentsApiService);
  private readonly parentsApi = inject(ParentsApiService);
  private readonly canUse = canUseBooks();

  readonly studentUserId = signal<number | null>(null);

  private readonly allStudents = booksRead(() => this.studentsApi.list(), { text: '' });
  private readonly allParents = booksRead(() => this.parentsApi.list(), { text: '' });
  private readonly ofStudent = latestRead(
    // For an old copy, an invoice would drop a parent who was linked since.
    () => this.parentsApi.listByStudent(this.studentUserId() ?? 0, answersOnce),
    { about: () => this.canUse() && this.studentUserId() },
  );

  readonly students = computed(() => this.allStudents.value() ?? []);
  readonly parentOptions = computed(
    () => (this.studentUserId() ? this.ofStudent.value() : this.allParents.value()) ?? [],
  );
  /** The chosen pupil's parents, once they are known. */
  readonly parentsOfStudent = computed(() =>
    this.studentUserId() && !this.ofStudent.error() ? this.ofStudent.value() : undefined,
  );
  readonly loadingRefs = computed(
    () => this.allStudents.isLoading() || this.allParents.isLoading(),
  );
  readonly loadingParentOptions = this.ofStudent.isLoading;
  readonly haveRefsFailed = computed(
    () => this.allStudents.hasFailed() || this.allParents.hasFailed(),
  );
  readonly problem = computed(() =>
    this.ofStudent.hasFailed() ? 'Impossible de charger les parents liés à cet élève.' : null,
  );

  /** Reads again what could not be read. */
  retry(): void {
    for (const read of [this.allStudents, this.allParents, this.ofStudent])
      if (read.hasFailed()) read.again();
  }
}
