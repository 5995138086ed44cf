/*
 * Creates a school's notices from a fixed table whose dates are offsets from today, so there are
 * past, present and coming ones whenever the seed runs. Two of them get a PDF that is built and
 * stored first, then joined to its notice by title. A few rows are singled out by title or
 * position to show special states: not yet due, unpublished, or without an author. Leaders and
 * teachers must exist beforehand, because they are looked up as authors.
 */
import { holdersOf, LEADERS } from '../school/accounts.ts';
import { day } from '../school/dates.ts';
import { onePagePdf } from '../server/pdf.ts';
import type { Role } from '../server/section.ts';
import type { School } from '../server/store.ts';

const FAMILIES: Role[] = ['student', 'parent'];
/**
 * Built from the other lists, so a role added to FAMILIES or LEADERS also reaches the notices
 * meant for everybody.
 */
const EVERYBODY: Role[] = [...FAMILIES, 'teacher', ...LEADERS, 'accounting'];

/** Days from today, title, text, audience. */
const NOTICES: [number, string, string | null, Role[]][] = [
  [-44, 'Rentrée des clubs', 'Inscriptions auprès de la vie scolaire.', FAMILIES],
  [-40, 'Conseil des enseignants', 'Salle des professeurs, 15 h.', ['teacher']],
  [-37, 'Photos de classe', null, FAMILIES],
  [-33, 'Clôture des comptes du mois', 'Pièces à remettre avant midi.', ['accounting']],
  [-30, 'Journée de nettoyage', 'Venez en tenue de sport.', ['student', 'teacher']],
  [-27, 'Vaccination', 'Le carnet de santé est demandé à l’entrée.', ['parent']],
  [-24, 'Réunion de direction', 'Point sur les effectifs.', LEADERS as Role[]],
  [-21, 'Concours de lecture', 'Les trois premiers reçoivent un livre.', ['student']],
  [-18, 'Panne d’eau', 'Prévoyez une gourde pour les enfants.', FAMILIES],
  [-15, 'Formation aux premiers secours', null, ['teacher']],
  [-12, 'Inventaire de la bibliothèque', 'Rapportez les livres empruntés.', ['student', 'teacher']],
  [-9, 'Nouveau reçu de caisse', 'Un exemplaire reste à la comptabilité.', ['accounting']],
  [-7, 'Sortie au jardin botanique', 'Départ à 8 h, retour à 13 h.', FAMILIES],
  [-5, 'Devoirs communs', 'Sujets à remettre au secrétariat.', ['teacher']],
  [-3, 'Menu de la cantine', null, FAMILIES],
  [-1, 'Objets trouvés', 'À retirer à la loge avant vendredi.', ['student']],
  [0, 'Réunion des parents', 'Dans la grande salle, à 9 h.\nOrdre du jour en pièce jointe.', ['parent']],
  [0, 'Entraînement de football', 'Sur le terrain de Kipé.', ['student']],
  [0, 'Visite de l’inspecteur', 'Cahiers de textes à jour.', ['teacher', ...LEADERS]],
  [1, 'Bulletins à signer', 'Les bulletins seront remis aux parents.', FAMILIES],
  [3, 'Deuxième tranche', 'La caisse est ouverte de 8 h à 17 h.', ['parent', 'accounting']],
  [5, 'Club de sciences', 'Fabrication d’une boussole.', ['student']],
  [8, 'Conseils de classe', 'Notes à saisir la veille.', ['teacher']],
  [11, 'Jour férié', 'L’école est fermée.', EVERYBODY],
  [14, 'Spectacle de fin de trimestre', 'Entrée libre pour les familles.', EVERYBODY],
  [18, 'Budget du prochain trimestre', null, [...LEADERS, 'accounting']],
  [22, 'Rencontre avec un écrivain', 'Préparez vos questions.', ['student', 'teacher']],
  [27, 'Assemblée des parents', 'Élection du bureau.', ['parent']],
  [32, 'Compositions', 'Le calendrier est affiché dans chaque classe.', FAMILIES],
  [38, 'Remise des prix', 'Dans la cour, à 10 h.', EVERYBODY],
]; // prettier-ignore

export function seedAnnouncements(school: School): void {
  // Only the first holder found is used, here and for the teacher below.
  const [author] = holdersOf(school, LEADERS);
  const [teacher] = holdersOf(school, ['teacher']);
  // Builds a one-page PDF with a bold heading, stores it and gives its address with a readable
  // file name at the end. The heading is encoded because it has spaces and accents: "Réunion des
  // parents" becomes R%C3%A9union%20des%20parents.pdf.
  const paper = (heading: string, ...lines: string[]) =>
    `${school.store.keepFile({
      type: 'application/pdf',
      bytes: onePagePdf([
        { text: heading, size: 18, bold: true },
        ...lines.map((line) => ({ text: line })),
      ]),
    })}/${encodeURIComponent(heading)}.pdf`;
  // Keys must equal the titles in NOTICES to the letter; a notice whose title is not found here
  // gets a null attachment.
  const papers: Record<string, string> = {
    'Réunion des parents': paper(
      'Réunion des parents',
      '1. Résultats du trimestre',
      '2. Cantine et transport',
      '3. Questions',
    ),
    Compositions: paper('Compositions', 'Lundi : Français', 'Mardi : Mathématiques'),
  };
  NOTICES.forEach(([offset, title, body, target_roles], n) => {
    // This one comes out tomorrow, the day of the notice itself, so it is still waiting when the
    // seed has run.
    const isLater = title === 'Bulletins à signer';
    // Other notices come out two days before their date, or two days ago if the date is still
    // ahead: offset -44 gives -46, offset 11 gives -2. The author is null at position 8; notices
    // that include students go to the teacher at odd positions, and the rest to the leader.
    school.create('announcements', {
      title,
      body,
      target_roles,
      notice_date: day(offset),
      publish_on: isLater ? day(1) : day(Math.min(offset, 0) - 2),
      is_published: title !== 'Budget du prochain trimestre',
      attachment_url: papers[title] ?? null,
      creator_user_id:
        n === 8 ? null : target_roles.includes('student') && n % 2 ? teacher : author,
    });
  });
}
