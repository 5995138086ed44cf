import { ApplicationRef, DOCUMENT, inject, Injectable } from '@angular/core';
import { VadovoSettingsService } from './vadovo-settings.service';

const LONGEST_WAIT = 3000;

@Injectable({ providedIn: 'root' })
export class PrintService {
  private readonly settings = inject(VadovoSettingsService);
  private readonly application = inject(ApplicationRef);
  private readonly document = inject(DOCUMENT);

  /**
   * Opens the print dialog once the school's identity, the pictures and the fonts are there, and
   * what else the page waits for to draw itself whole.
   */
  async printWhenReady(alsoNeeded?: Promise<unknown>): Promise<void> {
    const tooLong = new Promise((resolve) => setTimeout(resolve, LONGEST_WAIT));
    await Promise.race([this.everythingDrawn(alsoNeeded), tooLong]);
    this.document.defaultView?.print();
  }

  private async everythingDrawn(alsoNeeded?: Promise<unknown>): Promise<void> {
    await Promise.all([this.settings.whenLoaded(), alsoNeeded]);
    this.application.tick();
    // Fonts are asked for, and waited for, only once their text has been laid out.
    void this.document.body.offsetHeight;
    const pictures = [...this.document.images].filter(({ loading }) => loading !== 'lazy');
    await Promise.allSettled([
      this.document.fonts.ready,
      ...pictures.map((picture) => picture.decode()),
    ]);
  }
}
