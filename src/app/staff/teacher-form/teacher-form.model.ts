/*
 * Translates between a stored teacher, the fields of the form and the two requests to the server,
 * and holds the checks and the message for a new account. typedTeacher() gives each field a
 * starting value; createRequest() and updateRequest() share profileOf(), which turns blank
 * optional texts into null. Neither request function checks its input, so creationProblem() has to
 * be asked before a creation.
 */
import { toIsoDay } from '../../ui/dates';
import {
  Teacher,
  TeacherCreateRequest,
  TeacherProfile,
  TeacherUpdateRequest,
} from '../../school-data/teacher.model';
import { Francs } from '../../ui/money';

/** What stands in the fields of a teacher's form. Amounts are whole francs, as on the server. */
export interface TypedTeacher {
  firstName: string;
  lastName: string;
  phone: string;
  /** The name shown for the account; a new one gets it from the server. */
  name: string;
  email: string;
  diploma: string;
  specialty: string;
  contractType: TeacherProfile['contract_type'];
  /**
   * Null while the field is empty; it is sent as 0.
   */
  baseSalary: Francs | null;
  hourlyRate: Francs | null;
  paymentMethod: NonNullable<TeacherProfile['payment_method_preference']>;
  hireDate: string;
  /**
   * Never trimmed: blanks count in the length, in the comparison and in what is sent.
   */
  password: string;
  passwordConfirmation: string;
  credentialsDelivery: TeacherCreateRequest['credentials_delivery'];
}

/**
 * For null it gives the start of a new account: empty texts, a fixed contract, cash and amounts of
 * 0. The passwords start empty for a stored teacher too, so saving without touching them changes
 * no password.
 */
export function typedTeacher(teacher: Teacher | null): TypedTeacher {
  const profile = teacher?.profile;
  return {
    firstName: profile?.first_name ?? '',
    lastName: profile?.last_name ?? '',
    phone: profile?.phone ?? '',
    name: teacher?.name ?? '',
    email: teacher?.email ?? '',
    diploma: profile?.diploma ?? '',
    specialty: profile?.specialty ?? '',
    contractType: profile?.contract_type ?? 'fixed',
    baseSalary: profile?.base_salary_cents ?? 0,
    hourlyRate: profile?.hourly_rate_cents ?? 0,
    paymentMethod: profile?.payment_method_preference ?? 'cash',
    // A full timestamp would leave the date field empty, and the next save erase it.
    hireDate: toIsoDay(profile?.hire_date),
    password: '',
    passwordConfirmation: '',
    credentialsDelivery: 'none',
  };
}

/**
 * Optional texts that are blank become null, while the two names stay texts even when empty.
 * Amounts are rounded to whole francs, 250.5 to 251, and not scaled.
 */
const profileOf = (typed: TypedTeacher): TeacherUpdateRequest['profile'] => ({
  first_name: typed.firstName.trim(),
  last_name: typed.lastName.trim(),
  phone: typed.phone.trim() || null,
  diploma: typed.diploma.trim() || null,
  specialty: typed.specialty.trim() || null,
  contract_type: typed.contractType,
  base_salary_cents: Math.round(typed.baseSalary ?? 0),
  hourly_rate_cents: Math.round(typed.hourlyRate ?? 0),
  payment_method_preference: typed.paymentMethod,
  hire_date: typed.hireDate || null,
});

/**
 * Only a creation sets `is_active` and the delivery; the typed display name is not sent.
 */
export const createRequest = (typed: TypedTeacher): TeacherCreateRequest => ({
  email: typed.email.trim(),
  password: typed.password,
  password_confirmation: typed.passwordConfirmation,
  credentials_delivery: typed.credentialsDelivery,
  profile: { ...profileOf(typed), is_active: true },
});

/**
 * An empty password spreads nothing, so neither password key is sent. The confirmation goes along
 * uncompared.
 */
export const updateRequest = (typed: TypedTeacher): TeacherUpdateRequest => ({
  name: typed.name.trim(),
  email: typed.email.trim(),
  profile: profileOf(typed),
  ...(typed.password && {
    password: typed.password,
    password_confirmation: typed.passwordConfirmation,
  }),
});

/** What keeps a new account from being sent, or nothing. */
export function creationProblem(typed: TypedTeacher): string | null {
  const { firstName, lastName, email, password, passwordConfirmation } = typed;
  // The texts must hold more than blanks, whereas a password of blanks counts as filled in.
  if (![firstName, lastName, email].every((text) => text.trim()) || !password)
    return 'Veuillez remplir tous les champs obligatoires.';
  // Checked before the confirmation, so a password that is both too short and unmatched is
  // reported as too short.
  if (password.length < 8) return 'Le mot de passe doit contenir au moins 8 caractères.';
  if (password !== passwordConfirmation)
    return 'La confirmation du mot de passe ne correspond pas.';
  // A phone number is optional otherwise; the e-mail address needs no such test, as it is required
  // above.
  if (typed.credentialsDelivery === 'whatsapp' && !typed.phone.trim())
    return 'Le numéro de téléphone est requis pour envoyer les identifiants par WhatsApp.';
  return null;
}

/** The WhatsApp message. The password is not in it: the administrator tells it. */
export function credentialsMessage(
  { firstName, lastName, email }: TypedTeacher,
  school: string,
  signInLines: readonly string[],
): readonly string[] {
  // Each entry is one line of the message. The outer trim removes the blank that a missing first
  // or last name would leave, so "Bah" alone gives "Bonjour Bah,". `signInLines` may be empty.
  return [
    `Bonjour ${`${firstName.trim()} ${lastName.trim()}`.trim()},`,
    '',
    `Bienvenue dans l'équipe pédagogique de ${school}.`,
    'Votre compte enseignant a été créé.',
    '',
    'Identifiants de connexion :',
    `• E-mail : ${email.trim()}`,
    ...signInLines,
    '',
    'Merci de modifier votre mot de passe dès la première connexion.',
  ];
}
