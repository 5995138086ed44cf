/*
 * Draws a single comment from one object: avatar, name, time, text, and whichever optional parts
 * the object has. The reply button has no handler, and the component keeps no state of its own.
 */
import { Component, input } from '@angular/core';
import { AvatarComponent } from '../../ui/avatar.component';
import { SamplePerson } from './ticket-samples';

/**
 * Not exported: callers pass plain objects, which are matched by their shape.
 */
interface TicketComment {
  readonly author: SamplePerson;
  /** Stands before the name. */
  readonly role?: string;
  readonly updated: string;
  /**
   * When it is missing or empty, no heading element is drawn.
   */
  readonly heading?: string;
  readonly text: string;
  /**
   * Names only, without a link. They are tracked by position, so the same name may occur several
   * times.
   */
  readonly files?: readonly string[];
  /**
   * A finished text such as '9 Comments', not a number.
   */
  readonly comments?: string;
}

/** One comment on a sample ticket. */
@Component({
  selector: 'app-ticket-comment',
  imports: [AvatarComponent],
  host: { class: 'd-flex gap-3 mb-4' },
  template: `
    <app-avatar [name]="comment().author.name" [picture]="comment().author.photo" />
    <div>
      <div class="fw-medium text-body-emphasis">
        {{ comment().role }} {{ comment().author.name }}
      </div>
      <small class="text-body-secondary">{{ comment().updated }}</small>
      @if (comment().heading) {
        <h3 class="h6 mt-2 mb-0">{{ comment().heading }}</h3>
      }
      <p class="my-2">{{ comment().text }}</p>
      <div class="d-flex flex-wrap align-items-center gap-2">
        @for (file of comment().files; track $index) {
          <span class="badge badge-soft-dark">
            {{ file }} <i class="ti ti-download" aria-hidden="true"></i>
          </span>
        }
        <button type="button" class="btn btn-link p-0">Reply</button>
        @if (comment().comments) {
          <small class="text-body-secondary">
            <i class="ti ti-message" aria-hidden="true"></i> {{ comment().comments }}
          </small>
        }
      </div>
    </div>
  `,
})
export class TicketCommentComponent {
  readonly comment = input.required<TicketComment>();
}
