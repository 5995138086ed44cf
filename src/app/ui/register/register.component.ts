import { HttpErrorResponse } from '@angular/common/http';
import { Component, computed, inject, input, linkedSignal, output, signal } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { Observable, tap } from 'rxjs';
import { apiUrl } from '../../../environments/environment';
import { SingleWriteService } from '../../core/offline/single-write.service';
import { SyncManager } from '../../core/offline/sync-manager';
import { goneIsDeleted } from '../../core/reply';
import { routes } from '../../core/route-names';
import { ChoiceComponent } from '../choice.component';
import { ConfirmDeleteComponent, MARKED_ITEMS } from '../confirm-delete.component';
import { DialogComponent } from '../dialog.component';
import { injectIsWanted } from '../is-wanted';
import { LIST_PAGE } from '../list-page';
import { NoticeComponent } from '../notice.component';
import { PersonCellComponent } from '../person-cell.component';
import { ScreenWriteService } from '../screen-write.service';
import { BadgeColor } from '../status-badge.component';
import { refusalMessage } from '../write-outcome';
import { firstValues, nameOf, textOf, trimmed, Values } from './fields';
import { FieldsComponent } from './fields.component';
import { Filter, Register } from './register.model';

const COLORS: Readonly<Record<string, BadgeColor>> = { Active: 'success', Inactive: 'danger' };

/**
 * A list page with its dialogs, drawn from its description:
 *
 *   <app-register [register]="register" (pressed)="details.open()" />
 *
 * `pressed` comes from a button that stands in each row. Further dialogs are the page's own.
 */
@Component({
  selector: 'app-register',
  imports: [
    LIST_PAGE,
    ChoiceComponent,
    ConfirmDeleteComponent,
    DialogComponent,
    FieldsComponent,
    NoticeComponent,
    PersonCellComponent,
    TranslatePipe,
  ],
  providers: [ScreenWriteService],
  styles: `
    @media (min-width: 992px) {
      .person {
        white-space: nowrap;
      }
    }
  `,
  templateUrl: './register.component.html',
})
export class RegisterComponent<T extends { readonly id: number | string }> {
  private readonly sync = inject(SyncManager);
  private readonly translate = inject(TranslateService);
  private readonly singleWrite = inject(SingleWriteService);
  private readonly isWanted = injectIsWanted();
  protected readonly writes = inject(ScreenWriteService);

  readonly register = input.required<Register<T>>();
  readonly pressed = output();

  protected readonly colors = COLORS;
  protected readonly textOf = textOf;
  protected readonly trail = computed(() => {
    const { texts, title, step } = this.register();
    return [
      { key: texts.dashboard, link: routes.adminDashboard },
      { key: texts.management },
      { key: step ?? title },
    ];
  });

  protected readonly added = linkedSignal<Values>(() =>
    firstValues(this.register().add?.fields ?? []),
  );
  protected readonly edited = linkedSignal<Values>(() =>
    firstValues(this.register().edit?.fields ?? []),
  );
  /** The row whose "Edit" or "Delete" was chosen last. */
  protected readonly chosen = signal<T | null>(null);
  protected readonly isIncomplete = computed(() => {
    const { add } = this.register();
    return !!add?.waits && !add.body?.(this.added());
  });

  protected readonly question = computed(() => {
    const row = this.chosen();
    return (row && this.register().removal?.question(row)) || MARKED_ITEMS;
  });

  /** Each opening of a dialog, and the one that sent last: the answer belongs to nobody else. */
  private readonly opening = signal<object | null>(null);
  private readonly sender = signal<object | null>(null);
  private readonly isInDialog = computed(
    () => !!this.opening() && this.opening() === this.sender(),
  );
  protected readonly dialogNotice = computed(() =>
    this.isInDialog() ? this.writes.outcome() : null,
  );
  protected readonly pageNotice = computed(() =>
    this.isInDialog() ? null : this.writes.outcome(),
  );

  private readonly waiting = computed(() => {
    const { path } = this.register();
    const address = apiUrl + path;
    return this.sync
      .queueItems()
      .filter(({ status, url }) => status !== 'failed' && `${url}/`.startsWith(`${address}/`));
  });

