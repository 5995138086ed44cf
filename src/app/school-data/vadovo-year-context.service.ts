import { computed, effect, inject, Injectable, linkedSignal } from '@angular/core';
import { translate } from '@ngx-translate/core';
import { AuthService } from '../core/auth.service';
import { latestRead } from '../core/latest-read';
import { localStore } from '../core/local-store';
import { AcademicApiService } from './academic-api.service';
import { runningYear, VadovoYear } from './academic.model';

const STORAGE_KEY = 'ecole.selectedVadovoYearId';
/** Which year was running then. */
const RUNNING_KEY = 'ecole.runningVadovoYearId';

/** The school year chosen in the header. */
@Injectable({ providedIn: 'root' })
export class VadovoYearContextService {
  private readonly academicApi = inject(AcademicApiService);
  readonly read = latestRead(() => this.academicApi.listVadovoYears());
  private readonly choice = linkedSignal({
    source: inject(AuthService).owner,
    computation: () => ({
      id: localStore.readNumber(STORAGE_KEY),
      running: localStore.readNumber(RUNNING_KEY),
    }),
  });

  /** The years of the profile acted in. */
  readonly years = computed<readonly VadovoYear[]>(() => this.read.value() ?? []);
  readonly load = this.read.again;
  private readonly running = computed(() => runningYear(this.years()));
  /**
   * The year chosen last, or the running one where the school has no such year. Whoever was in the
   * running year is so again when the next one has begun.
   */
  readonly selected = computed(() => {
    const { id, running } = this.choice();
    const hasEnded = id === running && running !== this.running()?.id;
    const chosen = hasEnded ? undefined : this.years().find((year) => year.id === id);
    return chosen ?? this.running() ?? null;
  });
  readonly displayLabel = translate(
    () => (this.selected() ? 'header.vadovoYear.label' : 'header.vadovoYear.empty'),
    () => ({ year: this.selected()?.label }),
  );

  constructor() {
    effect(() => {
      const selected = this.selected();
      if (!selected) return;
      localStore.write(STORAGE_KEY, String(selected.id));
      localStore.write(RUNNING_KEY, String(this.running()?.id));
    });
  }

  /** What follows the name of a class: the year, unless it is the running one. */
  afterClass(yearId: number | null | undefined): string {
    const year = this.years().find(({ id }) => id === yearId);
    return year && year !== this.running() ? ` — ${year.label}` : '';
  }

  select(id: number): void {
    if (this.years().some((year) => year.id === id))
      this.choice.set({ id, running: this.running()?.id ?? null });
  }
}
