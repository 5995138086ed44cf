import { Choice } from '../../ui/choice.component';
import { BadgeColor } from '../../ui/status-badge.component';

/** Whether it can be chosen, typed or switched: nothing reads it, but it lasts while the page is shown. */
export interface SampleField {
  readonly label: string;
  /**
   * 'calendar' and 'clock' open a panel, 'date' and 'time' are the browser's own fields, 'note' only
   * shows its label. A field with `options` is a list to choose one from, or with 'several' more than one;
   * 'radio' shows them all.
   */
  readonly as?:
    | 'text'
    | 'area'
    | 'switch'
    | 'radio'
    | 'several'
    | 'calendar'
    | 'clock'
    | 'date'
    | 'time'
    | 'note';
  readonly options?: readonly (string | Choice)[];
  /** The placeholder can be chosen again. */
  readonly clearable?: boolean;
  readonly placeholder?: string;
  /** What it holds at first: a text, a date for 'calendar' and 'clock', true or false for 'switch'. */
  readonly value?: string | boolean | Date;
  /** Fields of one name hold one value, wherever on the page they stand. */
  readonly name?: string;
  /** Stands beside its neighbour, or beside both of them. */
  readonly half?: boolean;
  readonly third?: boolean;
}

export interface SampleDialog {
  readonly heading: string;
  readonly submit: string;
  readonly fields: readonly SampleField[];
}

export interface SampleColumn<T> {
  readonly heading: string;
  readonly field?: keyof T & string;
  /** What the heading sorts by: the field shown, unless told otherwise. '' takes the sorting away. */
  readonly sort?: string;
  /** 'link' looks like one and leads nowhere. */
  readonly as?: 'text' | 'link' | 'badge';
  readonly colors?: Readonly<Record<string, BadgeColor>>;
  /** The colour of a badge that `colors` leaves out. */
  readonly color?: BadgeColor;
  /** What a phone shows of a row first. */
  readonly isName?: boolean;
}

/** What closes when its confirming button is pressed; the rest stays open. */
export type Closing = 'filter' | 'dialogs' | 'deletion';

/** A list page that only shows the look, told as data. */
export interface SampleList<T> {
  readonly title: string;
  /** What the tab calls the page, where another has the same title. */
  readonly pageTitle?: string;
  /** The steps between "Dashboard" and this page, and its own when that is not the title. */
  readonly trail: readonly string[];
  readonly step?: string;
  /** On the button in the page's head. */
  readonly add?: string;
  readonly card: string;
  /** Without it there is no filter panel. */
  readonly filter?: readonly SampleField[];
  readonly noSortMenu?: boolean;
  readonly columns: readonly SampleColumn<T>[];
  /** The menu of each row. */
  readonly menu?: readonly string[];
  /** The heading over the menus turns the rows round. */
  readonly sortsByMenu?: boolean;
  /** A click beside the box over the ticks sets the rows too, and leaves the box. */
  readonly ticksBeside?: boolean;
  /** By the text of the button or menu entry that opens them. "Delete" opens the usual question. */
  readonly dialogs?: Readonly<Record<string, SampleDialog>>;
  readonly closes?: readonly Closing[];
}

export type SampleValues = Readonly<Record<string, unknown>>;

/** A field whose options begin with an empty "Select". */
export const choice = (
  label: string,
  options: readonly string[],
  more: Partial<SampleField> = {},
): SampleField => ({ label, options, clearable: true, ...more });

export const CLOSES_ALL: readonly Closing[] = ['filter', 'dialogs', 'deletion'];

export const ROW_MENU = ['Edit', 'Delete'] as const;

/** The block that most dialogs end with. */
export const STATUS: SampleField = { label: 'Status', as: 'switch' };
