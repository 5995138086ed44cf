import {
  Component,
  computed,
  contentChildren,
  input,
  output,
  signal,
  viewChild,
  viewChildren,
} from '@angular/core';
import { routes } from '../../core/route-names';
import { ConfirmDeleteComponent } from '../../ui/confirm-delete.component';
import { SORTS } from '../../ui/list-head.component';
import { PAGE } from '../../ui/page';
import { PagedList } from '../../ui/paged-list';
import { SampleDialogComponent } from './sample-dialog.component';
import { SampleFieldsComponent } from './sample-fields.component';
import { Closing, SampleList, SampleValues } from './sample-list.model';
import { SampleCellDirective, SampleTableComponent } from './sample-table.component';

/**
 * A list page that only shows the look, drawn from its description. The page brings the cells that are
 * more than a text, and what its buttons open beyond the dialogs described:
 *
 *   <app-sample-list [page]="page" [list]="list" (pressed)="...">
 *     <ng-template [appCellOf]="list" heading="Name" let-row><app-person-cell ... /></ng-template>
 *   </app-sample-list>
 *
 * `pressed` tells the text of the button or menu entry; `press` does what such a button does.
 */
@Component({
  selector: 'app-sample-list',
  imports: [PAGE, SampleDialogComponent, SampleFieldsComponent, SampleTableComponent],
  templateUrl: './sample-list.component.html',
})
export class SampleListComponent<T extends object> {
  readonly page = input.required<SampleList<T>>();
  readonly list = input.required<PagedList<T>>();
  readonly pressed = output<string>();

  protected readonly sorts = SORTS;
  protected readonly cells = contentChildren<SampleCellDirective<T>>(SampleCellDirective);
  protected readonly values = signal<SampleValues>({});
  protected readonly trail = computed(() => {
    const { trail, step, title } = this.page();
    const steps = [...trail, step ?? title].map((text) => ({ text }));
    return [{ text: 'Dashboard', link: routes.adminDashboard }, ...steps];
  });
  protected readonly dialogs = computed(() => Object.entries(this.page().dialogs ?? {}));

  private readonly shown = viewChildren(SampleDialogComponent);
  private readonly deletion = viewChild.required(ConfirmDeleteComponent);

  press(button: string): void {
    const index = this.dialogs().findIndex(([opener]) => opener === button);
    if (index >= 0) this.shown()[index].open();
    else if (button === 'Delete') this.deletion().open();
    this.pressed.emit(button);
  }

  protected closes(part: Closing): boolean {
    return this.page().closes?.includes(part) ?? false;
  }
}
