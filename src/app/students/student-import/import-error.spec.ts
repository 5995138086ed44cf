/*
 * Checks that `readErrorMessage` finds a readable sentence in an error body whatever its form:
 * object, text, blob or nothing.
 */
import { readErrorMessage } from './import-error';

/**
 * Two fields with three messages between them: the expected text joins them in this order with
 * commas.
 */
const fields = { errors: { file: ['Trop lourd.'], year: ['Inconnue.', 'Absente.'] } };
const file = (text: string, type: string) => new Blob([text], { type });
/**
 * Expected whenever the body yields no message, broken JSON included.
 */
const own = 'Impossible de télécharger le modèle Excel.';

it.each([
  ['a message', { message: 'Refusé.' }, 'Refusé.'],
  ['a field map', fields, 'Trop lourd., Inconnue., Absente.'],
  ['nothing', null, own],
  ['JSON that came as text', JSON.stringify({ message: 'Refusé.' }), 'Refusé.'],
  ['JSON text without a message', '{}', own],
  ['plain text', 'Service arrêté', 'Service arrêté'],
  [
    'a JSON file',
    file(JSON.stringify(fields), 'application/json'),
    'Trop lourd., Inconnue., Absente.',
  ],
  ['a broken JSON file', file('{', 'application/json'), own],
  ['a text file', file('Service arrêté', 'text/plain'), 'Service arrêté'],
])('reads %s', async (_name, body, message) => {
  expect(await readErrorMessage(body)).toBe(message);
});
