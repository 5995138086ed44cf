import { LESSONS } from '../school/training-course.ts';
import type { School } from '../server/store.ts';

/** The first has passed the exercise and failed the quiz; the others are further or have not begun. */
export function seedTraining(school: School): void {
  school.list('users', { role: 'teacher' }).forEach(({ id: user_id }, n) => {
    const scores = n ? [100, 75, 100, 75, 100, 75].slice(0, (n * 2) % 8) : [null, 50, 75];
    scores.forEach((score, at) => {
      if (score !== null)
        school.create('training-results', { user_id, lesson_id: LESSONS[at].id, score });
    });
  });
}
