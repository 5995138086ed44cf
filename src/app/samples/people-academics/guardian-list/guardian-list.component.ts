/*
 * Lists the guardians in the shared table and opens the shared guardian dialogs from it. Three
 * columns get their own cell templates, which are tied to the columns by heading. Buttons in those
 * cells and buttons reported by the list both end in press, which picks a dialog by the text of
 * the button. The page object therefore has no dialogs of its own.
 */
import { Component, inject, viewChild } from '@angular/core';
import { routes } from '../../../core/route-names';
import { DataService } from '../../../school-data/data.service';
import { AvatarComponent } from '../../../ui/avatar.component';
import { PagedList } from '../../../ui/paged-list';
import { PersonCellComponent } from '../../../ui/person-cell.component';
import { SampleListComponent } from '../../sample-list/sample-list.component';
import { choice, SampleList } from '../../sample-list/sample-list.model';
import { SampleCellDirective } from '../../sample-list/sample-table.component';
import { GuardianDialogsComponent } from '../guardians/guardian-dialogs.component';
import { GuardianViewsComponent } from '../guardians/guardian-views.component';
import { CHILDREN, GUARDIANS } from '../guardians/guardian-names';

/**
 * The spelling of the keys, capitals included, is what the cell templates and columns read by. The
 * compiler takes it on trust, as the rows are not checked at run time.
 */
interface GuardianDemoRow {
  readonly id: string;
  readonly GuardianImage: string;
  readonly ChildImage: string;
  readonly name: string;
  readonly Addedon: string;
  readonly Child: string;
  readonly class: string;
  readonly phone: string;
  readonly email: string;
}

/** The guardians of a school with their children, to look at. */
@Component({
  selector: 'app-guardian-list',
  imports: [
    AvatarComponent,
    GuardianDialogsComponent,
    GuardianViewsComponent,
    PersonCellComponent,
    SampleCellDirective,
    SampleListComponent,
  ],
  template: `
    <app-sample-list [page]="page" [list]="list" (pressed)="press($event)">
      <app-guardian-views views />
      <ng-template [appCellOf]="list" heading="ID" let-row>
        <button type="button" class="btn btn-link p-0" (click)="press('View Guardian')">
          {{ row.id }}
        </button>
      </ng-template>
      <ng-template [appCellOf]="list" heading="Guardian Name" let-row>
        <button
          type="button"
          class="btn btn-link d-flex align-items-center gap-2 p-0 text-start"
          (click)="press('View Guardian')"
        >
          <app-avatar [name]="row.name" [picture]="row.GuardianImage" />
          <span>
            {{ row.name }}
            <small class="d-block text-body-secondary">{{ row.Addedon }}</small>
          </span>
        </button>
      </ng-template>
      <ng-template [appCellOf]="list" heading="Child" let-row>
        <app-person-cell
          [name]="row.Child"
          [picture]="row.ChildImage"
          [line]="row.class"
          [link]="routes.studentDetails"
        />
      </ng-template>
    </app-sample-list>
    <app-guardian-dialogs [child]="child" />
  `,
})
export default class GuardianListComponent {
  private readonly data = inject(DataService);
  /**
   * A required view child can be read only once the view exists, and throws before that. Here it
   * is read on a press, which comes later.
   */
  private readonly dialogs = viewChild.required(GuardianDialogsComponent);

  protected readonly routes = routes;
  /**
   * The dialogs offer all four children, while the filter takes slice(0, 3), which leaves Lina,
   * Mateo and Noel.
   */
  protected readonly child = [choice('Child', CHILDREN)];
  protected readonly list = new PagedList<GuardianDemoRow>({
    read: () => this.data.getGuardian<GuardianDemoRow>(),
    emptied: 'wholeList',
  });
  /**
   * The headings ID, Guardian Name and Child are repeated in the cell templates, so rename them in
   * both places.
   */
  protected readonly page: SampleList<GuardianDemoRow> = {
    title: 'Guardian',
    trail: ['People'],
    add: 'Add Guardian',
    card: 'Guardians List',
    filter: [
      choice('Guardian', GUARDIANS),
      choice('Child', CHILDREN.slice(0, 3)),
      choice('Class', ['I', 'II', 'III']),
      choice('Status', ['Active', 'Inactive']),
    ],
    // The headings of the names order nothing: up leaves the rows, down turns them round.
    columns: [
      { heading: 'ID', field: 'id' },
      { heading: 'Guardian Name', sort: 'guardian', isName: true },
      { heading: 'Child', sort: 'child' },
      { heading: 'Phone', field: 'phone' },
      { heading: 'Email', field: 'email' },
    ],
    menu: ['View Guardian', 'Edit', 'Delete'],
  };

  /**
   * Receives the text of a button, not its row, so the dialogs cannot tell which guardian was
   * chosen.
   */
  protected press(button: string): void {
    const { add, edit, view } = this.dialogs();
    if (button === 'Delete') return; // The list asks by itself.
    // The table holds the signals themselves; the line below reads the chosen one and opens its
    // dialog. View Guardian, for example, leads to view.
    const opened = { 'Add Guardian': add, 'View Guardian': view, Edit: edit };
    // The cast silences the compiler: a text without a key above finds undefined, and calling that
    // throws. A new entry in the menu or a new text for add needs its key in the table.
    opened[button as keyof typeof opened]().open();
  }
}
