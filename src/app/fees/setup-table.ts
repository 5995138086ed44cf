import { computed } from '@angular/core';
import { latestRead } from '../core/latest-read';
import { ScreenWriteService } from '../ui/screen-write.service';

/** What stands where a set-up screen has its table: a refused write takes its place until the next action. */
export function setupTable(
  list: ReturnType<typeof latestRead<unknown>>,
  write: ScreenWriteService,
  loadError: string,
) {
  const refusal = computed(() => {
    const outcome = write.outcome();
    return outcome?.state === 'refused' && !outcome.isUnclear ? outcome.text : null;
  });
  return {
    loading: list.isAwaited,
    error: computed(() => refusal() ?? (list.hasFailed() ? loadError : null)),
    /** What waits in the queue is said above the table. */
    kept: computed(() => (refusal() ? null : write.outcome())),
    dismissRefusal: () => {
      if (refusal()) write.outcome.set(null);
    },
  };
}
