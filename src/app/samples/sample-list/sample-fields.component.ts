/*
 * Prepares field descriptions for drawing and keeps what the user enters. Reads go through `all`,
 * which lays the entries over the starting values; `set` writes to `values`, which makes `all`
 * compute again. `key` names the slot of a field for both ways, so they have to use it alike.
 */
import { Component, computed, input, model } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { NgSelectComponent } from '@ng-select/ng-select';
import { DateFieldComponent } from '../../ui/date-field.component';
import { Field } from '../../ui/register/fields';
import { FieldsComponent } from '../../ui/register/fields.component';
import { TimeFieldComponent } from '../../ui/time-field.component';
import { SampleField, SampleValues } from './sample-list.model';

/**
 * Shared by all instances, so each gets its own number.
 */
let count = 0;

/** The fields of a filter panel or dialog, drawn from their table. */
@Component({
  selector: 'app-sample-fields',
  imports: [
    DateFieldComponent,
    FormsModule,
    NgSelectComponent,
    FieldsComponent,
    TimeFieldComponent,
  ],
  host: { class: 'row gx-3' },
  templateUrl: './sample-fields.component.html',
})
export class SampleFieldsComponent {
  readonly fields = input.required<readonly SampleField[]>();
  readonly values = model<SampleValues>({});

  /**
   * Keeps equal labels apart: 'Role Name' is stored as 'sample-1 Role Name' in the first instance
   * and 'sample-2 Role Name' in the second.
   */
  protected readonly form = `sample-${++count}`;

  /**
   * The order matters: entries come last and win, even when one is null because the field was
   * cleared.
   */
  protected readonly all = computed<SampleValues>(() => ({
    ...Object.fromEntries(this.fields().map((field) => [this.key(field), field.value])),
    ...this.values(),
  }));

  protected readonly drawn = computed(() =>
    this.fields().map((field) => ({ ...field, shared: [this.shared(field)] })),
  );

  protected value(field: SampleField): unknown {
    return this.all()[this.key(field)];
  }

  /**
   * Anything but a `Date`, such as a text or no value, counts as no date.
   */
  protected date(field: SampleField): Date | null {
    const value = this.value(field);
    return value instanceof Date ? value : null;
  }

  protected set(field: SampleField, value: unknown): void {
    // A new object is needed, since a signal ignores a change made inside the same one.
    this.values.update((values) => ({ ...values, [this.key(field)]: value }));
  }

  /** What is no sample's own is drawn like any other field. */
  private shared({ as, options, ...field }: SampleField): Field {
    const name = this.key(field);
    // 'Select' stands before the spread so that a field's own placeholder replaces it.
    if (options)
      return { placeholder: 'Select', ...field, name, as: 'choice', options: () => options };
    const hint = as === 'switch' ? 'Change the Status by toggle' : '';
    return { ...field, name, hint, as: as as Field['as'] };
  }

  protected key({ name, label }: SampleField): string {
    return name ?? `${this.form} ${label}`;
  }
}
