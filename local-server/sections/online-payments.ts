/*
 * Shows parents how their children stand at school and lets them pay fees online. `initiate`
 * checks the child, the amount and the method, closes the child's other open payments and records
 * a new one. The type of school then decides the way on: either a redirect to the gateway's page,
 * found by the payment's key, or a code sent to the confirm route, which calls `settle`.
 * Confirming and checking the return both find the payment through `own`, so parents reach only
 * payments they started themselves.
 */
import { randomUUID } from 'node:crypto';
import { amountIn, newestPayments } from '../school/fees.ts';
import { obstacleTo, type OnlinePayment, remaining, settle } from '../school/online-payments.ts';
import { cardLines, newsFor, pupilDay } from '../school/pupil-day.ts';
import { childrenOf, type Pupil } from '../school/pupils.ts';
import { type Call, refuse, type Section } from '../server/section.ts';
import type { Row, School } from '../server/store.ts';

/**
 * Shared by the hint that `initiate` returns and the comparison in the confirm route, so the two
 * cannot drift apart.
 */
const TEST_CODE = '246810';
/**
 * In whole francs, whereas payments are counted in cents. `initiate` multiplies by 100 before
 * comparing, so this ceiling stands for 500,000,000 cents.
 */
const CEILING = 5_000_000;

/** Revision groups confirm by a code, other schools go through the gateway's page. */
const usesGateway = (school: School) => school.record?.type !== 'revision_group';

/**
 * Sent to the portal as it is, and also the list from which `initiate` accepts a method. A method
 * without `sandbox_max_gnf` has no ceiling.
 */
const GATEWAY = {
  provider: 'djomy',
  sandbox: true,
  payment_methods: [
    {
      id: 'djomy_wallet',
      label: 'Wallet (Orange, MTN, PayCard, Soutra)',
      fee_percent: 1.5,
      sandbox_max_gnf: CEILING,
    },
    { id: 'djomy_card', label: 'Carte bancaire', fee_percent: 1.8 },
    { id: 'orange_money', label: 'Orange Money' },
  ],
  sandbox_test_guide: {
    max_amount_gnf: CEILING,
    warnings: ['Aucun débit réel : la page de paiement est celle du serveur local.'],
    card_expiry_hint: "N'importe quelle date à venir et n'importe quel code à trois chiffres.",
    cards: [
      { pan: '4000 0000 0000 0010', mode: 'Sans défi', outcome: 'success', label: 'Accepté' },
      { pan: '4000 0000 0000 0028', mode: 'Avec défi', outcome: 'failed', label: 'Refusé' },
    ],
    paycard: { number: '9000 0012', otp: '112233' },
    soutra: { pin: '0000', code: '445566' },
  },
};
/**
 * Keeps the same keys as GATEWAY, with null for the guide, so the portal reads one shape for both
 * kinds of school.
 */
const BY_CODE = {
  provider: 'code',
  sandbox: true,
  payment_methods: [
    { id: 'orange_money', label: 'Orange Money' },
    { id: 'mtn_mobile_money', label: 'MTN Mobile Money', sandbox_max_gnf: 500_000 },
  ],
  sandbox_test_guide: null,
};
const collection = (school: School) => (usesGateway(school) ? GATEWAY : BY_CODE);

/**
 * Returns a list of one child, or an empty one when the user no longer exists, so that `flatMap`
 * in the portal route leaves no gap.
 */
function childView(school: School, id: number) {
  const pupil = school.get<Pupil>('users', id);
  if (!pupil) return [];
  const { schoolClass, period, card, attendance, homework, statistics_chart, ...own } = pupilDay(
    school,
    id,
  );
  // Picks the fee fields that go to the parent; whatever else a fee carries stays on the server.
  const fees = own.fees.map(({ id, label, due_date, remaining_cents, status, vadovo_fee }) => ({
    id,
    label,
    installment: null,
    due_date,
    remaining_cents,
    status,
    vadovo_fee,
  }));
  // An overpaid fee counts as zero in the total and does not lower the others: fees with 2000 and
  // -500 remaining add up to 2000, not 1500.
  return [
    {
      id,
      name: pupil.name,
      profile: { matricule: pupil.student_profile?.['matricule'] ?? null },
      class_name: schoolClass?.name ?? null,
      class_code: schoolClass?.code ?? null,
      period_name: period?.name ?? null,
      average: card?.average ?? null,
      attendance,
      total_remaining_cents: fees.reduce(
        (total, { remaining_cents }) => total + Math.max(0, remaining_cents),
        0,
      ),
      fees,
      homeworks: homework.newest.map(({ id, title, subject_name, teacher_name, due_on }) => ({
        id,
        title,
        subject_name,
        teacher_name,
        due_on,
      })),
      report_card: cardLines(card),
      statistics_chart,
    },
  ];
}

