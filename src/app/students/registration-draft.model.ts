/** The form values of an unfinished admission, by field name. */
export type RegistrationPayload = Record<string, unknown>;

/** An unfinished admission on the server; `step` is where the wizard goes on. */
export interface RegistrationDraft {
  id: number;
  step?: number | null;
  payload?: RegistrationPayload | null;
  /** The child has been enrolled since it was begun. */
  pupil?: { id: number; name: string } | null;
}
