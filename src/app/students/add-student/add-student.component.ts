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
import { ReactiveFormsModule } from '@angular/forms';
import { ActivatedRoute, Router } from '@angular/router';
import {
  filter,
  fromEvent,
  map,
  Observable,
  of,
  skip,
  Subject,
  switchMap,
  takeUntil,
  timer,
} from 'rxjs';
import { AuthService } from '../../core/auth.service';
import { localStore } from '../../core/local-store';
import { NetworkService } from '../../core/offline/network.service';
import { routes } from '../../core/route-names';
import { AmountComponent } from '../../ui/amount.component';
import { toIsoDay } from '../../ui/dates';
import { NoticeComponent } from '../../ui/notice.component';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { recordId } from '../../ui/record-id';
import { RegistrationDraft, RegistrationPayload } from '../registration-draft.model';
import { profileName, StudentDocumentFiles, StudentDocumentType } from '../student.model';
import { StudentsFacadeService } from '../students-facade.service';
import {
  ADMISSION_COPY,
  AdmissionCopy,
  forgetAdmitted,
  keepPutAside,
  parseCopy,
  readPutAside,
  takeUpCopy,
  Unanswered,
} from './admission-copy';
import { ADMISSION_DOCUMENTS, ADMISSION_STEPS, AdmissionField } from './admission-fields';
import { AdmissionForm, AdmissionValue, SECRETS } from './admission-form';
import { RequestedClassComponent } from './requested-class.component';

/** Where the server's draft of this child stands. */
type DraftState =
  /** There is none yet. */
  | { readonly is: 'none' }
  /** The address names it; the form is still to be filled from it. */
  | { readonly is: 'named'; readonly id: number }
  /** It belongs to these values, and is still to be found again. */
  | { readonly is: 'known'; readonly id: number }
  | { readonly is: 'sought'; readonly id: number | null }
  | { readonly is: 'held'; readonly draft: RegistrationDraft }
  /** The pupil is admitted. */
  | { readonly is: 'used' };

