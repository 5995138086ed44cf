/*
 * Holds the sample data for the list group page: services with icons, state classes, counts and
 * rows. The data is fixed, and the template turns it into lists. The full list of services and its
 * shorter form come from one constant, so a change to a service can show in both.
 */
import { Component } from '@angular/core';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { SampleCardComponent } from '../sample-card.component';
import { COLOURS } from '../sample-data';

/**
 * With as const the entries are readonly and keep their literal types, so code that assigns to one
 * does not compile.
 */
const SERVICES = [
  { name: 'Slack Collaboration', icon: 'ti ti-brand-slack' },
  { name: 'Nextcloud File Sharing', icon: 'ti ti-brand-nextcloud' },
  { name: 'Zoom Video Meetings', icon: 'ti ti-brand-zoom' },
  { name: 'Notion Workspace', icon: 'ti ti-brand-notion' },
  { name: 'Stripe Billing System', icon: 'ti ti-brand-stripe' },
] as const;

@Component({
  selector: 'app-ui-list-group',
  imports: [PageHeaderComponent, SampleCardComponent],
  templateUrl: './ui-list-group.component.html',
  styleUrl: './ui-list-group.component.scss',
})
export default class UiListGroupComponent {
  protected readonly services = SERVICES;
  /**
   * Four of the five services remain, since the one whose name starts with Notion is dropped. The
   * filter returns a new array and leaves SERVICES whole.
   */
  protected readonly basic = SERVICES.filter(({ name }) => !name.startsWith('Notion'));
  protected readonly colours = COLOURS;

  protected readonly marked = [
    {
      title: 'Active Items',
      note: 'The class .active marks the present choice.',
      isMuted: true,
      first: 'active',
    },
    {
      title: 'Disabled Items',
      note: 'The class .disabled makes an item look disabled.',
      isMuted: false,
      first: 'disabled',
    },
  ];
  protected readonly editions = [
    { name: 'Basic edition', count: 865 },
    { name: 'Standard edition', count: 140 },
    { name: 'Extended edition', count: 85 },
  ];
  /**
   * Only the first look is a class of Bootstrap itself; from-sm and from-md need rules in a style
   * sheet of the application.
   */
  protected readonly horizontal = [
    {
      look: 'list-group-horizontal',
      items: [
        { name: 'Slack', icon: 'ti ti-brand-slack' },
        { name: 'Zoom', icon: 'ti ti-brand-zoom' },
        { name: 'Trello', icon: 'ti ti-brand-trello' },
      ],
    },
    {
      look: 'from-sm',
      items: [
        { name: 'Notion', icon: 'ti ti-brand-notion' },
        { name: 'Stripe', icon: 'ti ti-brand-stripe' },
        { name: 'Dropbox', icon: 'ti ti-box' },
      ],
    },
    {
      look: 'from-md',
      items: [
        { name: 'GitHub', icon: 'ti ti-brand-github' },
        { name: 'Discord', icon: 'ti ti-brand-discord' },
        { name: 'Asana', icon: 'ti ti-brand-asana' },
      ],
    },
  ];
  /**
   * The counts are strings here, unlike those of the editions, because 15+ is no number.
   */
  protected readonly counted = [
    { name: 'New Task Assignments', count: '5', colour: 'primary' },
    { name: 'Upcoming Meetings', count: '3', colour: 'success' },
    { name: 'System Notifications', count: '15+', colour: 'danger' },
    { name: 'Completed Projects', count: '8', colour: 'success' },
    { name: 'Overdue Tasks', count: '2', colour: 'warning' },
  ];
}
