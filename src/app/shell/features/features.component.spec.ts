/*
 * Runs the frame under a real router to check its nesting and the renewal of its page. The routes
 * place the frame inside itself under comptable, and a small page component counts how often it is
 * created. That count shows whether a page was made anew or merely kept, which its text alone
 * could not tell.
 */
import { provideHttpClient } from '@angular/common/http';
import { provideHttpClientTesting } from '@angular/common/http/testing';
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { ProfileChoiceService } from '../../core/profile-choice.service';
import FeaturesComponent from './features.component';

// The first test pays for preparing every piece of the frame.
vi.setConfig({ testTimeout: 20_000 });

/**
 * Shared by the tests, so open sets it back to 0 before a page is created.
 */
let made = 0;

@Component({ template: 'page' })
class PageComponent {
  readonly number = ++made;
}

async function open(url: string) {
  made = 0;
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(),
      provideHttpClientTesting(),
      provideTranslateService(),
      provideRouter([
        {
          path: '',
          component: FeaturesComponent,
          children: [
            { path: 'fondateur', component: PageComponent },
            {
              path: 'comptable',
              component: FeaturesComponent,
              children: [{ path: 'accueil', component: PageComponent }],
            },
          ],
        },
      ]),
    ],
  });
  return RouterTestingHarness.create(url);
}

describe('FeaturesComponent', () => {
  it('adds nothing where it stands inside itself', async () => {
    const { fixture } = await open('/comptable/accueil');
    const page: HTMLElement = fixture.nativeElement;
    expect(page.querySelectorAll('app-features')).toHaveLength(2);
    // Two frames are present, but header, sidebar and main come to three elements together, so the
    // inner frame adds none of its own.
    expect(page.querySelectorAll('app-header, app-sidebar, main')).toHaveLength(3);
    expect(page.textContent).toContain('page');
    // The first to open the frame also loads it.
  }, 20_000);

  it('makes the page anew when another school has the same home', async () => {
    const { fixture } = await open('/comptable/accueil');
    // While isLeaving is true the frame does not show its page.
    TestBed.inject(ProfileChoiceService).isLeaving.set(true);
    // The router skips a navigation to the address it is already at, and the frame treats that
    // skip as an arrival too.
    await TestBed.inject(Router).navigateByUrl('/comptable/accueil');
    // The old page has to be gone from one render before isLeaving falls back to false; a further
    // render then creates the second page, which takes made from 1 to 2.
    TestBed.tick();
    TestBed.tick();
    expect(made).toBe(2);
    expect(fixture.nativeElement.textContent).toContain('page');
  });
});
