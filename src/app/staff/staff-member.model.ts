/*
 * Holds the shapes of a staff member as it is read, edited and sent, with the conversions between
 * them. staffFormValues turns missing values into empty texts for the inputs, and
 * staffMemberRequest trims the texts and turns empty ones back into null. Department and
 * designation are plain strings in the record, so a stored text outside the two lists survives
 * both steps.
 */
import { toIsoDay } from '../ui/dates';

/** Somebody who works at the school without a sign-in. */
export interface StaffMember {
  id: number;
  first_name: string;
  last_name: string;
  full_name: string;
  email?: string | null;
  phone?: string | null;
  department?: string | null;
  designation?: string | null;
  hire_date?: string | null;
  is_active: boolean;
  notes?: string | null;
}

export interface StaffMemberFilters {
  search?: string;
  department?: string;
  is_active?: boolean;
}

/**
 * Each key is required, with null for nothing, so an emptied field is a value of its own and not a
 * missing key.
 */
export interface StaffMemberRequest {
  first_name: string;
  last_name: string;
  email: string | null;
  phone: string | null;
  department: string | null;
  designation: string | null;
  hire_date: string | null;
  is_active: boolean;
  notes: string | null;
}

export const STAFF_DEPARTMENTS = [
  'Administration',
  'Finance',
  'Pédagogie',
  'Maintenance',
  'RH',
  'Autre',
] as const;

export const STAFF_DESIGNATIONS = [
  'Enseignant',
  'Comptable',
  'Fondateur',
  'Administrateur',
  'Secrétaire',
  "Agent d'accueil",
  'Surveillant',
  'Technicien',
  'Responsable RH',
  'Autre',
] as const;

/** What the fields of the form hold: a text each, empty when there is nothing. */
export type StaffFormValues = Record<Exclude<keyof StaffMemberRequest, 'is_active'>, string> & {
  is_active: boolean;
};

/**
 * Null gives the form of a new member, active from the start. With ?? a stored false stays false;
 * || would turn an inactive member active.
 */
export function staffFormValues(member: StaffMember | null): StaffFormValues {
  return {
    first_name: member?.first_name ?? '',
    last_name: member?.last_name ?? '',
    email: member?.email ?? '',
    phone: member?.phone ?? '',
    department: member?.department ?? '',
    designation: member?.designation ?? '',
    // A date field shows a full timestamp as empty, and the next save would erase it.
    hire_date: toIsoDay(member?.hire_date),
    is_active: member?.is_active ?? true,
    notes: member?.notes ?? '',
  };
}

/**
 * Names left blank come out as '' and not as null; StaffFormComponent refuses them before sending.
 */
export function staffMemberRequest(form: StaffFormValues): StaffMemberRequest {
  // ' \n ' is trimmed to '', which || turns into null, while ' 77 ' becomes '77'.
  const orNone = (text: string) => text.trim() || null;
  return {
    first_name: form.first_name.trim(),
    last_name: form.last_name.trim(),
    email: orNone(form.email),
    phone: orNone(form.phone),
    department: orNone(form.department),
    designation: orNone(form.designation),
    hire_date: orNone(form.hire_date),
    is_active: form.is_active,
    notes: orNone(form.notes),
  };
}
