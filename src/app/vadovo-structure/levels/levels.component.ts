/*
 * Backs the page of levels: it opens the shared level read when it is made and holds whether the
 * form is open.
 */
import { Component, inject, signal } from '@angular/core';
import { levelLabel } from '../../school-data/academic.model';
import { AcademicFacadeService } from '../../school-data/academic-facade.service';
import { FormPageHeaderComponent } from '../form-page-header/form-page-header.component';
import { LevelFormComponent } from '../level-form/level-form.component';
import { isPhone } from '../../ui/phone';
import { PAGE } from '../../ui/page';

@Component({
  selector: 'app-levels',
  imports: [PAGE, FormPageHeaderComponent, LevelFormComponent],
  templateUrl: './levels.component.html',
})
export default class LevelsComponent {
  protected readonly facade = inject(AcademicFacadeService);
  /**
   * Read once, when the page is made: the form starts closed on a phone and open elsewhere, and a
   * later resize does not change it.
   */
  protected readonly formOpen = signal(!isPhone());
  protected readonly levelLabel = levelLabel;

  constructor() {
    this.facade.levelRead.open();
  }
}
