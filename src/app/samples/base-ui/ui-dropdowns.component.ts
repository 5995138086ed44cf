import { NgTemplateOutlet } from '@angular/common';
import { Component } from '@angular/core';
import { Dropdown } from 'bootstrap';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { endWithPage } from '../end-with-page';
import { InertLinkDirective } from '../inert-link.directive';
import { SampleCardComponent } from '../sample-card.component';
import { SampleNoteComponent } from '../sample-note.component';
import { SIDE_MENUS } from './side-menu';
import { CARDS } from './ui-dropdowns.data';

/**
 * Menus; Bootstrap's own script opens and closes them as their toggles say. Without Angular's forms the
 * browser itself checks and sends the form in one of them, and its fields have no names to send.
 */
@Component({
  selector: 'app-ui-dropdowns',
  imports: [
    InertLinkDirective,
    NgTemplateOutlet,
    PageHeaderComponent,
    SampleCardComponent,
    SampleNoteComponent,
  ],
  templateUrl: './ui-dropdowns.component.html',
  styleUrl: './menus.scss',
})
export default class UiDropdownsComponent {
  protected readonly rows = [CARDS.slice(0, 22), CARDS.slice(22)];
  protected readonly sideMenus = SIDE_MENUS;

  constructor() {
    endWithPage(Dropdown, '[data-bs-toggle=dropdown]', (menu) => menu.hide());
  }
}
