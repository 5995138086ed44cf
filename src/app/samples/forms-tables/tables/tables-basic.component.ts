import { NgTemplateOutlet } from '@angular/common';
import { Component } from '@angular/core';
import { BadgeColor } from '../../../ui/status-badge.component';
import { SampleCardComponent } from '../../sample-card.component';
import { PAGE } from '../../../ui/page';

const picture = (number: number) =>
  `assets/img/profiles/avatar-${String(number).padStart(2, '0')}.jpg`;
const pictures = (...numbers: number[]) => numbers.map(picture);

const PEOPLE = [
  ['Mamadou', 'Lefèvre', 'mamadou@example.com'],
  ['Sonia', 'Okonjo', 'sonia@example.com'],
  ['Emil', 'Baldé', 'emil@example.com'],
];

const THEME: readonly BadgeColor[] = [
  'primary',
  'secondary',
  'success',
  'danger',
  'warning',
  'info',
  'light',
  'dark',
];

/** One way of styling a table per card; nothing on the page does anything. */
@Component({
  selector: 'app-tables-basic',
  imports: [PAGE, NgTemplateOutlet, SampleCardComponent],
  templateUrl: './tables-basic.component.html',
  styleUrl: './tables-basic.component.scss',
})
export default class TablesBasicComponent {
  protected readonly peopleTables = [
    { title: 'Basic Table', style: '', people: PEOPLE },
    { title: 'Striped Rows', style: 'table-striped', people: PEOPLE },
    { title: 'Bordered Table', style: 'table-bordered', people: PEOPLE },
    {
      title: 'Borderless Table',
      style: 'table-borderless',
      people: PEOPLE.map((person) => person.map((text) => text.replace('@', ''))),
    },
    { title: 'Hover Rows', style: 'table-hover', people: PEOPLE },
  ];

  protected readonly contextual = [
    { style: '', name: 'Default' },
    ...THEME.map((color) => ({
      style: `table-${color}`,
      name: color.charAt(0).toUpperCase() + color.slice(1),
    })),
  ];
  protected readonly nineRows = Array.from({ length: 9 }, (_, index) => index);

  protected readonly transactions: readonly {
    user: string;
    id: string;
    created: string;
    status: string;
    color: BadgeColor;
  }[] = [
    {
      user: 'Nadia Berthelot',
      id: '#5182-3467',
      created: '24 May 2022',
      status: 'Fixed',
      color: 'primary',
    },
    {
      user: 'Oumar Lindgren',
      id: '#5182-3412',
      created: '02 July 2022',
      status: 'In Progress',
      color: 'warning',
    },
    {
      user: 'Petra Soumah',
      id: '#5182-3423',
      created: '15 April 2022',
      status: 'Completed',
      color: 'success',
    },
    {
      user: 'Raoul Danso',
      id: '#5182-3456',
      created: '17 March 2022',
      status: 'Pending',
      color: 'danger',
    },
  ];

  protected readonly orders = [
    ['2022R-01', '27-010-2022', 'Sekou Marchand'],
    ['2022R-02', '28-10-2022', 'Tilda Conté'],
    ['2022R-03', '22-10-2022', 'Ulysse Amara'],
    ['2022R-04', '29-09-2022', 'Violette Kaba'],
  ];
  protected readonly orderTables = [
    {
      title: 'Striped rows',
      style: 'table-striped',
      button: 'btn-success',
      icon: 'ti-download',
      text: 'Download',
    },
    {
      title: 'Striped columns',
      style: 'table-striped-columns',
      button: 'btn-danger',
      icon: 'ti-trash',
      text: 'Delete',
    },
  ];

  protected readonly payments = [
    { name: 'Wanda Cissé', date: '25-Apr-2021', status: 'Paid' },
    { name: 'Xavier Toure', date: '29-April-2022', status: 'Pending' },
    { name: 'Yasmine Roth', date: '30-Nov-2022', status: 'Paid' },
    { name: 'Zacharie Bangoura', date: '01-Jan-2022', status: 'Paid' },
    { name: 'Adele Sacko', date: '14-Feb-2022', status: 'Pending' },
  ];
  protected readonly paymentColors = { Paid: 'success', Pending: 'danger' } as const;

