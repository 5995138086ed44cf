/*
 * Shows one course for editing and sends each change as its own write. The course on screen is
 * built in layers: the last server reply, the recorded writes that reply lacks, the heading text
 * still being typed, and chapters and blocks not yet sent. The actions all pass through `send`,
 * which puts a course found in the reply back into `read`, and the computed signals then refresh
 * the screen. The selected chapter, the open dialog and the preview are local state.
 */
import { NgTemplateOutlet } from '@angular/common';
import {
  CdkDrag,
  CdkDragDrop,
  CdkDragHandle,
  CdkDropList,
  moveItemInArray,
} from '@angular/cdk/drag-drop';
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import { Observable } from 'rxjs';
import { environment } from '../../../environments/environment';
import { AuthService } from '../../core/auth.service';
import { correctionOf } from '../../core/correction';
import { latestRead } from '../../core/latest-read';
import { clock, isMissingAt, isUnderWay, removedBy } from '../../core/offline/own-write';
import { WriteRecord } from '../../core/offline/write-record';
import { isUnsent, UnsentWrites } from '../../ui/unsent-writes';
import { WriteReply } from '../../core/reply';
import { routes } from '../../core/route-names';
import { ConfirmService } from '../../ui/confirm.service';
import { PAGE } from '../../ui/page';
import { recordId } from '../../ui/record-id';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { waitingAt } from '../../ui/waiting.component';
import { refusalMessage } from '../../ui/write-outcome';
import { CourseBlocksViewComponent } from '../course-content/course-blocks-view.component';
import { FormulaRenderPipe } from '../course-content/formula-render.pipe';
import { resolveMediaUrl } from '../course-media';
import {
  BLOCK_TYPES,
  BlockPayload,
  BlockType,
  Course,
  CourseBlock,
  CourseChapter,
  normalizeQuizMetadata,
} from '../course.model';
import { CoursesApiService, CourseWriteReply } from '../courses-api.service';
import { BlockDialogComponent } from './block-dialog.component';
import { withWaitingChanges } from './waiting-changes';

type Heading = Pick<Course, 'title' | 'description'>;

/** Builds one course. Every change goes to the server at once, one at a time, and brings the course back. */
@Component({
  selector: 'app-course-editor',
  imports: [
    PAGE,
    BlockDialogComponent,
    CdkDrag,
    CdkDragHandle,
    CdkDropList,
    CourseBlocksViewComponent,
    FormulaRenderPipe,
    NgTemplateOutlet,
  ],
  providers: [ScreenWriteService],
  templateUrl: './course-editor.component.html',
  styleUrl: './course-editor.component.scss',
})
export default class CourseEditorComponent {
  private readonly coursesApi = inject(CoursesApiService);
  private readonly record = inject(WriteRecord);
  private readonly unsent = inject(UnsentWrites);
  private readonly confirm = inject(ConfirmService);
  private readonly translate = inject(TranslateService);
  private readonly owner = inject(AuthService).owner;
  private readonly address = toSignal(inject(ActivatedRoute).paramMap);
  protected readonly write = inject(ScreenWriteService);

  protected readonly routes = routes;
  protected readonly apiBaseUrl = environment.apiBaseUrl;
  /** "+ Texte" and so on: `academic.courses.blocks.addText`. */
  protected readonly adds = BLOCK_TYPES.map((type) => ({
    type,
    text: `academic.courses.blocks.add${type[0].toUpperCase()}${type.slice(1)}`,
  }));
  protected readonly courseId = computed(() => recordId(this.address()?.get('id')));

  /**
   * The key joins the owner and the course number, so it changes when either does. Without a
   * usable course number it is falsy, and the 0 in the request only fills the argument.
   */
  protected readonly read = latestRead(
    () => this.coursesApi.getCourseToEdit(this.courseId() ?? 0),
    { about: () => this.courseId() && `${this.owner()} ${this.courseId()}` },
  );
  protected readonly failure = computed(() => refusalMessage(this.read.error(), ''));
  /**
   * Lays the recorded writes that the last reply doesn't contain yet over its course. Undefined
   * until a course has been read, which the signals below have to allow for.
   */
  private readonly loaded = computed(() => {
    const known = this.read.value();
    if (!known) return undefined;
    // `givenAt` is the time of the reply and decides which writes count as missing from it. It has
    // to be renewed with every course put into `read`, as `send` does.
    const missing = this.record.writes().filter(isMissingAt(known.givenAt));
    // What is being removed stays in sight until it is gone.
    const done = missing.filter((write) => !(isUnderWay(write) && removedBy(write).length));
    return withWaitingChanges(known.course, done);
  });
  /** What was typed and not saved: no reply takes it away. */
  private readonly typed = linkedSignal<number | null, Partial<Heading>>({
    source: this.courseId,
    // Runs when the course number changes, so text typed for one course is not carried over to the
    // next. A reload of the same course leaves it alone.
    computation: () => ({}),
  });
  /**
   * The typed fields are spread last and win over the loaded ones; a field that wasn't touched
   * still follows the server.
   */
  protected readonly course = computed(() => {
    const course = this.loaded();
    return course && { ...course, ...this.typed() };
  });
  protected readonly chapterWaits = waitingAt('/course-chapters');
  protected readonly blockWaits = waitingAt('/course-blocks');
  /** What was written without a network can be read at once, and changed as soon as the server has it. */
  protected readonly chapters = computed<readonly CourseChapter[]>(() => {
    // Unsent blocks carry the id of their chapter and are appended after the blocks it already
    // has. Unsent chapters come after the loaded ones, filtered by course because the list of
    // writes is not limited to this one.
    const blocks = this.unsent.added<CourseBlock & { chapter_id: number }>('/course-blocks');
    return [
      ...(this.loaded()?.chapters ?? []).map((chapter) => ({
        ...chapter,
        blocks: [
          ...(chapter.blocks ?? []),
          ...blocks.filter(({ chapter_id }) => chapter_id === chapter.id),
        ],
      })),
      ...this.unsent
        .added<CourseChapter & { course_id: number }>('/course-chapters')
        .filter(({ course_id }) => course_id === this.courseId()),
    ];
  });

