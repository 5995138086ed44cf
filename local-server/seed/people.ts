/*
 * Builds the people of two demo schools and what they hang on: years, levels, classes, subjects,
 * enrolments, family links and staff. Nothing is random: a running number goes through pick and
 * small remainders, so the same number gives the same person, and a few fixed numbers carry the
 * odd cases. seedMainSchool goes from years and levels to classes and pupils, then to parents and
 * staff, since each step needs the ids of the one before. seedRevisionGroup reuses the same
 * helpers and must come second, because it looks up a parent of the main school.
 */
import { addProfile, createAccount, hashPassword, type User } from '../school/accounts.ts';
import { day } from '../school/dates.ts';
import { admit, enrollIn } from '../school/pupils.ts';
import { schoolYear } from '../school/years.ts';
import type { Role } from '../server/section.ts';
import type { Fields, Row, School } from '../server/store.ts';

export const DEMO_PASSWORD = 'ecole-demo';
/**
 * seedNotifications looks up each of these addresses and passes over one that has no account.
 */
export const DEMO_ACCOUNTS: readonly [email: string, who: string][] = [
  ['super_admin@ecole.test', 'runs the platform'],
  ['vadovo_admin@ecole.test', 'runs the school'],
  ['founder@ecole.test', 'founded the school'],
  ['accounting@ecole.test', 'cash desk and books'],
  ['teacher@ecole.test', 'teaches mathematics'],
  ['student@ecole.test', 'pupil'],
  ['parent@ecole.test', 'parent of two pupils'],
  ['parent2@ecole.test', 'parent who pays with a code'],
  ['profils@ecole.test', 'four profiles in two schools'],
  ['fondatrice@ecole.test', 'founder who also teaches'],
];

/** The same choice for the same index, so that every seeded school is alike. */
export const pick = <T>(list: readonly T[], index: number): T => list[index % list.length];

const FAMILY_NAMES = [
  'Diallo', 'Bah', 'Camara', 'Barry', 'Condé', 'Sow', 'Keita', 'Touré', 'Sylla', 'Bangoura',
  'Soumah', 'Kourouma', 'Traoré', 'Baldé', 'Cissé', 'Doumbouya', 'Kaba',
]; // prettier-ignore
const GIRLS = [
  'Aïssatou', 'Fatoumata', 'Mariama', 'Kadiatou', 'Aminata', 'Djénabou', 'Oumou', 'Binta',
  'Fanta', 'Ramatoulaye', 'Hadja', 'Saran', 'Nènè',
]; // prettier-ignore
const BOYS = [
  'Mamadou', 'Ibrahima', 'Alpha', 'Ousmane', 'Sékou', 'Abdoulaye', 'Moussa', 'Thierno',
  'Amadou', 'Lansana', 'Fodé', 'Souleymane', 'Mory',
]; // prettier-ignore
const QUARTERS = ['Kaloum', 'Dixinn', 'Ratoma', 'Matam', 'Matoto', 'Kipé', 'Lambanyi'];

/**
 * Every group after the prefix stays at two digits, since 20 + 69, 10 + 79 and 30 + 59 all end at
 * 89. For n = 3 the result is +224 623 23 13 33. Numbers below 1680 give different phones.
 */
const phone = (n: number) => `+224 62${n % 10} ${20 + (n % 70)} ${10 + (n % 80)} ${30 + (n % 60)}`;
/**
 * NFD splits an accented letter into letter and accent, and the filter then drops the accent;
 * without that step the whole letter would vanish. Condé with number 5 ends in conde5. The number
 * keeps two people of the same name apart, so callers use ranges of their own, such as 100 and up
 * for parents and 200 and up for staff.
 */
const login = (first: string, last: string, n: number) =>
  `${first}.${last}${n}`
    .normalize('NFD')
    .replace(/[^a-zA-Z0-9.]/g, '')
    .toLowerCase() + '@ecole.test';

/** Hashing is slow on purpose; the hundred people of the seed share one. */
const demoPassword = hashPassword(DEMO_PASSWORD);

/**
 * Accounts made here share the hash computed when the module loads, so a caller passes no
 * password.
 */
