import { apiUrl } from '../../../environments/environment';
import { OwnWrite } from '../../core/offline/own-write';
import { writeWords } from './write-words';

it.each([
  ['/invoices/7', { party_name: 'Mairie', total_cents: 300_000 }, 'Mairie · 300 000 GNF'],
  ['/account-transactions', { label: 'Craies', amount_cents: 5_000 }, 'Craies · 5 000 GNF'],
  ['/students', { first_name: 'Awa', last_name: 'Bah' }, 'Awa Bah'],
])('names what was written to %s', (path, body, detail) => {
  const words = writeWords({ url: apiUrl + path, body } as unknown as OwnWrite);
  expect(words.detail.replace(/\s/g, ' ')).toBe(detail);
});
