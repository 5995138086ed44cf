import { NgTemplateOutlet } from '@angular/common';
import { Component, ViewEncapsulation } from '@angular/core';
import 'bootstrap';
import { DialogComponent } from '../../ui/dialog.component';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { SampleCardComponent } from '../sample-card.component';
import { CARDS, CELLS, FIELDS, FORMS, LONG_TEXT } from './sample-dialogs';

/** Every width, place and way to close that a dialog may have. The sample forms are the browser's own. */
@Component({
  selector: 'app-ui-modals',
  imports: [DialogComponent, NgTemplateOutlet, PageHeaderComponent, SampleCardComponent],
  encapsulation: ViewEncapsulation.None,
  templateUrl: './ui-modals.component.html',
  styleUrl: './ui-modals.component.scss',
})
export default class UiModalsComponent {
  protected readonly cards = CARDS;
  protected readonly cells = CELLS;
  protected readonly fields = FIELDS;
  protected readonly forms = FORMS;
  protected readonly longText = LONG_TEXT;
}
