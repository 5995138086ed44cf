/** A parent's account. `relationship` is there when the parent is read as one of a pupil's parents. */
export interface Parent {
  id: number;
  name: string;
  email: string;
  phone?: string | null;
  role: string;
  vadovo_id?: number | null;
  created_at: string;
  updated_at?: string | null;
  students?: LinkedStudent[];
  relationship?: string | null;
}

export interface LinkedStudent {
  id: number;
  name: string;
  relationship?: string | null;
  profile?: {
    matricule?: string | null;
    first_name?: string | null;
    last_name?: string | null;
  } | null;
}

export interface ParentStudentLink {
  student_user_id: number;
  relationship?: string;
}

/** What the forms send: the password pair only when one is set. */
export interface ParentBody {
  name: string;
  email: string;
  phone?: string;
  password?: string;
  password_confirmation?: string;
}

export const PARENT_RELATIONSHIP_OPTIONS = [
  { value: '', label: 'Non précisé' },
  { value: 'mother', label: 'Mère' },
  { value: 'father', label: 'Père' },
  { value: 'guardian', label: 'Tuteur' },
  { value: 'legal_representative', label: 'Représentant légal' },
  { value: 'other', label: 'Autre' },
] as const;

/** The translation key of a relationship; a word the school made up itself is shown as it is. */
export function parentRelationshipI18nKey(value: string | null | undefined): string {
  if (!value) return 'peoples.relationships.unspecified';
  const known = PARENT_RELATIONSHIP_OPTIONS.some((option) => option.value === value);
  return known ? `peoples.relationships.${value}` : value;
}
