/*
 * Collects files by drop or by the browser's file dialog and reports both in the same way. A click
 * anywhere in the zone bubbles to the host and reaches `choose`, which clicks the hidden input;
 * its change event and the drop both end in `take`, which emits `chosen`. The zone keeps no files,
 * so the parent has to store them and project their tiles.
 */
import {
  booleanAttribute,
  Component,
  ElementRef,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';

export interface FileChoice {
  readonly addedFiles: readonly File[];
}

/**
 * Takes files that are dropped on it, or chosen after a click on it. What it took is shown inside:
 *
 *   <app-file-zone label="Upload" multiple (chosen)="add($event.addedFiles)"> tiles </app-file-zone>
 */
@Component({
  selector: 'app-file-zone',
  host: {
    '[class.dragging]': 'isDragging()',
    '(click)': 'choose()',
    '(dragover)': 'drag($event, true)',
    '(dragleave)': 'drag($event, false)',
    '(drop)': 'drop($event)',
  },
  template: `
    <div>
      Drop your files here or
      <button type="button" class="btn btn-link p-0 align-baseline" [attr.aria-label]="label()">
        browse
      </button>
    </div>
    <div class="text-body-secondary">Maximum size: 50MB</div>
    <input
      #chooser
      type="file"
      hidden
      [multiple]="multiple()"
      (click)="$event.stopPropagation()"
      (change)="take(chooser.files); chooser.value = ''"
    />
    <div class="d-flex flex-wrap justify-content-center gap-3"><ng-content /></div>
  `,
  styles: `
    :host {
      display: grid;
      gap: 0.25rem;
      border: 2px dashed var(--bs-border-color);
      border-radius: var(--bs-border-radius);
      padding: 2rem 1rem;
      background: var(--bs-body-bg);
      text-align: center;
      cursor: pointer;
    }
    :host(.dragging) {
      border-color: var(--bs-link-color);
    }
  `,
})
export class FileZoneComponent {
  /** What the button is called, since several zones say "browse". */
  readonly label = input.required<string>();
  readonly multiple = input(false, { transform: booleanAttribute });
  readonly chosen = output<FileChoice>();

  protected readonly isDragging = signal(false);
  private readonly chooser = viewChild.required<ElementRef<HTMLInputElement>>('chooser');

  /**
   * This click would bubble back to the host and call `choose` again; the input stops it in the
   * template.
   */
  protected choose(): void {
    this.chooser().nativeElement.click();
  }

  protected drag(event: Event, isOver: boolean): void {
    // Without this the browser refuses the drop, or opens the dropped file in place of the page.
    event.preventDefault();
    this.isDragging.set(isOver);
  }

  protected drop(event: DragEvent): void {
    // No dragleave follows a drop, so the highlight is taken off here.
    this.drag(event, false);
    this.take(event.dataTransfer?.files);
  }

  protected take(files: FileList | null | undefined): void {
    // The input limits its own choice, but a drop can bring several files: three dropped without
    // `multiple` become the first one. An undefined end keeps them all, and no files give an empty
    // array, which is still emitted. The copy is made before the template clears the input, which
    // lets the same file be chosen again.
    this.chosen.emit({ addedFiles: [...(files ?? [])].slice(0, this.multiple() ? undefined : 1) });
  }
}
