import { Component, signal, WritableSignal } from '@angular/core';
import { PageHeaderComponent } from '../../../ui/page-header.component';
import { SampleCardComponent } from '../../sample-card.component';
import { FilePreviewComponent } from './file-preview.component';
import { FileChoice, FileZoneComponent } from './file-zone.component';

/** Files are only shown here, never read nor sent. */
@Component({
  selector: 'app-form-fileupload',
  imports: [FilePreviewComponent, FileZoneComponent, PageHeaderComponent, SampleCardComponent],
  template: `
    <app-page-header heading="File Upload" />

    <app-sample-card heading="Single File Upload">
      <p class="form-label">Upload (Single File)</p>
      <app-file-zone label="browse: Upload (Single File)" (chosen)="onSingleSelect($event)">
        @for (file of singleFile(); track file) {
          <app-file-preview [file]="file" (removed)="onRemoveSingle(file)" />
        }
      </app-file-zone>
    </app-sample-card>

    <app-sample-card heading="Multiple File Upload">
      <p class="form-label">Upload (Allow Multiple)</p>
      <app-file-zone
        multiple
        label="browse: Upload (Allow Multiple)"
        (chosen)="onMultipleSelect($event)"
      >
        @for (file of multipleFiles(); track file) {
          <app-file-preview [file]="file" (removed)="onRemoveMultiple(file)" />
        }
      </app-file-zone>
    </app-sample-card>
  `,
})
export default class FormFileuploadComponent {
  protected readonly singleFile = signal<readonly File[]>([]);
  protected readonly multipleFiles = signal<readonly File[]>([]);

  onSingleSelect({ addedFiles }: FileChoice): void {
    this.singleFile.set(addedFiles);
  }

  onMultipleSelect({ addedFiles }: FileChoice): void {
    this.multipleFiles.update((files) => [...files, ...addedFiles]);
  }

  onRemoveSingle(file: File): void {
    remove(this.singleFile, file);
  }

  onRemoveMultiple(file: File): void {
    remove(this.multipleFiles, file);
  }
}

function remove(list: WritableSignal<readonly File[]>, file: File): void {
  list.update((files) => files.filter((other) => other !== file));
}
