/*
 * Turns a stored sign-in into what its owner reads in a list of devices. The user agent is matched
 * against ordered tables for kind, system and browser, and the session's profile leads to the
 * school that it is used for. What stays unknown gets a French placeholder or null, and the time
 * of last use becomes words relative to the server's clock.
 */
import type { Session } from './accounts.ts';
import { moment } from '../server/clock.ts';
import type { Row, Store } from '../server/store.ts';

const first = (text: string, table: readonly [RegExp, string][], otherwise: string | null = null) =>
  table.find(([pattern]) => pattern.test(text))?.[1] ?? otherwise;

/**
 * The order counts, as the first match wins: iPhone agents also say "like Mac OS X", and Android
 * ones also say "Linux".
 */
const SYSTEMS: [RegExp, string][] = [
  [/iPhone|iPad/, 'iOS'],
  [/Android/, 'Android'],
  [/Windows/, 'Windows'],
  [/Mac OS/, 'macOS'],
  [/Linux|X11/, 'Linux'],
];
/**
 * From the most particular to the most general: Edge also names Chrome and Safari, and Chrome also
 * names Safari, so Safari must stay last.
 */
const BROWSERS: [RegExp, string][] = [
  [/; wv\)/, 'Application'],
  [/Edg\//, 'Edge'],
  [/Firefox\//, 'Firefox'],
  [/Chrome\//, 'Chrome'],
  [/Safari\//, 'Safari'],
];
const KINDS: [RegExp, string][] = [
  [/; wv\)/, 'mobile_app'],
  [/bot|crawler|spider/i, 'bot'],
  [/iPad|Tablet|Android(?!.*Mobile)/, 'tablet'],
  [/Mobile/, 'mobile'],
];
const KIND_LABELS: Record<string, string> = {
  mobile_app: 'Téléphone',
  bot: 'Robot',
  tablet: 'Tablette',
  mobile: 'Téléphone',
  desktop: 'Ordinateur',
};

/** What a user agent tells of a machine. */
export function machineOf(agent: string) {
  const device_type = first(agent, KINDS, 'desktop') ?? '';
  // Newer browsers call every model "K".
  const device_model =
    agent.match(/Android [\d.]+; (?!K\))([^;)]+?)(?: Build|[;)])/)?.[1].trim() ?? null;
  return {
    device_type,
    is_mobile_app: device_type === 'mobile_app',
    device_model,
    device_brand: device_model?.startsWith('SM-')
      ? 'Samsung'
      : (device_model?.match(/^(\w+) /)?.[1] ?? null),
    os: first(agent, SYSTEMS),
    browser: first(agent, BROWSERS),
  };
}

/** A sign-in as the person it belongs to reads it. */
export function deviceOf(store: Store, session: Row<Session>, currentId: number) {
  const { os, browser, ...machine } = machineOf(session.user_agent);
  const profile = store.school(0).get<{ vadovo_id: number }>('profiles', session.profile_id);
  const school = profile && store.school(profile.vadovo_id).record;
  return {
    id: session.id,
    is_current: session.id === currentId,
    ...machine,
    device_type_label: KIND_LABELS[machine.device_type],
    os: os ?? 'Système inconnu',
    browser: browser ?? 'Navigateur inconnu',
    app_version: session.app_version ?? null,
    ip_address: session.ip_address ?? '127.0.0.1',
    location: session.location ?? 'Réseau local',
    last_used_at_human: timeAgo(session.last_used_at),
    active_vadovo: school ? { name: school.name } : null,
  };
}

const WORDS = new Intl.RelativeTimeFormat('fr', { numeric: 'auto' });

export function timeAgo(time: string): string {
  // Negative for the past. Math.round takes halves upwards, so 90 minutes ago gives -90, then
  // -1.5, then -1 hour, and 30 seconds ago still counts as now, as does a time to come. A time
  // that can't be parsed gives NaN, on which the last format throws.
  const minutes = Math.round((Date.parse(time) - moment().getTime()) / 60_000);
  if (minutes > -1) return "à l'instant";
  if (minutes > -60) return WORDS.format(minutes, 'minute');
  if (minutes > -24 * 60) return WORDS.format(Math.round(minutes / 60), 'hour');
  return WORDS.format(Math.round(minutes / 1440), 'day');
}
