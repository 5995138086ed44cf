/*
 * Runs the application's own services and request chain inside a test, without screens, against
 * the local server. A Device holds one Angular application, while localStorage, the database and
 * the online flag are shared, so two of them behave like two windows of one browser. Start empties
 * the storage first; another window or a restart finds what was left there.
 */
import { HttpClient, HttpContext, provideHttpClient, withInterceptors } from '@angular/common/http';
import { ApplicationRef } from '@angular/core';
import { createApplication } from '@angular/platform-browser';
import { provideRouter } from '@angular/router';
import { firstValueFrom, lastValueFrom } from 'rxjs';
import { apiUrl } from '../src/environments/environment';
import { AuthService } from '../src/app/core/auth.service';
import { requestChain } from '../src/app/core/http-chain';
import { offlineDb } from '../src/app/core/offline/offline-db';
import { OFFLINE_PAUSES } from '../src/app/core/offline/offline-pauses';
import { OfflinePreload } from '../src/app/core/offline/offline-preload';
import { SingleWriteService } from '../src/app/core/offline/single-write.service';
import { SyncManager } from '../src/app/core/offline/sync-manager';
import { WriteRecord } from '../src/app/core/offline/write-record';

/**
 * The tests choose their delays against these: an answer held back 6000 outlasts the 2000 of
 * answer, and a database opening after 3000 is within the 5000 of open. Change the two sides
 * together.
 */
const PAUSES = {
  open: 5_000,
  store: 100,
  olderFirst: 400,
  answer: 2_000,
  upload: 2_000,
  firstRetry: 10,
  longestRetry: 100,
  betweenPreloads: 0,
  copy: 400,
  mendedCopy: 100,
  outdatedCopy: 800,
};

/**
 * One flag for the whole module: setOnline on one device changes what navigator.onLine says to the
 * others as well.
 */
let isOnline = true;
Object.defineProperty(navigator, 'onLine', { get: () => isOnline });

/** A phone or browser with the application on it; what it stores outlives a restart. */
export class Device {
  /**
   * Filled by open, not by the constructor, so a device is of no use before open has finished.
   */
  private app!: ApplicationRef;

  /** A device on which the application has never run. */
  static async start(): Promise<Device> {
    localStorage.clear();
    await Promise.all(offlineDb.tables.map((table) => table.clear()));
    // The instance made here is never opened; it merely gives access to anotherWindow, which
    // returns the one to use.
    return new Device().anotherWindow();
  }

  async anotherWindow(): Promise<Device> {
    const device = new Device();
    await device.open();
    return device;
  }

  private async open(): Promise<void> {
    this.app = await createApplication({
      providers: [
        provideRouter([{ path: '**', children: [] }]),
        provideHttpClient(withInterceptors(requestChain)),
        { provide: OFFLINE_PAUSES, useValue: PAUSES },
      ],
    });
    // Whatever the application does first goes through the chain and wakes the queue.
    this.app.injector.get(SyncManager);
    // The page that a browser would load anew is the test's own.
    this.auth.startAnew = () => undefined;
  }

  /**
   * Nothing stored is cleared, but the services are new. A service taken from the getters before
   * the restart belongs to the destroyed application and has to be fetched again.
   */
  async restart(): Promise<void> {
    this.close();
    await this.open();
  }

  close(): void {
    this.app.destroy();
  }

  get auth() {
    return this.app.injector.get(AuthService);
  }

  get sync() {
    return this.app.injector.get(SyncManager);
  }

  get record() {
    return this.app.injector.get(WriteRecord);
  }

  get single() {
    return this.app.injector.get(SingleWriteService);
  }

  get preload() {
    return this.app.injector.get(OfflinePreload);
  }

  /**
   * The flag changes before the event goes out, so a listener that reads navigator.onLine finds
   * the new value.
   */
  setOnline(online: boolean): void {
    isOnline = online;
    dispatchEvent(new Event(online ? 'online' : 'offline'));
  }

  signIn(email: string) {
    return firstValueFrom(this.auth.login(email, 'ecole-demo'));
  }

  signOut() {
    return firstValueFrom(this.auth.logout());
  }

  /**
   * Nothing travels until somebody subscribes, which lets a test leave early or watch the answers
   * one by one.
   */
  send<T>(method: string, path: string, body?: unknown, context?: HttpContext) {
    return this.app.injector.get(HttpClient).request<T>(method, apiUrl + path, { body, context });
  }

  /**
   * A read may give its stored copy first and the server's answer after it; this resolves with the
   * last of them.
   */
  async request<T>(method: string, path: string, body?: unknown, context?: HttpContext) {
    return lastValueFrom(this.send<T>(method, path, body, context));
  }
}
