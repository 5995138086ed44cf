/*
 * Holds the dashboard's two reads, figures and activity, and derives from them the values, one
 * loading flag, one failure flag and one error text. The reads load and fail independently, so one
 * part can be shown while the other is missing. A failure reaches `error` through tellFailures,
 * which calls captureError.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { computed, inject, Injectable } from '@angular/core';
import { keptRead } from '../core/kept-read';
import { owned } from '../core/owned';
import { refusalMessage } from '../ui/write-outcome';
import { PlatformDashboardApiService } from './platform-dashboard-api.service';
import { tellFailures } from './tell-failures';

const STATUS_TEXTS: Readonly<Record<number, string | undefined>> = {
  401: 'Vous devez vous reconnecter.',
  403: 'Action non autorisée pour votre rôle.',
  404: 'Ressource introuvable.',
};

/** The platform's figures and latest actions. They outlive the page, not the person. */
@Injectable({ providedIn: 'root' })
export class PlatformDashboardFacadeService {
  private readonly api = inject(PlatformDashboardApiService);
  readonly figures = keptRead(() => this.api.kpis());
  readonly activity = keptRead(() => this.api.recentActivity());

  readonly kpis = computed(() => this.figures.value() ?? null);
  readonly recentActivity = computed(() => this.activity.value() ?? []);
  readonly hasRecentActivity = computed(() => this.recentActivity().length > 0);
  readonly hasActivityFailed = this.activity.hasFailed;
  readonly hasFailed = computed(() => this.figures.hasFailed() || this.activity.hasFailed());
  readonly loading = computed(() => this.figures.isLoading() || this.activity.isLoading());
  readonly error = owned<string | null>(null);

  constructor() {
    // If both reads have failed, the figures come first in this list, so it is their failure that
    // is told.
    tellFailures(this.error, [this.figures, this.activity], (error) => this.captureError(error));
  }

  loadAll(): void {
    // The old message goes at once instead of standing until the new replies arrive.
    this.error.set(null);
    this.figures.again();
    this.activity.again();
  }

  reload(): void {
    this.loadAll();
  }

  captureError(error: unknown): void {
    // Anything but an HTTP error counts as status 0, which has no text of its own and so gets the
    // general sentence; a 403 gets the one about the role.
    const status = error instanceof HttpErrorResponse ? error.status : 0;
    this.error.set(refusalMessage(error, this.statusFallback(status)));
  }

  statusFallback(status: number): string {
    return STATUS_TEXTS[status] ?? 'Une erreur est survenue.';
  }
}
