/*
 * Shows the active fees, narrowed in the browser by year, class and search text. Fees, years and
 * classes are three separate reads, and the class read takes the chosen year as its argument. A
 * change of year therefore changes the classes on offer and drops the chosen class, while the fee
 * list itself does not depend on it. The rows are derived from these signals, so nothing has to be
 * refreshed by hand.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { AcademicApiService } from '../../school-data/academic-api.service';
import { runningYear, vadovoClassLabel } from '../../school-data/academic.model';
import { formatCentsWhole } from '../../ui/money';
import { PAGE } from '../../ui/page';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { FeesService } from '../fees.service';
import { AssignDialogComponent } from './assign-dialog.component';

/** The active school fees, and the dialog that charges them to the pupils of a class. */
@Component({
  selector: 'app-fees-assign',
  imports: [PAGE, AssignDialogComponent],
  providers: [ScreenWriteService],
  templateUrl: './fees-assign.component.html',
})
export default class FeesAssignComponent {
  protected readonly write = inject(ScreenWriteService);
  private readonly fees = inject(FeesService);
  private readonly academic = inject(AcademicApiService);

  protected readonly trail = [
    { text: 'Tableau de bord', link: routes.adminDashboard },
    { text: 'Recouvrement des frais' },
    { text: 'Assignation' },
  ];
  protected readonly whole = formatCentsWhole;
  protected readonly classLabel = vadovoClassLabel;

  protected readonly list = latestRead(() => this.fees.listVadovoFees());
  private readonly yearList = latestRead(() => this.academic.listVadovoYears());
  protected readonly years = computed(() => this.yearList.value() ?? []);
  protected readonly filterYearId = linkedSignal<number | undefined, number | null>({
    // Only another running year counts: "all years" is a choice too.
    source: computed(() => runningYear(this.years())?.id),
    // While the years are not read, both values are empty and the result is null. When running
    // year 3 then arrives, null gives way to 3. A year that is already chosen wins over a new
    // running year.
    computation: (running, before) => before?.value ?? running ?? null,
  });
  private readonly classList = latestRead(
    () => this.academic.listVadovoClasses(this.filterYearId()),
    { about: this.filterYearId },
  );
  protected readonly classes = computed(() => this.classList.value() ?? []);
  protected readonly filterClassId = linkedSignal<unknown, number | null>({
    source: this.filterYearId,
    // A class belongs to one year, so a choice kept from the year before could leave the table
    // empty.
    computation: () => null,
  });
  protected readonly searchDataValue = signal('');
  protected readonly filteredRows = computed(() => {
    const wanted = this.searchDataValue().trim().toLowerCase();
    const [yearId, classId] = [this.filterYearId(), this.filterClassId()];
    // A null year or class switches its test off. With a class chosen, a fee without a class is
    // left out. The three texts are joined before the search, so a term may run from the type into
    // the class name, and an empty term matches every active fee.
    return (this.list.value() ?? []).filter(
      (fee) =>
        fee.is_active &&
        (!yearId || fee.vadovo_year_id === yearId) &&
        (!classId || fee.vadovo_class_id === classId) &&
        [fee.fee_type?.name, fee.vadovo_class?.name, fee.vadovo_year?.label]
          .map((text) => text ?? '')
          .join(' ')
          .toLowerCase()
          .includes(wanted),
    );
  });
}