export function account(
  school: School,
  fields: Fields & { name: string; email: string; role: Role },
) {
  return createAccount(school, fields, demoPassword);
}

/**
 * Last year, this year and next year, in that order. Callers take them by position, and
 * seedTariffs reads the stored rows in the same way.
 */
const seedYears = (school: School) =>
  [-1, 0, 1].map((offset) => school.create('vadovo-years', { ...schoolYear(offset) }));

/**
 * CLASSES points into this list by position, and the revision group takes entry 3, so the order
 * matters. That last level has no name, only a cycle label.
 */
const LEVELS = [
  { name: 'Maternelle', cycle: 'maternelle', cycle_label: 'Maternelle' },
  { name: 'Primaire', cycle: 'primaire', cycle_label: 'Primaire' },
  { name: 'Collège', cycle: 'college', cycle_label: 'Collège' },
  { name: null, cycle: 'lycee', cycle_label: 'Lycée' },
];

/** Name, code, level, pupils, taught subjects. */
const CLASSES: [string, string | null, number, number, number][] = [
  ['7ème Année', 'A', 2, 24, 9],
  ['8ème Année', 'A', 2, 9, 9],
  ['9ème Année', 'A', 2, 6, 8],
  ['10ème Année', 'A', 2, 6, 8],
  ['11ème Année', 'SM', 3, 5, 7],
  ['12ème Année', 'SE', 3, 4, 7],
  ['Terminale', 'SS', 3, 3, 7],
  ['1ère Année', null, 1, 4, 3],
  ['6ème Année', 'B', 1, 3, 3],
  ['Grande Section', 'GS', 0, 2, 0],
  ['Petite Section', 'PS', 0, 0, 2],
];

/**
 * Name, code, type and coefficient. A class that teaches n subjects gets the first n of them, so
 * moving a row changes what the smaller classes learn. The weekly hours are the coefficient plus
 * one.
 */
const SUBJECTS: [string, string, string, number][] = [
  ['Mathématiques', 'MATH', 'Sciences', 4],
  ['Français', 'FR', 'Lettres', 4],
  ['Physique', 'PHY', 'Sciences', 3],
  ['Chimie', 'CHI', 'Sciences', 2],
  ['Biologie', 'BIO', 'Sciences', 2],
  ['Histoire', 'HIST', 'Lettres', 2],
  ['Géographie', 'GEO', 'Lettres', 2],
  ['Anglais', 'ANG', 'Langues', 2],
  ['Éducation civique', 'ECM', 'Lettres', 1],
];

export function seedMainSchool(school: School): void {
  const [lastYear, year] = seedYears(school);
  const levels = LEVELS.map((level) => school.create('levels', level));
  const subjects = SUBJECTS.map(([name, code, type]) =>
    school.create('subjects', { name, code, type, description: null, is_active: true }),
  );
  // This subject and the next stay out of the subjects array, so no class made here teaches them:
  // one is inactive, the other has neither code nor type.
  school.create('subjects', { name: 'Latin', code: 'LAT', type: 'Langues', is_active: false });
  school.create('subjects', { name: 'Musique', code: null, type: null, is_active: true });

  account(school, {
    name: 'Mariama Baldé',
    email: 'vadovo_admin@ecole.test',
    role: 'vadovo_admin',
  });
  account(school, { name: 'Elhadj Oumar Barry', email: 'founder@ecole.test', role: 'founder' });
  account(school, { name: 'Fanta Kourouma', email: 'accounting@ecole.test', role: 'accounting' });
  const teachers = Array.from({ length: 12 }, (_, n) => seedTeacher(school, n));

  // Counts on across the classes, so a pupil's number is also the place in pupils. Number 24 opens
  // the second class only because the first holds exactly 24; seedParents and the special cases of
  // seedPupil rest on that.
  let seeded = 0;
  const pupils: Row<User>[] = [];
  CLASSES.forEach(([name, code, level, size, taught], index) => {
    const schoolClass = school.create('vadovo-classes', {
      name,
      code,
      vadovo_year_id: year.id,
      level_id: levels[level].id,
    });
    // Coefficients at places 0, 3 and 6 are stored as text, the others as numbers: '4' for
    // mathematics, 4 for French. Readers have to take both. From the third class on, mathematics
    // goes to teachers 9 to 11: class index 2 gives 9 + 2 = 11, index 3 gives 9.
    subjects.slice(0, taught).forEach((subject, n) =>
      school.create('class-subjects', {
        vadovo_class_id: schoolClass.id,
        subject_id: subject.id,
        coefficient: n % 3 ? SUBJECTS[n][3] : String(SUBJECTS[n][3]),
        weekly_hours: SUBJECTS[n][3] + 1,
        // The first teacher has mathematics in two classes.
        teacher_user_id: n || index < 2 ? pick(teachers, n).id : teachers[9 + (index % 3)].id,
      }),
    );
    for (let n = 0; n < size; n++)
      pupils.push(seedPupil(school, seeded++, schoolClass.id, year.id));
  });

  // The only class of last year. seedTerms finds it by its year and gives it the marks of that
  // year's last period.
  const formerClass = school.create('vadovo-classes', {
    name: '6ème Année',
    code: 'A',
    vadovo_year_id: lastYear.id,
    level_id: levels[1].id,
  });
  // These twelve now have two enrolments, a completed one here and the one that seedPupil made for
  // this year. Code that reads enrolments without a year meets both.
  for (const pupil of pupils.slice(0, 12))
    school.create('enrollments', {
      user_id: pupil.id,
      vadovo_class_id: formerClass.id,
      vadovo_year_id: lastYear.id,
      status: 'completed',
    });

  seedParents(school, pupils);
  seedStaff(school);
  seedManyProfiles(school);
}

