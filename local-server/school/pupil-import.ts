/*
 * Takes in pupils from a delimited text file and answers with one verdict for each line that is
 * not blank. The bytes are decoded, split into cells and matched to columns by their headings; a
 * file without the required headings or without content is refused as a whole. After that `judge`
 * handles the lines one after another: it looks for the pupil, checks everything, and only then
 * creates, enrols and sets up the account. Because each line searches the store afresh, a later
 * line finds the pupils that earlier ones created.
 */
import { isEmpty, refuse, type Upload } from '../server/section.ts';
import type { Row, School } from '../server/store.ts';
import { findUserByEmail, hasPassword, isEmail, setPassword } from './accounts.ts';
import { enrol } from './class-fees.ts';
import { day } from './dates.ts';
import { classLabel, type SchoolClass, stayIn } from './pupil-classes.ts';
import { admit, enrollIn, findPerson, nextMatricule, plain, type Pupil } from './pupils.ts';
import type { Year } from './years.ts';

/**
 * Headings are compared after `plain`, so these names have to be lower case and without accents.
 */
const COLUMNS = ['nom', 'prenom', 'date_naissance', 'matricule', 'classe_id', 'annee_id'] as const;
/** How the pupil signs in. A file may leave them out. */
const ACCOUNT = ['email', 'mot_de_passe'] as const;
type Line = Record<(typeof COLUMNS | typeof ACCOUNT)[number], string>;

export const IMPORT_TEMPLATE = [...COLUMNS, ...ACCOUNT].join(';') + '\r\n';

interface Verdict {
  line: number;
  matricule: string | null;
  student_name: string | null;
  enrollment: string | null;
  status: 'cree' | 'existant' | 'erreur';
  /**
   * Also filled on success, when the pupil was enrolled already or the account still has no
   * password.
   */
  message: string | null;
}

/** Reads the file and judges every line by itself; sent again, it creates nobody twice. */
export function importPupils(school: School, file: Upload): Verdict[] {
  const [headings = [], ...rows] = readTable(decode(file.bytes));
  const names = [...COLUMNS, ...ACCOUNT];
  // The leftmost match wins if a heading occurs twice; " Prénom " is found as "prenom". An absent
  // heading gives -1.
  const positions = names.map((name) => headings.findIndex((heading) => plain(heading) === name));
  // The index `n` fits both lists only because `names` begins with `COLUMNS`. The account columns
  // are not asked for.
  const missing = COLUMNS.filter((_, n) => positions[n] < 0);
  if (missing.length) refuse(422, `Colonnes absentes du fichier : ${missing.join(', ')}.`);
  // A blank line still arrives as one empty cell, so the number of rows would not tell whether
  // there is anything to import.
  if (!rows.flat().some(Boolean))
    refuse(422, 'Le fichier ne contient aucune ligne : seulement les en-têtes.');

  return rows.flatMap((cells, index) => {
    if (!cells.some(Boolean)) return [];
    // A column that is absent, or a row that is too short, reads as an empty text.
    const line = Object.fromEntries(
      names.map((name, n) => [name, cells[positions[n]] ?? '']),
    ) as Line;
    return [{ line: index + 2, ...judge(school, line) }];
  });
}

/**
 * Every `fail` stands before the first write, so a line answered that way leaves nothing half
 * done. New checks belong above the call of `create`.
 */
function judge(school: School, line: Line): Omit<Verdict, 'line'> {
  const fail = (message: string) => ({
    matricule: line.matricule || null,
    student_name: `${line.prenom} ${line.nom}`.trim() || null,
    enrollment: null,
    status: 'erreur' as const,
    message,
  });
  const birthDate = isoDate(line.date_naissance);
  // A number already in use decides who is meant; name and birthday then only have to agree with
  // it.
  const holder = line.matricule
    ? school
        .list<Pupil>('users', { role: 'student' })
        .find((pupil) => pupil.student_profile?.['matricule'] === line.matricule)
    : undefined;
  if (holder && !isSamePerson(holder, line, birthDate))
    return fail(`Ce matricule est celui de ${holder.name}`);
  // Without a holder, name and birthday decide. A line with a new number does not match a namesake
  // who has another one, and becomes a new pupil.
  const known =
    holder ??
    findPerson(school, {
      first_name: line.prenom,
      last_name: line.nom,
      birth_date: birthDate,
      matricule: line.matricule,
    });
  if (!known && (!line.nom || !line.prenom)) return fail('Nom et prénom obligatoires');
  if (!known && !birthDate) return fail('Date de naissance absente ou illisible');
  // `admit` checks this too, but through `refuse`, which does not return; here it costs only this
  // line.
  if (!known && birthDate > day()) return fail('Date de naissance encore à venir');

  const { email, mot_de_passe: password } = line;
  const owner = email && findUserByEmail(school.store, email);
  if (email && !isEmail(email)) return fail("L'adresse e-mail n'est pas valide");
  // The address may belong to the pupil of this very line, as it does when the file is sent again.
  if (owner && owner.id !== known?.id) return fail('Cette adresse e-mail est déjà utilisée');
  if (password && password.length < 8) return fail('Mot de passe de moins de 8 caractères');

  const schoolClass = school.get<SchoolClass>('vadovo-classes', line.classe_id);
  if (!schoolClass) return fail("Cette classe n'existe pas");
  if (schoolClass.vadovo_year_id !== Number(line.annee_id))
    return fail("La classe n'est pas de cette année scolaire");
  const year = school.get<Year>('vadovo-years', schoolClass.vadovo_year_id);

  let pupil = known ?? create(school, line, birthDate, schoolClass.id);
  // Whoever has a class in that year stays there, even if the line names another one: no second
  // enrolment and no second fees.
  const before = known && stayIn(school, known.id, schoolClass.vadovo_year_id);
  // Lists of a year that is over are entered for its records: nobody is to pay for it now.
  const isOver = !!year && year.ends_on < day();
  if (!before && isOver) enrollIn(school, pupil.id, schoolClass.id);
  if (!before && !isOver) enrol(school, pupil.id, schoolClass);
  // An account that nobody has entered yet takes its address and password also from a later file.
  if (!hasPassword(school.store, pupil.id)) {
    // The changed row replaces `pupil`, so that the message below names the new address.
    if (email) pupil = school.change<Pupil>('users', pupil.id, { email });
    if (password) setPassword(school.store, pupil.id, password);
  }
  // The verdict tells the class the pupil is really in, which may differ from the one in the line.
  const current = before
    ? school.get<SchoolClass>('vadovo-classes', before.vadovo_class_id)
    : schoolClass;
  return {
    matricule: String(pupil.student_profile?.['matricule'] ?? '') || null,
    student_name: pupil.name,
    enrollment: `${classLabel(current)} · ${year?.label ?? ''}`,
    status: known ? 'existant' : 'cree',
    message:
      [
        before && 'Déjà inscrit cette année',
        !hasPassword(school.store, pupil.id) && `Compte sans mot de passe : ${pupil.email}`,
      ]
        .filter(Boolean)
        .join(' · ') || null,
  };
}

