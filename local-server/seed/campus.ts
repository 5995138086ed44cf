/*
 * Seeds transport, hostels, library and sports for one school. Each exported function stands
 * alone: it creates the base records, keeps them in arrays, and then links them by id in the
 * records that depend on them. Variety comes from remainders of the index, with single positions
 * set apart for odd cases such as an inactive route or a missing price. Library and sports read
 * the school's users, which must be there first.
 */
import { day } from '../school/dates.ts';
import type { Person } from '../sections/campus.ts';
import type { School } from '../server/store.ts';
import { pick } from './people.ts';

/**
 * Pads with zeros on the left: 7 becomes 0007. A longer number is not cut.
 */
const numbered = (n: number, length = 4) => String(n).padStart(length, '0');

/**
 * Calls make with 0 up to count - 1 and gives the results in that order, so an index into the
 * array is also the n its record was made with.
 */
const times = <T>(count: number, make: (n: number) => T): T[] =>
  Array.from({ length: count }, (_, n) => make(n));

/**
 * Also the source of family names for book authors and sports coaches, so a change here shows in
 * the library and in sports.
 */
const DRIVERS = [
  'Aliou Bangoura', 'Bakary Sylla', 'Cheick Condé', 'Daouda Soumah', 'Facinet Camara',
  'Idrissa Baldé', 'Kerfalla Touré', 'Lamine Cissé', 'Naby Keita', 'Ousmane Sow',
  'Sidiki Traoré', 'Yaya Barry',
]; // prettier-ignore

const QUARTERS = ['Kipé', 'Lambanyi', 'Matoto', 'Dixinn', 'Kaloum', 'Ratoma', 'Matam', 'Sonfonia'];
const STOPS = ['Marché', 'Carrefour', 'Pharmacie', 'Mosquée'];

export function seedTransport(school: School): void {
  // Position 11, the last one, is inactive and is left out when buses are assigned.
  const drivers = DRIVERS.map((name, n) =>
    school.create('transport/drivers', {
      name,
      phone: `+224 628 ${20 + n} ${30 + n} ${40 + n}`,
      driver_license_no: `PC-${numbered(4120 + n * 37, 6)}`,
      address: `${pick(QUARTERS, n)}, Conakry`,
      status: n === 11 ? 'Inactive' : 'Active',
    }),
  );
  const routes = QUARTERS.map((name, n) =>
    school.create('transport/routes', {
      name: `Ligne ${n + 1} – ${name}`,
      status: n === 7 ? 'Inactive' : 'Active',
      added_on: day(-300 + n),
    }),
  );
  // The stop changes after every eight points while the quarter changes each time, so no name
  // repeats: n = 9 is "Carrefour de Lambanyi", n = 24 "Mosquée de Kipé".
  const points = times(25, (n) =>
    school.create('transport/pickup-points', {
      name: `${pick(STOPS, Math.floor(n / 8))} de ${pick(QUARTERS, n)}`,
      status: { 3: 'Inactive', 5: 'En travaux' }[n] ?? 'Active',
      added_on: day(-280 + n),
    }),
  );
  // A few gaps are deliberate test cases for the screens: one bus has no year, and every sixth has
  // an empty GPS number. For n = 1 the registration is RC-1433-B.
  const vehicles = times(25, (n) =>
    school.create('transport/vehicles', {
      vehicle_no: `BUS-${numbered(n + 1, 2)}`,
      vehicle_model: pick(['Minibus 18 places', 'Minibus 30 places', 'Bus 50 places'], n),
      made_of_year: n === 4 ? null : 2008 + (n % 14),
      registration_no: `RC-${numbered(1380 + n * 53)}-${pick(['A', 'B', 'C'], n)}`,
      chassis_no: `CH${numbered(730_112 + n * 977, 9)}`,
      gps: n % 6 === 5 ? '' : `GPS${numbered(5100 + n, 6)}`,
      status: 'Active',
    }),
  );
  // Two stops on the first bus; the last seven are free.
  times(19, (n) =>
    school.create('transport/assignments', {
      route_id: pick(routes, n).id,
      pickup_point_id: points[n].id,
      vehicle_id: vehicles[n % 18].id,
      driver_id: pick(drivers.slice(0, 11), n % 18).id,
      status: n === 6 ? 'Inactive' : 'Active',
    }),
  );
}

