import {
  afterNextRender,
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  signal,
  viewChild,
} from '@angular/core';
import { FormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { latestRead } from '../../core/latest-read';
import { showsLeaving } from '../../core/offline/request-marks';
import { routes } from '../../core/route-names';
import { EditDeleteComponent } from '../../ui/edit-delete.component';
import { ConfirmService } from '../../ui/confirm.service';
import { FormButtonsComponent } from '../../ui/form-buttons.component';
import { ListTableComponent } from '../../ui/list-table.component';
import { NoticeComponent } from '../../ui/notice.component';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { SearchDirective } from '../../ui/search.directive';
import { StatusBadgeComponent } from '../../ui/status-badge.component';
import { TableStateComponent } from '../../ui/table-state.component';
import { FeeType } from '../fees.model';
import { FeesService } from '../fees.service';
import { waitingAt, WAITING_ROWS, withAdded } from '../../ui/waiting.component';
import { FoldedComponent } from '../../ui/folded.component';

/** The kinds of fees that a school charges. */
@Component({
  selector: 'app-fees-type',
  imports: [
    EditDeleteComponent,
    FoldedComponent,
    FormButtonsComponent,
    FormsModule,
    ListTableComponent,
    NoticeComponent,
    PageHeaderComponent,
    SearchDirective,
    StatusBadgeComponent,
    TableStateComponent,
    TranslatePipe,
    WAITING_ROWS,
  ],
  providers: [ScreenWriteService],
  templateUrl: './fees-type.component.html',
})
export class FeesTypeComponent {
  protected readonly write = inject(ScreenWriteService);
  protected readonly waiting = waitingAt('/fee-types');
  private readonly fees = inject(FeesService);
  private readonly confirm = inject(ConfirmService);

  protected readonly trail = [
    { key: 'management.breadcrumb.dashboard', link: routes.adminDashboard },
    { key: 'management.breadcrumb.fees' },
    { key: 'management.fees.feesType.title' },
  ];

  protected readonly list = latestRead(() => this.fees.listFeeTypes(showsLeaving));
  protected readonly loadError = 'Impossible de charger les types de frais.';

  private readonly rows = withAdded('/fee-types', this.list.value);
  protected readonly searchDataValue = signal('');
  protected readonly filteredRows = computed(() => {
    const wanted = this.searchDataValue().trim().toLowerCase();
    return this.rows().filter(({ name, description }) =>
      `${name} ${description ?? ''}`.toLowerCase().includes(wanted),
    );
  });

  protected readonly editingId = signal<number | null>(null);
  protected readonly createName = signal('');
  protected readonly createDescription = signal('');
  protected readonly createActive = signal(true);

  protected readonly formOpen = signal(false);
  private readonly injector = inject(Injector);
  private readonly nameField = viewChild.required<ElementRef<HTMLElement>>('nameField');

  protected submit(): void {
    const id = this.editingId();
    const name = this.createName().trim();
    if (this.write.lacks({ 'management.fees.feesType.cols.name': name })) return;
    const description = this.createDescription().trim() || null;
    const type = { name, description, is_active: this.createActive() };
    this.write.send(
      id ? this.fees.updateFeeType(id, type) : this.fees.createFeeType(type),
      { refused: `Echec de ${id ? 'mise a jour' : 'creation'} du type de frais.` },
      () => this.cancelEdit(),
    );
  }

  protected startEdit(type: FeeType): void {
    this.editingId.set(type.id);
    this.createName.set(type.name);
    this.createDescription.set(type.description ?? '');
    this.createActive.set(type.is_active);
    this.formOpen.set(true);
    afterNextRender(() => this.nameField().nativeElement.focus(), { injector: this.injector });
  }

  protected cancelEdit(): void {
    if (this.write.refusal()) this.write.outcome.set(null);
    this.editingId.set(null);
    this.createName.set('');
    this.createDescription.set('');
    this.createActive.set(true);
  }

  protected remove({ id, name }: FeeType): void {
    if (!this.confirm.ask(`Supprimer le type "${name}" ?`)) return;
    this.write.send(this.fees.deleteFeeType(id), {
      refused: 'Suppression impossible (peut etre deja utilise).',
      called: name,
    });
  }
}
