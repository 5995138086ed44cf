/*
 * Fills in what admission forms have in common, finding each field by its label, and attaches the
 * papers they require.
 */
import type { Page } from '@playwright/test';

/** What every admission form asks for, whoever the pupil is. */
export const FAMILY = {
  'Père — nom *': 'Sékou Camara',
  'Père — téléphone *': '620 11 22 33',
  'Mère — nom *': 'Saran Keita',
  'Mère — téléphone *': '620 11 22 34',
  "Contact d'urgence *": '620 11 22 33',
};

export async function fill(page: Page, values: Record<string, string>): Promise<void> {
  // Labels have to match completely, the star included; what a field held before is replaced.
  for (const [label, value] of Object.entries(values))
    await page.getByLabel(label, { exact: true }).fill(value);
}

export async function choosePapers(page: Page): Promise<void> {
  // The same tiny buffer, which merely begins like a PDF, serves for all three papers.
  const buffer = Buffer.from('%PDF-1.4');
  for (const label of ['Acte de naissance *', "Pièce d'identité *", 'Certificat de scolarité *'])
    await page
      .getByLabel(label)
      .setInputFiles({ name: 'acte.pdf', mimeType: 'application/pdf', buffer });
}
