/*
 * Holds six settings of the look as signals, each read from storage when the service is created. A
 * change passes through `persist`, which brings the text to a listed value, stores it and sets the
 * signal. The single effect then writes the whole look to the document again. Demonstration pages
 * alter what is shown, but not the signals or the storage.
 */
import {
  computed,
  DOCUMENT,
  effect,
  inject,
  Injectable,
  signal,
  WritableSignal,
} from '@angular/core';
import { localStore } from '../../core/local-store';
import { CommonService } from '../common.service';

/** A stored setting: its key, its values with the default first, and what else is read as one of them. */
interface Setting<Value extends string> {
  readonly key: string;
  /**
   * The order matters: the first value is the fallback for missing or unknown texts.
   */
  readonly values: readonly Value[];
  /** Values are taken without this ending too: "mini" for "mini_layout". */
  readonly ending?: string;
  /** A text of an earlier version, and what it means now. */
  readonly former?: readonly [string, Value];
}

export type ThemeMode = 'light_mode' | 'dark_mode';
export type LayoutName = 'default' | 'mini' | 'box' | 'rtl';
type NavigationColor = 'light' | 'dark' | 'primary' | 'darkblack' | 'darkblue';
type FontColor = 'primary' | 'violet' | 'pink' | 'orange' | 'green' | 'red';
type TopColor = 'white' | 'dark' | 'primary' | 'grey';
type BackgroundMode = '' | `sidebar_bg${1 | 2 | 3 | 4 | 5 | 6}`;

/**
 * Without an ending only the full values count, so a stored 'dark' is read as `light_mode`.
 */
const THEME_MODE: Setting<ThemeMode> = { key: 'themeMode', values: ['light_mode', 'dark_mode'] };
const LAYOUT_MODE: Setting<`${LayoutName}_layout`> = {
  key: 'layoutMode',
  values: ['default_layout', 'mini_layout', 'box_layout', 'rtl_layout'],
  ending: '_layout',
  former: ['layout-mode-rtl', 'rtl_layout'],
};
/**
 * `light_mode` is a former text of this setting and means `light_color`; it has nothing to do with
 * the theme mode of that name.
 */
const NAVIGATION_COLOR: Setting<`${NavigationColor}_color`> = {
  key: 'navigationColor',
  values: ['light_color', 'dark_color', 'primary_color', 'darkblack_color', 'darkblue_color'],
  ending: '_color',
  former: ['light_mode', 'light_color'],
};
const FONT_COLOR: Setting<`${FontColor}_font_color`> = {
  key: 'fontColor',
  values: [
    'primary_font_color',
    'violet_font_color',
    'pink_font_color',
    'orange_font_color',
    'green_font_color',
    'red_font_color',
  ],
  ending: '_font_color',
};
const TOP_COLOR: Setting<`${TopColor}_top`> = {
  key: 'TopColor',
  values: ['white_top', 'dark_top', 'primary_top', 'grey_top'],
  ending: '_top',
};
const BACKGROUND_MODE: Setting<BackgroundMode> = {
  key: 'backgroundMode',
  values: [
    '',
    'sidebar_bg1',
    'sidebar_bg2',
    'sidebar_bg3',
    'sidebar_bg4',
    'sidebar_bg5',
    'sidebar_bg6',
  ],
};

/** The header's dark switch keeps a key of its own. */
const DARK_KEY = 'isDarkTheme';

/**
 * Gives one of the listed values whatever the text is, so callers need no check of their own.
 */
function readSetting<Value extends string>(setting: Setting<Value>, stored: string | null): Value {
  // Backgrounds may be stored without the underscore: `sidebarbg2` becomes `sidebar_bg2`, while a
  // text that already has it stays as it is.
  const text = (stored ?? '').replace(/^sidebarbg/, 'sidebar_bg');
  const [formerText, formerValue] = setting.former ?? [];
  // The text as it stands, with its ending, and by its former meaning. 'mini' matches through
  // `mini_layout`, and 'layout-mode-rtl' through `rtl_layout`. A setting without a former text
  // just repeats the text.
  const known = [text, text + (setting.ending ?? ''), text === formerText ? formerValue : text];
  return setting.values.find((value) => known.includes(value)) ?? setting.values[0];
}

/**
 * Storage is read once, when the signal is made; a later change to the storage from elsewhere is
 * not noticed.
 */
const stored = <Value extends string>(setting: Setting<Value>) =>
  signal(readSetting(setting, localStore.read(setting.key)));

/** The look that the user chose: kept on the device, and written to the document for the style sheet. */
@Injectable({ providedIn: 'root' })
export class ThemeSettingsService {
  private readonly document = inject(DOCUMENT);
  private readonly common = inject(CommonService);

