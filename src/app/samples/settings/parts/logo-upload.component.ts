/*
 * Shows a named logo with its edit and delete buttons above a dashed area for uploads. The file
 * input lies unseen over that area, so the browser itself handles a click and no handler is
 * needed. It is hidden by opacity and not by display, which keeps it in the tab order and lets
 * :focus-within colour the border. The area must stay position: relative, as the input's inset: 0
 * is measured from it.
 */
import { Component, input } from '@angular/core';
import { EditDeleteComponent } from './edit-delete.component';

/** A logo with an area for a new one. A file that is chosen or dropped there is taken and changes nothing. */
@Component({
  selector: 'app-logo-upload',
  imports: [EditDeleteComponent],
  host: { class: 'd-block mb-3' },
  template: `
    <div class="d-flex align-items-center gap-2 mb-2">
      <img
        class="border rounded p-1"
        src="assets/img/logo-small.svg"
        alt=""
        width="40"
        height="40"
      />
      <span class="fw-medium me-auto">{{ name() }}</span>
      <app-sample-edit-delete [name]="name()" />
    </div>
    <label class="area">
      <i class="ti ti-upload me-1" aria-hidden="true"></i>
      <span><span class="text-primary">Click to Upload</span> or drag and drop</span>
      <small class="d-block text-body-secondary">JPG or PNG</small>
      <small class="d-block text-body-secondary">(Max 450 x 450 px)</small>
      <input type="file" multiple [attr.aria-label]="'Upload: ' + name()" />
    </label>
  `,
  styles: `
    .area {
      position: relative;
      display: block;
      padding: 0.75rem;
      border: 1px dashed var(--field-border);
      border-radius: var(--bs-border-radius);
      text-align: center;

      &:focus-within {
        border-color: var(--bs-link-color);
      }
    }
    // It covers the area, so that the browser gives it what is dropped there.
    input {
      position: absolute;
      inset: 0;
      width: 100%;
      cursor: pointer;
      opacity: 0;
    }
  `,
})
export class LogoUploadComponent {
  /**
   * Also labels the controls: 'Favicon' gives 'Upload: Favicon' and 'Edit Favicon'. The picture is
   * the same for each name.
   */
  readonly name = input.required<string>();
}
