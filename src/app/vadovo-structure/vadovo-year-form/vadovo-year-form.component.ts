import { Component, computed, DestroyRef, inject, input, output, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { VadovoYear } from '../../school-data/academic.model';
import { toIsoDay } from '../../ui/dates';
import { FieldComponent } from '../../ui/field.component';
import { AcademicFacadeService } from '../../school-data/academic-facade.service';

/** Creates a school year; what was typed stays after a refusal. */
@Component({
  selector: 'app-vadovo-year-form',
  imports: [FieldComponent, FormsModule, TranslatePipe],
  templateUrl: './vadovo-year-form.component.html',
})
export class VadovoYearFormComponent {
  protected readonly facade = inject(AcademicFacadeService);
  private readonly destroyRef = inject(DestroyRef);

  readonly busyKey = input('common.loading');
  /** Gives no year when the creation is kept for later. */
  readonly created = output<VadovoYear | undefined>();

  protected readonly label = signal('');
  protected readonly startsOn = signal('');
  protected readonly endsOn = signal('');
  protected readonly isCurrent = signal(true);

  /** A year that is prepared ahead takes over when it begins; the school's first is current at once. */
  protected readonly isAhead = computed(
    () =>
      this.isCurrent() &&
      this.startsOn() > toIsoDay(new Date()) &&
      this.facade.years().some((year) => year.is_current),
  );

  protected create(): void {
    const year = {
      label: this.label().trim(),
      starts_on: this.startsOn(),
      ends_on: this.endsOn(),
      is_current: this.isCurrent(),
    };
    const labels = 'academic.classroom.form';
    const needed = {
      [`${labels}.yearLabel`]: year.label,
      [`${labels}.startsOn`]: year.starts_on,
      [`${labels}.endsOn`]: year.ends_on,
    };
    if (this.facade.lacks(needed)) return;
    this.facade.createVadovoYear(year, (created) => {
      this.label.set('');
      this.startsOn.set('');
      this.endsOn.set('');
      this.isCurrent.set(true);
      if (!this.destroyRef.destroyed) this.created.emit(created);
    });
  }
}
