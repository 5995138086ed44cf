import { defer, from, Observable, of } from 'rxjs';

/** A text in JSON that is a timestamp with more than three fraction digits, but no member's name. */
const LONG_TIMESTAMP =
  /(?<!\\)"(\d{4}-\d{2}-\d{2}T\d{2}:\d{2}:\d{2}\.\d{3})\d+(Z|[+-]\d{2}:\d{2})"(?!\s*:)/gi;
const PIECE = 100_000;
/** Milliseconds after which the page may draw and answer a press. */
const TURN = 12;

/**
 * The value that the server's bytes stand for, its timestamps cut to three fraction digits. A list
 * of thousands of rows would freeze a cheap phone for seconds, so it is read piece by piece.
 */
export function readJson(bytes: ArrayBuffer): Observable<unknown> {
  const text = new TextDecoder().decode(bytes);
  if (text.length > 2 * PIECE) return from(parseInPieces(text));
  return defer(() => of(text ? parse(text) : null));
}

const parse = (text: string): unknown => JSON.parse(text.replace(LONG_TIMESTAMP, '"$1$2"'));

async function parseInPieces(text: string): Promise<unknown> {
  const head = /^\s*(\{\s*"data"\s*:\s*)?\[/.exec(text)?.[0];
  if (!head) return parse(text);
  const rows: unknown[] = [];
  let begin = head.length;
  let turn = performance.now();
  for (;;) {
    const end = endOfPiece(text, begin);
    for (const row of parse(`[${text.slice(begin, end)}]`) as unknown[]) rows.push(row);
    if (text[end] !== ',') {
      const rest = parse(head + text.slice(end)) as { data: unknown[] } | unknown[];
      return Array.isArray(rest) ? rows : { ...rest, data: rows };
    }
    begin = end + 1;
    if (performance.now() - turn < TURN) continue;
    await new Promise((resolve) => setTimeout(resolve));
    turn = performance.now();
  }
}

/** The comma between two rows where enough text has come together, else the end of the list. */
function endOfPiece(text: string, begin: number): number {
  let depth = 0;
  for (let at = begin; at < text.length; at++) {
    const sign = text[at];
    if (sign === '"') at = endOfString(text, at);
    else if (sign === '{' || sign === '[') depth++;
    else if (sign === '}' || sign === ']') {
      if (!depth--) return at;
    } else if (sign === ',' && !depth && at - begin > PIECE) return at;
  }
  throw new SyntaxError('The list does not end.');
}

function endOfString(text: string, begin: number): number {
  for (let at = begin + 1; ; at++) {
    at = text.indexOf('"', at);
    if (at < 0) return text.length;
    let slashes = 0;
    while (text[at - 1 - slashes] === '\\') slashes++;
    if (slashes % 2 === 0) return at;
  }
}
