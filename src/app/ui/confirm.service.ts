import { DOCUMENT, inject, Injectable } from '@angular/core';

/**
 * The plain yes/no question: `if (inject(ConfirmService).ask('Supprimer ce frais ?')) ...`. What it is about
 * follows it, name and amount: `ask('Supprimer cette dépense ?', label, formatFrancs(amount))`.
 * A unit test provides `{ ask: () => true }` in its place; a browser test answers the browser's dialog.
 */
@Injectable({ providedIn: 'root' })
export class ConfirmService {
  private readonly window = inject(DOCUMENT).defaultView;

  ask(question: string, ...about: readonly (string | null | undefined)[]): boolean {
    const named = about.filter(Boolean).join(' · ');
    return this.window?.confirm(named ? `${question}\n\n${named}` : question) ?? false;
  }
}
