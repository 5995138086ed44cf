import { Component } from '@angular/core';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { SampleCardComponent } from '../sample-card.component';
import { COLOURS } from '../sample-data';

@Component({
  selector: 'app-ui-spinner',
  imports: [PageHeaderComponent, SampleCardComponent],
  templateUrl: './ui-spinner.component.html',
})
export default class UiSpinnerComponent {
  protected readonly colours = COLOURS;
  protected readonly kinds = ['spinner-border', 'spinner-grow'];
  /** Width and height of each pair; the last one has the small size that the spinners bring. */
  protected readonly sizes = ['2.813rem', '2rem', '1.5rem', ''];
}
