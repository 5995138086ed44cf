import { defer, from, Observable, of } from 'rxjs';

/**
 * A text in JSON that is a timestamp with more than three fraction digits, but no member's name.
 * Looked for by its "T": every quote of a long list would take twice the time.
 */
const LONG_TIMESTAMP =
  /(T\d{2}:\d{2}:\d{2}\.\d{3})(?<=(?<!\\)"\d{4}-\d{2}-\d{2}T.{12})\d+(?=(?:Z|[+-]\d{2}:\d{2})"(?!\s*:))/gi;
/** How a reply begins that is a list, bare or wrapped. */
export const LIST_BEGINS = /^\s*(\{\s*"data"\s*:\s*)?\[/;
/** Bytes that are read in one go. */
export const PIECE = 100_000;
/** Milliseconds after which the page may draw and answer a press. */
const TURN = 12;
const [QUOTE, COMMA, BACKSLASH] = [...'",\\'].map((sign) => sign.charCodeAt(0));
const [OPEN_LIST, CLOSE_LIST, OPEN, CLOSE] = [...'[]{}'].map((sign) => sign.charCodeAt(0));

/**
 * The value that the server's bytes stand for, its timestamps cut to three fraction digits. A list
 * of thousands of rows would freeze a cheap phone for seconds, so it is read piece by piece.
 */
export function readJson(buffer: ArrayBuffer): Observable<unknown> {
  const bytes = new Uint8Array(buffer);
  const head = bytes.length > 2 * PIECE && LIST_BEGINS.exec(textOf(bytes.subarray(0, 40)));
  if (head) return from(parseInPieces(bytes, head[0]));
  return defer(() => of(bytes.length ? parse(textOf(bytes)) : null));
}

const textOf = (bytes: Uint8Array) => new TextDecoder().decode(bytes);
const parse = (text: string): unknown => JSON.parse(text.replace(LONG_TIMESTAMP, '$1'));

async function parseInPieces(bytes: Uint8Array, head: string): Promise<unknown> {
  const rows: unknown[] = [];
  let begin = head.length;
  let turn = performance.now();
  for (;;) {
    const end = endOfPiece(bytes, begin);
    const piece = parse(`[${textOf(bytes.subarray(begin, end))}]`) as unknown[];
    for (const row of piece) rows.push(row);
    if (bytes[end] !== COMMA) {
      const rest = parse(head + textOf(bytes.subarray(end))) as { data: unknown[] } | unknown[];
      return Array.isArray(rest) ? rows : { ...rest, data: rows };
    }
    begin = end + 1;
    if (performance.now() - turn < TURN) continue;
    await new Promise((resolve) => setTimeout(resolve));
    turn = performance.now();
  }
}

/** A list cut off after its first rows, from the `begin` of its bytes; they must hold more than one piece. */
export function firstRowsOf(begin: ArrayBuffer): ArrayBuffer {
  const bytes = new Uint8Array(begin);
  const [head = ''] = LIST_BEGINS.exec(textOf(bytes.subarray(0, 40))) ?? [];
  const rows = textOf(bytes.subarray(0, endOfPiece(bytes, head.length)));
  return new TextEncoder().encode(rows + (head.includes('{') ? ']}' : ']')).buffer;
}

/** The comma between two rows where enough has come together, else the end of the list. */
function endOfPiece(bytes: Uint8Array, begin: number): number {
  let depth = 0;
  for (let at = begin; at < bytes.length; at++) {
    const sign = bytes[at];
    if (sign === QUOTE) {
      while (bytes[++at] !== QUOTE && at < bytes.length) if (bytes[at] === BACKSLASH) at++;
    } else if (sign === OPEN || sign === OPEN_LIST) depth++;
    else if (sign === CLOSE || sign === CLOSE_LIST) {
      if (!depth--) return at;
    } else if (sign === COMMA && !depth && at - begin > PIECE) return at;
  }
  throw new SyntaxError('The list does not end.');
}
