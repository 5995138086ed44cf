/*
 * Takes the typed teacher from the form, checks it, and sends one request that creates the
 * account. The answer is turned into a notice on the way: either WhatsApp is opened with the
 * sign-in details, or the server's report on its own delivery is put into words. After that the
 * teacher's page opens, and a warning travels along with the navigation.
 */
import { Component, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { map, tap } from 'rxjs';
import { AuthService } from '../../core/auth.service';
import { PRODUCT_NAME } from '../../core/product';
import { routes } from '../../core/route-names';
import { Notice, NoticeComponent } from '../../ui/notice.component';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { ScreenWriteService } from '../../ui/screen-write.service';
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
  providers: [ScreenWriteService],
  template: `
    <app-page-header heading="Ajouter un enseignant" [trail]="trail" />
    <section class="card">
      <div class="card-header"><h2 class="card-title">Compte et fiche RH</h2></div>
      <div class="card-body">
        <app-notice reveal [notice]="write.outcome()" />
        <app-teacher-form [saving]="write.busy() || isCreated()" (submitted)="submit($event)" />
      </div>
    </section>
  `,
})
export default class AddTeacherComponent {
  private readonly teachersApi = inject(TeachersService);
  private readonly auth = inject(AuthService);
  private readonly router = inject(Router);
  private readonly whatsApp = injectWhatsApp();
  protected readonly write = inject(ScreenWriteService);

  protected readonly trail = hrTrail('Ajout');
  /** Pressed again before the teacher's page has come, the button would refuse the used e-mail. */
  protected readonly isCreated = signal(false);

  protected submit(typed: TypedTeacher): void {
    // What the form lets through can still have a problem; it is shown in the notice and no
    // request is made.
    const problem = creationProblem(typed);
    if (problem) return this.write.refuse(problem);
    const isByWhatsApp = typed.credentialsDelivery === 'whatsapp';
    // The tab has to be opened during the click itself, because browsers tend to block a window
    // opened later, when the answer comes. If the creation fails, the `tap` on the request closes
    // it again.
    const tab = isByWhatsApp ? this.whatsApp.openTab() : null;
    // The sign-in details are on their way also when the form has been left.
    const created = this.teachersApi.create(createRequest(typed)).pipe(
      tap({ error: () => tab?.close() }),
      map(({ teacher, credentialsDelivery }) => ({
        teacher,
        notice: isByWhatsApp
          ? this.openWhatsAppCredentials(typed, tab)
          : deliveryNotice(credentialsDelivery),
      })),
    );
    this.write.send(created, { refused: refusal }, (_, { teacher, notice }) => {
      // With no notice to show, the outcome is left as the write service has set it.
      if (notice) this.write.outcome.set({ state: 'recorded', ...notice });
      // An answer without a teacher gives no id to open a page with, so the screen stays and the
      // form can be used again.
      if (!teacher) return;
      this.isCreated.set(true);
      void this.router.navigate([routes.teacherDetails], {
        queryParams: { id: teacher.id },
        // Only what went wrong is worth reading again.
        info: notice?.kind === 'warning' ? notice : undefined,
      });
    });
  }

  private openWhatsAppCredentials(typed: TypedTeacher, tab: Window | null): Notice {
    // A missing name and one of blanks alone both give way to the product name, since trimming "
    // " leaves an empty text.
    const school = this.auth.user()?.vadovo_name?.trim() || PRODUCT_NAME;
    const message = credentialsMessage(typed, school, this.whatsApp.signInLines());
    // By now the account exists, so a failure to open WhatsApp is told as a warning and not as a
    // refused creation.
    const opened = this.whatsApp.open(tab, typed.phone, message);
    if (!opened)
      return {
        kind: 'warning',
        text: 'Compte créé, mais le numéro WhatsApp est invalide (ex. 620 00 00 00).',
      };
    const text = "WhatsApp s'est ouvert : vérifiez le message puis cliquez sur Envoyer.";
    // A notice about a blocked window goes before the usual hint to check the message and send it.
    return blockedNotice(opened) ?? { kind: 'info', text };
  }
}

/**
 * Only two cases give a notice: a failure that has a message, and a sending by e-mail. A failure
 * without a message gives null, and so does a delivery sent over another channel.
 */
function deliveryNotice(delivery: CredentialsDelivery | undefined): Notice | null {
  if (delivery?.status === 'failed' && delivery.message)
    return { kind: 'warning', text: delivery.message };
  return delivery?.status === 'sent' && delivery.channel === 'email'
    ? { kind: 'info', text: 'Les identifiants ont été envoyés par e-mail.' }
    : null;
}

/**
 * The messages of the single fields come first, joined by blanks: "A." for one field and "B." for
 * another give "A. B.". Without any, the joined text is empty and the general refusal takes over.
 */
const refusal = (error: unknown) =>
  Object.values(fieldMessages(error)).flat().join(' ') ||
  refusalMessage(error, 'Création impossible. Vérifiez les données ou vos droits.');
