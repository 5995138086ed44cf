/*
 * Draws a dialog's fields from their descriptions and turns each input into a one-field change. It
 * keeps no values itself: they come in through `values`, and the parent merges what `valuesChange`
 * emits. In between, the helpers translate units and ids, so that the inputs work with francs and
 * texts while the form holds hundredths and numbers.
 */
import { Component, input, output } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { AmountComponent } from '../amount.component';
import { Francs, gnfToCents } from '../money';
import { Choice, ChoiceComponent } from '../choice.component';
import { FieldComponent } from '../field.component';
import { PersonCellComponent } from '../person-cell.component';
import { SwitchComponent } from '../switch.component';
import { Field, idOf, nameOf, textOf, Values } from './fields';

/** The fields of a dialog, drawn from their table. */
@Component({
  selector: 'app-fields',
  imports: [
    AmountComponent,
    ChoiceComponent,
    FieldComponent,
    FormsModule,
    PersonCellComponent,
    SwitchComponent,
    TranslatePipe,
  ],
  templateUrl: './fields.component.html',
})
export class FieldsComponent {
  readonly fields = input.required<readonly Field[]>();
  readonly values = input.required<Values>();
  /** The changed one alone: the others may be older than what was typed beside them. */
  readonly valuesChange = output<Values>();

  protected readonly nameOf = nameOf;
  protected readonly textOf = textOf;

  protected set(field: Field, value: unknown): void {
    this.valuesChange.emit({ [nameOf(field)]: value });
  }

  protected setRecord(field: Field, value: string): void {
    // The list gives ids as text, "7" becoming 7; the empty entry becomes undefined, which means
    // no record.
    this.set(field, idOf(value));
  }

  /** A record that is no longer offered leaves the list empty: its bare id says nothing. */
  protected offered(field: Field, options: readonly (string | Choice)[]): string {
    // The form may hold 7 or "7", but the options carry text, so both are compared as text.
    const id = textOf(this.values()[nameOf(field)]);
    return options.some((option) => typeof option !== 'string' && option.value === id) ? id : '';
  }

  protected amount(field: Field): number | null {
    // Zero is an amount and stays; only a missing value becomes null.
    return (this.values()[nameOf(field)] as number | null | undefined) ?? null;
  }

  protected francs(field: Field): Francs | null {
    // The form's 150000 hundredths are offered for editing as 1500 francs.
    const cents = this.amount(field);
    return cents === null ? null : cents / 100;
  }

  protected setFrancs(field: Field, francs: Francs | null): void {
    // An emptied input is passed on as null and not converted, so that it does not turn into an
    // amount of zero.
    this.set(field, francs === null ? null : gnfToCents(francs));
  }

  protected person(field: Field) {
    return this.values()[nameOf(field)] as { name?: string; phone?: string; img?: string };
  }
}