  protected readonly managers: readonly {
    name: string;
    picture: string;
    email: string;
    category: string;
    color: BadgeColor;
    team: readonly string[];
    more: string;
    progress: number;
  }[] = [
    {
      name: 'Bintou Keller',
      picture: picture(2),
      email: 'bintou@example.com',
      category: 'Fashion',
      color: 'primary',
      team: pictures(1, 3, 4),
      more: '+5',
      progress: 52,
    },
    {
      name: 'Cedric Fofana',
      picture: picture(11),
      email: 'cedric@example.com',
      category: 'Clothing',
      color: 'warning',
      team: pictures(5, 6),
      more: '+6',
      progress: 40,
    },
    {
      name: 'Doris Camus',
      picture: picture(14),
      email: 'doris@example.com',
      category: 'Electronics',
      color: 'dark',
      team: pictures(7, 8, 9),
      more: '+2',
      progress: 17,
    },
    {
      name: 'Ebou Vasquez',
      picture: picture(16),
      email: 'ebou@example.com',
      category: 'Sports',
      color: 'danger',
      team: pictures(10, 12),
      more: '+5',
      progress: 72,
    },
  ];

  protected readonly invoices = [
    {
      id: 'IN-2032',
      name: 'Farida Moreau',
      picture: picture(3),
      email: 'farida@example.com',
      status: 'Paid',
      badge: 'badge-soft-success',
      icon: 'ti-check',
      date: 'Jul 26,2022',
    },
    {
      id: 'IN-2022',
      name: 'Gilles Diaby',
      picture: picture(6),
      email: 'gilles@example.com',
      status: 'Paid',
      badge: 'badge-soft-success',
      icon: 'ti-check',
      date: 'Mar 14,2022',
    },
    {
      id: 'IN-2014',
      name: 'Hawa Jensen',
      picture: picture(9),
      email: 'hawa@example.com',
      status: 'Cancelled',
      badge: 'badge-soft-danger',
      icon: 'ti-x',
      date: 'Feb 1,2022',
    },
    {
      id: 'IN-2036',
      name: 'Ivan Soumaré',
      picture: picture(1),
      email: 'ivan@example.com',
      status: 'Refunded',
      badge: 'text-bg-light',
      icon: 'ti-arrow-back-up',
      date: 'Apr 24,2022',
    },
  ];

  protected readonly heads: readonly {
    name: string;
    picture: string;
    category: string;
    role: string;
    color: BadgeColor;
    email: string;
    team: readonly string[];
    more: string;
    progress: number;
    revenue: string;
  }[] = [
    {
      name: 'Judith Barry',
      picture: picture(13),
      category: 'Manufacturer',
      role: 'Team Lead',
      color: 'primary',
      email: 'judith@example.com',
      team: pictures(2, 4, 6),
      more: '+4',
      progress: 52,
      revenue: '$10,984.29',
    },
    {
      name: 'Karim Novak',
      picture: picture(8),
      category: 'Managing Director',
      role: 'Director',
      color: 'warning',
      email: 'karim@example.com',
      team: pictures(1, 5, 7, 9),
      more: '+4',
      progress: 91,
      revenue: '$1.4billion',
    },
    {
      name: 'Lamine Ortega',
      picture: picture(11),
      category: 'Service Manager',
      role: 'Manager',
      color: 'success',
      email: 'lamine@example.com',
      team: pictures(3, 12),
      more: '+10',
      progress: 45,
      revenue: '$7,123.21',
    },
    {
      name: 'Maud Kanté',
      picture: picture(5),
      category: 'Recruiter',
      role: 'Employee',
      color: 'danger',
      email: 'maud@example.com',
      team: pictures(10, 14, 16),
      more: '+6',
      progress: 21,
      revenue: '$2,325.45',
    },
  ];

  protected readonly handles = [
    ['Noel', 'Tounkara', '@noelt'],
    ['Olga', 'Sidibé', '@osidibe'],
    ['Prosper', 'Winter', '@pwinter'],
  ];

  protected readonly headStyles: readonly BadgeColor[] = [
    'primary',
    'secondary',
    'success',
    'warning',
    'info',
    'danger',
    'dark',
    'light',
  ];
}
