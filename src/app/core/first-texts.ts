import { TranslateLoader, TranslationObject } from '@ngx-translate/core';
import { of } from 'rxjs';
import * as de from '../../../public/i18n/de.json';
import * as en from '../../../public/i18n/en.json';
import * as es from '../../../public/i18n/es.json';
import * as fr from '../../../public/i18n/fr.json';

/**
 * What can be read before anybody has signed in comes with the application's first file, in every
 * language. Name each group here: naming a whole language would bring all of it.
 */
const FIRST_TEXTS: Record<string, TranslationObject> = {
  fr: { login: fr.login, start: fr.start },
  en: { login: en.login, start: en.start },
  es: { login: es.login, start: es.start },
  de: { login: de.login, start: de.start },
};

/** The whole files are fetched by the language service, once a page needs them. */
export class FirstTextsLoader implements TranslateLoader {
  getTranslation = (language: string) => of(FIRST_TEXTS[language] ?? {});
}
