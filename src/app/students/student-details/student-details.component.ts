/*
 * Follows the pupil id in the address and gathers what the file page shows. The id drives two
 * reads, the pupil and the parent accounts, and one computed notice decides what stands in place
 * of the file when there is none. The remaining methods turn a profile into keyed rows, so that
 * the template only has to loop and translate.
 */
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { formatAppDate } from '../../ui/dates';
import { Notice } from '../../ui/notice.component';
import { PAGE } from '../../ui/page';
import { SignpostComponent } from '../../ui/signpost.component';
import { ParentsApiService } from '../parents-api.service';
import { recordId } from '../../ui/record-id';
import { PhotoComponent } from '../../ui/photo.component';
import { resolveStudentDisplayName, studentPicture, StudentProfile } from '../student.model';
import { StudentsFacadeService } from '../students-facade.service';
import { StudentDocumentsComponent } from './student-documents.component';
import { StudentParentsComponent } from './student-parents.component';

/** One pupil's file: identity, family, linked parents and documents. */
@Component({
  selector: 'app-student-details',
  imports: [
    PAGE,
    PhotoComponent,
    SignpostComponent,
    StudentDocumentsComponent,
    StudentParentsComponent,
  ],
  templateUrl: './student-details.component.html',
})
export default class StudentDetailsComponent {
  private readonly facade = inject(StudentsFacadeService);
  private readonly parentsApi = inject(ParentsApiService);
  /**
   * `requireSync` holds because the route's `paramMap` emits as soon as it is subscribed to; the
   * signal therefore has a value from the start and needs no undefined case. It stays live, so
   * moving from one pupil to another inside the same component changes the id.
   */
  private readonly address = toSignal(inject(ActivatedRoute).paramMap, { requireSync: true });

  protected readonly routes = routes;
  protected readonly trail = [
    { key: 'peoples.breadcrumb.dashboard', link: routes.adminDashboard },
    { key: 'peoples.studentsList.title', link: routes.studentsList },
    { key: 'peoples.students.breadcrumb.detail' },
  ];
  protected readonly nameOf = resolveStudentDisplayName;
  protected readonly studentPicture = studentPicture;

  /** The menu leads here too. */
  protected readonly isNobodyChosen = computed(() => !this.address().get('id'));
  /**
   * Null from `recordId` becomes undefined, so a missing id has a single form for the reads and
   * the checks below.
   */
  private readonly studentId = computed(() => recordId(this.address().get('id')) ?? undefined);
  protected readonly read = latestRead(() => this.facade.readStudent(this.studentId() as number), {
    about: this.studentId,
  });
  /**
   * Asks for the accounts without naming the pupil, though the read is tied to the same id. These
   * are the accounts a link can be chosen from, not the ones already linked.
   */
  protected readonly parentAccounts = latestRead(() => this.parentsApi.list(), {
    about: this.studentId,
  });

  /** What stands in the file's place: a text, or the key of one. */
  protected readonly failure = computed<Notice | null>(() => {
    // Has to come first: with no id in the address `studentId` is undefined as well, and a visit
    // from the menu would be told that its id is invalid.
    if (this.isNobodyChosen()) return null;
    if (!this.studentId()) return { kind: 'danger', text: "Identifiant d'élève invalide." };
    // A pupil already read outranks an error, and a read still under way is no failure yet. Only a
    // finished read without a value gets past this line.
    if (this.read.value() || this.read.isAwaited()) return null;
    return {
      kind: 'danger',
      unread: true,
      text: this.facade.error() ?? '',
      key: 'peoples.studentDetails.errors.notFound',
    };
  });

  /**
   * Takes a missing profile too: the same five rows come back, so the layout does not change with
   * what is known.
   */
  protected identity(profile: StudentProfile | null | undefined) {
    return [
      { key: 'matricule', value: profile?.matricule },
      { key: 'gender', value: profile?.gender },
      { key: 'birth', value: formatAppDate(profile?.birth_date) },
      { key: 'enrollment', value: formatAppDate(profile?.registration_date) },
      { key: 'phone', value: profile?.student_phone },
    ];
  }

  protected family(profile: StudentProfile) {
    // The dash covers an empty name as well as a missing one. The kinship is appended to whatever
    // stands here: "Awa" with "tante" gives "Awa (tante)", and no name with "tante" gives "—
    // (tante)".
    const guardian = profile.guardian_name || '—';
    const kinship = profile.guardian_relationship;
    return [
      { key: 'father', name: profile.father_name || '—', phone: profile.father_phone },
      { key: 'mother', name: profile.mother_name || '—', phone: profile.mother_phone },
      {
        key: 'guardian',
        name: kinship ? `${guardian} (${kinship})` : guardian,
        phone: profile.guardian_phone,
      },
    ];
  }
}
