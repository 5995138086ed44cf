/*
 * Offers a choice of cycle and has the facade create a level from it. The facade's `creatingLevel`
 * disables the button while a creation runs, and the callback given to `createLevel` resets the
 * choice and tells the parent.
 */
import { Component, DestroyRef, inject, input, output, signal } from '@angular/core';
import { Cycle, Level } from '../../school-data/academic.model';
import { AcademicFacadeService } from '../../school-data/academic-facade.service';
import { PAGE } from '../../ui/page';

/** Creates a level; the server names it after its cycle. */
@Component({
  selector: 'app-level-form',
  imports: [PAGE],
  template: `
    <form class="row g-3 align-items-end" (ngSubmit)="create()">
      <app-field class="col-md-6" [label]="'academic.classroom.form.cycle' | translate">
        <select name="cycle" [(ngModel)]="cycle">
          @for (choice of cycles; track choice) {
            <option [ngValue]="choice">
              {{ 'academic.classroom.cycles.' + choice | translate }}
            </option>
          }
        </select>
      </app-field>
      <div class="col-md-auto">
        <button class="btn btn-primary" [disabled]="facade.creatingLevel()">
          {{
            (facade.creatingLevel() ? busyKey() : 'academic.classroom.form.submitLevel') | translate
          }}
        </button>
      </div>
    </form>
  `,
})
export class LevelFormComponent {
  protected readonly facade = inject(AcademicFacadeService);
  private readonly destroyRef = inject(DestroyRef);

  /**
   * Key of the button's text while a creation runs; a parent can replace it with wording of its
   * own.
   */
  readonly busyKey = input('common.loading');
  /** Gives no level when the creation is kept for later. */
  readonly created = output<Level | undefined>();

  /**
   * Each value is also the last part of a translation key under 'academic.classroom.cycles', so a
   * new cycle needs a text there.
   */
  protected readonly cycles: readonly Cycle[] = ['maternelle', 'primaire', 'college', 'lycee'];
  protected readonly cycle = signal<Cycle>('primaire');

  protected create(): void {
    this.facade.createLevel({ cycle: this.cycle() }, (created) => {
      this.cycle.set('primaire');
      // The callback can run after the form has left the page, and Angular throws when a destroyed
      // component's output emits. The creation itself does not depend on this check.
      if (!this.destroyRef.destroyed) this.created.emit(created);
    });
  }
}
