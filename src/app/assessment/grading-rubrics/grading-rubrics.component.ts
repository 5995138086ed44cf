import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { FormsModule } from '@angular/forms';
import { RouterLink } from '@angular/router';
import { latestRead } from '../../core/latest-read';
import { SyncManager } from '../../core/offline/sync-manager';
import { whenSent } from '../../core/offline/when-sent';
import { routes } from '../../core/route-names';
import { AcademicApiService } from '../../school-data/academic-api.service';
import { ConfirmService } from '../../ui/confirm.service';
import { DialogComponent } from '../../ui/dialog.component';
import { ListTableComponent } from '../../ui/list-table.component';
import { MenuComponent } from '../../ui/menu.component';
import { Notice, NoticeComponent } from '../../ui/notice.component';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { refusalMessage } from '../../ui/write-outcome';
import { ClassChoiceService } from '../../school-data/class-choice.service';
import { GradingApiService } from '../grading-api.service';
import { GradingRubric, RubricScope } from '../grading.model';
import { COMPONENT_TYPES, POLICIES, SCOPES } from './rubric-texts';
import { PRESETS, RubricForm } from './rubric-form';

/** What a subject's mark is made of. */
@Component({
  selector: 'app-grading-rubrics',
  imports: [
    DialogComponent,
    FormsModule,
    ListTableComponent,
    MenuComponent,
    NoticeComponent,
    PageHeaderComponent,
    RouterLink,
  ],
  providers: [ClassChoiceService, ScreenWriteService],
  templateUrl: './grading-rubrics.component.html',
  styleUrl: './grading-rubrics.component.scss',
})
export class GradingRubricsComponent {
  protected readonly write = inject(ScreenWriteService);
  private readonly choice = inject(ClassChoiceService);
  private readonly gradingApi = inject(GradingApiService);
  private readonly academicApi = inject(AcademicApiService);
  private readonly confirm = inject(ConfirmService);
  private readonly sync = inject(SyncManager);

  protected readonly routes = routes;
  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'Examens', link: routes.examList },
    { text: 'Barèmes Dynamiques' },
  ];
  protected readonly scopes = SCOPES;
  protected readonly types = COMPONENT_TYPES;
  protected readonly policies = POLICIES;
  protected readonly presets = PRESETS;

  protected readonly read = latestRead(() => this.gradingApi.listRubrics());
  protected readonly rubrics = computed(() => this.read.value() ?? []);
  private readonly subjectRead = rxResource({ stream: () => this.academicApi.listSubjects() });
  protected readonly subjects = computed(() =>
    this.subjectRead.hasValue() ? this.subjectRead.value() : [],
  );

  protected readonly filterScope = signal<RubricScope | 'all'>('all');
  protected readonly searchQuery = signal('');
  protected readonly filteredRubrics = computed(() => {
    const [scope, text] = [this.filterScope(), this.searchQuery().trim().toLowerCase()];
    return this.rubrics().filter(
      (rubric) =>
        (scope === 'all' || rubric.scope_type === scope) &&
        [rubric.name, rubric.vadovo_class?.name, rubric.subject?.name].some((name) =>
          name?.toLowerCase().includes(text),
        ),
    );
  });

  private readonly dialog = viewChild.required(DialogComponent);
  protected readonly editingRubric = signal<GradingRubric | null>(null);
  /** The whole school has one rubric. */
  protected readonly replacedRubric = computed(() =>
    this.rubrics().find(
      ({ id, scope_type }) => scope_type === 'vadovo_default' && id !== this.editingRubric()?.id,
    ),
  );
  protected readonly form = signal(new RubricForm());
  protected readonly formNotice = signal<Notice | null>(null);
  /** Those of the running year, and the one that an older rubric is about. */
  protected readonly classes = computed(() => {
    const [options, rubric] = [this.choice.classOptions(), this.editingRubric()];
    const own = rubric?.vadovo_class_id;
    return !own || options.some(({ value }) => value === own)
      ? options
      : [...options, { value: own, label: rubric.vadovo_class?.name ?? `#${own}` }];
  });

  constructor() {
    this.choice.begin({ class: 'none' });
    whenSent(
      () => this.sync.queueItems().filter(({ url }) => url.includes('/grading-rubrics')).length,
      () => this.read.again(),
    );
  }

  protected openCreateModal(): void {
    this.openForm(null);
  }

  /** With the changes that wait to be sent: the copy sends all its fields. */
  protected openEditModal(rubric: GradingRubric): void {
    this.openForm({ ...rubric, ...this.sync.waitingChanges(`/grading-rubrics/${rubric.id}`) });
  }

  protected isRemovalWaiting({ id }: GradingRubric): boolean {
    return this.sync.waitingAt(`/grading-rubrics/${id}`).some(({ method }) => method === 'DELETE');
  }

  protected saveRubric(): void {
    const form = this.form();
    const refuse = (text: string) => this.formNotice.set({ kind: 'danger', text });
    if (!form.name.trim()) return refuse('Le nom du barème est obligatoire.');
    if (!form.isWeightValid)
      return refuse(
        `La somme des pourcentages doit être exactement égale à 100% (actuel: ${form.totalWeight}%).`,
      );
    this.clear();
    const edited = this.editingRubric();
    this.write.send(
      edited
        ? this.gradingApi.updateRubric(edited.id, form.body())
        : this.gradingApi.createRubric(form.body()),
      {
        recorded: () => 'Barème enregistré avec succès.',
        refused: (error) => {
          const text = refusalMessage(error, "Erreur lors de l'enregistrement du barème.");
          refuse(text);
          return text;
        },
      },
      (recorded) => {
        this.dialog().close();
        this.readAgainIf(recorded);
      },
    );
  }

  /** Why a rubric was refused is said in the dialog, not behind it. */
  protected closeForm(): void {
    if (this.write.outcome()?.state === 'refused') this.write.outcome.set(null);
  }

  protected deleteRubric(rubric: GradingRubric): void {
    const question = `Êtes-vous sûr de vouloir supprimer le barème "${rubric.name}" ?`;
    if (!this.confirm.ask(question)) return;
    this.clear();
    this.write.send(
      this.gradingApi.deleteRubric(rubric.id),
      {
        recorded: () => 'Barème supprimé.',
        refused: () => 'Impossible de supprimer ce barème.',
      },
      (recorded) => this.readAgainIf(recorded),
    );
  }

  protected seedDefaults(): void {
    this.clear();
    this.write.send(
      this.gradingApi.seedDefaults(),
      {
        recorded: () => 'Barème standard par défaut régénéré.',
        refused: () => 'Erreur lors de la génération du barème par défaut.',
      },
      (recorded) => this.readAgainIf(recorded),
    );
  }

  private openForm(rubric: GradingRubric | null): void {
    this.clear();
    this.editingRubric.set(rubric);
    this.form.set(new RubricForm(rubric ?? undefined));
    this.dialog().open();
  }

  private clear(): void {
    this.write.outcome.set(null);
    this.formNotice.set(null);
  }

  /** A write that waits has changed nothing yet. */
  private readAgainIf(recorded: boolean): void {
    if (recorded) this.read.again();
  }
}
