/*
 * Holds the class names and words from which the template makes the badge samples. The looks in
 * `kinds` stop at a hyphen and wait for a colour from `colours`, while those in `sizes` and
 * `notifications` are complete class lists. All of it is computed once per component and has no
 * later changes.
 */
import { Component } from '@angular/core';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { SampleCardComponent } from '../sample-card.component';
import { capital, COLOURS, portrait } from '../sample-data';

/**
 * Angular limits these rules to the elements of this template, so badges elsewhere keep their
 * look. `--bs-dark-rgb` holds bare numbers, which lets `rgba` add the opacity. In a heading `em`
 * follows the heading's own size: at 40px the badge text has 30px.
 */
@Component({
  selector: 'app-ui-badges',
  imports: [PageHeaderComponent, SampleCardComponent],
  templateUrl: './ui-badges.component.html',
  styles: `
    .badge {
      letter-spacing: 0.5px;
    }
    .badge-soft-dark {
      background: rgba(var(--bs-dark-rgb), 0.75);
      color: #fff;
    }
    :is(h1, h2, h3, h4, h5, h6) > .badge {
      font-size: 0.75em;
    }
  `,
})
export default class UiBadgesComponent {
  /**
   * Keeps the raw colour, which class names need, beside the form meant for reading.
   */
  protected readonly colours = COLOURS.map((colour) => ({ colour, name: capital(colour) }));
  protected readonly portrait = portrait;

  /**
   * The hyphen must stay last: `rounded-pill text-bg-` and `danger` make `rounded-pill
   * text-bg-danger`.
   */
  protected readonly kinds = [
    { title: 'Badges', look: 'text-bg-' },
    { title: 'Rounded Badges', look: 'rounded-pill text-bg-' },
    { title: 'Outline Badges', look: 'badge-outline-' },
    { title: 'Outline Rounded Badges', look: 'rounded-pill badge-outline-' },
    { title: 'Soft Badges', look: 'badge-soft-' },
    { title: 'Soft Rounded Badges', look: 'rounded-pill badge-soft-' },
  ];

  protected readonly sizes = [
    { name: 'Default', look: 'text-bg-primary' },
    { name: 'XS', look: 'badge-xs text-bg-primary' },
    { name: 'SM', look: 'badge-sm text-bg-secondary' },
    { name: 'MD', look: 'badge-md text-bg-success' },
    { name: 'LG', look: 'badge-lg text-bg-danger' },
    { name: 'XL', look: 'badge-xl text-bg-warning' },
  ];

  /**
   * The badge on `btn-danger` is white instead of a `text-bg-` colour, so it stands out from the
   * red.
   */
  protected readonly notifications = [
    {
      title: 'Buttons With Badges',
      buttons: [
        { look: 'btn-primary', badge: 'text-bg-secondary', count: 3 },
        { look: 'btn-success', badge: 'text-bg-danger', count: 15 },
        { look: 'btn-danger', badge: 'bg-white text-body-emphasis', count: 24 },
      ],
    },
    {
      title: 'Outline Buttons With Badges',
      buttons: [
        { look: 'btn-outline-primary', badge: 'text-bg-primary', count: 3 },
        { look: 'btn-outline-success', badge: 'text-bg-success', count: 15 },
        { look: 'btn-outline-danger', badge: 'text-bg-danger', count: 24 },
      ],
    },
  ];

  /**
   * The name is derived from the colour, so a new entry needs only its colour and sign.
   */
  protected readonly withIcons = [
    { colour: 'secondary', sign: 'ti-plus' },
    { colour: 'success', sign: 'ti-check' },
    { colour: 'info', sign: 'ti-info-circle' },
    { colour: 'warning', sign: 'ti-alert-octagon' },
    { colour: 'danger', sign: 'ti-x' },
  ].map((badge) => ({ ...badge, name: capital(badge.colour) }));
}
