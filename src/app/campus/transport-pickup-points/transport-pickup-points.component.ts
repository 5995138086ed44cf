/*
 * Describes the page of bus stops by giving the shared place register its texts, sample names,
 * list and create function. Rows come from the data service through the paged list, and a new stop
 * goes back through the same service. Columns and dialogs are laid out by placeRegister, so a
 * change there also reaches the routes page.
 */
import { Component, inject } from '@angular/core';
import { DataService } from '../../school-data/data.service';
import { PagedList } from '../../ui/paged-list';
import { RecordPageComponent } from '../../ui/register/register.component';
import { PickupPoint } from '../campus.model';
import { placeRegister } from '../places';

/** The stops of the school's buses. */
@Component({
  selector: 'app-transport-pickup-points',
  imports: [RecordPageComponent],
  template: '<app-record-page [register]="register" />',
})
export default class TransportPickupPointsComponent {
  private readonly data = inject(DataService);

  /**
   * The row type is inferred from the list, which is why 'pickupPoint' is checked against the
   * properties of PickupPoint.
   */
  protected readonly register = placeRegister({
    title: 'transport.pickupPoints',
    card: 'transport.pickupList',
    button: 'transport.addPickup',
    heading: 'transport.pickupPoint',
    field: 'pickupPoint',
    word: 'Pickup Point',
    label: 'Pickup Point',
    filter: 'Pickup Points',
    samples: [
      'Carrefour Centre, Kipé',
      'Marché, Lambanyi',
      'Rond-point, Matoto',
      'Pharmacie, Dixinn',
      'Port, Kaloum',
    ],
    path: '/transport/pickup-points',
    list: new PagedList<PickupPoint>({
      read: () => this.data.getTransportPickupPoints(),
      box: 'typed',
    }),
    create: (body, context) => this.data.createTransportPickupPoint(body, context),
  });
}
