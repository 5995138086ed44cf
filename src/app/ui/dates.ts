/**
 * Days and instants as the server sends them, written the French way in the device's time zone.
 * `formatAppDate(row.due_date)` → "05/03/2024"; in templates `{{ row.due_date | appDate }}`.
 */
const ISO_DATE =
  /^(\d{4}-\d{2}-\d{2})(?:[T ](\d{2}:\d{2})(?::(\d{2})(?:\.(\d{1,3})\d*)?)?(Z|[+-]\d{2}(?::?\d{2})?)?)?$/i;

/** Reads ISO forms only: the platform would make 2 March of "2024-02-31" and June 2001 of "Classe 6". */
export function parseAppDate(value: unknown): Date | null {
  if (value instanceof Date) return isNaN(value.getTime()) ? null : value;
  const [, day, time, seconds = '00', fraction = '0', zone = ''] =
    ISO_DATE.exec(String(value ?? '').trim()) ?? [];
  if (!day || !isCalendarDay(day)) return null;
  // Noon keeps a bare day on its own date wherever the device stands.
  if (!time) return new Date(`${day}T12:00:00`);
  const offset = zone.length === 3 ? `${zone}:00` : zone.replace(/^(...)(\d\d)$/, '$1:$2');
  const date = new Date(
    `${day}T${time}:${seconds}.${fraction.padEnd(3, '0')}${offset.toUpperCase()}`,
  );
  return isNaN(date.getTime()) ? null : date;
}

export function formatAppDate(value: unknown, placeholder = '—'): string {
  const date = parseAppDate(value);
  return date ? toIsoDay(date).split('-').reverse().join('/') : placeholder;
}

export function formatAppDateTime(value: unknown, placeholder = '—'): string {
  const date = parseAppDate(value);
  if (!date) return placeholder;
  return `${formatAppDate(date)} ${digits(date.getHours())}:${digits(date.getMinutes())}`;
}

const IN_WORDS = { day: '2-digit', month: 'short', year: 'numeric' } as const;

/** "05 mars 2025"; a text that is no date stands as it came. */
export function formatFrenchDay(value: string | null | undefined): string {
  const date = parseAppDate(value);
  return date ? date.toLocaleDateString('fr-FR', IN_WORDS) : value || '—';
}

/** The local day as "2024-03-05", or an empty text. */
export function toIsoDay(value: unknown): string {
  const date = parseAppDate(value);
  if (!date) return '';
  return [digits(date.getFullYear(), 4), digits(date.getMonth() + 1), digits(date.getDate())].join(
    '-',
  );
}

const digits = (value: number, length = 2) => String(value).padStart(length, '0');

function isCalendarDay(day: string): boolean {
  const date = new Date(`${day}T00:00:00Z`);
  return !isNaN(date.getTime()) && date.toISOString().startsWith(day);
}
