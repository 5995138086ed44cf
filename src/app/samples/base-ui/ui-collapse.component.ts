/*
 * Shows the collapse samples from a template without data; the bare `bootstrap` import brings the
 * click handlers that fold them.
 */
import { Component } from '@angular/core';
import 'bootstrap';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { SampleCardComponent } from '../sample-card.component';

@Component({
  selector: 'app-ui-collapse',
  imports: [PageHeaderComponent, SampleCardComponent],
  templateUrl: './ui-collapse.component.html',
})
export default class UiCollapseComponent {}
