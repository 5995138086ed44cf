import { DOCUMENT, inject, Injectable, signal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { catchError, Observable, of } from 'rxjs';
import { localStore } from './local-store';

export interface LanguageOption {
  readonly code: string;
  readonly labelKey: string;
  readonly flag: string;
}

const STORAGE_KEY = 'language';
const DEFAULT_LANGUAGE = 'fr';

@Injectable({ providedIn: 'root' })
export class LanguageService {
  private readonly translate = inject(TranslateService);
  private readonly document = inject(DOCUMENT);
  private readonly language = signal(DEFAULT_LANGUAGE);

  readonly currentLanguage = this.language.asReadonly();
  readonly languages: readonly LanguageOption[] = [
    { code: 'fr', labelKey: 'header.language.french', flag: 'assets/img/flags/fr.png' },
    { code: 'en', labelKey: 'header.language.english', flag: 'assets/img/flags/us.png' },
    { code: 'es', labelKey: 'header.language.spanish', flag: 'assets/img/flags/es.png' },
    { code: 'de', labelKey: 'header.language.german', flag: 'assets/img/flags/de.png' },
  ];

  /** The first page waits for its texts: what is translated once and kept would else keep a key. */
  initialize(): Observable<unknown> {
    this.translate.addLangs(this.languages.map((option) => option.code));
    return this.use(this.resolveInitialLanguage());
  }

  use(code: string): Observable<unknown> {
    const language = this.isSupported(code) ? code : DEFAULT_LANGUAGE;
    this.language.set(language);
    this.persistLanguage(language);
    this.setDocumentLanguage(language);
    return this.translate.use(language).pipe(catchError(() => of(null)));
  }

  resolveInitialLanguage(): string {
    return (
      [this.readSavedLanguage(), this.browserLanguage()].find(
        (code) => code !== null && this.isSupported(code),
      ) ?? DEFAULT_LANGUAGE
    );
  }

  isSupported(code: string): boolean {
    return this.languages.some((option) => option.code === code);
  }

  readSavedLanguage(): string | null {
    return localStore.read(STORAGE_KEY);
  }

  persistLanguage(code: string): void {
    localStore.write(STORAGE_KEY, code);
  }

  browserLanguage(): string | null {
    return this.document.defaultView?.navigator.language?.split('-')[0].toLowerCase() || null;
  }

  setDocumentLanguage(code: string): void {
    this.document.documentElement.lang = code;
  }
}
