/*
 * Loads one pupil, fills a form from the record and sends the corrections. `FIELDS` drives it all:
 * the controls, their rules and the stored values are derived from that table, so a new field
 * needs an entry there and a member in `StudentChanges`. Two effects write into the form, one from
 * the names typed and one from each new read. The write service holds the outcome, which decides
 * whether another save is accepted and what the message line shows.
 */
import { Component, computed, DestroyRef, effect, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import {
  FormControl,
  FormGroup,
  ReactiveFormsModule,
  ValidatorFn,
  Validators,
} from '@angular/forms';
import { ActivatedRoute, Router } from '@angular/router';
import { map, timer } from 'rxjs';
import { correctionOf } from '../../core/correction';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { toIsoDay } from '../../ui/dates';
import { Notice } from '../../ui/notice.component';
import { PAGE } from '../../ui/page';
import { recordId } from '../../ui/record-id';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { profileName, Student, StudentChanges } from '../student.model';
import { errorOf } from '../error-of';
import { StudentsFacadeService } from '../students-facade.service';

interface EditField {
  readonly label: string;
  readonly type: 'text' | 'email' | 'tel' | 'date';
  readonly rules?: readonly ValidatorFn[];
  /**
   * Picks the field's present value out of the record; null and undefined become '' in `storedIn`.
   */
  readonly stored: (student: Student) => string | null | undefined;
}

/** Controls, their values and what is sent all come from here: each save writes every field. */
const FIELDS: Readonly<Record<keyof StudentChanges, EditField>> = {
  name: {
    label: 'accountName',
    type: 'text',
    rules: [Validators.required],
    stored: ({ name }) => name,
  },
  email: {
    label: 'email',
    type: 'email',
    rules: [Validators.required, Validators.email],
    stored: ({ email }) => email,
  },
  first_name: {
    label: 'firstName',
    type: 'text',
    stored: ({ student_profile }) => student_profile?.first_name,
  },
  last_name: {
    label: 'lastName',
    type: 'text',
    stored: ({ student_profile }) => student_profile?.last_name,
  },
  student_phone: {
    label: 'studentPhone',
    type: 'tel',
    stored: ({ student_profile }) => student_profile?.student_phone,
  },
  registration_date: {
    label: 'registrationDate',
    type: 'date',
    // A date input takes only the form yyyy-mm-dd and stays blank for other text.
    stored: ({ student_profile }) => toIsoDay(student_profile?.registration_date),
  },
};
/**
 * `Object.keys` gives plain strings, hence the cast. The order of the entries in `FIELDS` is also
 * the order of `fields`.
 */
const NAMES = Object.keys(FIELDS) as (keyof StudentChanges)[];

/**
 * Builds an object with one entry per field, such as `{ name: …, email: … }`. `Object.fromEntries`
 * loses the key names in its type, so the cast brings them back.
 */
const forEachField = <T>(valueOf: (field: EditField) => T) =>
  Object.fromEntries(NAMES.map((name) => [name, valueOf(FIELDS[name])])) as Record<
    keyof StudentChanges,
    T
  >;

/**
 * Without a pupil each field is '', the same as for a pupil whose profile is missing a value.
 * Controls are non-nullable, so no null may reach them.
 */
const storedIn = (student?: Student) =>
  forEachField(({ stored }) => (student && stored(student)) ?? '');

/** Corrects the basic fields of one pupil. */
@Component({
  selector: 'app-edit-student',
  imports: [PAGE, ReactiveFormsModule],
  providers: [ScreenWriteService],
  templateUrl: './edit-student.component.html',
})
export default class EditStudentComponent {
  private readonly facade = inject(StudentsFacadeService);
  protected readonly write = inject(ScreenWriteService);
  private readonly router = inject(Router);
  private readonly destroyRef = inject(DestroyRef);
  private readonly route = inject(ActivatedRoute);
  private readonly path = toSignal(this.route.paramMap, { requireSync: true });
  private readonly query = toSignal(this.route.queryParamMap, { requireSync: true });

  protected readonly routes = routes;
  protected readonly errorOf = errorOf;
  protected readonly trail = [
    { key: 'peoples.breadcrumb.dashboard', link: routes.adminDashboard },
    { key: 'peoples.studentsList.title', link: routes.studentsList },
    { key: 'peoples.editStudent.breadcrumb' },
  ];
  protected readonly fields = NAMES.map((name) => ({ name, ...FIELDS[name] }));
  /**
   * Controls start empty and are filled by the second effect below. The rules are copied because
   * `validators` asks for a mutable array.
   */
  protected readonly form = new FormGroup(
    forEachField(
      ({ rules = [] }) => new FormControl('', { nonNullable: true, validators: [...rules] }),
    ),
  );

  /** As soon as the file has a name, the account bears it. */
  protected readonly fileName = toSignal(this.form.valueChanges.pipe(map(profileName)));

  /**
   * An id in the path wins over one in the query, so both `/…/12` and `?id=12` can lead here.
   */
  private readonly studentId = computed(
    () => recordId(this.path().get('id') ?? this.query().get('id')) ?? undefined,
  );
  protected readonly read = latestRead(() => this.facade.readStudent(this.studentId() as number), {
    about: this.studentId,
  });

  /** Saved, or kept for later: nothing new to send until something is typed. */
  protected readonly settled = computed(() => {
    // A refused write does not count as settled, so the same values can be sent again.
    const outcome = this.write.outcome();
    return !!outcome && outcome.state !== 'refused';
  });
  protected readonly line = computed<Notice | null>(() => {
    if (!this.studentId())
      return {
        kind: 'danger',
        text: "Aucun identifiant d'eleve fourni (utiliser /edit-student?id=ID).",
      };
    // A value read earlier is enough to keep the form usable: the line reports a failed load only
    // when there is neither a value nor a read under way.
    if (!this.read.value() && !this.read.isAwaited())
      return {
        kind: 'danger',
        unread: true,
        text: this.facade.error() ?? '',
        key: 'peoples.editStudent.errors.notFound',
      };
    return this.write.outcome();
  });

  constructor() {
    // An empty result leaves the account name alone. `setValue` makes `valueChanges` emit again,
    // but the signal notifies only when the resulting text differs, so this does not go round in
    // circles. It also leaves the control pristine, since only input by the user makes it dirty.
    effect(() => {
      const name = this.fileName();
      if (name) this.form.controls.name.setValue(name);
    });
    effect(() => {
      const student = this.read.value();
      // With no pupil to show, the state of the previous write is started afresh.
      if (!student) this.write.begin();
      const values = storedIn(student);
      // Read anew, it takes nothing away that somebody has typed.
      const isTyped = !!student && this.form.dirty;
      // `reset` sets the values and also marks the controls pristine and untouched. With no pupil
      // it empties the form, even one with typed text. `dirty` is no signal, so typing alone does
      // not rerun this effect.
      if (!isTyped) return this.form.reset(values);
      // If the phone was typed and a new read brings another e-mail, the e-mail is replaced and
      // the phone stays.
      for (const name of NAMES)
        if (this.form.controls[name].pristine) this.form.controls[name].setValue(values[name]);
    });
  }

  protected save(): void {
    const student = this.read.value();
    // Stops a save before the pupil is there, and a repeated one after a write that was not
    // refused.
    if (!student || this.settled()) return;
    // Texts from `errorOf` wait for a visit, so all controls are marked as touched to bring out
    // errors in fields nobody entered.
    if (this.form.invalid) {
      this.form.markAllAsTouched();
      return this.write.refuse('Veuillez corriger les champs en rouge.');
    }
    // Passes the form's values together with those of the latest read, not those the form was
    // first filled with.
    const request = this.facade.updateStudent(
      student.id,
      correctionOf(this.form.getRawValue(), storedIn(student), null),
    );
    const texts = {
      recorded: 'Eleve mis a jour avec succes.',
      // A function, so that the facade's error is looked up when the text is needed and not before
      // the request has run. `||` also replaces an empty text.
      refused: () => this.facade.error() || 'Mise a jour impossible.',
    };
    this.write.send(
      this.facade.heard(request),
      texts,
      (recorded) => recorded && this.openDetails(student.id),
    );
  }

  private openDetails(id: number): void {
    // Leaves the success message on view for 700 ms. Whoever leaves the page before then destroys
    // the component, which cancels the timer; without that they would be pulled to the details
    // from wherever they had gone.
    timer(700)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => void this.router.navigate([routes.studentDetails, id]));
  }
}
