import { HttpClient, HttpErrorResponse } from '@angular/common/http';
import { computed, DestroyRef, inject, Injectable, Injector, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import {
  catchError,
  defer,
  fromEvent,
  lastValueFrom,
  map,
  Observable,
  of,
  switchMap,
  tap,
  throwError,
  timeout,
} from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { handOver } from './hand-over';
import { localStore } from './local-store';
import { newId } from './new-id';
import { sessionCall } from './offline/request-marks';
import { OfflineStore } from './offline/offline-store';
import { besideSwitches, switchDoubt } from './profile-switch';
import { WriteReply } from './reply';
import { isUserRole } from './roles';
import { AuthSession, SessionUser, UserProfile } from './session.model';
import { tellUnusable } from './unusable-reply';

const SESSION = 'ecole.auth.session';
const TOKEN = 'ecole.auth.token';
const USER = 'ecole.auth.user';
const PROFILES = 'ecole.auth.profiles';
const ACTIVE_PROFILE = 'ecole.auth.activeProfileId';
const FAREWELL_PATIENCE = 3000;
/** A switch waits this long for writes under way, and a question about the session for its answer. */
const SESSION_PATIENCE = 20_000;

/** Who is signed in. The only place that knows; everybody else asks here. */
@Injectable({ providedIn: 'root' })
export class AuthService {
  private readonly injector = inject(Injector);
  private readonly destroyRef = inject(DestroyRef);

  private readonly tokenState = signal(localStore.read(TOKEN));
  private readonly userState = signal(readJson<SessionUser>(USER));
  private readonly profilesState = signal(readJson<UserProfile[]>(PROFILES) ?? []);
  private readonly activeProfileState = signal(this.readStoredActiveProfileId());

  readonly token = this.tokenState.asReadonly();
  readonly user = this.userState.asReadonly();
  readonly profiles = this.profilesState.asReadonly();
  readonly activeProfileId = this.activeProfileState.asReadonly();
  readonly isAuthenticated = computed(() => this.token() !== null);
  readonly userRole = computed(() => {
    const role = this.user()?.role;
    return isUserRole(role) ? role : null;
  });
  /**
   * Whose data is on screen, on the device and in the queue. It changes at sign-in, sign-out and
   * profile switch; whether the server sees the same one is another question: `isUncertain`.
   */
  readonly owner = computed(() => this.ownerIn(this.activeProfileId()));
  readonly canSwitchProfiles = computed(
    () => !!this.userRole() && this.userRole() !== 'super_admin' && this.profiles().length > 1,
  );

  /** Another one after each sign-in, the same in all windows; null when nobody is signed in. */
  readonly session = () => localStore.read(SESSION);

  /** What the server must hear while the session still stands. */
  beforeLogout: () => Observable<unknown> = () => of(null);
  /** After a change that the screens did not ask for. */
  startAnew = () => location.reload();
  private settling?: Promise<unknown>;

  constructor() {
    // The request chain asks this very service for the token, so the first request waits for it to exist.
    if (this.token()) queueMicrotask(() => this.refreshMe().subscribe());

    // The windows of a browser share one session. After a sign-out or a profile switch in another
    // window, this one would go on showing one school and writing to the other. Writes under way end first.
    // Each value that is stored says so again, and a window that is reloaded several times at once may crash.
    let isStartingAnew = false;
    fromEvent(window, 'storage')
      .pipe(takeUntilDestroyed())
      .subscribe(() => {
        const isSameSession = localStore.read(TOKEN) === this.token();
        if (isSameSession && !this.isSwitchedElsewhere()) return;
        // It has only learned which profile this is.
        if (isSameSession && this.activeProfileId() === null)
          return this.nameProfile(this.readStoredActiveProfileId());
        if (isStartingAnew) return;
        isStartingAnew = true;
        besideSwitches({ signal: AbortSignal.timeout(SESSION_PATIENCE) }, () => of(null))
          .pipe(catchError(() => of(null)))
          .subscribe(() => this.startAnew());
      });
  }

  login(email: string, password: string, profileId?: number | null): Observable<AuthSession> {
    const body = { email, password, ...(profileId != null && { profile_id: profileId }) };
    return this.http.post<AuthSession>(`${apiUrl}/login`, body, { context: sessionCall() }).pipe(
      switchMap((reply) => this.withProfile(reply)),
      tap((reply) => {
        localStore.write(SESSION, newId());
        this.storeSession(reply);
      }),
    );
  }

  /** Waits for the writes under way; `mayGo` may then look at how they ended. */
  switchProfile(profileId: number, mayGo = () => true): Observable<AuthSession> {
    const switched = () => {
      if (!mayGo()) return throwError(() => new WriteRefusedError());
      const wasUncertain = switchDoubt.stands();
      switchDoubt.raise();
      const options = { context: sessionCall(), timeout: SESSION_PATIENCE };
      return this.http
        .post<AuthSession>(`${apiUrl}/me/switch-profile`, { profile_id: profileId }, options)
        .pipe(
          tap((reply) => this.storeSession(reply)),
          catchError((error: unknown) => {
            const status = error instanceof HttpErrorResponse ? error.status : null;
            if (status === 0 || (status ?? 0) >= 500) return this.hasSwitched(profileId, error);
            if (status && !wasUncertain) switchDoubt.end();
            return throwError(() => error);
          }),
        );
    };
    return defer(() => besideSwitches({ signal: AbortSignal.timeout(SESSION_PATIENCE) }, switched));
  }

  /** Gives the writes of all windows that are on their way a moment to arrive. */
  letWritesArrive(): Observable<unknown> {
    const signal = AbortSignal.timeout(FAREWELL_PATIENCE);
    return besideSwitches({ signal }, () => of(null)).pipe(catchError(() => of(null)));
  }

  logout(): Observable<unknown> {
    return defer(this.beforeLogout).pipe(
      timeout(FAREWELL_PATIENCE),
      catchError(() => of(null)),
      switchMap(() => this.http.post(`${apiUrl}/logout`, {}, { context: sessionCall() })),
      tap(() => this.clearSession()),
    );
  }

  updateProfile(name: string, email: string): Observable<SessionUser> {
    return this.edit(
      this.http.patch<{ user: SessionUser }>(`${apiUrl}/me/profile`, { name, email }),
      knownUser,
    );
  }

  updateAvatar(picture: File): Observable<SessionUser> {
    const form = new FormData();
    form.append('avatar', picture);
    return this.edit(
      this.http.post<{ user: SessionUser; avatar_url?: string }>(`${apiUrl}/me/avatar`, form),
      (reply) => {
        const user = knownUser(reply);
        return { ...user, avatar_url: reply.avatar_url ?? user.avatar_url ?? null };
      },
    );
  }

  removeAvatar(): Observable<SessionUser> {
    return this.edit(this.http.delete<{ user: SessionUser }>(`${apiUrl}/me/avatar`), (reply) => ({
      ...knownUser(reply),
      avatar_url: null,
    }));
  }

  updatePassword(
    currentPassword: string,
    password: string,
    confirmation: string,
  ): Observable<unknown> {
    return this.http.patch(`${apiUrl}/me/password`, {
      current_password: currentPassword,
      password,
      password_confirmation: confirmation,
    });
  }

  /** Brings the user up to date; gives nothing on any failure and never an error. */
  refreshMe(): Observable<SessionUser | null> {
    return besideSwitches({ mode: 'shared' }, () => {
      const [wasUncertain, profile] = [this.isUncertain(), this.activeProfileId()];
      return this.askWhoIsSignedIn().pipe(
        tap((user) => {
          if (user && wasUncertain && profile !== null && this.activeProfileId() !== profile)
            this.startAnew();
        }),
      );
    }).pipe(takeUntilDestroyed(this.destroyRef));
  }

  /** A profile switch is under way or has had no answer: the server may see another school. */
  isUncertain(): boolean {
    return (
      this.token() !== null && (switchDoubt.stands() || !this.user() || this.isSwitchedElsewhere())
    );
  }

  /** The same person in another profile. */
  ownerIn(profileId: number | null): string | null {
    const user = this.user();
    return user && `${user.id}/${profileId ?? ''}`;
  }

  /** Asks the server when it is uncertain whom it sees; tells whether that is known now. */
  async settle(): Promise<boolean> {
    if (!this.isUncertain()) return true;
    this.settling ??= lastValueFrom(this.refreshMe(), { defaultValue: null }).finally(
      () => (this.settling = undefined),
    );
    await this.settling;
    return !this.isUncertain();
  }

  clearSession(): void {
    switchDoubt.end();
    this.tokenState.set(null);
    this.userState.set(null);
    this.profilesState.set([]);
    this.activeProfileState.set(null);
    [SESSION, TOKEN, USER, PROFILES, ACTIVE_PROFILE].forEach((key) => localStore.remove(key));
  }

  rememberActiveProfile(profileId: number): void {
    this.activeProfileState.set(profileId);
    localStore.write(ACTIVE_PROFILE, String(profileId));
  }

  readStoredActiveProfileId(): number | null {
    return localStore.readNumber(ACTIVE_PROFILE);
  }

  private get http(): HttpClient {
    return this.injector.get(HttpClient);
  }

  private askWhoIsSignedIn(): Observable<SessionUser | null> {
    return defer(() => {
      const askedWith = this.token();
      const askedIn = this.activeProfileId();
      const stillCurrent = () => this.token() === askedWith && this.activeProfileId() === askedIn;
      const options = { context: sessionCall(), timeout: SESSION_PATIENCE };
      // Without an answer the session stays as it is; a copy kept by the request chain may be older.
      return this.http.get<AuthSession>(`${apiUrl}/me`, options).pipe(
        switchMap((reply) =>
          stillCurrent() && askedIn === null && reply.user?.id === this.user()?.id
            ? this.handOverTo(profileIn(reply)).then(() => reply)
            : of(reply),
        ),
        map((reply) => {
          const user = knownUser(reply);
          if (!stillCurrent()) return null;
          const activeId = profileIn(reply);
          this.setSession(askedWith, user, reply.profiles ?? [], activeId);
          switchDoubt.end();
          return user;
        }),
        catchError((error: unknown) => {
          const refused =
            error instanceof HttpErrorResponse && (error.status === 401 || error.status === 403);
          if (refused && stillCurrent()) this.clearSession();
          return of(null);
        }),
      );
    });
  }

  /** Without its profile, nothing that a person does would have its right owner. */
  private withProfile(reply: AuthSession): Observable<AuthSession> {
    if (!reply.token || profileIn(reply) !== null) return of(reply);
    const headers = { Authorization: `Bearer ${reply.token}` };
    const options = { headers, context: sessionCall(), timeout: SESSION_PATIENCE };
    return this.http.get<AuthSession>(`${apiUrl}/me`, options).pipe(
      map((known) => ({ ...reply, active_profile_id: profileIn(known) })),
      catchError(() => of(reply)),
    );
  }

  private async handOverTo(profileId: number | null): Promise<void> {
    const [from, to] = [this.owner(), this.ownerIn(profileId)];
    if (profileId === null || !from || !to) return;
    handOver(from, to);
    // Without a database there is nothing to hand over.
    await this.injector
      .get(OfflineStore)
      .handOver(from, to)
      .catch(() => undefined);
  }

  private nameProfile(profileId: number | null): void {
    void this.handOverTo(profileId).then(() => this.activeProfileState.set(profileId));
  }

  /** Another window has stored another profile; where nothing can be stored there is no telling. */
  private isSwitchedElsewhere(): boolean {
    return (
      localStore.read(TOKEN) !== null && this.readStoredActiveProfileId() !== this.activeProfileId()
    );
  }

  /** The line may have dropped after the server had switched: then this device must follow. */
  private hasSwitched(profileId: number, error: unknown): Observable<AuthSession> {
    return this.askWhoIsSignedIn().pipe(
      map((user) => {
        if (!user || this.activeProfileId() !== profileId) throw error;
        return { user };
      }),
    );
  }

  private storeSession(reply: AuthSession): void {
    const user = knownUser(reply);
    const activeId = profileIn(reply) ?? this.activeProfileId();
    const token = reply.token === undefined ? this.token() : reply.token;
    if (!token) tellUnusable('the sign-in gives no "token"');
    this.setSession(token, user, reply.profiles ?? this.profiles(), activeId);
    switchDoubt.end();
  }

  /** The edited user takes the place of the present one, unless another person or profile is here by now. */
  private edit<T>(send: Observable<T>, userOf: (reply: T) => SessionUser): Observable<SessionUser> {
    return defer(() => {
      const owner = this.owner();
      return send.pipe(
        map(userOf),
        tap((user) => {
          if (this.owner() === owner && !this.isUncertain())
            this.setSession(this.token(), user, this.profiles(), this.activeProfileId());
        }),
      );
    });
  }

  private setSession(
    token: string | null,
    user: SessionUser,
    profiles: UserProfile[],
    activeId: number | null,
  ): void {
    this.tokenState.set(token);
    this.userState.set(user);
    this.profilesState.set(profiles);
    this.activeProfileState.set(activeId);
    if (token) localStore.write(TOKEN, token);
    localStore.write(USER, JSON.stringify(user));
    localStore.write(PROFILES, JSON.stringify(profiles));
    if (activeId === null) localStore.remove(ACTIVE_PROFILE);
    else localStore.write(ACTIVE_PROFILE, String(activeId));
  }
}

function readJson<T>(key: string): T | null {
  try {
    return JSON.parse(localStore.read(key) ?? 'null') as T | null;
  } catch {
    return null;
  }
}

const profileIn = ({ active_profile_id, user }: AuthSession): number | null =>
  active_profile_id ?? user?.active_profile_id ?? null;

/** A write under way was refused while a switch waited for it: its page still says why. */
export class WriteRefusedError extends Error {}

/** The edit waits on the device: neither saved nor refused. */
export class KeptForLaterError extends Error {
  constructor(readonly reply: WriteReply) {
    super(reply.message);
  }
}

const NEEDED = ['id', 'name', 'email', 'role', 'vadovo_id'] as const;

function knownUser(reply: ({ user?: SessionUser } & WriteReply) | null): SessionUser {
  if (reply?.offline) throw new KeptForLaterError(reply);
  const user = reply?.user;
  const missing = NEEDED.filter((field) => user?.[field] === undefined);
  if (missing.length) tellUnusable(`"user" has no ${missing.join(', ')}`);
  else if (!isUserRole(user?.role)) tellUnusable(`"${user?.role}" is no role`);
  if (!user) throw new Error('The reply names no user.');
  return user;
}
