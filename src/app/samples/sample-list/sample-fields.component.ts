import { Component, input, model } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { NgSelectComponent } from '@ng-select/ng-select';
import { ChoiceComponent } from '../../ui/choice.component';
import { DateFieldComponent } from '../../ui/date-field.component';
import { SwitchComponent } from '../../ui/switch.component';
import { TimeFieldComponent } from '../../ui/time-field.component';
import { SampleField, SampleValues } from './sample-list.model';

let count = 0;

/** The fields of a filter panel or dialog, drawn from their table. */
@Component({
  selector: 'app-sample-fields',
  imports: [
    ChoiceComponent,
    DateFieldComponent,
    FormsModule,
    NgSelectComponent,
    SwitchComponent,
    TimeFieldComponent,
  ],
  host: { class: 'row gx-3' },
  templateUrl: './sample-fields.component.html',
})
export class SampleFieldsComponent {
  readonly fields = input.required<readonly SampleField[]>();
  readonly values = model<SampleValues>({});

  protected readonly form = `sample-${++count}`;

  protected value(field: SampleField): unknown {
    const key = this.key(field);
    return key in this.values() ? this.values()[key] : field.value;
  }

  protected text(field: SampleField): string {
    return String(this.value(field) ?? '');
  }

  protected date(field: SampleField): Date | null {
    const value = this.value(field);
    return value instanceof Date ? value : null;
  }

  protected set(field: SampleField, value: unknown): void {
    this.values.update((values) => ({ ...values, [this.key(field)]: value }));
  }

  private key({ name, label }: SampleField): string {
    return name ?? `${this.form} ${label}`;
  }
}
