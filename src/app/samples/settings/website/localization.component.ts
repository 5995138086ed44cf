/*
 * Builds the localization page as a form frame around cards, each drawn from a fixed table of
 * field descriptions. The helper above the component turns a label, a placeholder and options into
 * a select field, and the template loops over the cards and hands each field to the shared field
 * component. The allowed file types are the exception: they sit in a tag box written straight into
 * the template and bound to a signal of their own.
 */
import { Component, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { NgSelectComponent } from '@ng-select/ng-select';
import { Field, SettingsFieldComponent } from '../parts/settings-field.component';
import { SettingsFormComponent } from '../parts/settings-form.component';

/** The placeholder looks like a chosen value; "Select" is an option like the others. */
const choice = (
  label: string,
  placeholder: string,
  options: readonly string[],
  hint?: string,
): Field => ({ label, hint, kind: 'select', placeholder, options: ['Select', ...options] });

/**
 * The tag box hangs on $last, so it lands in whichever card ends the table; a card added after
 * File Settings would take it over. The select has no items and is held closed with addTag on, so
 * new entries come from typing. Cards are tracked by heading and fields by label, so headings must
 * differ, and so must the labels within one card.
 */
@Component({
  selector: 'app-localization',
  imports: [SettingsFieldComponent, FormsModule, NgSelectComponent, SettingsFormComponent],
  template: `
    <app-settings-form heading="Localization" about="Collection of settings for user environment">
      @for (card of cards; track card.heading) {
        <section class="card">
          <div class="card-header">
            <h3 class="card-title">{{ card.heading }}</h3>
          </div>
          <div class="card-body">
            @if ($last) {
              <label class="form-label m-0" for="allowed-files">Allowed Files</label>
              <small class="d-block text-body-secondary mb-1">Select allowed files</small>
              <ng-select
                class="mb-3"
                labelForId="allowed-files"
                name="files"
                [addTag]="true"
                multiple
                [isOpen]="false"
                [items]="[]"
                [(ngModel)]="values"
              />
            }
            @for (field of card.fields; track field.label) {
              <app-settings-field beside [field]="field" />
            }
          </div>
        </section>
      }
    </app-settings-form>
  `,
})
export default class LocalizationComponent {
  /**
   * The two-way binding of the tag box writes each changed list back into this signal.
   */
  protected readonly values = signal(['JPG', 'GIF', 'PNG']);
  /**
   * A select made with the options '12 Hour' and '24 Hours' offers three entries, as 'Select' is
   * put in front. Language Switcher is written out by hand because the helper makes nothing but
   * selects.
   */
  protected readonly cards: readonly { heading: string; fields: readonly Field[] }[] = [
    {
      heading: 'Basic Information',
      fields: [
        choice('Language', 'English', ['English', 'Spanish', 'French']),
        { label: 'Language Switcher', hint: 'To display in all pages', kind: 'switch' },
        choice('Timezone', 'UTC 4:30', ['UTC 4:30', '(UTC+11:00) INR']),
        choice('Date Format', '01 Jan 2024', ['01 Jan 2024', 'Jan 01 2024', '2024 Jan 01']),
        choice('Time Format', '12 Hour', ['12 Hour', '24 Hours']),
        choice('Financial Year', '2024', ['2024', '2023']),
        choice('Starting Month', 'January', ['January', 'February', 'March']),
      ],
    },
    {
      heading: 'Currency Settings',
      fields: [
        choice('Currency', 'United States of America', ['United States of America', 'India']),
        choice('Currency Symbol', '$', ['$', '₹', '€']),
        choice('Currency Position', '$100', ['$100', '100$']),
        choice('Decimal Seperator', '', ['.']),
        choice('Thousand Seperator', '', [',']),
      ],
    },
    {
      heading: 'Country Settings',
      fields: [
        choice(
          'Country Restriction',
          '',
          ['Allow All Countries', 'Deny All Countries'],
          'Select restrcted countries',
        ),
      ],
    },
    {
      heading: 'File Settings',
      fields: [choice('Maximum File Size', '', ['5000 MB', '2000 MB'], 'Select max size of files')],
    },
  ];
}
