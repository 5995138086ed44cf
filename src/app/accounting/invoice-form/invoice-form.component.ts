import { Component, computed, effect, inject, input, output, untracked } from '@angular/core';
import { correctionOf } from '../../core/correction';
import { routes } from '../../core/route-names';
import { Today } from '../../core/today';
import { recordForm } from '../../ui/record-form';
import { Invoice, INVOICE_STATUS_OPTIONS, InvoiceBody, InvoiceStatus } from '../accounting.model';
import { FamiliesService } from '../families.service';
import { PAGE } from '../../ui/page';
import { invoiceBody, TypedInvoice, typedInvoice, withStatus } from './invoice-body';

interface Person {
  id: number;
  name: string;
  email?: string;
}

/** The fields of an invoice. Its page provides the families and sends what comes out. */
@Component({
  selector: 'app-invoice-form',
  imports: [PAGE],
  templateUrl: './invoice-form.component.html',
})
export class InvoiceFormComponent {
  protected readonly families = inject(FamiliesService);

  /** None for a new one. */
  readonly invoice = input<Invoice | null>(null);
  readonly saving = input(false);
  /** Sent, and nothing typed since. */
  readonly settled = input(false);
  readonly typed = output();
  /** Nothing when something that it needs is missing. */
  readonly submitted = output<InvoiceBody | null>();

  private readonly today = inject(Today).day;
  protected readonly form = recordForm<Invoice, TypedInvoice>(this.invoice, (invoice) =>
    typedInvoice(invoice, this.today()),
  );
  protected readonly statuses = INVOICE_STATUS_OPTIONS;
  protected readonly routes = routes;

  /** Whoever is chosen stays in the list while it is read, or when it can't be. */
  protected readonly students = computed(() =>
    withChosen(this.families.students(), this.form().studentUserId, this.invoice()?.student),
  );
  protected readonly parents = computed(() =>
    withChosen(this.families.parentOptions(), this.form().parentUserId, this.invoice()?.parent),
  );

  constructor() {
    effect(() => this.families.studentUserId.set(this.form().studentUserId));
    // A recorded parent who is none of the pupil's goes, once that is known.
    effect(() => {
      const theirs = this.families.parentsOfStudent();
      const { parentUserId } = untracked(this.form);
      if (theirs && parentUserId && !theirs.some(({ id }) => id === parentUserId))
        this.form.update((form) => ({ ...form, parentUserId: null }));
    });
  }

  protected change(changes: Partial<TypedInvoice>): void {
    this.form.update((form) => ({ ...form, ...changes }));
    this.typed.emit();
  }

  protected onStatusChange(status: InvoiceStatus): void {
    this.change(withStatus(this.form(), status, this.today()));
  }

  /** The server has refused it, and said why. */
  told(): void {
    this.form.told();
  }

  protected submit(): void {
    const body = invoiceBody(this.form());
    const invoice = this.invoice();
    const known = invoice && invoiceBody(this.form.known());
    const seen = this.form.seen() ?? {};
    // Worked out from the other two, it is no proposal.
    const record = invoice && { ...invoice, subtotal_cents: body?.subtotal_cents };
    this.submitted.emit(body && correctionOf(body, known, record, 'status', seen));
  }
}

function withChosen(
  people: readonly Person[],
  id: number | null,
  known: { name: string } | null | undefined,
): readonly Person[] {
  if (!id || people.some((person) => person.id === id)) return people;
  return [{ id, name: known?.name ?? `N° ${id}` }, ...people];
}
