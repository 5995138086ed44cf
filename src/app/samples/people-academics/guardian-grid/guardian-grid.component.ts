/*
 * Prepares the guardian cards, the filter fields and the trail for a template that also draws the
 * shared dialogs. The cards are computed once, when the component is created, from a fixed table
 * of names and dates, so no data service is involved.
 */
import { Component, signal } from '@angular/core';
import { routes } from '../../../core/route-names';
import { SampleFieldsComponent } from '../../sample-list/sample-fields.component';
import { SampleField, SampleValues } from '../../sample-list/sample-list.model';
import { GuardianDialogsComponent } from '../guardians/guardian-dialogs.component';
import { CHILDREN, GUARDIANS } from '../guardians/guardian-names';
import { GuardianViewsComponent } from '../guardians/guardian-views.component';
import { PAGE } from '../../../ui/page';

/** One choice for the filter and both dialogs. */
const CITIES: SampleField = {
  label: 'Child',
  as: 'several',
  options: CHILDREN,
  name: 'selectedCities2',
};

/**
 * Each entry is guardian, child and date, in that order, because the cards take them apart by
 * position. The place in the table also settles the code, the pictures and the phone number, so
 * inserting an entry shifts these for those after it.
 */
const FAMILIES = [
  ['Adama', 'Lina', '25 Mar 2024'],
  ['Beatriz', 'Mateo', '18 Mar 2024'],
  ['Clara', 'Noel', '14 Mar 2024'],
  ['Desmond', 'Ruth', '27 Feb 2024'],
  ['Elodie', 'Paul', '13 Feb 2024'],
  ['Farid', 'Yasmin', '11 Feb 2024'],
  ['Greta', 'Jonas', '24 Jan 2024'],
  ['Hugo', 'Emma', '19 Jan 2024'],
  ['Ines', 'Rafael', '08 Jan 2024'],
  ['Joseph', 'Grace', '22 Dec 2023'],
  ['Karima', 'Samir', '15 Dec 2023'],
  ['Leonard', 'Alice', '11 Dec 2023'],
];

/** The guardians as cards, to look at. */
@Component({
  selector: 'app-guardian-grid',
  imports: [PAGE, GuardianDialogsComponent, GuardianViewsComponent, SampleFieldsComponent],
  templateUrl: './guardian-grid.component.html',
})
export default class GuardianGridComponent {
  protected readonly routes = routes;
  protected readonly values = signal<SampleValues>({});
  protected readonly child = [CITIES];
  protected readonly filter: readonly SampleField[] = [
    { label: 'Guardian Name', options: GUARDIANS, clearable: true },
    CITIES,
  ];
  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'Peoples' },
    { text: 'Guardian' },
  ];
  /**
   * The first entry gives G153735, picture 01 and a phone number ending in 2301. The twelfth has
   * index 11 and gives G153724, picture 12 and 2301 + 187 = 2488. Padding to two digits keeps the
   * picture names in step with files such as parent-01.jpg.
   */
  protected readonly cards = FAMILIES.map(([name, child, added], index) => {
    const picture = `${index + 1}`.padStart(2, '0');
    return {
      code: `G${153735 - index}`,
      name,
      added: `Added on ${added}`,
      picture: `assets/img/parents/parent-${picture}.jpg`,
      child,
      childPicture: `assets/img/students/student-${picture}.jpg`,
      contact: [
        { label: 'Email', value: `${name.toLowerCase()}@example.com` },
        { label: 'Phone', value: `+1 555 010 ${2301 + index * 17}` },
      ],
    };
  });
}
