import { HttpClient } from '@angular/common/http';
import { DOCUMENT, inject, Injectable, Injector, signal } from '@angular/core';
import { TranslateService, TranslationObject } from '@ngx-translate/core';
import { Observable, of, retry, shareReplay, Subscription, tap } from 'rxjs';
import { localStore } from './local-store';

interface LanguageOption {
  readonly code: string;
  readonly labelKey: string;
  readonly flag: string;
}

const STORAGE_KEY = 'language';
const DEFAULT_LANGUAGE = 'fr';
/** Between two attempts to fetch a language file, for example until the network is back. */
const PAUSE = 5_000;
/** Whoever waits longer for their language reads the page in French meanwhile. */
const PATIENCE = 3_000;
/** A page without any texts is better than none at all, but only after this long. */
const LAST_RESORT = 30_000;

@Injectable({ providedIn: 'root' })
export class LanguageService {
  private readonly translate = inject(TranslateService);
  private readonly document = inject(DOCUMENT);
  private readonly injector = inject(Injector);
  private readonly language = signal(DEFAULT_LANGUAGE);

  private readonly files = new Map<string, Observable<unknown>>();
  private readonly readable = signal(false);
  private needsFiles = false;
  private switching?: Subscription;

  readonly currentLanguage = this.language.asReadonly();
  /** The texts of the pages behind the sign-in are there, or keep people waiting too long. */
  readonly isReadable = this.readable.asReadonly();
  readonly languages: readonly LanguageOption[] = [
    { code: 'fr', labelKey: 'header.language.french', flag: 'assets/img/flags/fr.png' },
    { code: 'en', labelKey: 'header.language.english', flag: 'assets/img/flags/us.png' },
    { code: 'es', labelKey: 'header.language.spanish', flag: 'assets/img/flags/es.png' },
    { code: 'de', labelKey: 'header.language.german', flag: 'assets/img/flags/de.png' },
  ];

  initialize(): void {
    this.translate.addLangs(this.languages.map((option) => option.code));
    this.use(this.resolveInitialLanguage());
  }

  use(code: string): void {
    const language = this.isSupported(code) ? code : DEFAULT_LANGUAGE;
    this.language.set(language);
    this.persistLanguage(language);
    this.setDocumentLanguage(language);
    this.switchTexts();
  }

  /** The sign-in page has its few texts at hand; every other page calls for the language's whole file. */
  loadTexts(): void {
    if (this.needsFiles) return;
    this.needsFiles = true;
    this.switchTexts();
    setTimeout(() => {
      if (!this.readable()) this.fileOf(DEFAULT_LANGUAGE).subscribe(() => this.readable.set(true));
    }, PATIENCE);
    setTimeout(() => this.readable.set(true), LAST_RESORT);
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

  /** Until a language's file is there, the former language stays on the screen. */
  private switchTexts(): void {
    const language = this.language();
    this.switching?.unsubscribe();
    this.switching = (this.needsFiles ? this.fileOf(language) : of(null)).subscribe(() => {
      this.translate.use(language);
      if (this.needsFiles) this.readable.set(true);
    });
  }

  private fileOf(language: string): Observable<unknown> {
    const known = this.files.get(language);
    if (known) return known;
    const file = this.injector
      .get(HttpClient)
      .get<TranslationObject>(`./i18n/${language}.json`)
      .pipe(
        retry({ delay: PAUSE }),
        tap((texts) => this.translate.setTranslation(language, texts)),
        shareReplay({ bufferSize: 1, refCount: true }),
      );
    this.files.set(language, file);
    return file;
  }
}
