import { computed, signal } from '@angular/core';
import { todayUtc } from '../../../core/today';
import { attachmentFileName } from '../../../ui/attachment';
import { Homework, HomeworkChanges } from '../../../school-data/pedagogy.model';

const dayOf = (moment: string | null | undefined) => moment?.slice(0, 10) ?? '';
const orNull = (text: string) => text.trim() || null;

/**
 * What stands in one opened form. An answer that comes late writes into the form that asked for it,
 * whichever is open by then.
 */
export class HomeworkForm {
  readonly subjectId = signal<number | null>(null);
  readonly title = signal('');
  readonly description = signal('');
  readonly assignedOn = signal(todayUtc());
  readonly dueOn = signal('');
  readonly isDueBefore = computed(() => !!this.dueOn() && this.dueOn() < this.assignedOn());
  readonly attachmentUrl = signal('');
  readonly isPublished = signal(true);

  readonly isAiOpen = signal(false);
  readonly isGenerating = signal(false);
  readonly aiError = signal('');

  private readonly file = signal<File | null>(null);
  /** The file that the homework will have: the chosen one, else the one it had, until its link is removed. */
  readonly attachmentName = computed(() => {
    const before = this.homework?.attachment_url;
    const name = this.attachmentUrl() === before ? attachmentFileName(before) : null;
    return this.file()?.name ?? name;
  });
  /** A second try after an unclear answer must send the same, so the file is not stored twice. */
  private storedUrl?: string;
  /** What the homework itself had. */
  readonly known?: HomeworkChanges;

  constructor(readonly homework?: Homework) {
    if (!homework) return;
    this.subjectId.set(homework.class_subject_id);
    this.title.set(homework.title ?? '');
    this.description.set(homework.description ?? '');
    this.assignedOn.set(dayOf(homework.assigned_on));
    this.dueOn.set(dayOf(homework.due_on));
    this.attachmentUrl.set(homework.attachment_url ?? '');
    this.isPublished.set(homework.is_published);
    this.known = this.changes();
  }

  attach(file: File | undefined): void {
    this.file.set(file ?? null);
    this.storedUrl = undefined;
    if (file) this.attachmentUrl.set('');
  }

  /** The chosen file as long as the server does not have it. */
  fileToStore(): File | null {
    return this.storedUrl ? null : this.file();
  }

  fileIsStored(url: string): void {
    this.storedUrl = url;
  }

  changes(): HomeworkChanges {
    return {
      title: orNull(this.title()),
      description: orNull(this.description()),
      assigned_on: this.assignedOn(),
      due_on: orNull(this.dueOn()),
      attachment_url: this.storedUrl ?? orNull(this.attachmentUrl()),
      is_published: this.isPublished(),
    };
  }
}

/** What the AI is asked for. It stays from one form to the next. */
export class AiWishes {
  readonly theme = signal('');
  readonly count = signal<number | null>(5);
  readonly difficulty = signal<'facile' | 'moyen' | 'difficile'>('moyen');
  readonly instructions = signal('');

  request(class_subject_id: number) {
    return {
      class_subject_id,
      theme: orNull(this.theme()),
      count: this.count(),
      difficulty: this.difficulty(),
      instructions: orNull(this.instructions()),
    };
  }
}
