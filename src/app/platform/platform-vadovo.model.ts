/*
 * Describes a school as the platform handles it, the requests that create one or add a founder to
 * it, and the cycles it may teach. Two pure functions go with these shapes: one turns free text
 * into a slug, the other turns the result of a creation into the sentence shown to the user. That
 * sentence depends on what the reply said about sending the administrator's credentials.
 */
import { CredentialsDelivery } from '../school-data/teacher.model';
import { Cycle } from '../school-data/academic.model';

export type VadovoType = 'vadovo' | 'revision_group';

/** A school as the platform's administrators see it. */
export interface PlatformVadovo {
  id: number;
  name: string;
  slug: string;
  type: VadovoType;
  is_active: boolean;
}

export interface PlatformVadovoCreateRequest extends Omit<PlatformVadovo, 'id'> {
  cycles: Cycle[];
  credentials_delivery: 'none' | 'email' | 'whatsapp';
  /** Left out when the school begins without an administrator. */
  admin?: { name: string; email: string; password: string; phone: string | null };
}

export interface PlatformVadovoCreateResult {
  vadovo: PlatformVadovo;
  credentialsDelivery?: CredentialsDelivery;
}

export interface PlatformVadovoFounderRequest {
  name: string;
  email: string;
  password: string;
  password_confirmation: string;
  role: 'founder';
}

interface EducationCycle {
  readonly value: Cycle;
  readonly label: string;
  readonly description: string;
  /**
   * Summed by the creation form over the chosen cycles: 'primaire' and 'college' together give 6 +
   * 4 = 10.
   */
  readonly classesCount: number;
}

export const EDUCATION_CYCLES: readonly EducationCycle[] = [
  {
    value: 'maternelle',
    label: 'Maternelle',
    description: 'PS, MS, GS (sans matières)',
    classesCount: 3,
  },
  {
    value: 'primaire',
    label: 'Primaire',
    description: 'CP1 à CM2 + 9 matières',
    classesCount: 6,
  },
  {
    value: 'college',
    label: 'Collège',
    description: '7ème à 10ème + 11 matières',
    classesCount: 4,
  },
  {
    value: 'lycee',
    label: 'Lycée',
    description: '11ème à Terminale + 11 matières',
    classesCount: 8,
  },
];

/** "École Les Étoiles 2" → "ecole-les-etoiles-2". */
export const slugify = (text: string) =>
  text
    .toLowerCase()
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '');

/**
 * A failed delivery is told only when it brings a message. With no delivery in the reply, or a
 * channel other than e-mail that reports 'sent', the plain sentence stands alone.
 */
export function creationText({ vadovo, credentialsDelivery: sent }: PlatformVadovoCreateResult) {
  const created = `École "${vadovo.name}" créée avec succès.`;
  if (sent?.channel === 'email' && sent.status === 'sent')
    return `${created} Les identifiants admin ont été envoyés par e-mail.`;
  return sent?.status === 'failed' && sent.message ? `${created} ${sent.message}` : created;
}
