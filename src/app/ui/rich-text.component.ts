import { NgComponentOutlet } from '@angular/common';
import {
  Component,
  DestroyRef,
  ElementRef,
  inject,
  Injector,
  input,
  signal,
  Type,
} from '@angular/core';
import { firstValueFrom } from 'rxjs';

/**
 * A box for formatted text with its tools. The editor is fetched when a box is first seen, so a closed
 * dialog loads nothing; a plain text area takes its place when it cannot be fetched.
 *
 *   <app-rich-text label="Description" />
 *
 * A hint between the tags stands under the box.
 */
@Component({
  selector: 'app-rich-text',
  imports: [NgComponentOutlet],
  host: { class: 'd-block mb-3' },
  template: `
    <span class="form-label d-block" aria-hidden="true">{{ label() }}</span>
    @if (editor(); as editor) {
      <ng-container
        *ngComponentOutlet="editor; inputs: { label: label(), placeholder: placeholder() }"
      />
    } @else {
      <textarea
        class="form-control"
        rows="8"
        [attr.aria-label]="label()"
        [disabled]="!failed()"
        [placeholder]="placeholder()"
      ></textarea>
    }
    <ng-content />
  `,
})
export class RichTextComponent {
  readonly label = input.required<string>();
  readonly placeholder = input('Type Here...');

  protected readonly editor = signal<Type<unknown> | null>(null);
  protected readonly failed = signal(false);
  private readonly injector = inject(Injector);

  constructor() {
    const seen = new ResizeObserver(([{ contentRect }]) => {
      if (!contentRect.width) return;
      seen.disconnect();
      void this.begin();
    });
    seen.observe(inject<ElementRef<HTMLElement>>(ElementRef).nativeElement);
    inject(DestroyRef).onDestroy(() => seen.disconnect());
  }

  private async begin(): Promise<void> {
    try {
      const { QuillService, RichTextEditorComponent } = await import('./rich-text.library');
      await firstValueFrom(this.injector.get(QuillService).getQuill());
      this.editor.set(RichTextEditorComponent);
    } catch {
      this.failed.set(true);
    }
  }
}
