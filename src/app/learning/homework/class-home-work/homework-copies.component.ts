/*
 * Shows in a dialog the copies handed in for one homework, each in an `app-homework-copy` that
 * does its own saving. The `homework` input drives everything: its id starts the read, and its
 * title and class make the line on top. While there are no copies to list, the read state takes
 * their place, with words for a failed read and for an empty one.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { latestRead } from '../../../core/latest-read';
import { Homework } from '../../../school-data/pedagogy.model';
import { PedagogyApiService } from '../../../school-data/pedagogy-api.service';
import { homeworkTitle } from '../homework.model';
import { PAGE } from '../../../ui/page';
import { HomeworkCopyComponent } from './homework-copy.component';

/** The copies that pupils handed in for one homework, each to be validated by itself. */
@Component({
  selector: 'app-homework-copies',
  imports: [PAGE, HomeworkCopyComponent],
  template: `
    <app-dialog
      #dialog
      atOnce
      size="lg"
      [heading]="'academic.homework.review.title' | translate"
      (closed)="closed.emit()"
    >
      <p class="text-body-secondary">{{ about() }}</p>
      @for (copy of copies.value(); track copy.id) {
        <app-homework-copy [homeworkId]="homework().id" [submission]="copy" />
      } @empty {
        <app-read-state
          class="text-center py-4"
          [of]="copies"
          [failed]="'academic.homework.review.loadFailed' | translate"
        >
          <i class="ti ti-inbox fs-1 d-block" aria-hidden="true"></i>
          {{ 'academic.homework.review.empty' | translate }}
        </app-read-state>
      }
      <div dialogFoot class="modal-footer">
        <button type="button" class="btn btn-light" (click)="dialog.close()">
          {{ 'common.close' | translate }}
        </button>
      </div>
    </app-dialog>
  `,
})
export class HomeworkCopiesComponent {
  private readonly pedagogyApi = inject(PedagogyApiService);

  readonly homework = input.required<Homework>();
  /**
   * Passes on the dialog's own event. The button at the foot only closes the dialog, so it takes
   * the same way out.
   */
  readonly closed = output();

  protected readonly about = computed(() =>
    [homeworkTitle(this.homework()), this.homework().vadovo_class?.name].join(' · '),
  );
  /**
   * A computed of its own, so that a new homework object with the same id does not set off another
   * read.
   */
  private readonly id = computed(() => this.homework().id);
  protected readonly copies = latestRead(() => this.pedagogyApi.listSubmissions(this.id()), {
    about: this.id,
  });
}
