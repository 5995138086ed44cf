import { Component, inject, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ListTableComponent } from '../../ui/list-table.component';
import { NoticeComponent } from '../../ui/notice.component';
import { StatusBadgeComponent } from '../../ui/status-badge.component';
import { AcademicFacadeService } from '../../school-data/academic-facade.service';
import { ReadStateComponent } from '../../ui/read-state.component';
import { FormPageHeaderComponent } from '../form-page-header/form-page-header.component';
import { VadovoYearFormComponent } from '../vadovo-year-form/vadovo-year-form.component';
import { isPhone } from '../../ui/phone';

@Component({
  selector: 'app-school-years',
  imports: [
    ListTableComponent,
    FormPageHeaderComponent,
    NoticeComponent,
    ReadStateComponent,
    StatusBadgeComponent,
    TranslatePipe,
    VadovoYearFormComponent,
  ],
  templateUrl: './vadovo-years.component.html',
})
export class VadovoYearsComponent {
  protected readonly facade = inject(AcademicFacadeService);
  protected readonly formOpen = signal(!isPhone());

  constructor() {
    this.facade.yearRead.open();
  }
}
