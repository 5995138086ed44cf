/*
 * Loads the establishment's settings into a form, sends back corrections and handles the logo. A
 * reading is overlaid with the changes still unsent and put into one record signal, from which the
 * form is built. Saving compares the typed texts with the known ones, so it does nothing until a
 * reading has been answered. An upload of the logo runs through its own helper, while its removal
 * shares the sending path of the save; both report their outcome through the write service that
 * this component provides for itself.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { FormControl, Validators } from '@angular/forms';
import { correctionOf, saidIn } from '../../core/correction';
import { Observable } from 'rxjs';
import { UnsentWrites } from '../../ui/unsent-writes';
import { ConfirmService } from '../../ui/confirm.service';
import { injectFailureText } from '../../ui/failure-text';
import { PAGE } from '../../ui/page';
import { pictureFault, PictureUpload } from '../../ui/picture-upload';
import { PictureZoneComponent } from '../../ui/picture-zone.component';
import { recordForm } from '../../ui/record-form';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { refusalMessage } from '../../ui/write-outcome';
import { PrintFooterComponent } from '../print/print-footer.component';
import { PrintHeaderComponent } from '../print/print-header.component';
import { VadovoSettings, VadovoSettingsChanges } from '../../school-data/vadovo-settings.model';
import { VadovoSettingsService } from '../../school-data/vadovo-settings.service';
import { CONTACTS, OFFICIAL_TEXTS } from './settings-fields';
import { SettingsHeadComponent } from '../general-settings/settings-head.component';

const LOGO_TYPES = ['image/png', 'image/jpeg', 'image/jpg', 'image/svg+xml', 'image/webp'];
const LOGO_FAULTS = {
  type: 'Format de fichier non supporté. Veuillez choisir une image PNG, JPG, SVG ou WebP.',
  size: 'La taille du logo ne doit pas dépasser 3 Mo.',
};
const LOAD_ERROR = "Impossible de charger les paramètres de l'établissement.";
const SUCCESS_TIME = 4000;

/** Where a school's leaders keep the identity that official papers carry. */
@Component({
  selector: 'app-school-settings',
  imports: [
    PAGE,
    PictureZoneComponent,
    PrintFooterComponent,
    PrintHeaderComponent,
    SettingsHeadComponent,
  ],
  providers: [ScreenWriteService],
  templateUrl: './vadovo-settings.component.html',
  styleUrl: './vadovo-settings.component.scss',
})
export default class VadovoSettingsComponent {
  private readonly settings = inject(VadovoSettingsService);
  private readonly unsent = inject(UnsentWrites);
  private readonly confirm = inject(ConfirmService);
  private readonly failureText = injectFailureText();
  protected readonly write = inject(ScreenWriteService);

  protected readonly loadError = LOAD_ERROR;
  protected readonly contacts = CONTACTS;
  protected readonly officialTexts = OFFICIAL_TEXTS;
  protected readonly logoTypes = LOGO_TYPES.join(', ');
  protected readonly signatureRoles = [
    'Le Caissier / Guichetier',
    'Le Comptable',
    "Le Chef d'Établissement",
  ];

  protected readonly loading = signal(true);
  protected readonly loadFailed = signal(false);
  /** What the fields hold after a failed load is nobody's wish, and must not be saved. */
  protected readonly everLoaded = signal(false);

  /** As each reading by hand found it; its `id` is that reading, which begins the form anew. */
  private readonly record = signal<(Partial<VadovoSettings> & { id: number }) | null>(null);
  /**
   * Goes up by one with each load, so that two readings with the same content still differ by
   * their id.
   */
  private readings = 0;
  protected readonly vadovoName = computed(() => this.record()?.name ?? '');
  /**
   * Before the first reading the record is null, and formOf turns the empty object into eight
   * empty strings.
   */
  protected readonly form = recordForm(this.record, (record) => formOf(record ?? {}));
  /**
   * Can be set by hand after an upload, and holds that address until the computed source yields
   * another value; then it follows the source again.
   */
  private readonly storedLogo = linkedSignal(
    computed(() => {
      // Any unsent write at the logo's address hides the stored logo, even though the settings
      // service may still hold its address.
      const removalWaits = this.unsent.at('/vadovo-settings/logo').length > 0;
      return removalWaits ? null : this.settings.logoUrl();
    }),
  );
  protected readonly upload = new PictureUpload();
  /**
   * The preview of a chosen file goes before the stored logo, so it shows even while a removal
   * waits.
   */
  protected readonly logoUrl = computed(() => this.upload.preview() ?? this.storedLogo());
  protected readonly logoBusy = computed(() => this.upload.isRunning() || this.write.busy());

