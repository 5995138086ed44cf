/*
 * Describes an icon set that needs a shared class beside each icon's own class but keeps the
 * shared one out of the tooltip. The gallery shows `title` in the page header and `cardTitle` on
 * the card, which is why the two may differ, and has `entriesOf` expand the names.
 */
import type { IconSet } from './icon-set';

/**
 * For `account` the class text is `mdi mdi-account`, while `shortTooltip` cuts the tooltip down to
 * `mdi-account`. Nothing sorts the names: they run roughly from a to b, and after `beach` they go
 * backwards from `zip-box` to `subway`, and the page shows them just so. `wrench` stands twice, on
 * both sides of `wrap`, and yields two equal entries; the gallery tracks by index, so both are
 * drawn. Code that used the name as a key would have to deal with that pair first.
 */
export const MATERIAL: IconSet = {
  file: 'material',
  title: 'Material Icon',
  cardTitle: 'Material Icons',
  base: 'mdi',
  prefix: 'mdi-',
  shortTooltip: true,
  names: `
    access-point access-point-network account account-alert account-box account-box-outline
    account-check account-circle account-convert account-edit account-key account-minus
    account-multiple account-multiple-minus account-multiple-outline account-multiple-plus
    account-network account-off account-outline account-plus account-remove account-search
    account-settings account-star account-switch adjust air-conditioner airballoon airplane
    airplane-landing airplane-off airplane-takeoff alarm alarm-bell alarm-check alarm-light
    alarm-multiple alarm-off alarm-plus alarm-snooze album alert alert-box alert-circle
    alert-circle-outline alert-decagram alert-octagon alert-octagram alert-outline all-inclusive
    alpha alphabetical altimeter ambulance amplifier anchor android android-studio angular
    angularjs animation apple apple-finder apple-ios apple-keyboard-caps apple-keyboard-command
    apple-keyboard-control apple-keyboard-option apple-keyboard-shift apple-safari application
    apps archive arrange-bring-forward arrange-send-to-back arrange-bring-to-front
    arrange-send-backward arrow-all arrow-bottom-left arrow-bottom-right arrow-collapse
    arrow-collapse-all arrow-collapse-down arrow-collapse-left arrow-collapse-right
    arrow-collapse-up arrow-down arrow-down-bold arrow-down-bold-box arrow-down-bold-box-outline
    arrow-down-bold-circle arrow-down-bold-circle-outline arrow-down-box arrow-down-drop-circle
    arrow-down-drop-circle-outline arrow-down-thick arrow-expand arrow-expand-all
    arrow-expand-down arrow-expand-left arrow-expand-right arrow-expand-up arrow-left
    arrow-left-bold arrow-left-bold-box arrow-left-bold-box-outline arrow-left-bold-circle
    arrow-left-bold-circle-outline arrow-left-box arrow-left-drop-circle
    arrow-left-drop-circle-outline arrow-left-thick arrow-right arrow-right-bold
    arrow-right-bold-box arrow-right-bold-box-outline arrow-right-bold-circle
    arrow-right-bold-circle-outline arrow-right-box arrow-right-drop-circle
    arrow-right-drop-circle-outline arrow-right-thick arrow-top-left arrow-top-right arrow-up
    arrow-up-bold arrow-up-bold-box arrow-up-bold-box-outline arrow-up-bold-circle
    arrow-up-bold-circle-outline arrow-up-box arrow-up-drop-circle arrow-up-drop-circle-outline
    arrow-up-thick assistant asterisk at atom attachment auto-fix auto-upload autorenew av-timer
    baby baby-buggy backburger backspace backup-restore bank barcode barcode-scan barley barrel
    basket basket-fill basket-unfill battery battery-10 battery-20 battery-30 battery-40
    battery-50 battery-60 battery-70 battery-80 battery-90 battery-alert battery-charging
    battery-charging-100 battery-charging-20 battery-charging-30 battery-charging-40
    battery-charging-60 battery-charging-80 battery-charging-90 battery-minus battery-negative
    battery-outline battery-plus battery-unknown beach zip-box yin-yang xmpp xml wrench wrap
    wrench vpn volume-off volume-mute vlc video usb upload-network update unity undo ubuntu tune
    truck-trailer truck svg subway
  `,
};