  protected readonly activeChapterId = linkedSignal<readonly CourseChapter[], number | undefined>({
    source: this.chapters,
    // Keeps the selection while its chapter still exists, otherwise takes the first, and gives
    // undefined for an empty list. With chapters 4 and 7 and 7 selected, a reload keeps 7; once 7
    // is deleted, 4 is selected.
    computation: (chapters, before) =>
      (chapters.find(({ id }) => id === before?.value) ?? chapters.at(0))?.id,
  });
  /**
   * Only the id is remembered and the chapter is looked up again, so each reply brings its current
   * blocks.
   */
  protected readonly activeChapter = computed(() =>
    this.chapters().find(({ id }) => id === this.activeChapterId()),
  );
  /** The server wants the numbers of the chapter's whole list, and new blocks have none yet. */
  protected readonly canReorder = computed(
    () => !this.write.busy() && !this.activeChapter()?.blocks?.some(({ id }) => isUnsent(id)),
  );
  protected readonly publishingWaits = computed(
    () => this.unsent.at(`/courses/${this.courseId()}/publish`).length > 0,
  );

  protected readonly newChapterTitle = signal('');
  protected readonly previewMode = signal(false);
  /**
   * Null while no dialog is open. `chapterId` is fixed at opening, so a new block goes to that
   * chapter even if the selection changes before it is saved.
   */
  protected readonly dialog = signal<{
    type: BlockType;
    block: CourseBlock | null;
    chapterId: number;
  } | null>(null);

  constructor() {
    // A function and not a list: each call reads the chapters loaded at that moment, while at
    // construction there may be none.
    const chapters = () => this.loaded()?.chapters ?? [];
    this.unsent.follow('/course-chapters', chapters);
    this.unsent.follow('/course-blocks', () => chapters().flatMap(({ blocks }) => blocks ?? []));
  }

  /**
   * Records only the fields that were changed; an untouched field must stay out, or it would hide
   * later values from the server.
   */
  protected type(changes: Partial<Heading>): void {
    this.typed.update((typed) => ({ ...typed, ...changes }));
  }

  protected saveMeta({ id, title, description }: Course): void {
    const heading = { title, description };
    // Compares with `loaded` and not with `course`, which already contains the typed text and
    // would show no difference.
    const { title: name, description: text } = this.loaded() ?? heading;
    const correction = correctionOf(heading, { title: name, description: text }, null);
    // After the reply, forgets only the fields that still hold what was sent. If 'Algebra' was
    // sent and 'Algebra 2' typed in the meantime, the title stays typed and can be saved next.
    this.send(this.coursesApi.updateCourse(id, correction), 'saveFailed', () =>
      this.typed.update((typed) =>
        Object.fromEntries(
          Object.entries(typed).filter(([name, text]) => text !== heading[name as keyof Heading]),
        ),
      ),
    );
  }

  protected publish({ id, status }: Course): void {
    // Any status other than 'published' leads to publishing.
    const next = status === 'published' ? 'draft' : 'published';
    this.send(this.coursesApi.publishCourse(id, next), 'saveFailed');
  }

  protected addChapter({ id }: Course): void {
    const title = this.newChapterTitle().trim();
    if (!title) return;
    const request = this.coursesApi.createChapter({ course_id: id, title });
    this.send(request, 'chapterFailed', ({ data }) => {
      // `send` has already stored the returned course when this runs, so the new chapter can be
      // found in the list and the selection holds.
      if (data) this.activeChapterId.set(data.id);
      // Clears the field only if it still holds the title that was sent; a next title begun while
      // waiting is kept.
      this.newChapterTitle.update((typed) => (typed.trim() === title ? '' : typed));
    });
  }

