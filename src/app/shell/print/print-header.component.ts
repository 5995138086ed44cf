/*
 * Gives the template the titles of a paper and the school's contact lines, which follow the
 * school's settings. The chosen variant is also the CSS class of the host.
 */
import { Component, computed, inject, input } from '@angular/core';
import { VadovoSettingsService } from '../../school-data/vadovo-settings.service';

/**
 * The school's identity above every official paper, beside what the paper is.
 *
 *   <app-print-header variant="receipt" documentTitle="Reçu" [documentNumber]="number()" />
 */
@Component({
  selector: 'app-print-header',
  templateUrl: './print-header.component.html',
  styleUrl: './print-header.component.scss',
  host: { '[class]': 'variant()' },
})
export class PrintHeaderComponent {
  readonly documentTitle = input('');
  readonly documentSubtitle = input('');
  readonly documentNumber = input('');
  readonly documentDate = input('');
  readonly variant = input<'standard' | 'compact' | 'receipt'>('standard');
  readonly showMetaBadge = input(true);

  protected readonly school = inject(VadovoSettingsService);
  /**
   * Until settings exist, the empty object leaves phone, mail and website undefined. Entries
   * without text are dropped, so no icon stands alone: an address and a phone number alone give
   * two entries, in that order.
   */
  protected readonly contacts = computed(() => {
    const { phone, email, website } = this.school.settings() ?? {};
    return [
      { icon: 'ti-map-pin', text: this.school.fullAddress() },
      { icon: 'ti-phone', text: phone },
      { icon: 'ti-mail', text: email },
      { icon: 'ti-world', text: website },
    ].filter(({ text }) => text);
  });
}
