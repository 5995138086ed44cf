import { Component, computed, DestroyRef, inject, input, output, signal } from '@angular/core';
import { latestRead } from '../../core/latest-read';
import { AcademicApiService } from '../../school-data/academic-api.service';
import { isSameYear, VadovoYear } from '../../school-data/academic.model';
import { toIsoDay } from '../../ui/dates';
import { PAGE } from '../../ui/page';
import { AcademicFacadeService } from '../../school-data/academic-facade.service';

/** Creates a school year; what was typed stays after a refusal. */
@Component({
  selector: 'app-vadovo-year-form',
  imports: [PAGE],
  templateUrl: './vadovo-year-form.component.html',
})
export class VadovoYearFormComponent {
  protected readonly facade = inject(AcademicFacadeService);
  private readonly academicApi = inject(AcademicApiService);
  private readonly destroyRef = inject(DestroyRef);

  readonly busyKey = input('common.loading');
  /** Gives no year when the creation is kept for later. */
  readonly created = output<VadovoYear | undefined>();

  protected readonly label = signal('');
  protected readonly startsOn = signal('');
  protected readonly endsOn = signal('');
  protected readonly isCurrent = signal(true);

  /** It takes the place of a year that begins about when it does and has no pupils; between two it is refused. */
  private readonly sameYear = computed(() => {
    const starts_on = this.startsOn();
    const same = this.facade.years().filter((year) => starts_on && isSameYear(year, { starts_on }));
    return same.length === 1 ? same[0] : null;
  });
  private readonly itsClasses = latestRead(
    () => this.academicApi.listVadovoClasses(this.sameYear()?.id),
    { about: () => this.sameYear()?.id },
  );
  protected readonly replaced = computed(() => {
    const isEmpty = this.itsClasses.value()?.every((group) => !group.enrollments_count);
    return isEmpty ? this.sameYear() : null;
  });

  /** The year that began last runs, ticked or not. Before the first begins, that one does. */
  protected readonly effect = computed(() => {
    const startsOn = this.startsOn();
    const running = this.facade.years().find((year) => year.is_current);
    if (!startsOn || !running) return null;
    if (startsOn < running.starts_on) return 'academic.classroom.form.staysPast';
    return startsOn > toIsoDay(new Date()) ? 'academic.classroom.form.becomesCurrent' : null;
  });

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
