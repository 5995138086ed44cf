/*
 * Shows the platform administrators' home page from two reads of its facade, the key figures and
 * the recent activity. The raw figures pass through `platformFigures` once, and the footer and the
 * revenue are both derived from that result, so they change together. Shortcuts and plans are
 * constants of the module. Until the figures are there, each derived value has an empty form of
 * its own.
 */
import { Component, computed, inject } from '@angular/core';
import { routes } from '../../core/route-names';
import { CountUpComponent } from '../../ui/count-up.component';
import { FigureCardComponent } from '../../ui/figure-card.component';
import { formatWholeAmount } from '../../ui/money';
import { PAGE } from '../../ui/page';
import {
  footerStats,
  formatActorRole,
  getDeviceIcon,
  platformFigures,
} from '../platform-dashboard.model';
import { PlatformDashboardFacadeService } from '../platform-dashboard-facade.service';

const QUICK_ACTIONS = [
  {
    label: 'Créer une nouvelle école',
    route: routes.platformVadovos,
    icon: 'ti-building',
    hint: 'Ajouter une école et son admin',
  },
  {
    label: 'Créer un abonnement',
    route: routes.membershipPlans,
    icon: 'ti-crown',
    hint: 'Configurer un nouveau plan',
  },
  {
    label: 'Voir les paiements',
    route: routes.paymentGateway,
    icon: 'ti-credit-card',
    hint: 'Suivre les transactions',
  },
  {
    label: 'Gérer les utilisateurs',
    route: routes.users,
    icon: 'ti-users',
    hint: 'Accéder à la liste des comptes',
  },
];

/**
 * Pairs of a label and a finished text. The counts add up to 98, so 45 of them are 46%.
 */
const PLANS = [
  ['Mensuel', '45 (46%)'],
  ['Trimestriel', '30 (31%)'],
  ['Semestriel', '15 (15%)'],
  ['Annuel', '8 (8%)'],
];

/** The home of the platform's administrators. */
@Component({
  selector: 'app-super-admin-dashboard',
  imports: [PAGE, CountUpComponent, FigureCardComponent],
  templateUrl: './super-admin-dashboard.component.html',
  // Beside each other below the journal, or one under the other beside it.
  styles: `
    .side {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(min(100%, 17rem), 1fr));
      column-gap: 1rem;
      align-content: start;
    }
  `,
})
export default class SuperAdminDashboardComponent {
  protected readonly facade = inject(PlatformDashboardFacadeService);

  /**
   * Passes a missing `kpis` on as it is, and the values below test for that.
   */
  protected readonly figures = computed(() => {
    const kpis = this.facade.kpis();
    return kpis && platformFigures(kpis);
  });
  protected readonly generatedAt = computed(() => this.facade.kpis()?.generated_at);
  protected readonly footerStats = computed(() => {
    const figures = this.figures();
    return figures ? footerStats(figures) : [];
  });
  /**
   * A dash until the figures are known, so that waiting doesn't look like a revenue of zero.
   */
  protected readonly revenue = computed(() => {
    const figures = this.figures();
    return figures ? formatWholeAmount(figures.monthlyRevenueFcfa) : '—';
  });

  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'Super administrateur' },
  ];
  protected readonly quickActions = QUICK_ACTIONS;
  protected readonly plans = PLANS;
  /**
   * A template reaches only the members of its class, so imported values and functions need a
   * field here.
   */
  protected readonly routes = routes;
  protected readonly formatActorRole = formatActorRole;
  protected readonly getDeviceIcon = getDeviceIcon;

  constructor() {
    // Both reads are opened as the page is built, each on its own.
    this.facade.figures.open();
    this.facade.activity.open();
  }
}
