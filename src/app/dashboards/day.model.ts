/** What the home pages of pupils, teachers and parents share. */

/** Marks and averages may come as text: "12.50". */
export type Mark = number | string | null | undefined;

export function markValue(mark: Mark): number | null {
  const value = mark === null || mark === '' ? NaN : Number(mark);
  return isNaN(value) ? null : value;
}

/** What a mark is out of: 20 unless its line says something else. */
export const scaleOf = ({ max_value }: { max_value?: Mark }) => markValue(max_value) || 20;

/** "12,0", "12,35". */
export function formatAverage(average: Mark): string {
  // Halves go up, also those that no binary fraction holds exactly: 1.005 reads "1,01".
  const hundredths = Math.round(Number(((markValue(average) ?? 0) * 100).toFixed(6)));
  return FRENCH_AVERAGE.format(hundredths / 100);
}

const FRENCH_AVERAGE = new Intl.NumberFormat('fr-FR', {
  minimumFractionDigits: 1,
  maximumFractionDigits: 2,
});

export interface NamedClass {
  class_name?: string | null;
  class_code?: string | null;
}

export function classLabel({ class_name, class_code }: NamedClass): string {
  if (!class_name) return '—';
  return class_code ? `${class_name} (${class_code})` : class_name;
}

export function homeworkTitle(homework: {
  title?: string | null;
  subject_name?: string | null;
}): string {
  return homework.title?.trim() || homework.subject_name || 'Devoir';
}
