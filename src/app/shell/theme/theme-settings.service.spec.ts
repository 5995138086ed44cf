/*
 * Checks how stored settings are read, what is written back and what reaches the document. Each
 * case fills the storage first and only then creates the service, since the service reads its
 * settings on creation. After a change `TestBed.tick()` has to run before the document is
 * examined, because an effect writes to it; signals and storage are up to date at once.
 */
import { TestBed } from '@angular/core/testing';
import { CommonService } from '../common.service';
import { ThemeSettingsService } from './theme-settings.service';

/**
 * The same element serves all cases and is not cleaned between them; each start overwrites the
 * attributes examined here.
 */
const root = document.documentElement;

function start(stored: Record<string, string> = {}): ThemeSettingsService {
  localStorage.clear();
  for (const [key, value] of Object.entries(stored)) localStorage.setItem(key, value);
  const theme = TestBed.inject(ThemeSettingsService);
  // Runs the effect for the first time, so the document already shows the stored look.
  TestBed.tick();
  return theme;
}

describe('ThemeSettingsService', () => {
  it('starts with the defaults and stores nothing', () => {
    start();
    expect({ ...root.dataset }).toMatchObject({
      theme: 'light',
      bsTheme: 'light',
      sidebar: 'light',
      color: 'primary',
      topbar: 'white',
    });
    expect(document.body.className).toBe('');
    expect(document.body.dataset['sidebarbg']).toBeUndefined();
    // Creating the service must not turn defaults into stored choices.
    expect(localStorage.length).toBe(0);
  });

  // Short names, former texts and unknown texts are covered. 'dark' is no short name for a mode,
  // as that setting has no ending, and 'toString' must not be found as an inherited property.
  it.each([
    ['themeMode', 'dark_mode', 'dark_mode'],
    ['themeMode', 'dark', 'light_mode'],
    ['layoutMode', 'mini', 'mini_layout'],
    ['layoutMode', 'layout-mode-rtl', 'rtl_layout'],
    ['layoutMode', 'toString', 'default_layout'],
    ['navigationColor', 'light_mode', 'light_color'],
    ['navigationColor', 'darkblue', 'darkblue_color'],
    ['fontColor', 'green', 'green_font_color'],
    ['fontColor', 'blue', 'primary_font_color'],
    ['TopColor', 'grey_top', 'grey_top'],
    ['backgroundMode', 'sidebarbg2', 'sidebar_bg2'],
    ['backgroundMode', 'sidebar_bg7', ''],
  ] as const)('reads a stored %s "%s" as "%s"', (setting, text, value) => {
    // The storage key is also the name of the signal on the service, so the two have to stay
    // equal.
    expect(start({ [setting]: text })[setting]()).toBe(value);
  });

  it('is dark when either dark setting says so, and one change clears both', () => {
    const theme = start({ isDarkTheme: 'true' });
    expect(root.dataset['bsTheme']).toBe('dark');
    // The header's key alone makes the look dark, without being copied to the other key.
    expect(localStorage.getItem('themeMode')).toBeNull();
    theme.changeThemeMode('light_mode');
    TestBed.tick();
    expect(root.dataset['bsTheme']).toBe('light');
    expect(localStorage.getItem('isDarkTheme')).toBeNull();
    theme.themeColor();
    expect(theme.showDark()).toBe(true);
    // No tick is needed here: `themeColor` writes both keys directly.
    expect(localStorage.getItem('themeMode')).toBe('dark_mode');
    expect(localStorage.getItem('isDarkTheme')).toBe('true');
  });

  it('shows the dark demonstration page dark without storing it', () => {
    start();
    // Stands in for opening the page, as the service looks only at this signal.
    TestBed.inject(CommonService).base.set('layout-dark');
    TestBed.tick();
    expect(root.dataset['theme']).toBe('dark');
    expect(localStorage.length).toBe(0);
  });

  it('mirrors the document for the right-to-left layout and resets everything', () => {
    const theme = start({ backgroundMode: 'sidebar_bg3', fontColor: 'red' });
    expect(document.body.dataset['sidebarbg']).toBe('sidebarbg3');
    theme.changeLayoutMode('rtl');
    TestBed.tick();
    expect(root.dir).toBe('rtl');
    expect(document.body.classList).toContain('layout-mode-rtl');
    theme.resetAll();
    TestBed.tick();
    expect(root.dir).toBe('ltr');
    expect(root.dataset['color']).toBe('primary');
    expect(document.body.dataset['sidebarbg']).toBeUndefined();
    // A reset stores the default value and does not remove the key.
    expect(localStorage.getItem('backgroundMode')).toBe('');
  });
});
