/*
 * Describes the transport, hostel, library and sports resources as tables of rules. For each
 * resource, a save hook can check and complete the incoming fields, and a view hook turns a stored
 * row into the shape sent out. A save hook either returns the fields to keep or stops the call
 * through refuse. Views look up linked rows at the time of reading, so a renamed hostel or a
 * replaced coach shows without touching the records that point to it.
 */
import { ADMINISTRATION, LEADERS } from '../school/accounts.ts';
import { day } from '../school/dates.ts';
import { enrollmentsOf } from '../school/pupil-classes.ts';
import { moment } from '../server/clock.ts';
import { type Call, refuse, type Resource, type Section } from '../server/section.ts';
import type { Fields, Row, School } from '../server/store.ts';

/**
 * Null and undefined become '', so a view whose linked row is gone sends an empty string and not
 * the word 'undefined'.
 */
const text = (value: unknown) => String(value ?? '');
/**
 * Keeps the first ten characters: '2024-05-06T08:00' gives '2024-05-06'. An empty or missing value
 * falls back to day().
 */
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
  // While a record is being edited, the match may be that record itself; comparing ids lets it
  // keep its own key. On creation `before` is undefined, so a match is refused whatever its id.
  // The error is filed under the last key of `where`: with { hostel_id, room_no } it lands on
  // room_no, so the order of keys matters.
  if (same && same.id !== before?.id)
    refuse(422, message, { [Object.keys(where).at(-1) ?? 'id']: [message] });
}

/**
 * `where` maps a field name to the resource in which its id must exist. The first id without a row
 * ends the save.
 */
function refuseUnknown({ school }: Call, fields: Fields, where: Record<string, string>): void {
  for (const [name, resource] of Object.entries(where))
    if (!school.get(resource, fields[name])) refuse(422, "Un des choix n'existe plus.");
}

/**
 * The defaults come before the spread, so a resource that gives its own read or write overrides
 * them.
 */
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
    // The computed key carries the name: places('pickupPoint') sends { pickupPoint: name },
    // places('routes') sends { routes: name }.
    view: ({ id, name, status, added_on }) => ({ id, [field]: name, status, addedOn: added_on }),
  });

/**
 * Returns the same three keys even when no driver is found, so the views that spread the result
 * keep a constant shape.
 */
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
      // The driver isn't stored on the vehicle: it comes from the last assignment listed for this
      // vehicle. Without an assignment, driverOf is asked for an undefined id.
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
        // The four ids together form the key. The same driver may serve the same route with
        // another vehicle; only an exact repeat of all four is refused.
        const same = { route_id, pickup_point_id, vehicle_id, driver_id };
        refuseSame(call, 'transport/assignments', same, 'Cette affectation existe déjà.', before);
        return fields;
      },
      // A deleted route or vehicle gives an empty name here, while its raw id is still sent.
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
      // With || an empty string also becomes 'Boys'; ?? would let it through.
      save: (fields) => ({ ...fields, type: fields['type'] || 'Boys' }),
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
        // A room number is unique within its hostel: two hostels may both have a room 12, but one
        // hostel can't have it twice.
        const same = { hostel_id, room_no };
        refuseSame(call, 'hostel/rooms', same, 'Cette chambre existe déjà.', before);
        // Beds that are empty, zero or not a number become 1, and a missing amount becomes 0.
        return { ...fields, beds: Number(beds) || 1, amount_cents: Number(amount_cents ?? 0) };
      },
      // Money is kept in cents and divided only here: 12550 is sent as 125.5.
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
      // The available count is worked out from the active loans at each reading and isn't stored.
      // With qty 10 and one active loan of 3 books, 1 of them returned, it is 10 - (3 - 1) = 8.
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
      // The user's own phone wins over the one in the student profile. Because of ??, an empty
      // phone string counts as present and is sent as it is.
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
      // Without a status in the query every row is visible; otherwise the status must match
      // exactly.
      visible: (row, { query }) => !query['status'] || row['status'] === query['status'],
      view: (row, school) => {
        const user = school.get<Person>('users', row['user_id']);
        // Takes the first active enrollment; a borrower without one leaves `place` undefined, and
        // the optional chaining below copes with it.
        const [place] = enrollmentsOf(school, Number(row['user_id']), 'active');
        const schoolClass = school.get('vadovo-classes', place?.vadovo_class_id);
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
        const lastYear = moment().getFullYear() + 1;
        // Both ends are accepted: in 2030, the years 1900 to 2031 pass. An empty or missing year
        // skips the check.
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
      // Name and coach come from the sport, not from the player, and are null once the sport is
      // gone.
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
} satisfies Section;

/**
 * What is still out on a loan is books minus returned.
 */
interface Loan {
  books: number;
  returned: number;
}

export interface Person {
  name: string;
  email: string;
  phone?: string | null;
  avatar_url?: string | null;
  student_profile?: { student_phone: string | null };
}
