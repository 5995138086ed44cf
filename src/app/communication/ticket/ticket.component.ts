import { Component, computed, inject, signal } from '@angular/core';
import { RouterLink } from '@angular/router';
import { latestRead } from '../../core/latest-read';
import { SyncManager } from '../../core/offline/sync-manager';
import { goneIsDeleted } from '../../core/reply';
import { routes } from '../../core/route-names';
import { DataService } from '../../school-data/data.service';
import { EndInViewDirective } from '../../ui/end-in-view.directive';
import { injectUnclearText } from '../../ui/failure-text';
import { inPortions } from '../../ui/in-portions';
import { Notice, NoticeComponent } from '../../ui/notice.component';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { StatusBadgeComponent } from '../../ui/status-badge.component';
import { accepted } from '../../ui/write-outcome';
import { TicketCountsComponent } from '../ticket-parts/ticket-counts.component';
import { NEW_TICKET, TicketForm, TicketHeadComponent } from '../ticket-parts/ticket-head.component';
import { TicketToolbarComponent } from '../ticket-parts/ticket-toolbar.component';

interface SupportTicket extends TicketForm {
  id: number;
  reference?: string | null;
}

const FIRST_FORM: TicketForm = { ...NEW_TICKET, priority: 'Medium', status: 'Open' };

/** The support tickets of the platform's schools. */
@Component({
  selector: 'app-ticket',
  imports: [
    EndInViewDirective,
    NoticeComponent,
    RouterLink,
    StatusBadgeComponent,
    TicketCountsComponent,
    TicketHeadComponent,
    TicketToolbarComponent,
  ],
  providers: [ScreenWriteService],
  templateUrl: './ticket.component.html',
})
export class TicketComponent {
  private readonly data = inject(DataService);
  private readonly sync = inject(SyncManager);
  private readonly unclearText = injectUnclearText();
  protected readonly writes = inject(ScreenWriteService);

  protected readonly routes = routes;
  protected readonly form = signal(FIRST_FORM);
  protected readonly read = latestRead(() => this.data.getTickets<SupportTicket>());
  protected readonly tickets = computed<readonly SupportTicket[]>(() => {
    const rows = this.read.hasFailed() ? null : this.read.value()?.data;
    return Array.isArray(rows) ? rows : [];
  });
  protected readonly cards = inPortions(this.tickets, this.read.value);
  /** A refusal without words shows nothing. */
  protected readonly outcome = computed(() =>
    this.writes.outcome()?.text ? this.writes.outcome() : null,
  );
  protected readonly errorMessage = computed<Notice | null>(
    () =>
      this.outcome() ??
      (this.read.hasFailed()
        ? { kind: 'danger', text: 'Impossible de charger les tickets.' }
        : null),
  );
  /** Tickets whose deletion is under way, or done and not yet read. */
  private readonly leaving = signal<ReadonlySet<number>>(new Set());

  protected create(): void {
    const { title, category, subject, description, ...rest } = this.form();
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
    this.writes.outcome.set(null);
    this.writes.send(this.data.createTicket(ticket), { refused: refusal }, () => {
      this.form.set(FIRST_FORM);
      this.read.again();
    });
  }

  protected isLeaving({ id }: SupportTicket): boolean {
    return this.leaving().has(id) || this.sync.isRemovalWaiting(`/tickets/${id}`);
  }

  protected delete({ id }: SupportTicket): void {
    const stays = () => this.leaving.update((all) => new Set([...all].filter((one) => one !== id)));
    this.leaving.update((leaving) => new Set(leaving).add(id));
    this.data
      .deleteTicket(id)
      .pipe(goneIsDeleted)
      .subscribe({
        next: (reply) => {
          const outcome = accepted(reply, '');
          const isKept = outcome.state === 'kept';
          this.writes.outcome.set(isKept ? outcome : null);
          if (isKept) stays();
          this.read.again();
        },
        error: (error: unknown) => {
          stays();
          this.writes.refuse(this.unclearText(error) ?? 'Impossible de supprimer le ticket.');
        },
      });
  }
}

function refusal(error: unknown): string {
  const { message } = Object((error as { error?: unknown }).error) as { message?: unknown };
  return typeof message === 'string' ? message : 'Impossible de créer le ticket.';
}
