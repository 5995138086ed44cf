import { computed, inject, Injectable, signal } from '@angular/core';
import { finalize, Observable } from 'rxjs';
import { latestRead } from '../../core/latest-read';
import { UnsentWrites } from '../../ui/unsent-writes';
import { TeacherAssistanceApiService } from './teacher-assistance-api.service';
import { TrainingSummary } from './training.model';

const LESSONS = '/teacher-assistance/lessons';

/** The programme as the server last graded it, and the one piece of work that may be on its way there. */
@Injectable()
export class TrainingCourseService {
  private readonly api = inject(TeacherAssistanceApiService);
  private readonly unsent = inject(UnsentWrites);
  private readonly course = latestRead(() => this.api.getCourse());

  readonly curriculum = this.course.value;
  readonly summary = computed(() => this.curriculum()?.summary);
  readonly isReading = this.course.isLoading;
  readonly hasFailed = this.course.hasFailed;
  readonly loading = signal(false);

  /** A lesson's work that the server has not answered, oldest first. */
  waitingFor(lessonId: number) {
    return this.unsent.at(`${LESSONS}/${lessonId}`);
  }

  /** The caller sees to it that nothing else is under way. It goes on when the lesson is left. */
  run<T>(work: Observable<T>): Observable<T> {
    this.loading.set(true);
    return work.pipe(finalize(() => this.loading.set(false)));
  }

  takeOver(summary: TrainingSummary): void {
    this.curriculum.update((course) => course && { ...course, summary });
  }
}
