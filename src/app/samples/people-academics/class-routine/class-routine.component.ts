/*
 * Shows lessons in a table with a filter, a row menu and dialogs for adding and editing. The
 * component holds no behaviour of its own: it hands two objects to the shared list component, one
 * that reads the rows and one that describes the page. Choices and fields used in several places
 * are constants above the class, so the filter and the dialogs cannot drift apart.
 */
import { Component, inject } from '@angular/core';
import { DataService } from '../../../school-data/data.service';
import { PagedList } from '../../../ui/paged-list';
import { SampleListComponent } from '../../sample-list/sample-list.component';
import {
  CLOSES_ALL,
  ROW_MENU,
  SampleField,
  SampleList,
  STATUS,
} from '../../sample-list/sample-list.model';

/**
 * The columns name these keys as text, so a renamed key must change there too. The times are text
 * here, whereas the clock fields of the Edit dialog start from Date objects.
 */
interface ClassRoutineDemoRow {
  readonly id: string;
  readonly class: string;
  readonly section: string;
  readonly teacher: string;
  readonly subject: string;
  readonly day: string;
  readonly startTime: string;
  readonly endTime: string;
  readonly classRoom: string;
}

const CLASSES = ['I', 'II', 'III'];
const SECTIONS = ['A', 'B', 'C'];
/**
 * The Edit dialog starts from TEACHERS[0], now Moreau, so a new order changes what it shows first.
 */
const TEACHERS = ['Moreau', 'Okafor', 'Silva', 'Novak'];
const DAYS = ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday'];
const ROOMS = ['101', '102', '103'];

/** The filter panel and the dialog for a new lesson hold the same choices. */
const CLASS: SampleField = { label: 'Class', options: CLASSES, name: 'class' };
const SECTION: SampleField = { label: 'Section', options: SECTIONS, name: 'section' };
const TEACHER: SampleField = { label: 'Teacher', options: TEACHERS, name: 'teacher' };
const DAY: SampleField = { label: 'Day', options: DAYS, name: 'day' };

/**
 * Gives today's date at a local time: at(6, 30) is 06:30 today, with the seconds and milliseconds
 * of the present moment left in. setHours returns a number, not a date, hence the outer new Date.
 */
const at = (hour: number, minute: number) => new Date(new Date().setHours(hour, minute));

/** The lessons of a week, to look at. */
@Component({
  selector: 'app-class-routine',
  imports: [SampleListComponent],
  template: '<app-sample-list [page]="page" [list]="list" />',
})
export default class ClassRoutineComponent {
  /**
   * Stands before the list because fields are set in order, and read needs it whenever it is
   * called.
   */
  private readonly data = inject(DataService);

  protected readonly list = new PagedList<ClassRoutineDemoRow>({
    read: () => this.data.getClassRoutine<ClassRoutineDemoRow>(),
    emptied: 'wholeList',
    serial: 'key',
    steps: 2,
  });
  /**
   * The text of add is also the key of its dialog, so change the two together. The values under
   * Edit are fixed and do not come from a row.
   */
  protected readonly page: SampleList<ClassRoutineDemoRow> = {
    title: 'Class Routine',
    trail: ['Academic'],
    add: 'Add Class Routine',
    card: 'Class Routine',
    filter: [CLASS, SECTION, TEACHER, { label: 'Room No', options: ROOMS, name: 'room' }, DAY],
    columns: [
      { heading: 'ID', field: 'id', as: 'link' },
      { heading: 'Class', field: 'class' },
      { heading: 'Section', field: 'section' },
      { heading: 'Teacher', field: 'teacher' },
      { heading: 'Subject', field: 'subject', isName: true },
      { heading: 'Day', field: 'day' },
      { heading: 'Start Time', field: 'startTime' },
      { heading: 'End Time', field: 'endTime' },
      { heading: 'Class Room', field: 'classRoom' },
    ],
    menu: ROW_MENU,
    dialogs: {
      'Add Class Routine': {
        heading: 'Add Class Routine',
        submit: 'Add Class Routine',
        fields: [
          TEACHER,
          CLASS,
          SECTION,
          DAY,
          { label: 'Start Time', as: 'clock', placeholder: 'Choose', half: true },
          { label: 'End Time', as: 'clock', placeholder: 'Choose', half: true },
          { label: 'Class Room', options: ROOMS, name: 'room' },
          STATUS,
        ],
      },
      Edit: {
        heading: 'Edit Class Routine',
        submit: 'Save Changes',
        fields: [
          { label: 'Teacher', options: TEACHERS, value: TEACHERS[0] },
          { label: 'Class', options: CLASSES, value: 'I' },
          { label: 'Section', options: SECTIONS, value: 'A' },
          { label: 'Day', options: DAYS, value: 'Monday' },
          { label: 'Start Time', as: 'clock', placeholder: 'Choose', half: true, value: at(6, 30) },
          { label: 'End Time', as: 'clock', placeholder: 'Choose', half: true, value: at(8, 30) },
          { label: 'Class Room', options: ROOMS, value: '101' },
          STATUS,
        ],
      },
    },
    closes: CLOSES_ALL,
  };
}
