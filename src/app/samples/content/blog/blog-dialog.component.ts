/*
 * Wraps the shared sample dialog with the fields of a blog post. Its inputs feed two computed
 * values, one for the title field above and one for the dialog's heading, button and choices. A
 * parent holds a reference to the component and calls `open`, which passes the call on to the
 * inner dialog.
 */
import { booleanAttribute, Component, computed, input, viewChild } from '@angular/core';
import { RichTextComponent } from '../../../ui/rich-text.component';
import { SampleDialogComponent } from '../../sample-list/sample-dialog.component';
import { SampleFieldsComponent } from '../../sample-list/sample-fields.component';
import { choice } from '../../sample-list/sample-list.model';
import { SamplePictureComponent } from '../../sample-list/sample-picture.component';

/** The dialog for a post. Without `editor` the description takes no text. */
@Component({
  selector: 'app-blog-dialog',
  imports: [
    RichTextComponent,
    SampleDialogComponent,
    SampleFieldsComponent,
    SamplePictureComponent,
  ],
  template: `
    <app-sample-dialog closes size="lg" [dialog]="dialog()">
      <ng-container above>
        <app-sample-fields [fields]="blogTitle()" />
        <app-sample-picture label="Featured Image" />
      </ng-container>
      @if (editor()) {
        <app-rich-text label="Description" placeholder="" />
      } @else {
        <span class="form-label d-block">Description</span>
      }
    </app-sample-dialog>
  `,
})
export class BlogDialogComponent {
  readonly heading = input.required<string>();
  readonly submit = input.required<string>();
  /**
   * The title to start with, for a post that already has one.
   */
  readonly preset = input('');
  /**
   * The transform lets the bare attribute `editor` in a template count as true, and the text
   * "false" as false.
   */
  readonly editor = input(false, { transform: booleanAttribute });

  /**
   * Resolved once the view has been created; reading it earlier throws, so `open` must not be
   * called from a parent's constructor.
   */
  private readonly frame = viewChild.required(SampleDialogComponent);

  /**
   * `&&` passes on 'Enter Title' only when a preset is given. A preset of 'First exam' yields that
   * value together with the placeholder.
   */
  protected readonly blogTitle = computed(() => {
    // Read once into a constant, so value and placeholder rest on the same preset.
    const value = this.preset();
    return [{ label: 'Blog Title', value, placeholder: value && 'Enter Title' }];
  });
  /**
   * Computed, so that a new heading or button text reaches the dialog. The three choices are
   * marked `third` alike, to be laid out as a set.
   */
  protected readonly dialog = computed(() => ({
    heading: this.heading(),
    submit: this.submit(),
    fields: [
      choice('Category', ['Education', 'Advice', 'Academic', 'Clear Goals'], { third: true }),
      choice('Tags', ['Guide', 'Development', 'Education', 'Sports'], { third: true }),
      choice('Status', ['Active', 'Inactive'], { third: true }),
    ],
  }));

  /**
   * Called by the page through a template reference, as the comments page does with `add.open()`.
   */
  open(): void {
    this.frame().open();
  }
}
