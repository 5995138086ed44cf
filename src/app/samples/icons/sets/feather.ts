/*
 * Supplies the data of one icon set as a constant object, with no logic of its own. Its page
 * component binds the object to the gallery, which passes it to `entriesOf` for the class text and
 * uses `file` to find the stylesheet. The import is for types alone and leaves nothing behind at
 * run time.
 */
import type { IconSet } from './icon-set';

/**
 * `entriesOf` trims `names`, splits it at runs of whitespace and puts `base` and `prefix` in front
 * of each word, so `activity` becomes `feather icon-activity`, as class text and as tooltip. Line
 * breaks and indentation therefore mean nothing, but a space inside a name would make two icons of
 * it. `file` is part of a path: the gallery asks for `assets/icon-sets/feather.css`, so renaming
 * one without the other leaves the icons without glyphs.
 */
export const FEATHER: IconSet = {
  file: 'feather',
  title: 'Feather Icon',
  cardTitle: 'Feather Icon',
  base: 'feather',
  prefix: 'icon-',
  names: `
    activity airplay alert-circle alert-octagon alert-triangle align-center align-justify
    align-left align-right anchor aperture arrow-down arrow-down-circle arrow-down-left
    arrow-down-right arrow-left arrow-left-circle arrow-right arrow-right-circle arrow-up
    arrow-up-circle arrow-up-left arrow-up-right at-sign award bar-chart bar-chart-2 battery
    battery-charging bell bell-off bluetooth bold book book-open bookmark box briefcase calendar
    camera camera-off cast check check-circle check-square chevron-down chevron-left chevron-right
    chevron-up chevrons-down chevrons-left chevrons-right chevrons-up chrome circle clipboard
    clock cloud cloud-drizzle cloud-lightning cloud-off cloud-rain cloud-snow code codepen command
    compass copy corner-down-left corner-down-right corner-left-down corner-left-up
    corner-right-down corner-right-up corner-up-left corner-up-right cpu credit-card crop
    crosshair database delete disc dollar-sign download download-cloud droplet edit edit-2
    external-link eye eye-off facebook fast-forward feather file file-minus file-plus file-text
    film filter flag folder folder-minus folder-plus git-branch git-commit git-merge
    git-pull-request github gitlab globe grid hard-drive hash headphones heart help-circle home
    image inbox info instagram italic layers layout life-buoy link link-2 linkedin list loader
    lock log-in log-out mail map map-pin maximize maximize-2 menu message-circle message-square
    mic mic-off minimize minimize-2 minus minus-circle minus-square monitor moon more-horizontal
    more-vertical move music navigation navigation-2 octagon package paperclip pause pause-circle
    percent phone phone-call phone-forwarded phone-incoming phone-missed phone-off phone-outgoing
    pie-chart play play-circle plus plus-circle plus-square pocket power printer radio refresh-ccw
    refresh-cw repeat rewind rotate-ccw rotate-cw rss save scissors search send server settings
    share share-2 shield shield-off shopping-bag shopping-cart shuffle sidebar skip-back
    skip-forward slack slash sliders smartphone speaker square star stop-circle sun sunrise sunset
    tablet tag target terminal thermometer thumbs-down thumbs-up toggle-left toggle-right trash
    trash-2 trending-down trending-up triangle truck tv twitter type umbrella underline unlock
    upload upload-cloud user user-check user-minus user-plus user-x users video video-off
    voicemail volume volume-1 volume-2 volume-x watch wifi wifi-off wind x x-circle x-square zap
    zap-off zoom-in zoom-out
  `,
};
