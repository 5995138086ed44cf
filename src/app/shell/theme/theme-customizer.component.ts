/*
 * Offers the layouts, modes and colours of ThemeSettingsService in a panel that can be opened and
 * closed. The panel keeps no choice of its own: each option asks the service whether it is chosen
 * and hands a click back to it, so a change made elsewhere shows here too.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, ElementRef, inject, signal, viewChild } from '@angular/core';
import { LayoutName, ThemeMode, ThemeSettingsService } from './theme-settings.service';

/**
 * Turns a colour table into options for the template. `Name` comes from the keys of the table, so
 * a key that the service's change method does not accept fails to compile.
 */
function swatches<Name extends string>(
  colors: Record<Name, readonly [caption: string, fill: string]>,
  isChosen: (name: Name) => boolean,
  choose: (name: Name) => void,
) {
  // `Object.keys` gives plain strings, hence the cast; the options keep the order in which the
  // table is written.
  return (Object.keys(colors) as Name[]).map((name) => {
    const [caption, fill] = colors[name];
    // `isChosen` stays a function, so the signal behind it is read at each rendering and not just
    // once when the list is built.
    return { caption, fill, isChosen: () => isChosen(name), choose: () => choose(name) };
  });
}

/** The slide-in panel through which a signed-in person changes the look. Its texts are English only. */
@Component({
  selector: 'app-layout',
  imports: [NgTemplateOutlet],
  templateUrl: './theme-customizer.component.html',
  styleUrl: './theme-customizer.component.scss',
  host: { lang: 'en', '(keydown.escape)': 'close()' },
})
export class ThemeCustomizerComponent {
  private readonly gear = viewChild.required<ElementRef<HTMLElement>>('gear');
  protected readonly theme = inject(ThemeSettingsService);
  protected readonly showPreview = signal(false);

  /**
   * The names go without the `_layout` ending, which the service adds when it stores them.
   */
  protected readonly layouts: readonly { name: LayoutName; caption: string }[] = [
    { name: 'default', caption: 'Default' },
    { name: 'mini', caption: 'Mini' },
    { name: 'box', caption: 'Boxed' },
    { name: 'rtl', caption: 'RTL' },
  ];

  protected readonly modes: readonly { mode: ThemeMode; caption: string; icon: string }[] = [
    { mode: 'light_mode', caption: 'Light Mode', icon: 'ti-sun' },
    { mode: 'dark_mode', caption: 'Dark Mode', icon: 'ti-moon' },
  ];

  /**
   * The service holds names with an ending but takes them without: `grey` is compared as
   * `grey_top` and passed on as `grey`.
   */
  protected readonly topColors = swatches(
    {
      white: ['White', '#fff'],
      dark: ['Dark', '#202c4b'],
      primary: ['Primary', 'var(--bs-primary-solid)'],
      grey: ['Grey', '#e9edf4'],
    },
    (name) => this.theme.TopColor() === `${name}_top`,
    (name) => this.theme.changeTopColor(name),
  );

  protected readonly navigationColors = swatches(
    {
      light: ['Light', '#fff'],
      dark: ['Dark', '#202c4b'],
      primary: ['Primary', 'var(--bs-primary-solid)'],
      darkblack: ['Dark Black', '#16181d'],
      darkblue: ['Dark Blue', '#0f2f5f'],
    },
    (name) => this.theme.navigationColor() === `${name}_color`,
    (name) => this.theme.changeNavigationColor(name),
  );

  protected readonly fontColors = swatches(
    {
      primary: ['Primary', '#3d5ee1'],
      violet: ['Violet', '#7a4fe0'],
      pink: ['Pink', '#cc2f84'],
      orange: ['Orange', '#d9580d'],
      green: ['Green', '#138a52'],
      red: ['Red', '#d42c3c'],
    },
    (name) => this.theme.fontColor() === `${name}_font_color`,
    (name) => this.theme.changeFontColor(name),
  );

  protected close(): void {
    // Escape may also arrive while the panel is closed, and then the focus must stay where it is.
    if (!this.showPreview()) return;
    this.showPreview.set(false);
    // The focus returns to the gear, so that someone using the keyboard does not lose their place
    // when the panel goes.
    this.gear().nativeElement.focus();
  }
}
