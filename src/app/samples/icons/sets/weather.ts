/*
 * Describes one set of weather icons as plain data: a title for the page and the card, a base
 * class, a name prefix and the icon names. The names are one string, laid out over many indented
 * lines, so whoever reads them has to split at runs of white space and drop the empty pieces at
 * both ends.
 */
import type { IconSet } from './icon-set';

/**
 * Names stand here without the prefix: day-sunny belongs with wi-, which makes wi-day-sunny.
 * Several occur more than once, such as day-haze and train, so a name alone cannot serve as a
 * unique key for a list built from this string. Order and line breaks carry no meaning in the
 * string itself.
 */
export const WEATHER: IconSet = {
  file: 'weather',
  title: 'Weather Icon',
  cardTitle: 'Weather Icon',
  base: 'wi',
  prefix: 'wi-',
  names: `
    day-cloudy-high moonrise na volcano day-light-wind moonset flood train day-sleet night-sleet
    sandstorm small-craft-advisory day-haze night-alt-sleet tsunami gale-warning night-cloudy-high
    raindrop earthquake storm-warning night-alt-partly-cloudy barometer fire hurricane-warning
    sleet humidity day-sunny day-cloudy day-cloudy-gusts day-cloudy-windy day-fog day-hail
    day-haze day-lightning day-rain day-rain-mix day-rain-wind day-showers day-sleet
    day-sleet-storm day-snow day-snow-thunderstorm day-snow-wind day-sprinkle day-storm-showers
    day-sunny-overcast day-thunderstorm day-windy solar-eclipse hot day-cloudy-high day-light-wind
    night-clear night-alt-cloudy night-alt-cloudy-gusts night-alt-cloudy-windy night-alt-hail
    night-alt-lightning night-alt-rain night-alt-rain-mix night-alt-rain-wind night-alt-showers
    night-alt-sleet night-alt-sleet-storm night-alt-snow night-alt-snow-thunderstorm
    night-alt-snow-wind night-alt-sprinkle night-alt-storm-showers night-alt-thunderstorm
    night-cloudy night-cloudy-gusts night-cloudy-windy night-fog night-hail night-lightning
    night-partly-cloudy night-rain night-rain-mix night-rain-wind night-showers night-sleet
    night-sleet-storm night-snow night-snow-thunderstorm night-snow-wind night-sprinkle
    night-storm-showers night-thunderstorm lunar-eclipse stars storm-showers night-alt-cloudy-high
    night-cloudy-high night-alt-partly-cloudy cloud cloudy cloudy-gusts cloudy-windy fog hail rain
    rain-mix rain-wind showers sleet snow sprinkle storm-showers thunderstorm snow-wind snow smog
    smoke lightning raindrops raindrop snowflake-cold windy strong-wind sandstorm earthquake fire
    flood meteor tsunami volcano hurricane tornado small-craft-advisory gale-warning storm-warning
    hurricane-warning wind-direction alien celsius fahrenheit degrees thermometer
    thermometer-exterior thermometer-internal cloud-down cloud-up cloud-refresh horizon
    horizon-alt sunrise sunset moonrise moonset refresh refresh-alt umbrella barometer humidity na
    train
  `,
};
