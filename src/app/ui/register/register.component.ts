/*
 * Runs a list page from its `Register`: the table's texts, the filters, and the dialogs that add,
 * edit and delete. `open` notes the chosen row, and `added` and `edited` hold what the dialogs
 * show. `create`, `update` and `delete` build their requests from these and pass them through
 * `send` to the screen's write service, whose outcome appears in the open dialog or on the page.
 * Changes that still wait are laid over the rows and the edit form, and waiting additions are
 * named in the page notice.
 */
import {
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  output,
  signal,
  untracked,
  WritableSignal,
} from '@angular/core';
import { Router } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import { Observable } from 'rxjs';
import { canOpen } from '../../core/access';
import { AuthService } from '../../core/auth.service';
import { correctionOf } from '../../core/correction';
import { SingleWriteService } from '../../core/offline/single-write.service';
import { WriteRecord } from '../../core/offline/write-record';
import { goneIsDeleted } from '../../core/reply';
import { routes } from '../../core/route-names';
import { MARKED_ITEMS } from '../confirm-delete.component';
import { injectIsWanted } from '../is-wanted';
import { SORTS } from '../list-head.component';
import { isFigure } from '../list-rows';
import { Notice } from '../notice.component';
import { openedRow } from '../opened-row';
import { recordForm } from '../record-form';
import { ScreenWriteService } from '../screen-write.service';
import { BadgeColor } from '../status-badge.component';
import { standing, UnsentWrites } from '../unsent-writes';
import { waitingAt } from '../waiting.component';
import { refusalMessage } from '../write-outcome';
import { PAGE } from '../page';
import { amountText, Field, firstValues, nameOf, shownText, textOf, Values } from './fields';
import { FieldsComponent } from './fields.component';
import { Column, Filter, Register } from './register.model';

const COLORS: Readonly<Partial<Record<string, BadgeColor>>> = {
  Active: 'success',
  Inactive: 'danger',
  pending: 'warning',
  approved: 'success',
  disapproved: 'danger',
};

/**
 * A list page with its dialogs, drawn from its description:
 *
 *   <app-record-page [register]="register" (pressed)="details.open()" />
 *
 * `pressed` comes from a button that stands in each row. Further dialogs are the page's own.
 */
@Component({
  selector: 'app-record-page',
  imports: [PAGE, FieldsComponent],
  providers: [ScreenWriteService],
  styles: `
    @media (width >= 62rem) {
      .person {
        white-space: nowrap;
      }
    }
  `,
  templateUrl: './register.component.html',
})
export class RecordPageComponent<T extends { readonly id: number | string }> {
  private readonly unsentWrites = inject(UnsentWrites);
  private readonly record = inject(WriteRecord);
  private readonly translate = inject(TranslateService);
  private readonly singleWrite = inject(SingleWriteService);
  private readonly isWanted = injectIsWanted();
  protected readonly writes = inject(ScreenWriteService);

  readonly register = input.required<Register<T>>();
  readonly pressed = output();
  readonly cleared = output();

  /** Pupils look up books, for example; the leaders keep them. */
  protected readonly mayEdit = canOpen(
    inject(AuthService).userRole(),
    `${inject(Router).url.split(/[?#]/)[0]}/edit`,
  );
  protected readonly colors = COLORS;
  protected readonly sorts = SORTS;
  protected readonly textOf = textOf;
  protected readonly trail = computed(() => {
    const { texts, title, step } = this.register();
    return [
      { key: texts.dashboard, link: routes.adminDashboard },
      { key: texts.management },
      { key: step ?? title },
    ];
  });

  /**
   * Can be written to like a plain signal, but starts again from the first values when the
   * register changes.
   */
  protected readonly added = linkedSignal<Values>(
    computed(() => firstValues(this.register().add?.fields ?? [])),
  );
  /**
   * Without a column marked as the name, the first one that isn't an id names the row.
   */
  protected readonly nameColumn = computed(() => {
    const { columns } = this.register();
    return columns.find(({ isName }) => isName) ?? columns.find(({ as }) => as !== 'id');
  });
  /** The row whose "Edit" or "Delete" was chosen last. */
  protected readonly chosen = openedRow<T>({ renew: () => this.register().list.renew() }, () =>
    this.register().list.tableData(),
  );
  /**
   * Follows the chosen row except where somebody has typed. The waiting changes are read
   * untracked, so a change that joins or leaves the queue does not by itself refill an open form.
   */
  protected readonly edited = recordForm(this.chosen, (row): Values => {
    const { edit, path } = this.register();
    if (!row || !edit?.fill) return firstValues(edit?.fields ?? []);
    // What waits for this record is what the next change starts from.
    return {
      ...edit.fill(row),
      ...untracked(() => this.unsentWrites.changes(`${path}/${row.id}`)),
    };
  });
  /** Recorded, and nothing chosen since: see `EditDialog.once`. */
  protected readonly isSettled = signal(false);
  /**
   * True only for an addition that `waits`, for as long as its `body` makes nothing of the values
   * typed so far.
   */
  protected readonly isIncomplete = computed(() => {
    const { add } = this.register();
    return !!add?.waits && !add.body?.(this.added());
  });

