import {
  afterNextRender,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  Injector,
  signal,
} from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormRecord, ReactiveFormsModule } from '@angular/forms';
import { ActivatedRoute, Router } from '@angular/router';
import { filter, finalize, of, skip, switchMap, timer } from 'rxjs';
import { AuthService } from '../../core/auth.service';
import { localStore } from '../../core/local-store';
import { NetworkService } from '../../core/offline/network.service';
import { routes } from '../../core/route-names';
import { NoticeComponent } from '../../ui/notice.component';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { recordId } from '../../ui/record-id';
import { RegistrationDraft, RegistrationPayload } from '../registration-draft.model';
import { StudentDocumentFiles, StudentDocumentType } from '../student.model';
import { StudentsFacadeService } from '../students-facade.service';
import { ADMISSION_COPY, AdmissionCopy, takeUpCopy } from './admission-copy';
import { ADMISSION_DOCUMENTS, ADMISSION_STEPS, AdmissionField } from './admission-fields';

type Value = string | number | null;

const LAST_STEP = ADMISSION_STEPS.length;
const SECRETS = ['password', 'password_confirmation'];
const REQUIRED_DOCUMENTS: readonly StudentDocumentType[] = [
  'birth_certificate',
  'identity_document_photo',
  'vadovo_certificate',
];
/** The fields that say beside themselves what the server refused. */
const EXPLAINED = ['last_name', 'first_name', 'email', 'requested_vadovo_class_id'];

/**
 * Admits a pupil in three steps. The values are kept on the server at each step forward and on the
 * device at each change; passwords and files stay in the page.
 */
