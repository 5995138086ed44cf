import { ADMINISTRATION, LEADERS } from '../school/accounts.ts';
import { type Call, refuse, type Resource, type Section } from '../server/section.ts';
import { day, pick } from '../seed/seed.ts';
import type { Fields, Row, School } from '../server/store.ts';

const text = (value: unknown) => String(value ?? '');
const today = (value: unknown) => text(value).slice(0, 10) || day();

/** 422 when another record has the same values in these fields. */
function refuseSame(
  { school }: Call,
  resource: string,
  where: Fields,
  message: string,
  before?: Row,
): void {
  const same = school.find(resource, where);
  if (same && same.id !== before?.id)
    refuse(422, message, { [Object.keys(where).at(-1) ?? 'id']: [message] });
}

function refuseUnknown({ school }: Call, fields: Fields, where: Record<string, string>): void {
  for (const [name, resource] of Object.entries(where))
    if (!school.get(resource, fields[name])) refuse(422, "Un des choix n'existe plus.");
}

const register = (rules: Resource): Resource => ({
  read: ADMINISTRATION,
  write: LEADERS,
  ...rules,
});

/** Routes and pickup points differ in the name of one field. */
const places = (field: string): Resource =>
  register({
    required: ['name'],
    save: (fields) => ({ ...fields, added_on: today(fields['added_on']) }),
    view: ({ id, name, status, added_on }) => ({ id, [field]: name, status, addedOn: added_on }),
  });

const driverOf = (school: School, id: unknown) => {
  const driver = school.get('transport/drivers', id);
  return { name: text(driver?.['name']), phone: text(driver?.['phone']), img: '' };
};

