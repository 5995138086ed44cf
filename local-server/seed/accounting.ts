/*
 * Fills a school's books with sample data: expense categories, a cash register with two days of
 * desk entries, older expenses and incomes, and invoices. Control starts in seedBooks, which
 * creates the categories first because the entries refer to them by id. Dates are counted from
 * today through day, and amounts come from arithmetic on the loop index instead of chance, so two
 * runs give the same figures. Users and parent links have to be stored beforehand, since the
 * invoices are addressed to them.
 */
import { readFileSync } from 'node:fs';
import type { User } from '../school/accounts.ts';
import { type Entry, write } from '../school/books.ts';
import type { Register } from '../school/cash-register.ts';
import { day } from '../school/dates.ts';
import { bookInvoice, type Invoice } from '../school/invoices.ts';
import { onePagePdf } from '../server/pdf.ts';
import type { Row, School } from '../server/store.ts';
import { pick } from './people.ts';

/**
 * Order matters: desk lines name a category by its position here, and the older expenses take the
 * first four in turn, so a new category belongs at the end. The second item is the description.
 */
const CATEGORIES: [string, string | null][] = [
  ['Fournitures', 'Papier, craies, cahiers de classe'],
  ['Entretien', 'Nettoyage et petites réparations'],
  ['Carburant', 'Groupe électrogène et minibus'],
  ['Eau et électricité', null],
  ['Fêtes et sorties', null],
];

/** Two days at the desk: time, type, amount, method, label, category, and what else is known. */
type DeskLine = [string, Entry['type'], number, string, string, number, Partial<Entry>?];

/**
 * Gives one list per day, today first and then yesterday. The files arrive as ready-made entry
 * fields to spread into a line, so several lines can share one stored file. A category of -1 means
 * none.
 */
function deskLines(files: Record<'bill' | 'slip', Partial<Entry>>): DeskLine[][] {
  const head = { authorized_by: 'Elhadj Oumar Barry' };
  return [
    [
      ['08:10', 'expense', 60_000, 'cash', 'Carburant du groupe électrogène', 2, {
        ...head, beneficiary: 'Station de Kipé', reference: 'BILLET-118',
      }],
      ['09:05', 'income', 200_000, 'cash', "Vente d'uniformes", -1, {
        beneficiary: "Parents d'élèves", reference: 'RECU-031',
      }],
      ['10:15', 'expense', 75_000, 'cash', 'Serrures de la salle 4', 1, {
        ...head, ...files.bill, beneficiary: 'Quincaillerie du Marché', reference: '0417',
        notes: 'Deux serrures et une poignée.',
      }],
      ['11:30', 'bank_deposit', 150_000, 'cash', 'Versement en banque - Ecobank', -1, {
        ...files.slip, beneficiary: 'Ecobank', reference: 'BORD-9812', notes: 'Porteur : Sékou Camara',
      }],
      ['12:20', 'income', 400_000, 'bank_transfer', 'Subvention de la commune', -1, {
        ...files.slip, beneficiary: 'Commune de Ratoma',
      }],
      ['12:45', 'expense', 250_000, 'check', 'Réparation du toit', 1, { beneficiary: 'Bah & Fils' }],
    ],
    [
      ['08:30', 'expense', 35_000, 'cash', 'Craies et marqueurs', 0, {
        ...files.bill, beneficiary: 'Papeterie Centrale',
      }],
      ['10:00', 'income', 90_000, 'cash', 'Location de la cour', -1, { ...files.slip }],
      ['14:30', 'bank_deposit', 100_000, 'cash', 'Versement en banque - Ecobank', -1, {
        beneficiary: 'Ecobank', reference: 'BORD-9797',
      }],
      ['15:10', 'expense', 180_000, 'mobile_money', 'Facture EDG', 3, { reference: 'EDG-2231' }],
      ['16:00', 'income', 60_000, 'mobile_money', 'Don des anciens élèves', -1],
    ],
  ]; // prettier-ignore
}

