import { escapeHtml } from '../formulas.service';

const ENVIRONMENT =
  /\\begin\{([pbvV]?matrix|aligned|align\*?|cases|gather\*?|equation\*?)\}[\s\S]+?\\end\{\1\}/g;
/** They exist in display mode only. */
const DISPLAY_ONLY = /\\begin\{(align|gather|equation)\*?\}/;
const FORMULA =
  /\$\$([\s\S]*?)\$\$|\\\[([\s\S]*?)\\\]|\\\(([\s\S]*?)\\\)|\$([^$\r\n]*)\$|@@MATH_\d+_MATH@@/g;
const TOKEN = /@@MATH_(\d+)_MATH@@/g;
const WITH_STOP = /@@MATH_(\d+)_MATH@@[.,;:!?)]/g;
/** A longer formula may need more than one line of a phone. */
const SHORT = 25;

/**
 * The markup of a text that people or the AI wrote: formulas in TeX, and a few marks for structure.
 * All else appears as it was typed. `draw` gives the markup of one formula.
 */
export function render(text: string, draw: (tex: string, isDisplay: boolean) => string): string {
  const setAside = (pieces: string[], piece: string) => `@@MATH_${pieces.push(piece) - 1}_MATH@@`;
  const putBack = (pieces: readonly string[], within: string) =>
    within.replace(TOKEN, (token, index: string) => pieces[Number(index)] ?? token);

  // Environments first: one inside delimiters belongs to the formula around it, line breaks and all.
  const environments: string[] = [];
  const drawn: string[] = [];
  const sources: string[] = [];
  const tokens = text
    .replace(ENVIRONMENT, (source) => setAside(environments, source))
    .replace(FORMULA, (found: string, ...bodies: (string | undefined)[]) => {
      const [display, bracketed, inline, onLine] = bodies;
      const body = display ?? bracketed ?? inline ?? onLine ?? found;
      const tex = putBack(environments, body).trim();
      const isInline = (inline ?? onLine) !== undefined && !DISPLAY_ONLY.test(tex);
      if (!tex) return '';
      sources.push(tex);
      return setAside(drawn, draw(tex, !isInline));
    });
  // Browsers would let the full stop after a formula begin the next line.
  const together = markdownLight(tokens).replace(WITH_STOP, (found, index: string) =>
    (sources[Number(index)]?.length ?? SHORT) < SHORT
      ? `<span class="text-nowrap">${found}</span>`
      : found,
  );
  return putBack(drawn, together);
}

function markdownLight(text: string): string {
  return escapeHtml(text)
    .split(/\r?\n/)
    .map((line) => {
      const trimmed = line.trim();
      if (!trimmed) return '';
      if (trimmed === '---' || trimmed === '***') return '<hr>';
      const [, marks, title] = /^(#{1,6})\s+(.*)$/.exec(trimmed) ?? [];
      if (!marks) return `<div>${inline(line)}</div>`;
      const level = Math.min(marks.length + 3, 6);
      return `<h${level}>${inline(title)}</h${level}>`;
    })
    .join('\n');
}

const inline = (line: string) =>
  line
    .replace(/\*\*([^*]+)\*\*/g, '<strong>$1</strong>')
    .replace(/(^|[^*])\*([^*\r\n]+)\*/g, '$1<em>$2</em>');