  constructor() {
    this.loadData();
  }

  protected loadData(): void {
    const id = ++this.readings;
    this.loading.set(true);
    this.write.begin();
    this.settings.loadSettings(true).subscribe((record) => {
      this.loading.set(false);
      // Only undefined counts as no answer here. A null record sets everLoaded and still shows the
      // load as failed. The flag is never lowered, so a later reload that fails does not block
      // saving.
      if (record !== undefined) this.everLoaded.set(true);
      this.loadFailed.set(!record);
      if (!record) return;
      // The order of the spreads matters: unsent changes cover what was read, so a waiting
      // correction stays in the fields, and the id comes last so that nothing replaces it.
      this.record.set({ ...record, ...this.unsent.changes('/vadovo-settings'), id });
    });
  }

  protected handleFile(logo: File): void {
    // Checked before anything is sent; a fault ends here with its own message and leaves the
    // current logo as it is.
    const fault = pictureFault(logo, LOGO_TYPES);
    if (fault) return this.write.refuse(LOGO_FAULTS[fault]);
    this.write.outcome.set(null);
    this.upload.send(logo, this.settings.uploadLogo(logo), {
      next: (reply) => {
        // A reply without an address leaves the stored logo unchanged, but still counts as
        // success.
        if (reply.logo_url) this.storedLogo.set(reply.logo_url);
        this.write.flashSuccess('Logo mis à jour avec succès.', SUCCESS_TIME);
      },
      error: (error: unknown) =>
        this.write.refuse(this.failureText(error, 'Erreur lors du téléversement du logo.')),
    });
  }

  protected removeLogo(): void {
    if (this.confirm.ask("Êtes-vous sûr de vouloir supprimer le logo de l'établissement ?"))
      this.send(
        this.settings.deleteLogo(),
        'Logo supprimé avec succès.',
        'Erreur lors de la suppression du logo.',
      );
  }

  protected save(): void {
    if (!this.everLoaded()) return;
    // It heads every paper.
    if (Validators.email(new FormControl(this.form().email.trim())))
      return this.write.refuse("L'adresse e-mail n'est pas valide.");
    // Both sides of the comparison go through this, so added spaces make no difference and a
    // cleared field becomes null: " Conakry " gives "Conakry", and "  " gives null.
    const changesOf = (form: Record<string, string>): VadovoSettingsChanges =>
      Object.fromEntries(Object.entries(form).map(([name, text]) => [name, text.trim() || null]));
    const typed = changesOf(this.form());
    // Spread last, so a field whose earlier sending got no answer is known as undefined. That
    // equals no typed value, since those are strings or null, even when the text is the same as
    // before.
    const known = { ...changesOf(this.form.known()), ...this.unclear() };
    this.send(
      this.settings.updateSettings(correctionOf(typed, known, null)),
      "Informations de l'établissement enregistrées avec succès !",
      "Erreur lors de l'enregistrement des paramètres.",
      () => this.record.update((record) => record && { ...record, ...typed }),
    );
  }

  /** What was sent and never answered: nobody knows what the school has there now. */
  private unclear(): object {
    // Object() turns a missing body into an empty object, so with nothing left unanswered the
    // result is empty and the known values stand.
    const sent = saidIn(this.unsent.leftAt('/vadovo-settings')?.body);
    return Object.fromEntries(Object.keys(Object(sent)).map((name) => [name, undefined]));
  }

  /**
   * Sends a write and words its refusal, with the failed text as the fallback given to
   * refusalMessage. The taken callback runs whether or not the write is recorded yet, so after a
   * save the record holds the typed texts under the same reading id; the success message appears
   * only once it is recorded.
   */
  private send(
    request: Observable<unknown>,
    done: string,
    failed: string,
    taken?: () => void,
  ): void {
    const refused = (error: unknown) => refusalMessage(error, failed);
    this.write.send(request, { refused }, (isRecorded) => {
      taken?.();
      if (isRecorded) this.write.flashSuccess(done, SUCCESS_TIME);
    });
  }
}

/** The eight texts that may be changed; an absent one is empty. */
function formOf(record: VadovoSettingsChanges): Record<keyof VadovoSettingsChanges, string> {
  // The names come from the two tables, so the cast below holds only while these together cover
  // every key of the model.
  const names = [...CONTACTS, ...OFFICIAL_TEXTS].map(({ name }) => name);
  return Object.fromEntries(names.map((name) => [name, record[name] ?? ''])) as Record<
    keyof VadovoSettingsChanges,
    string
  >;
}
