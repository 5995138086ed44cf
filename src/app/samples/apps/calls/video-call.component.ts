/*
 * Holds the state of a staged video call: people with their own microphone and camera flags, tiles
 * from the data service, fixed messages and two side panels. Each flag is a signal, and one small
 * helper turns any of them over. The panel methods work as a pair, so that opening one panel shuts
 * the other.
 */
import { afterNextRender, Component, inject, signal, WritableSignal } from '@angular/core';
import { DataService } from '../../../school-data/data.service';
import { AvatarComponent } from '../../../ui/avatar.component';
import { CallMessage, CallMessagesComponent } from './call-messages.component';
import { CallPanelComponent } from './call-panel.component';

/**
 * Takes the number as text to keep its leading zero: '02' gives assets/img/users/user-02.jpg.
 */
const picture = (number: string) => `assets/img/users/user-${number}.jpg`;

/**
 * Makes new signals on each call, so muting one person leaves the others as they were.
 */
const participant = (name: string, imageSrc: string) => ({
  name,
  imageSrc: picture(imageSrc),
  isMuted: signal(false),
  isVideo: signal(false),
});

const flip = (flag: WritableSignal<boolean>) => flag.update((value) => !value);

@Component({
  selector: 'app-video-call',
  imports: [AvatarComponent, CallMessagesComponent, CallPanelComponent],
  templateUrl: './video-call.component.html',
  styleUrl: './video-call.component.scss',
})
export default class VideoCallComponent {
  protected readonly usersArray = [
    participant('Aline', '01'),
    participant('Boris', '02'),
    participant('Coumba', '05'),
    participant('Driss', '03'),
    participant('Estelle', '07'),
    participant('Farid', '09'),
    participant('Grace', '11'),
    participant('Hugo', '09'),
  ];
  /**
   * Copies each tile before adding a microphone signal, so the objects held by the service do not
   * gain a field from this page.
   */
  protected readonly tiles = inject(DataService).videocall.map((tile) => ({
    ...tile,
    mic: signal(false),
  }));
  protected readonly messages: readonly CallMessage[] = [
    { text: 'Good morning, everybody.', picture: picture('02') },
    { text: 'Can you all see the picture?', picture: picture('05') },
    { text: 'Yes, very well.', picture: picture('01'), isOwn: true },
    { text: 'I come back in five minutes.', picture: picture('03') },
    { text: 'We wait for you.', picture: picture('02') },
  ];

  protected readonly isAddMeetingClassVisible = signal(false);
  protected readonly isAddPaticipantClassVisible = signal(false);
  protected readonly isMuted8 = signal(false);
  protected readonly isvideo9 = signal(false);
  /**
   * A template reaches members of the class but not constants of the module, hence this field.
   */
  protected readonly flip = flip;

  constructor() {
    // Pieces that measure the window lay themselves out again.
    afterNextRender(() => window.dispatchEvent(new Event('resize')));
  }

  /**
   * With the other panel open, this one goes from false to true and the other is set to false.
   * Called again, it closes this one and leaves both shut.
   */
  protected toggleAddMeetingClass(): void {
    flip(this.isAddMeetingClassVisible);
    this.isAddPaticipantClassVisible.set(false);
  }

  protected toggleAddPaticipantClass(): void {
    flip(this.isAddPaticipantClassVisible);
    this.isAddMeetingClassVisible.set(false);
  }

  protected closeChat(): void {
    this.isAddMeetingClassVisible.set(false);
    this.isAddPaticipantClassVisible.set(false);
  }
}
