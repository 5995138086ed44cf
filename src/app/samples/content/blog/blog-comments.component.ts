/*
 * Lists blog comments in the shared sample list and supplies its own cells where plain text is not
 * enough. Column headings tie the cell templates to the columns in `page`. Buttons pressed in the
 * frame come back through `pressed`, and the one for adding opens the blog dialog that stands
 * beside the list. The delete button goes the other way and reports its press to the frame.
 */
import { Component, inject } from '@angular/core';
import { DataService } from '../../../school-data/data.service';
import { PagedList } from '../../../ui/paged-list';
import { SampleListComponent } from '../../sample-list/sample-list.component';
import { choice, CLOSES_ALL, SampleList } from '../../sample-list/sample-list.model';
import { SampleCellDirective } from '../../sample-list/sample-table.component';
import { BlogDialogComponent } from './blog-dialog.component';

/**
 * The cell templates read `review` and `comment` from this type, because `appCellOf` is given the
 * list and `let-row` takes its row.
 */
interface BlogCommentDemoRow {
  readonly comment: string;
  readonly date: string;
  /**
   * Text, printed as it is after the stars.
   */
  readonly review: string;
  readonly blog: string;
  readonly by: string;
}

/** The comments on the blog, to look at. What is chosen for one belongs to its row and goes with it. */
@Component({
  selector: 'app-blog-comments',
  imports: [BlogDialogComponent, SampleCellDirective, SampleListComponent],
  template: `
    <app-sample-list
      #frame
      [page]="page"
      [list]="list"
      (pressed)="$event === page.add && add.open()"
    >
      <ng-template [appCellOf]="list" heading="Review" let-row>
        <span class="text-nowrap">
          @for (star of stars; track star) {
            <i class="ti ti-star-filled text-warning" aria-hidden="true"></i>
          }
          {{ row.review }}
        </span>
      </ng-template>
      <ng-template [appCellOf]="list" heading="Action" let-row>
        <select class="form-select w-auto" [attr.aria-label]="'Action: ' + row.comment">
          <option value="">Select</option>
          <option>Unpublish</option>
          <option>Publish</option>
        </select>
      </ng-template>
      <ng-template [appCellOf]="list" heading="">
        <button
          type="button"
          class="btn btn-icon btn-outline-light"
          aria-label="Delete"
          (click)="frame.press('Delete')"
        >
          <i class="ti ti-trash-x" aria-hidden="true"></i>
        </button>
      </ng-template>
    </app-sample-list>
    <app-blog-dialog #add heading="New Blogs" submit="Add Blog" />
  `,
})
export default class BlogCommentsComponent {
  private readonly data = inject(DataService);

  /**
   * Drives the loop that draws the stars. The numbers are never shown; they are distinct so that
   * each can serve as its own track key.
   */
  protected readonly stars = [1, 2, 3, 4, 5];
  /**
   * The template passes this same object to the frame and to each cell template.
   */
  protected readonly list = new PagedList<BlogCommentDemoRow>({
    // Reads through `data`, which is initialised above and so is ready whenever the list calls
    // this.
    read: () => this.data.getBlogComments<BlogCommentDemoRow>(),
    emptied: 'wholeList',
    serial: 'id',
  });
  /**
   * The headings Review and Action recur on the cell templates, so a change of wording has to be
   * made in both places. The text of `add` needs no such care, since the template compares the
   * pressed name with `page.add` itself. There is no `dialogs` entry for it, because the separate
   * blog dialog takes that part.
   */
  protected readonly page: SampleList<BlogCommentDemoRow> = {
    title: 'Comments',
    trail: ['Pages'],
    add: 'Add Blog',
    card: 'Comments List',
    filter: [choice('Date', ['Education', 'Advice', 'Academic', 'Clear Goals'])],
    columns: [
      { heading: 'Comment', field: 'comment' },
      { heading: 'Date', field: 'date' },
      { heading: 'Review', field: 'review' },
      { heading: 'Blog', field: 'blog' },
      { heading: 'By', field: 'by' },
      { heading: 'Action' },
      { heading: '' },
    ],
    ticksBeside: true,
    closes: CLOSES_ALL,
  };
}
