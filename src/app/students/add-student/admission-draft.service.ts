import { HttpContext } from '@angular/common/http';
import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import {
  EMPTY,
  filter,
  fromEvent,
  map,
  Observable,
  of,
  skip,
  Subject,
  switchMap,
  takeUntil,
  tap,
} from 'rxjs';
import { AuthService } from '../../core/auth.service';
import { localStore } from '../../core/local-store';
import { NetworkService } from '../../core/offline/network.service';
import { WriteRecord } from '../../core/offline/write-record';
import { childKey } from '../../school-data/known-pupil.component';
import { RegistrationDraft, RegistrationPayload } from '../registration-draft.model';
import { profileName, Student, StudentDocumentFiles } from '../student.model';
import { StudentsFacadeService } from '../students-facade.service';
import {
  ADMISSION_COPY,
  AdmissionCopy,
  forgetAdmitted,
  keepPutAside,
  parseCopy,
  readPutAside,
  takeUpCopy,
} from './admission-copy';
import { ADMISSION_STEPS } from './admission-fields';
import { AdmissionForm } from './admission-form';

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

export const LAST_STEP = ADMISSION_STEPS.length;

/**
 * An admission as long as it is unfinished: its values and papers, its draft on the server and its copy
 * on the device, and those that were put aside for it. The wizard provides it for itself.
 */
@Injectable()
export class AdmissionDraftService {
  private readonly facade = inject(StudentsFacadeService);
  private readonly network = inject(NetworkService);
  private readonly record = inject(WriteRecord);
  private readonly destroyRef = inject(DestroyRef);
  private readonly auth = inject(AuthService);
  private openedBy = this.auth.owner() ?? '';

  readonly form = new AdmissionForm();
  readonly files = signal<StudentDocumentFiles>({});
  readonly currentStep = signal(1);
  /** What has become of the draft, and whatever else there is to say. */
  readonly message = signal<string | null>(null);

  private readonly state = signal<DraftState>({ is: 'none' });
  readonly draft = computed(() => {
    const state = this.state();
    return state.is === 'held' ? state.draft : null;
  });
  readonly isUsed = computed(() => this.state().is === 'used');
  readonly finalizing = signal(false);

  /** The admissions put aside for this one. Their papers last as long as the page. */
  readonly others = signal(readPutAside(this.owner));
  private readonly papers = new WeakMap<AdmissionCopy, StudentDocumentFiles>();
  /** What was sent without an answer: that pupil may be admitted already. */
  private unanswered: AdmissionCopy['unanswered'] = null;
  private isNamesake = false;
  /** The wizard turns to another child. */
  readonly otherChild = new Subject<void>();

  constructor() {
    this.form.valueChanges.pipe(takeUntilDestroyed()).subscribe(() => this.keepCopy());
    toObservable(this.network.isOnline)
      .pipe(skip(1), filter(Boolean), takeUntilDestroyed())
      .subscribe(() => this.takeUp());
    fromEvent<StorageEvent>(window, 'storage')
      .pipe(takeUntilDestroyed())
      .subscribe((change) => this.followOtherWindow(change));
  }

  /** Whoever has opened it. Their profile may become known meanwhile. */
  private get owner(): string {
    const now = this.auth.owner();
    if (this.openedBy.endsWith('/') && now?.startsWith(this.openedBy)) this.openedBy = now;
    return this.openedBy;
  }

  /** Goes on with what this device remembers, else with the draft that the address names. */
  open(namedId: number | null): void {
    this.begin(takeUpCopy(this.owner), namedId);
  }

  /** Puts this admission aside for another child: a new one, or one that was put aside before. */
  turnTo(other: AdmissionCopy | null): void {
    const others = this.others().filter((copy) => copy !== other);
    if (this.form.dirty && !this.isUsed()) {
      const left = this.copy();
      this.papers.set(left, this.files());
      others.push(left);
    }
    this.keepOthers(others);
    localStore.remove(ADMISSION_COPY);
    this.begin(other, null);
  }

  /** Finds the draft of this child, else creates one. Without a network it waits for its return. */
  takeUp(done?: (draft: RegistrationDraft | null) => void): void {
    let from = this.state();
    if (from.is === 'held' || from.is === 'used') return;
    if (from.is === 'sought') return done?.(null);
    // What was typed before the named draft could be read never goes into it.
    if (from.is === 'named' && this.form.dirty) from = { is: 'none' };
    this.state.set({ is: 'sought', id: from.is === 'known' ? from.id : null });
    this.seek(from)
      .pipe(takeUntil(this.otherChild), takeUntilDestroyed(this.destroyRef))
      .subscribe((state) => {
        this.state.set(state);
        this.keepCopy();
        done?.(this.draft());
      });
  }

  /** Tells whether the server has the values now. */
  save({ id }: RegistrationDraft, step: number): Observable<boolean> {
    return this.facade.updateDraft(id, this.form.payload(), step).pipe(
      map((draft) => {
        if (draft) this.state.set({ is: 'held', draft });
        return !!draft;
      }),
    );
  }