/**
 * All refusals come before the first write, so a rejected attempt leaves an earlier open payment
 * usable.
 */
function initiate(call: Call): unknown {
  call.only(['parent']);
  const { school, user, body, id: student_user_id, headers, origin } = call;
  // Another family's child gets the same 404 as one that does not exist, so the answer does not
  // reveal which it is.
  if (!childrenOf(call).includes(student_user_id)) refuse(404, 'Introuvable.');
  const amount_cents = amountIn(body);
  // A missing, empty or zero fee id becomes null: the payment is then not tied to one fee.
  const student_fee_id = body['student_fee_id'] ? Number(body['student_fee_id']) : null;
  // Searches only what this school offers, so a card payment is refused where payments are
  // confirmed by code.
  const method = collection(school).payment_methods.find(({ id }) => id === body['payment_method']);
  if (!method) return refuse(422, "Ce moyen de paiement n'est pas proposé.");
  // False for a method without a ceiling, which skips the test. With a ceiling of 500,000 francs,
  // 50,000,000 cents still pass and one cent more is refused.
  const ceiling = 'sandbox_max_gnf' in method && method.sandbox_max_gnf;
  if (ceiling && amount_cents > ceiling * 100)
    refuse(422, 'Le montant dépasse le plafond du mode test.');
  const payment = { student_user_id, student_fee_id, amount_cents };
  if (remaining(school, payment) < amount_cents)
    refuse(422, 'Le montant dépasse ce qui reste à payer.');

  // Of two windows that would pay the same debt, only the newer one still opens the gateway.
  for (const earlier of school.list<OnlinePayment>('online-payments', {
    student_user_id,
    status: 'open',
  }))
    school.change('online-payments', earlier.id, { status: 'closed' });
  // `payment_ids` starts empty because nothing has been paid yet. The random key goes into the
  // gateway's address, while the code route works with the id. `application` holds the site the
  // parent came from, or the server's own origin when the header is missing.
  const { id, key } = school.create<OnlinePayment>('online-payments', {
    ...payment,
    key: randomUUID(),
    user_id: user.id,
    payment_method: method.id,
    phone_number: String(body['phone_number'] ?? '').trim(),
    status: 'open',
    payment_ids: [],
    application: headers.get('Origin') ?? origin,
  });
  return {
    data: usesGateway(school)
      ? { redirect_url: `${origin}/gateway/${key}` }
      : { transaction_id: id, sandbox_hint: `Mode test : saisissez ${TEST_CODE}.` },
  };
}

/**
 * Searches by id and user together, so someone else's payment is simply not found.
 */
function own({ school, user, id }: Call): Row<OnlinePayment> {
  return (
    school.find<OnlinePayment>('online-payments', { id, user_id: user.id }) ??
    refuse(404, 'Introuvable.')
  );
}

/**
 * The words the client knows for each stored status. A payment closed in favour of a newer one
 * reads as expired.
 */
const GATEWAY_STATUS = {
  open: 'PENDING',
  paid: 'SUCCESS',
  refused: 'FAILED',
  cancelled: 'CANCELLED',
  closed: 'EXPIRED',
} as const;

export default {
  routes(api) {
    api.get('/parent-portal', (call) => {
      call.only(['parent']);
      const { school, user } = call;
      const children = childrenOf(call);
      const payment_history = newestPayments(school).filter(({ student_user_id }) =>
        children.includes(student_user_id),
      );
      return {
        data: {
          parent: { id: user.id, name: user.name, email: user.email },
          children: children.flatMap((id) => childView(school, id)),
          payment_history,
          announcements: newsFor(call),
          ...collection(school),
        },
      };
    });

    api.post('/parent-portal/students/:id/payments/initiate', initiate);

    api.post('/parent-portal/payments/:id/confirm', (call) => {
      call.only(['parent']);
      const payment = own(call);
      if (usesGateway(call.school)) refuse(422, 'Ce paiement se confirme sur la page de paiement.');
      // A payment already paid goes straight to `settle`, with no look at obstacles or code, so
      // repeating a confirmation is not refused here. For the others the obstacle comes first: a
      // right code does not help a payment that can no longer go through.
      if (payment.status !== 'paid') {
        const obstacle = obstacleTo(call.school, payment);
        if (obstacle) refuse(422, obstacle);
        if (call.body['otp'] !== TEST_CODE)
          refuse(422, 'Code incorrect. Vérifiez le message reçu sur votre téléphone.');
      }
      return { data: { payment_ids: settle(call.school, payment) } };
    });

    api.post('/parent-portal/payments/:id/verify-return', (call) => {
      call.only(['parent']);
      // Only reports the stored status. Coming back from the gateway's page settles nothing by
      // itself.
      const { status, payment_ids } = own(call);
      return { data: { djomy_status: GATEWAY_STATUS[status], payment_ids } };
    });
  },
} satisfies Section;
