/*
 * Describes an icon set whose icons each carry a single class made of prefix and name. The object
 * is constant data: its page component binds it to the gallery, where `entriesOf` expands the
 * names and an effect loads the stylesheet.
 */
import type { IconSet } from './icon-set';

/**
 * `arrow-up` gives `ti-arrow-up`, as class and as tooltip, since there is no `base` to put in
 * front. `file` and `prefix` are independent: the first selects `assets/icon-sets/themify.css`,
 * the second must match the class names inside that sheet. Numbers and endings such as those in
 * `flag-alt-2` are plain parts of a name, and `flag`, `flag-alt` and `flag-alt-2` are three
 * unrelated entries to the code.
 */
export const THEMIFY: IconSet = {
  file: 'themify',
  title: 'Themify Icon',
  cardTitle: 'Themify Icon',
  prefix: 'ti-',
  names: `
    arrow-up arrow-right arrow-left arrow-down arrows-vertical arrows-horizontal angle-up
    angle-right angle-left angle-down angle-double-up angle-double-right angle-double-left
    angle-double-down move fullscreen arrow-top-right arrow-top-left arrow-circle-up
    arrow-circle-right arrow-circle-left arrow-circle-down arrows-corner split-v split-v-alt
    split-h hand-point-up hand-point-right hand-point-left hand-point-down back-right back-left
    exchange-vertical wand save save-alt direction direction-alt user link unlink trash target tag
    desktop tablet mobile email star spray signal shopping-cart shopping-cart-full settings search
    zoom-in zoom-out cut ruler ruler-alt-2 ruler-pencil ruler-alt bookmark bookmark-alt reload
    plus minus close pin pencil pencil-alt paint-roller paint-bucket na medall medall-alt marker
    marker-alt lock unlock location-arrow layout layers layers-alt key image heart heart-broken
    hand-stop hand-open hand-drag flag flag-alt flag-alt-2 eye import export cup crown comments
    comment comment-alt thought clip check check-box camera announcement brush brush-alt palette
    briefcase bolt bolt-alt blackboard bag world wheelchair car truck timer ticket thumb-up
    thumb-down stats-up stats-down shine shift-right shift-left shift-right-alt shift-left-alt
    shield notepad server pulse printer power-off plug pie-chart panel package music music-alt
    mouse mouse-alt money microphone menu menu-alt map map-alt location-pin light-bulb info
    infinite id-badge hummer home help headphone harddrives harddrive gift game filter files file
    zip folder envelope dashboard cloud cloud-up cloud-down clipboard calendar book bell
    basketball bar-chart bar-chart-alt archive anchor alert alarm-clock agenda write wallet
    video-clapper video-camera vector support stamp slice shortcode receipt pin2 pin-alt
    pencil-alt2 eraser more more-alt microphone-alt magnet line-double line-dotted line-dashed
    ink-pen info-alt help-alt headphone-alt gallery face-smile face-sad credit-card
    comments-smiley time share share-alt rocket new-window rss rss-alt
  `,
};
