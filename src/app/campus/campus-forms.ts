/*
 * Translates between campus rows, form values and request bodies. The form functions turn a row
 * into the values a dialog starts with; the body functions turn typed values into the snake_case
 * request, or null when something required is missing. Bodies name their keys one by one, so
 * additional form values are not sent.
 */
import { idOf, textOf, trimmed, Values } from '../ui/register/fields';
import { HostelRoom, TransportAssignment } from './campus.model';

/** What the forms of the campus send, or null while something is missing. */

export const vehicleBody = (values: Values) =>
  trimmed(values['vehicle_no'])
    ? {
        vehicle_no: trimmed(values['vehicle_no']),
        vehicle_model: values['vehicle_model'],
        made_of_year: values['made_of_year'],
        registration_no: values['registration_no'],
        chassis_no: values['chassis_no'],
        gps: values['gps'],
        status: 'Active',
      }
    : null;

export function bookBody(values: Values) {
  const book_name = trimmed(values['book_name']);
  const book_no = trimmed(values['book_no']);
  // Written as a negated comparison so that NaN fails too: a missing qty gives NaN, a cleared one
  // gives 0, and both return null. A fraction such as 2.5 passes.
  if (!book_name || !book_no || !(Number(values['qty']) >= 1)) return null;
  return {
    book_name,
    book_no,
    rack_no: values['rack_no'],
    publisher: values['publisher'],
    author: values['author'],
    subject: values['subject'],
    qty: values['qty'],
    price: values['price'],
    // The day that was picked, wherever the device stands.
    post_date: values['post_date'] ? `${textOf(values['post_date'])}T00:00:00.000Z` : '',
  };
}

/**
 * An empty status falls back to Active as well as a missing one. The row under driver is for the
 * form; assignmentBody does not pick it up.
 */
export const assignmentForm = (row: TransportAssignment): Values => ({
  route_id: idOf(row.routeId),
  pickup_point_id: idOf(row.pickupPointId),
  vehicle_id: idOf(row.vehicleId),
  driver_id: idOf(row.driverId),
  status: row.status || 'Active',
  driver: row,
});

/**
 * The default status applies to undefined only, not to null or an empty text.
 */
export function assignmentBody({
  route_id,
  pickup_point_id,
  vehicle_id,
  driver_id,
  status = 'Active',
}: Values) {
  return route_id && pickup_point_id && vehicle_id && driver_id
    ? { route_id, pickup_point_id, vehicle_id, driver_id, status }
    : null;
}

/**
 * Rounding removes floating-point residue: 19.99 * 100 is 1998.9999999999998 and becomes 1999. A
 * missing bed count gives 1, a missing amount 0.
 */
export const roomForm = (row: HostelRoom): Values => ({
  hostel_id: idOf(row.hostelId),
  hostel_room_type_id: idOf(row.roomTypeId),
  room_no: textOf(row.roomNo),
  beds: Number(row.noofBed ?? 1),
  // The list has francs, the request hundredths.
  amount_cents: Math.round(Number(row.amount ?? 0) * 100),
});

/**
 * Trimming only tests that the number is not blank; ' A1 ' goes out with its spaces. Beds and
 * amount are passed on unchecked.
 */
export function roomBody({ hostel_id, hostel_room_type_id, room_no, beds, amount_cents }: Values) {
  return hostel_id && hostel_room_type_id && trimmed(room_no)
    ? { hostel_id, hostel_room_type_id, room_no, beds, amount_cents }
    : null;
}
