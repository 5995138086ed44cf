import { localStore } from '../../core/local-store';
import { RegistrationPayload } from '../registration-draft.model';

export const ADMISSION_COPY = 'student_registration_draft_local';

/** An unfinished admission as this device remembers it, without passwords and files. */
export interface AdmissionCopy {
  readonly currentStep: number;
  readonly form: RegistrationPayload;
  readonly draftId?: number | null;
  readonly owner?: string | null;
}

/**
 * This person's copy. Another person's is set aside under their own name, and comes back when they
 * open the wizard again.
 */
export function takeUpCopy(owner: string): AdmissionCopy | null {
  const found = parseCopy(localStore.read(ADMISSION_COPY));
  if (found && (found.owner ?? owner) === owner) return found;
  move(ADMISSION_COPY, asideOf(found?.owner));
  move(asideOf(owner), ADMISSION_COPY);
  return parseCopy(localStore.read(ADMISSION_COPY));
}

const asideOf = (owner: string | null | undefined) => `${ADMISSION_COPY}:${owner}`;

/** Out before in, so that a full device has room for it. */
function move(from: string, to: string): void {
  const text = localStore.read(from);
  localStore.remove(from);
  if (parseCopy(text)) localStore.write(to, text ?? '');
}

function parseCopy(text: string | null): AdmissionCopy | null {
  try {
    const copy = JSON.parse(text ?? 'null') as Partial<AdmissionCopy> | null;
    if (!copy?.form) return null;
    const currentStep = typeof copy.currentStep === 'number' ? copy.currentStep : 1;
    return { ...copy, form: copy.form, currentStep };
  } catch {
    return null;
  }
}
