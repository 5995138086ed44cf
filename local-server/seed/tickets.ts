/*
 * Seeds a school with sample support tickets. The author is the first account that `holdersOf`
 * gives for `LEADERS`, and every ticket goes through `raiseTicket` like an ordinary one.
 */
import { holdersOf, LEADERS } from '../school/accounts.ts';
import { raiseTicket } from '../sections/tickets.ts';
import { now, type School } from '../server/store.ts';
import { pick } from './people.ts';

const TROUBLES: [title: string, category: string, subject: string, description: string][] = [
  ['Internet coupé au bureau', 'Internet Issue', 'Réseau', 'Plus de connexion depuis ce matin.'],
  ['Imprimante en panne', 'Computer', 'Reçus', 'Les reçus sortent à moitié blancs.'],
  ['Classe en double', 'Complaint', 'Classes', 'La 7ème Année A apparaît deux fois.'],
  ['Ordinateurs à répartir', 'Redistribute', 'Salle informatique', 'Deux postes pour le lycée.'],
  ['Mot de passe oublié', 'Computer', 'Comptes', 'Un enseignant ne peut plus se connecter.'],
];

export function seedTickets(school: School): void {
  const [author] = holdersOf(school, LEADERS);
  // School 1 gets all five troubles, any other the first three. The position `n` also picks
  // assignee, priority and status, so each run gives the same mix; the second ticket (`n` = 1)
  // stays unassigned.
  TROUBLES.slice(0, school.id === 1 ? 5 : 3).forEach(([title, category, subject, description], n) =>
    raiseTicket(school, author, {
      title,
      category,
      subject,
      description,
      assigned_to: n === 1 ? '' : pick(['Awa', 'Kofi', 'Lina'], n),
      priority: pick(['High', 'Medium', 'Low'], n),
      status: pick(['Open', 'Open', 'Closed'], n),
      created_at: now(),
    }),
  );
}
