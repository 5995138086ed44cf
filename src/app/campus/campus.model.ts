/*
 * Describes the rows behind the campus tables for transport, hostels and library. These types
 * exist at compile time only, so nothing here checks or converts what arrives. Field names are the
 * keys that the columns and the form-filling functions read, and they differ from the snake_case
 * names used in requests.
 */
import { Francs } from '../ui/money';

/** The rows of the campus lists, as the server sends them. */

interface Row {
  /**
   * May be a number or a text, so a strict comparison of 12 with '12' fails unless both sides are
   * converted first.
   */
  readonly id: number | string;
}

export interface TransportVehicle extends Row {
  readonly vehicleNo: string;
  readonly vehicleModel: string;
  readonly madeofYear: number | null;
  readonly registrationNo: string;
  readonly chassisNo: string;
  readonly gps: string;
  readonly name: string;
  readonly phone: string;
  readonly img: string;
}

export interface TransportDriver extends Row {
  readonly name: string;
  readonly phone: string;
  readonly driverLicenseNo: string;
  readonly address: string;
  readonly status: string;
  readonly img: string;
}

export interface TransportRoute extends Row {
  readonly routes: string;
  readonly status: string;
  readonly addedOn: string;
}

export interface PickupPoint extends Row {
  readonly pickupPoint: string;
  readonly status: string;
  readonly addedOn: string;
}

/**
 * Carries the names to show next to the ids to edit; assignmentForm reads the ids and the status.
 */
export interface TransportAssignment extends Row {
  readonly route: string;
  readonly pickupPoint: string;
  readonly vehicle: string;
  readonly name: string;
  readonly phone: string;
  readonly img: string;
  readonly status: string;
  readonly routeId: number | string | null;
  readonly pickupPointId: number | string | null;
  readonly vehicleId: number | string | null;
  /**
   * Null when no driver is assigned; assignmentBody then returns null until the form supplies one.
   */
  readonly driverId: number | string | null;
}

export interface Hostel extends Row {
  readonly hostelName: string;
  readonly hostelType: string;
  readonly address: string;
  /**
   * Null is possible; the edit form of the hostels starts from 1 in that case.
   */
  readonly inTake: number | null;
  readonly description: string;
}

export interface HostelRoomType extends Row {
  readonly roomType: string;
  readonly description: string;
}

export interface HostelRoom extends Row {
  readonly roomNo: string;
  readonly hostelName: string;
  readonly roomType: string;
  /**
   * Number, text or null, which is why roomForm passes it through Number and takes 1 for null.
   */
  readonly noofBed: number | string | null;
  /**
   * In francs, while the room form and its request count hundredths: 1500 here is 150000 there.
   */
  readonly amount: Francs | null;
  readonly hostelId: number | string | null;
  /**
   * The id preselects the type in the edit form; the roomType text above is what the table shows.
   */
  readonly roomTypeId: number | string | null;
}

export interface LibraryMember extends Row {
  readonly name: string;
  readonly cardNo: string;
  readonly email: string;
  readonly dateofJoin: string;
  readonly mobile: string;
  readonly img: string;
}

export interface LibraryBook extends Row {
  readonly bookName: string;
  readonly bookNo: string;
  readonly publisher: string;
  readonly author: string;
  readonly subject: string;
  readonly rackNo: string;
  readonly qty: number;
  readonly available: number;
  /**
   * In francs, or null for a book without a price.
   */
  readonly price: Francs | null;
  readonly postDate: string;
}

export interface BookIssue extends Row {
  readonly dateofIssue: string;
  readonly dueDate: string;
  readonly issueTo: string;
  readonly img: string;
  readonly class: string;
  readonly booksIssued: number;
  readonly bookReturned: number;
  readonly issueRemarks: string;
}
