/**
 * For the whole application: a number field does not follow the mouse wheel, which changes it by one
 * while somebody only scrolls past.
 */
export function keepNumbersFromWheel(): void {
  const leave = ({ target }: Event) => {
    if (target instanceof HTMLInputElement && target.type === 'number') target.blur();
  };
  document.addEventListener('wheel', leave, { passive: true, capture: true });
}