@Component({
  selector: 'app-add-student',
  imports: [NoticeComponent, PageHeaderComponent, ReactiveFormsModule],
  templateUrl: './add-student.component.html',
})
export class AddStudentComponent {
  private readonly facade = inject(StudentsFacadeService);
  private readonly network = inject(NetworkService);
  private readonly router = inject(Router);
  private readonly injector = inject(Injector);
  private readonly destroyRef = inject(DestroyRef);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef);
  private readonly owner = inject(AuthService).owner() ?? '';

  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'Étudiants', link: routes.studentsList },
    { text: 'Ajouter' },
  ];
  protected readonly stepCount = LAST_STEP;
  protected readonly documents = ADMISSION_DOCUMENTS;

  protected readonly draft = signal<RegistrationDraft | null>(null);
  protected readonly currentStep = signal(1);
  protected readonly saving = signal(false);
  protected readonly finalizing = signal(false);
  protected readonly statusMessage = signal<string | null>(null);
  protected readonly successMessage = signal<string | null>(null);
  protected readonly files = signal<StudentDocumentFiles>({});
  protected readonly errorMessage = this.facade.error;

  protected readonly step = computed(() => ADMISSION_STEPS[this.currentStep() - 1]);
  protected readonly progress = computed(() => Math.round((this.currentStep() / LAST_STEP) * 100));

  protected readonly form = new FormRecord<FormControl<Value>>(
    Object.fromEntries(
      ADMISSION_STEPS.flatMap(({ fields }) => fields).map(({ name, initial = '', rules = [] }) => [
        name,
        new FormControl<Value>(initial, [...rules]),
      ]),
    ),
  );
  private readonly values = toSignal(this.form.valueChanges, { initialValue: this.form.value });
  protected readonly classYearMismatch = computed(
    () =>
      !Number(this.values()['requested_vadovo_class_id']) !==
      !Number(this.values()['requested_vadovo_year_id']),
  );
  protected readonly passwordsMismatch = computed(() => {
    const [password, confirmation] = SECRETS.map((name) => this.values()[name]);
    return !!password && !!confirmation && password !== confirmation;
  });

  /** The draft that the values belong to, once one is known. */
  private draftId = recordId(inject(ActivatedRoute).snapshot.paramMap.get('draftId'));
  private isRestored = false;
  private isSeeking = false;

  constructor() {
    this.facade.resetErrors();
    this.form.patchValue({ registration_date: new Date().toISOString().slice(0, 10) });
    this.form.valueChanges.pipe(takeUntilDestroyed()).subscribe(() => this.keepCopy());

    const copy = takeUpCopy(this.owner);
    if (copy) {
      this.isRestored = true;
      this.draftId = copy.draftId ?? this.draftId;
      this.fill(copy.currentStep, copy.form);
      this.statusMessage.set('Brouillon local restauré.');
    }
    this.takeUpDraft();
    toObservable(this.network.isOnline)
      .pipe(skip(1), filter(Boolean), takeUntilDestroyed())
      .subscribe(() => this.takeUpDraft());
  }

  protected isWrong({ name }: AdmissionField): boolean {
    const control = this.form.controls[name];
    return control.touched && control.invalid;
  }

  protected refusalOf({ name }: AdmissionField): string | undefined {
    return EXPLAINED.includes(name) ? this.facade.fieldErrors()[name]?.[0] : undefined;
  }

  protected choose(type: StudentDocumentType, file: File | undefined): void {
    this.files.update((files) => ({ ...files, [type]: file ?? null }));
  }

  protected previous(): void {
    this.goTo(this.currentStep() - 1);
  }

  protected next(): void {
    if (!this.checkStep()) return;
    const draft = this.draft();
    const next = this.currentStep() + 1;
    if (!draft || this.network.isOffline()) {
      this.goTo(next);
      if (this.network.isOnline()) this.takeUpDraft();
      return;
    }
    this.saving.set(true);
    this.facade.updateDraft(draft.id, this.payload(), next).subscribe((updated) => {
      this.saving.set(false);
      if (!updated) return this.focus('.messages');
      this.draft.set(updated);
      // Unless the user has gone back meanwhile.
      if (this.currentStep() === next - 1) this.goTo(next);
    });
  }

  protected finalize(): void {
    if (this.currentStep() < LAST_STEP || this.finalizing() || this.successMessage()) return;
    if (!this.checkStep()) return;
    const obstacle = this.obstacle();
    const draft = this.draft();
    if (obstacle || !draft) {
      this.statusMessage.set(obstacle ?? 'Aucun brouillon actif.');
      this.focus('.messages');
      if (!obstacle && this.network.isOnline()) this.takeUpDraft();
      return;
    }
    this.finalizing.set(true);
    this.statusMessage.set(null);
    this.facade
      .finalizeDraft(draft.id, this.form.getRawValue(), this.files())
      .subscribe((student) => {
        this.finalizing.set(false);
        // The pupil is admitted even if the user has left before the answer.
        if (student) localStore.remove(ADMISSION_COPY);
        this.focus('.messages');
        if (!student) return;
        this.successMessage.set(`Étudiant ${student.name} créé avec succès.`);
        this.draft.set(null);
        timer(1200)
          .pipe(takeUntilDestroyed(this.destroyRef))
          .subscribe(() => void this.router.navigate([routes.studentDetails, student.id]));
      });
  }

  private obstacle(): string | null {
    if (REQUIRED_DOCUMENTS.some((type) => !this.files()[type]))
      return "Acte de naissance, pièce d'identité et certificat de scolarité sont requis.";
    if (this.passwordsMismatch()) return 'La confirmation du mot de passe ne correspond pas.';
    if (this.classYearMismatch())
      return 'La classe demandée et l’année scolaire doivent être renseignées ensemble.';
    return null;
  }

  private checkStep(): boolean {
    const controls = this.step().fields.map(({ name }) => this.form.controls[name]);
    controls.forEach((control) => control.markAsTouched());
    if (controls.every((control) => control.valid)) return true;
    this.statusMessage.set('Veuillez corriger les champs en rouge.');
    this.focus('.is-invalid');
    return false;
  }

  private goTo(step: number): void {
    this.currentStep.set(boundStep(step));
    this.statusMessage.set(`Étape ${this.currentStep()} sur ${LAST_STEP}`);
    this.focus('.messages');
  }

  /** Finds the draft of these values, else creates one. Without a network it waits for its return. */
  private takeUpDraft(): void {
    if (this.draft() || this.isSeeking || this.successMessage()) return;
    this.isSeeking = true;
    // Values that are already here stay, and never go into a draft that holds others.
    const hasValues = this.isRestored || this.form.dirty;
    if (this.form.dirty && !this.isRestored) this.draftId = null;
    const tell = (message: string | null) => hasValues || this.statusMessage.set(message);

    if (this.draftId) tell('Chargement du brouillon...');
    const found = this.draftId ? this.facade.getDraft(this.draftId) : of(null);
    found
      .pipe(
        switchMap((draft) => {
          if (draft) {
            if (!hasValues) this.fill(draft.step, draft.payload ?? {});
            tell('Brouillon chargé.');
            return of(draft);
          }
          if (this.network.isOffline()) {
            if (hasValues) this.facade.resetErrors();
            tell(null);
            return of(null);
          }
          tell('Création du brouillon...');
          return this.facade.createDraft(hasValues ? this.payload() : {});
        }),
        finalize(() => (this.isSeeking = false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe((draft) => {
        if (this.statusMessage() === 'Création du brouillon...')
          this.statusMessage.set(draft ? 'Brouillon créé.' : null);
        if (!draft) return;
        this.draft.set(draft);
        this.draftId = draft.id;
        if (hasValues || this.form.dirty) this.keepCopy();
      });
  }

  private fill(step: number | null | undefined, values: RegistrationPayload): void {
    this.currentStep.set(boundStep(step));
    // What was typed while a draft was on its way stays.
    const entries = Object.entries(values).filter(([name]) => !this.form.get(name)?.dirty);
    this.form.patchValue(Object.fromEntries(entries) as Record<string, Value>);
  }

  private payload(): RegistrationPayload {
    return Object.fromEntries(
      Object.entries(this.form.getRawValue()).filter(
        ([name, value]) => value !== null && value !== '' && !SECRETS.includes(name),
      ),
    );
  }

  private keepCopy(): void {
    if (this.successMessage()) return;
    const copy: AdmissionCopy = {
      currentStep: this.currentStep(),
      form: this.payload(),
      draftId: this.draftId,
      owner: this.owner,
    };
    localStore.write(ADMISSION_COPY, JSON.stringify(copy));
  }

  /** Brings what has changed into view, on a phone above all. */
  private focus(selector: string): void {
    if (this.destroyRef.destroyed) return;
    afterNextRender(() => this.host.nativeElement.querySelector<HTMLElement>(selector)?.focus(), {
      injector: this.injector,
    });
  }
}

const boundStep = (step: number | null | undefined) => Math.min(Math.max(step || 1, 1), LAST_STEP);
