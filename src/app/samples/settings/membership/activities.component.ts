/*
 * Draws a fixed list of notifications, each with a picture, a text, a time and a delete button.
 * The entries are completed once, when the component is created, and the template only reads them.
 * None of the buttons is bound to a handler, so the list stays the same while the page is open.
 */
import { Component } from '@angular/core';
import { AvatarComponent } from '../../../ui/avatar.component';

/** Always the same six samples: the real notifications stand in the header. */
@Component({
  selector: 'app-activities',
  imports: [AvatarComponent],
  template: `
    <section class="card">
      <div class="card-header">
        <h1 class="card-title h5" data-title="Activities">Notifications</h1>
        <div class="d-flex flex-wrap gap-2">
          <button type="button" class="btn btn-light">
            <i class="ti ti-check" aria-hidden="true"></i>Mark all as read
          </button>
          <button type="button" class="btn btn-danger">
            <i class="ti ti-trash" aria-hidden="true"></i>Delete all
          </button>
        </div>
      </div>
      <ul class="card-body list-unstyled m-0">
        @for (item of items; track item.text) {
          <li class="d-flex align-items-start gap-3 border rounded p-3 mb-3">
            <app-avatar size="lg" [picture]="item.picture" />
            <div class="flex-grow-1">
              <p class="fw-medium text-body-emphasis mb-1">{{ item.text }}</p>
              <small class="text-body-secondary">{{ item.time }}</small>
              @if ($first) {
                <div class="d-flex flex-wrap gap-2 mt-2">
                  <button type="button" class="btn btn-sm btn-light">Decline</button>
                  <button type="button" class="btn btn-sm btn-primary">Accept</button>
                </div>
              }
            </div>
            <button type="button" class="btn btn-sm btn-danger">Delete</button>
          </li>
        }
      </ul>
    </section>
  `,
})
export default class ActivitiesComponent {
  /**
   * The map keeps each entry as it is and adds the path of its picture: '27' becomes
   * assets/img/profiles/avatar-27.jpg. The avatar has to stay a string, since the number 1 would
   * lose the leading zero of '01' and point to another file. The times are plain words and are not
   * reckoned from a clock, so they never grow older. The text is the track key and has to be
   * unique. Decline and Accept go with the first place and not with a certain entry, so whatever
   * is moved to the top gets them.
   */
  protected readonly items = [
    { avatar: '01', time: '4 mins ago', text: 'Aline added an appointment at 10:30 AM' },
    {
      avatar: '02',
      time: '6 mins ago',
      text: "Boris's performance in Mathematics is below the threshold",
    },
    { avatar: '04', time: '09:45 am', text: 'New teacher record for Coumba' },
    { avatar: '03', time: '2 hrs ago', text: 'New student record created by Driss' },
    { avatar: '27', time: '10 mins ago', text: 'A new staff record was created' },
    { avatar: '10', time: '1 hr ago', text: 'An exam timetable was added' },
  ].map((item) => ({ ...item, picture: `assets/img/profiles/avatar-${item.avatar}.jpg` }));
}
