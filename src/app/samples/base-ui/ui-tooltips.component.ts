/*
 * Supplies the texts, markup and directions of the sample tooltips. The coloured samples combine a
 * list of colour names with the fields of the same names, so the two must stay in step. With
 * encapsulation off, the styles also reach markup inserted from a string, which lacks the
 * attribute by which Angular scopes styles.
 */
import { Component, ViewEncapsulation } from '@angular/core';
import { TooltipDirective } from 'ngx-bootstrap/tooltip';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { SampleCardComponent } from '../sample-card.component';
import { SampleNoteComponent } from '../sample-note.component';
import { capital } from '../sample-data';

/** Tooltips. Each is put beside its element, where the colour of the element's wrapper reaches it. */
@Component({
  selector: 'app-ui-tooltips',
  imports: [PageHeaderComponent, SampleCardComponent, SampleNoteComponent, TooltipDirective],
  templateUrl: './ui-tooltips.component.html',
  styleUrl: './ui-tooltips.component.scss',
  encapsulation: ViewEncapsulation.None,
})
export default class UiTooltipsComponent {
  protected readonly html = '<em>Tooltip</em> <u>with</u> <b>HTML</b>';
  /**
   * A paragraph has a bottom margin in Bootstrap, which mb-0 removes; the other colours use a div
   * and need no such class.
   */
  protected readonly primary = '<p class="btn-primary mb-0">Primary Tooltip</p>';
  protected readonly secondary = '<div class="btn-secondary">Secondary Tooltip</div>';
  protected readonly warning = '<div>Warning Tooltip</div>';
  protected readonly info = '<div>Info Tooltip</div>';
  protected readonly success = '<div class="btn-success">Success Tooltip</div>';
  protected readonly danger = '<div class="btn-danger">Danger Tooltip</div>';
  protected readonly light = '<div class="btn-light">Light Tooltip</div>';
  protected readonly dark = '<div class="btn-dark">Dark Tooltip</div>';

  /**
   * Fields are initialised from top to bottom, so this one must stay below the eight it reads, or
   * content would be undefined. As const types each colour as the name of a field: the entry
   * warning takes its content from this.warning, and a name without a field would not compile.
   */
  protected readonly coloured = (
    ['primary', 'secondary', 'warning', 'info', 'success', 'danger', 'light', 'dark'] as const
  ).map((colour) => ({ colour, name: `${capital(colour)} Tooltip`, content: this[colour] }));

  /**
   * The parts before and words read on from entry to entry as one running text.
   */
  protected readonly links = [
    { before: 'This text only shows what', words: 'inline links', tip: 'Default tooltip' },
    { before: 'look like. It is no', words: 'real text', tip: 'Another tooltip' },
    {
      before: 'and nobody has to read it. It is here to show',
      words: 'these tooltips on links',
      tip: 'Another one here too',
    },
    { before: 'in their place. Try them, then write', words: 'your own', tip: 'The last tip!' },
  ];
  protected readonly directions = ['top', 'right', 'bottom', 'left'] as const;
  protected readonly disabledNote =
    'Elements with the `disabled` attribute take neither the pointer nor the focus. Put the tooltip on a wrapper that the keyboard reaches, with `tabindex="0"`, and let the disabled element ignore the pointer.';
}
