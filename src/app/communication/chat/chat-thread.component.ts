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
      } @empty {
        <p class="text-center text-body-secondary py-4">Aucun message dans cette conversation.</p>
      }
    </div>
  `,
  styles: `
    // Turned round, the browser keeps the end in view whatever is added.
    :host {
      display: flex;
      flex: 1;
      flex-direction: column-reverse;
      overflow: auto;
      min-height: 0;
      padding: 1rem;
    }

    .bubble {
      width: fit-content;
      max-width: min(85%, 34rem);
      margin: 0 auto 0.75rem 0;
      padding: 0.5rem 0.75rem;
      border-radius: var(--bs-border-radius-lg);
      background: var(--bs-tertiary-bg);
      overflow-wrap: anywhere;
    }

    .own {
      margin: 0 0 0.75rem auto;
      background: var(--bs-primary-bg-subtle);
    }

    small {
      color: var(--bs-secondary-color);
    }

    .bubble p {
      margin: 0;
      color: var(--bs-emphasis-color);
      white-space: pre-line;
    }
  `,
})
export class ChatThreadComponent {
  readonly messages = input.required<readonly ChatMessage[]>();
  readonly ownId = input<number>();

  constructor() {
    const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
    afterRenderEffect(() => {
      this.messages();
      nativeElement.scrollTop = 0;
    });
  }
}
