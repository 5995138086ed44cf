/*
 * Feeds a table of the grid's breakpoints and a set of example rows. `tiers` holds what differs by
 * width, `common` what is the same for all widths, and `rows` the column spans, which fill twelve
 * columns in each row.
 */
import { Component } from '@angular/core';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { SampleCardComponent } from '../sample-card.component';

/**
 * With a root size of 16px, 62rem is 992px, where the `Large` tier begins. From there a row keeps
 * at least 56rem, or 896px; below it the rows may shrink freely.
 */
@Component({
  selector: 'app-ui-grid',
  imports: [PageHeaderComponent, SampleCardComponent],
  templateUrl: './ui-grid.component.html',
  styles: `
    @media (width >= 62rem) {
      .row {
        min-width: 56rem;
      }
    }
    .cell {
      margin-bottom: 10px;
      padding: 10px 20px;
      background: var(--bs-secondary-bg);
      font-size: 0.8rem;
      font-weight: 600;
    }
  `,
})
export default class UiGridComponent {
  /**
   * `Extra Large` stands twice, so `prefix` tells the tiers apart and `name` does not.
   */
  protected readonly tiers = [
    { name: 'Extra small', from: '<576px', width: 'None (auto)', prefix: '.col-' },
    { name: 'Small', from: '≥576px', width: '540px', prefix: '.col-sm-' },
    { name: 'Medium', from: '≥768px', width: '720px', prefix: '.col-md-' },
    { name: 'Large', from: '≥992px', width: '960px', prefix: '.col-lg-' },
    { name: 'Extra Large', from: '≥1200px', width: '1140px', prefix: '.col-xl-' },
    { name: 'Extra Large', from: '≥1400px', width: '1320px', prefix: '.col-xxl-' },
  ];

  protected readonly common = [
    { name: '# of columns', value: '12' },
    { name: 'Gutter width', value: '2rem (1rem on left and right)' },
    { name: 'Custom gutters', value: 'Yes' },
    { name: 'Nestable', value: 'Yes' },
    { name: 'Column ordering', value: 'Yes' },
  ];

  /**
   * After the full row come eleven pairs: index 0 gives 11 and 1, index 5 gives 6 and 6, index 10
   * gives 1 and 11. A new row should also add up to 12, or Bootstrap wraps it or leaves a gap.
   */
  protected readonly rows = [
    [12],
    ...Array.from({ length: 11 }, (_, index) => [11 - index, index + 1]),
    [2, 3, 4, 2, 1],
  ];
}
