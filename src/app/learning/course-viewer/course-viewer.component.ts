/*
 * Reads the course named in the address and, for pupils, their progress along with it. The
 * progress becomes a state for each chapter, which decides what is locked and which chapter is
 * active first. A marked quiz replaces these states without a new read, and a pass then leads on
 * to the next chapter. The chapters themselves are drawn in portions, each one asking for the
 * next.
 */
import { DOCUMENT } from '@angular/common';
import {
  afterRenderEffect,
  Component,
  computed,
  inject,
  linkedSignal,
  untracked,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, RouterLink } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { catchError, combineLatest, map, of } from 'rxjs';
import { environment } from '../../../environments/environment';
import { AuthService } from '../../core/auth.service';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { inPortions } from '../../ui/in-portions';
import { recordId } from '../../ui/record-id';
import { CourseBlocksViewComponent } from '../course-content/course-blocks-view.component';
import { ChapterProgress, ConsolidationResult, CourseChapter } from '../course.model';
import { CoursesApiService } from '../courses-api.service';
import { CourseConsolidationPanelComponent } from './course-consolidation-panel.component';
import { CourseTutorPanelComponent } from './course-tutor-panel.component';

/** Long enough to read that one has passed. */
const BEFORE_NEXT_CHAPTER = 800;

/** A course for reading. Pupils open it chapter by chapter, with a tutor and a quiz; others see all of it. */
@Component({
  selector: 'app-course-viewer',
  imports: [
    CourseBlocksViewComponent,
    CourseConsolidationPanelComponent,
    CourseTutorPanelComponent,
    RouterLink,
    TranslatePipe,
  ],
  templateUrl: './course-viewer.component.html',
  styleUrl: './course-viewer.component.scss',
})
export default class CourseViewerComponent {
  private readonly coursesApi = inject(CoursesApiService);
  private readonly auth = inject(AuthService);
  private readonly document = inject(DOCUMENT);
  private readonly address = toSignal(inject(ActivatedRoute).paramMap);

  protected readonly routes = routes;
  protected readonly apiBaseUrl = environment.apiBaseUrl;
  protected readonly isStudent = computed(() => this.auth.userRole() === 'student');

  /** Without their progress, pupils read on with every chapter open. */
  private readonly id = computed(() => recordId(this.address()?.get('id')) ?? 0);
  /**
   * combineLatest waits for both parts, so a pupil's chapters do not appear before it is known
   * which are locked. Others get undefined at once in place of progress. A failed progress read is
   * turned into undefined as well, while an error of the course itself still fails the whole read.
   */
  private readonly read = latestRead(
    () =>
      combineLatest([
        this.coursesApi.getCourse(this.id()),
        this.isStudent()
          ? this.coursesApi.getLearningProgress(this.id()).pipe(catchError(() => of(undefined)))
          : of(undefined),
      ]).pipe(map(([course, progress]) => ({ course, progress }))),
    { about: () => this.id() && `${this.auth.owner()} ${this.id()}` },
  );
  protected readonly loading = this.read.isAwaited;
  private readonly shown = this.read.value;
  protected readonly course = computed(() => this.shown()?.course);
  protected readonly chapters = computed(() => this.course()?.chapters ?? []);
  private readonly progress = computed(() => this.shown()?.progress);
  protected readonly passPercent = computed(() => this.progress()?.pass_percent ?? 70);
  /**
   * Writable, so that the result of a quiz can replace the states; a new read of the progress sets
   * them afresh.
   */
  protected readonly chapterStates = linkedSignal<readonly ChapterProgress[]>(
    computed(() => this.progress()?.chapters ?? []),
  );
  /** A long course comes a few chapters at a time: drawn in one go, it would hold a cheap phone up. */
  protected readonly portions = inPortions(
    this.chapters,
    () => this.course()?.id,
    () => 2,
  );
  private readonly statesMap = computed(
    () => new Map(this.chapterStates().map((state) => [state.chapter_id, state])),
  );

  protected readonly activeChapterId = linkedSignal<readonly CourseChapter[], number | undefined>({
    source: this.chapters,
    // Keeps the active chapter while it still exists. Otherwise it takes the first open one, or
    // the first of all if every chapter is locked: with 4 locked and 5 open, it is 5. A course
    // without chapters gives undefined.
    computation: (chapters, before) => {
      if (chapters.some(({ id }) => id === before?.value)) return before?.value;
      // Untracked, so a change in progress alone does not choose the chapter anew.
      const open = chapters.find((chapter) => !untracked(() => this.isChapterLocked(chapter)));
      return (open ?? chapters[0])?.id;
    },
  });

  constructor() {
    afterRenderEffect(() => {
      // Read so that the effect runs again after each portion that was drawn.
      this.portions.drawn();
      // The timer lets the browser show this portion and react to input before the next one.
      setTimeout(this.portions.drawMore);
    });
  }

  protected chapterState(id: number): ChapterProgress | undefined {
    return this.isStudent() ? this.statesMap().get(id) : undefined;
  }

  protected isChapterLocked({ id }: CourseChapter): boolean {
    // An explicit false is needed. Chapters without a state are open, and so are all chapters for
    // readers who are not pupils.
    return this.chapterState(id)?.unlocked === false;
  }

  protected scrollToChapter(id: number): void {
    const chapter = this.chapters().find((one) => one.id === id);
    // Ids that are not in the course and locked chapters are ignored.
    if (!chapter || this.isChapterLocked(chapter)) return;
    this.activeChapterId.set(id);
    // A chapter that is not on the page yet has no such element; it becomes active without focus
    // or scrolling.
    const section = this.document.getElementById(`chapter-${id}`);
    // Focus would make the browser jump there at once, so its scrolling is turned off and left to
    // the smooth one below.
    section?.querySelector('h2')?.focus({ preventScroll: true });
    section?.scrollIntoView({ behavior: 'smooth', block: 'start' });
  }

  protected onConsolidationDone({ chapters, passed, next_chapter_id }: ConsolidationResult): void {
    // Has to happen before the scrolling, which would turn back at a chapter that is still locked.
    this.chapterStates.set(chapters);
    // After the last chapter there is no next id, and the page stays where it is.
    if (passed && next_chapter_id)
      setTimeout(() => this.scrollToChapter(next_chapter_id), BEFORE_NEXT_CHAPTER);
  }
}
