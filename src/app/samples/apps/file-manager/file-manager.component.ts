/*
 * Brings together what the file manager page shows: fixed folders, files and videos from a
 * neighbouring module, and a table whose rows come from the data service. The sidebar flag is the
 * one piece of state the class itself changes. The action names and select choices are plain texts
 * with no handler in this class.
 */
import { Component, inject, signal } from '@angular/core';
import { NgTemplateOutlet } from '@angular/common';
import { routes } from '../../../core/route-names';
import { DataService } from '../../../school-data/data.service';
import { PagedList } from '../../../ui/paged-list';
import { SampleColumn } from '../../sample-list/sample-list.model';
import {
  SampleCellDirective,
  SampleTableComponent,
} from '../../sample-list/sample-table.component';
import { PAGE } from '../../../ui/page';
import { FILES, FOLDERS, KINDS, PLACES, VIDEOS } from './files';

/**
 * Dates and sizes are finished texts. Comparing them as they are goes by character, so '9 MB'
 * would come after '10 MB'.
 */
interface FileDemoRow {
  readonly name: string;
  readonly lastModified: string;
  readonly size: string;
  readonly ownedMember: string;
  readonly memberimg: string;
  readonly folderimg: string;
}

/** Folders, files and videos to look at: nothing is stored, moved or deleted. */
@Component({
  selector: 'app-file-manager',
  imports: [PAGE, NgTemplateOutlet, SampleCellDirective, SampleTableComponent],
  styles: `
    video {
      aspect-ratio: 16 / 9;
      object-fit: cover;
    }
    .member + .member {
      margin-inline-start: -0.5rem;
    }
  `,
  templateUrl: './file-manager.component.html',
})
export default class FileManagerComponent {
  private readonly data = inject(DataService);

  /**
   * Starts as true, so the first call of toggleChange turns it off.
   */
  protected readonly appSidebar = signal(true);
  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'Application' },
    { text: 'File Manager' },
  ];
  /**
   * These five fields hand the imported constants to the template. They point to the same arrays
   * and make no copy, so a change made through one would outlast this component.
   */
  protected readonly places = PLACES;
  protected readonly kinds = KINDS;
  protected readonly folders = FOLDERS;
  protected readonly files = FILES;
  protected readonly videos = VIDEOS;
  protected readonly entries = [
    'Details',
    'Share',
    'Copy',
    'Move',
    'Download',
    'Rename',
    'Archeived',
    'Delete',
  ];
  protected readonly choices = [
    {
      label: 'Bulk Actions',
      placeholder: 'Select',
      options: ['Bulk Actions', 'Delete Marked', 'Unmark All', 'Mark All'],
    },
    {
      label: 'Recent',
      placeholder: 'Recent',
      options: ['Recent', 'Last Modified', 'Last Modified by me'],
    },
  ];

  /**
   * The rows are read through a function, which lets the list decide when to ask the service.
   */
  protected readonly list = new PagedList<FileDemoRow>({
    read: () => this.data.getFile<FileDemoRow>(),
    emptied: 'wholeList',
    steps: 2,
  });
  /**
   * Each field has to be a key of FileDemoRow; the two picture fields have no column of their own.
   */
  protected readonly columns: readonly SampleColumn<FileDemoRow>[] = [
    { heading: 'Name', field: 'name' },
    { heading: 'Last Modified', field: 'lastModified' },
    { heading: 'Size', field: 'size' },
    { heading: 'Owned Memebr', field: 'ownedMember' },
  ];

  protected toggleChange(): void {
    this.appSidebar.update((shown) => !shown);
  }
}