  protected deleteChapter({ id, title }: CourseChapter): void {
    this.remove('confirmDeleteChapter', this.coursesApi.deleteChapter(id), title);
  }

  protected deleteBlock({ id }: CourseBlock): void {
    // The question names the active chapter, as a block is not given a title here.
    this.remove('confirmDeleteBlock', this.coursesApi.deleteBlock(id), this.activeChapter()?.title);
  }

  protected dropBlock({
    previousIndex,
    currentIndex,
  }: Pick<CdkDragDrop<unknown>, 'previousIndex' | 'currentIndex'>): void {
    const chapter = this.activeChapter();
    // `move` can ask for a place outside the list: up from the first gives -1, down from the last
    // of three gives 3. Neither is an index of the array, so nothing is sent.
    if (!chapter?.blocks || !this.canReorder() || !(currentIndex in chapter.blocks)) return;
    // The move is made on a copy, since the array belongs to a computed signal. The screen takes
    // the new order from the reply.
    const blocks = [...chapter.blocks];
    moveItemInArray(blocks, previousIndex, currentIndex);
    // Blocks on their way out are dropped before the numbering, so the positions have no gaps: of
    // a, b, c with b leaving, a gets 0 and c gets 1.
    const places = blocks
      .filter((block) => this.blockWaits(block) !== 'leaving')
      .map(({ id }, position) => ({ id, position }));
    this.send(this.coursesApi.reorderBlocks(chapter.id, places), 'saveFailed');
  }

  /** The handle's keys, for whoever drags nothing. */
  protected move(event: Event, index: number, by: number): void {
    // Keeps the browser from also acting on the key, for instance by scrolling.
    event.preventDefault();
    this.dropBlock({ previousIndex: index, currentIndex: index + by });
  }

  protected openPreview(): void {
    this.previewMode.set(true);
  }

  protected closePreview(): void {
    this.previewMode.set(false);
  }

  protected openBlockModal(type: BlockType, block: CourseBlock | null = null): void {
    const chapterId = this.activeChapterId();
    if (!chapterId) return;
    // Clears the outcome of an earlier write, so that it doesn't carry over into the dialog now
    // opening.
    this.write.outcome.set(null);
    this.dialog.set({ type, block, chapterId });
  }

  protected edit(block: CourseBlock): void {
    this.openBlockModal(block.type as BlockType, block);
  }

  protected closeBlockModal(): void {
    this.dialog.set(null);
  }

  protected saveBlock(payload: BlockPayload): void {
    const dialog = this.dialog();
    if (!dialog) return;
    const { type, block, chapterId } = dialog;
    // A block in the dialog means a change to it, null means a new one for the chapter noted at
    // opening.
    const request = block
      ? this.coursesApi.updateBlock(block.id, { type, ...payload })
      : this.coursesApi.createBlock({ chapter_id: chapterId, type, ...payload });
    // Closes from the reply callback and not right after sending, so the draft is still there
    // while the answer is awaited.
    this.send(request, 'blockFailed', () => this.closeBlockModal());
  }

  protected thumbnail({ type, content }: CourseBlock): string {
    return type === 'image' ? resolveMediaUrl(content, this.apiBaseUrl) : '';
  }

  protected quizBlockSummary({ metadata }: CourseBlock): { title?: string; count: number } {
    // Counts after normalizing, as the dialog does: a quiz stored without questions is given one
    // blank question and so counts 1, not 0.
    const { title, questions } = normalizeQuizMetadata(metadata);
    return { title, count: questions.length };
  }

  /**
   * The request is prepared by the caller but handed on only after the confirmation; a refusal
   * ends here.
   */
  private remove(question: string, request: Observable<WriteReply>, called?: string): void {
    if (!this.confirm.ask(this.text(`editor.${question}`), called)) return;
    this.send(request, 'saveFailed', undefined, called);
  }

  /**
   * The common way out for each write of this page. `refused` names the error text to fall back
   * on, `called` the thing concerned, and `done` gets the reply after the course has been updated.
   */
  private send<T extends CourseWriteReply<unknown>>(
    request: Observable<T>,
    refused: string,
    done?: (reply: T) => void,
    called?: string,
  ): void {
    this.write.send(
      request,
      { refused: (error) => refusalMessage(error, this.text(`errors.${refused}`)), called },
      (_, reply) => {
        // Chapter and block writes bring the course beside their record, the others as their record.
        const whole = [reply.course, reply.data].find((one) => 'chapters' in Object(one));
        // Stamps the course with the present time, so that `loaded` lays over it only the writes
        // missing at this moment. It must come before `done`, which may select something from the
        // new course.
        if (whole) this.read.value.set({ course: whole as Course, givenAt: clock() });
        done?.(reply);
      },
    );
  }

  private text(key: string): string {
    return this.translate.instant(`academic.courses.${key}`) as string;
  }
}
