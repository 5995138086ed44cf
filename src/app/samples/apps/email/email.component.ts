/*
 * Keeps the sample mails, folders and menus of an inbox page, together with the tick state of its
 * rows. That state lives apart from the mails: one signal for the box above the list and one
 * signal for each mail, matched by index. A change of the upper box reaches the rows when
 * toggleAllCheckboxes runs.
 */
import { Component, signal } from '@angular/core';
import { routes } from '../../../core/route-names';
import { MenuComponent } from '../../../ui/menu.component';
import { PageHeaderComponent } from '../../../ui/page-header.component';

interface Mail {
  readonly from: string;
  readonly subject: string;
  readonly time: string;
  readonly unread?: boolean;
  readonly clip?: boolean;
  /**
   * Holds an icon name followed by a colour class, such as 'star-filled text-warning', and not a
   * yes or no.
   */
  readonly star?: string;
}

/**
 * Stands in for the subject of several mails, so the subject cannot serve as a unique key.
 */
const PLAIN = 'Please find below what we agreed on this week';

@Component({
  selector: 'app-email',
  imports: [MenuComponent, PageHeaderComponent],
  templateUrl: './email.component.html',
  styleUrl: './email.component.scss',
})
export default class EmailComponent {
  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'Application' },
    { text: 'Inbox' },
  ];
  /**
   * The 5 is part of the text and is not counted; it agrees with the five mails marked unread
   * below and needs a change by hand when they change.
   */
  protected readonly folders = [
    { text: 'Inbox (5)', icon: 'download' },
    { text: 'Important', icon: 'star' },
    { text: 'Sent Mail', icon: 'send' },
    { text: 'Drafts', icon: 'file-text' },
    { text: 'Trash', icon: 'trash' },
  ];
  /** A line divides the groups of a menu. */
  protected readonly menus = [
    {
      text: 'Select',
      groups: [
        ['All', 'None'],
        ['Read', 'Unread'],
      ],
    },
    {
      text: 'Actions',
      groups: [['Reply', 'Forward', 'Archive'], ['Mark As Read', 'Mark As Unread'], ['Delete']],
    },
    {
      label: 'Folders',
      icon: 'folder',
      groups: [['Social', 'Forums', 'Updates'], ['Spam', 'Trash'], ['New']],
    },
    {
      label: 'Labels',
      icon: 'tag',
      groups: [
        ['Work', 'Family', 'Social'],
        ['Primary', 'Promotions', 'Forums'],
      ],
    },
  ];
  protected readonly mails: readonly Mail[] = [
    {
      from: 'Aline',
      subject: 'The plan for the open day',
      time: '8:42 AM',
      unread: true,
      clip: true,
      star: 'star-filled text-warning',
    },
    { from: 'Example Books', subject: PLAIN, time: '7:15 AM', unread: true },
    { from: 'Boris', subject: PLAIN, time: '13 Jan' },
    { from: 'Coumba', subject: 'Pictures of the trip', time: 'Jan 12' },
    { from: 'Example Travel', subject: PLAIN, time: '10 Jan' },
    { from: 'me, Driss (3)', subject: 'Chairs for the hall', time: 'Jan 9' },
    { from: 'Estelle', subject: PLAIN, time: '4 Jan', unread: true },
    { from: 'Example Supplies', subject: 'Your order is on its way', time: 'Jan 2', clip: true },
    { from: 'Farid', subject: PLAIN, time: '12/28/23', unread: true },
    {
      from: 'Example Library',
      subject: PLAIN,
      time: '12/21/23',
      unread: true,
      star: 'star text-warning',
    },
  ];

  protected readonly checkAll = signal(false);
  /**
   * Must stay below mails, because fields are set from top to bottom. Ten mails give ten signals,
   * and checked[0] belongs to the first mail.
   */
  protected readonly checked = this.mails.map(() => signal(false));

  /** The rows follow the box above them, never the other way round. */
  protected toggleAllCheckboxes(): void {
    // Copies the present value of checkAll, which therefore has to be updated before this runs. If
    // it is true, a row that was already ticked stays ticked and the others join it.
    for (const box of this.checked) box.set(this.checkAll());
  }
}
