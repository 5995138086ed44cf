/*
 * Runs the three-step admission form: it checks fields, moves between steps, collects papers and
 * finally admits the pupil. `AdmissionDraftService`, provided by this component, owns the form,
 * files, draft, step and message, and this class mostly shows them and decides when to act. `next`
 * saves the draft before moving on, or moves on unsaved when offline or without a draft.
 * `finalize` checks everything, makes sure there is a draft, then calls `admit`, which ends in
 * `welcome` or in an explanation at the refused field.
 */
import { Component, computed, DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule } from '@angular/forms';
import { ActivatedRoute, Router } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import { takeUntil, timer } from 'rxjs';
import { NetworkService } from '../../core/offline/network.service';
import { SingleWriteService } from '../../core/offline/single-write.service';
import { routes } from '../../core/route-names';
import { childKey, KnownPupilComponent } from '../../school-data/known-pupil.component';
import { toIsoDay } from '../../ui/dates';
import { injectIsWanted } from '../../ui/is-wanted';
import { injectLeadTo, WRONG } from '../../ui/lead-to';
import { PAGE } from '../../ui/page';
import { recordId } from '../../ui/record-id';
import { RegistrationDraft } from '../registration-draft.model';
import { profileName, Student, StudentDocumentType } from '../student.model';
import { errorOf } from '../error-of';
import { StudentsFacadeService } from '../students-facade.service';
import { AdmissionCopy } from './admission-copy';
import { AdmissionDraftService, boundStep, LAST_STEP } from './admission-draft.service';
import { ADMISSION_DOCUMENTS, ADMISSION_STEPS, AdmissionField } from './admission-fields';
import { AdmissionValue, SECRETS } from './admission-form';
import { RequestedClassComponent } from './requested-class.component';

/**
 * 2 × 1024 × 1024 = 2,097,152 bytes. The checks use "greater than", so a file of exactly this size
 * passes.
 */
const LARGEST_PAPER = 2 * 1024 * 1024;
const PASSWORDS_DIFFER = 'La confirmation du mot de passe ne correspond pas.';
/**
 * `obstacle` refuses to finalize without these, and `errorOfPaper` marks them once somebody has
 * tried.
 */
const REQUIRED_DOCUMENTS: readonly StudentDocumentType[] = [
  'birth_certificate',
  'identity_document_photo',
  'vadovo_certificate',
];
/** The fields that say beside themselves what the server refused. */
const EXPLAINED = [
  'last_name',
  'first_name',
  'email',
  'requested_vadovo_class_id',
  'registration_fee_amount',
];

/**
 * Admits a pupil in three steps. The values are kept on the server at each step forward and on the
 * device at each change; passwords and files stay in the page.
 */
