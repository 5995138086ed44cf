/*
 * Draws a staged audio call: two people, a fixed duration, a mute button and a message panel that
 * slides in beside them. Two signals hold the state that changes, one for the panel and one for
 * the mute button, and the template reads them for classes, icons and ARIA attributes alike. The
 * message button flips the panel signal, while the panel reports its close button through an
 * output that ends in closeChat. Nothing here opens a microphone or a connection.
 */
import { Component, signal } from '@angular/core';
import { AvatarComponent } from '../../../ui/avatar.component';
import { CallMessage, CallMessagesComponent } from './call-messages.component';
import { CallPanelComponent } from './call-panel.component';

/**
 * The two pictures are named once because the people and the messages both use them, so a face in
 * the call matches the face beside its messages.
 */
const ALINE = 'assets/img/users/user-04.jpg';
const BORIS = 'assets/img/users/user-06.jpg';

/**
 * The place in the people list decides who speaks: the first person gets the green ring and the
 * loudspeaker icon, and the others a crossed-out microphone. Names serve as the tracking key of
 * that loop and so have to differ from each other.
 */
@Component({
  selector: 'app-audio-call',
  imports: [AvatarComponent, CallMessagesComponent, CallPanelComponent],
  template: `
    <h1 class="visually-hidden">Audio Call</h1>
    <div class="call">
      <div class="call-area card m-0">
        <div class="card-body scene">
          <button
            type="button"
            class="btn btn-light btn-icon message"
            aria-label="Message"
            [attr.aria-expanded]="isAddMeetingClassVisible()"
            (click)="toggleAddMeetingClass()"
          >
            <i class="ti ti-message" aria-hidden="true"></i>
          </button>
          @for (person of people; track person.name) {
            <figure class="text-center m-0">
              <app-avatar size="xxl" [class.active]="$first" [picture]="person.picture" />
              <figcaption class="mt-3">
                {{ person.name }}
                <i
                  class="ti ms-1"
                  role="img"
                  [class]="$first ? 'ti-volume' : 'ti-microphone-off'"
                  [attr.aria-label]="$first ? 'Speaking' : 'Microphone off'"
                ></i>
              </figcaption>
            </figure>
          }
          <span class="badge text-bg-dark duration">40:12</span>
        </div>
        <div class="card-footer d-flex justify-content-center gap-3">
          <button
            type="button"
            class="btn btn-icon btn-lg rounded-circle"
            aria-label="Mute"
            [class]="isMuted() ? 'btn-danger' : 'btn-light'"
            [attr.aria-pressed]="isMuted()"
            (click)="toggleMute()"
          >
            <i
              class="ti"
              aria-hidden="true"
              [class]="isMuted() ? 'ti-microphone-off' : 'ti-microphone'"
            ></i>
          </button>
          <button
            type="button"
            class="btn btn-danger btn-icon btn-lg rounded-circle"
            aria-label="End call"
          >
            <i class="ti ti-phone" aria-hidden="true"></i>
          </button>
          <button
            type="button"
            class="btn btn-light btn-icon btn-lg rounded-circle"
            aria-label="Video"
          >
            <i class="ti ti-video-off" aria-hidden="true"></i>
          </button>
        </div>
      </div>
      <app-call-panel heading="Message" [open]="isAddMeetingClassVisible()" (closed)="closeChat()">
        <app-call-messages [messages]="messages" />
      </app-call-panel>
    </div>
  `,
  styles: `
    .scene {
      position: relative;
      display: flex;
      flex-wrap: wrap;
      place-content: center;
      gap: 2rem 4rem;
      min-height: 28rem;
      background: var(--bs-secondary-bg);
    }
    .active {
      box-shadow:
        0 0 0 4px var(--bs-body-bg),
        0 0 0 8px var(--bs-success);
    }
    .message {
      position: absolute;
      top: 1rem;
      inset-inline-end: 1rem;
    }
    .duration {
      position: absolute;
      bottom: 1rem;
      inset-inline-start: 1rem;
    }
  `,
})
export default class AudioCallComponent {
  /**
   * Aline comes first and is therefore shown as the speaker. Swapping the two entries moves the
   * ring and the icon to Boris.
   */
  protected readonly people = [
    { name: 'Aline', picture: ALINE },
    { name: 'Boris', picture: BORIS },
  ];
  /**
   * The call is seen from Aline's side: her lines carry isOwn and land on the opposite side from
   * those of Boris. The order here is the order on the screen.
   */
  protected readonly messages: readonly CallMessage[] = [
    { text: 'Hello Aline, can you hear me?', picture: BORIS },
    { text: 'The line is a little slow today.', picture: BORIS },
    { text: 'Yes, I can hear you well.', picture: ALINE, isOwn: true },
    { text: 'Good. Did you get the plan for the open day?', picture: BORIS },
    { text: 'The second page is new.', picture: BORIS },
    { text: 'I am reading it now.', picture: ALINE, isOwn: true },
    { text: 'Take your time.', picture: BORIS },
    { text: 'The hall is free from nine on.', picture: BORIS },
    { text: 'Coumba brings the keys.', picture: BORIS },
  ];
  /**
   * Feeds both the open input of the panel and aria-expanded on the message button, so what is
   * seen and what is announced cannot drift apart.
   */
  protected readonly isAddMeetingClassVisible = signal(false);
  /**
   * Colour, icon and aria-pressed of the mute button follow from this one flag; the icon beside
   * each person does not.
   */
  protected readonly isMuted = signal(false);

  protected toggleAddMeetingClass(): void {
    this.isAddMeetingClassVisible.update((shown) => !shown);
  }

  protected closeChat(): void {
    // Sets false instead of flipping, so a second close event leaves the panel shut rather than
    // opening it again.
    this.isAddMeetingClassVisible.set(false);
  }

  protected toggleMute(): void {
    this.isMuted.update((muted) => !muted);
  }
}