/**
 * The order counts: rooms use the first ten types by position, and the eleventh, not open yet,
 * stays without rooms.
 */
const ROOM_TYPES = [
  ['Un lit', 'Pour une personne'],
  ['Un lit climatisé', 'Pour une personne, climatisé'],
  ['Deux lits', 'À partager à deux'],
  ['Deux lits climatisé', 'À partager à deux, climatisé'],
  ['Quatre lits', "Pour les plus jeunes, près d'un surveillant"],
  ['Chambre avec balcon', ''],
  ['Chambre du rez-de-chaussée', "Accessible sans marche"],
  ['Chambre de surveillant', 'Au bout de chaque couloir'],
  ['Infirmerie', 'Pour une nuit ou deux'],
  ['Chambre de passage', 'Pour les parents venus de loin'],
  ['Dortoir', 'Pas encore ouvert'],
]; // prettier-ignore

export function seedHostels(school: School): void {
  const hostels = [
    ['Internat des Manguiers', 'Boys', 'Kipé, rue 14', 40, 'À côté du terrain de sport'],
    ['Internat des Palmiers', 'Girls', 'Kipé, rue 16', 36, 'Gardé jour et nuit'],
    ['Internat du Lycée', 'Boys', 'Lambanyi', 20, ''],
  ].map(([name, type, address, intake, description]) =>
    school.create('hostel/hostels', { name, type, address, intake, description }),
  );
  const types = ROOM_TYPES.map(([name, description]) =>
    school.create('hostel/room-types', { name, description }),
  );
  // The letter follows the same cycle of three as the hostel, so A rooms belong to the first
  // hostel, B to the second and C to the third, and the number rises after each round: n = 4 is
  // B2. Position 4 of the types is the room for four, hence its four beds.
  times(25, (n) =>
    school.create('hostel/rooms', {
      hostel_id: pick(hostels, n).id,
      hostel_room_type_id: types[n % 10].id,
      room_no: `${pick(['A', 'B', 'C'], n)}${Math.floor(n / 3) + 1}`,
      beds: n % 10 === 4 ? 4 : 1 + (n % 2),
      amount_cents: 15_000_000 + (n % 5) * 2_500_000,
    }),
  );
}

const BOOKS: [title: string, subject: string][] = [
  ['Algèbre pour le collège', 'Mathématiques'],
  ['Géométrie du plan', 'Mathématiques'],
  ['Problèmes et solutions', 'Mathématiques'],
  ['Grammaire française', 'Français'],
  ['Dictées de la semaine', 'Français'],
  ['Contes du Fouta', 'Français'],
  ['Poèmes de la forêt', 'Français'],
  ['Mécanique et énergie', 'Physique'],
  ['Lumière et sons', 'Physique'],
  ["L'électricité à la maison", 'Physique'],
  ['Chimie de tous les jours', 'Chimie'],
  ['Les solutions', 'Chimie'],
  ['Plantes de Guinée', 'Biologie'],
  ['Le corps humain', 'Biologie'],
  ['Oiseaux du littoral', 'Biologie'],
  ["Les royaumes d'Afrique", 'Histoire'],
  ['La Guinée depuis 1958', 'Histoire'],
  ['Le monde au XXe siècle', 'Histoire'],
  ['Fleuves et montagnes', 'Géographie'],
  ["Atlas de l'Afrique", 'Géographie'],
  ['Villes et villages', 'Géographie'],
  ['English at School', 'Anglais'],
  ['Short Stories for Beginners', 'Anglais'],
  ['Vivre ensemble', 'Éducation civique'],
  ['Le code de la route des jeunes', 'Éducation civique'],
];

