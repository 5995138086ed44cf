import { HttpParams } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { defer, forkJoin, map, Observable, switchMap, tap } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { AuthService } from '../core/auth.service';
import { OfflineStore } from '../core/offline/offline-store';
import { SyncManager } from '../core/offline/sync-manager';
import { WriteReply } from '../core/reply';
import { AcademicApiService } from '../school-data/academic-api.service';
import { Enrollment } from '../school-data/academic.model';
import { PedagogyApiService } from '../school-data/pedagogy-api.service';
import { Mark, MarksSave } from '../school-data/pedagogy.model';
import { EnrolledPupil, isEnrollmentActive, withSaved } from './marks.model';

/** Which marks: those of one subject of one class in one period. */
export interface MarkSheetKey {
  readonly vadovo_class_id: number;
  readonly class_subject_id: number;
  readonly assessment_period_id: number;
}

export interface MarkSheet {
  readonly pupils: readonly EnrolledPupil[];
  readonly marks: readonly Mark[];
}

/** The marks of a class, with those that this device has saved and the server may not have yet. */
@Injectable({ providedIn: 'root' })
export class MarksService {
  private readonly academicApi = inject(AcademicApiService);
  private readonly pedagogyApi = inject(PedagogyApiService);
  private readonly owner = inject(AuthService).owner;
  private readonly store = inject(OfflineStore);
  private readonly sync = inject(SyncManager);

  /** The queue is read first: what leaves it meanwhile is in the reply, or lies over it. */
  sheet(key: MarkSheetKey): Observable<MarkSheet> {
    return defer(() => this.sync.loadQueueFromDb()).pipe(
      map(() => this.waiting(key)),
      switchMap((waiting) =>
        forkJoin([
          this.academicApi.listEnrollments<Enrollment & EnrolledPupil>(),
          this.pedagogyApi.listMarks(key),
        ]).pipe(
          map(([enrollments, marks]) => ({
            pupils: enrollments.filter(
              (pupil) => pupil.vadovo_class_id === key.vadovo_class_id && isEnrollmentActive(pupil),
            ),
            marks: waiting.reduce<readonly Mark[]>(withSaved, marks),
          })),
        ),
      ),
    );
  }

  save(key: MarkSheetKey, save: MarksSave): Observable<WriteReply<Mark[]>> {
    const { assessment_period_id, class_subject_id, marks } = save;
    return this.pedagogyApi
      .upsertMarksBulk(
        assessment_period_id,
        class_subject_id,
        marks,
        save.grading_component_id,
        save.component_type,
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
  private waiting({ assessment_period_id, class_subject_id }: MarkSheetKey): MarksSave[] {
    return this.sync
      .waitingAt('/marks/bulk')
      .map(({ body }) => body as MarksSave)
      .filter(
        (save) =>
          save.assessment_period_id === assessment_period_id &&
          save.class_subject_id === class_subject_id,
      );
  }
}
