import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { SyncManager } from '../../core/offline/sync-manager';
import { ConfirmService } from '../../ui/confirm.service';
import { injectFailureText } from '../../ui/failure-text';
import { Notice, NoticeComponent } from '../../ui/notice.component';
import { pictureFault, PictureUpload } from '../../ui/picture-upload';
import { PictureZoneComponent } from '../../ui/picture-zone.component';
import { accepted, WriteOutcome } from '../../ui/write-outcome';
import { PrintFooterComponent } from '../print/print-footer.component';
import { PrintHeaderComponent } from '../print/print-header.component';
import { VadovoSettingsChanges } from '../../school-data/vadovo-settings.model';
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
    FormsModule,
    NoticeComponent,
    PictureZoneComponent,
    PrintFooterComponent,
    PrintHeaderComponent,
    SettingsHeadComponent,
  ],
  templateUrl: './vadovo-settings.component.html',
  styleUrl: './vadovo-settings.component.scss',
})
export class VadovoSettingsComponent {
  private readonly settings = inject(VadovoSettingsService);
  private readonly sync = inject(SyncManager);
  private readonly confirm = inject(ConfirmService);
  private readonly failureText = injectFailureText();

  protected readonly contacts = CONTACTS;
  protected readonly officialTexts = OFFICIAL_TEXTS;
  protected readonly logoTypes = LOGO_TYPES.join(', ');
  protected readonly signatureRoles = [
    'Le Caissier / Guichetier',
    'Le Comptable',
    "Le Chef d'Établissement",
  ];

  protected readonly loading = signal(true);
  protected readonly saving = signal(false);
  protected readonly removingLogo = signal(false);
  protected readonly successMessage = signal<Notice | null>(null);
  protected readonly errorMessage = signal('');
  /** What the fields hold after a failed load is nobody's wish, and must not be saved. */
  protected readonly everLoaded = signal(false);

  protected readonly vadovoName = signal('');
  protected readonly form = signal(formOf({}));
  private readonly storedLogo = linkedSignal(() => {
    const removalWaits = this.sync.waitingAt('/vadovo-settings/logo').length > 0;
    return removalWaits ? null : this.settings.logoUrl();
  });
  protected readonly upload = new PictureUpload();
  protected readonly logoUrl = computed(() => this.upload.preview() ?? this.storedLogo());
  protected readonly logoBusy = computed(() => this.upload.isRunning() || this.removingLogo());

  constructor() {
    this.loadData();
  }

  protected loadData(): void {
    this.loading.set(true);
    this.settings.loadSettings(true).subscribe((record) => {
      this.loading.set(false);
      if (record !== undefined) this.everLoaded.set(true);
      if (!record) return this.errorMessage.set(LOAD_ERROR);
      if (this.errorMessage() === LOAD_ERROR) this.errorMessage.set('');
      this.vadovoName.set(record.name ?? '');
      this.form.set(formOf({ ...record, ...this.sync.waitingChanges('/vadovo-settings') }));
    });
  }

  protected handleFile(logo: File): void {
    const fault = pictureFault(logo, LOGO_TYPES);
    if (fault) return this.errorMessage.set(LOGO_FAULTS[fault]);
    this.errorMessage.set('');
    this.upload.send(logo, this.settings.uploadLogo(logo), {
      next: (reply) => {
        if (reply.logo_url) this.storedLogo.set(reply.logo_url);
        this.flashSuccess(accepted(reply, 'Logo mis à jour avec succès.'));
      },
      error: (error: unknown) => this.fail(error, 'Erreur lors du téléversement du logo.'),
    });
  }

  protected removeLogo(): void {
    if (!this.confirm.ask("Êtes-vous sûr de vouloir supprimer le logo de l'établissement ?"))
      return;
    this.removingLogo.set(true);
    this.settings.deleteLogo().subscribe({
      next: (reply) => {
        this.removingLogo.set(false);
        this.storedLogo.set(null);
        this.flashSuccess(accepted(reply, 'Logo supprimé avec succès.'));
      },
      error: (error: unknown) => {
        this.removingLogo.set(false);
        this.fail(error, 'Erreur lors de la suppression du logo.');
      },
    });
  }

  protected save(): void {
    if (!this.everLoaded() || this.saving()) return;
    this.errorMessage.set('');
    this.successMessage.set(null);
    this.saving.set(true);
    const changes: VadovoSettingsChanges = Object.fromEntries(
      Object.entries(this.form()).map(([name, text]) => [name, text.trim() || null]),
    );
    this.settings.updateSettings(changes).subscribe({
      next: (reply) => {
        this.saving.set(false);
        this.flashSuccess(
          accepted(reply, "Informations de l'établissement enregistrées avec succès !"),
        );
      },
      error: (error: unknown) => {
        this.saving.set(false);
        this.fail(error, "Erreur lors de l'enregistrement des paramètres.");
      },
    });
  }

  /** What waits for the network stays in view. */
  private flashSuccess(notice: WriteOutcome): void {
    this.successMessage.set(notice);
    if (notice.state === 'kept') return;
    setTimeout(
      () => this.successMessage.update((shown) => (shown === notice ? null : shown)),
      SUCCESS_TIME,
    );
  }

  private fail(error: unknown, fallback: string): void {
    this.errorMessage.set(this.failureText(error, fallback));
  }
}

/** The eight texts that may be changed; an absent one is empty. */
function formOf(record: VadovoSettingsChanges): Record<keyof VadovoSettingsChanges, string> {
  const names = [...CONTACTS, ...OFFICIAL_TEXTS].map(({ name }) => name);
  return Object.fromEntries(names.map((name) => [name, record[name] ?? ''])) as Record<
    keyof VadovoSettingsChanges,
    string
  >;
}
