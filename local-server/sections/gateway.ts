/*
 * Plays the payment page for tests: it shows the amount of an online payment and lets the person
 * choose how the payment ends. GET offers one button for each way in `ways`; POST receives the
 * chosen way, updates the payment and sends the browser back to the application or ends on a plain
 * page. Both find the payment by the key in the address alone, searching school after school.
 */
import { html } from 'hono/html';
import { obstacleTo, type OnlinePayment, settle } from '../school/online-payments.ts';
import type { Section } from '../server/section.ts';
import type { Row, School } from '../server/store.ts';

/**
 * The school travels with its payment, because settling or changing it has to happen in that same
 * school.
 */
interface Found {
  school: School;
  payment: Row<OnlinePayment>;
}

/**
 * The keys are both the values of the buttons and what POST reads back. `leave` has no `to`: the
 * payment is settled but the browser never returns, so the application must learn of it otherwise.
 */
const ways = (back: string, tx: number): Record<string, { text: string; to?: string }> => ({
  pay: { text: 'Payer', to: `${back}?return=1&tx=${tx}` },
  leave: { text: 'Payer, sans revenir dans l’application' },
  wait: { text: 'Revenir, paiement encore en cours', to: `${back}?return=1&tx=${tx}` },
  refuse: { text: 'Refuser le paiement', to: `${back}?return=1&tx=${tx}` },
  cancel: { text: 'Annuler', to: `${back}?cancel=1` },
});

const backTo = ({ application }: OnlinePayment) => `${application}/parent-fees-payment`;

const page = (content: unknown) =>
  html`<!doctype html>
    <html lang="fr">
      <meta name="viewport" content="width=device-width" />
      <title>Page de paiement (test)</title>
      <style>
        body {
          max-width: 24rem;
          margin: 2rem auto;
          padding: 0 1rem;
          font: 1rem system-ui;
        }
        button {
          width: 100%;
          padding: 0.75rem;
          font: inherit;
        }
      </style>
      ${content}
    </html>`;

/** Stands in for the payment gateway, which tells the school's server by itself what was paid. */
export default {
  pages(app, store) {
    const find = (key: string): Found | undefined => {
      // School 0 holds the list of schools. The search stops at the first match, so keys must not
      // repeat between schools.
      for (const { id } of store.school(0).list('schools')) {
        const school = store.school(id);
        const payment = school.find<OnlinePayment>('online-payments', { key });
        if (payment) return { school, payment };
      }
      return undefined;
    };

    app.get('/gateway/:key', (c) => {
      const found = find(c.req.param('key'));
      if (!found) return c.text('Paiement introuvable.', 404);
      const { school, payment } = found;
      // A payment that can't go on shows the reason and a link back, with no buttons.
      const obstacle = obstacleTo(school, payment);
      if (obstacle)
        return c.html(
          page(
            html`<p>${obstacle}</p>
              <a href="${backTo(payment)}">Retour à l’école</a>`,
          ),
        );
      const francs = (payment.amount_cents / 100).toLocaleString('fr-FR');
      // Only the labels are used here, so the return address may be empty.
      const buttons = Object.entries(ways('', payment.id)).map(
        ([way, { text }]) => html`<p><button name="way" value="${way}">${text}</button></p>`,
      );
      return c.html(
        page(
          html`<form method="post">
            <h1>${francs} GNF</h1>
            ${buttons}
          </form>`,
        ),
      );
    });

    app.post('/gateway/:key', async (c) => {
      const found = find(c.req.param('key'));
      if (!found) return c.text('Paiement introuvable.', 404);
      const { school, payment } = found;
      const way = String((await c.req.parseBody())['way']);
      store.transaction(() => {
        // `pay` and `leave` settle alike and differ only in where the browser goes. `wait` matches
        // nothing in this block and leaves the payment as it was.
        if (way === 'pay' || way === 'leave') settle(school, payment);
        // Other ways give undefined here. Only an open payment takes the new status, so a paid one
        // isn't turned into a refused one.
        const status = { refuse: 'refused', cancel: 'cancelled' }[way];
        if (status && payment.status === 'open')
          school.change('online-payments', payment.id, { status });
      });
      // Status 303 makes the browser follow with GET, so the form isn't sent again.
      const to = ways(backTo(payment), payment.id)[way]?.to;
      return to ? c.redirect(to, 303) : c.html(page(html`<p>Paiement effectué.</p>`));
    });
  },
} satisfies Section;
