// Runs before the first paint: a dark or mirrored page must not begin light. The rest of the look is
// ThemeSettingsService's, and the keys are its own.
try {
  const { dataset } = document.documentElement;
  const dark = localStorage.isDarkTheme === 'true' || localStorage.themeMode === 'dark_mode';
  dataset.theme = dataset.bsTheme = dark ? 'dark' : 'light';
  if (localStorage.layoutMode === 'rtl_layout') document.documentElement.dir = 'rtl';
} catch {
  // A browser that keeps nothing has no look stored.
}
