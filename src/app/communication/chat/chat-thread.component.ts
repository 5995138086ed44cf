/*
 * Shows the messages it is given as bubbles, with sender, time and any attachment, and marks those
 * sent by `ownId`. It reads and stores nothing itself: the list comes in as an input, and each new
 * list sets the scroll position back to 0.
 */
import { afterRenderEffect, Component, ElementRef, inject, input } from '@angular/core';
import { AppDateTimePipe } from '../../ui/date.pipes';
import { ChatMessage } from '../chat.model';

/** The messages of one conversation, from its end. Drawn apart from the page, so that typing stays quick. */
@Component({
  selector: 'app-chat-thread',
  imports: [AppDateTimePipe],
  host: { tabindex: '0', role: 'log', 'aria-label': 'Messages' },
  template: `
    <div>
      @for (message of messages(); track message.id) {
        <div class="bubble" [class.own]="message.sender_user_id === ownId()">
          <small>
            {{ message.sender?.name || 'Utilisateur' }} - {{ message.created_at | appDateTime }}
          </small>
          <p>{{ message.body }}</p>
          @if (message.attachment_url) {
            <a target="_blank" rel="noopener" [href]="message.attachment_url">
              Voir la pièce jointe
            </a>
          }
        </div>
        <!-- eslint-disable-next-line no-restricted-syntax -- the messages have been read -->
      } @empty {
        <p class="text-center text-body-secondary py-4">Aucun message dans cette conversation.</p>
      }
    </div>
  `,
  styleUrl: '../../ui/thread.scss',
  styles: `
    :host {
      flex: 1;
    }
  `,
})
export class ChatThreadComponent {
  readonly messages = input.required<readonly ChatMessage[]>();
  /**
   * While undefined it equals no sender, so no bubble is marked as own.
   */
  readonly ownId = input<number>();

  constructor() {
    const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
    afterRenderEffect(() => {
      // Read for its tracking alone: without it the effect would not run again for a new list.
      this.messages();
      nativeElement.scrollTop = 0;
    });
  }
}
