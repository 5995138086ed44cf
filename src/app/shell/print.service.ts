import { ApplicationRef, DOCUMENT, inject, Injectable } from '@angular/core';
import { VadovoSettingsService } from './vadovo-settings.service';

const LONGEST_WAIT = 3000;

@Injectable({ providedIn: 'root' })
export class PrintService {
  private readonly settings = inject(VadovoSettingsService);
  private readonly application = inject(ApplicationRef);
  private readonly document = inject(DOCUMENT);

  /** Opens the print dialog once the school's identity, the pictures and the fonts are there. */
  async printWhenReady(): Promise<void> {
    const tooLong = new Promise((resolve) => setTimeout(resolve, LONGEST_WAIT));
    await Promise.race([this.everythingDrawn(), tooLong]);
    this.document.defaultView?.print();
  }

  private async everythingDrawn(): Promise<void> {
    await this.settings.whenLoaded();
    this.application.tick();
    const pictures = [...this.document.images].filter(({ loading }) => loading !== 'lazy');
    await Promise.allSettled([
      this.document.fonts.ready,
      ...pictures.map((picture) => picture.decode()),
    ]);
  }
}
