/*
 * Draws each trail in each style by two nested loops, twelve `nav` elements in all, from the two
 * lists in the class. The flags of a style decide what is added to a step: a house before the
 * first one, or an icon before each step but the first. The last step is plain text marked as the
 * current page, and the others are links. Bootstrap's own divider is switched off when a style
 * brings its separator, or both would show.
 */
import { Component } from '@angular/core';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { SampleCardComponent } from '../sample-card.component';

/** One trail of one to three steps under the other, in four styles. */
@Component({
  selector: 'app-ui-breadcrumb',
  imports: [PageHeaderComponent, SampleCardComponent],
  template: `
    <app-page-header heading="Breadcrumb" />
    <div class="row">
      @for (style of styles; track style.title) {
        <app-sample-card class="col-xl-6" [heading]="style.title">
          @for (trail of trails; track $index) {
            <nav [attr.aria-label]="style.title + ' ' + trail.length">
              <ol [class]="'breadcrumb ' + (style.separator ? 'own-separator' : '')">
                @for (step of trail; track step) {
                  <li
                    class="breadcrumb-item"
                    [class.active]="$last"
                    [attr.aria-current]="$last ? 'page' : null"
                  >
                    @if (style.separator && !$first) {
                      <i [class]="'separator ' + style.separator" aria-hidden="true"></i>
                    }
                    @if (style.house && $first) {
                      <i class="ti ti-home me-1" aria-hidden="true"></i>
                    }
                    @if ($last) {
                      <span>{{ step }}</span>
                    } @else {
                      <a href="#">{{ step }}</a>
                    }
                  </li>
                }
              </ol>
            </nav>
          }
        </app-sample-card>
      }
    </div>
  `,
  styles: `
    a:not(:hover) {
      color: var(--bs-secondary-color);
    }
    .own-separator .breadcrumb-item::before {
      content: none;
    }
    .separator {
      margin-inline-end: 0.5rem;
      opacity: 0.4;
    }
  `,
})
export default class UiBreadcrumbComponent {
  /**
   * A trail of one step is first and last at once: `Home` can have its house and still be no link.
   * Steps are tracked by their text, so a trail must not hold the same word twice.
   */
  protected readonly trails = [['Home'], ['Home', 'Library'], ['Home', 'Library', 'Data']];
  /**
   * The title is the tracking key and also begins the label of each `nav`, as in `Arrow Style 2`
   * for the trail of two steps, so titles must differ.
   */
  protected readonly styles = [
    { title: 'Default Breadcrumb' },
    { title: 'Breadcrumb with Icons', house: true },
    { title: 'Arrow Style', separator: 'ti ti-chevrons-right' },
    { title: 'Pipe Style', separator: 'ti ti-arrow-right' },
  ] as readonly { title: string; house?: boolean; separator?: string }[];
}
