import { computed, signal } from '@angular/core';
import { todayUtc } from '../../../core/today';
import { attachmentFileName } from '../../../ui/attachment';
import { RecordForm, recordForm } from '../../../ui/record-form';
import { Homework, HomeworkChanges } from '../../../school-data/pedagogy.model';

const dayOf = (moment: string | null | undefined) => moment?.slice(0, 10) ?? '';
const orNull = (text: string) => text.trim() || null;

/**
 * What stands in one opened form, over the homework that is being changed. An answer that comes late writes into
 * the form that asked for it, whichever is open by then.
 */
export class HomeworkForm {
  readonly subjectId = this.field((row) => row?.class_subject_id ?? null);
  readonly title = this.field((row) => row?.title ?? '');
  readonly description = this.field((row) => row?.description ?? '');
  readonly assignedOn = this.field((row) => (row ? dayOf(row.assigned_on) : todayUtc()));
  readonly dueOn = this.field((row) => dayOf(row?.due_on));
  readonly isDueBefore = computed(() => !!this.dueOn() && this.dueOn() < this.assignedOn());
  readonly formAttachmentUrl = this.field((row) => row?.attachment_url ?? '');
  readonly isPublished = this.field((row) => row?.is_published ?? true);

  readonly isAiOpen = signal(false);
  readonly isGenerating = signal(false);
  readonly aiError = signal('');

  private readonly file = signal<File | null>(null);
  /** The file that the homework will have: the chosen one, else the one it had, until its link is removed. */
  readonly attachmentName = computed(() => {
    const before = this.homework()?.attachment_url;
    const name = this.formAttachmentUrl() === before ? attachmentFileName(before) : null;
    return this.file()?.name ?? name;
  });
  /** A second try after an unclear answer must send the same, so the file is not stored twice. */
  private storedUrl?: string;

  constructor(readonly homework: () => Homework | null = () => null) {}

  attach(file: File | undefined): void {
    this.file.set(file ?? null);
    this.storedUrl = undefined;
    if (file) this.formAttachmentUrl.set('');
  }

  /** The chosen file as long as the server does not have it. */
  fileToStore(): File | null {
    return this.storedUrl ? null : this.file();
  }

  fileIsStored(url: string): void {
    this.storedUrl = url;
  }

  changes(): HomeworkChanges {
    const changes = this.bodyOf((field) => field());
    return this.storedUrl ? { ...changes, attachment_url: this.storedUrl } : changes;
  }

  /** What the homework itself has. */
  known(): HomeworkChanges {
    return this.bodyOf((field) => field.known());
  }

  private bodyOf(valueOf: <F>(field: RecordForm<F>) => F): HomeworkChanges {
    return {
      title: orNull(valueOf(this.title)),
      description: orNull(valueOf(this.description)),
      assigned_on: valueOf(this.assignedOn),
      due_on: orNull(valueOf(this.dueOn)),
      attachment_url: orNull(valueOf(this.formAttachmentUrl)),
      is_published: valueOf(this.isPublished),
    };
  }

  private field<F>(valueOf: (row: Homework | null) => F): RecordForm<F> {
    return recordForm(() => this.homework(), valueOf);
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
