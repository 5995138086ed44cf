import { injectSaveFile } from './save-file';

type Cell = string | number | null | undefined;

/** Every cell is quoted. A text that a spreadsheet would run as a formula gets an apostrophe in front. */
export function csvText(lines: readonly (readonly Cell[])[]): string {
  return lines.map((cells) => cells.map(quoted).join(',')).join('\n');
}

function quoted(value: Cell): string {
  const isFormula = typeof value === 'string' && /^[=+\-@\t\r]/.test(value);
  return `"${isFormula ? "'" : ''}${String(value ?? '').replaceAll('"', '""')}"`;
}

/**
 * Saves lines as a file for spreadsheets.
 *
 *   private readonly saveCsv = injectSaveCsv();
 *   this.saveCsv('rapport.csv', [headings, ...rows]);
 */
export function injectSaveCsv() {
  const saveFile = injectSaveFile();
  return (name: string, lines: readonly (readonly Cell[])[]): void =>
    saveFile(new Blob([csvText(lines)], { type: 'text/csv;charset=utf-8;' }), name);
}
