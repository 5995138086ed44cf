/*
 * Shows the state of the update service in a dialog and passes the person's answer back to that
 * service. The service's isOpen decides whether the dialog is open; an effect carries it over
 * after rendering. Closing goes the other way through onClosed, which asks the service first and
 * follows what it then says.
 */
import {
  afterRenderEffect,
  Component,
  computed,
  inject,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import { AppUpdateService } from '../../core/phone/app-update.service';
import { PRODUCT_NAME } from '../../core/product';
import { DialogComponent } from '../../ui/dialog.component';

/** Offers the newer version above whatever is on screen; a forced one leaves no other way on. */
@Component({
  selector: 'app-update-modal',
  imports: [DialogComponent],
  encapsulation: ViewEncapsulation.None,
  templateUrl: './app-update-modal.component.html',
  styleUrl: './app-update-modal.component.scss',
})
export class AppUpdateModalComponent {
  private readonly updates = inject(AppUpdateService);
  private readonly dialog = viewChild.required(DialogComponent);

  protected readonly title = `${PRODUCT_NAME} est prêt à être mis à jour !`;
  private readonly info = this.updates.updateInfo;
  protected readonly isForced = computed(() => !!this.info()?.force_update);
  /**
   * An empty string counts as missing here and in the two values below, since || falls back on it
   * too.
   */
  protected readonly currentVersion = computed(
    () => this.info()?.client_version || this.updates.currentVersion,
  );
  protected readonly latestVersion = computed(() => this.info()?.latest_version || '1.0.0');
  protected readonly fileSize = computed(() => this.info()?.file_size || '24.5 MB');
  protected readonly releaseNotes = computed(() => this.info()?.release_notes ?? []);
  /**
   * An empty list of notes is replaced by two general lines, so there is always something to show.
   */
  protected readonly shownNotes = computed(() =>
    this.releaseNotes().length
      ? this.releaseNotes()
      : [
          'Amélioration de la fluidité et des performances',
          'Corrections de bugs et renforcement de la sécurité',
        ],
  );

  constructor() {
    // The required dialog query can be read only once the view exists, hence an effect that runs
    // after rendering.
    afterRenderEffect(() => {
      if (this.updates.isOpen()) this.dialog().open();
      else this.dialog().close();
    });
  }

  protected onDownload(): void {
    this.updates.downloadAndInstall();
  }

  protected onDismiss(): void {
    this.updates.dismiss();
  }

  /** Some browsers close a dialog whatever the page says, for example by the phone's back key. */
  protected onClosed(): void {
    if (!this.updates.isOpen()) return;
    this.onDismiss();
    // Where dismiss leaves isOpen true, the signal has not changed and the effect would not run
    // again, so the dialog is reopened by hand.
    if (this.updates.isOpen()) this.dialog().open();
  }
}
