import { Clipboard } from '@angular/cdk/clipboard';
import { Component, inject } from '@angular/core';
import { PageHeaderComponent } from '../../../ui/page-header.component';
import { SampleCardComponent } from '../../sample-card.component';

type Field = HTMLInputElement | HTMLTextAreaElement;

/**
 * Copies and cuts by the document's own commands: `navigator.clipboard` does not exist on a page
 * without https, which is how a school's network often serves it.
 */
@Component({
  selector: 'app-ui-clipboard',
  imports: [PageHeaderComponent, SampleCardComponent],
  templateUrl: './ui-clipboard.component.html',
  styles: `
    .bare {
      field-sizing: content;
      max-width: 100%;
      padding: 0;
      border: 0;
      background: none;
      color: inherit;
      font-weight: 600;
    }
  `,
})
export default class UiClipboardComponent {
  private readonly clipboard = inject(Clipboard);

  protected copyInputMessage(field: Field): void {
    this.take(field, 'copy');
  }

  protected cutInputMessage(field: Field): void {
    this.take(field, 'cut');
  }

  protected copyHiddenCode(): void {
    this.clipboard.copy('2617');
  }

  private take(field: Field, command: 'copy' | 'cut'): void {
    field.focus();
    field.select();
    document.execCommand(command);
    field.setSelectionRange(0, 0);
  }
}
