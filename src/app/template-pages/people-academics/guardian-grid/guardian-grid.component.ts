/*
 * Draws a page of guardian cards from sample data held in the code. FAMILIES supplies the names
 * and dates, and the component derives code, pictures and contact lines from each entry's position
 * once, when it is created. The filter and the dialogs share one selection signal, so a choice
 * made in one place shows in the others.
 */
import { Component, signal } from '@angular/core';
import { NgTemplateOutlet } from '@angular/common';
import { FormsModule } from '@angular/forms';
import { NgSelectComponent } from '@ng-select/ng-select';
import { routes } from '../../../core/route-names';
import { AvatarComponent } from '../../../ui/avatar.component';
import { ChoiceComponent } from '../../../ui/choice.component';
import { LIST_PAGE } from '../../../ui/list-page';
import { PersonCellComponent } from '../../../ui/person-cell.component';
import { GuardianDialogsComponent } from '../guardians/guardian-dialogs.component';
import { CHILDREN, GUARDIANS } from '../guardians/guardian-names';
import { GuardianViewsComponent } from '../guardians/guardian-views.component';

/**
 * Each entry is guardian, child and date text, in the order the destructuring in cards expects.
 * Position matters as well: moving an entry changes its code, pictures and phone number.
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
  imports: [
    LIST_PAGE,
    AvatarComponent,
    ChoiceComponent,
    FormsModule,
    GuardianDialogsComponent,
    GuardianViewsComponent,
    NgSelectComponent,
    NgTemplateOutlet,
    PersonCellComponent,
  ],
  templateUrl: './guardian-grid.component.html',
})
export class GuardianGridComponent {
  protected readonly routes = routes;
  protected readonly guardians = GUARDIANS;
  /**
   * The options are the children's names, despite the field's name; label and code are the same
   * text.
   */
  protected readonly cities = CHILDREN.map((name) => ({ name, code: name }));
  /** One choice for the filter and both dialogs. */
  protected readonly selectedCities2 = signal<readonly object[]>([]);
  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'Peoples' },
    { text: 'Guardian' },
  ];
  /**
   * The first entry gets picture '01' and code G153735; the twelfth, at index 11, gets '12' and
   * G153724, and its phone number ends in 2301 + 187 = 2488. A thirteenth entry would need a
   * parent-13 and a student-13 image among the assets.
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
