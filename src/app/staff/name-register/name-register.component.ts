/*
 * Shows a paged list of names with a form that adds to it. The parent supplies the texts and the
 * functions that read and create, so the component itself knows neither departments nor
 * designations. An added name goes through the screen's write service, and then the list is read
 * again.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { Observable } from 'rxjs';
import { routes } from '../../core/route-names';
import { ChoiceComponent } from '../../ui/choice.component';
import { ConfirmDeleteComponent } from '../../ui/confirm-delete.component';
import { DialogComponent } from '../../ui/dialog.component';
import { LIST_PAGE } from '../../ui/list-page';
import { PagedList } from '../../ui/paged-list';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { SwitchComponent } from '../../ui/switch.component';
import { refusalMessage } from '../../ui/write-outcome';

export interface RegisterEntry {
  readonly ids: string;
  readonly name: string;
  readonly status: string;
}

/** What tells one register from the other. */
export interface RegisterTexts {
  readonly title: string;
  readonly heading: string;
  readonly add: string;
  readonly column: string;
  readonly label: string;
  readonly create: string;
  readonly refused: string;
  /** The id as text, or the place in the list. */
  readonly idSort: 'id' | 'ids';
  /**
   * These names are given by the parent and are not derived from the rows that were read.
   */
  readonly filterNames: readonly string[];
  readonly edit: { heading: string; value: string; placeholder: string };
}

/** A short list of names that the office extends: departments, designations. */
@Component({
  selector: 'app-name-register',
  imports: [
    ChoiceComponent,
    ConfirmDeleteComponent,
    DialogComponent,
    FormsModule,
    LIST_PAGE,
    SwitchComponent,
  ],
  providers: [ScreenWriteService],
  templateUrl: './name-register.component.html',
})
export class NameRegisterComponent {
  protected readonly writes = inject(ScreenWriteService);

  readonly texts = input.required<RegisterTexts>();
  /** Where the server keeps the names. */
  readonly path = input.required<string>();
  /**
   * The input holds a function, so reading it takes two calls: the first gets the function out of
   * the signal, the second starts the read.
   */
  readonly read = input.required<() => Observable<readonly RegisterEntry[]>>();
  readonly create = input.required<(entry: object) => Observable<unknown>>();

  /**
   * A required input has no value while the component is being created, so the title is read only
   * when the trail is computed.
   */
  protected readonly trail = computed(() => [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'HRM' },
    { text: this.texts().title },
  ]);
  protected readonly list = new PagedList<RegisterEntry>({
    // The arrow function puts off the access to the `read` input until the list reads. Passing
    // `this.read()` directly would throw here, since the input is not set yet.
    read: () => this.read()(),
    reads: 'once',
    // One text for both fields, so a row is searched as "Library Active", for example.
    searchIn: ({ name, status }) => [`${name} ${status}`],
    matches: 'paged',
    box: 'typed',
    serial: 'id',
  });

  protected readonly name = signal('');
  protected readonly isActive = signal(true);

  protected add(): void {
    const name = this.name().trim();
    // A name of blanks alone ends here without a message and without touching the last outcome.
    if (!name) return;
    // The text is fetched when the error comes, so it is the one that belongs to the register then
    // shown.
    const refused = (error: unknown) => refusalMessage(error, this.texts().refused);
    // The message of the previous attempt goes before the new one starts.
    this.writes.outcome.set(null);
    // The fields are emptied only in the callback, so a refused name stays there to be corrected.
    // The switch goes back to active, its value at the start.
    this.writes.send(this.create()({ name, is_active: this.isActive() }), { refused }, () => {
      this.name.set('');
      this.isActive.set(true);
      this.list.reload();
    });
  }
}
