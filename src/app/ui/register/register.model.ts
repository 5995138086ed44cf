import { HttpContext } from '@angular/common/http';
import { Observable } from 'rxjs';
import { Choice } from '../choice.component';
import { ListFilters } from '../list-filters';
import { PagedList } from '../paged-list';
import { Field, Values } from './fields';

export interface Column<T> {
  readonly heading: string;
  /** Shown as it came, and what its heading sorts by. */
  readonly field?: keyof T & string;
  /** Where the heading sorts by something else. */
  readonly sortedBy?: keyof T & string;
  /** 'amount' holds francs and 'hundredths' hundredths, as in a form; both are shown in francs. */
  readonly as?:
    | 'id'
    | 'person'
    | 'date'
    | 'amount'
    | 'hundredths'
    | 'status'
    | 'active'
    | 'badge'
    | 'button'
    | 'email';
  /** What stands on a button or badge; for a 'status' the beginning of its texts' keys. */
  readonly text?: string;
  /** The smaller line under a person's name. */
  readonly line?: keyof T & string;
  readonly link?: string;
  /** The field of the edit form that holds it: a change that waits is shown at once. */
  readonly typed?: string;
  /** Stands for a value that is missing. */
  readonly missing?: string;
  /** What a phone shows of a row first. */
  readonly isName?: boolean;
}

export interface Filter {
  readonly label: string;
  readonly options?: readonly (string | Choice)[];
  /** The value of the rows that this choice compares; without one it changes nothing. */
  readonly field?: string;
  readonly placeholder?: string;
  readonly offered?: () => readonly Choice[];
}

export interface AddDialog {
  /** On the button that opens the dialog. */
  readonly button: string;
  readonly heading: string;
  readonly submit: string;
  readonly fields: readonly Field[];
  /** What is sent, or null while something is missing. */
  readonly body?: (values: Values) => object | null;
  readonly send?: (body: object, context: HttpContext) => Observable<unknown>;
  /** The button rests while something is missing. */
  readonly waits?: boolean;
  readonly sending?: string;
  readonly refused?: string;
  /** Said when something is missing. */
  readonly incomplete?: string;
}

export interface EditDialog<T> {
  readonly heading: string;
  readonly submit: string;
  readonly fields: readonly Field[];
  /** The row's values; without it the dialog shows a sample and records nothing. */
  readonly fill?: (row: T) => Values;
  readonly body?: (values: Values) => object | null;
  readonly send?: (id: number | string, body: object) => Observable<unknown>;
  readonly refused?: string;
  /** Recorded, it is sent again only when something else is chosen. */
  readonly once?: boolean;
}

/** A list page, told as data. Texts are keys of the language files or stand as they are. */
export interface Register<T extends { readonly id: number | string }> {
  readonly title: string;
  /** The last step of the trail when it is not the title. */
  readonly step?: string;
  readonly card: string;
  readonly texts: RegisterTexts;
  readonly filters: readonly Filter[];
  readonly choices?: ListFilters<string>;
  readonly columns: readonly Column<T>[];
  readonly list: PagedList<T>;
  /** Where its records are written. */
  readonly path?: string;
  readonly add?: AddDialog;
  readonly edit?: EditDialog<T>;
  readonly remove?: (id: number | string) => Observable<unknown>;
  /** Words of its own for a deletion. */
  readonly removal?: { readonly refused: string; readonly question: (row: T) => string };
}

export interface RegisterTexts {
  readonly dashboard: string;
  readonly management: string;
  readonly filter: string;
  readonly reset: string;
  readonly apply: string;
  readonly select: string;
  readonly search: string;
  readonly empty: string;
  readonly action: string;
  readonly edit: string;
  readonly remove: string;
  readonly cancel: string;
  readonly confirm: string;
  /** The question before a deletion, and what it says. */
  readonly confirmation?: string;
  readonly warning?: string;
  readonly sort?: string;
  readonly sorts?: readonly string[];
  /** Dialogs and the filter panel close with each of their buttons. */
  readonly closes?: boolean;
}

export const ENGLISH: RegisterTexts = {
  dashboard: 'Dashboard',
  management: 'Management',
  filter: 'Filter',
  reset: 'Reset',
  apply: 'Apply',
  select: 'Select',
  search: 'Search...',
  empty: 'No records found',
  action: 'Action',
  edit: 'Edit',
  remove: 'Delete',
  cancel: 'Cancel',
  confirm: 'Yes, Delete',
};

export const ACTIVITY = ['Active', 'Inactive'];
