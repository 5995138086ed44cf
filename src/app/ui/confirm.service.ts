import { DOCUMENT, inject, Injectable } from '@angular/core';

/**
 * The plain yes/no question: `if (inject(ConfirmService).ask('Supprimer ce frais ?')) ...`.
 * A unit test provides `{ ask: () => true }` in its place; a browser test answers the browser's dialog.
 */
@Injectable({ providedIn: 'root' })
export class ConfirmService {
  private readonly window = inject(DOCUMENT).defaultView;

  ask(question: string): boolean {
    return this.window?.confirm(question) ?? false;
  }
}
