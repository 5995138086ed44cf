import { CdkVirtualScrollViewport, ScrollingModule } from '@angular/cdk/scrolling';
import {
  afterNextRender,
  afterRenderEffect,
  ChangeDetectorRef,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  Injector,
  output,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { take } from 'rxjs';
import { Student } from '../../students/student.model';
import { PAGE } from '../../ui/page';
import { CashDeskService } from './cash-desk.service';
import { ChosenPupilService } from './chosen-pupil.service';
import { pupilSearch } from './pupil-search';

/** Typing has paused. */
const PAUSE = 600;

/**
 * The school's pupils by name, matricule or phone; only those in view are drawn. For the keyboard the list is one
 * stop: ↑ and ↓ lead through it, and typing goes on in the search. Enter there takes the only pupil who is left,
 * else leads into the list.
 */
@Component({
  selector: 'app-pupil-list',
  imports: [PAGE, ScrollingModule],
  template: `
    <input
      #field
      class="mb-2"
      [appSearch]="'accountant.payments.searchPlaceholder' | translate"
      [ngModel]="search()"
      (ngModelChange)="searchFor($event)"
      (keydown.enter)="takeOnly($event)"
      (keydown.arrowDown)="moveTo(0, $event)"
    />
    @if (!shown().length) {
      <app-read-state [of]="asking" [loading]="'accountant.payments.loading' | translate" />
    }
    <cdk-virtual-scroll-viewport
      class="list-group"
      role="group"
      [itemSize]="rowHeight"
      [attr.aria-label]="'accountant.payments.student' | translate"
      [tabindex]="isInside() || !shown().length ? -1 : 0"
      (focus)="enter($event)"
      (focusin)="isInside.set(true)"
      (focusout)="isInside.set(false)"
      (keydown)="typeOn($event)"
    >
      <button
        *cdkVirtualFor="let student of shown(); let index = index; trackBy: idOf"
        type="button"
        tabindex="-1"
        class="list-group-item list-group-item-action"
        [attr.data-at]="index"
        [class.active]="student.id === pupil.selectedStudentId()"
        [attr.aria-pressed]="student.id === pupil.selectedStudentId()"
        (focus)="at.set(index)"
        (keydown.arrowDown)="moveTo(index + 1, $event)"
        (keydown.arrowUp)="moveTo(index - 1, $event)"
        (click)="choose(student.id)"
      >
        <span class="d-block text-truncate">{{ student.name }}</span>
        <small class="d-block text-truncate">{{ student.student_profile?.matricule || '—' }}</small>
      </button>
    </cdk-virtual-scroll-viewport>
  `,
  styles: `
    cdk-virtual-scroll-viewport {
      height: min(32rem, 60vh);
    }
    button {
      height: 3.25rem;
      padding-block: 0.375rem;
      line-height: 1.25;
    }
    /* Else the rows are as wide as the longest name. */
    cdk-virtual-scroll-viewport ::ng-deep .cdk-virtual-scroll-content-wrapper {
      max-width: 100%;
    }
    @media (width < 62rem) {
      cdk-virtual-scroll-viewport {
        height: 13rem;
      }
    }
  `,
})
export class PupilListComponent {
  readonly chosen = output();

  protected readonly desk = inject(CashDeskService);
  protected readonly pupil = inject(ChosenPupilService);
  private readonly injector = inject(Injector);
  private readonly changeDetector = inject(ChangeDetectorRef);
  private readonly list = viewChild.required(CdkVirtualScrollViewport);
  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');

  /** As high as its two lines: people enlarge the letters. */
  protected readonly rowHeight =
    3.25 * (parseFloat(getComputedStyle(document.documentElement).fontSize) || 16);
  /** Read again, the list keeps its rows, and the keyboard its place. */
  protected readonly idOf = (_: number, { id }: Student) => id;
  protected readonly search = signal('');
  private readonly find = computed(() => pupilSearch(this.pupil.students()));
  protected readonly shown = computed(() => this.find()(this.search()));

  /** The row that the keyboard was on last. */
  protected readonly at = signal(0);
  protected readonly isInside = signal(false);

  /** A pupil may have been enrolled at the other desk: before "none" the list is read once for each text. */
  private readonly askedFor = signal('');
  private readonly isUnasked = computed(
    () => !this.shown().length && !!this.search().trim() && this.search() !== this.askedFor(),
  );
  protected readonly asking = {
    ...this.pupil.opening,
    isAwaited: () =>
      this.pupil.opening.isAwaited() || this.isUnasked() || this.pupil.opening.isLoading(),
  };

  /** Enter came before all pupils: it counts as soon as they are there, unless somebody has gone on. */
  private readonly isEntered = signal(false);
  /** Whether one pupil is meant or several: of one alone, another may still come. */
  private readonly isClear = computed(
    () => this.shown().length > (this.pupil.areAllKnown() ? 0 : 1),
  );

  constructor() {
    afterRenderEffect(() => {
      if (!this.isEntered() || !this.isClear()) return;
      this.isEntered.set(false);
      if (document.activeElement === this.field().nativeElement) untracked(() => this.take());
    });
    effect((onCleanup) => {
      const text = this.search();
      if (!this.isUnasked() || !this.pupil.areAllKnown()) return;
      const pause = setTimeout(() => {
        this.askedFor.set(text);
        untracked(() => this.pupil.opening.again());
      }, PAUSE);
      onCleanup(() => clearTimeout(pause));
    });
  }

  focusSearch(): void {
    this.field().nativeElement.focus();
  }

  protected searchFor(text: string): void {
    this.search.set(text);
    this.isEntered.set(false);
    this.at.set(0);
    this.list().scrollToIndex(0);
  }

  protected takeOnly(event: Event): void {
    // Else it would press what has the focus then.
    event.preventDefault();
    if (!this.search().trim()) return;
    if (this.isClear()) this.take();
    else this.isEntered.set(true);
  }

  private take(): void {
    const [only, another] = this.shown();
    if (another) this.moveTo(0);
    else this.choose(only.id);
  }

  /** The character itself lands where the cursor then is. A blank goes on with a name, else it presses the row. */
  protected typeOn({ key, ctrlKey, metaKey, altKey }: KeyboardEvent): void {
    const isTyped = (key.length === 1 || key === 'Backspace') && !ctrlKey && !metaKey && !altKey;
    if (isTyped && (key !== ' ' || this.search())) this.focusSearch();
  }

  protected choose(id: number): void {
    this.desk.selectStudent(id);
    this.chosen.emit();
  }

  /** By the keyboard; a press on the scroll bar leads nowhere. */
  protected enter({ target }: Event): void {
    if ((target as Element).matches(':focus-visible')) this.moveTo(this.at());
  }

  /** Rows out of view are drawn only once the list has scrolled there. */
  protected moveTo(index: number, event?: Event): void {
    event?.preventDefault();
    if (index < 0) return this.focusSearch();
    const at = Math.min(index, this.shown().length - 1);
    if (at < 0) return;
    // The rows may still be those of a shorter search, and the next Enter takes the one that has the cursor.
    this.changeDetector.detectChanges();
    const list = this.list();
    const top = list.measureScrollOffset();
    const lowest = top + list.getViewportSize() - this.rowHeight;
    if (at * this.rowHeight < top) list.scrollToOffset(at * this.rowHeight);
    else if (at * this.rowHeight > lowest)
      list.scrollToOffset(at * this.rowHeight - list.getViewportSize() + this.rowHeight);
    const row = () => list.elementRef.nativeElement.querySelector<HTMLElement>(`[data-at="${at}"]`);
    const focus = () => row()?.focus({ preventScroll: true });
    if (row()) return focus();
    list.renderedRangeStream
      .pipe(take(1))
      .subscribe(() => afterNextRender(focus, { injector: this.injector }));
  }
}