  /**
   * The row's own question comes first, then the register's warning, then the general text; an
   * empty one is passed over.
   */
  protected readonly question = computed(() => {
    const row = this.chosen();
    const { removal, texts } = this.register();
    return (row && removal?.question(row)) || texts.warning || MARKED_ITEMS;
  });

  /** What a write has to say stands where it was sent. */
  protected readonly isInDialog = signal(false);
  /**
   * An open dialog keeps the page silent, so that a message isn't shown twice. Otherwise the last
   * outcome goes before the waiting additions.
   */
  protected readonly pageNotice = computed(() =>
    this.isInDialog() ? null : (this.writes.outcome() ?? this.unsent()),
  );

  protected readonly waiting = waitingAt(() => this.register().path ?? '');

  /** Additions that wait stand in no list yet. The frame names those of an earlier visit. */
  private readonly unsent = computed<Notice | null>(() => {
    const added = this.unsentWrites
      .additions(this.register().path ?? '')
      .filter(({ id }) => this.record.isOfThisVisit(id));
    // One text for each standing, in order of first appearance: two additions with the same
    // standing share a head and are listed as "A, B", and another standing follows after " · ".
    const texts = [...new Set(added.map(standing))].map((head) => {
      const names = added
        .filter((write) => standing(write) === head)
        .map(({ body }) => this.firstText(body as Values));
      return `${this.translate.instant(`writes.${head}`)} ${names.join(', ')}`;
    });
    return texts.length ? { kind: 'warning', text: texts.join(' · ') } : null;
  });

  protected open(dialog: { open(): void }, row: T | null = null): void {
    // An addition passes no row, which also clears the one chosen before. The row is set first, so
    // that the dialog opens on its values.
    this.chosen.open(row);
    this.isSettled.set(false);
    this.isInDialog.set(true);
    dialog.open();
  }

  protected closed(): void {
    this.isInDialog.set(false);
    // Where dialogs close on sending, the reply comes after the closing and must still be shown on
    // the page, so the outcome is kept.
    if (!this.register().texts.closes) this.writes.outcome.set(null);
  }

  /** "Enregistré." was about the last record, and says nothing of what is typed now. */
  protected type(form: WritableSignal<Values>, values: Values): void {
    this.isSettled.set(false);
    // `values` may hold the changed field alone, so it is laid over the rest. Each change makes a
    // new object, which `create` relies on.
    form.update((before) => ({ ...before, ...values }));
    // A refusal stays readable while somebody corrects what was refused; any other message goes.
    this.writes.outcome.update((shown) => (shown?.state === 'refused' ? shown : null));
  }

  protected create(dialog: { close(): void }): void {
    const { add, path, texts } = this.register();
    if (texts.closes) dialog.close();
    if (!add?.body || !add.send) return;
    // Kept as the very object: if `added` still holds it when the write is done, nothing was typed
    // since and the form may be emptied.
    const values = this.added();
    const body = add.body(values);
    if (body) {
      // The content is made of path and body, while `words` is the text a person can recognise the
      // addition by.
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
    } else this.refuse(add.fields, values, add.incomplete);
  }

  protected update(dialog: { close(): void }): void {
    const { edit, texts } = this.register();
    if (texts.closes) dialog.close();
    const row = this.chosen();
    // Once settled, a second press sends nothing until somebody types or opens a row again.
    if (!row || !edit?.send || this.isSettled()) return;
    const body = edit.body?.(this.edited());
    if (!body) return this.refuse(edit.fields, this.edited());
    // The same `body` is made from the record's own values, so that the two can be compared name
    // by name.
    const known = edit.body?.(this.edited.known());
    // What the columns show of the row wins over the form's known values; names without a column
    // keep the known one.
    const held = { ...known, ...this.heldIn(row) };
    const refused = edit.refused ?? 'common.notRecorded';
    // Only an edit with `once` settles; others can be sent again straight away.
    this.send(edit.send(row.id, correctionOf(body, known, held)), 'common.recorded', refused, () =>
      this.isSettled.set(!!edit.once),
    );
  }

