/*
 * Fills the shared board with sample notes, spread over three tabs. The notes are written as short
 * tuples and turned into objects once, when the module loads; the tabs then refer to those same
 * objects. Two colour maps give a badge colour for the priority and category texts that occur in
 * the notes.
 */
import { Component } from '@angular/core';
import { AvatarComponent } from '../../../ui/avatar.component';
import { BadgeColor, StatusBadgeComponent } from '../../../ui/status-badge.component';
import { BoardMenuComponent } from '../board/board-menu.component';
import { BoardComponent, BoardTab, BoardTexts } from '../board/board.component';

/**
 * The order inside a tuple matters: priority, category, date, title. As the four are all strings,
 * the compiler does not notice a swap. The picture follows from the position, so the first note
 * gets avatar-01.jpg and the sixth avatar-06.jpg; the fixed zero suits up to nine notes.
 */
const NOTES = [
  ['High', 'Personal', '20 Jan 2024', 'Ideas for the school garden'],
  ['Low', 'Work', '25 Jan 2024', 'Questions for the next meeting'],
  ['Medium', 'Social', '26 Jan 2024', 'Songs for the end of the term'],
  ['High', 'Social', '27 Jan 2024', 'Who brings what on Saturday'],
  ['Low', 'Personal', '28 Jan 2024', 'Books to read again'],
  ['medium', 'Work', '28 Jan 2024', 'A better order for the shelves'],
].map(([priority, category, date, title], index) => ({
  priority,
  category,
  date,
  title,
  picture: `assets/img/profiles/avatar-0${index + 1}.jpg`,
}));

@Component({
  selector: 'app-notes',
  imports: [AvatarComponent, BoardComponent, BoardMenuComponent, StatusBadgeComponent],
  templateUrl: './notes.component.html',
  styles: `
    .two-lines {
      display: -webkit-box;
      overflow: hidden;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 2;
    }
  `,
})
export default class NotesComponent {
  /**
   * The sample title is read from the first note, here 'Ideas for the school garden', and changes
   * with it.
   */
  protected readonly texts: BoardTexts = {
    heading: 'Notes',
    add: 'Add Notes',
    addHeading: 'Add Notes',
    editHeading: 'Edit Notes',
    sample: NOTES[0].title,
    sampleText:
      'Begin with what grows quickly, so that the youngest classes see something before the rain ' +
      'comes. Each class looks after one bed for a month and then shows the next class how it is ' +
      'done. What is left over goes to the kitchen.',
    highColor: 'success',
  };
  protected readonly text =
    'Write down what comes to mind first, put it in order later, and ask Coumba and Driss what is ' +
    'still missing before the list goes round.';
  /**
   * The first two tabs share one array. The third skips three notes and keeps the last three,
   * beginning with 'Who brings what on Saturday'.
   */
  protected readonly tabs: readonly (BoardTab & { readonly notes: typeof NOTES })[] = [
    { id: 'all-notes', text: 'All Notes', icon: 'notes', count: 1, notes: NOTES },
    { id: 'important', text: 'Important', icon: 'star', notes: NOTES },
    { id: 'trash', text: 'Trash', icon: 'trash', notes: NOTES.slice(3) },
  ];
  /**
   * Keys are matched with their case, and the notes hold both 'Medium' and 'medium', so each has
   * its entry. A new priority needs one too, as the string key type does not make the compiler ask
   * for it.
   */
  protected readonly priorities: Record<string, BadgeColor> = {
    High: 'success',
    Low: 'danger',
    Medium: 'warning',
    medium: 'info',
  };
  protected readonly categories: Record<string, BadgeColor> = {
    Personal: 'info',
    Work: 'success',
    Social: 'warning',
  };
}
