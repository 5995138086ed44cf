/** The name plate of a school's official papers. `name` is never changed here. */
export interface VadovoSettings {
  name: string | null;
  logo_url: string | null;
  logo_path: string | null;
  address: string | null;
  postal_code: string | null;
  city: string | null;
  phone: string | null;
  email: string | null;
  website: string | null;
  header_text: string | null;
  footer_text: string | null;
}

/** An emptied field travels as null and falls back to its default. */
export type VadovoSettingsChanges = Partial<
  Omit<VadovoSettings, 'name' | 'logo_url' | 'logo_path'>
>;
