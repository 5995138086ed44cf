/*
 * Holds the school's settings for the present owner and derives from them the texts for official
 * papers, with fallbacks for gaps. An effect loads the record on sign-in and on a change of owner,
 * and `followWrites` can set off a forced load. Reads and writes both store their result in
 * `held`, but only if the owner is still the one they started under.
 */
import { HttpClient } from '@angular/common/http';
import { computed, effect, inject, Injectable, untracked } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import {
  catchError,
  defer,
  filter,
  finalize,
  firstValueFrom,
  map,
  Observable,
  of,
  tap,
} from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { AuthService } from '../core/auth.service';
import { followWrites } from '../core/follow-writes';
import { owned } from '../core/owned';
import { PRODUCT_NAME } from '../core/product';
import { Reply, WriteReply } from '../core/reply';
import { VadovoSettings, VadovoSettingsChanges } from './vadovo-settings.model';

const URL = `${apiUrl}/vadovo-settings`;

const DEFAULT_HEADER = [
  'RÉPUBLIQUE DE GUINÉE',
  'Travail · Justice · Solidarité',
  "Ministère de l'Enseignement Pré-Universitaire",
].join('\n');

/**
 * The identity that official papers carry. It belongs to the person and profile it was read for:
 * nobody prints under the name of a school they acted in before.
 */
@Injectable({ providedIn: 'root' })
export class VadovoSettingsService {
  private readonly http = inject(HttpClient);
  private readonly auth = inject(AuthService);

  /**
   * Bound to the owner: if the old record outlasted a change, `load(false)` would find it and send
   * no request.
   */
  private readonly held = owned<VadovoSettings | null>(null);
  private readonly loadEnded = owned(false);
  /**
   * Made here because `toObservable` needs an injection context, which `whenLoaded` no longer has.
   */
  private readonly loadEnded$ = toObservable(this.loadEnded);

  readonly settings = this.held.asReadonly();
  /**
   * `||` instead of `??` lets an empty text fall back as well as null; the other texts below do
   * the same.
   */
  readonly vadovoName = computed(
    () => this.settings()?.name || this.auth.user()?.vadovo_name || 'Établissement Scolaire',
  );
  readonly logoUrl = computed(() => this.settings()?.logo_url || null);
  readonly headerText = computed(() => this.settings()?.header_text || DEFAULT_HEADER);
  readonly footerText = computed(
    () =>
      this.settings()?.footer_text || `Document officiel généré par le système ${PRODUCT_NAME}.`,
  );
  readonly fullAddress = computed(() => {
    const { address, postal_code, city } = this.settings() ?? {};
    // Blank parts are dropped before joining: `Kipé`, an empty postal code and `Conakry` give
    // `Kipé, Conakry`.
    return [address, postal_code, city].filter(Boolean).join(', ');
  });

  constructor() {
    // Uses `following`, which is declared after it, so it must not be called before that line has
    // run.
    const load = (again: boolean, goodSince?: number) =>
      following(() => this.loadSettings(again), again, goodSince).subscribe();
    const following = followWrites((goodSince) => load(true, goodSince));
    effect(() => {
      // Read for the dependency alone, so that a new owner runs the effect again. `untracked`
      // keeps the signals read during the load from becoming dependencies too.
      this.auth.owner();
      if (this.auth.isAuthenticated()) untracked(() => load(false));
    });
  }

  /**
   * The record held, else the server's: null when there is none, undefined when it can't be read,
   * and what was held stays.
   */
  loadSettings(force = false): Observable<VadovoSettings | null | undefined> {
    // `defer` reads the held record and the owner at subscription, when the request starts, not
    // when the method is called.
    return defer(() => {
      const held = this.settings();
      // Null doesn't count as held, so a school without a record is asked for again on each call.
      if (held && !force) return of(held);
      const forSameOwner = this.whileOwnerStays();
      return this.http.get<Reply<VadovoSettings>>(URL).pipe(
        map((reply) => reply?.data ?? null),
        tap((record) =>
          forSameOwner(() => {
            // Saved meanwhile: this reply may be older.
            if (this.settings() === held) this.held.set(record);
          }),
        ),
        catchError(() => of(undefined)),
        finalize(() => forSameOwner(() => this.loadEnded.set(true))),
      );
    });
  }

  updateSettings(changes: VadovoSettingsChanges): Observable<WriteReply<VadovoSettings>> {
    return this.keeping(() => this.http.put<WriteReply<VadovoSettings>>(URL, changes));
  }

  uploadLogo(logo: File): Observable<WriteReply<VadovoSettings> & { logo_url?: string }> {
    const form = new FormData();
    form.append('logo', logo);
    // The second function serves a reply without a record: `/new.png` replaces the held `logo_url`
    // and the other fields stay.
    return this.keeping(
      () => this.http.post<WriteReply<VadovoSettings> & { logo_url?: string }>(`${URL}/logo`, form),
      ({ logo_url }) => (logo_url ? { logo_url } : {}),
    );
  }

  deleteLogo(): Observable<WriteReply<VadovoSettings>> {
    return this.keeping(
      () => this.http.delete<WriteReply<VadovoSettings>>(`${URL}/logo`),
      () => ({ logo_url: null, logo_path: null }),
    );
  }

  /** Resolves when the first load for the present owner has ended, well or badly. */
  async whenLoaded(): Promise<void> {
    // Resolves soon if the load has already ended, and stays pending as long as none has been
    // started.
    await firstValueFrom(this.loadEnded$.pipe(filter(Boolean)));
  }

  /** Takes over the record that a write brings back, else the changes that it stands for. */
  private keeping<T extends WriteReply<VadovoSettings>>(
    send: () => Observable<T>,
    changes: (reply: T) => Partial<VadovoSettings> = () => ({}),
  ): Observable<T> {
    return defer(() => {
      const forSameOwner = this.whileOwnerStays();
      // A returned record wins. Without one, the changes are merged only into a record that is
      // held, and not for a reply marked `offline`, which leaves the held values as they are.
      return send().pipe(
        tap((reply) =>
          forSameOwner(() =>
            this.held.update(
              (held) =>
                reply?.data ?? (held && !reply?.offline ? { ...held, ...changes(reply) } : held),
            ),
          ),
        ),
      );
    });
  }

  /**
   * Has to be called before the request goes out, as it notes the owner at that moment. The
   * function it returns skips the work after a change of owner, while the subscriber still gets
   * the reply.
   */
  private whileOwnerStays(): (work: () => void) => void {
    const owner = this.auth.owner();
    return (work) => {
      if (this.auth.owner() === owner) work();
    };
  }
}
