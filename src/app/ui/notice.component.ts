import {
  afterRenderEffect,
  booleanAttribute,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  output,
} from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ReadState } from '../core/read-state';
import { ReadAgainComponent } from './read-state.component';

export type NoticeKind = 'success' | 'info' | 'warning' | 'danger';

export interface Notice {
  readonly kind: NoticeKind;
  readonly text: string;
  /** Stands in for the text in the reader's language. */
  readonly key?: string;
  /** Leads out of the application, in a tab of its own. */
  readonly link?: { readonly address: string; readonly text: string };
  /** Something could not be read: offers to try again. */
  readonly unread?: boolean;
}

const ICONS: Record<NoticeKind, string> = {
  success: 'ti-circle-check',
  info: 'ti-info-circle',
  warning: 'ti-clock',
  danger: 'ti-alert-circle',
};

/**
 * One message line; shows nothing while it has no text. Leave it in the page all the time, so that
 * a message is read out when it comes.
 *
 *   <app-notice [notice]="outcome()" closable (closed)="outcome.set(null)" />
 *   <app-notice kind="danger" [text]="error()" />   or   key="common.loadError"
 *
 * With a read, it speaks while that has failed, and offers to try again:
 *
 *   <app-notice [of]="read" text="Impossible de charger les paies." />
 *
 * Where the text may also tell of something else, `[unread]="read.hasFailed()"` adds the offer.
 *
 * `reveal` scrolls to each new message: on a phone the button that was pressed may be far below.
 * `pinned` keeps it in view instead, for a page where one works on below it.
 */
@Component({
  selector: 'app-notice',
  imports: [ReadAgainComponent, TranslatePipe],
  host: { 'aria-live': 'polite', class: 'd-block', '[class.pinned]': 'pinned()' },
  styles: `
    :host {
      scroll-margin: 6rem 0;
    }
    @media screen {
      :host(.pinned) {
        position: sticky;
        z-index: 5;
        top: calc(var(--header-height) + 0.5rem);
      }
    }
  `,
  template: `
    @if (shown(); as notice) {
      <div
        class="alert alert-{{ notice.kind }} d-flex align-items-center gap-2"
        [class.alert-dismissible]="closable()"
      >
        <i class="ti {{ icons[notice.kind] }} flex-shrink-0" aria-hidden="true"></i>
        <div>
          <span>{{ notice.text || (notice.key ?? '' | translate) }}</span>
          @if (notice.link; as link) {
            <a class="alert-link" target="_blank" rel="noopener" [href]="link.address">{{
              link.text
            }}</a>
          }
        </div>
        @if (notice.unread) {
          <app-read-again class="ms-auto" />
        }
        @if (closable()) {
          <button
            type="button"
            class="btn-close"
            [attr.aria-label]="'common.close' | translate"
            (click)="closed.emit()"
          ></button>
        }
      </div>
    }
  `,
})
export class NoticeComponent {
  readonly notice = input<Notice | null>();
  readonly kind = input<NoticeKind>('info');
  readonly text = input<string | null>();
  readonly key = input('');
  readonly unread = input(false);
  readonly of = input<Pick<ReadState, 'hasFailed'>>();
  readonly closable = input(false, { transform: booleanAttribute });
  readonly reveal = input(false, { transform: booleanAttribute });
  readonly pinned = input(false, { transform: booleanAttribute });
  readonly closed = output();

  protected readonly icons = ICONS;
  protected readonly shown = computed<Notice | null>(() => {
    const text = this.text() ?? '';
    const read = this.of();
    if (read)
      return read.hasFailed()
        ? { kind: 'danger', text, key: this.key() || 'common.loadError', unread: true }
        : null;
    return (
      this.notice() ??
      (text || this.key()
        ? { kind: this.kind(), text, key: this.key(), unread: this.unread() }
        : null)
    );
  });

  constructor() {
    const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
    afterRenderEffect(() => {
      if (this.shown() && this.reveal()) nativeElement.scrollIntoView?.({ block: 'nearest' });
    });
  }
}
