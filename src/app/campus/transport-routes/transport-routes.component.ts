/*
 * Describes the page of bus routes by giving the shared place register its texts, sample names,
 * list and create function. The data service provides the rows and receives a new route. The
 * layout itself belongs to placeRegister, which also serves the pickup points.
 */
import { Component, inject } from '@angular/core';
import { DataService } from '../../school-data/data.service';
import { PagedList } from '../../ui/paged-list';
import { RecordPageComponent } from '../../ui/register/register.component';
import { TransportRoute } from '../campus.model';
import { placeRegister } from '../places';

/** The ways that the school's buses take. */
@Component({
  selector: 'app-transport-routes',
  imports: [RecordPageComponent],
  template: '<app-record-page [register]="register" />',
})
export default class TransportRoutesComponent {
  private readonly data = inject(DataService);

  /**
   * 'Ligne Kipé' stands first among the samples and is therefore what the edit dialog starts with.
   */
  protected readonly register = placeRegister({
    title: 'transport.routes',
    card: 'transport.routeList',
    button: 'transport.addRoute',
    heading: 'transport.routes',
    field: 'routes',
    word: 'Route',
    label: 'Route Name',
    filter: 'Routes',
    samples: ['Ligne Kipé', 'Ligne Lambanyi', 'Ligne Matoto', 'Ligne Dixinn', 'Ligne Kaloum'],
    path: '/transport/routes',
    list: new PagedList<TransportRoute>({ read: () => this.data.getTransportRoutes() }),
    create: (body, context) => this.data.createTransportRoute(body, context),
  });
}
