/*
 * Lets the user pick a class and read its week, without any editing. The viewable classes are
 * loaded first, the choice is kept among them, and the chosen id drives the read of the grid.
 */
import { Component, computed, inject } from '@angular/core';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { AcademicApiService } from '../../school-data/academic-api.service';
import { vadovoClassLabel } from '../../school-data/academic.model';
import { keptChoice } from '../../ui/kept-choice';
import { PAGE } from '../../ui/page';
import { ClassTimetableService } from '../class-timetable.service';
import { WeekBoardComponent } from '../week-board/week-board.component';

/** The week of a class, to be read. */
@Component({
  selector: 'app-teachers-routine',
  imports: [PAGE, WeekBoardComponent],
  templateUrl: './teachers-routine.component.html',
})
export default class TeachersRoutineComponent {
  private readonly timetable = inject(ClassTimetableService);
  private readonly academicApi = inject(AcademicApiService);

  protected readonly trail = [
    { key: 'common.dashboard', link: routes.adminDashboard },
    { key: 'sidebar.teachers', link: routes.teachersList },
    { key: 'academic.timetable.title' },
  ];
  /**
   * Templates reach only members of the component, so the imported function is held as a field.
   */
  protected readonly classLabel = vadovoClassLabel;

  protected readonly classList = latestRead(() =>
    this.academicApi.asChoices(this.timetable.listViewableClasses()),
  );
  /**
   * Gives an empty list until the classes have arrived, so what builds on it need not handle
   * undefined.
   */
  protected readonly classes = computed(() => this.classList.value() ?? []);
  protected readonly selectedClassId = keptChoice(this.classes, ({ id }) => id);
  /**
   * `loadGrid` takes a number while the choice may be missing, so 0 stands in for no class.
   * `about` names the choice that the read belongs to.
   */
  protected readonly week = latestRead(() => this.timetable.loadGrid(this.selectedClassId() ?? 0), {
    about: this.selectedClassId,
  });
}
