import { inject, Injectable } from '@angular/core';
import { apiUrl } from '../../environments/environment';
import { AuthService } from '../core/auth.service';
import { OfflineStore } from '../core/offline/offline-store';
import { CachedQuery } from '../core/offline/offline.model';
import { Reply } from '../core/reply';
import { StudentFee } from './fees.model';

/** Each line as it was last told: one pupil's lines may be newer than the school's. */
export function lastTold(
  lines: readonly StudentFee[],
  told: readonly StudentFee[],
): readonly StudentFee[] {
  if (!told.length) return lines;
  const newest = new Map<number, StudentFee>();
  const newer = (one: StudentFee, other?: StudentFee) =>
    (one.given_at ?? 0) > (other?.given_at ?? 0);
  for (const line of told) if (newer(line, newest.get(line.id))) newest.set(line.id, line);
  return lines.map((line) => {
    const last = newest.get(line.id);
    const { label, plain_label } = line;
    return last && newer(last, line) ? { ...last, label, plain_label } : line;
  });
}

/** Lines of single pupils on this device. The answer to a payment is kept as one of them. */
@Injectable({ providedIn: 'root' })
export class ToldLinesService {
  private readonly owner = inject(AuthService).owner;
  private readonly store = inject(OfflineStore);

  async since(time: number): Promise<StudentFee[]> {
    const owner = this.owner();
    const isTold = (copy: CachedQuery) =>
      copy.owner === owner && copy.url.startsWith(`${apiUrl}/student-fees?`);
    const linesOf = async ({ data, cachedAt: given_at }: CachedQuery) => {
      const told = JSON.parse(await (data as Blob).text()) as Reply<StudentFee[]>;
      return (told.data ?? []).map((line) => ({ ...line, given_at }));
    };
    try {
      const copies = await this.store.newest(isTold, Infinity, time);
      return (await Promise.all(copies.map(linesOf))).flat();
    } catch {
      // Without a database there is no such copy.
      return [];
    }
  }
}
