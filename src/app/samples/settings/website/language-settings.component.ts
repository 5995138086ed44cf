/*
 * Gives its template a paged list of languages, read through the data service, and the website
 * settings component found by injection.
 */
import { Component, inject } from '@angular/core';
import { DataService } from '../../../school-data/data.service';
import { SettingsHeadComponent } from '../../../shell/general-settings/settings-head.component';
import { PagedList } from '../../../ui/paged-list';
import { PAGE } from '../../../ui/page';
import { WebsiteSettingsComponent } from './website-settings.component';

interface LanguageDemoRow {
  readonly language: string;
  readonly key: number;
  readonly code: string;
  readonly rtl: string;
  readonly status: string;
}

@Component({
  selector: 'app-language-settings',
  imports: [PAGE, SettingsHeadComponent],
  templateUrl: './language-settings.component.html',
})
export default class LanguageSettingsComponent {
  private readonly data = inject(DataService);
  /**
   * This page cannot be created where no injector offers a WebsiteSettingsComponent.
   */
  protected readonly dialogs = inject(WebsiteSettingsComponent);

  protected readonly list = new PagedList<LanguageDemoRow>({
    // The arrow function keeps 'this'. The data service is declared before the list, so it is set
    // even if the list reads at once.
    read: () => this.data.getLanguageData(),
    box: 'typed',
    serial: 'key',
    steps: 2,
  });
}
