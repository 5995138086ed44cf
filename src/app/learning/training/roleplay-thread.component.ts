/*
 * Shows a roleplay conversation as bubbles, with messages of the role "user" marked as one's own
 * and all others as the character's. It keeps no state. The host can take focus and is named by
 * the element `lesson-title`, which the surrounding page must contain.
 */
import { Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { RoleplayMessage } from './training.model';

/** What the teacher and the character have said, from its end. */
@Component({
  selector: 'app-roleplay-thread',
  imports: [TranslatePipe],
  host: { tabindex: '0', role: 'log', 'aria-labelledby': 'lesson-title' },
  styleUrl: '../../ui/thread.scss',
  styles: `
    :host {
      height: 20rem;
    }
  `,
  template: `
    <div>
      @for (message of messages(); track $index) {
        @let isOwn = message.role === 'user';
        <div class="bubble" [class.own]="isOwn">
          <small>{{
            'teacherAssistance.roleplay.' + (isOwn ? 'you' : 'persona') | translate
          }}</small>
          <p>{{ message.content }}</p>
        </div>
      }
    </div>
  `,
})
export class RoleplayThreadComponent {
  readonly messages = input.required<readonly RoleplayMessage[]>();
}
