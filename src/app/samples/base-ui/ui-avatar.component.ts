/*
 * Prepares the data of the avatar samples once, when the component is created. Sizes, states and
 * counts are separate lists that meet by index, so they must be changed together.
 */
import { Component } from '@angular/core';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { InertLinkDirective } from '../inert-link.directive';
import { SampleCardComponent } from '../sample-card.component';
import { portrait } from '../sample-data';

const SIZES = ['xs', 'sm', 'md', 'lg', 'xl', 'xxl'];
/**
 * One state for each size; a size beyond the end of this list would get an undefined state.
 */
const STATES = ['online', 'online', 'online', 'away', 'online', 'offline'];
/**
 * Pairs of badge colour and count, one for each size. A size without a pair would throw when its
 * pair is read.
 */
const COUNTS = [
  ['primary', 2],
  ['secondary', 5],
  ['warning', 1],
  ['info', 7],
  ['success', 3],
  ['danger', 9],
] as const;

@Component({
  selector: 'app-ui-avatar',
  imports: [InertLinkDirective, PageHeaderComponent, SampleCardComponent],
  templateUrl: './ui-avatar.component.html',
  styles: `
    .side-by-side .avatar + .avatar {
      margin-inline-start: 0;
    }
  `,
})
export default class UiAvatarComponent {
  /**
   * A template reaches only members of its class, so the imported function is passed on here.
   */
  protected readonly portrait = portrait;
  protected readonly shapes = ['rounded-circle', 'rounded-0', ''];
  /**
   * Joins the three lists by place: index 3 gives `avatar-lg`, `away`, `info` and 7.
   */
  protected readonly sizes = SIZES.map((size, index) => ({
    size: `avatar-${size}`,
    state: STATES[index],
    badge: COUNTS[index][0],
    count: COUNTS[index][1],
  }));

  protected readonly initials = [
    { text: 'JD', colour: 'primary' },
    { text: 'SR', colour: 'secondary' },
    { text: 'BJ', colour: 'success' },
    { text: 'AD', colour: 'info' },
    { text: 'CB', colour: 'warning' },
    { text: 'KL', colour: 'danger' },
  ];
  /**
   * Each `look` ends in a hyphen and is complete only with a colour after it, as in
   * `bg-soft-info`.
   */
  protected readonly fills = [
    { title: 'Solid Background Color', look: 'rounded-circle bg-' },
    { title: 'Soft Background Color', look: 'bg-soft-' },
  ];

  protected readonly groups = [
    { title: 'Avatar Group - Square', shape: '', picture: portrait(4) },
    { title: 'Avatar Group - Rounded', shape: 'rounded-circle', picture: portrait(5) },
  ];
  protected readonly groupSizes = ['avatar-group-lg', '', 'avatar-group-sm'];
}
