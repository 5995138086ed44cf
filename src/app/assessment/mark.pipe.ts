import { Pipe, PipeTransform } from '@angular/core';
import { formatMark } from './report-card.model';

/** `{{ card.average | mark }}`: 12,50, or "—" while there is none. */
@Pipe({ name: 'mark' })
export class MarkPipe implements PipeTransform {
  transform(value: Parameters<typeof formatMark>[0], missing?: string): string {
    return formatMark(value, missing);
  }
}
