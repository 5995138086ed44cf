import { signal } from '@angular/core';
import { NewVadovoClass } from '../../school-data/academic.model';

/** A new class, as typed. */
export class ClassForm {
  readonly name = signal('');
  readonly code = signal('');
  readonly yearId = signal<number | null>(null);
  readonly levelId = signal<number | null>(null);

  /** What a class needs, by the labels of its fields, whose keys begin with `texts`. */
  needed(texts: string) {
    return {
      [`${texts}.name`]: this.name(),
      'academic.classList.table.vadovoYear': this.yearId(),
      [`${texts}.level`]: this.levelId(),
    };
  }

  /** Gives the class and begins anew, or gives nothing while something is missing. */
  take(): NewVadovoClass | null {
    const name = this.name().trim();
    const [vadovo_year_id, level_id] = [this.yearId(), this.levelId()];
    if (!name || vadovo_year_id === null || level_id === null) return null;
    const code = this.code().trim() || null;
    this.name.set('');
    this.code.set('');
    this.yearId.set(null);
    this.levelId.set(null);
    return { name, code, vadovo_year_id, level_id };
  }
}
