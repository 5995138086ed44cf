/*
 * Describes the blog category list as data and leaves the drawing to the shared sample list. Rows
 * come from the data service through a `PagedList`, while `page` holds the texts, filters, columns
 * and dialogs. Both go to the same component, so the column fields have to be names of the row
 * type.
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
 * An interface is gone at run time, so naming it as type argument does not check the rows that
 * arrive. A renamed property has to be followed in the columns.
 */
interface BlogCategoryDemoRow {
  readonly category: string;
  readonly addedOn: string;
  readonly status: string;
}

/** The categories of the blog, to look at. */
@Component({
  selector: 'app-blog-categories',
  imports: [SampleListComponent],
  template: '<app-sample-list [page]="page" [list]="list" />',
})
export default class BlogCategoriesComponent {
  /**
   * Stands before `list` because fields are initialised in order, and the read function of the
   * list relies on it.
   */
  private readonly data = inject(DataService);

  protected readonly list = new PagedList<BlogCategoryDemoRow>({
    // An arrow function, so that `this` stays the component when the list calls it.
    read: () => this.data.getBlogCategories<BlogCategoryDemoRow>(),
    emptied: 'wholeList',
    serial: 'id',
  });
  /**
   * The text of `add` is also the key of its dialog, so change both together. The shared filters
   * and columns follow the category's own, which puts the category first in each. The edit dialog
   * starts with the fixed value 'Advice' and not with one taken from a row.
   */
  protected readonly page: SampleList<BlogCategoryDemoRow> = {
    title: 'Categories',
    trail: ['Pages'],
    add: 'Add Category',
    card: 'Categories List',
    filter: [
      choice('Category', ['Education', 'Advice', 'Academic'], { half: true }),
      ...DATE_AND_STATUS,
    ],
    columns: [{ heading: 'Category', field: 'category' }, ...ADDED_AND_STATUS],
    menu: ROW_MENU,
    ticksBeside: true,
    dialogs: {
      'Add Category': {
        heading: 'Add Category',
        submit: 'Add Category',
        fields: [{ label: 'Category Name' }, STATUS],
      },
      Edit: {
        heading: 'Edit Category',
        submit: 'Save Changes',
        fields: [
          { label: 'Category Name', placeholder: 'Enter Category', value: 'Advice' },
          STATUS,
        ],
      },
    },
    closes: CLOSES_ALL,
  };
}
