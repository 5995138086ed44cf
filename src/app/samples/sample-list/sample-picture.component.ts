/*
 * Draws a picture chooser whose real file input lies invisibly over the Upload button, so a click
 * there opens the browser's file dialog. The input is bound to nothing, and the chosen files stay
 * in the browser's own element. As it is fully transparent, its focus ring would not be seen,
 * which is why the label around it draws an outline on `focus-within`.
 */
import { Component, input } from '@angular/core';

/** Where pictures are chosen, and stay chosen; nothing reads them. */
@Component({
  selector: 'app-sample-picture',
  host: { class: 'd-block mb-3' },
  template: `
    @if (label()) {
      <span class="form-label d-block">{{ label() }}</span>
    }
    <div class="d-flex flex-wrap align-items-center gap-3">
      <span class="frame rounded text-body-secondary p-4">
        <i class="ti ti-photo-plus fs-4" aria-hidden="true"></i>
      </span>
      <div>
        <div class="d-flex gap-2 mb-2">
          <label class="btn btn-primary btn-sm position-relative">
            Upload
            <input type="file" multiple />
          </label>
          <button type="button" class="btn btn-link btn-sm">Remove</button>
        </div>
        <small class="text-body-secondary">Upload image size 4MB, Format JPG, PNG, SVG</small>
      </div>
    </div>
  `,
  styles: `
    .frame {
      border: 1px dashed var(--field-border);
    }
    label:focus-within {
      outline: 2px solid var(--bs-link-color);
      outline-offset: 2px;
    }
    // It covers the button, so that the browser tells there which files were chosen.
    input {
      position: absolute;
      inset: 0;
      width: 100%;
      cursor: pointer;
      opacity: 0;
    }
  `,
})
export class SamplePictureComponent {
  /**
   * Optional: an empty text is falsy, so the template leaves out the line above the frame.
   */
  readonly label = input('');
}
