/*
 * Lets the signed-in user change name, address and photo, with one notice for the form and another
 * for the photo. The constructor loads the user, lays unsent changes over the answer and sets
 * `profile`, on which both form fields are built. Each write clears its old notice, goes through
 * AuthService and ends in a WriteOutcome. An error that means "kept for later" is shown as
 * accepted when saving or removing, and a save without a clear answer is checked by reading the
 * user again.
 */
import { Component, computed, inject, linkedSignal, signal, untracked } from '@angular/core';
import { AuthService, KeptForLaterError } from '../../core/auth.service';
import { isOutcomeUnknown } from '../../core/offline/own-write';
import { UnsentWrites } from '../../ui/unsent-writes';
import { SessionUser } from '../../core/session.model';
import { initials } from '../../ui/initials';
import { followKept } from '../../ui/follow-kept';
import { PAGE } from '../../ui/page';
import { pictureFault, PictureUpload } from '../../ui/picture-upload';
import { PictureZoneComponent } from '../../ui/picture-zone.component';
import { recordForm } from '../../ui/record-form';
import { accepted, WriteOutcome } from '../../ui/write-outcome';
import { ConnectedDevicesComponent } from '../connected-devices/connected-devices.component';
import { SettingsHeadComponent } from '../general-settings/settings-head.component';

const PHOTO_TYPES = ['image/jpeg', 'image/png', 'image/webp', 'image/gif'];
const PHOTO_FAULTS = { type: 'photoInvalidType', size: 'photoTooLarge' };

/** Name, address and photo of whoever is signed in, and the devices they are signed in on. */
@Component({
  selector: 'app-profile-settings',
  imports: [PAGE, ConnectedDevicesComponent, PictureZoneComponent, SettingsHeadComponent],
  templateUrl: './profile-settings.component.html',
  styleUrl: './profile-settings.component.scss',
})
export default class ProfileSettingsComponent {
  private readonly auth = inject(AuthService);
  private readonly unsent = inject(UnsentWrites);

  /**
   * The extra 'image/jpg' is in this joined list only; `processAvatarUpload` checks a photo
   * against PHOTO_TYPES, without it.
   */
  protected readonly photoTypes = [...PHOTO_TYPES, 'image/jpg'].join(', ');
  private readonly profile = signal<SessionUser | null>(null);
  protected readonly name = recordForm(this.profile, (user) => user?.name ?? '');
  protected readonly email = recordForm(this.profile, (user) => user?.email ?? '');
  protected readonly loading = signal(true);
  protected readonly saving = signal(false);
  protected readonly outcome = signal<WriteOutcome | null>(null);
  protected readonly photoOutcome = signal<WriteOutcome | null>(null);

  protected readonly upload = new PictureUpload();
  protected readonly removingAvatar = signal(false);
  protected readonly photoBusy = computed(() => this.upload.isRunning() || this.removingAvatar());
  protected readonly currentUser = this.auth.user;
  private readonly storedAvatar = computed(() => this.currentUser()?.avatar_url || null);
  /**
   * Can be set by hand, yet returns to false when the stored address changes, so one broken
   * picture doesn't hide the next.
   */
  protected readonly hasImageError = linkedSignal({
    source: this.storedAvatar,
    computation: () => false,
  });
  /**
   * A preview of the upload comes first, even after an image error. Then comes the stored photo,
   * unless it failed to load; null means there is no picture to show.
   */
  protected readonly avatarUrl = computed(
    () => this.upload.preview() ?? (this.hasImageError() ? null : this.storedAvatar()),
  );
  /**
   * The name field is read untracked, so typing doesn't change the initials; they are worked out
   * again when the current user changes. An empty field falls back to the user's name.
   */
  protected readonly userInitials = computed(() => {
    const user = this.currentUser();
    return initials(untracked(this.name) || user?.name);
  });

  constructor() {
    followKept(this.outcome);
    followKept(this.photoOutcome);
    this.loadProfile();
  }

