/*
 * Creates and edits teacher accounts together with the HR profile stored on them. Both routes
 * collect every objection first and refuse once, before anything is written. An edit is checked as
 * the merged result of stored and sent data, so a partial change is enough.
 */
import {
  ADMINISTRATION,
  changeSignIn,
  checkEmail,
  createAccount,
  LEADERS,
  passwordErrors,
  type User,
} from '../school/accounts.ts';
import { isEmpty, Refusal, refuse, refuseWith, type Section } from '../server/section.ts';
import type { Fields, Row, Store } from '../server/store.ts';

const CONTRACTS = ['fixed', 'hourly', 'hybrid'];
const METHODS = ['cash', 'orange_money', 'wave', 'bank_transfer'];

/** Everything that speaks against a teacher's account and HR record, at once. */
function objections(
  store: Store,
  body: Fields,
  profile: Fields,
  id?: number,
): Record<string, string[]> {
  // Keys follow the path in the request, such as "profile.last_name", so each message can be
  // placed at its input.
  const errors: Record<string, string[]> = {};
  for (const name of ['first_name', 'last_name'])
    if (isEmpty(profile[name])) errors[`profile.${name}`] = ['Le prénom et le nom sont requis.'];
  // checkEmail refuses by throwing; catching that lets its errors join the others instead of
  // ending the check early.
  try {
    checkEmail(store, body['email'], id);
  } catch (error) {
    if (error instanceof Refusal) Object.assign(errors, error.errors);
  }
  // A new account, which has no id, needs a password; an edit is checked for one only if it was
  // sent.
  if (id === undefined || body['password']) Object.assign(errors, passwordErrors(body));
  // A missing salary passes, since Number(undefined) is NaN and NaN < 0 is false.
  for (const name of ['base_salary_cents', 'hourly_rate_cents'])
    if (Number(profile[name]) < 0)
      errors[`profile.${name}`] = ['Le salaire ne peut pas être négatif.'];
  // A missing value becomes the text "undefined" and is refused like an unknown one. The same goes
  // for the payment method.
  if (!CONTRACTS.includes(String(profile['contract_type'])))
    errors['profile.contract_type'] = ["Ce type de contrat n'existe pas."];
  if (!METHODS.includes(String(profile['payment_method_preference'])))
    errors['profile.payment_method_preference'] = ["Ce mode de paiement n'existe pas."];
  return errors;
}

/** No mail is really sent; addresses that end in ".invalid" cannot be reached. */
function delivery(email: string) {
  return email.endsWith('.invalid')
    ? {
        channel: 'email',
        status: 'failed',
        message: `Compte créé, mais l'e-mail à ${email} n'a pas pu être envoyé.`,
      }
    : { channel: 'email', status: 'sent', message: 'Identifiants envoyés.' };
}

export default {
  resources: {
    teachers: { read: ADMINISTRATION, from: { resource: 'users', where: { role: 'teacher' } } },
  },

  routes(api) {
    api.post('/teachers', (call) => {
      call.only(LEADERS);
      const { school, body } = call;
      const profile = (body['profile'] ?? {}) as Fields;
      refuseWith(objections(school.store, body, profile));
      const email = String(body['email']);
      const name = `${String(profile['first_name'])} ${String(profile['last_name'])}`;
      const data = createAccount(
        school,
        { name, email, role: 'teacher', phone: profile['phone'] as string | null, profile },
        String(body['password']),
      );
      // The account exists by now, so a failed delivery is reported in `meta` and does not turn
      // the answer into an error.
      return body['credentials_delivery'] === 'email'
        ? { data, meta: { credentials_delivery: delivery(email) } }
        : { data };
    });

    api.patch('/teachers/:id', (call) => {
      call.only(LEADERS);
      const { school, body, id } = call;
      const before = school.find<User & { profile?: Fields | null }>('users', {
        id,
        role: 'teacher',
      });
      if (!before) return refuse(404);
      // Later spreads win: the active default gives way to the stored profile, and that to what
      // was sent.
      const profile = { is_active: true, ...before.profile, ...(body['profile'] as Fields) };
      const { name, email } = { ...before, ...body };
      // The email is the merged one, so leaving it out is no error. The password still comes from
      // the body alone.
      const errors = objections(school.store, { ...body, email }, profile, id);
      if (isEmpty(name)) errors['name'] = ["Le nom d'affichage est requis."];
      refuseWith(errors);
      // Gets the stored account as it was, hence its place before the write.
      changeSignIn(call, before, body);
      const data: Row = school.change('users', id, { name, email, profile });
      return { data };
    });
  },
} satisfies Section;
