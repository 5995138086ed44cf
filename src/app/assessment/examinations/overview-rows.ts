/*
 * Reads the examinations overview, picks one of its lists and combines the portioned rows with the
 * total and the read state.
 */
import { computed, inject } from '@angular/core';
import { latestRead } from '../../core/latest-read';
import { ExaminationsOverviewApiService } from '../../students/examinations-overview-api.service';
import { ExaminationsOverview } from '../../students/examinations-overview.model';
import { inPortions } from '../../ui/in-portions';

/** One list of the examinations overview, drawn piece by piece: a large school has thousands of lines. */
export function overviewRows<K extends keyof ExaminationsOverview>(list: K) {
  // Needs an injection context, so callers use it in a field initializer.
  const examinationsApi = inject(ExaminationsOverviewApiService);
  const read = latestRead(() => examinationsApi.overview());
  // A missing answer or missing list becomes an empty array, which gives a total of 0.
  const rows = computed<ExaminationsOverview[K][number][]>(() => read.value()?.[list] ?? []);
  return {
    ...inPortions(
      rows,
      () => list,
      () => 50,
    ),
    total: computed(() => rows().length),
    read,
  };
}

/**
 * `ReturnType` loses the caller's key and mixes all row types, so `drawn` is taken out and
 * declared again for one type.
 */
export type OverviewRows<T> = Omit<ReturnType<typeof overviewRows>, 'drawn'> & {
  drawn: () => readonly T[];
};
