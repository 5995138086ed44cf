/*
 * Page for the school years: constructing it opens the facade's year read for the template to
 * show, and the entry form starts open except on a phone.
 */
import { Component, inject, signal } from '@angular/core';
import { AcademicFacadeService } from '../../school-data/academic-facade.service';
import { FormPageHeaderComponent } from '../form-page-header/form-page-header.component';
import { VadovoYearFormComponent } from '../vadovo-year-form/vadovo-year-form.component';
import { isPhone } from '../../ui/phone';
import { PAGE } from '../../ui/page';

@Component({
  selector: 'app-school-years',
  imports: [PAGE, FormPageHeaderComponent, VadovoYearFormComponent],
  templateUrl: './vadovo-years.component.html',
})
export default class VadovoYearsComponent {
  protected readonly facade = inject(AcademicFacadeService);
  /**
   * isPhone() is asked once, at construction, so turning or resizing the screen later leaves the
   * form as it is.
   */
  protected readonly formOpen = signal(!isPhone());

  constructor() {
    this.facade.yearRead.open();
  }
}
