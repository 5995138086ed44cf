const beside = (...places: string[]) =>
  JSON.stringify({
    modifiers: [
      { name: 'flip', options: { fallbackPlacements: [...places, 'bottom-start', 'top-start'] } },
      { name: 'offset', options: { offset: [0, 2] } },
    ],
  });

/** For `data-bs-popper-config`: a menu beside its toggle opens below or above it where neither side has room. */
export const SIDE_MENUS: Record<string, string | undefined> = {
  dropstart: beside('left-end', 'right-start', 'right-end'),
  dropend: beside('right-end', 'left-start', 'left-end'),
  // A high menu opens above its toggle only where it stays below the page's header.
  form: JSON.stringify({
    modifiers: [
      { name: 'flip', options: { padding: { top: 72 } } },
      { name: 'offset', options: { offset: [0, 2] } },
    ],
  }),
};
