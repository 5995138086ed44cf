/*
 * Draws one table cell from a column's description and a row. The template takes the first kind it
 * finds, in the order day, button, person, badge, plain text, so a column with both `press` and
 * `person` shows a button. Apart from the day mark, these all show the one computed `text`.
 */
import { Component, computed, input } from '@angular/core';
import { isFigure } from '../../ui/list-rows';
import { PersonCellComponent } from '../../ui/person-cell.component';
import { StatusBadgeComponent } from '../../ui/status-badge.component';
import { DayMarkComponent } from '../attendance-grid/day-mark.component';
import { ReportColumn } from '../report-column';

/** `<td [appReportCell]="column" [row]="row"></td>` */
@Component({
  // A table accepts no element of ours between its row and its cells.
  // eslint-disable-next-line @angular-eslint/component-selector
  selector: 'td[appReportCell]',
  host: { '[class.text-nowrap]': 'isFigure(text())' },
  imports: [DayMarkComponent, PersonCellComponent, StatusBadgeComponent],
  template: `
    @let column = appReportCell();
    @if (column.day; as day) {
      <app-day-mark [mark]="day.mark(row())" />
    } @else if (column.press; as press) {
      <button type="button" class="btn btn-sm btn-light" (click)="press(row())">
        {{ text() }}
        @if (of(); as name) {
          <span class="visually-hidden"> : {{ name }}</span>
        }
      </button>
    } @else if (column.person; as person) {
      @if (text()) {
        <app-person-cell
          [name]="text()"
          [picture]="fieldText(person.picture)"
          [line]="person.line && fieldText(person.line)"
          [link]="person.link?.(row())"
        />
      }
    } @else if (column.badge; as badge) {
      @if (text()) {
        <app-status-badge
          [text]="text()"
          [colors]="(isWord() && badge.colors) || {}"
          [color]="badge.color ?? 'light'"
          [dot]="badge.dot"
        />
      }
    } @else {
      {{ text() }}
    }
  `,
})
export class ReportCellComponent<T extends object> {
  readonly appReportCell = input.required<ReportColumn<T>>();
  readonly row = input.required<T>();
  /** Whose row it is, for a reader. */
  readonly of = input<string>();

  /**
   * The column's own `text` wins over its `field`, and a column with neither gives an empty cell.
   * An empty result also keeps the person or the badge from being drawn.
   */
  protected readonly text = computed(() => {
    const { text, field } = this.appReportCell();
    return text ? text(this.row()) : field ? this.fieldText(field) : '';
  });
  /**
   * Templates and host bindings see members of the class alone, so the imported function is made
   * one.
   */
  protected readonly isFigure = isFigure;
  /** Colours belong to words: the number 100 is not the text "100". */
  protected readonly isWord = computed(() => {
    // The raw value is tested, since `text` has already made a string of it. 'Active' passes and
    // gets its colour; the number 100 doesn't, and takes the badge's `color` or 'light'.
    const { field } = this.appReportCell();
    return !!field && typeof this.row()[field] === 'string';
  });

  /**
   * Null and undefined become empty, but 0 stays '0'.
   */
  protected fieldText(field: keyof T): string {
    return String(this.row()[field] ?? '');
  }
}
