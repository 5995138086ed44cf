/*
 * Shows the school's players in a paged table and lets a new one be added. Loaded rows pass
 * through the filter object on their way to the list, and the choices made there come back to
 * narrow the same rows. The sports are read separately, to fill the picker of the add dialog. The
 * register is built in a field initialiser, so the fields it reads directly must be declared above
 * it.
 */
import { Component, inject } from '@angular/core';
import { tap } from 'rxjs';
import { latestRead } from '../../core/latest-read';
import { PlayerRow } from '../../school-data/data-rows.model';
import { DataService } from '../../school-data/data.service';
import { toIsoDay } from '../../ui/dates';
import { ListFilters } from '../../ui/list-filters';
import { PagedList } from '../../ui/paged-list';
import { choices, trimmed } from '../../ui/register/fields';
import { RecordPageComponent } from '../../ui/register/register.component';
import { ENGLISH, Register } from '../../ui/register/register.model';

/** Who plays what. */
@Component({
  selector: 'app-players',
  imports: [RecordPageComponent],
  template: '<app-record-page [register]="register" />',
})
export default class PlayersComponent {
  private readonly data = inject(DataService);
  private readonly sports = latestRead(() => this.data.getSports());
  /**
   * One instance is shared by the list and the register, so a choice made in the page's filters is
   * the one that the list's row test sees.
   */
  private readonly filters = new ListFilters<string>(['name', 'sports']);
  /**
   * Worked out once, when the component is created, and used as the starting day of both dialogs.
   */
  private readonly today = toIsoDay(new Date());

  protected readonly register: Register<PlayerRow> = {
    title: 'Players',
    card: 'Players List',
    texts: ENGLISH,
    path: '/players',
    list: new PagedList<PlayerRow>({
      // tap copies the rows into the filters as a side effect and passes the response on
      // unchanged. Without it the filters would not receive the loaded rows.
      read: () => this.data.getPlayers().pipe(tap(({ data }) => this.filters.rows.set(data))),
      reads: 'once',
      filters: this.filters,
      // An empty choice lets rows through, and two choices must both match exactly. With sports
      // set to 'Football' and no name chosen, a row stays if its sports value is 'Football',
      // whoever the player is.
      where: (row) => {
        const { name, sports } = this.filters.chosen();
        return (!name || row.name === name) && (!sports || row.sports === sports);
      },
      matches: 'paged',
      // The three values become one string, so a search can also hit the coach, who has no column
      // here. join writes null or undefined as an empty string.
      searchIn: (row) => [[row.name, row.sports, row.coachName].join(' ')],
    }),
    choices: this.filters,
    filters: [
      { label: 'Player', field: 'name' },
      { label: 'Sports', field: 'sports' },
    ],
    columns: [
      { heading: 'ID', field: 'id', as: 'id' },
      { heading: 'Player Name', field: 'name', as: 'person', isName: true },
      { heading: 'Sports', field: 'sports' },
      { heading: 'Date of Join', field: 'dateofJoin' },
    ],
    add: {
      button: 'Add Player',
      heading: 'Add Player',
      submit: 'Ajouter le joueur',
      sending: 'Création...',
      refused: 'Impossible de créer le joueur.',
      waits: true,
      fields: [
        { label: 'Player Name', name: 'name', required: true },
        {
          label: 'Sports',
          name: 'sport_id',
          as: 'record',
          required: true,
          placeholder: 'Sélectionner un sport',
          // A function, because the sports may not have arrived when the register is built; until
          // then value() can be undefined. Sports without a name are dropped, as they would have
          // no label.
          options: () =>
            choices(
              this.sports.value()?.data.filter(({ name }) => name),
              ({ name }) => name,
            ),
        },
        {
          label: 'Date of Join',
          name: 'date_of_join',
          as: 'date',
          value: this.today,
          stays: true,
          required: true,
        },
      ],
      // Gives null unless name, sport and day are all filled in. The property names are those of
      // the fields above, so the two must be renamed together.
      body: ({ name, sport_id, date_of_join }) =>
        trimmed(name) && sport_id && date_of_join
          ? { name: trimmed(name), sport_id, date_of_join }
          : null,
      send: (body, context) => this.data.createPlayer(body, context),
    },
    edit: {
      heading: 'Edit Player',
      submit: 'Save Changes',
      fields: [
        { label: 'Player Name', placeholder: 'Enter Player Name' },
        { label: 'Sports', placeholder: 'Enter Sports' },
        { label: 'Date of Join', as: 'date', value: this.today },
      ],
    },
  };
}
