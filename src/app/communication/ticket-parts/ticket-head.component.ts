/*
 * Draws the page header and the dialog in which a new ticket is typed. The button opens the dialog
 * through its template reference; each field then passes its text to `set`, which replaces the
 * whole form value. Submitting only emits `submitted`: the parent reads `form`, sends it, and
 * reports back through `busy` and `notice`. Emptying the form is also left to the parent.
 */
import { Component, input, model, output } from '@angular/core';
import { routes } from '../../core/route-names';
import { Notice } from '../../ui/notice.component';
import { PAGE } from '../../ui/page';
import { AGENT_NAMES } from './ticket-samples';

/**
 * An empty string means that nothing was typed or chosen. This object is the shared default of
 * `form`, so it must not be changed in place.
 */
export const NEW_TICKET = {
  title: '',
  category: '',
  subject: '',
  assigned_to: '',
  description: '',
  priority: '',
  status: '',
};
/**
 * Derived from the value: a key added to NEW_TICKET joins the type at once, but the dialog and the
 * object that TicketComponent sends must be extended by hand.
 */
export type TicketForm = typeof NEW_TICKET;

/** The head of every ticket page, with the dialog for a new ticket. What was typed survives closing. */
@Component({
  selector: 'app-ticket-head',
  imports: [PAGE],
  template: `
    <app-page-header heading="Tickets" [pageTitle]="pageTitle()" [trail]="trail">
      <app-tooltip-content />
      <button type="button" class="btn btn-primary" (click)="add.open()">
        <i class="ti ti-square-rounded-plus" aria-hidden="true"></i>
        Add New Ticket
      </button>
    </app-page-header>

    <app-dialog
      #add
      heading="Add Ticket"
      cancelText="Cancel"
      [submitText]="submitText()"
      [busy]="busy()"
      [notice]="notice()"
      (submitted)="submitted.emit()"
    >
      <app-field class="mb-3" label="Title">
        <input
          #title
          placeholder="Enter Title"
          [value]="form().title"
          (input)="set('title', title.value)"
        />
      </app-field>
      <app-choice
        clearable
        label="Event Category"
        placeholder="Select"
        [options]="categories"
        [value]="form().category"
        (valueChange)="set('category', $event)"
      />
      <app-field class="mb-3" label="Subject">
        <input
          #subject
          placeholder="Enter Subject"
          [value]="form().subject"
          (input)="set('subject', subject.value)"
        />
      </app-field>
      <app-choice
        clearable
        label="Assign To"
        placeholder="Select"
        [options]="agents"
        [value]="form().assigned_to"
        (valueChange)="set('assigned_to', $event)"
      />
      <app-field class="mb-3" label="Ticket Description">
        <textarea
          #description
          rows="3"
          placeholder="Add Question"
          [value]="form().description"
          (input)="set('description', description.value)"
        ></textarea>
      </app-field>
      <app-choice
        clearable
        label="Priority"
        placeholder="Select"
        [options]="priorities()"
        [value]="form().priority"
        (valueChange)="set('priority', $event)"
      />
      <app-choice
        clearable
        label="Status"
        placeholder="Select"
        [options]="statuses()"
        [value]="form().status"
        (valueChange)="set('status', $event)"
      />
    </app-dialog>
  `,
})
export class TicketHeadComponent {
  /**
   * Two-way: a parent can bind its own signal here and then sees each change. Without a binding,
   * it starts as NEW_TICKET.
   */
  readonly form = model<TicketForm>(NEW_TICKET);
  readonly pageTitle = input<string>();
  readonly priorities = input<readonly string[]>(['High', 'Low', 'Medium']);
  readonly statuses = input<readonly string[]>(['Open', 'Closed']);
  readonly submitText = input('Add Ticket');
  readonly busy = input(false);
  readonly notice = input<Notice | null>();
  /**
   * Carries no value; the parent takes the text from `form`.
   */
  readonly submitted = output();

  /**
   * Only the first step has a link; the others are plain text.
   */
  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'Support' },
    { text: 'Tickets' },
  ];
  protected readonly categories = ['Internet Issue', 'Redistribute', 'Computer', 'Complaint'];
  protected readonly agents = AGENT_NAMES;

  protected set(field: keyof TicketForm, value: string): void {
    // Makes a new object, since a signal compares by identity and would not report a change made
    // in place. From the empty form, `set('title', 'Printer')` gives a copy whose title is
    // 'Printer' and whose other six fields are still ''.
    this.form.update((form) => ({ ...form, [field]: value }));
  }
}