  protected open(dialog: { open(): void }, row: T | null = null): void {
    this.chosen.set(row);
    this.opening.set({});
    this.writes.outcome.set(null);
    dialog.open();
  }

  protected openEdit(dialog: { open(): void }, row: T): void {
    const { edit, path } = this.register();
    // All fields are sent: what waits for this record must not be undone.
    if (edit?.fill)
      this.edited.set({ ...edit.fill(row), ...this.sync.waitingChanges(`${path}/${row.id}`) });
    this.open(dialog, row);
  }

  protected closed(): void {
    if (this.isInDialog() && !this.writes.busy()) this.writes.outcome.set(null);
    this.opening.set(null);
  }

  protected create(dialog: { close(): void }): void {
    const { add, path, texts } = this.register();
    if (texts.closes) dialog.close();
    if (!add?.body || !add.send) return;
    const values = this.added();
    const body = add.body(values);
    if (body) {
      const attempt = this.singleWrite.attempt({
        content: [path, body],
        about: path,
        words: this.wordsOf(values),
        form: values,
      });
      if (!this.isWanted(attempt)) return;
      this.send(
        add.send(body, attempt.context),
        'common.recorded',
        add.refused ?? 'common.notRecorded',
        () =>
          // Closed and opened again, the dialog may hold the next record by now.
          this.added.update((now) => (now === values ? firstValues(add.fields, values) : now)),
      );
    } else if (add.incomplete) {
      this.sender.set(null);
      this.writes.refuse(this.translate.instant(add.incomplete) as string);
    }
  }

  protected update(dialog: { close(): void }): void {
    const { edit, texts } = this.register();
    if (texts.closes) dialog.close();
    const row = this.chosen();
    const body = edit?.body?.(this.edited());
    if (!row || !edit?.send || !body) return;
    const refused = edit.refused ?? 'common.notRecorded';
    this.send(edit.send(row.id, body), 'common.recorded', refused, () => {
      if (edit.once) this.forget(row);
    });
  }

  protected delete(): void {
    const { remove, removal } = this.register();
    const row = this.chosen();
    if (!row || !remove) return;
    const refused = removal?.refused ?? 'common.notDeleted';
    this.send(remove(row.id).pipe(goneIsDeleted), 'common.deleted', refused, () =>
      this.forget(row),
    );
  }

  protected isWaiting({ id }: T): boolean {
    return this.waiting().some(({ url }) => url.endsWith(`/${id}`));
  }

  protected isGoing({ id }: T): boolean {
    return this.waiting().some(({ url, method }) => method === 'DELETE' && url.endsWith(`/${id}`));
  }

  protected picture(row: T): string {
    return textOf((row as { img?: unknown }).img);
  }

  protected offered({ field, options, offered }: Filter) {
    return (field && this.register().choices?.offered()[field]) || offered?.() || options || [];
  }

  protected picked({ field }: Filter): string {
    return (field && this.register().choices?.picked()[field]) || '';
  }

  protected pick({ field }: Filter, value: string): void {
    if (field) this.register().choices?.pick(field, value);
  }

  private send(
    request: Observable<unknown>,
    recorded: string,
    refused: string,
    done: () => void,
  ): void {
    this.sender.set(this.register().texts.closes ? null : this.opening());
    const refusal = (error: unknown) =>
      refusalMessage(error, this.translate.instant(refused) as string);
    const isGone = (error: unknown) => error instanceof HttpErrorResponse && error.status === 404;
    const told = request.pipe(
      tap({ error: (error) => isGone(error) && this.register().list.reload() }),
    );
    this.writes.send(told, { recorded, refused: refusal }, () => {
      done();
      this.register().list.reload();
    });
  }

  /** By the first thing that was typed, which names the record in every form. */
  private wordsOf(values: Values): string {
    const { add, title } = this.register();
    const name = add?.fields
      .filter(({ as = 'text' }) => as === 'text')
      .map((field) => trimmed(values[nameOf(field)]))
      .find(Boolean);
    return [this.translate.instant(title), name].filter(Boolean).join(' : ');
  }

  private forget(row: T): void {
    this.chosen.update((chosen) => (chosen === row ? null : chosen));
  }
}
