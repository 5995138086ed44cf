/*
 * Loads one teacher by the `id` in the query and holds what the page says about the outcome. The
 * raw id tells whether anybody was chosen, the parsed one is used for the request, and error()
 * turns both, together with the state of the read, into one text.
 */
import { Component, inject } from '@angular/core';
import { ActivatedRoute, Router } from '@angular/router';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { Notice } from '../../ui/notice.component';
import { PAGE } from '../../ui/page';
import { SignpostComponent } from '../../ui/signpost.component';
import { recordId } from '../../ui/record-id';
import { TeachersService } from '../../school-data/teachers.service';

/** A teacher's account. */
@Component({
  selector: 'app-teacher-details',
  imports: [PAGE, SignpostComponent],
  templateUrl: './teacher-details.component.html',
})
export default class TeacherDetailsComponent {
  private readonly teachersApi = inject(TeachersService);
  /**
   * Taken from the snapshot, so a later change of the query is not seen by the same instance. An
   * absent id and an empty `?id=` both count as nobody chosen.
   */
  private readonly asked = inject(ActivatedRoute).snapshot.queryParamMap.get('id');
  private readonly teacherId = recordId(this.asked);
  /** The menu leads here too. */
  protected readonly isNobodyChosen = !this.asked;

  /** What the page before has to say of this teacher; a reload no longer knows it. */
  protected readonly told = inject(Router).currentNavigation()?.extras.info as Notice | undefined;
  protected readonly read = latestRead(() => this.teachersApi.get(this.teacherId as number), {
    about: () => this.teacherId,
  });

  protected readonly routes = routes;
  protected readonly trail = [
    { key: 'peoples.breadcrumb.dashboard', link: routes.adminDashboard },
    { key: 'peoples.teachersList.title', link: routes.teachersList },
    { key: 'peoples.teacherDetails.detail' },
  ];

  protected error(): string {
    // Comes first because having nobody chosen is no error; the next test could otherwise report
    // it as an invalid id.
    if (this.isNobodyChosen) return '';
    if (this.teacherId === null) return 'Identifiant d’enseignant manquant ou invalide.';
    return this.read.hasFailed() ? 'Impossible de charger cet enseignant.' : '';
  }
}
