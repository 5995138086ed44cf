/*
 * Starts the application in the browser, with French locale data and the wheel handling for number
 * fields set up first; a failed start is logged to the console.
 */
import { registerLocaleData } from '@angular/common';
import localeFr from '@angular/common/locales/fr';
import { bootstrapApplication } from '@angular/platform-browser';
import { AppComponent } from './app/app.component';
import { appConfig } from './app/app.config';
import { keepNumbersFromWheel } from './app/ui/number-fields';

registerLocaleData(localeFr);
keepNumbersFromWheel();

bootstrapApplication(AppComponent, appConfig).catch((error: unknown) => console.error(error));
