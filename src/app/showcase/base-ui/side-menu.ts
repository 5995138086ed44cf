/** For `data-bs-popper-config`: a menu beside its toggle opens below or above it where neither side has room. */
export const SIDE_MENU = JSON.stringify({
  modifiers: [
    {
      name: 'flip',
      options: { fallbackPlacements: ['right', 'left', 'bottom-start', 'top-start'] },
    },
    { name: 'offset', options: { offset: [0, 2] } },
  ],
});
