/*
 * Checks timetable slots as they are saved and serves the weekly grid of one class. Both reads go
 * through classesOf, so the grid opens just for classes that the same caller finds in the viewable
 * list.
 */
import { LEADERS } from '../school/accounts.ts';
import { checkSlot, classesOf, DAYS, lessonsOf, type Slot, slotView } from '../school/timetable.ts';
import { refuse, type Section } from '../server/section.ts';
import type { Row } from '../server/store.ts';

export default {
  resources: {
    'class-timetables': {
      write: LEADERS,
      required: ['vadovo_class_id', 'class_subject_id', 'day_of_week', 'starts_at', 'ends_at'],
      save: (fields, { school }, before) => {
        // The result is not used: a bad slot has to be stopped by a throw, and the fields are then
        // saved unchanged.
        checkSlot(fields as unknown as Slot, school, before?.id);
        return fields;
      },
      view: (slot, school) => slotView(slot as unknown as Row<Slot>, school),
    },
  },

  routes(api) {
    api.get('/class-timetables/viewable-classes', (call) => ({ data: classesOf(call) }));

    api.get('/class-timetables/grid', (call) => {
      const { school, query } = call;
      // A missing or non-numeric id becomes NaN, which equals no id, so it ends in the same 403 as
      // a class out of reach.
      const schoolClass = classesOf(call).find(({ id }) => id === Number(query['vadovo_class_id']));
      if (!schoolClass) return refuse(403);
      const slots = lessonsOf(school, schoolClass.id);
      return {
        data: {
          class_name: schoolClass.name,
          class_code: schoolClass.code,
          days: DAYS.map((day) => ({
            day,
            slots: slots.filter((slot) => slot.day_of_week === day),
          })),
        },
      };
    });
  },
} satisfies Section;