  protected save(): void {
    const name = this.name().trim();
    const email = this.email().trim().toLowerCase();
    // Both values are already trimmed, so a field of spaces counts as empty. Nothing is sent and
    // `saving` stays false.
    if (!name || !email) return this.outcome.set(failure('requiredFields'));
    this.saving.set(true);
    this.outcome.set(null);
    this.auth.updateProfile(name, email).subscribe({
      next: (user) => this.showSaved(user),
      error: (error: unknown) => {
        this.outcome.set(this.keptOr(error, 'saveError'));
        // A kept write or a clear refusal is final, so the form is released here. Otherwise
        // `saving` stays true until `refreshMe` has answered.
        if (error instanceof KeptForLaterError || !isOutcomeUnknown(error))
          return this.saving.set(false);
        this.outcome.set(UNCLEAR);
        this.auth.refreshMe().subscribe((user) => {
          this.saving.set(false);
          // The save counts as done only if the server now holds both values as they were sent.
          // With no user, or one value that differs, the unclear notice stays.
          if (user?.name === name && user.email === email) this.showSaved(user);
        });
      },
    });
  }

  private showSaved({ name, email }: SessionUser): void {
    this.saving.set(false);
    // The fields take what the answer holds, which may differ from what was typed, for instance in
    // spaces or capitals.
    this.name.set(name);
    this.email.set(email);
    this.outcome.set(success('saved'));
  }

  protected cancel(): void {
    this.name.set(this.currentUser()?.name ?? '');
    this.email.set(this.currentUser()?.email ?? '');
    this.outcome.set(null);
    this.clearPhotoNotices();
  }

  protected processAvatarUpload(photo: File): void {
    this.clearPhotoNotices();
    const fault = pictureFault(photo, PHOTO_TYPES);
    if (fault) return this.photoOutcome.set(failure(PHOTO_FAULTS[fault]));
    this.upload.send(photo, this.auth.updateAvatar(photo), {
      next: () => this.photoOutcome.set(success('photoUpdated')),
      error: () => this.photoOutcome.set(failure('photoError')),
    });
  }

  protected removeAvatar(): void {
    // Covers a running upload as well as a removal, so the two can't overlap from here.
    if (this.photoBusy()) return;
    this.clearPhotoNotices();
    this.removingAvatar.set(true);
    this.auth.removeAvatar().subscribe({
      next: () => {
        this.removingAvatar.set(false);
        this.photoOutcome.set(success('photoRemoved'));
      },
      error: (error: unknown) => {
        this.removingAvatar.set(false);
        this.photoOutcome.set(this.keptOr(error, 'photoError'));
      },
    });
  }

  private loadProfile(): void {
    this.auth.refreshMe().subscribe((user) => {
      this.loading.set(false);
      if (!user) return this.outcome.set(failure('loadError'));
      // The later spread wins: if an unsent change holds a new name, the form starts with that
      // name and keeps the server's address.
      this.profile.set({ ...user, ...this.unsent.changes('/me/profile') });
    });
  }

  private clearPhotoNotices(): void {
    this.photoOutcome.set(null);
    // Gives the stored photo another chance to load.
    this.hasImageError.set(false);
  }

  private keptOr(error: unknown, key: string): WriteOutcome {
    return error instanceof KeptForLaterError ? accepted(error.reply, '') : failure(key);
  }
}

/** It may have been saved all the same, and the next sign-in asks for the new address. */
const UNCLEAR: WriteOutcome = {
  state: 'refused',
  kind: 'danger',
  text: '',
  key: 'common.errors.outcomeUnknown',
};
/**
 * These constants stand below the class that uses them. That works because they are read when its
 * methods run, after the whole module has been evaluated; reading them in a static field would
 * throw.
 */
const success = (key: string) => notice('success', key);
const failure = (key: string) => notice('danger', key);
/**
 * `notice('success', 'saved')` gives the state 'recorded' and the key 'settings.profile.saved';
 * the kind 'danger' gives 'refused'.
 */
const notice = (kind: 'success' | 'danger', key: string): WriteOutcome => ({
  state: kind === 'success' ? 'recorded' : 'refused',
  kind,
  text: '',
  key: `settings.profile.${key}`,
});
