/*
 * Holds the wording and layout of the eight editable texts of the settings page as two constant
 * tables. The settings component hands both tables to its template and also derives the form's
 * keys from their names, so an entry added here becomes a form field and part of what is compared
 * on saving.
 */
import { VadovoSettingsChanges } from '../../school-data/vadovo-settings.model';

interface ContactField {
  /**
   * Tied to the keys of the model, so a misspelt or removed field fails at compile time.
   */
  readonly name: keyof VadovoSettingsChanges;
  readonly label: string;
  readonly type: 'text' | 'tel' | 'email';
  readonly icon: string;
  readonly columns: string;
  readonly placeholder: string;
}

/**
 * From the xl width the columns fill two rows of twelve: 6 + 3 + 3, then 4 + 4 + 4. Between sm and
 * xl the address takes a full row and the others half a row each.
 */
export const CONTACTS: readonly ContactField[] = [
  {
    name: 'address',
    label: 'Adresse physique / Quartier',
    type: 'text',
    icon: 'ti-map-pin',
    columns: 'col-xl-6',
    placeholder: 'Ex: Commune de Kaloum, Quartier Almamya',
  },
  {
    name: 'city',
    label: 'Ville',
    type: 'text',
    icon: 'ti-building-community',
    columns: 'col-sm-6 col-xl-3',
    placeholder: 'Ex: Conakry',
  },
  {
    name: 'postal_code',
    label: 'Code postal / BP',
    type: 'text',
    icon: 'ti-mailbox',
    columns: 'col-sm-6 col-xl-3',
    placeholder: 'Ex: BP 1234',
  },
  {
    name: 'phone',
    label: 'Téléphone officiel',
    type: 'tel',
    icon: 'ti-phone',
    columns: 'col-sm-6 col-xl-4',
    placeholder: 'Ex: +224 620 00 00 00',
  },
  {
    name: 'email',
    label: 'E-mail de contact',
    type: 'email',
    icon: 'ti-mail',
    columns: 'col-sm-6 col-xl-4',
    placeholder: 'Ex: contact@ecole.example',
  },
  {
    name: 'website',
    label: 'Site web / Portail',
    type: 'text',
    icon: 'ti-world',
    columns: 'col-sm-6 col-xl-4',
    placeholder: 'Ex: www.ecole.example',
  },
];

interface OfficialText {
  readonly name: keyof VadovoSettingsChanges;
  readonly label: string;
  readonly placeholder: string;
  readonly note: string;
}

/**
 * Both placeholders contain line breaks, which show only in a control of several lines.
 */
export const OFFICIAL_TEXTS: readonly OfficialText[] = [
  {
    name: 'header_text',
    label: 'En-tête officiel / Devise / Ministère de tutelle',
    placeholder: [
      'Exemple :',
      'RÉPUBLIQUE DE GUINÉE',
      'Travail - Justice - Solidarité',
      "Ministère de l'Enseignement Pré-Universitaire et de l'Alphabétisation",
    ].join('\n'),
    note: "Ce texte s'affiche en haut de chaque page imprimée (bulletins, reçus, certificats).",
  },
  {
    name: 'footer_text',
    label: "Pied de page légal / SIRET / Mentions d'agrément",
    placeholder:
      'Exemple :\nÉtablissement privé agréé sous le N° 2026/001/MEPU-A - RCCM / NIF : 123456789 - Document officiel Velmora Redezir',
    note: "Ce texte s'affiche au bas de chaque document officiel pour garantir son authenticité légale.",
  },
];
