import { Component, effect, input, output, signal } from '@angular/core';

/** A picture that somebody chose, or an icon and the name of another file, with a button to remove it. */
@Component({
  selector: 'app-file-preview',
  host: { '(click)': '$event.stopPropagation()' },
  template: `
    @if (picture()) {
      <img [src]="picture()" [alt]="file().name" (error)="picture.set('')" />
    } @else {
      <i class="ti ti-file fs-2" aria-hidden="true"></i>
      <span class="text-truncate mw-100 px-2">{{ file().name }}</span>
    }
    <button
      type="button"
      class="btn-close position-absolute top-0 end-0 m-1 bg-body rounded-circle opacity-100"
      [attr.aria-label]="'Remove ' + file().name"
      (click)="removed.emit()"
    ></button>
  `,
  styles: `
    :host {
      position: relative;
      display: grid;
      place-content: center;
      justify-items: center;
      width: 11rem;
      height: 8rem;
      overflow: hidden;
      margin-top: 1rem;
      border-radius: var(--bs-border-radius);
      background: var(--bs-tertiary-bg);
      cursor: default;
    }
    img {
      width: 11rem;
      height: 8rem;
      object-fit: cover;
    }
  `,
})
export class FilePreviewComponent {
  readonly file = input.required<File>();
  readonly removed = output();

  protected readonly picture = signal('');

  constructor() {
    // An object address: a large picture is not copied into memory.
    effect((onCleanup) => {
      const file = this.file();
      if (!file.type.startsWith('image/')) return;
      const address = URL.createObjectURL(file);
      this.picture.set(address);
      onCleanup(() => URL.revokeObjectURL(address));
    });
  }
}
