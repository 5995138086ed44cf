import { localStore } from '../../core/local-store';
import { RegistrationPayload } from '../registration-draft.model';

export const ADMISSION_COPY = 'student_registration_draft_local';

/** An unfinished admission as this device remembers it, without passwords and files. */
export interface AdmissionCopy {
  readonly currentStep: number;
  readonly form: RegistrationPayload;
  readonly draftId?: number | null;
  readonly owner?: string | null;
  /** What was sent to be admitted, as long as no answer has come. */
  readonly unanswered?: { readonly form: RegistrationPayload } | null;
  /** Somebody has said that this is not the pupil of that name and birthday. */
  readonly isNamesake?: boolean;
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

/** The admissions that this person has put aside for another child. */
export function readPutAside(owner: string): AdmissionCopy[] {
  try {
    return JSON.parse(localStore.read(putAsideBy(owner)) ?? '[]') as AdmissionCopy[];
  } catch {
    return [];
  }
}

export function keepPutAside(owner: string, copies: readonly AdmissionCopy[]): void {
  if (copies.length) localStore.write(putAsideBy(owner), JSON.stringify(copies));
  else localStore.remove(putAsideBy(owner));
}

/** The pupil is admitted. By now the wizard may have been left, or show another child. */
export function forgetAdmitted(admitted: AdmissionCopy): void {
  const isAdmitted = (copy: AdmissionCopy | null) =>
    copy?.draftId === admitted.draftId &&
    JSON.stringify(copy?.form) === JSON.stringify(admitted.form);
  if (isAdmitted(parseCopy(localStore.read(ADMISSION_COPY)))) localStore.remove(ADMISSION_COPY);
  const owner = admitted.owner ?? '';
  keepPutAside(
    owner,
    readPutAside(owner).filter((copy) => !isAdmitted(copy)),
  );
}

const asideOf = (owner: string | null | undefined) => `${ADMISSION_COPY}:${owner}`;
const putAsideBy = (owner: string) => `${asideOf(owner)}:others`;

/** Out before in, so that a full device has room for it. */
function move(from: string, to: string): void {
  const text = localStore.read(from);
  localStore.remove(from);
  if (parseCopy(text)) localStore.write(to, text ?? '');
}

export function parseCopy(text: string | null): AdmissionCopy | null {
  try {
    const copy = JSON.parse(text ?? 'null') as Partial<AdmissionCopy> | null;
    if (!copy?.form) return null;
    const currentStep = typeof copy.currentStep === 'number' ? copy.currentStep : 1;
    return { ...copy, form: copy.form, currentStep };
  } catch {
    return null;
  }
}
