/*
 * Holds the fixed data for one example ticket page. The people, texts and file name come from
 * ticket-samples; the dates, choices and one reply are written here. The class has no inputs,
 * signals or methods, so its fields keep the same values for as long as the page lives. `impact`,
 * `answer` and the entries of `advice` are shaped as TicketCommentComponent takes a comment.
 */
import { Component } from '@angular/core';
import { TicketCommentComponent } from '../ticket-parts/ticket-comment.component';
import { TicketHeadComponent } from '../ticket-parts/ticket-head.component';
import {
  AGENT_NAMES,
  ANSWER,
  AWA,
  IMPACT,
  KOFI,
  LOGS,
  NADIA,
  SCREENSHOT,
} from '../ticket-parts/ticket-samples';
import { TicketVisibilityComponent } from '../ticket-parts/ticket-visibility.component';
import { PAGE } from '../../ui/page';

/** What one ticket looks like: always the same. Nothing here is sent. */
@Component({
  selector: 'app-ticket-details',
  imports: [PAGE, TicketCommentComponent, TicketHeadComponent, TicketVisibilityComponent],
  templateUrl: './ticket-details.component.html',
})
export default class TicketDetailsComponent {
  protected readonly statuses = ['Closed', 'Reopened', 'Inprogress'];
  /**
   * `slice(0, 3)` offers the first three agents, Awa, Kofi and Lina, so their order in
   * ticket-samples decides who appears.
   */
  protected readonly choices = [
    { label: 'Change Priority', options: ['High', 'Low', 'Medium'] },
    { label: 'Assign To', options: AGENT_NAMES.slice(0, 3) },
    { label: 'Ticket Status', options: ['Open', 'Closed'] },
  ];
  /**
   * Only the two people carry a photo; the other facts are plain text.
   */
  protected readonly facts = [
    { label: 'User', value: NADIA.name, photo: NADIA.photo },
    { label: 'Support Agent', value: AWA.name, photo: AWA.photo },
    { label: 'Category', value: 'Repair & Service' },
    { label: 'Email', value: 'nadia@example.com' },
    { label: 'Last Updated / Closed On', value: '25 May 2024' },
  ];

  protected readonly impact = {
    author: NADIA,
    updated: 'Updated 5 hours ago',
    text: IMPACT,
    files: [SCREENSHOT],
    comments: '1 Comments',
  };
  protected readonly answer = {
    author: AWA,
    role: 'Support Agent',
    updated: 'Updated 5 hours ago',
    text: ANSWER,
    files: [SCREENSHOT],
  };
  /**
   * `Array(4)` has only holes until `fill` puts 'Screenshot.png' into all four places. The second
   * entry has no files, which the comment component accepts.
   */
  protected readonly advice = [
    {
      author: KOFI,
      updated: 'Updated 6 hours ago',
      text: LOGS,
      files: Array<string>(4).fill(SCREENSHOT),
    },
    {
      author: KOFI,
      updated: 'Updated 6 hours ago',
      text: 'Install the pending updates and restart the laptop afterwards.',
    },
  ];
}
