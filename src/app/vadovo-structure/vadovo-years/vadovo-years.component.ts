import { Component, inject, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { NoticeComponent } from '../../ui/notice.component';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { StatusBadgeComponent } from '../../ui/status-badge.component';
import { AcademicFacadeService } from '../academic-facade.service';
import { VadovoYearFormComponent } from '../vadovo-year-form/vadovo-year-form.component';

@Component({
  selector: 'app-school-years',
  imports: [
    NoticeComponent,
    PageHeaderComponent,
    StatusBadgeComponent,
    TranslatePipe,
    VadovoYearFormComponent,
  ],
  templateUrl: './vadovo-years.component.html',
})
export class VadovoYearsComponent {
  protected readonly facade = inject(AcademicFacadeService);
  protected readonly formOpen = signal(true);

  constructor() {
    this.facade.loadVadovoYears();
  }
}