/**
 * Number 0 is the demo teacher with a fixed name and address. Contract and pay move together by n
 * % 3: 0 is fixed with a salary only, 1 is hourly with a rate only, 2 is hybrid with both. Teacher
 * 2 thus gets 2,700,000 and 35,000. Number 11, the last, is inactive.
 */
function seedTeacher(school: School, n: number) {
  const first = n ? pick(n % 2 ? GIRLS : BOYS, n + 4) : 'Sékou';
  const last = n ? pick(FAMILY_NAMES, n * 5 + 2) : 'Camara';
  return account(school, {
    name: `${first} ${last}`,
    email: n ? login(first, last, n) : 'teacher@ecole.test',
    role: 'teacher',
    phone: phone(n + 3),
    profile: {
      first_name: first,
      last_name: last,
      phone: phone(n + 3),
      diploma: pick(['Licence', 'Master', 'Maîtrise', null], n),
      specialty: pick(SUBJECTS, n)[0],
      contract_type: pick(['fixed', 'hourly', 'hybrid'], n),
      base_salary_cents: n % 3 === 1 ? 0 : 2_500_000 + n * 100_000,
      hourly_rate_cents: n % 3 ? 35_000 : 0,
      payment_method_preference: pick(['cash', 'orange_money', 'bank_transfer'], n),
      hire_date: day(-400 - n * 97),
      is_active: n !== 11,
    },
  });
}

/**
 * Even numbers are girls and odd ones boys, save number 24. Number 0 owns the demo pupil address
 * and number 7 has no matricule. The number must be unique across both schools, since address and
 * matricule come from it.
 */
