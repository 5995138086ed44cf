/*
 * Signs somebody in by email and password, then leads on to the address the way-back service gives
 * or to the landing page of their role. A successful login goes straight on, or opens a picker
 * when the session asks for a choice among at least two profiles. Both paths end in goOn, and the
 * failures of both end in the same error message.
 */
import { HttpErrorResponse } from '@angular/common/http';
import {
  afterNextRender,
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  signal,
  viewChild,
} from '@angular/core';
import { Router, RouterLink } from '@angular/router';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { deployment } from '../../../environments/deployment';
import { AuthService } from '../auth.service';
import { LanguageService } from '../language.service';
import { PRODUCT_NAME } from '../product';
import { ProfileChoiceService, profileLine } from '../profile-choice.service';
import { landingRouteForRole } from '../roles';
import { routes } from '../route-names';
import { UserProfile } from '../session.model';
import { WayBackService } from '../way-back.service';

/** It asks for two texts, so a first visit goes without the code of the larger forms. */
@Component({
  selector: 'app-login',
  imports: [RouterLink, TranslatePipe],
  templateUrl: './login.component.html',
  styleUrl: './login.component.scss',
})
export class LoginComponent {
  private readonly auth = inject(AuthService);
  private readonly language = inject(LanguageService);
  private readonly profiles = inject(ProfileChoiceService);
  private readonly translate = inject(TranslateService);
  private readonly router = inject(Router);
  private readonly wayBack = inject(WayBackService);

  private readonly injector = inject(Injector);
  private readonly errorArea = viewChild.required<ElementRef<HTMLElement>>('errorArea');
  /**
   * Undefined as long as the template renders no such element, hence the optional calls in signIn.
   */
  private readonly pickerTitle = viewChild<ElementRef<HTMLElement>>('pickerTitle');

  protected readonly routes = routes;
  protected readonly productName = PRODUCT_NAME;
  protected readonly mobileAppLinks = deployment.mobileAppLinks;
  protected readonly hasAppLinks = Object.values(deployment.mobileAppLinks).some(Boolean);
  protected readonly year = new Date().getFullYear();

  /** Of somebody whose session has ended; a link opened in a new tab is no such page. */
  protected readonly left = computed(() =>
    this.wayBack.left()?.owner ? this.wayBack.left() : null,
  );
  protected readonly email = signal('');
  protected readonly passwordValue = signal('');
  protected readonly passwordShown = signal(false);
  protected readonly loading = signal(false);
  protected readonly errorMessage = signal<string | null>(null);
  protected readonly showProfilePicker = signal(false);
  protected readonly pendingProfiles = signal<UserProfile[]>([]);
  protected readonly switchingProfile = this.profiles.isSwitching;
  protected readonly profileLine = profileLine;

  constructor() {
    // Signed in again in another window.
    if (this.left() && this.auth.isAuthenticated()) this.goOn();
  }

  protected signIn(): void {
    // A second submit while one is on its way is dropped, so one login runs at a time. The flag
    // falls again on success and on failure.
    if (this.loading()) return;
    this.errorMessage.set(null);
    // The profiles are those of whoever signed in last.
    this.showProfilePicker.set(false);
    if (!this.email() || !this.passwordValue()) return this.fail('requiredCredentials');
    this.loading.set(true);
    this.language.loadTexts();
    const rememberedProfile = this.auth.readStoredActiveProfileId();
    this.auth.login(this.email(), this.passwordValue(), rememberedProfile).subscribe({
      next: (session) => {
        this.loading.set(false);
        this.wayBack.remember();
        const profiles = session.profiles ?? [];
        // The picker needs both the flag and two profiles: with the flag set and a single profile,
        // 1 < 2 holds and the session goes straight on.
        if (!session.requires_profile_selection || profiles.length < 2) return this.goOn();
        this.pendingProfiles.set(profiles);
        this.showProfilePicker.set(true);
        // The choice opens below the form, on a phone below the screen.
        const show = () => {
          const title = this.pickerTitle()?.nativeElement;
          title?.focus();
          title?.scrollIntoView({ block: 'start' });
        };
        // The title is not in the page before the signal set above has been rendered, so focus and
        // scrolling wait for that. This callback runs outside an injection context, which is why
        // the injector is handed over.
        afterNextRender(show, { injector: this.injector });
      },
      error: (error: unknown) => {
        this.loading.set(false);
        const reply = error instanceof HttpErrorResponse ? error : null;
        // The body can have any shape, so its message is shown only when it is a text with
        // something in it. Otherwise a 401 gives invalidCredentials, and the rest, such as status
        // 0 without a network or a 500, gives connectionFailed.
        const message: unknown = reply?.error?.message;
        if (typeof message === 'string' && message) this.errorMessage.set(message);
        else this.fail(reply?.status === 401 ? 'invalidCredentials' : 'connectionFailed');
      },
    });
  }

  protected selectProfile(profile: UserProfile): void {
    // The service's own flag is the lock here, as loading is in signIn.
    if (this.switchingProfile()) return;
    this.errorMessage.set(null);
    this.profiles.choose(profile).subscribe({
      next: () => {
        this.showProfilePicker.set(false);
        this.goOn();
      },
      error: () => {
        // The picker stays open for another try, and the message is brought into view because it
        // may be off the screen by then.
        this.fail('profileSwitchFailed');
        this.errorArea().nativeElement.scrollIntoView({ block: 'center' });
      },
    });
  }

  /** Takes this page's place: the way back never leads to it. */
  private goOn(): void {
    // The role is read at this moment, so after a profile has been chosen and not when the login
    // was sent.
    const address = this.wayBack.take() ?? landingRouteForRole(this.auth.userRole());
    void this.router.navigateByUrl(address, { replaceUrl: true });
  }

  private fail(key: string): void {
    // The text is looked up once: a message already shown does not follow a later change of
    // language.
    this.errorMessage.set(this.translate.instant(`login.errors.${key}`));
  }
}