  readonly themeMode = stored(THEME_MODE);
  readonly layoutMode = stored(LAYOUT_MODE);
  readonly navigationColor = stored(NAVIGATION_COLOR);
  readonly fontColor = stored(FONT_COLOR);
  readonly TopColor = stored(TOP_COLOR);
  readonly backgroundMode = stored(BACKGROUND_MODE);

  /** Dark is chosen here and in the header, and both show the same. */
  readonly showDark = computed(() => this.themeMode() === 'dark_mode');

  /** The layout on screen: the chosen one, or the one that a page of the template demonstrates. */
  readonly shownLayout = computed<LayoutName>(() => {
    // Demonstration pages come before the user's choice. SidebarService reads this result too, so
    // the mini page also narrows the menu.
    if (this.common.base() === 'layout-mini') return 'mini';
    if (this.common.base() === 'layout-box') return 'box';
    if (this.common.page() === 'layout-rtl') return 'rtl';
    // `mini_layout` becomes `mini`; the cast is needed because `replace` returns a plain string.
    return this.layoutMode().replace('_layout', '') as LayoutName;
  });

  constructor() {
    // The header's key can only turn dark on: if it is missing, a stored `dark_mode` still holds.
    // The signal is set directly, so nothing is written to storage.
    if (localStore.read(DARK_KEY) === 'true') this.themeMode.set('dark_mode');
    // Runs again after a change to any signal that `applyAll` reads, including the open page.
    // Several changes in a row, as in `resetAll`, lead to one run.
    effect(() => this.applyAll());
  }

  changeThemeMode(mode: ThemeMode): void {
    this.persist(THEME_MODE, this.themeMode, mode);
    // Both keys have to move together: a 'true' left behind would make the look dark again at the
    // next start, although light was chosen.
    if (mode === 'dark_mode') localStore.write(DARK_KEY, 'true');
    else localStore.remove(DARK_KEY);
  }

  /** The header's switch. */
  themeColor(): void {
    this.changeThemeMode(this.showDark() ? 'light_mode' : 'dark_mode');
  }

  /**
   * Takes both forms, as `persist` completes the short one: 'rtl' is stored as `rtl_layout`.
   */
  changeLayoutMode(layout: LayoutName | `${LayoutName}_layout`): void {
    this.persist(LAYOUT_MODE, this.layoutMode, layout);
  }

  changeNavigationColor(color: NavigationColor): void {
    this.persist(NAVIGATION_COLOR, this.navigationColor, color);
  }

  changeFontColor(color: FontColor): void {
    this.persist(FONT_COLOR, this.fontColor, color);
  }

  changeTopColor(color: TopColor): void {
    this.persist(TOP_COLOR, this.TopColor, color);
  }

  changeBackgroundMode(background: BackgroundMode): void {
    this.persist(BACKGROUND_MODE, this.backgroundMode, background);
  }

  /**
   * Goes through the change methods, so the defaults are stored like any choice and the header's
   * key is removed with them.
   */
  resetAll(): void {
    this.changeThemeMode('light_mode');
    this.changeLayoutMode('default');
    this.changeNavigationColor('light');
    this.changeFontColor('primary');
    this.changeTopColor('white');
    this.changeBackgroundMode('');
  }

  private persist<Value extends string>(
    setting: Setting<Value>,
    state: WritableSignal<Value>,
    choice: string,
  ): void {
    // Storage and signal get the same completed value; an unknown choice becomes the default.
    const value = readSetting(setting, choice);
    localStore.write(setting.key, value);
    state.set(value);
  }

  /**
   * Writes every part of the look on each run, so the result does not depend on what the document
   * held before.
   */
  private applyAll(): void {
    const { documentElement: root, body } = this.document;
    // The dark page counts only here and leaves `showDark` alone, so the switches still show the
    // user's own choice.
    const dark = this.showDark() || this.common.base() === 'layout-dark';
    const mirrored = this.shownLayout() === 'rtl';
    root.dataset['theme'] = root.dataset['bsTheme'] = dark ? 'dark' : 'light';
    root.dataset['sidebar'] = this.navigationColor().replace('_color', '');
    root.dataset['color'] = this.fontColor().replace('_font_color', '');
    root.dataset['topbar'] = this.TopColor().replace('_top', '');
    root.dir = mirrored ? 'rtl' : 'ltr';
    // The second argument sets the class on or off outright; without it a repeated run would flip
    // it.
    body.classList.toggle('darkmode-custom-cls', dark);
    body.classList.toggle('layout-mode-rtl', mirrored);
    // `sidebar_bg3` is written as `sidebarbg3`. Without a background the attribute is removed
    // altogether, so none from an earlier choice remains.
    if (this.backgroundMode()) {
      body.dataset['sidebarbg'] = this.backgroundMode().replace('_', '');
    } else {
      delete body.dataset['sidebarbg'];
    }
  }
}
