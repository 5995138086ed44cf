/*
 * Text starting with = or @ gets an apostrophe; the number -5 stays, null becomes empty.
 */
import { csvText } from './csv';

it('writes cells that a spreadsheet shows as they were', () => {
  const lines = [
    ['Élève', 'Montant'],
    ['Diallo, "Petit"', 12],
    ['=HYPERLINK("x")', -5],
    ['@nom', null],
  ];
  expect(csvText(lines)).toBe(
    `"Élève","Montant"\n"Diallo, ""Petit""","12"\n"'=HYPERLINK(""x"")","-5"\n"'@nom",""`,
  );
});
