/*
 * Lists the messages handed in by a call page and puts a row of tools and a text field under them.
 * The host element uses display: contents, so the list and the footer take part in the layout of
 * the card around them as if they were its direct children; this lets the list scroll while the
 * footer stays in place.
 */
import { Component, input } from '@angular/core';
import { AvatarComponent } from '../../../ui/avatar.component';

export interface CallMessage {
  readonly text: string;
  readonly picture: string;
  /**
   * Left out means a message from somebody else. When true, the row is reversed, the text moves to
   * the end and two ticks stand before the time.
   */
  readonly isOwn?: boolean;
}

/** The messages beside a call, with a line to write on that sends nothing. */
@Component({
  selector: 'app-call-messages',
  imports: [AvatarComponent],
  template: `
    <div class="card-body list" tabindex="0" role="log" aria-label="Messages">
      @for (message of messages(); track $index) {
        <div class="d-flex gap-2 mb-3" [class.flex-row-reverse]="message.isOwn">
          <app-avatar [picture]="message.picture" />
          <div [class.text-end]="message.isOwn">
            <p class="d-inline-block text-start rounded bg-body-secondary p-2 mb-1">
              {{ message.text }}
            </p>
            <small class="d-block text-body-secondary">
              @if (message.isOwn) {
                <i class="ti ti-checks text-success" aria-hidden="true"></i> 10:00
              } @else {
                10:00 AM
              }
            </small>
          </div>
        </div>
      }
    </div>
    <div class="card-footer d-flex flex-wrap align-items-center gap-1">
      @for (tool of tools; track tool.icon) {
        <button type="button" class="btn btn-sm btn-icon" [attr.aria-label]="tool.name">
          <i class="ti ti-{{ tool.icon }}" aria-hidden="true"></i>
        </button>
      }
      <input
        type="text"
        class="form-control"
        placeholder="Enter Message....."
        aria-label="Enter Message....."
      />
      <button type="button" class="btn btn-sm btn-icon btn-primary" aria-label="Send">
        <i class="ti ti-send" aria-hidden="true"></i>
      </button>
    </div>
  `,
  styles: `
    :host {
      display: contents;
    }
    .list {
      overflow-y: auto;
      scrollbar-width: thin;
    }
    input {
      flex: 1 1 8rem;
      width: 0;
    }
  `,
})
export class CallMessagesComponent {
  /**
   * Rows are tracked by their index, so two messages with the same text and picture can stand in
   * one list.
   */
  readonly messages = input.required<readonly CallMessage[]>();

  /**
   * The icon name doubles as the tracking key and has to be unique; the name becomes the
   * aria-label, as the buttons show no text.
   */
  protected readonly tools = [
    { icon: 'mood-smile', name: 'Emoji' },
    { icon: 'paperclip', name: 'Attachment' },
    { icon: 'microphone', name: 'Voice message' },
  ];
}
