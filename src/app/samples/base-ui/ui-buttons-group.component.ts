/*
 * Supplies the button group samples with labels, sizes and menu directions, and hands the
 * dropdowns to `endWithPage` for their end. The class keeps no record of open menus; Bootstrap
 * holds that state.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component } from '@angular/core';
import { Dropdown } from 'bootstrap';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { endWithPage } from '../end-with-page';
import { SampleCardComponent } from '../sample-card.component';
import { SIDE_MENUS } from './side-menu';

/** Groups of buttons; Bootstrap's own script opens their menus. */
@Component({
  selector: 'app-ui-buttons-group',
  imports: [NgTemplateOutlet, PageHeaderComponent, SampleCardComponent],
  templateUrl: './ui-buttons-group.component.html',
  styleUrl: './menus.scss',
})
export default class UiButtonsGroupComponent {
  protected readonly sides = ['Left', 'Middle', 'Right'];
  protected readonly sizes = [
    { size: 'btn-group-lg', look: 'btn-primary', label: 'Large button group' },
    { size: '', look: 'btn-secondary', label: 'Default button group' },
    { size: 'btn-group-sm', look: 'btn-light', label: 'Small button group' },
  ];
  protected readonly sideMenus = SIDE_MENUS;
  /**
   * An empty string adds no direction class, which leaves Bootstrap's default, a menu below its
   * toggle.
   */
  protected readonly directions = ['', 'dropstart', 'dropend', 'dropup'];

  constructor() {
    // `hide` closes an open menu and ends its positioning by Popper; on a closed menu it does
    // nothing.
    endWithPage(Dropdown, '[data-bs-toggle=dropdown]', (menu) => menu.hide());
  }
}
