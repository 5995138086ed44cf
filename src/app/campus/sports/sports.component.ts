/*
 * Shows the sports of the school in a paged table and lets a new one be added. The register ties
 * the parts together: the list reads rows from the data service, the columns pick properties of
 * those rows, and the add dialog turns its fields into a body that goes back to the same service.
 * The filter options and the values in the edit dialog are fixed texts, not taken from the loaded
 * rows.
 */
import { Component, inject } from '@angular/core';
import { SportRow } from '../../school-data/data-rows.model';
import { DataService } from '../../school-data/data.service';
import { PagedList } from '../../ui/paged-list';
import { trimmed } from '../../ui/register/fields';
import { RecordPageComponent } from '../../ui/register/register.component';
import { ENGLISH, Register } from '../../ui/register/register.model';

/** The sports that the school offers. */
@Component({
  selector: 'app-sports',
  imports: [RecordPageComponent],
  template: '<app-record-page [register]="register" />',
})
export default class SportsComponent {
  private readonly data = inject(DataService);

  /**
   * The latest year allowed in the add dialog is next year, worked out when the component is
   * created: in 2024 it is 2025. Coach and started year may be missing from a row, and their
   * columns then name '-' as the text for it.
   */
  protected readonly register: Register<SportRow> = {
    title: 'Sports',
    card: 'Sports',
    texts: ENGLISH,
    path: '/sports',
    list: new PagedList<SportRow>({
      read: () => this.data.getSports(),
      reads: 'once',
      matches: 'paged',
      // Name, coach and year are joined into one string to search in. A missing coach or year adds
      // an empty piece, not the word "null" or "undefined".
      searchIn: (row) => [[row.name, row.coach, row.startedYear].join(' ')],
      box: 'typed',
    }),
    filters: [
      { label: 'Name', options: ['Cricket', 'Throwball', 'Football', 'Tennis', 'Basketball'] },
      { label: 'Coach', options: ['Aliou', 'Bakary', 'Cheick', 'Daouda'] },
      {
        label: 'More Filter',
        placeholder: 'Filters',
        options: ['ID', 'Name', 'Coach', 'Started Year', 'Action'],
      },
    ],
    columns: [
      { heading: 'ID', field: 'ids', as: 'id' },
      { heading: 'Name', field: 'name', isName: true },
      { heading: 'Coach', field: 'coach', as: 'person', missing: '-' },
      { heading: 'Started Year', field: 'startedYear', missing: '-' },
    ],
    add: {
      button: 'Add Sport',
      heading: 'Add Sport',
      submit: 'Ajouter le sport',
      sending: 'Création...',
      refused: 'Impossible de créer le sport.',
      waits: true,
      fields: [
        { label: 'Name', name: 'name', required: true },
        { label: 'Coach', name: 'coach' },
        {
          label: 'Started Year',
          name: 'started_year',
          as: 'number',
          min: 1900,
          max: new Date().getFullYear() + 1,
        },
      ],
      // Without a name there is no body. An empty coach or a missing year becomes undefined, which
      // JSON leaves out: 'Football' with neither is sent as name 'Football' and is_active true.
      // The year is tested with ?? so that just null and undefined count as missing.
      body: ({ name, coach, started_year }) =>
        trimmed(name)
          ? {
              name: trimmed(name),
              coach: trimmed(coach) || undefined,
              started_year: started_year ?? undefined,
              is_active: true,
            }
          : null,
      send: (body, context) => this.data.createSport(body, context),
    },
    edit: {
      heading: 'Edit Sport',
      submit: 'Save Changes',
      fields: [
        { label: 'Name', value: 'Football', placeholder: 'Enter Name' },
        { label: 'Coach', value: 'Bakary', placeholder: 'Enter Coach' },
        { label: 'Started Year', value: '2015', placeholder: 'Enter Started Year' },
      ],
    },
  };
}
