import {
  afterNextRender,
  Component,
  computed,
  DOCUMENT,
  ElementRef,
  inject,
  Injector,
  linkedSignal,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import {
  NavigationEnd,
  NavigationError,
  NavigationSkipped,
  NavigationStart,
  Router,
  RouterOutlet,
} from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { AuthService } from '../../core/auth.service';
import { followWrites } from '../../core/follow-writes';
import { LanguageService } from '../../core/language.service';
import { isFileMissing } from '../../core/missing-file';
import { NetworkService } from '../../core/offline/network.service';
import { ShownReads } from '../../core/offline/shown-reads';
import { profileLine, ProfileChoiceService } from '../../core/profile-choice.service';
import { WayBackService } from '../../core/way-back.service';
import { KeepsPlaceDirective } from '../../ui/keeps-place.directive';
import { NoticeComponent } from '../../ui/notice.component';
import { CommonService } from '../common.service';
import { HeaderComponent } from '../header/header.component';
import { KeptFilesService } from '../kept-files.service';
import { markBlankFields } from '../print/blank-fields';
import { SidebarService } from '../sidebar.service';
import { SidebarComponent } from '../sidebar/sidebar.component';
import { ThemeCustomizerComponent } from '../theme/theme-customizer.component';
import { ThemeSettingsService } from '../theme/theme-settings.service';
import { WriteEndsComponent } from '../write-ends/write-ends.component';

const HOMES_WITH_LOADER = ['index', 'teacher-dashboard', 'student-dashboard', 'parent-dashboard'];
const PAGES_WITHOUT_CHROME = ['coming-soon', 'under-maintenance'];

/** Pages that show one look of the frame offer no other. */
const PAGES_WITH_A_LOOK = [
  'layout-dark',
  'dashboard',
  'layout-box',
  'layout-default',
  'layout-mini',
];

/** The frame around every page of a signed-in person. */
@Component({
  selector: 'app-features',
  imports: [
    HeaderComponent,
    KeepsPlaceDirective,
    NoticeComponent,
    RouterOutlet,
    SidebarComponent,
    ThemeCustomizerComponent,
    TranslatePipe,
    WriteEndsComponent,
  ],
  templateUrl: './features.component.html',
  styleUrl: './features.component.scss',
  host: {
    '(document:keydown.escape)': 'dismissMenu()',
    '(window:beforeprint)': 'markBlankFields(document)',
    // The page gets ready meanwhile; nobody should read the names of its texts.
    '[style.visibility]': "language.isReadable() ? null : 'hidden'",
  },
})
export default class FeaturesComponent {
  protected readonly document = inject(DOCUMENT);
  private readonly router = inject(Router);
  private readonly network = inject(NetworkService);
  private readonly auth = inject(AuthService);
  private readonly injector = inject(Injector);
  private readonly pageArea = viewChild<ElementRef<HTMLElement>>('pageArea');
  protected readonly common = inject(CommonService);
  protected readonly language = inject(LanguageService);
  protected readonly sidebar = inject(SidebarService);
  protected readonly theme = inject(ThemeSettingsService);

  /** Some sections place this frame inside itself; the inner one adds nothing to the page. */
  protected readonly isInner = !!inject(FeaturesComponent, { optional: true, skipSelf: true });
  protected readonly hasChrome = computed(() => !PAGES_WITHOUT_CHROME.includes(this.common.page()));
  protected readonly hasThemePanel = computed(
    () => !PAGES_WITH_A_LOOK.includes(this.common.base()),
  );
  protected readonly markBlankFields = markBlankFields;
  protected readonly showPreloader = signal(false);
  private readonly profiles = inject(ProfileChoiceService);
  protected readonly isPageShown = computed(() => !this.profiles.isLeaving());
  /** The address of a page that could not be fetched; back on the line, every link leads on again. */
  protected readonly missingPage = linkedSignal<boolean, string | null>({
    source: this.network.isOnline,
    computation: () => null,
  });
  protected readonly reads = inject(ShownReads);
  private readonly wayBack = inject(WayBackService);
  /** Whoever goes on here must know that it is another school now. */
  protected readonly newProfile = computed(() => {
    const user = this.wayBack.isSwitchedElsewhere() && this.auth.user();
    return user ? profileLine(user) : '';
  });

  constructor() {
    if (this.isInner) return;
    const refresh = () => following(() => this.auth.refreshMe(), true).subscribe();
    const following = followWrites(refresh, new Set(['me']));
    inject(KeptFilesService);
    this.getRoutes(this.router);
    this.router.events.pipe(takeUntilDestroyed()).subscribe((event) => {
      if (event instanceof NavigationStart) {
        this.missingPage.set(null);
        this.wayBack.isSwitchedElsewhere.set(false);
        this.getRoutes(event);
      }
      if (event instanceof NavigationError) void this.explainFailure(event);
      if (event instanceof NavigationEnd) this.sidebar.closeMobileSideBar();
      if (event instanceof NavigationEnd || event instanceof NavigationSkipped) this.arrive();
    });
  }

  getRoutes({ url }: { url: string }): void {
    const [, base = '', page = '', last = ''] = url.split('/');
    this.common.base.set(base);
    this.common.page.set(page);
    this.common.last.set(last);
    this.showPreloader.set(HOMES_WITH_LOADER.includes(base));
    if (this.showPreloader()) setTimeout(() => this.showPreloader.set(false), 2000);
  }

  /** Whoever has the same home in another school gets a new page there: the old one must have gone before. */
  private arrive(): void {
    if (!this.isPageShown())
      afterNextRender(() => this.profiles.isLeaving.set(false), { injector: this.injector });
  }

  /**
   * Where the server answers, a newer build has taken the page's place, and a fresh start finds that. On a
   * dead line it would find nothing, and whoever is here would lose all they have open.
   */
  private async explainFailure({ error, url }: NavigationError): Promise<void> {
    this.getRoutes(this.router);
    if (!isFileMissing(error) || (this.network.isOnline() && !this.router.navigated)) return;
    this.missingPage.set(url);
    const answer = await fetch(this.document.baseURI, { method: 'HEAD' }).catch(() => null);
    if (answer?.ok && this.missingPage() === url) this.document.location.assign(url);
  }

  protected tryAgain(address: string): void {
    void this.router.navigateByUrl(address).catch(() => undefined);
  }

  protected focusPage(event: Event): void {
    event.preventDefault();
    this.pageArea()?.nativeElement.focus();
  }

  protected dismissMenu(): void {
    if (this.isInner || !this.sidebar.toggleMobileSideBar()) return;
    this.sidebar.closeMobileSideBar();
    this.document.getElementById('mobile_btn')?.focus();
  }
}
