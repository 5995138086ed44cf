import { computed, inject, Injectable, signal } from '@angular/core';
import { translate } from '@ngx-translate/core';
import { Subscription } from 'rxjs';
import { localStore } from '../core/local-store';
import { AcademicApiService } from './academic-api.service';
import { runningYear, VadovoYear } from './academic.model';

const STORAGE_KEY = 'ecole.selectedVadovoYearId';

/** The school year chosen in the header. */
@Injectable({ providedIn: 'root' })
export class VadovoYearContextService {
  private readonly academicApi = inject(AcademicApiService);
  private readonly yearsState = signal<readonly VadovoYear[]>([]);
  private readonly selectedId = signal<number | null>(null);
  private loading?: Subscription;

  readonly years = this.yearsState.asReadonly();
  /** The year chosen last, or the running one where the school has no such year. */
  readonly selected = computed(() => {
    const years = this.years();
    return years.find((year) => year.id === this.selectedId()) ?? runningYear(years) ?? null;
  });
  readonly displayLabel = translate(
    () => (this.selected() ? 'header.vadovoYear.label' : 'header.vadovoYear.empty'),
    () => ({ year: this.selected()?.label }),
  );

  /** The years of the profile acted in. Those of a former one go at once, and its late reply is dropped. */
  load(): void {
    this.loading?.unsubscribe();
    this.yearsState.set([]);
    this.selectedId.set(localStore.readNumber(STORAGE_KEY));
    this.loading = this.academicApi.listVadovoYears().subscribe({
      next: (years) => {
        this.yearsState.set(years);
        const selected = this.selected();
        if (selected) this.select(selected.id);
      },
      // Without years none is selected.
      error: () => undefined,
    });
  }

  select(id: number): void {
    if (!this.years().some((year) => year.id === id)) return;
    this.selectedId.set(id);
    localStore.write(STORAGE_KEY, String(id));
  }
}
