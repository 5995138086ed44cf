/*
 * Shows thumbnails in two cards and opens the full album in one shared viewer. A click passes the
 * thumbnail's position and its album to `open`, which hands them on to the viewer. The albums hold
 * more pictures than the cards show, so a visitor can step on to pictures without a thumbnail.
 */
import { Component, viewChild } from '@angular/core';
import { PageHeaderComponent } from '../../../ui/page-header.component';
import { SampleCardComponent } from '../../sample-card.component';
import { AlbumImage, PictureViewerComponent } from './picture-viewer.component';

/**
 * Numbers run from 1 to 5 while positions run from 0, so position 3 is `img-04.jpg`.
 */
const PICTURES = [1, 2, 3, 4, 5].map((number) => ({
  src: `assets/img/img-0${number}.jpg`,
  caption: `Image ${number} caption here`,
}));

@Component({
  selector: 'app-ui-lightbox',
  imports: [PageHeaderComponent, PictureViewerComponent, SampleCardComponent],
  template: `
    <app-page-header heading="Light Box" />
    @for (sample of samples; track sample.title) {
      <app-sample-card [heading]="sample.title">
        <div class="row">
          @for (position of sample.shown; track position) {
            <div class="col-md-4 mb-2 mb-md-0">
              <button
                type="button"
                class="btn p-0 w-100 overflow-hidden"
                (click)="open(position, sample.album)"
              >
                <img
                  class="w-100"
                  loading="lazy"
                  [src]="sample.album[position].src"
                  [alt]="'Image ' + (position + 1)"
                />
              </button>
            </div>
          }
        </div>
      </app-sample-card>
    }
    <app-picture-viewer />
  `,
})
export default class UiLightboxComponent {
  /**
   * Drops the captions, which leaves the viewer's caption empty for this album.
   */
  protected readonly albumsOne: readonly AlbumImage[] = PICTURES.map(({ src }) => ({ src }));
  protected readonly albumsTwo: readonly AlbumImage[] = PICTURES;
  /**
   * `shown` holds positions in `album` and must stay inside it, since the template reads `src`
   * without a check. The albums have to be declared above, because fields are set in order.
   */
  protected readonly samples = [
    { title: 'Single Image Lightbox', album: this.albumsOne, shown: [0, 1] },
    { title: 'Image with Description', album: this.albumsTwo, shown: [3, 4] },
  ];
  private readonly viewer = viewChild.required(PictureViewerComponent);

  protected open(position: number, album: readonly AlbumImage[]): void {
    this.viewer().open(album, position);
  }
}
