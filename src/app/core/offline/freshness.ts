import { Injectable, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { fromEvent } from 'rxjs';
import { localStore } from '../local-store';
import { changesNothing, familyOf, missingFrom, touchedBy } from './families';
import { CachedQuery, Owner } from './offline.model';
import { clock } from './own-write';

const CHANGES = 'ecole.offline.changes';
/** The name under which a family stands that a recorded write of this person has changed. */
const recorded = (family: string, owner: Owner) => `recorded ${owner} ${family}`;

/** Which answers are out of date (cache invalidation), by the families of addresses that writes touch. */
@Injectable({ providedIn: 'root' })
export class Freshness {
  /** When a write last changed what a family shows. All windows know it, and a reload like the copies. */
  private readonly changes = signal(knownChanges());
  /** When a family, a list or, by the key of its copy, one address was last read. */
  private readonly reads = signal<ReadonlyMap<string, number>>(new Map());

  constructor() {
    fromEvent<StorageEvent>(window, 'storage')
      .pipe(takeUntilDestroyed())
      .subscribe(({ key }) => key === CHANGES && this.changes.update(withKnown));
  }

  /** What these addresses show may have changed: here and in the other windows. */
  report(urls: readonly string[]): void {
    this.note(
      urls.filter((url) => !changesNothing(url)).flatMap((url) => [...touchedBy(familyOf(url))]),
    );
  }

  /** The server has recorded a write of this person to this address. */
  reportRecorded(url: string, owner: Owner): void {
    if (!changesNothing(url)) this.note(missingFrom(url).map((family) => recorded(family, owner)));
  }

  private note(families: readonly string[]): void {
    if (!families.length) return;
    const at = clock();
    const touched = families.map((family) => [family, at] as const);
    this.changes.update((changes) => new Map([...withKnown(changes), ...touched]));
    localStore.write(CHANGES, JSON.stringify([...untracked(this.changes)]));
  }

  /** When something of theirs was last recorded that an older copy of this address may lack. */
  recordedAt(url: string, owner: Owner | null): number {
    return owner ? this.changedAt([recorded(familyOf(url), owner)]) : 0;
  }

  /** When a write last changed any of these families. */
  changedAt(families: Iterable<string>): number {
    const changes = this.changes();
    return Math.max(0, ...[...families].map((family) => changes.get(family) ?? 0));
  }

  /** The server has answered a read that began at this time. */
  noteRead(url: string, since: number): void {
    const names = [familyOf(url), url.split('?')[0], `GET:${url}`];
    this.reads.update(
      (reads) => new Map([...reads, ...names.map((name) => [name, since] as const)]),
    );
  }

  /** When any of it was last read in this window. */
  lastRead(name: string): number | undefined {
    return this.reads().get(name);
  }

  /** When the server last confirmed a copy. */
  readAt({ key, cachedAt }: CachedQuery): number {
    return untracked(() => this.lastRead(key)) ?? cachedAt;
  }

  isOutdated(copy: CachedQuery): boolean {
    return this.changedAt([familyOf(copy.url)]) >= this.readAt(copy);
  }
}

/** A clock that was set back must not make every copy outdated until it has caught up. */
function knownChanges(): ReadonlyMap<string, number> {
  const changes = JSON.parse(localStore.read(CHANGES) ?? '[]') as [string, number][];
  return new Map(changes.filter(([, at]) => at < Date.now() + 1_000));
}

/** Two windows may write at once: neither forgets what the other has noted, nor its own. */
function withKnown(changes: ReadonlyMap<string, number>): ReadonlyMap<string, number> {
  const newest = new Map(changes);
  for (const [family, at] of knownChanges())
    newest.set(family, Math.max(at, changes.get(family) ?? 0));
  return newest;
}
