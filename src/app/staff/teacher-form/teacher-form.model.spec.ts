/*
 * Fixes the rules between the teacher form and the server: what stops a creation, how typed values
 * become the create and update bodies, how a stored teacher passes through the form, and what the
 * WhatsApp message says. Except for the stored teacher, the tests start from `complete`, a valid
 * new account with blanks around its texts.
 */
import { signInLines, whatsAppAddress } from '../../ui/whatsapp';
import { Teacher } from '../../school-data/teacher.model';
import {
  createRequest,
  creationProblem,
  credentialsMessage,
  typedTeacher,
  TypedTeacher,
  updateRequest,
} from './teacher-form.model';

/**
 * The leading blank makes the password exactly 8 characters long; trimmed, it would have 7 and be
 * refused.
 */
const complete: TypedTeacher = {
  ...typedTeacher(null),
  firstName: ' Aïssata ',
  lastName: ' Bah ',
  email: ' awa@ecole.test ',
  password: ' secret1',
  passwordConfirmation: ' secret1',
};

// Each row changes `complete` in one respect. The row with seven characters also no longer matches
// its confirmation, so it shows that the length is checked first.
it.each<[string, Partial<TypedTeacher>, string | null]>([
  ['eight characters, blanks included', {}, null],
  ['a blank name', { lastName: '  ' }, 'Veuillez remplir tous les champs obligatoires.'],
  [
    'seven characters',
    { password: 'secret1' },
    'Le mot de passe doit contenir au moins 8 caractères.',
  ],
  [
    'another confirmation',
    { passwordConfirmation: 'secret1' },
    'La confirmation du mot de passe ne correspond pas.',
  ],
  [
    'WhatsApp without a number',
    { credentialsDelivery: 'whatsapp', phone: ' ' },
    'Le numéro de téléphone est requis pour envoyer les identifiants par WhatsApp.',
  ],
])('checks %s before anything is sent', (_case, typed, problem) => {
  expect(creationProblem({ ...complete, ...typed })).toBe(problem);
});

it('sends trimmed texts, null for what is empty, whole francs, and the password as typed', () => {
  // 250.5 must become 251, a missing rate 0, and a phone of one blank null.
  const typed = { ...complete, phone: ' ', baseSalary: 250.5, hourlyRate: null };
  const profile = {
    first_name: 'Aïssata',
    last_name: 'Bah',
    phone: null,
    diploma: null,
    specialty: null,
    contract_type: 'fixed',
    base_salary_cents: 251,
    hourly_rate_cents: 0,
    payment_method_preference: 'cash',
    hire_date: null,
  };
  expect(createRequest(typed)).toEqual({
    email: 'awa@ecole.test',
    password: ' secret1',
    password_confirmation: ' secret1',
    credentials_delivery: 'none',
    profile: { ...profile, is_active: true },
  });
  // No `is_active` is expected here: toEqual would fail on it, so an update must leave it out.
  const account = { name: 'A. Bah', email: 'awa@ecole.test', profile };
  const edited = { ...typed, name: ' A. Bah ' };
  // Without a password both password keys must be gone, although the confirmation is still filled
  // in.
  expect(updateRequest({ ...edited, password: '' })).toEqual(account);
  // The password alone decides: once it is typed, an empty confirmation is sent along as it is.
  expect(updateRequest({ ...edited, passwordConfirmation: '' })).toEqual({
    ...account,
    password: ' secret1',
    password_confirmation: '',
  });
});

it('keeps what the server has stored, also a day of hire with its time', () => {
  // The amount must come back as 2_500_000, neither multiplied nor divided by 100 in spite of the
  // `cents` in its name.
  const profile = { base_salary_cents: 2_500_000, hire_date: '2024-03-05T12:00:00Z' };
  const typed = typedTeacher({ name: 'Awa', email: 'a@b.c', profile } as Teacher);
  expect(updateRequest(typed).profile).toMatchObject({
    base_salary_cents: 2_500_000,
    hire_date: '2024-03-05',
  });
});

it('writes a message without the password, and without an address where there is none', () => {
  const message = credentialsMessage(complete, 'Lycée Soleil', signInLines('https://ecole.gn'));
  expect(message).toEqual([
    'Bonjour Aïssata Bah,',
    '',
    "Bienvenue dans l'équipe pédagogique de Lycée Soleil.",
    'Votre compte enseignant a été créé.',
    '',
    'Identifiants de connexion :',
    '• E-mail : awa@ecole.test',
    '',
    'Plateforme : https://ecole.gn/login',
    '',
    'Merci de modifier votre mot de passe dès la première connexion.',
  ]);
  // Counted from 0, entries 7 and 8 are a blank line and the platform's address. They go together,
  // which leaves one blank line before the closing sentence.
  expect(credentialsMessage(complete, 'Lycée Soleil', signInLines(''))).toEqual(
    message.filter((_, line) => line !== 7 && line !== 8),
  );
  // The empty second entry shows up as two %0A in a row, so entries are joined by line breaks.
  expect(whatsAppAddress('224620000000', message)).toContain(
    'https://wa.me/224620000000?text=Bonjour%20A%C3%AFssata%20Bah%2C%0A%0ABienvenue',
  );
});
