/*
 * Keeps an album and a position as signals and derives the picture shown from them. `open` fills
 * both and shows the dialog; the buttons and the arrow keys then go through `step`, which moves
 * the position within the album. When an image has loaded, `fit` passes its measures to the figure
 * as CSS variables.
 */
import { Component, computed, ElementRef, signal, viewChild } from '@angular/core';
import { PressBesideDirective } from '../../../ui/press-beside.directive';

export interface AlbumImage {
  readonly src: string;
  readonly caption?: string;
}

/** Shows the pictures of an album one at a time over the page: `viewer.open(album, position)`. */
@Component({
  selector: 'app-picture-viewer',
  imports: [PressBesideDirective],
  host: {
    '(document:keydown.arrowleft)': 'step(-1)',
    '(document:keydown.arrowright)': 'step(1)',
  },
  template: `
    <dialog #dialog aria-label="Picture viewer" (appPressBeside)="dialog.close()">
      @if (picture(); as picture) {
        <figure [style.--width]="size().width" [style.--height]="size().height">
          <div class="picture">
            <img #image [src]="picture.src" [alt]="name()" (load)="fit(image)" />
            @if (position() > 0) {
              <button type="button" class="previous" aria-label="Previous" (click)="step(-1)">
                <i class="ti ti-chevron-compact-left" aria-hidden="true"></i>
              </button>
            }
            @if (position() < album().length - 1) {
              <button type="button" class="next" aria-label="Next" (click)="step(1)">
                <i class="ti ti-chevron-compact-right" aria-hidden="true"></i>
              </button>
            }
          </div>
          <figcaption>
            <span aria-live="polite">{{ picture.caption }}</span>
            <button
              type="button"
              class="btn-close"
              aria-label="Close"
              (click)="dialog.close()"
            ></button>
          </figcaption>
        </figure>
      }
    </dialog>
  `,
  styleUrl: './picture-viewer.component.scss',
})
export class PictureViewerComponent {
  protected readonly album = signal<readonly AlbumImage[]>([]);
  protected readonly position = signal(0);
  /**
   * A starting size until the first image has loaded; after that, the last loaded image's size
   * stays until the next one arrives.
   */
  protected readonly size = signal({ width: 320, height: 200 });
  /**
   * Undefined for an empty album or a position past its end, and the template then leaves the
   * dialog empty.
   */
  protected readonly picture = computed(() => this.album().at(this.position()));
  protected readonly name = computed(() => `Image ${this.position() + 1}`);
  private readonly dialog = viewChild.required<ElementRef<HTMLDialogElement>>('dialog');

  /**
   * `position` counts from 0 and is not checked here.
   */
  open(album: readonly AlbumImage[], position: number): void {
    this.album.set(album);
    this.position.set(position);
    this.dialog().nativeElement.showModal();
  }

  protected step(by: number): void {
    const position = this.position() + by;
    // The keys are heard on the whole document, so a closed dialog must ignore them. Indexing with
    // -1 or one past the end gives undefined, which stops at both ends: in an album of five, a
    // step of 1 from position 4 asks for 5 and stays at 4.
    if (this.dialog().nativeElement.open && this.album()[position]) this.position.set(position);
  }

  /**
   * Takes the file's own pixel size, not the size at which the image is drawn.
   */
  protected fit({ naturalWidth: width, naturalHeight: height }: HTMLImageElement): void {
    this.size.set({ width, height });
  }
}
