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
  private readonly selectedId = signal(readStoredId());
  private loading?: Subscription;

  readonly years = this.yearsState.asReadonly();
  readonly selected = computed(() => {
    const id = this.selectedId();
    const years = this.years();
    return (id === null ? runningYear(years) : years.find((year) => year.id === id)) ?? null;
  });
  readonly displayLabel = translate(
    () => (this.selected() ? 'header.vadovoYear.label' : 'header.vadovoYear.empty'),
    () => ({ year: this.selected()?.label }),
  );

  /** The years of the profile acted in. Those of a former one go at once, and its late reply is dropped. */
  load(): void {
    this.loading?.unsubscribe();
    this.yearsState.set([]);
    this.loading = this.academicApi.listVadovoYears().subscribe({
      next: (years) => {
        this.yearsState.set(years);
        this.resolveSelection(years);
      },
      error: () => this.selectedId.set(null),
    });
  }

  select(id: number): void {
    if (!this.years().some((year) => year.id === id)) return;
    this.selectedId.set(id);
    localStore.write(STORAGE_KEY, String(id));
  }

  private resolveSelection(years: readonly VadovoYear[]): void {
    const stored = readStoredId();
    const fallback = runningYear(years);
    if (!fallback) this.selectedId.set(null);
    else if (years.some((year) => year.id === stored)) this.selectedId.set(stored);
    else this.select(fallback.id);
  }
}

function readStoredId(): number | null {
  const text = localStore.read(STORAGE_KEY);
  const id = Number(text);
  return text && Number.isFinite(id) ? id : null;
}
