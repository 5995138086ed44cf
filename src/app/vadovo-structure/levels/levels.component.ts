import { Component, inject, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { levelLabel } from '../../school-data/academic.model';
import { ListTableComponent } from '../../ui/list-table.component';
import { NoticeComponent } from '../../ui/notice.component';
import { AcademicFacadeService } from '../../school-data/academic-facade.service';
import { ReadStateComponent } from '../../ui/read-state.component';
import { FormPageHeaderComponent } from '../form-page-header/form-page-header.component';
import { LevelFormComponent } from '../level-form/level-form.component';
import { isPhone } from '../../ui/phone';

@Component({
  selector: 'app-levels',
  imports: [
    ListTableComponent,
    FormPageHeaderComponent,
    LevelFormComponent,
    NoticeComponent,
    ReadStateComponent,
    TranslatePipe,
  ],
  templateUrl: './levels.component.html',
})
export class LevelsComponent {
  protected readonly facade = inject(AcademicFacadeService);
  protected readonly formOpen = signal(!isPhone());
  protected readonly levelLabel = levelLabel;

  constructor() {
    this.facade.levelRead.open();
  }
}