export function seedPupil(school: School, n: number, classId: number, yearId: number): Row<User> {
  const girl = n % 2 === 0;
  // The first two are the children of parent@ecole.test, in different classes.
  const brother = n === 24;
  // Halving the number moves each list on by one name per pupil of that sex: 4 gives the third
  // girl's name, 5 the third boy's. Number 24 would be a girl, so a list of one name overrides it.
  const first = pick(girl ? (brother ? ['Ibrahima'] : GIRLS) : BOYS, Math.floor(n / 2));
  const last = n === 0 || brother ? 'Diallo' : pick(FAMILY_NAMES, n * 3);
  const quarter = pick(QUARTERS, n);
  const email = n ? login(first, last, n) : 'student@ecole.test';
  // Days of birth run from 10 to 27, so the date exists in every month and needs no padding:
  // number 24 gives 2010-01-16. The emergency number is the father's, as both use n + 20.
  const pupil = admit(
    school,
    { email, password: demoPassword },
    {
      matricule: n === 7 ? null : `GSF-${String(n + 1).padStart(4, '0')}`,
      first_name: first,
      last_name: last,
      gender: girl && !brother ? pick(['Féminin', 'female'], n) : pick(['Masculin', 'male'], n),
      birth_date: `${2010 + (n % 8)}-${String((n % 12) + 1).padStart(2, '0')}-${10 + (n % 18)}`,
      birth_place: pick(['Conakry', 'Kindia', 'Labé', 'Kankan', 'Boké'], n),
      nationality: 'Guinéenne',
      address_line: `${quarter}, rue ${n + 12}`,
      city: 'Conakry',
      neighborhood: quarter,
      country: 'Guinée',
      student_phone: n % 3 ? phone(n) : null,
      father_name: `${pick(BOYS, n + 3)} ${last}`,
      father_phone: phone(n + 20),
      mother_name: `${pick(GIRLS, n + 5)} ${pick(FAMILY_NAMES, n + 8)}`,
      mother_phone: phone(n + 40),
      emergency_contact: phone(n + 20),
      requested_vadovo_year_id: yearId,
      requested_vadovo_class_id: classId,
      blood_group: pick(['O+', 'A+', 'B+', 'unknown'], n),
      registration_fee_amount: 150000,
      payment_method: pick(['cash', 'mobile_money'], n),
      payment_status: pick(['paid', 'paid', 'pending', 'partial'], n),
      registration_date: day(-60 - (n % 25)),
    },
  );
  // The file above names the class only as a request; the enrolment is this separate step and
  // needs the id that admit returned.
  enrollIn(school, pupil.id, classId);
  return pupil;
}

/** Links are rows of `parent-links`: parent_user_id, student_user_id, relationship. */
function seedParents(school: School, pupils: readonly Row<User>[]): void {
  // Twenty families by place in pupils. Of the nineteen generated ones every fourth has two
  // children: [1, 30], [5, 34], up to [17, 46]; the others have one. The main school needs at
  // least 47 pupils for these places to exist.
  const families = [
    [0, 24],
    ...Array.from({ length: 19 }, (_, n) => (n % 4 ? [n + 1] : [n + 1, n + 30])),
  ];
  families.forEach((children, n) => {
    // Everything after the first word of the first child's name. A second child may bear another
    // name: pupil 1 is a Barry, pupil 30 a Sow.
    const last = pupils[children[0]].name.split(' ').slice(1).join(' ');
    const first = n ? pick(n % 2 ? GIRLS : BOYS, n + 7) : 'Mamadou Saliou';
    const parent = account(school, {
      name: `${first} ${last}`,
      email: n ? login(first, last, 100 + n) : 'parent@ecole.test',
      role: 'parent',
      phone: n % 6 === 5 ? null : phone(n + 50),
    });
    if (n === 19) return; // an account without a child
    // Families 2, 6, 10, 14 and 18 get the relationship guardian. seedOddFiles changes the first
    // such link and would fail if there were none.
    for (const child of children)
      school.create('parent-links', {
        parent_user_id: parent.id,
        student_user_id: pupils[child].id,
        relationship: n ? pick(['mother', 'father', 'guardian', ''], n) : 'father',
      });
  });
}

const DEPARTMENTS = [
  'Administration', 'Finance', 'Pédagogie', 'Maintenance', 'Santé', 'Archives', 'Vie scolaire',
  'Bibliothèque', 'Cantine', 'Transport', 'Sécurité', 'Internat',
]; // prettier-ignore
const DESIGNATIONS = [
  'Secrétaire', 'Comptable', 'Surveillant', "Agent d'accueil", "Agent d'entretien", 'Standardiste',
  'Technicien', 'Infirmière', 'Gardien', 'Caissier', 'Surveillant général', 'Archiviste',
  'Bibliothécaire', 'Cuisinière', 'Chauffeur', 'Jardinier', 'Magasinier', 'Coursier', 'Censeur',
  'Proviseur', 'Informaticien', 'Électricien', 'Responsable RH',
]; // prettier-ignore

