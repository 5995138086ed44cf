import { Pipe, PipeTransform } from '@angular/core';
import { formatAppDate, formatAppDateTime } from './dates';

/** `{{ pupil.birth_date | appDate }}` or, with another placeholder, `| appDate: '-'`. */
@Pipe({ name: 'appDate' })
export class AppDatePipe implements PipeTransform {
  transform(value: unknown, placeholder?: string): string {
    return formatAppDate(value, placeholder);
  }
}

/** `{{ entry.created_at | appDateTime }}`: day and time of day. */
@Pipe({ name: 'appDateTime' })
export class AppDateTimePipe implements PipeTransform {
  transform(value: unknown, placeholder?: string): string {
    return formatAppDateTime(value, placeholder);
  }
}
