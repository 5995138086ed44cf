import { NgTemplateOutlet } from '@angular/common';
import { Component } from '@angular/core';
import { PageHeaderComponent } from '../../../ui/page-header.component';
import { SampleCardComponent } from '../../sample-card.component';

/** Labels that stand in their empty field and move to its edge. Their styles come with this page. */
@Component({
  selector: 'app-form-floating-labels',
  imports: [NgTemplateOutlet, PageHeaderComponent, SampleCardComponent],
  templateUrl: './form-floating-labels.component.html',
  styleUrl: './form-floating-labels.component.scss',
})
export default class FormFloatingLabelsComponent {
  protected readonly colours = ['primary', 'secondary', 'warning', 'info', 'success', 'danger'];
}
