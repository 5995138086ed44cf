/*
 * Describes a stored session to the person who signed in. Ordered pattern tables read the user
 * agent, and the first match wins, so the order of their rows matters. The school's name is found
 * through the session's profile, and the last use is put into French words relative to now.
 */
import type { Session } from './accounts.ts';
import type { Row, Store } from './store.ts';

const first = (text: string, table: readonly [RegExp, string][], otherwise: string) =>
  table.find(([pattern]) => pattern.test(text))?.[1] ?? otherwise;

/**
 * An iPhone's agent also says Mac OS and an Android one also says Linux, so the narrower names
 * come first.
 */
const SYSTEMS: [RegExp, string][] = [
  [/iPhone|iPad/, 'iOS'],
  [/Android/, 'Android'],
  [/Windows/, 'Windows'],
  [/Mac OS/, 'macOS'],
  [/Linux|X11/, 'Linux'],
];
/**
 * Edge also names Chrome, and Chrome also names Safari; Safari is therefore tried last.
 */
const BROWSERS: [RegExp, string][] = [
  [/; wv\)/, 'Application'],
  [/Edg\//, 'Edge'],
  [/Firefox\//, 'Firefox'],
  [/Chrome\//, 'Chrome'],
  [/Safari\//, 'Safari'],
];
/**
 * An Android agent without Mobile after it counts as a tablet. An iPad may say Mobile too, so
 * tablets precede phones.
 */
const KINDS: [RegExp, string][] = [
  [/bot|crawler|spider/i, 'bot'],
  [/iPad|Tablet|Android(?!.*Mobile)/, 'tablet'],
  [/Mobile/, 'mobile'],
];
const KIND_LABELS: Record<string, string> = {
  bot: 'Robot',
  tablet: 'Tablette',
  mobile: 'Téléphone',
  desktop: 'Ordinateur',
};

/** A sign-in as the person it belongs to reads it; kind, system and browser follow from the user agent. */
export function deviceOf(store: Store, session: Row<Session>, currentId: number) {
  const agent = session.user_agent;
  const device_type = first(agent, KINDS, 'desktop');
  const profile = store.school(0).get<{ vadovo_id: number }>('profiles', session.profile_id);
  const school = profile && store.school(profile.vadovo_id).record;
  return {
    id: session.id,
    is_current: session.id === currentId,
    device_type,
    device_type_label: KIND_LABELS[device_type],
    device_model: agent.match(/Android [\d.]+; ([^;)]+?)(?: Build|[;)])/)?.[1] ?? null,
    os: first(agent, SYSTEMS, 'Système inconnu'),
    browser: first(agent, BROWSERS, 'Navigateur inconnu'),
    is_mobile_app: /; wv\)/.test(agent),
    app_version: session.app_version ?? null,
    ip_address: session.ip_address ?? '127.0.0.1',
    location: session.location ?? 'Réseau local',
    last_used_at_human: timeAgo(session.last_used_at),
    active_vadovo: school ? { name: school.name } : null,
  };
}

const WORDS = new Intl.RelativeTimeFormat('fr', { numeric: 'auto' });

/**
 * Differences are negative for the past: 90 minutes ago gives -90, which rounds to -1 hour. A
 * moment in the future counts as just now.
 */
function timeAgo(moment: string): string {
  const minutes = Math.round((Date.parse(moment) - Date.now()) / 60_000);
  if (minutes > -1) return "à l'instant";
  if (minutes > -60) return WORDS.format(minutes, 'minute');
  if (minutes > -24 * 60) return WORDS.format(Math.round(minutes / 60), 'hour');
  return WORDS.format(Math.round(minutes / 1440), 'day');
}
