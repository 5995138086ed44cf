import { Component, DestroyRef, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { AuthService } from '../../core/auth.service';
import { PRODUCT_NAME } from '../../core/product';
import { routes } from '../../core/route-names';
import { injectUnclearText } from '../../ui/failure-text';
import { Notice, NoticeComponent } from '../../ui/notice.component';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { blockedNotice, injectWhatsApp } from '../../ui/whatsapp';
import { fieldMessages, refusalMessage } from '../../ui/write-outcome';
import { CredentialsDelivery } from '../../school-data/teacher.model';
import { TeachersService } from '../../school-data/teachers.service';
import { TeacherFormComponent } from '../teacher-form/teacher-form.component';
import {
  createRequest,
  creationProblem,
  credentialsMessage,
  TypedTeacher,
} from '../teacher-form/teacher-form.model';
import { hrTrail } from '../teachers/hr-pages';

/** Hires a teacher: sign-in and HR record in one request, and the sign-in details on their way. */
@Component({
  selector: 'app-add-teacher',
  imports: [NoticeComponent, PageHeaderComponent, TeacherFormComponent],
  template: `
    <app-page-header heading="Ajouter un enseignant" [trail]="trail" />
    <section class="card">
      <div class="card-header"><h2 class="card-title">Compte et fiche RH</h2></div>
      <div class="card-body">
        <app-notice reveal kind="danger" [text]="error()" />
        <app-notice reveal [notice]="info()" />
        <app-teacher-form [saving]="saving()" (submitted)="submit($event)" />
      </div>
    </section>
  `,
})
export class AddTeacherComponent {
  private readonly teachersApi = inject(TeachersService);
  private readonly auth = inject(AuthService);
  private readonly router = inject(Router);
  private readonly destroyRef = inject(DestroyRef);
  private readonly whatsApp = injectWhatsApp();
  private readonly unclearText = injectUnclearText();

  protected readonly trail = hrTrail('Ajout');
  protected readonly saving = signal(false);
  protected readonly error = signal<string | null>(null);
  protected readonly info = signal<Notice | null>(null);

  protected submit(typed: TypedTeacher): void {
    const problem = creationProblem(typed);
    this.error.set(problem);
    if (problem || this.saving()) return;
    const tab = typed.credentialsDelivery === 'whatsapp' ? this.whatsApp.openTab() : null;
    this.saving.set(true);
    this.info.set(null);
    this.teachersApi.create(createRequest(typed)).subscribe({
      next: ({ teacher, credentialsDelivery }) => {
        const notice =
          typed.credentialsDelivery === 'whatsapp'
            ? this.openWhatsAppCredentials(typed, tab)
            : deliveryNotice(credentialsDelivery);
        this.info.set(notice);
        if (!teacher || this.destroyRef.destroyed) return this.saving.set(false);
        void this.router
          .navigate([routes.teacherDetails], {
            queryParams: { id: teacher.id },
            // Only what went wrong is worth reading again.
            info: notice?.kind === 'warning' ? notice : undefined,
          })
          .finally(() => this.saving.set(false));
      },
      error: (error: unknown) => {
        tab?.close();
        this.saving.set(false);
        this.error.set(this.unclearText(error) ?? refusal(error));
      },
    });
  }

  private openWhatsAppCredentials(typed: TypedTeacher, tab: Window | null): Notice {
    const school = this.auth.user()?.vadovo_name?.trim() || PRODUCT_NAME;
    const message = credentialsMessage(typed, school, this.whatsApp.signInLines());
    const opened = this.whatsApp.open(tab, typed.phone, message);
    if (!opened)
      return {
        kind: 'warning',
        text: 'Compte créé, mais le numéro WhatsApp est invalide (ex. 620 00 00 00).',
      };
    const text = "WhatsApp s'est ouvert : vérifiez le message puis cliquez sur Envoyer.";
    return blockedNotice(opened) ?? { kind: 'info', text };
  }
}

function deliveryNotice(delivery: CredentialsDelivery | undefined): Notice | null {
  if (delivery?.status === 'failed' && delivery.message)
    return { kind: 'warning', text: delivery.message };
  return delivery?.status === 'sent' && delivery.channel === 'email'
    ? { kind: 'info', text: 'Les identifiants ont été envoyés par e-mail.' }
    : null;
}

const refusal = (error: unknown) =>
  Object.values(fieldMessages(error)).flat().join(' ') ||
  refusalMessage(error, 'Création impossible. Vérifiez les données ou vos droits.');
