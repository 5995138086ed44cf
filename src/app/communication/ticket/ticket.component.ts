/*
 * Lists support tickets from the server and lets the user create and delete them. `read` fetches
 * the rows, `tickets` builds on them, and `cards` takes `tickets` in portions. Both writes go
 * through `writes`, whose outcome comes before a failed read in `errorMessage`. The dialog's text
 * lives in `form`, which `create` checks and trims before sending.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { latestRead } from '../../core/latest-read';
import { goneIsDeleted } from '../../core/reply';
import { routes } from '../../core/route-names';
import { DataService } from '../../school-data/data.service';
import { inPortions } from '../../ui/in-portions';
import { Notice } from '../../ui/notice.component';
import { PAGE } from '../../ui/page';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { TicketCountsComponent } from '../ticket-parts/ticket-counts.component';
import { NEW_TICKET, TicketForm, TicketHeadComponent } from '../ticket-parts/ticket-head.component';
import { TicketToolbarComponent } from '../ticket-parts/ticket-toolbar.component';
import { waitingAt, withAdded } from '../../ui/waiting.component';

interface SupportTicket extends TicketForm {
  id: number;
  reference?: string | null;
}

/**
 * The starting form and the one after a reset. The same object is used again, which works because
 * the head component copies the form on each change.
 */
const FIRST_FORM: TicketForm = { ...NEW_TICKET, priority: 'Medium', status: 'Open' };

/** The support tickets of the platform's schools. */
@Component({
  selector: 'app-ticket',
  imports: [PAGE, TicketCountsComponent, TicketHeadComponent, TicketToolbarComponent],
  providers: [ScreenWriteService],
  templateUrl: './ticket.component.html',
})
export default class TicketComponent {
  private readonly data = inject(DataService);
  /**
   * Provided by this component, so each ticket page has an instance of its own.
   */
  protected readonly writes = inject(ScreenWriteService);

  protected readonly routes = routes;
  protected readonly form = signal(FIRST_FORM);
  protected readonly waiting = waitingAt('/tickets');
  protected readonly read = latestRead(() => this.data.getTickets<SupportTicket>());
  protected readonly tickets = withAdded<SupportTicket>('/tickets', () => {
    // Gives null, not an empty list, after a failed read or when `data` is not an array, so "no
    // answer" stays distinct from "no tickets".
    const rows = this.read.hasFailed() ? null : this.read.value()?.data;
    return Array.isArray(rows) ? rows : null;
  });
  /**
   * Reads `this.tickets` while the fields are being set up, so it must stay below that field.
   */
  protected readonly cards = inPortions(this.tickets);
  /** A refusal without words shows nothing. */
  protected readonly outcome = computed(() =>
    this.writes.outcome()?.text ? this.writes.outcome() : null,
  );
  protected readonly errorMessage = computed<Notice | null>(
    () =>
      this.outcome() ??
      (this.read.hasFailed()
        ? { kind: 'danger', text: 'Impossible de charger les tickets.', unread: true }
        : null),
  );

  protected create(): void {
    const { title, category, subject, description, ...rest } = this.form();
    // Spaces alone count as empty: '  ' becomes '' and the next line stops without a message. The
    // agent, priority and status may be empty.
    const [heading, about, text] = [title, subject, description].map((value) => value.trim());
    if (!heading || !category || !about || !text) return;
    const { assigned_to, priority, status } = rest;
    const ticket = {
      title: heading,
      category,
      subject: about,
      assigned_to,
      description: text,
      priority,
      status,
    };
    // The form is reset in the callback, not straight after the call, so the typed text is still
    // there while the request is under way.
    this.writes.send(this.data.createTicket(ticket), { refused: refusal }, () =>
      this.form.set(FIRST_FORM),
    );
  }

  protected delete({ id, subject }: SupportTicket): void {
    const refused = 'Impossible de supprimer le ticket.';
    this.writes.send(this.data.deleteTicket(id).pipe(goneIsDeleted), { refused, called: subject });
  }
}

/**
 * Prefers the server's own message. `Object()` turns a missing body into {}, so reading `message`
 * cannot throw and the fallback text is used. An empty message is still a string and is returned
 * as it is.
 */
function refusal(error: unknown): string {
  const { message } = Object((error as { error?: unknown }).error) as { message?: unknown };
  return typeof message === 'string' ? message : 'Impossible de créer le ticket.';
}