export default {
  resources: {
    'transport/vehicles': register({
      required: ['vehicle_no'],
      save: (fields, call, before) => {
        const { vehicle_no } = fields;
        refuseSame(call, 'transport/vehicles', { vehicle_no }, 'Ce véhicule existe déjà.', before);
        return fields;
      },
      view: (row, school) => ({
        id: row.id,
        vehicleNo: row['vehicle_no'],
        vehicleModel: row['vehicle_model'],
        madeofYear: row['made_of_year'] ?? null,
        registrationNo: row['registration_no'],
        chassisNo: row['chassis_no'],
        gps: row['gps'],
        ...driverOf(
          school,
          school.list('transport/assignments', { vehicle_id: row.id }).at(-1)?.['driver_id'],
        ),
      }),
    }),
    'transport/drivers': register({
      required: ['name'],
      view: ({ id, name, phone, driver_license_no, address, status }) => ({
        id,
        name,
        phone,
        driverLicenseNo: driver_license_no,
        address,
        status,
        img: '',
      }),
    }),
    'transport/routes': places('routes'),
    'transport/pickup-points': places('pickupPoint'),
    'transport/assignments': register({
      save: (fields, call, before) => {
        const { route_id, pickup_point_id, vehicle_id, driver_id } = fields;
        refuseUnknown(call, fields, {
          route_id: 'transport/routes',
          pickup_point_id: 'transport/pickup-points',
          vehicle_id: 'transport/vehicles',
          driver_id: 'transport/drivers',
        });
        const same = { route_id, pickup_point_id, vehicle_id, driver_id };
        refuseSame(call, 'transport/assignments', same, 'Cette affectation existe déjà.', before);
        return fields;
      },
      view: ({ id, route_id, pickup_point_id, vehicle_id, driver_id, status }, school) => ({
        id,
        route: text(school.get('transport/routes', route_id)?.['name']),
        pickupPoint: text(school.get('transport/pickup-points', pickup_point_id)?.['name']),
        vehicle: text(school.get('transport/vehicles', vehicle_id)?.['vehicle_no']),
        ...driverOf(school, driver_id),
        status,
        routeId: route_id,
        pickupPointId: pickup_point_id,
        vehicleId: vehicle_id,
        driverId: driver_id,
      }),
    }),

    'hostel/hostels': register({
      required: ['name'],
      save: (fields) => ({ ...fields, type: fields['type'] || 'Boys' }),
      remove: ({ id }, { school }) => {
        if (school.find('hostel/rooms', { hostel_id: id }))
          refuse(422, 'Cet internat a encore des chambres.');
      },
      view: ({ id, name, type, address, intake, description }) => ({
        id,
        hostelName: name,
        hostelType: type,
        address,
        inTake: intake,
        description,
      }),
    }),
    'hostel/room-types': register({
      required: ['name'],
      remove: ({ id }, { school }) => {
        if (school.find('hostel/rooms', { hostel_room_type_id: id }))
          refuse(422, 'Des chambres sont encore de ce type.');
      },
      view: ({ id, name, description }) => ({ id, roomType: name, description }),
    }),
    'hostel/rooms': register({
      required: ['room_no'],
      save: (fields, call, before) => {
        const { hostel_id, room_no, beds, amount_cents } = fields;
        refuseUnknown(call, fields, {
          hostel_id: 'hostel/hostels',
          hostel_room_type_id: 'hostel/room-types',
        });
        const same = { hostel_id, room_no };
        refuseSame(call, 'hostel/rooms', same, 'Cette chambre existe déjà.', before);
        return { ...fields, beds: Number(beds) || 1, amount_cents: Number(amount_cents ?? 0) };
      },
      view: (row, school) => ({
        id: row.id,
        roomNo: row['room_no'],
        hostelName: text(school.get('hostel/hostels', row['hostel_id'])?.['name']),
        roomType: text(school.get('hostel/room-types', row['hostel_room_type_id'])?.['name']),
        noofBed: row['beds'],
        amount: Number(row['amount_cents']) / 100,
        hostelId: row['hostel_id'],
        roomTypeId: row['hostel_room_type_id'],
      }),
    }),

    'library/books': {
      write: LEADERS,
      required: ['book_name', 'book_no', 'qty'],
      save: (fields, call, before) => {
        const { book_no } = fields;
        refuseSame(call, 'library/books', { book_no }, 'Ce numéro de livre existe déjà.', before);
        return { ...fields, post_date: today(fields['post_date']) };
      },
      view: (row, school) => ({
        id: row.id,
        bookName: row['book_name'],
        bookNo: row['book_no'],
        publisher: row['publisher'],
        author: row['author'],
        subject: row['subject'],
        rackNo: row['rack_no'],
        qty: row['qty'],
        available:
          Number(row['qty']) -
          school
            .list<Loan>('library/issues', { book_id: row.id, status: 'active' })
            .reduce((lent, { books, returned }) => lent + books - returned, 0),
        price: row['price'] ?? null,
        postDate: row['post_date'],
      }),
    },
    'library/members': {
      read: ADMINISTRATION,
      view: ({ id, user_id, card_no, joined_on }, school) => {
        const user = school.get<Person>('users', user_id);
        return {
          id,
          name: text(user?.name),
          cardNo: card_no,
          email: text(user?.email),
          dateofJoin: joined_on,
          mobile: text(user?.phone ?? user?.student_profile?.student_phone),
          img: text(user?.avatar_url),
        };
      },
    },
    'library/issues': {
      read: ADMINISTRATION,
      visible: (row, { query }) => !query['status'] || row['status'] === query['status'],
      view: (row, school) => {
        const user = school.get<Person>('users', row['user_id']);
        const place = school.find('enrollments', { user_id: row['user_id'], status: 'active' });
        const schoolClass = school.get('vadovo-classes', place?.['vadovo_class_id']);
        return {
          id: row.id,
          dateofIssue: row['issued_on'],
          dueDate: row['due_on'],
          issueTo: text(user?.name),
          img: text(user?.avatar_url),
          class: [schoolClass?.['name'], schoolClass?.['code']].filter(Boolean).join(' '),
          booksIssued: row['books'],
          bookReturned: row['returned'],
          issueRemarks: row['remarks'],
        };
      },
    },

    sports: register({
      required: ['name'],
      save: (fields, call, before) => {
        const { name, started_year } = fields;
        refuseSame(call, 'sports', { name }, 'Ce sport existe déjà.', before);
        const lastYear = new Date().getFullYear() + 1;
        if (started_year && (Number(started_year) < 1900 || Number(started_year) > lastYear))
          refuse(422, `L'année doit être comprise entre 1900 et ${lastYear}.`);
        return fields;
      },
      view: ({ id, name, coach = null, started_year = null, is_active }) => ({
        id,
        name,
        coach,
        started_year,
        is_active,
      }),
    }),
    players: register({
      required: ['name', 'date_of_join'],
      save: (fields, call) => {
        if (!call.school.get('sports', fields['sport_id'])) refuse(422, "Ce sport n'existe pas.");
        return fields;
      },
      view: ({ id, name, sport_id, date_of_join }, school) => {
        const sport = school.get('sports', sport_id);
        return {
          id,
          name,
          sport_name: sport?.['name'] ?? null,
          coach: sport?.['coach'] ?? null,
          date_of_join,
        };
      },
    }),
  },

  seed(school) {
    if (school.record?.type === 'revision_group') return;
    seedTransport(school);
    seedHostels(school);
    seedLibrary(school);
    seedSports(school);
  },
} satisfies Section;

