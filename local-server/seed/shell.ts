/*
 * Gives every profile of the demo accounts a history of sixteen notifications in one school.
 * Profiles are read from the platform, school 0, and filtered by the school being seeded, while
 * the notifications are written to that school itself. The texts depend on the role of the
 * profile, so a person with several roles gets a separate set for each. The accounts and profiles
 * must therefore exist beforehand.
 */
import { findUserByEmail, type Profile } from '../school/accounts.ts';
import type { Notification } from '../sections/shell.ts';
import type { Role } from '../server/section.ts';
import type { School } from '../server/store.ts';
import { DEMO_ACCOUNTS, pick } from './people.ts';

const HOUR = 3_600_000;
/**
 * Ages in hours, newest first, from six minutes to about 29 days. One notification is written for
 * each, so the length sets how many a profile gets.
 */
const AGES = [0.1, 1, 3, 5, 8, 11, 16, 22, 30, 54, 80, 120, 160, 200, 320, 700];

/**
 * The Record type asks for an entry per role, so a role added to Role does not compile until it
 * has news here.
 */
const NEWS: Record<Role, Notification['data'][]> = {
  super_admin: [
    { message: 'Une école demande son ouverture.', route: '/platform/schools' },
    { message: "Le journal d'audit du mois est complet.", route: '/platform/audit' },
  ],
  vadovo_admin: [
    { message: 'Un congé attend votre accord.', route: '/leaves/approve-request' },
    { message: 'Trois nouveaux élèves sont inscrits.', route: '/students/students-list' },
  ],
  founder: [
    { message: "Le rapport mensuel de l'école est prêt.", route: '/attendance-report' },
    { message: 'Trois nouveaux élèves sont inscrits.', route: '/students/students-list' },
  ],
  accounting: [
    { message: 'Un paiement mobile de 450 000 GNF est arrivé.', route: '/comptable/paiements' },
    { message: "Douze élèves ont dépassé l'échéance.", route: '/comptable/impayes' },
  ],
  teacher: [
    {
      message: 'Les notes du trimestre sont à saisir avant vendredi.',
      route: '/examinations/marks-entry',
    },
    { message: "L'emploi du temps de la 7ème Année a changé.", route: '/class-time-table' },
  ],
  student: [
    { message: 'Un nouveau devoir de mathématiques est en ligne.', route: '/my-homework' },
    { message: 'Votre bulletin est disponible.', route: '/report-cards' },
  ],
  parent: [
    { message: 'La deuxième tranche est à payer avant le 15.', route: '/parent-fees-payment' },
    { message: 'Le devoir de français est à rendre demain.', route: '/my-homework' },
  ],
};

export function seedNotifications(school: School): void {
  const platform = school.store.school(0);
  for (const [email] of DEMO_ACCOUNTS) {
    const user = findUserByEmail(school.store, email);
    // A demo address may have no account, and then it simply gets nothing.
    if (!user) continue;
    // No profile in this school means no pass through the loop. The person with four profiles gets
    // three sets in the main school and one in the revision group.
    for (const profile of platform.list<Profile>('profiles', {
      user_id: user.id,
      vadovo_id: school.id,
    })) {
      // Four entries in all: two for the role and two for everybody, one of which has no route and
      // the other a title.
      const news = [
        ...NEWS[profile.role],
        { message: "Réunion de rentrée samedi à 9 heures, dans la grande salle de l'école." },
        { message: '', title: 'Nouvelle annonce', route: '/notice-board' },
      ];
      // Every third one is read, five of sixteen. The texts repeat every four, out of step with
      // that, so each turns up both read and unread: the first is unread at places 0, 4 and 12 and
      // read at 8.
      AGES.forEach((age, n) =>
        school.create('notifications', {
          profile_id: profile.id,
          read: n % 3 === 2,
          created_at: new Date(Date.now() - age * HOUR).toISOString(),
          data: pick(news, n),
        }),
      );
    }
  }
}
