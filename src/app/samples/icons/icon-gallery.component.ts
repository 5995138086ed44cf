/*
 * Renders one icon set, given as an input, as a heading and a card with one list item per icon.
 * Both the markup and the glyph stylesheet are derived from that input, so they change together
 * when another set is bound.
 */
import { Component, computed, effect, ElementRef, inject, input } from '@angular/core';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { SampleCardComponent } from '../sample-card.component';
import { entriesOf, IconSet } from './sets/icon-set';

/**
 * A set of icons, each with the class text that draws it as the browser's own tooltip. The glyphs come
 * with the page and go with it; `tools/icon-sets.mjs` makes their files.
 */
@Component({
  selector: 'app-icon-gallery',
  imports: [PageHeaderComponent, SampleCardComponent],
  template: `
    <app-page-header [heading]="set().title" />
    <app-sample-card [heading]="set().cardTitle">
      <ul class="icons-list">
        @for (icon of icons(); track $index) {
          <li [class]="set().itemClass">
            <i [class]="icon.classes" [title]="icon.tooltip" data-bs-toggle="tooltip"></i>
          </li>
        }
      </ul>
    </app-sample-card>
  `,
  styles: `
    .icons-list {
      display: flex;
      flex-wrap: wrap;
      margin: 0;
      padding: 0;
      list-style: none;
    }
    li {
      margin: 5px;
    }
    i {
      display: grid;
      place-items: center;
      width: 40px;
      height: 40px;
      border: 1px solid var(--bs-border-color);
      border-radius: 50%;
      font-size: 18px;
      font-style: normal;
      line-height: 1;
    }
    i:hover {
      color: var(--bs-primary-on);
      background: var(--bs-primary-solid);
    }
    /* The application turns its own arrows round in the mirrored layout; these are shown as they are. */
    i::before {
      transform: none !important;
    }
  `,
})
export class IconGalleryComponent {
  readonly set = input.required<IconSet>();
  /**
   * Equal names stay as separate entries here, which works because the template tracks them by
   * index.
   */
  protected readonly icons = computed(() => entriesOf(this.set()));

  constructor() {
    // `inject` needs the constructor's injection context, so the element is fetched here for the
    // later callback.
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // The required input has no value yet while the constructor runs; the effect reads it later,
    // and again whenever the set changes.
    effect((onCleanup) => {
      const glyphs = document.createElement('link');
      glyphs.rel = 'stylesheet';
      glyphs.href = `assets/icon-sets/${this.set().file}.css`;
      host.append(glyphs);
      // Runs before the next pass and on destruction, so sheets of earlier sets do not pile up.
      onCleanup(() => glyphs.remove());
    });
  }
}
