/*
 * Checks how the campus forms turn typed values into request bodies and how table rows turn into
 * form values. A table of cases runs the vehicle, book and room bodies through a JSON round trip
 * and compares the result with what should go out, null standing for an incomplete form. Further
 * tests go from a row through the form to the body, and check what a form keeps when it is
 * emptied.
 */
import { firstValues, Values } from '../ui/register/fields';
import {
  assignmentBody,
  assignmentForm,
  bookBody,
  roomBody,
  roomForm,
  vehicleBody,
} from './campus-forms';
import { HostelRoom, TransportAssignment } from './campus.model';

/** As it goes out: what is missing is not in the body. */
const sent = (body: object | null) => JSON.parse(JSON.stringify(body)) as unknown;

/**
 * Leaves out made_of_year on purpose: the body then holds undefined for it, which JSON drops. The
 * spaces around the model show that it goes out as typed, while the number is trimmed.
 */
const vehicle = {
  vehicle_no: ' B 1 ',
  vehicle_model: ' Bus ',
  registration_no: '',
  chassis_no: '',
  gps: '',
};
/**
 * Has no price, so the plain case proves that an untouched price is absent from the request,
 * whereas a cleared one is sent as null.
 */
const book = {
  book_name: ' Contes ',
  book_no: ' 9 ',
  rack_no: ' A ',
  publisher: '',
  author: '',
  subject: '',
  qty: 1,
  post_date: '',
};
/**
 * Complete as it stands; the cases below blank one required value at a time to reach null.
 */
const room = { hostel_id: 1, hostel_room_type_id: 2, room_no: ' A1 ', beds: 1, amount_cents: 0 };

describe('the forms of the campus', () => {
  // Each entry holds the title, the function under test, the typed values and the expected body.
  // The extra 'Seat Capacity' value shows that a key the body does not name is left behind.
  it.each<[string, (values: Values) => object | null, Values, unknown]>([
    [
      'a vehicle without a year',
      vehicleBody,
      vehicle,
      { ...vehicle, vehicle_no: 'B 1', status: 'Active' },
    ],
    [
      'a vehicle whose year was cleared',
      vehicleBody,
      { ...vehicle, made_of_year: null, 'Seat Capacity': '30' },
      { ...vehicle, vehicle_no: 'B 1', made_of_year: null, status: 'Active' },
    ],
    ['a vehicle without a number', vehicleBody, { ...vehicle, vehicle_no: '  ' }, null],
    ['a book without a price', bookBody, book, { ...book, book_name: 'Contes', book_no: '9' }],
    [
      'a book with a cleared price and a day',
      bookBody,
      { ...book, price: null, qty: 2.5, post_date: '2025-03-05' },
      {
        ...book,
        book_name: 'Contes',
        book_no: '9',
        price: null,
        qty: 2.5,
        post_date: '2025-03-05T00:00:00.000Z',
      },
    ],
    ['a book without a number', bookBody, { ...book, book_no: ' ' }, null],
    ['a book without copies', bookBody, { ...book, qty: null }, null],
    [
      'a room as typed',
      roomBody,
      { ...room, beds: '', amount_cents: null },
      { ...room, beds: '', amount_cents: null },
    ],
    ['a room without a hostel', roomBody, { ...room, hostel_id: undefined }, null],
    ['a room without a number', roomBody, { ...room, room_no: ' ' }, null],
  ])('%s', (_, body, values, expected) => {
    // A null body survives the round trip, since it is written as the text null and parsed back,
    // so incomplete forms fit the same comparison.
    expect(sent(body(values))).toEqual(expected);
  });

  it('fills a room and an assignment from the row, with what waits over it', () => {
    const row = {
      id: 3,
      roomNo: 'B2',
      noofBed: 4,
      amount: 1500,
      hostelId: '12',
      roomTypeId: 5,
    } as HostelRoom;
    // The spread comes first, so the typed beds '2' replaces the 4 from the row. The hostel id
    // '12' arrives as the number 12, and 1500 francs become 150000 hundredths.
    expect(roomBody({ ...roomForm(row), beds: '2' })).toEqual({
      hostel_id: 12,
      hostel_room_type_id: 5,
      room_no: 'B2',
      beds: '2',
      amount_cents: 150000,
    });
    expect(roomForm({ id: 3 } as HostelRoom)).toMatchObject({
      beds: 1,
      amount_cents: 0,
      room_no: '',
    });

    const assignment = {
      id: 1,
      routeId: '12',
      pickupPointId: 2,
      vehicleId: 3,
      driverId: 4,
      status: 'Pause',
    };
    const form = assignmentForm(assignment as TransportAssignment);
    // The form also carries the whole row under driver; the exact comparison proves that it does
    // not reach the request.
    expect(assignmentBody({ ...form, vehicle_id: 8 })).toEqual({
      route_id: 12,
      pickup_point_id: 2,
      vehicle_id: 8,
      driver_id: 4,
      status: 'Pause',
    });
    // An assignment without a driver can be opened in the form but gives no body until one is
    // chosen.
    const driverless = { ...assignment, driverId: null } as TransportAssignment;
    expect(assignmentBody(assignmentForm(driverless))).toBeNull();
  });

  it('empties a form but for what stays', () => {
    const fields = [
      { label: 'Name', name: 'name' },
      { label: 'Price', name: 'price', as: 'amount' },
      { label: 'Day', name: 'day', value: '2025-01-01', stays: true },
    ] as const;
    // The day keeps its current value, 2025-03-05, and does not fall back to the default
    // 2025-01-01, because the field is marked stays.
    expect(firstValues(fields, { name: 'Fanta', price: 3, day: '2025-03-05' })).toEqual({
      name: '',
      price: undefined,
      day: '2025-03-05',
    });
  });
});
