/*
 * Frames the website settings pages and keeps the language page's dialogs beside that frame. The
 * component hands the frame its list of pages, and gives each field dialog a fixed set of field
 * descriptions built by two small helpers. The dialogs are exposed through public view queries, so
 * code outside the class can reach them once the view exists.
 */
import { Component, viewChild } from '@angular/core';
import { routes } from '../../../core/route-names';
import { SettingsFrameComponent } from '../../../shell/general-settings/settings-frame.component';
import { ConfirmDeleteComponent } from '../../../ui/confirm-delete.component';
import { Field } from '../parts/settings-field.component';
import { FieldDialogComponent } from '../parts/field-dialog.component';
import { LanguageSetupComponent } from './language-setup.component';

/**
 * Offered as the languages of the import dialog.
 */
const LANGUAGES = ['English', 'Arabic', 'Chinese'];

/**
 * Adding and editing share these three fields, so a field added here shows up in both dialogs.
 */
const fields = (name: string, code: string, on: boolean): readonly Field[] => [
  { label: 'Language Name', placeholder: 'Enter Language Name', value: name },
  { label: 'Code', placeholder: 'Enter Code', value: code },
  { label: 'RTL', hint: 'Change the Status by toggle', kind: 'switch', on },
];

/**
 * The word 'Select' is just the placeholder here and is not added to the options.
 */
const choice = (label: string, options: readonly string[]): Field => ({
  label,
  kind: 'select',
  placeholder: 'Select',
  options,
});

/** The frame of the section. It holds the dialogs of the language page, so they outlive that page. */
@Component({
  selector: 'app-website-settings',
  imports: [
    ConfirmDeleteComponent,
    FieldDialogComponent,
    LanguageSetupComponent,
    SettingsFrameComponent,
  ],
  template: `
    <app-settings-frame heading="Website Settings" [pages]="pages" />
    <app-field-dialog
      #add
      closes
      heading="Add Language"
      submitText="Add Language"
      [fields]="added"
      [status]="false"
    />
    <app-field-dialog
      #edit
      closes
      heading="Edit Language"
      submitText="Save Changes"
      [fields]="edited"
      [status]="true"
    />
    <app-field-dialog #load closes heading="Import Files" submitText="Import" [fields]="imported" />
    <app-language-setup />
    <app-confirm-delete />
  `,
})
export class WebsiteSettingsComponent {
  /**
   * The query text must match the #add mark in the template. Reading a required query before the
   * view is built throws.
   */
  readonly add = viewChild.required<FieldDialogComponent>('add');
  readonly edit = viewChild.required<FieldDialogComponent>('edit');
  readonly load = viewChild.required<FieldDialogComponent>('load');
  /**
   * Found by its class, not by a template mark, so the first such component in the template is
   * taken.
   */
  readonly setup = viewChild.required(LanguageSetupComponent);
  readonly remove = viewChild.required(ConfirmDeleteComponent);

  protected readonly pages = [
    { text: 'Company Settings', link: routes.companySettings },
    { text: 'Localization', link: routes.localization },
    { text: 'Prefixes', link: routes.prefixes },
    { text: 'Preferences', link: routes.preferences },
    { text: 'Social Authentication', link: routes.socialAuthentication },
    { text: 'Language', link: routes.language },
  ];
  protected readonly added = fields('', '', false);
  /**
   * Fixed sample values, with the RTL switch on; they do not come from a chosen language.
   */
  protected readonly edited = fields('English', 'en', true);
  protected readonly imported = [
    choice('Module Name', ['Students', 'Parents', 'Teachers']),
    choice('Language', LANGUAGES),
  ];
}
