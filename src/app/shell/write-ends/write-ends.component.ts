import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, effect, inject, signal, untracked } from '@angular/core';
import { RouterLink } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { OwnWrite } from '../../core/offline/own-write';
import { SyncManager } from '../../core/offline/sync-manager';
import { WriteRecord } from '../../core/offline/write-record';
import { routes } from '../../core/route-names';
import { NoticeKind } from '../../ui/notice.component';
import { standing } from '../../ui/unsent-writes';
import { CommonService } from '../common.service';
import { injectRemoveWrite } from './remove-write';
import { writeWords } from './write-words';

const KINDS: Record<OwnWrite['state'], NoticeKind> = {
  sending: 'info',
  waiting: 'warning',
  recorded: 'success',
  refused: 'danger',
  unclear: 'danger',
};
const SHOWN = 20_000;
const READ_OUT = 1000;

/** Recorded, but something that belongs to it has failed: that stays until it is read. */
const kindOf = ({ state, errorMessage, notFor, rows }: OwnWrite): NoticeKind =>
  state === 'recorded' && (errorMessage || notFor || rows?.refused) ? 'warning' : KINDS[state];

/** Where the rows are that it has brought: pupils stand in their list, the rest on the page that sent it. */
const listOf = ({ url, page }: OwnWrite) =>
  url.endsWith('/students-import') ? routes.studentsGrid : page;

const named = (write: OwnWrite) => ({
  ...write,
  ...writeWords(write),
  kind: kindOf(write),
  head: standing(write),
});

/**
 * How writes ended whose screen has been left, and what the server has refused since: above every page,
 * with words that name them. What waits is named on the page where it was entered.
 *
 * Where a page shows without words that something is saved or gone, these are read out only.
 */
@Component({
  selector: 'app-write-ends',
  imports: [NgTemplateOutlet, RouterLink, TranslatePipe],
  host: {
    'aria-live': 'polite',
    class: 'd-block d-print-none',
    '[class.in-view]': 'isAnyUnheard()',
  },
  templateUrl: './write-ends.component.html',
  // Whoever has begun something else may have scrolled far down.
  styles: `
    :host(.in-view) {
      position: sticky;
      z-index: 5;
      top: calc(var(--header-height) + 0.5rem);
      max-height: 40vh;
      overflow-y: auto;
    }
  `,
})
export class WriteEndsComponent {
  private readonly record = inject(WriteRecord);
  private readonly sync = inject(SyncManager);
  private readonly common = inject(CommonService);
  private readonly removeWrite = injectRemoveWrite();

  protected readonly ends = computed(() =>
    this.record
      .writes()
      .filter((write) => this.isShown(write))
      .map(named),
  );

  protected readonly readOut = signal<readonly ReturnType<typeof named>[]>([]);

  protected readonly isAnyUnheard = computed(() => this.ends().some(({ isUnheard }) => isUnheard));

  constructor() {
    const told = new Set<string>();
    effect(() => {
      const fresh = this.record.writes().filter((write) => {
        const isSilent = write.state === 'recorded' && !write.isUnheard && !!write.key;
        return isSilent && !told.has(write.id);
      });
      if (!fresh.length) return;
      for (const { id } of fresh) told.add(id);
      // The page may say it in words, or lead to one that does, such as a receipt.
      setTimeout(() => {
        const hasWords = document.querySelector('main .alert-success');
        const silent = hasWords ? [] : fresh.filter(({ id }) => this.record.isOfThisVisit(id));
        this.readOut.set(silent.map(named));
      }, READ_OUT);
    });
    const leaving = new Set<string>();
    effect(() => {
      for (const { id, kind } of this.ends()) {
        if (kind !== 'success' || leaving.has(id)) continue;
        leaving.add(id);
        setTimeout(() => this.record.dismiss(id), SHOWN);
      }
    });
  }

  protected readonly listOf = listOf;

  protected isInQueue({ id }: OwnWrite): boolean {
    return untracked(this.sync.queueItems).some((item) => item.id === id);
  }

  protected canLeave(write: OwnWrite): boolean {
    const isOver = write.isTrace || write.isOvertaken;
    return write.state !== 'waiting' && !isOver && this.isInQueue(write);
  }

  protected sendAgain({ id }: OwnWrite): void {
    void this.sync.retryItem(id);
  }

  protected remove(write: OwnWrite): void {
    if (!this.isInQueue(write) || this.removeWrite(write)) this.record.dismiss(write.id);
  }

  private isShown(write: OwnWrite): boolean {
    const isOfPage = this.record.isOfThisVisit(write.id);
    if (write.state === 'sending') return false;
    if (write.state === 'waiting') return write.page === this.common.path() && !isOfPage;
    return !!write.isUnheard || (this.isInQueue(write) && (write.state === 'refused' || !isOfPage));
  }
}
