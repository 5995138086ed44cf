import { TranslateService } from '@ngx-translate/core';

/** Says which of these fields, named by their labels' keys, are still empty: "À remplir : Nom, Niveau." */
export function missingFields(
  translate: TranslateService,
  fields: Readonly<Record<string, unknown>>,
): string | null {
  const names = Object.entries(fields)
    .filter(([, value]) => !String(value ?? '').trim())
    .map(([label]) => (translate.instant(label) as string).replace(/[\s*]+$/, ''));
  const text = translate.instant('common.missing', { fields: names.join(', ') }) as string;
  return names.length ? text : null;
}
