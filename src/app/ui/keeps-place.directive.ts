import {
  afterEveryRender,
  afterNextRender,
  Directive,
  ElementRef,
  inject,
  Injector,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, NavigationSkipped, Router } from '@angular/router';

/** When one of these goes, the next takes its place. */
const ROW = 'tr, li, .list-group-item, .cdk-drag';
const STOP = ':is(a[href], button, input, select, textarea, [tabindex="0"]):not(:disabled)';
const REMEMBERED = 50;

interface Place {
  readonly element: HTMLElement;
  readonly row: Element | null;
  readonly list: Element | null;
  /** Which row of the list, and which of the row's stops. */
  readonly at: number;
  readonly stop: number;
  /** What it stands in and takes the focus too. */
  readonly part: HTMLElement | null;
}

/**
 * Keeps the keyboard where the person works. The frame puts it on the page, for all that stands there.
 *
 * What has the focus may be closed while something is sent: `<form [inert]="sending()">`. It has the focus
 * again as soon as it takes it. It may go, with its row, form or dialog: then the next row takes over,
 * else a part around it that has `tabindex="-1"`, else whatever had the focus before. After a link, the
 * focus is on the new page.
 */
@Directive({ selector: '[appKeepsPlace]', host: { tabindex: '-1' } })
export class KeepsPlaceDirective {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private places: readonly Place[] = [];
  private isLost = false;

  constructor() {
    // Not by `host`: each step of the keyboard would have the page drawn anew.
    this.host.addEventListener('focusin', ({ target }) => this.enter(target as HTMLElement));
    this.host.addEventListener('focusout', ({ target }) => {
      // What goes is still there while it tells.
      queueMicrotask(() => this.leave(target as HTMLElement));
    });
    afterEveryRender(() => this.isLost && this.comeBack());

    const injector = inject(Injector);
    const router = inject(Router);
    // The frame opens with a page that has been led to, from the sign-in; a page loaded anew begins at its top.
    const leading = router.currentNavigation() ?? router.lastSuccessfulNavigation();
    this.isLost = !!leading && leading.id > 1;
    let path: string | undefined;
    router.events.pipe(takeUntilDestroyed()).subscribe((event) => {
      const isEnd = event instanceof NavigationEnd;
      if (!isEnd && !(event instanceof NavigationSkipped)) return;
      const [shown] = (isEnd ? event.urlAfterRedirects : event.url).split(/[?#]/);
      const isFirst = event.id === 1;
      if (isEnd && shown === path) return;
      if (shown !== path) this.places = [];
      path = shown;
      // A page may put the cursor somewhere itself.
      if (!isFirst) afterNextRender(() => this.comeToPage(), { injector });
    });
  }

  private enter(element: HTMLElement): void {
    this.isLost = false;
    if (element === this.host) return;
    const row = element.closest(ROW);
    const list = row?.parentElement ?? null;
    const place = {
      element,
      row,
      list,
      at: row && list ? [...list.children].indexOf(row) : 0,
      stop: row ? [...row.querySelectorAll(STOP)].indexOf(element) : 0,
      part: element.parentElement?.closest<HTMLElement>('[tabindex="-1"]') ?? null,
    };
    const others = this.places.filter((other) => other.element !== element);
    this.places = [...others, place].slice(-REMEMBERED);
  }

  /** Somebody who presses beside everything leaves on purpose. */
  private leave(element: HTMLElement): void {
    if (document.activeElement !== document.body) return;
    this.isLost = !isShown(element) || !!element.closest(':disabled, [inert]');
    if (this.isLost) this.comeBack();
  }

  private comeBack(): void {
    this.isLost = document.activeElement === document.body;
    if (!this.isLost) return;
    const last = this.places.at(-1);
    // What sends is disabled for the time of an answer.
    if (last && isShown(last.element) && last.element.matches(':disabled')) return;
    for (const place of [...this.places].reverse()) {
      if (isHeld(place) || take(place.element) || takeNext(place)) return;
      if (place.part && place.part !== this.host && take(place.part)) return;
    }
    this.comeToPage();
  }

  private comeToPage(): void {
    if (!this.host.contains(document.activeElement)) take(this.host);
  }
}

/** Closed for the time of an answer. A row that is closed alone is as good as gone. */
const isHeld = ({ element, list }: Place) =>
  isShown(element) && !!(list ?? element).closest('[inert]');

const isShown = (element: Element) => element.getClientRects().length > 0;

function takeNext({ list, at, stop }: Place): boolean {
  if (!list?.isConnected) return false;
  const rows = [...list.children];
  return [...rows.slice(at), ...rows.slice(0, at).reverse()].some((row) => {
    const stops = row.querySelectorAll<HTMLElement>(STOP);
    return !!stops.length && take(stops[stop] ?? stops[stops.length - 1]);
  });
}

/** Without scrolling: an answer may have been brought into view meanwhile. */
function take(element: HTMLElement): boolean {
  element.focus({ preventScroll: true });
  return document.activeElement === element;
}
