/*
 * Builds two filter choices and two column descriptions that the category and tag pages spread in
 * after their own first entry.
 */
import { choice } from '../../sample-list/sample-list.model';

/** What the lists of categories and tags share. */

export const DATE_AND_STATUS = [
  choice('Added Date', ['25 May 2024', '24 May 2024', '15 Mar 2024'], { half: true }),
  choice('Status', ['Active', 'Inactive']),
];

/**
 * `as const` keeps names such as `addedOn` and 'badge' as literal types; without it they would
 * widen to plain strings. The badge colours are looked up by status text, so a new status needs a
 * colour here too.
 */
export const ADDED_AND_STATUS = [
  { heading: 'Added on', field: 'addedOn' },
  {
    heading: 'Status',
    field: 'status',
    as: 'badge',
    colors: { Active: 'success', Inactive: 'danger' },
  },
] as const;