const LAST_STEP = ADMISSION_STEPS.length;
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
  imports: [
    AmountComponent,
    NoticeComponent,
    PageHeaderComponent,
    ReactiveFormsModule,
    RequestedClassComponent,
  ],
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
  protected readonly largestPaper = 2 * 1024 * 1024;
  protected readonly today = toIsoDay(new Date());

  private readonly state = signal<DraftState>({ is: 'none' });
  protected readonly draft = computed(() => {
    const state = this.state();
    return state.is === 'held' ? state.draft : null;
  });
  protected readonly currentStep = signal(1);
  protected readonly saving = signal(false);
  protected readonly finalizing = signal(false);
  protected readonly statusMessage = signal<string | null>(null);
  protected readonly successMessage = signal<string | null>(null);
  protected readonly files = signal<StudentDocumentFiles>({});
  protected readonly errorMessage = this.facade.error;

  protected readonly step = computed(() => ADMISSION_STEPS[this.currentStep() - 1]);
  protected readonly progress = computed(() => Math.round((this.currentStep() / LAST_STEP) * 100));

  protected readonly form = new AdmissionForm();
  private readonly values = toSignal(this.form.valueChanges, { initialValue: this.form.value });
  protected readonly childName = computed(() => profileName(this.values()));
  protected readonly classYearMismatch = computed(
    () =>
      !Number(this.values()['requested_vadovo_class_id']) !==
      !Number(this.values()['requested_vadovo_year_id']),
  );
  protected readonly passwordsMismatch = computed(() => {
    const [password, confirmation] = SECRETS.map((name) => this.values()[name]);
    return !!password && !!confirmation && password !== confirmation;
  });

  /** The admissions put aside for this one. Their papers last as long as the page. */
  protected readonly others = signal(readPutAside(this.owner));
  private readonly papers = new WeakMap<AdmissionCopy, StudentDocumentFiles>();
  protected readonly nameOf = ({ form }: AdmissionCopy) => profileName(form) || 'Sans nom';
  /** What was sent without an answer: that pupil may be admitted already. */
  private unanswered: Unanswered | null = null;
  private readonly otherChild = new Subject<void>();

  constructor() {
    this.form.valueChanges.pipe(takeUntilDestroyed()).subscribe(() => this.keepCopy());
    this.begin(
      takeUpCopy(this.owner),
      recordId(inject(ActivatedRoute).snapshot.paramMap.get('draftId')),
    );
    toObservable(this.network.isOnline)
      .pipe(skip(1), filter(Boolean), takeUntilDestroyed())
      .subscribe(() => this.takeUpDraft());
    fromEvent<StorageEvent>(window, 'storage')
      .pipe(takeUntilDestroyed())
      .subscribe((change) => this.followOtherWindow(change));
  }

  protected isWrong({ name }: AdmissionField): boolean {
    const control = this.form.controls[name];
    return control.touched && control.invalid;
  }

  protected isToCome({ name }: AdmissionField): boolean {
    return this.form.controls[name].hasError('toCome');
  }

  protected refusalOf({ name }: AdmissionField): string | undefined {
    return EXPLAINED.includes(name) ? this.facade.fieldErrors()[name]?.[0] : undefined;
  }

  protected valueOf(name: string): AdmissionValue {
    return this.values()[name] ?? null;
  }

  protected amountOf(name: string): number | null {
    const value = this.valueOf(name);
    return value === null || value === '' ? null : Number(value);
  }

  protected setValue(name: string, value: AdmissionValue): void {
    this.setValues({ [name]: value });
  }

  /** For the fields that are no plain inputs. */
  protected setValues(values: Readonly<Record<string, AdmissionValue>>): void {
    this.form.markAsDirty();
    this.form.patchValue(values);
  }

  protected choose(type: StudentDocumentType, file: File | undefined): void {
    this.files.update((files) => ({ ...files, [type]: file ?? null }));
  }

  /** Puts this admission aside for another child: a new one, or one that was put aside before. */
  protected turnTo(other: AdmissionCopy | null): void {
    const others = this.others().filter((copy) => copy !== other);
    if (this.form.dirty && this.state().is !== 'used') {
      const left = this.copy();
      this.papers.set(left, this.files());
      others.push(left);
    }
    this.keepOthers(others);
    localStore.remove(ADMISSION_COPY);
    this.begin(other, null);
    this.focus('#last_name');
  }

  protected previous(): void {
    this.goTo(this.currentStep() - 1);
  }

  protected next(): void {
    if (!this.checkStep()) return;
    if (this.unanswered && !isSame(this.unanswered.form, this.form.payload())) this.partFromSent();
    const draft = this.draft();
    const next = this.currentStep() + 1;
    if (!draft || this.network.isOffline()) {
      this.goTo(next);
      if (this.network.isOnline()) this.takeUpDraft();
      return;
    }
    this.saving.set(true);
    this.facade.updateDraft(draft.id, this.form.payload(), next).subscribe((updated) => {
      this.saving.set(false);
      if (!updated) return this.focus('.messages');
      this.state.set({ is: 'held', draft: updated });
      // Unless the user has gone back meanwhile.
      if (this.currentStep() === next - 1) this.goTo(next);
    });
  }

  protected finalize(): void {
    if (this.currentStep() < LAST_STEP || this.finalizing() || this.state().is === 'used') return;
    if (!this.checkStep()) return;
    const obstacle = this.obstacle();
    if (obstacle) return this.explain(obstacle);
    const sent: Unanswered = { form: this.form.payload(), papers: namesOf(this.files()) };
    if (this.unanswered && !isSame(this.unanswered, sent)) this.partFromSent();

    const draft = this.draft();
    if (draft) return this.admit(draft.id, sent);
    this.takeUpDraft((found) =>
      found ? this.admit(found.id, sent) : this.explain('Aucun brouillon actif.'),
    );
  }

  private admit(draftId: number, sent: Unanswered): void {
    this.finalizing.set(true);
    this.statusMessage.set(null);
    // Before the answer: the page may be left or closed while it is on its way.
    if (this.network.isOnline()) this.unanswered = sent;
    this.keepCopy();
    const admitted = this.copy();
    this.facade
      .finalizeDraft(draftId, this.form.getRawValue(), this.files())
      .subscribe((student) => {
        this.finalizing.set(false);
        if (student) {
          forgetAdmitted(admitted);
          this.others.set(readPutAside(this.owner));
          this.welcome(student);
        } else this.explainRefusal();
      });
  }

  private welcome({ id, name }: { id: number; name: string }): void {
    this.state.set({ is: 'used' });
    this.successMessage.set(`Étudiant ${name} créé avec succès.`);
    this.focus('.messages');
    timer(1200)
      .pipe(takeUntil(this.otherChild), takeUntilDestroyed(this.destroyRef))
      .subscribe(() => void this.router.navigate([routes.studentDetails, id]));
  }

  private explainRefusal(): void {
    const status = this.facade.failure() ?? 0;
    if (status > 0 && status < 500) {
      this.unanswered = null;
      // Another child was admitted with this draft, in another window perhaps.
      if (status === 409) this.state.set({ is: 'none' });
    }
    this.keepCopy();
    this.explain(this.unanswered ? this.doubt() : null);
  }

  private doubt(): string {
    return `Aucune réponse du serveur : ${this.childName()} est peut-être déjà inscrit(e). Renvoyez sans rien changer pour le savoir.`;
  }

  private explain(text: string | null): void {
    this.statusMessage.set(text);
    this.focus('.messages');
  }

  private obstacle(): string | null {
    if (REQUIRED_DOCUMENTS.some((type) => !this.files()[type]))
      return "Acte de naissance, pièce d'identité et certificat de scolarité sont requis.";
    const tooLarge = ADMISSION_DOCUMENTS.filter(
      ({ type }) => (this.files()[type]?.size ?? 0) > this.largestPaper,
    );
    if (tooLarge.length)
      return `Fichier de plus de 2 Mo : ${tooLarge.map(({ label }) => label.replace(' *', '')).join(', ')}.`;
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
    this.focus('input.is-invalid, select.is-invalid, .is-invalid input');
    return false;
  }

  private goTo(step: number): void {
    this.currentStep.set(boundStep(step));
    this.explain(`Étape ${this.currentStep()} sur ${LAST_STEP}`);
  }

  private begin(copy: AdmissionCopy | null, namedId: number | null): void {
    this.otherChild.next();
    this.facade.resetErrors();
    this.successMessage.set(null);
    this.statusMessage.set(null);
    this.form.empty();
    this.currentStep.set(1);
    this.files.set((copy && this.papers.get(copy)) ?? {});
    this.unanswered = copy?.unanswered ?? null;
    const id = copy?.draftId ?? namedId;
    this.state.set(id ? { is: copy ? 'known' : 'named', id } : { is: 'none' });
    if (copy) {
      this.fill(copy.currentStep, copy.form);
      this.statusMessage.set(this.unanswered ? this.doubt() : 'Brouillon local restauré.');
    }
    this.takeUpDraft();
  }

  /** Finds the draft of this child, else creates one. Without a network it waits for its return. */
  private takeUpDraft(done?: (draft: RegistrationDraft | null) => void): void {
    let from = this.state();
    if (from.is === 'held' || from.is === 'used') return;
    if (from.is === 'sought') return done?.(null);
    // What was typed before the named draft could be read never goes into it.
    if (from.is === 'named' && this.form.dirty) from = { is: 'none' };
    this.state.set({ is: 'sought', id: from.is === 'known' ? from.id : null });
    this.seekDraft(from)
      .pipe(takeUntil(this.otherChild), takeUntilDestroyed(this.destroyRef))
      .subscribe((state) => {
        this.state.set(state);
        this.keepCopy();
        done?.(this.draft());
      });
  }

  private seekDraft(from: DraftState): Observable<DraftState> {
    const hasValues = this.form.dirty;
    const tell = (text: string | null) => hasValues || this.statusMessage.set(text);
    const create = (): Observable<DraftState> => {
      if (this.network.isOffline()) {
        if (hasValues) this.facade.resetErrors();
        tell(null);
        return of(from);
      }
      tell('Création du brouillon...');
      return this.facade.createDraft(hasValues ? this.form.payload() : {}).pipe(
        map((draft) => {
          tell(draft && 'Brouillon créé.');
          return draft ? { is: 'held', draft } : from;
        }),
      );
    };
    if (from.is !== 'named' && from.is !== 'known') return create();

    tell('Chargement du brouillon...');
    return this.facade.getDraft(from.id).pipe(
      switchMap((draft) => {
        const failure = this.facade.failure() ?? 0;
        const isGone = failure >= 400 && failure < 500;
        if (!draft && from.is === 'known' && !isGone) {
          if (this.network.isOffline()) this.facade.resetErrors();
          return of<DraftState>(from);
        }
        if (!draft) return create();
        if (from.is === 'named') this.fill(draft.step, draft.payload ?? {});
        tell('Brouillon chargé.');
        return of<DraftState>({ is: 'held', draft });
      }),
    );
  }

  /** Changed since: this is another child, who needs a draft of their own. The one that was sent waits aside. */
  private partFromSent(): void {
    const { unanswered } = this;
    if (!unanswered) return;
    const sent = { ...this.copy(), currentStep: LAST_STEP, form: unanswered.form };
    this.keepOthers([...this.others(), sent]);
    this.unanswered = null;
    this.state.set({ is: 'none' });
  }

  private fill(step: number | null | undefined, values: RegistrationPayload): void {
    this.currentStep.set(boundStep(step));
    this.form.fill(values);
  }

  private copy(): AdmissionCopy {
    const state = this.state();
    const isOwn = state.is === 'known' || state.is === 'sought';
    const draftId = this.draft()?.id ?? (isOwn ? state.id : null);
    const { owner, unanswered } = this;
    return {
      currentStep: this.currentStep(),
      form: this.form.payload(),
      draftId,
      owner,
      unanswered,
    };
  }

  private keepCopy(): void {
    if (this.form.dirty && this.state().is !== 'used')
      localStore.write(ADMISSION_COPY, JSON.stringify(this.copy()));
  }

  private keepOthers(others: readonly AdmissionCopy[]): void {
    this.others.set([...others]);
    keepPutAside(this.owner, others);
  }

  /** What another window finishes is not offered here any more. */
  private followOtherWindow({ key, newValue, oldValue }: StorageEvent): void {
    const known = this.others();
    const others = readPutAside(this.owner);
    this.others.set(others.map((copy) => known.find((one) => isSame(one, copy)) ?? copy));
    const finished = key === ADMISSION_COPY && !newValue ? parseCopy(oldValue) : null;
    if (!finished?.draftId || finished.draftId !== this.draft()?.id || this.finalizing()) return;
    if (others.some(({ draftId }) => draftId === finished.draftId)) return;
    const text = `${this.childName()} a été inscrit(e) dans une autre fenêtre.`;
    this.begin(null, null);
    this.explain(text);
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
const isSame = (a: unknown, b: unknown) => JSON.stringify(a) === JSON.stringify(b);
const namesOf = (files: StudentDocumentFiles) =>
  Object.entries(files)
    .flatMap(([type, file]) => (file ? `${type} ${file.name} ${file.size}` : []))
    .sort()
    .join(', ');
