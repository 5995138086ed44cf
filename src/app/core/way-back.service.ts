import { inject, Injectable, signal } from '@angular/core';
import { Router } from '@angular/router';
import { AuthService } from './auth.service';
import { tabStore } from './local-store';

const OWNER = 'ecole.tab.owner';
const LEFT = 'ecole.tab.left';

interface LeftPage {
  address: string;
  owner: string | null;
  /** What became of the entry that the end of the session met. */
  entry?: 'kept' | 'lost';
}

/**
 * What a browser tab knows of whoever used it last: the page that they left when their session ended,
 * which opens again for them alone, and whether another window has changed the profile meanwhile.
 */
@Injectable({ providedIn: 'root' })
export class WayBackService {
  private readonly auth = inject(AuthService);
  private readonly router = inject(Router);

  /** This tab was last used in another profile than the one that the session is in now. */
  readonly isSwitchedElsewhere = signal(false);

  /** The page that waits for somebody to sign in. */
  readonly left = signal(JSON.parse(tabStore.read(LEFT) ?? 'null') as LeftPage | null);

  constructor() {
    const [before, now] = [tabStore.read(OWNER), this.auth.owner()];
    this.isSwitchedElsewhere.set(!!before && !!now && before !== now);
    this.remember();
  }

  /** Whoever has just signed in or changed the profile in this very tab. */
  remember(): void {
    const owner = this.auth.owner();
    if (owner) tabStore.write(OWNER, owner);
  }

  /** By itself the page that is shown, or about to be. */
  keep(address = this.addressNow()): void {
    this.store({ address, owner: tabStore.read(OWNER) });
  }

  /** Several may come back refused; one that is lost counts most. */
  noteEntry(entry: 'kept' | 'lost'): void {
    const left = this.left();
    if (left && left.entry !== 'lost') this.store({ ...left, entry });
  }

  /** The page to go on with, for whoever has signed in. A link opened in a new tab is anybody's. */
  take(): string | null {
    const left = this.left();
    this.left.set(null);
    tabStore.remove(LEFT);
    return left && [null, this.auth.owner()].includes(left.owner) ? left.address : null;
  }

  private store(left: LeftPage): void {
    this.left.set(left);
    tabStore.write(LEFT, JSON.stringify(left));
  }

  private addressNow(): string {
    const coming = this.router.currentNavigation()?.extractedUrl;
    return coming ? this.router.serializeUrl(coming) : this.router.url;
  }
}
