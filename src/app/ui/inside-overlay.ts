import { OverlayContainer } from '@angular/cdk/overlay';
import { ElementRef, inject, Injectable, Provider } from '@angular/core';

/**
 * Lets the lists of selects open inside the dialog or panel that they stand in: a modal dialog makes
 * everything outside it inert, and a panel closes at a click beside it.
 */
@Injectable()
class InsideOverlayContainer extends OverlayContainer {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef);

  protected override _createContainer(): void {
    super._createContainer();
    if (this._containerElement) {
      this.host.nativeElement.querySelector('dialog, [popover=""]')?.append(this._containerElement);
    }
  }
}

export const overlaysInside: Provider = {
  provide: OverlayContainer,
  useClass: InsideOverlayContainer,
};
