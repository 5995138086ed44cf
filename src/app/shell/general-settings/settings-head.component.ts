/*
 * Sets a heading and its description beside whatever buttons the parent places between the tags,
 * and keeps no state of its own.
 */
import { Component, input } from '@angular/core';

/**
 * Title, description and buttons of one settings page.
 *
 *   <app-settings-head [heading]="..." [about]="..."><button ...>Save</button></app-settings-head>
 */
@Component({
  selector: 'app-settings-head',
  host: { class: 'page-header' },
  template: `
    <div class="about">
      <h2 class="h5 mb-1">{{ heading() }}</h2>
      <p class="text-body-secondary mb-0">{{ about() }}</p>
    </div>
    <div class="page-actions"><ng-content /></div>
  `,
  styles: '.about { flex: 1 1 18rem }',
})
export class SettingsHeadComponent {
  /**
   * Both inputs are required, so a template that leaves one out does not compile.
   */
  readonly heading = input.required<string>();
  readonly about = input.required<string>();
}
