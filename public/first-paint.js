// Runs before anything is drawn, so that whoever chose the dark look is not dazzled first.
try {
  if (localStorage.themeMode === 'dark_mode' || localStorage.isDarkTheme === 'true')
    document.documentElement.dataset.bsTheme = 'dark';
} catch {
  // The browser keeps nothing: the look is the light one.
}
