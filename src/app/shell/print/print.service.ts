import { ApplicationRef, DOCUMENT, inject, Injectable } from '@angular/core';
import { VadovoSettingsService } from '../../school-data/vadovo-settings.service';

const LONGEST_WAIT = 3000;

@Injectable({ providedIn: 'root' })
export class PrintService {
  private readonly settings = inject(VadovoSettingsService);
  private readonly application = inject(ApplicationRef);
  private readonly document = inject(DOCUMENT);

  /**
   * Opens the print dialog once the school's identity, the pictures and the fonts are there, and
   * whatever else the page still draws: `alsoDrawn` is asked once the page stands.
   */
  async printWhenReady(alsoDrawn?: () => Promise<unknown>): Promise<void> {
    const tooLong = new Promise((resolve) => setTimeout(resolve, LONGEST_WAIT));
    await Promise.race([this.everythingDrawn(alsoDrawn), tooLong]);
    this.document.defaultView?.print();
  }

  private async everythingDrawn(alsoDrawn?: () => Promise<unknown>): Promise<void> {
    await this.settings.whenLoaded();
    this.application.tick();
    await alsoDrawn?.();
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
