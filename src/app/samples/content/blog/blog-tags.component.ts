/*
 * Sets up the blog tag list for the shared sample list component. The data service supplies the
 * rows through a `PagedList`, and a constant description supplies the texts, filters, columns and
 * dialogs around them. Date and status parts are shared with the category page, so a change to
 * them shows on both.
 */
import { Component, inject } from '@angular/core';
import { DataService } from '../../../school-data/data.service';
import { PagedList } from '../../../ui/paged-list';
import { SampleListComponent } from '../../sample-list/sample-list.component';
import {
  choice,
  CLOSES_ALL,
  ROW_MENU,
  SampleList,
  STATUS,
} from '../../sample-list/sample-list.model';
import { ADDED_AND_STATUS, DATE_AND_STATUS } from './added-on';

/**
 * `addedOn` and `status` are the fields that the shared columns name, so they cannot be renamed
 * here alone.
 */
interface BlogTagDemoRow {
  readonly tags: string;
  readonly addedOn: string;
  readonly status: string;
}

/** The tags of the blog, to look at. */
@Component({
  selector: 'app-blog-tags',
  imports: [SampleListComponent],
  template: '<app-sample-list [page]="page" [list]="list" />',
})
export default class BlogTagsComponent {
  /**
   * Has to be initialised before `list`, whose read function uses it.
   */
  private readonly data = inject(DataService);

  /**
   * The row type is given twice, to the list and to the service call, and once more to `page`; the
   * three have to agree.
   */
  protected readonly list = new PagedList<BlogTagDemoRow>({
    read: () => this.data.getBlogTags<BlogTagDemoRow>(),
    emptied: 'wholeList',
    serial: 'id',
  });
  /**
   * The dialog's key 'Add Tag' repeats the text of `add`, while its heading reads 'Add Tags'. Only
   * the heading can be reworded on its own. 'Sports' in the edit dialog is a fixed value, not that
   * of a chosen row.
   */
  protected readonly page: SampleList<BlogTagDemoRow> = {
    title: 'Tags',
    trail: ['Blog'],
    add: 'Add Tag',
    card: 'Tags List',
    filter: [
      choice('Tags', ['Guide', 'Development', 'Education'], { half: true }),
      ...DATE_AND_STATUS,
    ],
    columns: [{ heading: 'Tags', field: 'tags' }, ...ADDED_AND_STATUS],
    menu: ROW_MENU,
    ticksBeside: true,
    dialogs: {
      'Add Tag': {
        heading: 'Add Tags',
        submit: 'Add Tag',
        fields: [{ label: 'Tag Name' }, STATUS],
      },
      Edit: {
        heading: 'Edit Tags',
        submit: 'Save Changes',
        fields: [{ label: 'Tag Name', placeholder: 'Enter Tag', value: 'Sports' }, STATUS],
      },
    },
    closes: CLOSES_ALL,
  };
}