export function seedLibrary(school: School): void {
  // Numbers run from 501 to 525. An author is a name from DRIVERS whose first word is replaced, so
  // that the family name stays. Stepping by five through twelve names reaches each of them before
  // one comes back.
  const books = BOOKS.map(([book_name, subject], n) =>
    school.create('library/books', {
      book_name,
      book_no: String(501 + n),
      rack_no: `${pick(['A', 'B', 'C', 'D'], n)}${1 + (n % 6)}`,
      publisher: pick(['Éditions du Fleuve', 'Presses scolaires', 'Savoirs de Conakry'], n),
      author: pick(DRIVERS, n * 5 + 3).replace(/^\S+/, pick(['Hadja', 'Thierno', 'Saran'], n)),
      subject,
      qty: 3 + (n % 9),
      price: n === 8 ? null : 25_000 + (n % 7) * 5000,
      post_date: day(-200 + n * 3),
    }),
  );
  const pupils = school.list('users', { role: 'student' });
  // At most twenty pupils and five teachers get a card; a smaller school simply gets fewer.
  const people = [...pupils.slice(0, 20), ...school.list('users', { role: 'teacher' }).slice(0, 5)];
  people.forEach((user, n) =>
    school.create('library/members', {
      user_id: user.id,
      card_no: `BIB-${numbered(n + 1)}`,
      joined_on: day(-150 + n * 2),
    }),
  );
  // Running loans start from even positions in the list of pupils and returned ones from odd
  // positions. Both last 14 days. A returned loan has as many copies back as were lent, a running
  // one has none.
  const lend = (n: number, isBack: boolean) =>
    school.create('library/issues', {
      user_id: pick(pupils, n * 2 + Number(isBack)).id,
      book_id: pick(books, n).id,
      status: isBack ? 'returned' : 'active',
      issued_on: day((isBack ? -90 : -20) + n),
      due_on: day((isBack ? -76 : -6) + n),
      books: 1 + (n % 2),
      returned: isBack ? 1 + (n % 2) : 0,
      remarks: { 2: 'Couverture abîmée', 9: 'Prolongé une fois' }[n] ?? '',
    });
  // Due dates start six days ago and move on by one day per loan, so the first six are overdue.
  times(25, (n) => lend(n, false));
  times(12, (n) => lend(n, true));
}

const SPORTS = [
  'Football', 'Basketball', 'Handball', 'Volleyball', 'Athlétisme', 'Judo', 'Karaté', 'Lutte',
  'Natation', 'Tennis', 'Tennis de table', 'Badminton', 'Rugby', 'Pétanque', 'Échecs', 'Danse',
  'Gymnastique', 'Cyclisme', 'Boxe', 'Taekwondo', 'Escrime', "Tir à l'arc", 'Aviron', 'Marche',
  'Course de relais',
]; // prettier-ignore

export function seedSports(school: School): void {
  // Position 7 has neither coach nor starting year, and position 12 is inactive. Coaches get their
  // names the way authors do.
  const sports = SPORTS.map((name, n) =>
    school.create('sports', {
      name,
      coach: n === 7 ? null : pick(DRIVERS, n * 3 + 1).replace(/^\S+/, pick(['Mory', 'Fanta'], n)),
      started_year: n === 7 ? null : 2005 + (n % 17),
      is_active: n !== 12,
    }),
  );
  // Players hold the pupil's name as text and no user id. They are spread over the first six
  // sports, so the others have no players.
  school
    .list<Person>('users', { role: 'student' })
    .slice(0, 25)
    .forEach(({ name }, n) =>
      school.create('players', {
        name,
        sport_id: sports[n % 6].id,
        date_of_join: day(-180 + n * 4),
      }),
    );
}
