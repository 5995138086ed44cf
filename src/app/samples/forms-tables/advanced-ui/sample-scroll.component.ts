/*
 * Wraps the CDK's fixed-size virtual scrolling and finds out the item size by measuring. After the
 * first render a ResizeObserver watches the wrapper around the drawn texts; when that changes
 * size, the first drawn paragraph is measured and `itemSize` passes the result back to the
 * viewport. Setting an equal number changes nothing in a signal, so the measuring comes to rest.
 */
import {
  CdkFixedSizeVirtualScroll,
  CdkVirtualForOf,
  CdkVirtualScrollViewport,
} from '@angular/cdk/scrolling';
import {
  afterNextRender,
  booleanAttribute,
  Component,
  DestroyRef,
  ElementRef,
  inject,
  input,
  signal,
} from '@angular/core';

/**
 * A long list of texts that draws only those in view. Its items are as large as their texts and the
 * page make them, so the viewport is told the size at which the first one stands.
 */
@Component({
  selector: 'app-sample-scroll',
  imports: [CdkFixedSizeVirtualScroll, CdkVirtualForOf, CdkVirtualScrollViewport],
  template: `
    <cdk-virtual-scroll-viewport
      tabindex="0"
      role="region"
      [attr.aria-label]="label()"
      [class.across]="across()"
      [class.cut]="cut()"
      [orientation]="across() ? 'horizontal' : 'vertical'"
      [itemSize]="itemSize()"
      [appendOnly]="!across()"
    >
      <p *cdkVirtualFor="let text of texts()">{{ text }}</p>
    </cdk-virtual-scroll-viewport>
  `,
  styles: `
    cdk-virtual-scroll-viewport {
      container-type: inline-size;
      height: 300px;
      scroll-behavior: smooth;
      scrollbar-width: thin;
    }
    .cut {
      overflow-y: hidden;
    }
    .across {
      white-space: nowrap;
    }
    p {
      margin: 0;
      padding-bottom: 1rem;
    }
    .across p {
      display: inline-block;
      width: 100cqw;
      padding-inline-end: 1.5rem;
      white-space: normal;
      vertical-align: top;
    }
    @media (width >= 36rem) {
      .across p {
        width: 25cqw;
      }
    }
  `,
})
export class SampleScrollComponent {
  readonly label = input.required<string>();
  readonly texts = input.required<readonly string[]>();
  readonly across = input(false, { transform: booleanAttribute });
  readonly cut = input(false, { transform: booleanAttribute });
  /**
   * A guess in pixels to draw the first texts with; it stays if there is no paragraph to measure.
   */
  protected readonly itemSize = signal(200);

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const measure = new ResizeObserver(() => {
      const item = element.querySelector('p')?.getBoundingClientRect();
      // The measured box includes padding but not margin. The styles therefore space paragraphs by
      // padding with a margin of 0; a margin would be missing from the item size.
      if (item) this.itemSize.set(this.across() ? item.width : item.height);
    });
    // The wrapper is not in the page yet while the constructor runs. Observing it also brings a
    // first callback, so no separate first measurement is needed.
    afterNextRender(() => {
      const drawn = element.querySelector('.cdk-virtual-scroll-content-wrapper');
      if (drawn) measure.observe(drawn);
    });
    inject(DestroyRef).onDestroy(() => measure.disconnect());
  }
}
