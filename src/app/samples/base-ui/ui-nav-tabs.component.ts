/*
 * Describes ten sets of tabs as data and completes them for the template. A set names its panes
 * and may leave out the tab names, the open tab and the column width; the component fills those
 * gaps and derives an id for each tab from that of its pane. Tabs and names are matched by
 * position, so their order matters.
 */
import { Component } from '@angular/core';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { TabsDirective } from '../../ui/tabs.directive';
import { SampleCardComponent } from '../sample-card.component';

interface TabSet {
  readonly title: string;
  readonly look: string;
  /**
   * A tab id is derived from each of these, so they must differ across all sets, not only within
   * one.
   */
  readonly panes: readonly string[];
  readonly names?: readonly string[];
  /**
   * Counts from 0, so 1 opens the second tab.
   */
  readonly active?: number;
  readonly width?: string;
  /** An upright set has its tabs on one side, in a list with this id, and its panes in another. */
  readonly side?: { readonly list: string; readonly panes: string; readonly isEnd: boolean };
}

const MESSAGES = ['Home', 'Profile', 'Messages'];
const SETTINGS = ['Home', 'Profile', 'Settings'];
/**
 * For the name solid this gives solid-tab1, solid-tab2 and solid-tab3.
 */
const threePanes = (name: string) => [1, 2, 3].map((number) => `${name}-tab${number}`);

const SETS: readonly TabSet[] = [
  {
    title: 'Default Tabs',
    look: 'nav-tabs',
    panes: ['home', 'profile', 'message'],
    names: SETTINGS,
    active: 1,
  },
  {
    title: 'Tabs Justified',
    look: 'nav-pills nav-justified square',
    panes: ['home2', 'profile2', 'messages2'],
    names: SETTINGS,
    active: 1,
  },
  { title: 'Solid Tabs', look: 'solid', panes: threePanes('solid') },
  {
    title: 'Solid Justified',
    look: 'solid nav-justified',
    panes: threePanes('solid-justified'),
    width: 'col-md-6',
  },
  {
    title: 'Solid Rounded',
    look: 'solid solid-success',
    panes: threePanes('solid-rounded'),
    width: 'col-md-6',
  },
  {
    title: 'Rounded Justified',
    look: 'solid solid-success nav-justified',
    panes: threePanes('solid-rounded-justified'),
    width: 'col-md-6',
  },
  {
    title: 'Tabs Bordered',
    look: 'nav-underline',
    panes: ['home-b1', 'profile-b1', 'messages-b1'],
    active: 1,
  },
  {
    title: 'Tabs Bordered Justified',
    look: 'nav-underline underline-success nav-justified',
    panes: ['home-b2', 'profile-b2', 'messages-b2'],
    active: 1,
  },
  {
    title: 'Tabs Vertical Left',
    look: 'nav-pills',
    panes: ['v-pills-home', 'v-pills-profile', 'v-pills-messages'],
    side: { list: 'v-pills-tab', panes: 'v-pills-tabContent', isEnd: false },
  },
  {
    title: 'Tabs Vertical Right',
    look: 'nav-pills pills-secondary',
    panes: ['v-pills-home2', 'v-pills-profile2', 'v-pills-messages2'],
    side: { list: 'v-pills-tab2', panes: 'v-pills-tabContent-right', isEnd: true },
  },
];

@Component({
  selector: 'app-ui-nav-tabs',
  imports: [PageHeaderComponent, SampleCardComponent, TabsDirective],
  templateUrl: './ui-nav-tabs.component.html',
  styleUrl: './ui-nav-tabs.component.scss',
})
export default class UiNavTabsComponent {
  /**
   * The spread comes first so that the filled-in width wins over a missing one. A tab id puts -tab
   * before the number that ends the pane id: home2 becomes home-tab2, and home, where the pattern
   * matches the empty end, becomes home-tab. The pattern must not be global, or home2 would match
   * twice and end as home-tab2-tab.
   */
  protected readonly sets = SETS.map((set) => {
    // A set that leaves these out gets Messages as its third name, its first tab open and the
    // width col-xl-6.
    const { panes, names = MESSAGES, active = 0, width = 'col-xl-6' } = set;
    return {
      ...set,
      width,
      tabs: panes.map((pane, place) => ({
        pane,
        id: pane.replace(/\d*$/, (number) => `-tab${number}`),
        name: names[place],
        isActive: place === active,
      })),
    };
  });

  protected readonly texts = [
    'Welcome to your dashboard. Here you find what happened at your school today.',
    'These are the details of your profile. You can change your name, your picture and your address.',
    'Your messages stand here, the newest first. Open one to read it and to answer.',
  ];
}
