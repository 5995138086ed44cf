/*
 * Shows one journal entry in four tabs, all derived from the `log` input, so another entry refills
 * them without a reset. It fetches nothing: asking for the proof and closing are passed to the
 * parent as events.
 */
import { JsonPipe } from '@angular/common';
import { Component, computed, input, output, signal } from '@angular/core';
import { AuditLogEntry } from '../../school-data/audit-log.model';
import { copier } from '../../ui/copier';
import { PAGE } from '../../ui/page';
import { deviceKind, getCategoryBadgeClass, getRoleBadgeClass } from './audit.model';

/** Everything that the journal holds about one entry. */
@Component({
  selector: 'app-audit-detail',
  imports: [PAGE, JsonPipe],
  templateUrl: './audit-detail.component.html',
  styles: `
    pre {
      margin: 0;
      white-space: pre-wrap;
      overflow-wrap: anywhere;
    }
    .raw {
      max-height: 24rem;
      padding: 1rem;
      border-radius: var(--bs-border-radius);
      overflow: auto;
      background: #10182b;
      color: #e9edf4;
    }
    dl {
      display: grid;
      gap: 0.5rem;
      margin: 0;
    }
    dt {
      color: var(--bs-secondary-color);
      font-weight: 400;
    }
    dd {
      margin: 0;
      overflow-wrap: anywhere;
    }
  `,
})
export class AuditDetailComponent {
  readonly log = input.required<AuditLogEntry>();
  readonly proofAsked = output();
  readonly closed = output();

  /**
   * Must be one of the names in `tabs`. It does not depend on the entry, so the chosen tab stays
   * when the entry changes.
   */
  protected readonly activeDetailTab = signal('profiles');
  protected readonly copier = copier();
  /**
   * The count is null for somebody with a single profile and undefined without a list of changes,
   * but 0 for an empty list.
   */
  protected readonly tabs = computed(() => {
    const { actor, changes } = this.log();
    return [
      {
        name: 'profiles',
        text: 'Acteur & Multi-profils',
        count: actor?.has_multiple_profiles ? actor.profiles_count : null,
      },
      { name: 'machine', text: 'Machine & Connexion' },
      { name: 'changes', text: 'Modifications (Diff)', count: changes?.length },
      { name: 'raw', text: 'Données brutes JSON' },
    ];
  });
  /**
   * An entry without a machine gives an empty object, so the template can read its members.
   */
  protected readonly machine = computed(() => this.log().machine ?? {});

  /**
   * A template reaches members of its class, not imports, hence these three fields.
   */
  protected readonly deviceKind = deviceKind;
  protected readonly getCategoryBadgeClass = getCategoryBadgeClass;
  protected readonly getRoleBadgeClass = getRoleBadgeClass;

  protected copyJson(): void {
    // Copies the whole entry, whichever tab is open, indented by two spaces.
    this.copier.copy(JSON.stringify(this.log(), null, 2), 'json');
  }
}