function seedStaff(school: School): void {
  // Staff rows hold these texts, not ids, so each must be spelled as in DEPARTMENTS and
  // DESIGNATIONS. All of them are entries that register leaves active.
  const places: [string, string][] = [
    ['Administration', 'Secrétaire'],
    ['Finance', 'Comptable'],
    ['Pédagogie', 'Surveillant'],
    ['Administration', "Agent d'accueil"],
    ['Maintenance', "Agent d'entretien"],
    ['Maintenance', 'Technicien'],
    ['Santé', 'Infirmière'],
  ];
  // Every sixth name is inactive: places 5 and 11 of the departments, and 5, 11 and 17 of the
  // designations.
  const register = (resource: string, names: readonly string[]) =>
    names.forEach((name, n) => school.create(resource, { name, is_active: n % 6 !== 5 }));
  register('departments', DEPARTMENTS);
  register('designations', DESIGNATIONS);
  for (let n = 0; n < 25; n++) {
    const first_name = pick(n % 2 ? GIRLS : BOYS, n + 2);
    const last_name = pick(FAMILY_NAMES, n * 7 + 1);
    const [department, designation] = pick(places, n);
    // The spread at the end must stay last, because its nulls replace the values set above it for
    // number 23; for other numbers it spreads false and adds nothing. Number 24 is inactive, and
    // number 2 has a note of two lines.
    school.create('staff-members', {
      first_name,
      last_name,
      full_name: `${first_name} ${last_name}`,
      email: n % 4 ? login(first_name, last_name, 200 + n) : null,
      phone: phone(n + 9),
      department,
      designation,
      hire_date: day(-200 - n * 41),
      is_active: n !== 24,
      notes: n === 2 ? 'Clés de la bibliothèque\nRemplace la secrétaire le vendredi' : null,
      // Somebody of whom nothing but the name is known.
      ...(n === 23 && {
        email: null,
        phone: null,
        department: null,
        designation: null,
        hire_date: null,
      }),
    });
  }
}

/** One person who must choose: teaches here, has a child here, runs this school and the revision group. */
function seedManyProfiles(school: School): void {
  const user = account(school, {
    name: 'Aminata Touré',
    email: 'profils@ecole.test',
    role: 'teacher',
  });
  addProfile(school, user, 'parent');
  addProfile(school, user, 'founder');
  // Reaches into the second school, whose row must already exist when the main school is seeded.
  addProfile(school.store.school(2), user, 'vadovo_admin');
  // The fourth pupil in the list, so this has to run after the classes are filled.
  const child = school.list<User>('users', { role: 'student' })[3];
  school.create('parent-links', {
    parent_user_id: user.id,
    student_user_id: child.id,
    relationship: 'mother',
  });
  // A teacher whose own child is to be enrolled here.
  const colleague = school.list<User>('users', { role: 'teacher' })[6];
  // No parent link is written, so this parent profile has no child yet.
  addProfile(school, colleague, 'parent');
}

export function seedRevisionGroup(school: School): void {
  const [, year] = seedYears(school);
  const level = school.create('levels', LEVELS[3]);
  const group = school.create('vadovo-classes', {
    name: 'Préparation au baccalauréat',
    code: 'BAC',
    vadovo_year_id: year.id,
    level_id: level.id,
  });
  // Numbers above 100 avoid those of the main school, 0 to 65, and miss the special cases 0, 7 and
  // 24. The first of them works out as a Cissé, 303 % 17 = 14, which fits the mother created next.
  const pupils = [101, 102, 103, 104].map((n) => seedPupil(school, n, group.id, year.id));
  const parent = account(school, {
    name: 'Kadiatou Cissé',
    email: 'parent2@ecole.test',
    role: 'parent',
    phone: phone(77),
  });
  school.create('parent-links', {
    parent_user_id: parent.id,
    student_user_id: pupils[0].id,
    relationship: 'mother',
  });
  // A mother with children in both schools.
  const [mother] = school.store.everywhere<User>('users', { role: 'parent' }).slice(9);
  // The lookup above spans all schools and takes the tenth parent, so the main school must be
  // there first. She keeps her one account and gains a profile and a link here.
  addProfile(school, mother, 'parent');
  school.create('parent-links', {
    parent_user_id: mother.id,
    student_user_id: pupils[1].id,
    relationship: 'mother',
  });
}
