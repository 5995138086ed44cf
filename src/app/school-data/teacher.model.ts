import { Francs } from '../ui/money';

export interface TeacherProfile {
  first_name: string;
  last_name: string;
  phone: string | null;
  diploma: string | null;
  specialty: string | null;
  contract_type: 'fixed' | 'hourly' | 'hybrid';
  base_salary_cents: Francs | null;
  hourly_rate_cents: Francs | null;
  payment_method_preference: 'cash' | 'orange_money' | 'wave' | 'bank_transfer' | null;
  hire_date: string | null;
  is_active: boolean;
}

/** A teacher's user account. */
export interface Teacher {
  id: number;
  name: string;
  email: string;
  role: string;
  vadovo_id: number;
  created_at: string;
  updated_at: string;
  profile: TeacherProfile | null;
}

export interface TeacherCreateRequest {
  email: string;
  password: string;
  password_confirmation: string;
  credentials_delivery: 'none' | 'email' | 'whatsapp';
  profile: TeacherProfile;
}

/** The password pair is there only when a new one was typed. */
export interface TeacherUpdateRequest {
  name: string;
  email: string;
  profile: Omit<TeacherProfile, 'is_active'>;
  password?: string;
  password_confirmation?: string;
}

/** What became of the sign-in details of a new account. */
export interface CredentialsDelivery {
  channel: string;
  status: 'sent' | 'failed';
  message: string;
}

/** A person as other records name them. */
export interface PersonName {
  first_name?: string | null;
  last_name?: string | null;
  name?: string | null;
  email?: string | null;
}

/** First and last name, else the account's name; empty when there is neither. */
export function personName(person: PersonName | null | undefined): string {
  const names = [person?.first_name, person?.last_name].filter(Boolean).join(' ').trim();
  return names || (person?.name ?? '');
}

/** A person in a list that must show something for everybody. */
export const personOrDash = (person: PersonName | null | undefined) =>
  personName(person) || person?.email || '—';