interface Loan {
  books: number;
  returned: number;
}

interface Person {
  name: string;
  email: string;
  phone?: string | null;
  avatar_url?: string | null;
  student_profile?: { student_phone: string | null };
}

const numbered = (n: number, length = 4) => String(n).padStart(length, '0');
const times = <T>(count: number, make: (n: number) => T): T[] =>
  Array.from({ length: count }, (_, n) => make(n));

const DRIVERS = [
  'Aliou Bangoura', 'Bakary Sylla', 'Cheick Condé', 'Daouda Soumah', 'Facinet Camara',
  'Idrissa Baldé', 'Kerfalla Touré', 'Lamine Cissé', 'Naby Keita', 'Ousmane Sow',
  'Sidiki Traoré', 'Yaya Barry',
]; // prettier-ignore
const QUARTERS = ['Kipé', 'Lambanyi', 'Matoto', 'Dixinn', 'Kaloum', 'Ratoma', 'Matam', 'Sonfonia'];
const STOPS = ['Marché', 'Carrefour', 'Pharmacie', 'Mosquée'];

function seedTransport(school: School): void {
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
  const points = times(25, (n) =>
    school.create('transport/pickup-points', {
      name: `${pick(STOPS, Math.floor(n / 8))} de ${pick(QUARTERS, n)}`,
      status: { 3: 'Inactive', 5: 'En travaux' }[n] ?? 'Active',
      added_on: day(-280 + n),
    }),
  );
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

function seedHostels(school: School): void {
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

function seedLibrary(school: School): void {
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
  const people = [...pupils.slice(0, 20), ...school.list('users', { role: 'teacher' }).slice(0, 5)];
  people.forEach((user, n) =>
    school.create('library/members', {
      user_id: user.id,
      card_no: `BIB-${numbered(n + 1)}`,
      joined_on: day(-150 + n * 2),
    }),
  );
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
  times(25, (n) => lend(n, false));
  times(12, (n) => lend(n, true));
}

const SPORTS = [
  'Football', 'Basketball', 'Handball', 'Volleyball', 'Athlétisme', 'Judo', 'Karaté', 'Lutte',
  'Natation', 'Tennis', 'Tennis de table', 'Badminton', 'Rugby', 'Pétanque', 'Échecs', 'Danse',
  'Gymnastique', 'Cyclisme', 'Boxe', 'Taekwondo', 'Escrime', "Tir à l'arc", 'Aviron', 'Marche',
  'Course de relais',
]; // prettier-ignore

function seedSports(school: School): void {
  const sports = SPORTS.map((name, n) =>
    school.create('sports', {
      name,
      coach: n === 7 ? null : pick(DRIVERS, n * 3 + 1).replace(/^\S+/, pick(['Mory', 'Fanta'], n)),
      started_year: n === 7 ? null : 2005 + (n % 17),
      is_active: n !== 12,
    }),
  );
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
