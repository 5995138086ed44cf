import { computed, effect, inject, Injectable, linkedSignal } from '@angular/core';
import { translate } from '@ngx-translate/core';
import { AuthService } from '../core/auth.service';
import { latestRead } from '../core/latest-read';
import { localStore } from '../core/local-store';
import { AcademicApiService } from './academic-api.service';
import { runningYear, VadovoYear } from './academic.model';

const STORAGE_KEY = 'ecole.selectedVadovoYearId';

/** The school year chosen in the header. */
@Injectable({ providedIn: 'root' })
export class VadovoYearContextService {
  private readonly academicApi = inject(AcademicApiService);
  private readonly read = latestRead(() => this.academicApi.listVadovoYears());
  private readonly selectedId = linkedSignal({
    source: inject(AuthService).owner,
    computation: () => localStore.readNumber(STORAGE_KEY),
  });

  /** The years of the profile acted in. */
  readonly years = computed<readonly VadovoYear[]>(() => this.read.value() ?? []);
  readonly load = this.read.again;
  /** The year chosen last, or the running one where the school has no such year. */
  readonly selected = computed(() => {
    const years = this.years();
    return years.find((year) => year.id === this.selectedId()) ?? runningYear(years) ?? null;
  });
  readonly displayLabel = translate(
    () => (this.selected() ? 'header.vadovoYear.label' : 'header.vadovoYear.empty'),
    () => ({ year: this.selected()?.label }),
  );

  constructor() {
    effect(() => {
      const selected = this.selected();
      if (selected) localStore.write(STORAGE_KEY, String(selected.id));
    });
  }

  select(id: number): void {
    if (this.years().some((year) => year.id === id)) this.selectedId.set(id);
  }
}
