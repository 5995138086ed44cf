/*
 * Describes an icon set that, besides a shared class for its icons, also names a class for the
 * list items around them. The gallery puts that class on each `li` and the text from `entriesOf`
 * on the `i` inside it, so the two classes act on different elements.
 */
import type { IconSet } from './icon-set';

/**
 * `chart-pie` gives `typcn typcn-chart-pie`, and the tooltip repeats the full text because
 * `shortTooltip` is not set. Outline forms are entries of their own: nothing derives
 * `chart-pie-outline` from `chart-pie`, and the last word, `tabs-outline`, stands without a plain
 * partner. A new icon with both forms therefore needs two words. `itemClass` is optional in the
 * type, and for a set without it the gallery's binding adds no class. The gallery's own styles
 * select `li` by element, so the margin of the items does not depend on `icons-list-item`.
 */
export const TYPICON: IconSet = {
  file: 'typicon',
  title: 'Typicon Icon',
  cardTitle: 'Typicon Icon',
  base: 'typcn',
  prefix: 'typcn-',
  itemClass: 'icons-list-item',
  names: `
    chart-pie-outline chart-pie chevron-left-outline chevron-left chevron-right-outline
    chevron-right clipboard cloud-storage cloud-storage-outline code-outline code coffee
    cog-outline cog compass contacts credit-card css3 database delete-outline delete
    device-desktop device-laptop device-phone device-tablet directions divide-outline divide
    document-add document-delete document-text document download-outline download dropbox edit
    eject-outline eject equals-outline equals export-outline export eye-outline eye feather film
    filter flag-outline flag flash-outline flash flow-children flow-merge flow-parallel
    flow-switch folder-add folder-delete folder-open folder gift globe-outline globe group-outline
    group headphones heart-full-outline heart-half-outline heart-outline heart home-outline home
    html5 image-outline image infinity-outline info-large-outline info-large info-outline info
    input-checked-outline input-checked key-outline key keyboard leaf lightbulb link-outline link
    location-arrow-outline location-arrow location-outline location lock-closed-outline
    lock-closed lock-open-outline lock-open mail map media-eject-outline media-eject
    media-fast-forward-outline media-fast-forward media-pause-outline media-pause
    media-play-outline media-play-reverse-outline media-play-reverse media-play
    media-record-outline media-record media-rewind-outline media-rewind media-stop-outline
    media-stop message-typing message messages microphone-outline microphone minus-outline minus
    mortar-board news notes-outline notes pen pencil phone-outline phone pi-outline pi pin-outline
    pin pipette plane-outline plane plug plus-outline plus point-of-interest-outline
    point-of-interest power-outline power printer puzzle-outline puzzle radar-outline radar
    refresh-outline refresh rss-outline rss scissors-outline scissors shopping-bag shopping-cart
    social-at-circular social-dribbble-circular social-dribbble social-facebook-circular
    social-facebook social-flickr-circular social-flickr social-github-circular social-github
    social-google-plus-circular social-google-plus social-instagram-circular social-instagram
    social-last-fm-circular social-last-fm social-linkedin-circular social-linkedin
    social-pinterest-circular social-pinterest social-skype-outline social-skype
    social-tumbler-circular social-tumbler social-twitter-circular social-twitter
    social-vimeo-circular social-vimeo social-youtube-circular social-youtube
    sort-alphabetically-outline sort-alphabetically sort-numerically-outline sort-numerically
    spanner-outline spanner spiral star-full-outline star-half-outline star-half star-outline star
    starburst-outline starburst stopwatch support tabs-outline
  `,
};
