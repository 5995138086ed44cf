/*
 * Describes an icon set in which one class per icon is enough, so it leaves `base` out. The
 * gallery receives the object from its page component, and `entriesOf` makes the class text from
 * the prefix and the name.
 */
import type { IconSet } from './icon-set';

/**
 * Without a `base`, `entriesOf` falls back to an empty string and first builds the text with a
 * leading space, which its final `trim` removes: `alert` ends as `ion-alert`. Class text and
 * tooltip are then the same, so setting `shortTooltip` would change nothing here. The first word,
 * `ionic`, is an ordinary entry and gives `ion-ionic`. Adding an icon takes one more word in
 * `names` and a rule for its class in the sheet that `file` selects.
 */
export const IONIC: IconSet = {
  file: 'ionic',
  title: 'Ionic Icon',
  cardTitle: 'Ionic Icon',
  prefix: 'ion-',
  names: `
    ionic arrow-up-a arrow-right-a arrow-down-a arrow-left-a arrow-up-b arrow-right-b arrow-down-b
    arrow-left-b arrow-up-c arrow-right-c arrow-down-c arrow-left-c arrow-return-right
    arrow-return-left arrow-swap arrow-shrink arrow-expand arrow-move arrow-resize chevron-up
    chevron-right chevron-down chevron-left navicon-round navicon drag log-in log-out
    checkmark-round checkmark checkmark-circled close-round close close-circled plus-round plus
    plus-circled minus-round minus minus-circled information information-circled help help-circled
    help-buoy asterisk alert alert-circled refresh loop shuffle home search flag star heart
    heart-broken gear-a gear-b toggle-filled toggle settings wrench folder hammer edit trash-a
    trash-b document document-text clipboard scissors funnel bookmark email folder filing archive
    reply reply-all forward share paper-airplane link paperclip compose briefcase medkit at pound
    quote cloud upload more grid calendar clock compass pinpoint pin navigate location map model-s
    locked unlocked key arrow-graph-up-right arrow-graph-down-right arrow-graph-down-left
    stats-bars connection-bars pie-graph chatbubble chatbubble-working chatbubbles chatbox
    chatbox-working chatboxes person person-add person-stalker woman man female male fork knife
    spoon beer wineglass coffee icecream pizza power mouse battery-full battery-half battery-low
    battery-empty battery-charging bluetooth calculator camera eye eye-disabled flash flash-off
    qr-scanner image images contrast wand aperture monitor laptop ipad iphone ipod printer usb
    outlet bug code code-working code-download fork-repo network pull-request merge
    game-controller-a game-controller-b xbox playstation steam closed-captioning videocamera
    film-marker disc headphone music-note radio-waves speakerphone mic-a mic-b mic-c volume-high
    volume-medium volume-low volume-mute levels play pause stop record skip-forward skip-backward
    eject bag card cash pricetag pricetags thumbsup thumbsdown happy sad trophy podium ribbon-a
    ribbon-b university magnet beaker flask egg earth planet lightbulb cube leaf waterdrop flame
    fireball bonfire umbrella nuclear no-smoking thermometer speedometer plane jet load-a load-b
    load-c load-d
  `,
};
