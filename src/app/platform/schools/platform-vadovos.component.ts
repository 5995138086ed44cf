/*
 * Lets an administrator open schools, switch them on and off and add founders. The forms live here
 * as signals, while the schools, busy marks and messages live in the facade. A creation is checked
 * first, then sent, and the form is emptied only on success, so a refusal leaves the input in
 * place. When the credentials go by WhatsApp, a browser tab is opened before the request and is
 * filled or closed once the answer is there. Selecting a school shows its card, scrolls to it and
 * ties the founder form to its id.
 */
import {
  afterRenderEffect,
  Component,
  computed,
  ElementRef,
  inject,
  linkedSignal,
  signal,
  viewChild,
} from '@angular/core';
import { routes } from '../../core/route-names';
import { Cycle } from '../../school-data/academic.model';
import { ConfirmService } from '../../ui/confirm.service';
import { Notice } from '../../ui/notice.component';
import { PAGE } from '../../ui/page';
import { Field, Values } from '../../ui/register/fields';
import { FieldsComponent } from '../../ui/register/fields.component';
import { blockedNotice, injectWhatsApp } from '../../ui/whatsapp';
import {
  EDUCATION_CYCLES,
  PlatformVadovo,
  PlatformVadovoCreateRequest,
  slugify,
  VadovoType,
} from '../platform-vadovo.model';
import { PlatformVadovosFacadeService } from '../platform-vadovos-facade.service';
import { waitingAt } from '../../ui/waiting.component';

/**
 * Builds a new object on each call, so that a reset form never shares its `cycles` array with an
 * earlier one.
 */
const emptyForm = () => ({
  name: '',
  slug: '',
  type: 'vadovo' as VadovoType,
  is_active: true,
  cycles: [] as Cycle[],
  admin_name: '',
  admin_email: '',
  admin_phone: '',
  admin_password: '',
  credentials_delivery: 'none' as PlatformVadovoCreateRequest['credentials_delivery'],
});

const emptyFounder = () => ({ name: '', email: '', password: '', password_confirmation: '' });

/** The platform's schools: opened with their first administrator, switched on and off, given founders. */
@Component({
  selector: 'app-platform-schools',
  imports: [PAGE, FieldsComponent],
  templateUrl: './platform-vadovos.component.html',
})
export default class PlatformVadovosComponent {
  protected readonly facade = inject(PlatformVadovosFacadeService);
  private readonly confirm = inject(ConfirmService);
  private readonly whatsApp = injectWhatsApp();

  protected readonly showCreateForm = signal(false);
  protected readonly showFounderForm = signal(false);
  protected readonly form = signal(emptyForm());
  protected readonly unsentCredentials = signal<Notice | null>(null);
  /** Begun for one school, it must not be sent for the next one that is shown. */
  protected readonly founderForm = linkedSignal({
    source: computed(() => this.facade.selectedVadovo()?.id),
    computation: emptyFounder,
  });
  /** The slug follows the name until somebody writes one. */
  private isSlugOwn = false;

  protected readonly trail = [
    { text: 'Super Admin', link: routes.superAdminDashboard },
    { text: 'Liste des écoles' },
  ];
  protected readonly statusColors = { Actif: 'success', Inactif: 'danger' } as const;
  protected readonly types = [
    { value: 'vadovo', label: 'École' },
    { value: 'revision_group', label: 'Groupe de révision' },
  ];
  protected readonly deliveries = [
    { value: 'none', label: 'Ne pas envoyer', hint: '' },
    {
      value: 'email',
      label: 'Par e-mail',
      hint: "Un e-mail contenant les identifiants sera envoyé automatiquement à l'admin.",
    },
    {
      value: 'whatsapp',
      label: 'Par WhatsApp',
      hint: "Le téléphone admin est obligatoire. WhatsApp s'ouvrira avec le message prérempli — cliquez sur Envoyer.",
    },
  ];
  protected readonly founderFields: readonly Field[] = [
    { name: 'name', label: 'Nom du fondateur' },
    { name: 'email', label: 'E-mail', as: 'email' },
    { name: 'password', label: 'Mot de passe', as: 'password' },
    { name: 'password_confirmation', label: 'Confirmation', as: 'password' },
  ];
  /**
   * Computed, because the choice of delivery comes and goes with the administrator's own fields
   * and its hint changes with the option chosen. The names match the keys of `form`, which lets
   * `typeAdmin` merge the values without translating them.
   */
  protected readonly adminFields = computed<readonly Field[]>(() => [
    { name: 'admin_name', label: 'Nom admin' },
    { name: 'admin_email', label: 'E-mail admin', as: 'email' },
    { name: 'admin_phone', label: 'Téléphone admin', as: 'tel', placeholder: '620 00 00 00' },
    { name: 'admin_password', label: 'Mot de passe admin', as: 'password' },
    ...(this.hasAdminFields()
      ? [
          {
            name: 'credentials_delivery',
            label: 'Envoi des identifiants admin',
            as: 'choice' as const,
            hint: this.deliveryHint(),
            options: () => this.deliveries,
          },
        ]
      : []),
  ]);