function seedDesk(school: School, categories: readonly Row[]): void {
  school.create<Register>('cash-registers', {
    start_date: day(-21),
    initial_balance_cents: 500_000,
  });
  // Stores the bytes once and gives both attachment fields together, in the shape deskLines
  // spreads.
  const keep = (attachment_name: string, type: string, bytes: Uint8Array) => ({
    attachment: school.store.keepFile({ type, bytes }),
    attachment_name,
  });
  // Resolved against the module's own URL, so the working directory does not matter.
  const photo = readFileSync(new URL('../seed/facture.jpg', import.meta.url));
  const slip = onePagePdf([{ text: 'BORDEREAU DE VERSEMENT', size: 18, bold: true }]);
  const days = deskLines({
    bill: keep('facture-0417.JPG', 'image/jpeg', photo),
    slip: keep('bordereau.pdf', 'application/pdf', slip),
  });
  // The position in the outer list is the age in days: 0 is today, 1 is yesterday.
  days.forEach((lines, daysAgo) => {
    const transacted_at = day(-daysAgo);
    // categories[-1] is undefined, so a line with -1 ends with a null category. The extra fields
    // are spread last and win over those set before them.
    for (const [time, type, amount_cents, payment_method, label, category, more] of lines)
      write(school, {
        type,
        amount_cents,
        payment_method,
        label,
        transacted_at,
        expense_category_id: categories[category]?.id ?? null,
        created_at: `${transacted_at}T${time}:00.000000Z`,
        ...more,
      });
  });
}

export function seedBooks(school: School): void {
  // A revision group gets no books at all, not even the categories.
  if (school.record?.type === 'revision_group') return;
  const categories = CATEGORIES.map(([name, description]) =>
    school.create('expense-categories', { name, description }),
  );
  seedDesk(school, categories);

  // What the register never saw, and what lies before yesterday: its figures stay as they are.
  const expenses = [
    'Rames de papier', 'Réparation du portail', 'Gasoil du groupe', 'Facture EDG',
    'Craies et marqueurs', 'Peinture de la salle 4', 'Vidange du minibus', 'Facture SEG',
  ]; // prettier-ignore
  for (let n = 0; n < 32; n++)
    write(school, {
      type: 'expense',
      amount_cents: 45_000 + ((n * 37) % 40) * 5_000,
      label: pick(expenses, n),
      transacted_at: day(-3 - n * 3),
      expense_category_id: n === 9 ? null : categories[n % 4].id,
    });
  const incomes = ['Location de la grande salle', 'Don des anciens élèves', "Vente d'uniformes"];
  // The remainder scatters the amounts without chance: n = 1 gives 6 steps of 25,000 and so
  // 300,000, n = 2 gives 12 steps and 450,000.
  for (let n = 0; n < 14; n++)
    write(school, {
      type: 'income',
      amount_cents: 150_000 + ((n * 23) % 17) * 25_000,
      label: pick(incomes, n),
      transacted_at: day(-4 - n * 6),
    });

  const links = school.list<{ student_user_id: number; parent_user_id: number }>('parent-links');
  const strangers = ['ONG Lumière pour tous', 'Mairie de Ratoma', 'Imprimerie du Port'];
  for (let n = 0; n < 40; n++) {
    // Of every four invoices two go to a parent, one (remainder 2) to the pupil directly, and one
    // (remainder 3) to an outside party, which has no user id and takes its name from strangers.
    const link = n % 4 === 3 ? null : pick(links, n);
    const parent = n % 4 === 2 ? null : link?.parent_user_id;
    const billed = school.get<User>('users', parent ?? link?.student_user_id);
    const status = pick(['paid', 'sent', 'paid', 'draft', 'paid', 'cancelled', 'sent'], n);
    const total_cents = 120_000 + ((n * 29) % 31) * 15_000;
    // Every fifth invoice holds tax, counted inside the total: for n = 5 the total is 435,000, the
    // tax 78,300 and the subtotal 356,700, so the parts add up again.
    const tax_cents = n % 5 ? 0 : Math.round(total_cents * 0.18);
    // The newest invoice is four days old, and payment follows issue by one day, so no paid date
    // lies in the future.
    const issued = -4 - n * 2;
    // Numbers count down from 0140 as the dates go back, so a higher number is a later invoice.
    const invoice = school.create<Invoice>('invoices', {
      reference: `FAC-${day(issued).slice(0, 4)}-${String(140 - n).padStart(4, '0')}`,
      status,
      issue_date: day(issued),
      due_date: n % 3 ? day(issued + 30) : null,
      paid_at: status === 'paid' ? day(issued + 1) : null,
      payment_method: 'bank_transfer',
      student_user_id: link?.student_user_id ?? null,
      parent_user_id: parent ?? null,
      party_name: billed?.name ?? pick(strangers, n),
      subtotal_cents: total_cents - tax_cents,
      tax_cents,
      total_cents,
      notes: n % 6 ? null : 'Réglable en deux fois.',
    });
    // Called whatever the status, drafts and cancelled invoices included; what to enter is left to
    // bookInvoice.
    bookInvoice(school, invoice);
  }
}
