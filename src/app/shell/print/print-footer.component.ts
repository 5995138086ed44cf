/*
 * Draws the end of a printed page: places to sign, a legal text, and a line with a note and the
 * time of printing. Places to sign need both the flag and at least one role, and an empty custom
 * text gives way to the school's footer. When the window announces printing, `drawNow` renews
 * `now`, from which `printed` is computed, and updates the view at once.
 */
import {
  booleanAttribute,
  ChangeDetectorRef,
  Component,
  computed,
  inject,
  input,
  signal,
} from '@angular/core';
import { PRODUCT_NAME } from '../../core/product';
import { formatAppDateTime } from '../../ui/dates';
import { VadovoSettingsService } from '../../school-data/vadovo-settings.service';

/**
 * Closes an official paper: places to sign, the legal text, the moment of printing.
 *
 *   <app-print-footer showSignatures [signatureRoles]="['Le Directeur', 'Le Parent']" />
 */
@Component({
  selector: 'app-print-footer',
  host: { '(window:beforeprint)': 'drawNow()' },
  template: `
    @if (showSignatures() && signatureRoles().length) {
      <div class="signatures">
        @for (role of signatureRoles(); track $index) {
          <div>
            <strong>{{ role }}</strong>
            <div class="line"></div>
            <small><em>(Nom, Date &amp; Signature)</em></small>
          </div>
        }
      </div>
    }
    <div class="closing">
      <div class="legal">{{ customFooterText() || school.footerText() }}</div>
      <div class="printed">{{ printed() }}</div>
    </div>
  `,
  styles: `
    :host {
      display: block;
      margin-top: 1rem;
      break-inside: avoid;
    }
    .signatures {
      display: flex;
      gap: clamp(0.375rem, 2vw, 1rem);
      margin-bottom: 1rem;
      font-size: clamp(0.5625rem, 2.6vw, 1em);
      overflow-wrap: normal;
      text-align: center;
    }
    .signatures > div {
      display: flex;
      flex: 1 1 0;
      flex-direction: column;
      justify-content: flex-end;
      min-width: 0;
    }
    .line {
      height: 60px;
      border-bottom: 1px dashed var(--bs-border-color);
    }
    .closing {
      border-top: 1px solid var(--bs-border-color);
      padding-top: 0.5rem;
      font-size: 0.75rem;
      text-align: center;
    }
    .legal {
      white-space: pre-line;
    }
    .printed {
      color: var(--bs-secondary-color);
      font-size: 0.6875rem;
    }
    @media print {
      .line,
      .closing {
        border-color: #000;
      }
      .legal {
        color: #000;
      }
    }
  `,
})
export class PrintFooterComponent {
  /**
   * The transform lets the bare attribute `showSignatures` count as true.
   */
  readonly showSignatures = input(false, { transform: booleanAttribute });
  readonly signatureRoles = input<readonly string[]>([]);
  readonly showTimestamp = input(true);
  readonly customFooterText = input('');
  readonly documentNote = input('');

  protected readonly school = inject(VadovoSettingsService);
  private readonly changeDetector = inject(ChangeDetectorRef);
  /**
   * Holds the moment of creation until the first `beforeprint` event.
   */
  private readonly now = signal(new Date());

  protected readonly printed = computed(() => {
    // An empty note stays an empty string, so no dash is left standing alone. With the timestamp
    // switched off, a note 'Copie' gives 'Copie — ' and nothing after it.
    const note = this.documentNote() && `${this.documentNote()} — `;
    if (!this.showTimestamp()) return note;
    // A string pattern replaces the first space only, so a moment such as '03/02/2025 14:05'
    // becomes '03/02/2025 à 14:05'.
    const moment = formatAppDateTime(this.now()).replace(' ', ' à ');
    return `${note}Édité le ${moment} • Système de Gestion ${PRODUCT_NAME}`;
  });

  /** The page is drawn for paper within this very event. */
  protected drawNow(): void {
    // Setting the signal only marks the view for a later pass. `detectChanges` writes the new time
    // into the page before this handler returns.
    this.now.set(new Date());
    this.changeDetector.detectChanges();
  }
}
