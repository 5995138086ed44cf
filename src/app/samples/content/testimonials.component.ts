/*
 * Lists testimonials in the shared table, with an author cell of its own. `read` fetches the rows,
 * `page` describes the columns, filter and dialogs, and the template with the heading "Author"
 * draws a picture beside the name. That heading repeats the one in `columns`, so both have to
 * change together.
 */
import { Component, inject } from '@angular/core';
import { DataService } from '../../school-data/data.service';
import { AvatarComponent } from '../../ui/avatar.component';
import { PagedList } from '../../ui/paged-list';
import { SampleListComponent } from '../sample-list/sample-list.component';
import { choice, CLOSES_ALL, ROW_MENU, SampleList } from '../sample-list/sample-list.model';
import { SampleCellDirective } from '../sample-list/sample-table.component';

interface TestimonialDemoRow {
  readonly id: string;
  readonly role: string;
  readonly name: string;
  /**
   * Read by the avatar in the Author cell and not by a column, so a search through `columns` alone
   * will not find its use.
   */
  readonly img: string;
  readonly content: string;
  readonly dateAdded: string;
}

/**
 * Offered by both dialogs. The first entry is also the placeholder in Edit, so the order matters;
 * the filter keeps a separate list of names.
 */
const AUTHORS = ['Adama', 'Sonia', 'Hugo', 'Victor'];
/**
 * The order counts twice: `slice(0, 3)` gives the filter Parent, Teacher and Student without
 * Admin, and `ROLES[0]` makes Parent the placeholder in Edit. A role put in front would change
 * both.
 */
const ROLES = ['Parent', 'Teacher', 'Student', 'Admin'];

/** What people say about the school, to look at. */
@Component({
  selector: 'app-testimonials',
  imports: [AvatarComponent, SampleCellDirective, SampleListComponent],
  template: `
    <app-sample-list [page]="page" [list]="list">
      <ng-template [appCellOf]="list" heading="Author" let-row>
        <span class="d-inline-flex align-items-center gap-2 text-primary">
          <app-avatar [name]="row.name" [picture]="row.img" />
          {{ row.name }}
        </span>
      </ng-template>
    </app-sample-list>
  `,
})
export default class TestimonialsComponent {
  private readonly data = inject(DataService);

  protected readonly list = new PagedList<TestimonialDemoRow>({
    read: () => this.data.getTestimonials<TestimonialDemoRow>(),
    emptied: 'wholeList',
    steps: 2,
  });
  /**
   * `name` supplies the field of the Author column although the template draws the cell. In Edit,
   * 'Select' is spread in front of the shared authors and roles, which makes new arrays and leaves
   * the constants as the Add dialog uses them.
   */
  protected readonly page: SampleList<TestimonialDemoRow> = {
    title: 'Testimonials',
    trail: ['Content'],
    add: 'Add Testimonials',
    card: 'Testimonials List',
    filter: [choice('Author', ['Adama', 'Desmond', 'Moussa']), choice('Role', ROLES.slice(0, 3))],
    columns: [
      { heading: 'ID', field: 'id', as: 'link' },
      { heading: 'Author', field: 'name', isName: true },
      { heading: 'Role', field: 'role' },
      { heading: 'Content', field: 'content' },
      { heading: 'Date Added', field: 'dateAdded' },
    ],
    menu: ROW_MENU,
    sortsByMenu: true,
    dialogs: {
      'Add Testimonials': {
        heading: 'Add Testimonial',
        submit: 'Add Testimoial',
        fields: [
          choice('Author', AUTHORS),
          choice('Role', ROLES),
          { label: 'Date Added', as: 'calendar' },
          { label: 'Content', as: 'area' },
        ],
      },
      Edit: {
        heading: 'Edit Testimonial',
        submit: 'Save Changes',
        fields: [
          { label: 'Author', options: ['Select', ...AUTHORS], placeholder: AUTHORS[0] },
          { label: 'Role', options: ['Select', ...ROLES], placeholder: ROLES[0] },
          { label: 'Date Added', as: 'calendar', placeholder: 'Select' },
          { label: 'Content', as: 'area', placeholder: 'Add Comment' },
        ],
      },
    },
    closes: CLOSES_ALL,
  };
}
