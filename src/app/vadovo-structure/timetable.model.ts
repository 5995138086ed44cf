/**
 * Holds the shapes of a class's week as the timetable service reads and writes it, all built on
 * one list of weekdays.
 */
export const WEEKDAYS = [
  'monday',
  'tuesday',
  'wednesday',
  'thursday',
  'friday',
  'saturday',
  'sunday',
] as const;

/**
 * Derived from the list, so the two cannot drift apart.
 */
export type Weekday = (typeof WEEKDAYS)[number];

/** One lesson of a class's week; times are "HH:MM". */
export interface TimetableSlot {
  id: number;
  class_subject_id: number;
  subject_name: string;
  subject_code?: string | null;
  teacher_name?: string | null;
  day_of_week: Weekday;
  starts_at: string;
  ends_at: string;
  room: string | null;
}

export interface TimetableGrid {
  class_name: string;
  class_code?: string | null;
  /**
   * Each slot repeats its day in `day_of_week`, which `loadGrid` compares with `day`.
   */
  days: { day: Weekday; slots: TimetableSlot[] }[];
}

export interface TimetableSlotBody {
  vadovo_class_id: number;
  class_subject_id: number;
  day_of_week: Weekday;
  starts_at: string;
  ends_at: string;
  room: string | null;
}