  protected readonly waiting = waitingAt('/platform/schools');
  private readonly detail = viewChild<ElementRef<HTMLElement>>('detail');
  /**
   * The id, not the school object: a new status or the arrival of the full details replaces the
   * object but leaves the id equal, so the effect below doesn't scroll again.
   */
  private readonly shownId = computed(() => this.facade.selectedVadovo()?.id);

  constructor() {
    this.facade.list.open();
    // The row that was pressed may be far below the card.
    afterRenderEffect(() => {
      // 'nearest' leaves the page where it is when the card is already in view. The card may also
      // be absent, hence the `?.`.
      if (this.shownId()) this.detail()?.nativeElement.scrollIntoView({ block: 'nearest' });
    });
  }

  /**
   * A revision group is offered every cycle but 'maternelle'; a school is offered all of them.
   */
  protected availableEducationCycles() {
    const isSchool = this.form().type === 'vadovo';
    return EDUCATION_CYCLES.filter(({ value }) => isSchool || value !== 'maternelle');
  }

  /**
   * 'maternelle' and 'lycee' give 3 + 8 = 11; with nothing chosen the sum starts and ends at 0.
   */
  protected selectedClassesCount(): number {
    return EDUCATION_CYCLES.filter(({ value }) => this.isCycleSelected(value)).reduce(
      (sum, { classesCount }) => sum + classesCount,
      0,
    );
  }

  protected isCycleSelected(cycle: Cycle): boolean {
    return this.form().cycles.includes(cycle);
  }

  /**
   * Takes the cycle out before adding it, so choosing it twice still leaves it in the list once,
   * at the end.
   */
  protected toggleCycle(cycle: Cycle, isChosen: boolean): void {
    this.form.update((form) => {
      const others = form.cycles.filter((other) => other !== cycle);
      return { ...form, cycles: isChosen ? [...others, cycle] : others };
    });
  }

  protected deliveryHint(): string {
    const chosen = this.form().credentials_delivery;
    return this.deliveries.find(({ value }) => value === chosen)?.hint ?? '';
  }

  /**
   * 'maternelle' is no longer offered to a revision group, so it has to leave the choice too, or
   * it would be sent without being seen. Going back to a school doesn't restore it.
   */
  protected onTypeChange(type: VadovoType): void {
    this.form.update((form) => ({ ...form, type }));
    if (type === 'revision_group') this.toggleCycle('maternelle', false);
  }

  protected onNameChange(name: string): void {
    this.form.update((form) => ({
      ...form,
      name,
      slug: this.isSlugOwn ? form.slug : slugify(name),
    }));
  }

  /**
   * An emptied slug counts as not written, so the next change of the name fills it again. The text
   * is kept as typed here and is put into slug form only by `submitCreate`.
   */
  protected onSlugChange(slug: string): void {
    this.isSlugOwn = slug !== '';
    this.form.update((form) => ({ ...form, slug }));
  }

  protected typeAdmin(values: Values): void {
    this.form.update((form) => ({ ...form, ...values }));
  }

  protected typeFounder(values: Values): void {
    this.founderForm.update((form) => ({ ...form, ...values }));
  }

  /** A telephone number alone makes no administrator. */
  protected hasAdminFields(): boolean {
    const { admin_name, admin_email, admin_password } = this.form();
    // These three also decide whether the choice of delivery is shown and whether `admin` is sent
    // at all.
    return !!(admin_name || admin_email || admin_password);
  }

  protected toggleCreateForm(): void {
    this.showCreateForm.update((isOpen) => !isOpen);
    this.facade.resetMessages();
  }

  protected submitCreate(): void {
    const form = this.form();
    // Old messages go, and the focus moves to the field that is missing; when both are empty, the
    // name comes first.
    if (!form.name || !form.slug) {
      this.facade.resetMessages();
      // The button is far below them.
      document.getElementById(form.name ? 'school-slug' : 'school-name')?.focus();
      return;
    }
    const objection = this.objection();
    if (objection) return this.facade.setError(objection);

    const { type, is_active, cycles, credentials_delivery } = form;
    const name = form.name.trim();
    // The password is sent exactly as typed, blanks included. A blank telephone number becomes
    // null.
    const admin = {
      name: form.admin_name.trim(),
      email: form.admin_email.trim(),
      password: form.admin_password,
      phone: form.admin_phone.trim() || null,
    };
    const isByWhatsApp = credentials_delivery === 'whatsapp';
    this.unsentCredentials.set(null);
    // Opened during the press itself, because browsers tend to block a tab that is opened later,
    // from a network answer. From here on it must be either filled by `onSuccess` or closed by
    // `onError`.
    const tab = isByWhatsApp ? this.whatsApp.openTab() : null;
    // The slug may have been typed by hand, so it is converted once more: "Mon École" becomes
    // "mon-ecole", and a finished slug stays as it is. Without an administrator the spread of
    // `false` adds nothing, and the body has no `admin` key.
    const body: PlatformVadovoCreateRequest = {
      name,
      slug: slugify(form.slug),
      type,
      is_active,
      cycles: [...cycles],
      credentials_delivery,
      ...(this.hasAdminFields() && { admin }),
    };
    this.facade.createVadovo(body, {
      // Uses the `name` and `admin` taken before the request, so the message fits the school that
      // was created even if the form was edited meanwhile.
      onSuccess: () => {
        if (isByWhatsApp) this.openWhatsAppCredentials(tab, name, admin);
        this.resetCreateForm();
      },
      onError: () => tab?.close(),
    });
  }

