import { ApplicationRef, DOCUMENT, inject, Injectable, Injector } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { lastValueFrom } from 'rxjs';
import { injectIsPhone, PhoneService } from '../../core/phone/phone.service';
import { VadovoSettingsService } from '../../school-data/vadovo-settings.service';

const LONGEST_WAIT = 3000;

@Injectable({ providedIn: 'root' })
export class PrintService {
  private readonly settings = inject(VadovoSettingsService);
  private readonly application = inject(ApplicationRef);
  private readonly document = inject(DOCUMENT);
  private readonly phone = inject(PhoneService);
  private readonly isPhone = injectIsPhone();
  private readonly injector = inject(Injector);

  /**
   * Opens the print dialog once the school's identity, the pictures and the fonts are there, and
   * whatever else the page still draws: `alsoDrawn` is asked once the page stands.
   */
  async printWhenReady(alsoDrawn?: () => Promise<unknown>): Promise<void> {
    const tooLong = new Promise((resolve) => setTimeout(resolve, LONGEST_WAIT));
    await Promise.race([this.everythingDrawn(alsoDrawn), tooLong]);
    if (this.isPhone()) await this.printOnPhone();
    else this.document.defaultView?.print();
  }

  /** The web view of a phone has no print dialog of its own. */
  private async printOnPhone(): Promise<void> {
    try {
      const { Printer } = await this.phone.loadPrinter();
      this.document.defaultView?.dispatchEvent(new Event('beforeprint'));
      await Printer.printWebView({ name: this.document.title });
    } catch {
      alert(this.injector.get(TranslateService).instant('common.errors.notPrinted'));
    }
  }

  private async everythingDrawn(alsoDrawn?: () => Promise<unknown>): Promise<void> {
    // Another window may have changed the school's name or logo since it was read.
    await Promise.all([
      this.settings.whenLoaded(),
      lastValueFrom(this.settings.loadSettings(true), { defaultValue: null }),
    ]);
    this.application.tick();
    await alsoDrawn?.();
    this.application.tick();
    // Fonts are asked for, and waited for, only once their text has been laid out.
    void this.document.body.offsetHeight;
    const icons = [...this.document.querySelectorAll('app-print-header .ti')];
    const glyphs = icons.map((icon) => getComputedStyle(icon, '::before').content).join('');
    const pictures = [...this.document.images].filter(({ loading }) => loading !== 'lazy');
    await Promise.allSettled([
      // What only paper shows has not been laid out yet, and nothing has asked for its icons.
      this.document.fonts.load('1em icons', glyphs),
      this.document.fonts.ready,
      ...pictures.map((picture) => picture.decode()),
    ]);
  }
}
