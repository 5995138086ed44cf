/*
 * Turns two lists of colours into the classes of the filled and outlined cards, and adds the
 * variants with pictures, headers and footers. Two colours do not follow the common pattern,
 * `pink` when filled and `light` when outlined, and each is handled where its list is mapped.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component } from '@angular/core';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { SampleCardComponent } from '../sample-card.component';
import { capital } from '../sample-data';

/**
 * Has `pink` but no `light`; the outlined list below is the other way round.
 */
const FILLED = ['primary', 'secondary', 'dark', 'success', 'warning', 'danger', 'info', 'pink'];
const OUTLINED = ['primary', 'secondary', 'success', 'danger', 'warning', 'info', 'light', 'dark'];

/**
 * `.pink` sets only a background, so the text colour must come from another class.
 */
@Component({
  selector: 'app-ui-cards',
  imports: [NgTemplateOutlet, PageHeaderComponent, SampleCardComponent],
  templateUrl: './ui-cards.component.html',
  styles: `
    .pink {
      background: #b4296e;
    }
    .card-title {
      text-transform: capitalize;
    }
  `,
})
export default class UiCardsComponent {
  /**
   * `danger` becomes `text-bg-danger`, which sets background and text together. `pink` is no
   * Bootstrap theme colour and gets `text-white` beside the local class.
   */
  protected readonly filled = FILLED.map((colour) =>
    colour === 'pink' ? 'pink text-white' : `text-bg-${colour}`,
  );
  /**
   * `danger` gives `border-danger` and `text-danger`; `light` gets neither and keeps the default
   * border and text colour.
   */
  protected readonly outlined = OUTLINED.map((colour) => ({
    title: `${capital(colour)} card title`,
    border: colour === 'light' ? '' : `border-${colour}`,
    words: colour === 'light' ? '' : `text-${colour}`,
  }));
  /**
   * Two entries share a title, so it cannot serve as a unique key.
   */
  protected readonly pictures = [
    { title: 'Card Default' },
    { title: 'With Link', link: 'View More', look: 'link-primary text-decoration-underline' },
    { title: 'With Link', link: 'Go Somewhere', look: 'btn btn-primary' },
  ] as readonly { title: string; link?: string; look?: string }[];
  protected readonly parts = [
    { title: 'Header', hasHeader: true, hasFooter: false },
    { title: 'Footer', hasHeader: false, hasFooter: true },
    { title: 'Header and footer', hasHeader: true, hasFooter: true },
  ];
}
