/*
 * Fills a demonstration school with account details, past sessions and its identity. seedAccounts
 * looks up users by email, so they must have been created before it runs; those not found are
 * skipped without an error. Sessions go to school 0, where the profiles are also looked up, while
 * pictures and settings go to the school itself.
 */
import { readFileSync } from 'node:fs';
import { createAccount, findUserByEmail, type Profile } from '../school/accounts.ts';
import type { Fields, School } from '../server/store.ts';
import { DEMO_PASSWORD } from './people.ts';

const HOUR = 3_600_000;

/**
 * Each entry gives a browser, the hours since its last use and extra session fields.
 */
const ELSEWHERE: [agent: string, hours: number, more: Fields][] = [
  [
    'Mozilla/5.0 (Linux; Android 14; SM-A155F Build/UP1A; wv) AppleWebKit/537.36 Chrome/130.0 Mobile Safari/537.36',
    2,
    { app_version: '1.1.0', ip_address: '41.223.10.8', location: 'Conakry, Guinée' },
  ],
  [
    'Mozilla/5.0 (Linux; Android 13; Lenovo TB310FU) AppleWebKit/537.36 Chrome/129.0 Safari/537.36',
    30,
    { ip_address: '41.223.10.8', location: 'Conakry, Guinée' },
  ],
  [
    'Mozilla/5.0 (Windows NT 10.0; Win64; x64) AppleWebKit/537.36 Chrome/131.0 Safari/537.36',
    200,
    { ip_address: '197.149.240.3', location: 'Kindia, Guinée' },
  ],
];

export function seedAccounts(school: School): void {
  const { store } = school;
  const platform = store.school(0);
  const picture = (email: string, avatar_url: string) => {
    const user = findUserByEmail(store, email);
    if (user) school.change('users', user.id, { avatar_url });
  };
  picture('founder@ecole.test', '/assets/img/profiles/avatar-01.jpg');
  picture('accounting@ecole.test', '/assets/img/profiles/gone.jpg');
  createAccount(
    school,
    { name: 'Ramatoulaye Sylla', email: 'motdepasse@ecole.test', role: 'accounting' },
    DEMO_PASSWORD,
  );

  const leader = findUserByEmail(store, 'vadovo_admin@ecole.test');
  const profile = leader && platform.find<Profile>('profiles', { user_id: leader.id });
  // Without the leader or a profile, no session is made; the pictures and the account above are
  // already in place.
  if (!profile) return;
  ELSEWHERE.forEach(([user_agent, hours, more], n) =>
    platform.create('sessions', {
      token: `seeded-${n}-${crypto.randomUUID()}`,
      user_id: leader.id,
      profile_id: profile.id,
      user_agent,
      created_at: new Date(Date.now() - (hours + 300) * HOUR).toISOString(),
      last_used_at: new Date(Date.now() - hours * HOUR).toISOString(),
      ...more,
    }),
  );
}

export function seedIdentity(school: School): void {
  const name = school.record?.name;
  // Only school 1 gets a full identity. Others have no phone here, so the training's emergency
  // contacts leave out their office.
  if (school.id !== 1) {
    school.create('vadovo-settings', { name, city: 'Kindia' });
    return;
  }
  // Resolved from this module's own location, so the seed works from any working directory.
  const logo = readFileSync(new URL('../seed/flamboyants.svg', import.meta.url));
  // The file is stored first because its path goes into the settings twice, the second time
  // without its first character.
  const path = school.store.keepFile({ type: 'image/svg+xml', bytes: logo });
  school.create('vadovo-settings', {
    name,
    logo_url: path,
    logo_path: path.slice(1),
    address: 'Kipé, rue KI-214',
    postal_code: 'BP 1205',
    city: 'Conakry',
    phone: '+224 622 10 20 30',
    email: 'contact@flamboyants.example',
    website: 'www.flamboyants.example',
    header_text:
      "République de Guinée\nTravail · Justice · Solidarité\nMinistère de l'Enseignement Pré-Universitaire",
    footer_text: 'Établissement privé agréé sous le N° 2019/114/MEPU-A',
  });
}
