/*
 * Checks that readJson gives the same value whether it parses a reply whole or in pieces, with
 * long timestamps cut, and that firstRowsOf makes valid JSON of a reply's beginning.
 */
import { firstValueFrom } from 'rxjs';
import { firstRowsOf, PIECE, readJson } from './json-reply';

const read = (text: string) => firstValueFrom(readJson(new TextEncoder().encode(text).buffer));

describe('readJson', () => {
  // A member's name and a text that merely contains a timestamp after an escaped quote keep all
  // their digits; no bytes at all give null.
  it.each([
    ['"2024-01-15T10:30:00.123456Z"', '2024-01-15T10:30:00.123Z'],
    ['"2024-01-15T10:30:00.1234567+01:00"', '2024-01-15T10:30:00.123+01:00'],
    ['"2024-01-15T10:30:00.123Z"', '2024-01-15T10:30:00.123Z'],
    ['"le 2024-01-15T10:30:00.123456Z"', 'le 2024-01-15T10:30:00.123456Z'],
    ['"\\"2024-01-15T10:30:00.123456Z"', '"2024-01-15T10:30:00.123456Z'],
    ['{"2024-01-15T10:30:00.123456Z": 1}', { '2024-01-15T10:30:00.123456Z': 1 }],
    ['', null],
  ])('reads %s', async (text, value) => {
    await expect(read(text)).resolves.toEqual(value);
  });

  it('reads a long list in pieces as it stands', async () => {
    // Quotes, brackets and a final backslash inside the texts would mislead a search for row ends
    // that did not skip strings. At about 130 bytes a row, the reply far exceeds the two pieces
    // above which readJson splits.
    const rows = Array.from({ length: 4_000 }, (_, id) => ({
      id,
      name: 'N’Fa "Bah", [6ème] \\',
      lines: [{ id: 1 }, { id: 2, note: '},{' }],
      created_at: '2024-01-15T10:30:00.123Z',
    }));
    const sent = (body: unknown) => JSON.stringify(body).replaceAll('.123Z', '.123456Z');
    const reply = { data: rows, totalData: 4_000 };
    await expect(read(sent(reply))).resolves.toEqual(reply);
    await expect(read(sent(rows))).resolves.toEqual(rows);
    // Without its last 50 characters the list never closes, so endOfPiece runs out of bytes and
    // throws.
    await expect(read(sent(reply).slice(0, -50))).rejects.toThrow(SyntaxError);

    const begin = new TextEncoder().encode(sent(reply)).buffer.slice(0, 2 * PIECE);
    const { data } = JSON.parse(new TextDecoder().decode(firstRowsOf(begin))) as typeof reply;
    expect(data.length).toBeGreaterThan(500);
    expect(data.map(({ id }) => id)).toEqual(data.map((_, id) => id));
  }, 60_000);
});