@Component({
  selector: 'app-add-student',
  imports: [PAGE, KnownPupilComponent, ReactiveFormsModule, RequestedClassComponent],
  providers: [AdmissionDraftService],
  templateUrl: './add-student.component.html',
  styles: `
    .children {
      min-height: 2.4375rem;
    }
    /* Level with the papers below them. */
    .fields-in-brief {
      padding-inline: 0;
    }
    /* A phone begins with the fields, and none moves while the first name is typed. */
    @media (width < 36rem) {
      :host {
        display: flex;
        flex-direction: column;
      }
      .children {
        display: contents;
      }
      .aside {
        order: 1;
      }
      .card-header {
        row-gap: 0.25rem;
        padding-block: 0.5rem;
      }
      .card-title {
        font-size: 0.875rem;
      }
      .card-body {
        padding: 0.25rem var(--bs-card-spacer-x);
      }
    }
  `,
})
export default class AddStudentComponent {
  private readonly facade = inject(StudentsFacadeService);
  private readonly network = inject(NetworkService);
  private readonly router = inject(Router);
  private readonly focus = injectLeadTo();
  private readonly translate = inject(TranslateService);
  private readonly singleWrite = inject(SingleWriteService);
  private readonly isWanted = injectIsWanted();
  private readonly destroyRef = inject(DestroyRef);
  protected readonly admission = inject(AdmissionDraftService);

  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'Étudiants', link: routes.studentsList },
    { text: 'Ajouter' },
  ];
  protected readonly stepCount = LAST_STEP;
  protected readonly passwordsDiffer = PASSWORDS_DIFFER;
  protected readonly documents = ADMISSION_DOCUMENTS;
  protected readonly today = toIsoDay(new Date());

  /**
   * These are the service's own signals and not copies, so a change on either side is seen by
   * both.
   */
  protected readonly draft = this.admission.draft;
  protected readonly currentStep = this.admission.currentStep;
  protected readonly saving = signal(false);
  protected readonly finalizing = this.admission.finalizing;
  protected readonly statusMessage = this.admission.message;
  /** Since somebody has tried to end the admission, what it lacks stands at its field. */
  private readonly isTried = signal(false);
  protected readonly successMessage = signal<string | null>(null);
  protected readonly files = this.admission.files;
  protected readonly errorMessage = this.facade.error;
  protected readonly known = this.facade.knownPupil;

  /**
   * Steps count from 1 and the array from 0, so `currentStep` must stay between 1 and the last
   * step.
   */
  protected readonly step = computed(() => ADMISSION_STEPS[this.currentStep() - 1]);
  /**
   * With three steps this gives 33, 67 and 100.
   */
  protected readonly progress = computed(() => Math.round((this.currentStep() / LAST_STEP) * 100));

  protected readonly form = this.admission.form;
  /**
   * `valueChanges` emits nothing on subscription, hence the initial value. The computed values
   * below need a signal to follow the form.
   */
  private readonly values = toSignal(this.form.valueChanges, { initialValue: this.form.value });
  protected readonly childName = computed(() => profileName(this.values()));
  /**
   * True when exactly one of the two is chosen; null, an empty string and 0 count as not chosen.
   * Class 4 without a year gives false !== true, so true; both empty gives false.
   */
  protected readonly classYearMismatch = computed(
    () =>
      !Number(this.values()['requested_vadovo_class_id']) !==
      !Number(this.values()['requested_vadovo_year_id']),
  );
  /**
   * Silent while either field is empty, so typing the first password raises no error.
   */
  protected readonly passwordsMismatch = computed(() => {
    const [password, confirmation] = SECRETS.map((name) => this.values()[name]);
    return !!password && !!confirmation && password !== confirmation;
  });

  protected readonly nameOf = ({ form }: AdmissionCopy) => profileName(form) || 'Sans nom';

  constructor() {
    // An address that isn't a usable id must not stop the page; a new draft is then begun.
    this.admission.open(recordId(inject(ActivatedRoute).snapshot.paramMap.get('draftId')));
  }

  /** What is wrong with a field, as a text or a key. */
  protected errorAt({ name }: AdmissionField): string {
    // The server's refusal comes before the local checks, and only its first message is shown.
    // Fields outside `EXPLAINED` skip this.
    const refusal = EXPLAINED.includes(name) && this.facade.fieldErrors()[name]?.[0];
    const control = this.form.controls[name];
    if (refusal) return refusal;
    if (name === 'password_confirmation' && control.touched && this.passwordsMismatch())
      return PASSWORDS_DIFFER;
    // A class and year that don't go together are reported at the class field alone, and only
    // after an attempt to finish.
    const isLeftOut = name === 'requested_vadovo_class_id' && this.classYearMismatch();
    return isLeftOut && this.isTried() ? 'common.errors.required' : errorOf(control);
  }

  protected errorOfPaper(type: StudentDocumentType): string {
    // A file that is too large is reported at once, a missing one only after an attempt to finish.
    // An empty string means no error.
    const file = this.files()[type];
    if (file) return file.size > LARGEST_PAPER ? 'Ce fichier dépasse 2 Mo.' : '';
    return this.isTried() && REQUIRED_DOCUMENTS.includes(type) ? 'common.errors.required' : '';
  }

  protected valueOf(name: string): AdmissionValue {
    return this.values()[name] ?? null;
  }

  protected amountOf(name: string): number | null {
    // An empty string is caught first because `Number('')` is 0, which would show a fee of 0 where
    // none was typed. A real 0 stays 0.
    const value = this.valueOf(name);
    return value === null || value === '' ? null : Number(value);
  }

  protected setValue(name: string, value: AdmissionValue): void {
    this.setValues({ [name]: value });
  }

  /** For the fields that are no plain inputs. */
  protected setValues(values: Readonly<Record<string, AdmissionValue>>): void {
    // `patchValue` from code doesn't mark the form dirty as typing does, so it is done here.
    // Controls that aren't named keep their values.
    this.form.markAsDirty();
    this.form.patchValue(values);
  }

  protected choose(type: StudentDocumentType, file: File | undefined): void {
    // A new object is needed for the signal to notify. Choosing no file stores null, which counts
    // as missing.
    this.files.update((files) => ({ ...files, [type]: file ?? null }));
  }

  /**
   * The marks of the last attempt and the success message are cleared first, so the next child
   * doesn't start with them.
   */
  protected turnTo(other: AdmissionCopy | null): void {
    this.isTried.set(false);
    this.successMessage.set(null);
    this.admission.turnTo(other);
    this.focus('#last_name');
  }

  protected previous(): void {
    this.goTo(this.currentStep() - 1);
  }

  /**
   * Only the current step is checked, so a pupil can move forward while later steps are still
   * empty.
   */
  protected next(): void {
    if (!this.checkStep()) return;
    this.admission.partFromSent();
    const draft = this.draft();
    const next = this.currentStep() + 1;
    // Offline, the values aren't sent and the step changes at once. Online without a draft, the
    // step changes too and a draft is taken up afterwards.
    if (!draft || this.network.isOffline()) {
      this.goTo(next);
      if (this.network.isOnline()) this.admission.takeUp();
      return;
    }
    this.saving.set(true);
    // The step moves only after a successful save. Otherwise the page stays where it is and leads
    // to the messages.
    this.admission.save(draft, next).subscribe((isSaved) => {
      this.saving.set(false);
      if (!isSaved) return this.focus('.messages');
      // Unless the user has gone back meanwhile.
      if (this.currentStep() === next - 1) this.goTo(next);
    });
  }

  protected finalize(isNamesake = false): void {
    // Does nothing before the last step, while a request to finalize runs, or once the admission
    // is used, so repeated submits send nothing more.
    if (this.currentStep() < LAST_STEP || this.finalizing() || this.admission.isUsed()) return;
    // An admission that was set aside comes back without its password.
    this.leadTo((name) => this.form.controls[name].invalid);
    // `checkStep` looks at one step only. The line above has opened the first step with an invalid
    // field, if there is one, so passing here means that no field of the steps is invalid.
    if (!this.checkStep()) return;
    // Set before looking for obstacles, so that the missing papers and class are already marked at
    // their places when the message appears.
    this.isTried.set(true);
    const obstacle = this.obstacle();
    if (obstacle) return this.explain(obstacle, WRONG);
    this.admission.partFromSent();

    // The pupil is admitted through a draft. Without one, it is taken up first and the admission
    // goes on from the callback.
    const draft = this.draft();
    if (draft) return this.admit(draft, isNamesake);
    this.admission.takeUp((found) =>
      found ? this.admit(found, isNamesake) : this.explain('Aucun brouillon actif.'),
    );
  }

  private admit(draft: RegistrationDraft, isNamesake: boolean): void {
    // Ties the attempt to the draft, the values and the papers. `getRawValue` includes disabled
    // controls, which `value` leaves out. The attempt's context later goes with the request.
    const attempt = this.singleWrite.attempt({
      content: [draft.id, this.form.getRawValue(), this.files()],
      about: childKey(this.form.value),
      words: this.translate.instant('accountant.enrollment.words', {
        name: this.childName(),
      }) as string,
    });
    // The counter may have enrolled the child without learning of it.
    if (!this.admission.isSent() && !this.isWanted(attempt)) return;
    // An emission without a student is a failure. The page then opens the first step with a field
    // the server refused and shows the doubt, if there is one, as its message.
    this.admission.admit(draft, isNamesake, attempt.context).subscribe((student) => {
      if (student) return this.welcome(student);
      const refused = Object.keys(this.facade.fieldErrors());
      this.leadTo((name) => refused.includes(name));
      const doubt = this.admission.doubt();
      // That nobody knows says more than "an error".
      if (doubt && !this.facade.reason()) this.facade.resetErrors();
      this.explain(doubt, WRONG);
    });
  }

  /** Opens the first step that has such a field. */
  private leadTo(isMeant: (name: string) => boolean): void {
    // When no field matches, as with a refusal that names none, the index is -1 and the current
    // step stays.
    const index = ADMISSION_STEPS.findIndex(({ fields }) =>
      fields.some(({ name }) => isMeant(name)),
    );
    if (index >= 0) this.currentStep.set(index + 1);
  }

  private welcome({ id, name }: Student): void {
    this.successMessage.set(`Étudiant ${name} créé avec succès.`);
    this.focus('.messages');
    // The success message stands for 1.2 seconds before the pupil's page opens. Turning to another
    // child or leaving this page ends the wait, so neither is interrupted by a late navigation.
    timer(1200)
      .pipe(takeUntil(this.admission.otherChild), takeUntilDestroyed(this.destroyRef))
      .subscribe(() => void this.router.navigate([routes.studentDetails, id]));
  }

  /**
   * Null clears the message. The given places are handed over before '.messages', which is the
   * last resort.
   */
  private explain(text: string | null, ...places: readonly string[]): void {
    this.statusMessage.set(text);
    this.focus(...places, '.messages');
  }

  /**
   * Gives the first thing in the way, or null when there is none; the order here decides which
   * message is seen first.
   */
  private obstacle(): string | null {
    if (REQUIRED_DOCUMENTS.some((type) => !this.files()[type]))
      return "Acte de naissance, pièce d'identité et certificat de scolarité sont requis.";
    // A paper that wasn't chosen counts as size 0, so it is never called too large.
    const tooLarge = ADMISSION_DOCUMENTS.filter(
      ({ type }) => (this.files()[type]?.size ?? 0) > LARGEST_PAPER,
    );
    if (tooLarge.length)
      return `Fichier de plus de 2 Mo : ${tooLarge.map(({ label }) => label.replace(' *', '')).join(', ')}.`;
    // The passwords may stand on another step than the last, so their step is opened before the
    // message is returned.
    if (this.passwordsMismatch()) {
      this.leadTo((name) => SECRETS.includes(name));
      return PASSWORDS_DIFFER;
    }
    if (this.classYearMismatch())
      return 'La classe demandée et l’année scolaire doivent être renseignées ensemble.';
    return null;
  }

  /**
   * Marks the fields touched before judging them, because an untouched field may not show its
   * error yet.
   */
  private checkStep(): boolean {
    const controls = this.step().fields.map(({ name }) => this.form.controls[name]);
    controls.forEach((control) => control.markAsTouched());
    if (controls.every((control) => control.valid)) return true;
    this.statusMessage.set('Veuillez corriger les champs en rouge.');
    this.focus(WRONG);
    return false;
  }

  private goTo(step: number): void {
    // The number is bounded before the message is built, so the text names the step really shown,
    // even when `previous` asks for one below the first.
    this.currentStep.set(boundStep(step));
    this.explain(`Étape ${this.currentStep()} sur ${LAST_STEP}`);
  }
}
