import { Component } from '@angular/core';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { InertLinkDirective } from '../inert-link.directive';
import { COLOURS } from '../sample-data';

/** What stands in for content that is still loading. The cards name themselves in their body. */
@Component({
  selector: 'app-ui-placeholders',
  imports: [InertLinkDirective, PageHeaderComponent],
  templateUrl: './ui-placeholders.component.html',
  styles: `
    /* As high as a button with words. */
    .btn.placeholder {
      display: inline-block;
    }
  `,
})
export default class UiPlaceholdersComponent {
  protected readonly colours = COLOURS;
}
