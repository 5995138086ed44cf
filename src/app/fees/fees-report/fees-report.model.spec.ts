/*
 * Checks the fee report as CSV text, from the raw fee lines through reportCells() to the quoting
 * done by csvText().
 */
import { csvText } from '../../ui/csv';
import { StudentFee } from '../fees.model';
import { reportCells } from './fees-report.model';

const LINE: StudentFee = {
  id: 1,
  vadovo_id: 1,
  student_user_id: 7,
  vadovo_fee_id: null,
  label: 'Inscription',
  total_cents: 15_000_000,
  discount_cents: 0,
  paid_cents: 0,
  remaining_cents: 15_000_000,
  due_date: '2026-10-05',
  status: 'unpaid',
};

// The payment listed last gives the final date. 250 hundredths are 2.5 francs and become 3, while
// 149 become 1. A text starting with "=" gets an apostrophe in front so that a spreadsheet doesn't
// run it, but the negative number -5 is left as it is.
it.each<[string, Partial<StudentFee>, string]>([
  [
    'a line with everything',
    {
      student: { name: 'Awa Bah' },
      vadovo_fee: { vadovo_class: { name: '7ème Année' } },
      payments: [{ paid_at: '2026-10-01' }, { paid_at: '2026-10-09T08:00:00Z' }],
    },
    '"Awa Bah","7ème Année","Inscription","05/10/2026","150000","0","0","150000","unpaid","09/10/2026"',
  ],
  [
    'nothing but the amounts, halves rounded up',
    { due_date: null, total_cents: 250, remaining_cents: 149 },
    '"Eleve #7","","Inscription","","3","0","0","1","unpaid",""',
  ],
  [
    'quotes and formulas',
    { student: { name: '=1+1' }, label: 'Frais "A"', remaining_cents: -500 },
    '"\'=1+1","","Frais ""A""","05/10/2026","150000","0","0","-5","unpaid",""',
  ],
])('writes %s', (_, fields, expected) => {
  // Index 1 is the first line after the headings.
  expect(csvText(reportCells([{ ...LINE, ...fields }])).split('\n')[1]).toBe(expected);
});

it('an empty report is its headings', () => {
  expect(csvText(reportCells([]))).toBe(
    '"Eleve","Classe","Libelle","Echeance","Total_XOF","Remise_XOF","Paye_XOF","Reste_XOF","Statut","Dernier_paiement"',
  );
});
