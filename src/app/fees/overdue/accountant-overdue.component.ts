/*
 * Reads the overdue pupils through FeesService and hands them to the template in portions. Field
 * initialisers run before the constructor body, so `rows` exists when returnToLeftPlace receives
 * it.
 */
import { Component, inject } from '@angular/core';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { inPortions } from '../../ui/in-portions';
import { returnToLeftPlace } from '../../ui/left-place';
import { formatCentsWhole } from '../../ui/money';
import { PAGE } from '../../ui/page';
import { FeesService } from '../fees.service';

/** Pupils with fees past their due date, each one press away from the cash desk. */
@Component({
  selector: 'app-accountant-overdue',
  imports: [PAGE],
  templateUrl: './accountant-overdue.component.html',
})
export default class AccountantOverdueComponent {
  private readonly fees = inject(FeesService);

  protected readonly list = latestRead(() => this.fees.listOverdueStudents());
  /**
   * Both arguments are functions, so they give the current state whenever called; without a value
   * the list is empty.
   */
  protected readonly rows = inPortions(
    () => this.list.value() ?? [],
    () => this.list.isAwaited(),
  );
  protected readonly routes = routes;
  protected readonly whole = formatCentsWhole;

  constructor() {
    returnToLeftPlace(this.rows);
  }
}
