import { HttpParams } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { defer, forkJoin, map, Observable, tap } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { AuthService } from '../core/auth.service';
import { clock, isMissingAt, OwnWrite } from '../core/offline/own-write';
import { OfflineStore } from '../core/offline/offline-store';
import { SyncManager } from '../core/offline/sync-manager';
import { WriteRecord } from '../core/offline/write-record';
import { WriteReply } from '../core/reply';
import { AcademicApiService } from '../school-data/academic-api.service';
import { Enrollment } from '../school-data/academic.model';
import { PedagogyApiService } from '../school-data/pedagogy-api.service';
import { Mark, MarkEntry, MarksSave } from '../school-data/pedagogy.model';
import { EnrolledPupil, isEnrollmentActive, isOf, Target, withSaved } from './marks.model';

/** Which marks: those of one subject of one class in one period. */
interface MarkSheetKey {
  readonly vadovo_class_id: number;
  readonly class_subject_id: number;
  readonly assessment_period_id: number;
}

interface MarkSheet {
  readonly pupils: readonly EnrolledPupil[];
  readonly marks: readonly Mark[];
  readonly askedAt: number;
}

interface LastSaved {
  readonly entry: MarkEntry;
  readonly state: OwnWrite['state'];
}
type OwnSave = OwnWrite & { body: MarksSave };

/** The marks of a class, and what became of those that were typed on this device. */
@Injectable({ providedIn: 'root' })
export class MarksService {
  private readonly academicApi = inject(AcademicApiService);
  private readonly pedagogyApi = inject(PedagogyApiService);
  private readonly owner = inject(AuthService).owner;
  private readonly store = inject(OfflineStore);
  private readonly sync = inject(SyncManager);
  private readonly record = inject(WriteRecord);
  /** Saved without an answer, and shown by the sheet since: a colleague may have put back what stood there before. */
  private readonly arrived = new WeakSet<MarkEntry>();

  sheet(key: MarkSheetKey): Observable<MarkSheet> {
    return defer(() => {
      const askedAt = clock();
      return forkJoin([
        this.academicApi.listEnrollments<Enrollment & EnrolledPupil>(),
        this.pedagogyApi.listMarks(key),
      ]).pipe(
        map(([enrollments, marks]) => ({
          pupils: enrollments.filter(
            (pupil) => pupil.vadovo_class_id === key.vadovo_class_id && isEnrollmentActive(pupil),
          ),
          marks,
          askedAt,
        })),
      );
    });
  }

  /** With what waits, and what the server has recorded since. */
  marksOf(key: MarkSheetKey, { marks, askedAt }: MarkSheet): readonly Mark[] {
    return this.saves(key)
      .filter(isMissingAt(askedAt))
      .reduce<readonly Mark[]>((all, { body }) => withSaved(all, body), marks);
  }

  /** What was last saved here for each pupil, and what became of it. */
  lastSaved(key: MarkSheetKey, target: Target): ReadonlyMap<number, LastSaved> {
    return new Map(
      this.saves(key)
        .filter(({ body }) => isOf(body, target))
        .flatMap(({ state, body }) =>
          body.marks.map((entry) => [
            entry.enrollment_id,
            { entry, state: this.arrived.has(entry) ? 'recorded' : state },
          ]),
        ),
    );
  }

  noteArrived(entry: MarkEntry): void {
    this.arrived.add(entry);
  }

  /** Typed anew and saved, they must not be sent again from the queue. */
  forgetRefused(key: MarkSheetKey, target: Target): void {
    for (const { id, state, body } of this.saves(key))
      if (state === 'refused' && isOf(body, target)) void this.sync.removeItem(id);
  }

  /** `name` tells people what it was, should it be refused later. */
  save(key: MarkSheetKey, save: MarksSave, name: string): Observable<WriteReply<Mark[]>> {
    const { assessment_period_id, class_subject_id, marks } = save;
    return this.pedagogyApi
      .upsertMarksBulk(
        assessment_period_id,
        class_subject_id,
        marks,
        save.grading_component_id,
        save.component_type,
        name,
      )
      .pipe(
        tap(() => {
          const params = new HttpParams({ fromObject: { ...key } });
          void this.store.mendReply<{ data: Mark[] }>(
            `${apiUrl}/marks?${params}`,
            this.owner(),
            ({ data }) => ({ data: withSaved(data, save) }),
          );
        }),
      );
  }

  /** Oldest first. There may be several, one for each component. */
  private saves({ assessment_period_id, class_subject_id }: MarkSheetKey): OwnSave[] {
    return (this.record.writes() as OwnSave[]).filter(
      ({ url, body }) =>
        url === `${apiUrl}/marks/bulk` &&
        body.assessment_period_id === assessment_period_id &&
        body.class_subject_id === class_subject_id,
    );
  }
}
