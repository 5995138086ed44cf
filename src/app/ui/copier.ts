import { signal } from '@angular/core';

/**
 * Copies texts and names the one that was copied last, for a moment. A browser without a clipboard
 * (a page without https) copies nothing, and says nothing of it either.
 *
 *   protected readonly copier = copier();
 *   <button (click)="copier.copy(hash, 'hash')">{{ copier.copied() === 'hash' ? 'Copié !' : 'Copier' }}</button>
 */
export function copier<Name extends string>(milliseconds = 2000) {
  const copied = signal<Name | null>(null);
  let timer: ReturnType<typeof setTimeout> | undefined;
  const copy = (text: string | null | undefined, name: Name) => {
    if (!text) return;
    navigator.clipboard?.writeText(text).then(
      () => {
        copied.set(name);
        clearTimeout(timer);
        timer = setTimeout(() => copied.set(null), milliseconds);
      },
      () => undefined,
    );
  };
  return { copied: copied.asReadonly(), copy };
}
