/*
 * Gathers the application-wide providers: error listeners, routes, HTTP, locale and translations.
 * Angular runs the language initializer before it creates the root component, and waits for it if
 * it returns a promise or an observable.
 */
import { provideHttpClient, withInterceptors } from '@angular/common/http';
import {
  ApplicationConfig,
  inject,
  LOCALE_ID,
  provideAppInitializer,
  provideBrowserGlobalErrorListeners,
} from '@angular/core';
import { provideRouter, withInMemoryScrolling } from '@angular/router';
import { provideTranslateLoader, provideTranslateService } from '@ngx-translate/core';
import { FirstTextsLoader } from './core/first-texts';
import { requestChain } from './core/http-chain';
import { LanguageService } from './core/language.service';
import { APP_ROUTES } from './routes';

/**
 * The order inside `requestChain` matters: requests pass the interceptors from first to last,
 * responses the other way round. Scroll restoration returns to the old position on going back and
 * to the top on going forward.
 */
export const appConfig: ApplicationConfig = {
  providers: [
    provideBrowserGlobalErrorListeners(),
    provideRouter(APP_ROUTES, withInMemoryScrolling({ scrollPositionRestoration: 'enabled' })),
    provideHttpClient(withInterceptors(requestChain)),
    { provide: LOCALE_ID, useValue: 'fr-FR' },
    provideTranslateService({
      fallbackLang: 'fr',
      loader: provideTranslateLoader(FirstTextsLoader),
    }),
    provideAppInitializer(() => inject(LanguageService).initialize()),
  ],
};
