/*
 * Checks which language a first start chooses from the saved code and the device's, and that the
 * choice is saved and set on the document.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { LanguageService } from './language.service';

describe('the language of the first start', () => {
  afterEach(() => vi.restoreAllMocks());

  // A saved code must match exactly, so 'EN' is passed over, while the device's is cut and
  // lowercased first: 'DE-AT' gives 'de'.
  it.each([
    ['es-ES', null, 'es'],
    ['DE-AT', null, 'de'],
    ['pt-PT', null, 'fr'],
    ['es-ES', 'en', 'en'],
    ['es-ES', 'EN', 'es'],
    ['it', 'it', 'fr'],
  ])('on a device in %s with "%s" saved is %s', (device, saved, chosen) => {
    localStorage.clear();
    if (saved) localStorage.setItem('language', saved);
    vi.spyOn(navigator, 'language', 'get').mockReturnValue(device);
    TestBed.configureTestingModule({ providers: [provideTranslateService()] });
    const languages = TestBed.inject(LanguageService);
    languages.initialize();
    expect(languages.currentLanguage()).toBe(chosen);
    expect(localStorage.getItem('language')).toBe(chosen);
    expect(document.documentElement.lang).toBe(chosen);
  });
});
