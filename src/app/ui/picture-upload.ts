import { computed, signal } from '@angular/core';
import { finalize, Observable, Observer, Subscription } from 'rxjs';

const LARGEST_PICTURE = 3 * 1024 * 1024;

/** Why a picture can't be sent: its type, as the file declares it, is looked at before its size. */
export function pictureFault(file: File, types: readonly string[]): 'type' | 'size' | null {
  if (!types.includes(file.type)) return 'type';
  return file.size > LARGEST_PICTURE ? 'size' : null;
}

/**
 * A picture on its way to the server, shown meanwhile. One chosen later takes its place, and the
 * reply to the earlier one no longer counts. It arrives even when its page is left.
 */
export class PictureUpload {
  private readonly shown = signal<string | null>(null);
  private running?: Subscription;

  readonly preview = this.shown.asReadonly();
  readonly isRunning = computed(() => this.preview() !== null);

  send<T>(picture: File, upload: Observable<T>, outcome: Partial<Observer<T>>): void {
    this.running?.unsubscribe();
    const address = URL.createObjectURL(picture);
    this.shown.set(address);
    this.running = upload
      .pipe(
        finalize(() => {
          this.shown.set(null);
          URL.revokeObjectURL(address);
        }),
      )
      .subscribe(outcome);
  }
}