/** A line may leave out what the number says already, but not contradict it. */
function isSamePerson({ student_profile: file }: Pupil, line: Line, birthDate: string): boolean {
  // Only two filled-in values that differ count as a contradiction: "Élodie" agrees with "elodie",
  // and an unreadable date, being empty, agrees with any.
  const agrees = (written: string, known: unknown) =>
    !written || isEmpty(known) || plain(written) === plain(String(known));
  return (
    agrees(line.nom, file?.['last_name']) &&
    agrees(line.prenom, file?.['first_name']) &&
    agrees(birthDate, file?.['birth_date'])
  );
}

/**
 * The number is settled first because the made-up login contains it, which keeps namesakes apart:
 * Élodie N'Diaye with GSF-0042 becomes "elodie.ndiaye.gsf0042".
 */
function create(school: School, line: Line, birthDate: string, classId: number): Row<Pupil> {
  const matricule = line.matricule || nextMatricule(school);
  const login = plain(`${line.prenom}.${line.nom}.${matricule}`).replace(/[^a-z0-9.]/g, '');
  return admit(
    school,
    { email: line.email || `${login}@eleves.ecole.test`, password: null },
    {
      matricule,
      first_name: line.prenom,
      last_name: line.nom,
      birth_date: birthDate,
      requested_vadovo_class_id: classId,
      requested_vadovo_year_id: Number(line.annee_id),
    },
  );
}

/** Spreadsheets save UTF-8 or the Western European code page. */
function decode(bytes: Uint8Array): string {
  // `fatal` makes bytes that are not UTF-8 throw. Without it they would turn into replacement
  // characters and the second decoder would never be tried.
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes);
  } catch {
    return new TextDecoder('windows-1252').decode(bytes);
  }
}

function readTable(text: string): string[][] {
  // Lines are cut before quotes are looked at, so a quoted cell cannot contain a line break.
  const lines = text.split(/\r\n|\r|\n/);
  // The heading line decides for the whole file, and a semicolon in it wins over commas.
  const separator = lines[0].includes(';') ? ';' : ',';
  // Each match starts with a separator, which is why one is put in front of the line: even an
  // empty first cell is found. In `"Ba;Ly";x` the quotes keep `Ba;Ly` together as one cell.
  const cell = new RegExp(`${separator}(?:"((?:[^"]|"")*)"|([^${separator}]*))`, 'g');
  return lines.map((line) =>
    [...(separator + line).matchAll(cell)].map(([, quoted, bare]) =>
      (quoted?.replaceAll('""', '"') ?? bare).trim(),
    ),
  );
}

/** "2012-03-05" and the French "05/03/2012"; an empty text for anything else. */
function isoDate(text: string): string {
  // Puts "5/3/2012" into the form "2012-03-05"; other text passes unchanged to the check below.
  const iso = text.replace(/^(\d{1,2})\/(\d{1,2})\/(\d{4})$/, (_, day, month, year) =>
    [year, month.padStart(2, '0'), day.padStart(2, '0')].join('-'),
  );
  const date = new Date(`${iso}T00:00:00Z`);
  const isDay = /^\d{4}-\d{2}-\d{2}$/.test(iso) && !isNaN(date.getTime());
  // `isDay` has to come first, since `toISOString` throws on an invalid date. Comparing the text
  // again rejects days such as 30 February, which a parser may roll over into March.
  return isDay && date.toISOString().startsWith(iso) ? iso : '';
}
