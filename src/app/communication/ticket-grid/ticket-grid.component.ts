/*
 * Supplies a board of example tickets and the comments that go with them. TICKETS refers to the
 * shared people of ticket-samples, and the two colour tables turn a ticket's status or priority
 * text into a badge colour. The class mainly hands these constants on, because a template reads
 * only members of its class. With encapsulation switched off, the stylesheet applies to the whole
 * document while it is loaded, so its selectors must be narrow enough to spare other pages.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, signal, ViewEncapsulation } from '@angular/core';
import { routes } from '../../core/route-names';
import { BadgeColor } from '../../ui/status-badge.component';
import { TicketCommentComponent } from '../ticket-parts/ticket-comment.component';
import { TicketCountsComponent } from '../ticket-parts/ticket-counts.component';
import { TicketHeadComponent } from '../ticket-parts/ticket-head.component';
import {
  ANSWER,
  AWA,
  INES,
  IMPACT,
  KOFI,
  LINA,
  LOGS,
  NADIA,
  PRIORITY_COLORS,
  SCREENSHOT,
  TOMAS,
} from '../ticket-parts/ticket-samples';
import { TicketToolbarComponent } from '../ticket-parts/ticket-toolbar.component';
import { TicketVisibilityComponent } from '../ticket-parts/ticket-visibility.component';
import { PAGE } from '../../ui/page';

/**
 * The keys must equal the `status` texts in TICKETS letter for letter: 'InProgress' gives
 * 'warning', while 'Inprogress' would give undefined. The type accepts any string as a key, so the
 * compiler does not report a status without a colour.
 */
const STATUS_COLORS: Readonly<Record<string, BadgeColor>> = {
  Open: 'danger',
  InProgress: 'warning',
  Closed: 'success',
  Reopened: 'info',
};

/**
 * A new entry needs a status that STATUS_COLORS knows and a priority that PRIORITY_COLORS knows.
 * `comments` and `updated` are finished texts; nothing is counted or calculated from them.
 */
const TICKETS = [
  {
    category: 'IT Support',
    priority: 'High',
    reference: '#TK0003',
    title: 'Laptop Issue',
    status: 'Open',
    updated: 'Updated 22 hours ago',
    comments: '9 Comments',
    pupil: NADIA,
    assignee: AWA,
  },
  {
    category: 'Maintenance',
    priority: 'Low',
    reference: '#TK0004',
    title: 'Air Conditioning Problem in Classroom',
    status: 'InProgress',
    updated: 'Updated 20 hours ago',
    comments: '15 Comments',
    pupil: INES,
    assignee: KOFI,
  },
  {
    category: 'Transportation Issue',
    priority: 'Medium',
    reference: '#TK0003',
    title: 'School Bus Route Issue',
    status: 'Closed',
    updated: 'Updated 15 hours ago',
    comments: '12 Comments',
    pupil: NADIA,
    assignee: LINA,
  },
  {
    category: 'Library',
    priority: 'Medium',
    reference: '#TK0002',
    title: 'Library Book Request',
    status: 'Reopened',
    updated: 'Updated 05 hours ago',
    comments: '13 Comments',
    pupil: INES,
    assignee: TOMAS,
  },
];

/** What a board of tickets looks like. Nothing here is sent. */
@Component({
  selector: 'app-ticket-grid',
  imports: [
    PAGE,
    NgTemplateOutlet,
    TicketCommentComponent,
    TicketCountsComponent,
    TicketHeadComponent,
    TicketToolbarComponent,
    TicketVisibilityComponent,
  ],
  encapsulation: ViewEncapsulation.None,
  templateUrl: './ticket-grid.component.html',
  styleUrl: './ticket-grid.component.scss',
})
export default class TicketGridComponent {
  protected readonly routes = routes;
  protected readonly tickets = TICKETS;
  protected readonly priorityColors = PRIORITY_COLORS;
  protected readonly statusColors = STATUS_COLORS;
  protected readonly answer = ANSWER;
  protected readonly agent = AWA;
  protected readonly pupil = NADIA;
  /**
   * Starts as true, and no method of the class changes it.
   */
  protected readonly isNoted = signal(true);
  /**
   * Each entry fits the input of TicketCommentComponent. Fields left out simply don't appear
   * there: only the first entry has a heading and a file, and only the second a role.
   */
  protected readonly comments = [
    {
      author: NADIA,
      updated: 'Updated 5 hours ago',
      heading: 'Impact on Work',
      text: IMPACT,
      files: [SCREENSHOT],
      comments: '9 Comments',
    },
    {
      author: AWA,
      role: 'Support Agent',
      updated: 'Updated 5 hours ago',
      text: ANSWER,
      comments: '5 Comments',
    },
    { author: KOFI, updated: 'Updated 6 hours ago', text: LOGS, comments: '7 Comments' },
    { author: INES, updated: 'Updated 8 hours ago', text: LOGS, comments: '9 Comments' },
  ];
}
