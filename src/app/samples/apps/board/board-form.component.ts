/*
 * Draws the fields that a board's task and note dialogs share. The title and date come in from the
 * parent, the choices are fixed lists, and nothing typed is passed back out.
 */
import { Component, input } from '@angular/core';
import { ChoiceComponent } from '../../../ui/choice.component';
import { RichTextComponent } from '../../../ui/rich-text.component';

/**
 * Values are positions counted from 1, as strings: choices('Select', 'Aline', 'Boris') gives Aline
 * "2". Reordering the labels therefore changes their values.
 */
const choices = (...labels: string[]) =>
  labels.map((label, index) => ({ label, value: `${index + 1}` }));

/** The fields of a task or a note. They hold what is typed for as long as the page is shown. */
@Component({
  selector: 'app-board-form',
  imports: [ChoiceComponent, RichTextComponent],
  template: `
    <label class="form-label d-block mb-3">
      Todo Title
      <input type="text" class="form-control mt-1" [value]="title()" />
    </label>
    <app-choice label="Assignee" placeholder="Select" [options]="assignees" />
    <div class="row">
      <app-choice class="col-sm-6" label="Tag" placeholder="Select" [options]="tags" />
      <app-choice class="col-sm-6" label="Priority" placeholder="Select" [options]="priorities" />
      <label class="form-label d-block col-sm-6 mb-3">
        Due Date
        <input type="date" class="form-control mt-1" [value]="due()" />
      </label>
      <app-choice class="col-sm-6" label="Status" placeholder="Select" [options]="states" />
    </div>
    <app-rich-text label="Descriptions">
      <small class="text-body-secondary">Maximum 60 Characters</small>
    </app-rich-text>
  `,
})
export class BoardFormComponent {
  /**
   * Bound one way: typing changes the field on screen but not this input.
   */
  readonly title = input('');
  /**
   * A date field accepts only the form yyyy-mm-dd, such as "2026-10-31"; an empty string leaves it
   * blank.
   */
  readonly due = input('');

  protected readonly assignees = choices('Select', 'Aline', 'Boris');
  protected readonly tags = choices('Select', 'pending', 'Onhold', 'Inprogress', 'Done');
  protected readonly priorities = choices('Select', 'Medium', 'High', 'Low');
  protected readonly states = choices('Select', 'Active', 'Inactive');
}
