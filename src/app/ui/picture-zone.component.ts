/*
 * Offers one button around a projected picture and tells the host which file somebody picked for
 * it. A click or a key press runs `choose`, which opens the browser's file dialog through the
 * hidden input, and a drop arrives with its files. Both ways end in `pick`, the one place that
 * emits. Nothing is uploaded or previewed here: the host does that, and hands `busy` back in for
 * the spinner.
 */
import {
  booleanAttribute,
  Component,
  ElementRef,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';

/**
 * A picture that is changed by clicking it, by dropping a file on it or by keyboard. Its shape is the host's.
 *
 *   <app-picture-zone #zone label="Changer le logo" hint="Changer" accept="image/png" [busy]="sending()" (picked)="send($event)">
 *     <img ... />
 *   </app-picture-zone>
 *   <button type="button" (click)="zone.choose()">Changer le logo</button>
 */
@Component({
  selector: 'app-picture-zone',
  template: `
    <button
      type="button"
      [class.dragging]="isDragging()"
      [attr.aria-label]="label()"
      (click)="choose()"
      (dragover)="onDragOver($event)"
      (dragleave)="onDragLeave($event)"
      (drop)="onDrop($event)"
    >
      <ng-content />
      <span class="layer" [class.busy]="busy()">
        @if (busy()) {
          <span class="spinner-border spinner-border-sm" aria-hidden="true"></span>
        } @else {
          <i class="ti ti-camera" aria-hidden="true"></i>
          {{ hint() }}
        }
      </span>
    </button>
    <input #chooser type="file" hidden [accept]="accept()" (change)="onFileSelected()" />
  `,
  styles: `
    :host {
      display: block;
      flex: none;
      width: 120px;
      height: 120px;
    }
    button {
      position: relative;
      display: grid;
      place-items: center;
      width: 100%;
      height: 100%;
      overflow: hidden;
      border: 2px solid transparent;
      border-radius: inherit;
      padding: 0;
      background: none;
      color: inherit;
      transition: transform 0.15s;
    }
    .dragging {
      border: 2px dashed var(--bs-link-color);
      transform: scale(1.05);
    }
    .layer {
      position: absolute;
      inset: 0;
      display: grid;
      place-content: center;
      justify-items: center;
      background: rgb(0 0 0 / 60%);
      color: #fff;
      font-size: 0.8125rem;
      opacity: 0;
    }
    .busy,
    .dragging .layer,
    button:hover .layer,
    button:focus-visible .layer {
      opacity: 1;
    }
  `,
})
export class PictureZoneComponent {
  readonly label = input.required<string>();
  readonly hint = input('');
  readonly accept = input('image/*');
  /**
   * Keeps the layer visible with a spinner in place of the icon and hint; the bare attribute
   * counts as true.
   */
  readonly busy = input(false, { transform: booleanAttribute });
  readonly picked = output<File>();

  protected readonly isDragging = signal(false);
  private readonly chooser = viewChild.required<ElementRef<HTMLInputElement>>('chooser');

  choose(): void {
    // Browsers open a file dialog only in answer to a person's action, so a host should call this
    // straight from its own event handler.
    this.chooser().nativeElement.click();
  }

  protected onFileSelected(): void {
    const chooser = this.chooser().nativeElement;
    // Read before the value is cleared below, because clearing also empties the input's list.
    this.pick(chooser.files);
    // The same file may be chosen again.
    chooser.value = '';
  }

  protected onDragOver(event: Event): void {
    // Without this the browser refuses the drop, and `drop` never fires.
    event.preventDefault();
    this.isDragging.set(true);
  }

  protected onDragLeave(event: Event): void {
    event.preventDefault();
    this.isDragging.set(false);
  }

  protected onDrop(event: DragEvent): void {
    // A drop is not followed by `dragleave`, so the frame is taken off here; the same call keeps
    // the browser from opening the file itself.
    this.onDragLeave(event);
    this.pick(event.dataTransfer?.files);
  }

  private pick(files: FileList | null | undefined): void {
    // Of several files the first one counts. A cancelled dialog or dragged text gives no file, and
    // then nothing is emitted.
    if (files?.[0]) this.picked.emit(files[0]);
  }
}
