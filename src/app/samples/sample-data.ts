/** The eight colours of the theme, in the order in which every sample shows them. */
export const COLOURS = [
  'primary',
  'secondary',
  'success',
  'danger',
  'warning',
  'info',
  'light',
  'dark',
] as const;

export const capital = (word: string) => word.charAt(0).toUpperCase() + word.slice(1);

export const portrait = (number: number) =>
  `assets/img/profiles/avatar-${String(number).padStart(2, '0')}.jpg`;
