/*
 * Describes an icon set whose names come in two forms: plain words, and words that bring their own
 * class before a colon. `entriesOf` resolves both forms into class text, and the gallery draws the
 * result with the stylesheet that `file` names.
 */
import type { IconSet } from './icon-set';

/**
 * A plain word takes `base`, so `anchor` gives `fa fa-anchor`. A word with a colon replaces `base`
 * for that icon alone: `fab:apple` is split and reversed into `apple` and `fab`, giving `fab
 * fa-apple`, and `fas:chart-area` gives `fas fa-chart-area`. The prefix is added in both forms and
 * must not be written in the name. No space may stand beside the colon, since whitespace ends an
 * entry.
 */
export const FONTAWESOME: IconSet = {
  file: 'fontawesome',
  title: 'Fontawesome Icon',
  cardTitle: 'Fontawesome Icon',
  base: 'fa',
  prefix: 'fa-',
  names: `
    address-book address-card align-center align-justify align-left align-right ambulance
    american-sign-language-interpreting anchor angle-double-down angle-double-left
    angle-double-right angle-double-up angle-down angle-left angle-right angle-up fab:apple
    archive fas:chart-area arrow-circle-down arrow-circle-left arrow-circle-right arrow-circle-up
    arrow-down arrow-left arrow-right arrow-up arrows-alt assistive-listening-systems asterisk at
    audio-description backward balance-scale ban barcode bars bath battery-empty battery-full
    battery-half battery-quarter battery-three-quarters bed beer bell bell-slash bicycle
    binoculars birthday-cake blind bold bolt bomb book bookmark braille briefcase bug building
    bullhorn bullseye bus calculator calendar camera camera-retro car caret-down caret-left
    caret-right cart-arrow-down cart-plus certificate check check-circle chevron-circle-left
    chevron-circle-right chevron-circle-up chevron-down chevron-left chevron-right chevron-up
    child circle clipboard clone cloud code coffee cog cogs columns comment compress copyright
    credit-card desktop edit eject ellipsis-h ellipsis-v envelope envelope-open envelope-square
    eraser exclamation exclamation-circle exclamation-triangle expand eye eye-slash fast-backward
    fast-forward fax female fighter-jet file fire fire-extinguisher flag flag-checkered road
    rocket save search search-minus search-plus server share share-alt share-alt-square
    share-square ship shopping-bag shopping-basket shopping-cart shower sign-language signal
    sitemap sort sort-down square star star-half step-backward step-forward stethoscope
    sticky-note stop stop-circle street-view subscript suitcase superscript table tag tags tasks
    taxi terminal text-height text-width th th-large th-list thermometer thermometer-empty
    thermometer-full thermometer-half thermometer-quarter thermometer-three-quarters thumbs-down
    thumbs-up times times-circle tint toggle-off toggle-on trademark train transgender
    transgender-alt trash tree trophy tty tv umbrella underline undo universal-access university
    unlink unlock unlock-alt upload user-circle user-md user-plus user-secret user-times users
    venus venus-double venus-mars volume-down volume-off volume-up wheelchair wifi window-close
    window-maximize window-minimize window-restore wrench
  `,
};
