/*
 * Lists the rubrics, filters them by scope and text, and creates, changes, deletes or regenerates
 * them. The list joins what the server returned with rubrics still waiting to be sent. One dialog
 * serves both creating and changing: openForm sets the opened row, the form takes its values from
 * that row, and saveRubric looks at the same row to decide between an update and a creation.
 * Writes go through the screen's shared write service, whose outcome also carries the refusals
 * made here before anything is sent.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { correctionOf } from '../../core/correction';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { AcademicApiService } from '../../school-data/academic-api.service';
import { ConfirmService } from '../../ui/confirm.service';
import { DialogComponent } from '../../ui/dialog.component';
import { changesAt, openedRow } from '../../ui/opened-row';
import { PAGE } from '../../ui/page';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { withReason } from '../../ui/server-words';
import { refusalMessage } from '../../ui/write-outcome';
import { ClassChoiceService } from '../../school-data/class-choice.service';
import { GradingApiService } from '../grading-api.service';
import { GradingRubric, RubricScope } from '../grading.model';
import { COMPONENT_TYPES, POLICIES, SCOPES } from './rubric-texts';
import { PRESETS, rubricForm } from './rubric-form';
import { waitingAt, withAdded } from '../../ui/waiting.component';

/** What a subject's mark is made of. */
@Component({
  selector: 'app-grading-rubrics',
  imports: [PAGE],
  providers: [ClassChoiceService, ScreenWriteService],
  templateUrl: './grading-rubrics.component.html',
  styleUrl: './grading-rubrics.component.scss',
})
export default class GradingRubricsComponent {
  protected readonly write = inject(ScreenWriteService);
  private readonly choice = inject(ClassChoiceService);
  private readonly gradingApi = inject(GradingApiService);
  private readonly academicApi = inject(AcademicApiService);
  private readonly confirm = inject(ConfirmService);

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

  protected readonly waiting = waitingAt('/grading-rubrics');
  protected readonly read = latestRead(() => this.gradingApi.listRubrics());
  /** One that has not reached the server has no number yet: it can be read, and changed later. */
  protected readonly rubrics = withAdded<GradingRubric>(
    '/grading-rubrics',
    this.read.value,
    (rubric) => ({
      ...rubric,
      subject: this.subjects()?.find(({ id }) => id === rubric.subject_id),
      vadovo_class: { name: this.className(rubric.vadovo_class_id) },
    }),
  );
  /**
   * Declared after the rubrics that look names up in it. That works because the lookup sits in a
   * callback: it must not run before the fields of this class are set.
   */
  protected readonly subjects = latestRead(() => this.academicApi.listSubjects()).value;

  protected readonly filterScope = signal<RubricScope | 'all'>('all');
  protected readonly searchQuery = signal('');
  protected readonly filteredRubrics = computed(() => {
    // An empty search matches, since any string includes the empty one, so only the scope then
    // filters. Typing " SCI " becomes "sci" and finds "Sciences" in the rubric's own name, its
    // class or its subject; a name that is missing does not match.
    const [scope, text] = [this.filterScope(), this.searchQuery().trim().toLowerCase()];
    return this.rubrics().filter(
      (rubric) =>
        (scope === 'all' || rubric.scope_type === scope) &&
        [rubric.name, rubric.vadovo_class?.name, rubric.subject?.name].some((name) =>
          name?.toLowerCase().includes(text),
        ),
    );
  });