  /** Before a step forward. A child typed over one who was sent needs a draft of their own. */
  partFromSent(): void {
    const { unanswered } = this;
    if (!unanswered || childKey(unanswered.form) === childKey(this.form.value)) return;
    // The one that was sent waits aside.
    const left = { ...this.copy(), currentStep: LAST_STEP, form: unanswered.form };
    this.keepOthers([...this.others(), left]);
    this.unanswered = null;
    this.state.set({ is: 'none' });
  }

  /** Gives the pupil, or nothing when there is none: then `doubt` knows whether there may be one. */
  admit(
    { id }: RegistrationDraft,
    isNamesake: boolean,
    context: HttpContext,
  ): Observable<Student | null> {
    this.finalizing.set(true);
    this.message.set(null);
    // Before the answer: the page may be left or closed while it is on its way.
    const before = this.unanswered;
    this.unanswered = { form: this.form.payload() };
    this.isNamesake ||= isNamesake;
    this.keepCopy();
    const admitted = this.copy();
    const values = { ...this.form.getRawValue(), ...(isNamesake && { is_namesake: true }) };
    return this.facade.finalizeDraft(id, values, this.files(), context).pipe(
      tap((student) => {
        this.finalizing.set(false);
        if (!student) return this.noteRefusal(before);
        forgetAdmitted(admitted);
        this.others.set(readPutAside(this.owner));
        this.state.set({ is: 'used' });
      }),
    );
  }

  /** Sent with this draft, the child can't be admitted twice. */
  isSent(): boolean {
    return !!this.unanswered;
  }

  doubt(): string | null {
    return this.unanswered
      ? `Aucune réponse du serveur : ${profileName(this.form.value)} est peut-être déjà inscrit(e). Renvoyez sans rien changer pour le savoir.`
      : null;
  }

  private noteRefusal(before: AdmissionCopy['unanswered']): void {
    const status = this.facade.failure() ?? 0;
    if (this.facade.isUnsent()) this.unanswered = before;
    if (status > 0 && status < 500) {
      this.unanswered = null;
      // Another child was admitted with this draft, in another window perhaps.
      if (status === 409) this.state.set({ is: 'none' });
    }
    this.keepCopy();
  }

  /** `news` stands until somebody goes on. */
  private begin(
    copy: AdmissionCopy | null,
    namedId: number | null,
    news: string | null = null,
  ): void {
    this.otherChild.next();
    this.facade.resetErrors();
    this.message.set(news);
    this.form.empty();
    this.currentStep.set(1);
    this.files.set((copy && this.papers.get(copy)) ?? {});
    this.unanswered = copy?.unanswered ?? null;
    this.isNamesake = copy?.isNamesake ?? false;
    const id = copy?.draftId ?? namedId;
    this.state.set(id ? { is: copy ? 'known' : 'named', id } : { is: 'none' });
    if (copy) {
      this.fill(copy.currentStep, copy.form);
      this.message.set(this.doubt() ?? 'Brouillon local restauré.');
    }
    this.takeUp();
  }

  private seek(from: DraftState): Observable<DraftState> {
    const hasValues = this.form.dirty;
    const isSaid = hasValues || !!this.message();
    const tell = (text: string | null) => isSaid || this.message.set(text);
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
        if (draft.pupil && from.is === 'known' && !this.isNamesake) return this.leave(draft.pupil);
        if (from.is === 'named') this.fill(draft.step, draft.payload ?? {});
        tell('Brouillon chargé.');
        return of<DraftState>({ is: 'held', draft });
      }),
    );
  }

  /** The child has been enrolled elsewhere meanwhile. */
  private leave({ name }: { name: string }): Observable<never> {
    this.record.forgetAbout(childKey(this.form.value));
    localStore.remove(ADMISSION_COPY);
    this.begin(null, null, `${name} est déjà inscrit(e).`);
    return EMPTY;
  }

  private fill(step: number | null | undefined, values: RegistrationPayload): void {
    this.currentStep.set(boundStep(step));
    this.form.fill(values);
  }

  private copy(): AdmissionCopy {
    const state = this.state();
    const isOwn = state.is === 'known' || state.is === 'sought';
    const draftId = this.draft()?.id ?? (isOwn ? state.id : null);
    const { owner, unanswered, isNamesake } = this;
    return {
      currentStep: this.currentStep(),
      form: this.form.payload(),
      draftId,
      owner,
      unanswered,
      isNamesake,
    };
  }

  private keepCopy(): void {
    if (this.form.dirty && !this.isUsed())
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
    const text = `${profileName(this.form.value)} a été inscrit(e) dans une autre fenêtre.`;
    this.begin(null, null, text);
  }
}

export const boundStep = (step: number | null | undefined) =>
  Math.min(Math.max(step || 1, 1), LAST_STEP);
const isSame = (a: unknown, b: unknown) => JSON.stringify(a) === JSON.stringify(b);