  protected delete(): void {
    const { remove, removal } = this.register();
    const row = this.chosen();
    if (!row || !remove) return;
    const refused = removal?.refused ?? 'common.notDeleted';
    // The name is worked out now, while the row is at hand, for the message that follows the
    // reply.
    this.send(
      remove(row.id).pipe(goneIsDeleted),
      'common.deleted',
      refused,
      () => this.forget(row),
      this.rowName(row),
    );
  }

  /** What the columns show of a row, under the names of its form. */
  private heldIn(row: T): Values {
    const { columns } = this.register();
    // Columns without a field are left out. A waiting change under the `typed` name goes before
    // the row's own field.
    return Object.fromEntries(
      columns.flatMap(({ field, typed = field }) =>
        field && typed ? [[typed, (row as Values)[typed] ?? row[field]]] : [],
      ),
    );
  }

  /** What somebody changed lies over a row under the names of its form. */
  protected shown({ as, field, typed = '', missing = '' }: Column<T>, row: T): string {
    const changed = (row as Values)[typed];
    const form = changed === undefined ? [] : (this.register().edit?.fields ?? []);
    // A changed value is in the unit of its form field, not of the column, so that field decides
    // how it is read. Without a change, or without such a field, the column's own `as` applies.
    const source = form.find((one) => nameOf(one) === typed);
    // The amount is already text when `missing` is considered, so zero shows as "0" and only an
    // absent amount gives way to it.
    if (as === 'amount' || as === 'hundredths')
      return amountText(source ?? { as }, source ? changed : field && row[field]) || missing;
    // A changed 'record' field holds an id, which becomes the label of its option. If no option
    // has that id the text is empty, and the row's own field is shown.
    const value = source && shownText(source, changed);
    return value || (field ? textOf(row[field]) || missing : '');
  }

  protected readonly isFigure = isFigure;

  protected rowName(row: T): string {
    const name = this.nameColumn();
    return name ? this.shown(name, row) : '';
  }

  protected picture(row: T): string {
    return textOf((row as { img?: unknown }).img);
  }

  protected offered({ field = '', options, offered }: Filter) {
    // The filter's own options go before its function, and that before the register's choices. An
    // empty list counts as an answer and ends the search.
    return options ?? offered?.() ?? this.register().choices?.offered()[field] ?? [];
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
    called?: string,
  ): void {
    // Translated when the write fails, not when it is sent, so the message is in the language in
    // use by then.
    const refusal = (error: unknown) =>
      refusalMessage(error, this.translate.instant(refused) as string);
    this.writes.send(request, { recorded, refused: refusal, called }, done);
  }

  private refuse(fields: readonly Field[], values: Values, text?: string): void {
    // Pairs the label of each required field with its value, for `lacks` to tell what is missing.
    // A given `text` replaces that.
    const needed = fields
      .filter(({ required }) => required)
      .map((field) => [field.label, values[nameOf(field)]] as const);
    if (text) this.writes.refuse(this.translate.instant(text) as string);
    else this.writes.lacks(Object.fromEntries(needed));
  }

  private wordsOf(values: Values): string {
    // For example "Rooms : A12"; if either part is empty the colon is left out too.
    return [this.translate.instant(this.register().title), this.firstText(values)]
      .filter(Boolean)
      .join(' : ');
  }

  /** The first thing that was typed names the record, or else the records that it joins. */
  private firstText(values: Values): string {
    const fields = this.register().add?.fields ?? [];
    // A field without `as` counts as text. Empty texts are dropped, so an optional first field
    // left blank lets the next one name the record.
    const textsOf = (kind: Field['as']) =>
      fields
        .filter(({ as = 'text' }) => as === kind)
        .map((field) => shownText(field, values[nameOf(field)]))
        .filter(Boolean);
    // An addition that only joins records, say a pupil and a class, is named by both labels with "
    // · " between them.
    return textsOf('text')[0] ?? textsOf('record').join(' · ');
  }

  private forget(row: T): void {
    // Another row may have been opened before the reply came, and that one must stay. Ids are
    // compared because a list read again may hold new objects.
    if (this.chosen()?.id === row.id) this.chosen.close();
  }
}