  /**
   * Required, so it can be read only once the view exists; here that happens in openForm and after
   * a save.
   */
  private readonly dialog = viewChild.required(DialogComponent);
  protected readonly isFormOpen = signal(false);
  /**
   * Null while a new rubric is being made. Both the form's starting values and the choice between
   * update and creation hang on it.
   */
  protected readonly editingRubric = openedRow(
    this.read,
    this.rubrics,
    changesAt('/grading-rubrics'),
  );
  /** The whole school has one rubric. */
  protected readonly replacedRubric = computed(() =>
    this.rubrics().find(
      ({ id, scope_type }) => scope_type === 'vadovo_default' && id !== this.editingRubric()?.id,
    ),
  );
  protected readonly form = rubricForm(this.editingRubric);
  /** Those of the running year, and the one that an older rubric is about. */
  protected readonly classes = computed(() => {
    // If a rubric belongs to class 9 and the options hold only 3 and 4, class 9 is added at the
    // end under its name, or as "#9" without one. Otherwise the select would have no option for
    // the class the rubric already has.
    const [options, rubric] = [this.choice.classOptions(), this.editingRubric()];
    const own = rubric?.vadovo_class_id;
    return !own || options.some(({ value }) => value === own)
      ? options
      : [...options, { value: own, label: rubric.vadovo_class?.name ?? `#${own}` }];
  });

  /**
   * No class is preselected: this page needs the choice service only for its list of classes.
   */
  constructor() {
    this.choice.begin({ class: 'none' });
  }

  protected openCreateModal(): void {
    this.openForm(null);
  }

  protected openEditModal(rubric: GradingRubric): void {
    this.openForm(rubric);
  }

  /**
   * Gives an empty string, not undefined, for null or a class outside the options, because
   * vadovo_class.name has to be a string.
   */
  private className(classId: number | null): string {
    return this.choice.classOptions().find(({ value }) => value === classId)?.label ?? '';
  }

  /**
   * Checks the name, then the weights, and stops at the first that fails, so one refusal is shown
   * at a time. Weights of 50 and 40 are refused with "actuel: 90%" and nothing is sent.
   */
  protected saveRubric(): void {
    const form = this.form;
    if (!form.name().trim()) return this.write.refuse('Le nom du barème est obligatoire.');
    if (!form.isWeightValid())
      return this.write.refuse(
        `La somme des pourcentages doit être exactement égale à 100% (actuel: ${form.totalWeight()}%).`,
      );
    // Read once, so that the test and the id come from the same rubric. Typed and known bodies are
    // built by the same function in the form, so trimming and number conversion apply to both
    // alike when the correction is worked out.
    const edited = this.editingRubric();
    this.write.send(
      edited
        ? this.gradingApi.updateRubric(edited.id, correctionOf(form.body(), form.known(), edited))
        : this.gradingApi.createRubric(form.body()),
      {
        recorded: () => 'Barème enregistré avec succès.',
        refused: (error) => refusalMessage(error, "Erreur lors de l'enregistrement du barème."),
      },
      () => this.dialog().close(),
    );
  }

  /** Why a rubric was refused is said in the dialog, not behind it. */
  protected closeForm(): void {
    // Only a refusal is cleared, so it does not greet the next opening of the dialog; the message
    // of a successful save stays for the page.
    this.isFormOpen.set(false);
    if (this.write.outcome()?.state === 'refused') this.write.outcome.set(null);
  }

  /**
   * Nothing is sent unless the question is confirmed.
   */
  protected deleteRubric(rubric: GradingRubric): void {
    const question = `Êtes-vous sûr de vouloir supprimer le barème "${rubric.name}" ?`;
    if (!this.confirm.ask(question)) return;
    this.write.send(this.gradingApi.deleteRubric(rubric.id), {
      recorded: () => 'Barème supprimé.',
      refused: (error) => withReason('Impossible de supprimer ce barème.', error),
      called: rubric.name,
    });
  }

  protected seedDefaults(): void {
    this.write.send(this.gradingApi.seedDefaults(), {
      recorded: () => 'Barème standard par défaut régénéré.',
      refused: () => 'Erreur lors de la génération du barème par défaut.',
    });
  }

  /**
   * The row is set before the dialog opens, so the form already holds the right rubric, or the
   * defaults for null, when it appears.
   */
  private openForm(rubric: GradingRubric | null): void {
    this.editingRubric.open(rubric);
    this.isFormOpen.set(true);
    this.dialog().open();
  }
}
