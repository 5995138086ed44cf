/*
 * Builds the lists of button samples, mainly by running a class pattern over the shared colours.
 * `coloured` does that for `kinds`, while the other lists are written out or derived in place. The
 * lists are fixed once the component exists; the pressed state of a toggle is changed by Bootstrap
 * in the page, not in this data.
 */
import { Component } from '@angular/core';
import { Button } from 'bootstrap';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { endWithPage } from '../end-with-page';
import { SampleCardComponent } from '../sample-card.component';
import { SampleNoteComponent } from '../sample-note.component';
import { capital, COLOURS } from '../sample-data';

/**
 * Calls `look` once per colour and keeps the order of `COLOURS`. With a pattern of `btn-` and the
 * colour, `primary` gets the look `btn-primary`, and its name comes from `capital`.
 */
const coloured = (look: (colour: string) => string) =>
  COLOURS.map((colour) => ({ name: capital(colour), look: look(colour) }));

/** Buttons; Bootstrap's own script presses the toggle buttons. */
@Component({
  selector: 'app-ui-buttons',
  imports: [PageHeaderComponent, SampleCardComponent, SampleNoteComponent],
  templateUrl: './ui-buttons.component.html',
  styleUrl: './ui-buttons.component.scss',
})
export default class UiButtonsComponent {
  /**
   * Each entry is one card. The spread in the first puts `White` after the shared colours, since
   * it is not one of them. In the last, only `primary` gets `btn-glow`; the other looks end in a
   * space, which means nothing in a class list.
   */
  protected readonly kinds = [
    {
      title: 'Default Buttons',
      note: 'Use `btn` for the default button style.',
      buttons: [
        ...coloured((colour) => `btn-${colour}`),
        { name: 'White', look: 'btn-outline-white' },
      ],
    },
    {
      title: 'Outline Buttons',
      note: 'Use `btn-outline-` with a colour for a button with a border and no fill.',
      buttons: coloured((colour) => `btn-outline-${colour}`),
    },
    {
      title: 'Rounded Buttons',
      note: 'Use `rounded-pill` for a button shaped like a pill.',
      buttons: coloured((colour) => `btn-${colour} rounded-pill`),
    },
    {
      title: 'Soft Buttons',
      note: 'Use `btn-soft-` with a colour for a button with a soft background.',
      buttons: coloured((colour) => `btn-soft-${colour}`),
    },
    {
      title: 'Gradient Buttons',
      note: 'The button styles serve on `<a>`, `<button>` or `<input>` elements.',
      isMuted: true,
      buttons: coloured((colour) => `btn-${colour} bg-gradient`),
    },
    {
      title: 'Gradient Buttons 2',
      note: 'Use `bg-*-gradient` for a button on a gradient.',
      buttons: coloured(
        (colour) => `btn-${colour} bg-${colour}-gradient ${colour === 'primary' ? 'btn-glow' : ''}`,
      ),
    },
  ];

  /**
   * `light` is left out here, so this list is shorter than those made by `coloured`.
   */
  protected readonly animated = COLOURS.filter((colour) => colour !== 'light').map((colour) => ({
    colour,
    name: capital(colour),
  }));

  /**
   * The outer list groups the buttons in pairs. `icon` is a bare name such as `checks`, without
   * the `ti-` prefix.
   */
  protected readonly labelled = [
    [
      { name: 'Primary', look: 'btn-primary', icon: 'mood-smile' },
      { name: 'Warning', look: 'btn-warning', icon: 'alert-triangle' },
    ],
    [
      { name: 'Primary', look: 'btn-primary rounded-pill', icon: 'mood-smile' },
      { name: 'Success', look: 'btn-success rounded-pill', icon: 'checks' },
    ],
    [
      { name: 'Primary', look: 'btn-primary label-at-end', icon: 'mood-smile' },
      { name: 'Success', look: 'btn-success label-at-end rounded-pill', icon: 'checks' },
    ],
  ];

  /**
   * `flatMap` makes one flat list of six: the three states without a colour first, then the same
   * three as `btn-primary`. No entry is both pressed and off.
   */
  protected readonly toggles = ['', 'btn-primary'].flatMap((look) => [
    { look, name: 'Toggle button', isPressed: false, isOff: false },
    { look, name: 'Active toggle button', isPressed: true, isOff: false },
    { look, name: 'Disabled toggle button', isPressed: false, isOff: true },
  ]);

  protected readonly icons = [
    { colour: 'primary', icon: 'bell', name: 'Notifications' },
    { colour: 'secondary', icon: 'mail', name: 'Messages' },
    { colour: 'info', icon: 'pencil', name: 'Edit' },
    { colour: 'danger', icon: 'trash', name: 'Delete' },
  ];

  constructor() {
    // No closing step is passed, unlike for dropdowns: a toggle button only switches a class and
    // `aria-pressed`, and has nothing open.
    endWithPage(Button, '[data-bs-toggle=button]');
  }
}