  /**
   * Gives the first reason not to send, or null. The order matters: completeness is checked before
   * length, so a missing password is called missing and not too short.
   */
  private objection(): string | null {
    const { admin_name, admin_email, admin_phone, admin_password, credentials_delivery } =
      this.form();
    // A school without an administrator is allowed, but then there are no credentials to deliver.
    if (!this.hasAdminFields())
      return credentials_delivery === 'none'
        ? null
        : 'Renseignez le compte administrateur pour envoyer les identifiants.';
    if (!admin_name.trim() || !admin_email.trim() || !admin_password)
      return 'Nom, e-mail et mot de passe admin sont obligatoires.';
    // Counts characters as typed: seven are refused, eight pass.
    if (admin_password.length < 8)
      return 'Le mot de passe admin doit contenir au moins 8 caractères.';
    if (credentials_delivery === 'whatsapp' && !admin_phone.trim())
      return 'Le numéro de téléphone est requis pour envoyer les identifiants par WhatsApp.';
    return null;
  }

  private openWhatsAppCredentials(
    tab: Window | null,
    school: string,
    admin: { name: string; email: string; phone: string | null },
  ): void {
    // `objection` has already refused an empty telephone number for this delivery; the `?? ''`
    // satisfies the type.
    const opened = this.whatsApp.open(tab, admin.phone ?? '', [
      `Bonjour ${admin.name},`,
      '',
      `Bienvenue sur ${school}.`,
      "Votre compte administrateur d'école a été créé.",
      '',
      'Identifiants de connexion :',
      `• E-mail : ${admin.email}`,
      ...this.whatsApp.signInLines(),
      '',
      'Merci de modifier votre mot de passe dès la première connexion.',
    ]);
    // The school exists by now, so a number that can't be used only adds an error beside the
    // success message.
    if (!opened)
      this.facade.setError("École créée, mais le numéro WhatsApp de l'admin est invalide.");
    // A falsy `opened` is stored as it is and shows no notice; otherwise `blockedNotice` decides
    // whether there is something to show.
    this.unsentCredentials.set(opened && blockedNotice(opened));
  }

  /**
   * `isSlugOwn` has to go back as well, or the next school's slug would not follow its name after
   * one was written by hand.
   */
  private resetCreateForm(): void {
    this.form.set(emptyForm());
    this.isSlugOwn = false;
    this.showCreateForm.set(false);
  }

  protected toggleFounderForm(): void {
    this.showFounderForm.update((isOpen) => !isOpen);
    // The signal already holds the new state here, so this is the closing case: what was typed,
    // passwords included, is dropped.
    if (!this.showFounderForm()) this.founderForm.set(emptyFounder());
    this.facade.resetMessages();
  }

  protected submitFounderForm(): void {
    const school = this.facade.selectedVadovo();
    if (!school) return;
    const { password, password_confirmation, ...person } = this.founderForm();
    const name = person.name.trim();
    const email = person.email.trim();
    // Blanks count as missing in the name and the e-mail, which are trimmed first, but not in the
    // passwords. Length and equality are checked only once everything is filled in.
    if (!name || !email || !password || !password_confirmation)
      return this.facade.setError('Nom, e-mail et mot de passe du fondateur sont obligatoires.');
    if (password.length < 8)
      return this.facade.setError(
        'Le mot de passe du fondateur doit contenir au moins 8 caractères.',
      );
    if (password !== password_confirmation)
      return this.facade.setError('La confirmation du mot de passe ne correspond pas.');
    this.facade.createVadovoUser(school.id, {
      name,
      email,
      password,
      password_confirmation,
      role: 'founder',
    });
    this.founderForm.set(emptyFounder());
  }

  /**
   * The question and the request both start from the `is_active` of this object, so what is
   * confirmed is what `toggleVadovoStatus` sends.
   */
  protected toggleStatus(school: PlatformVadovo): void {
    const action = school.is_active ? 'désactiver' : 'activer';
    if (this.confirm.ask(`Voulez-vous vraiment ${action} l'école "${school.name}" ?`))
      this.facade.toggleVadovoStatus(school);
  }
}
