/*
 * Runs the teachers' training course: it hands out the lessons, marks what is submitted and sums
 * up progress. Each submit route finds its lesson with lessonOf, works out a score from 0 to 100
 * and stores it through record. Progress, module counts and certification are not stored but
 * computed from those results at each request. Marking is done by fixed rules: matching answers,
 * text patterns or a count of lines.
 */
import { LEADERS } from '../school/accounts.ts';
import { type Call, isEmpty, refuse, requireFields, type Section } from '../server/section.ts';
import type { School } from '../server/store.ts';
import {
  COURSE,
  type Lesson,
  LESSONS,
  MODULES,
  PASSING_AVERAGE,
  RUBRIC,
} from '../school/training-course.ts';

/** The best that a teacher has reached in a lesson: a row of `training-results`. */
interface Result {
  user_id: number;
  lesson_id: number;
  score: number;
}

const FROM = '[Serveur de démonstration]';
/**
 * A whole of 0 is replaced by 1, so nothing out of nothing gives 0 and not NaN. 7 of 9 gives 78.
 */
const percent = (part: number, whole: number) => Math.round((100 * part) / (whole || 1));
/**
 * A lesson without a pass mark of its own needs the full 100. The mark itself is enough to pass.
 */
const isPassed = ({ id, passing_score = 100 }: Lesson, results: readonly Result[]) =>
  results.some(({ lesson_id, score }) => lesson_id === id && score >= passing_score);

const resultsOf = (school: School, user_id: number) =>
  school.list<Result>('training-results', { user_id });

/**
 * Keeps the best score: after 80, a new attempt at 60 leaves 80. The same user and lesson pair
 * serves to look up and to write, so a retry updates the row that was read.
 */
function record(call: Call, lesson: Lesson, score: number): void {
  const work = { user_id: call.user.id, lesson_id: lesson.id };
  const before = call.school.find<Result>('training-results', work)?.score ?? 0;
  call.school.put('training-results', work, { score: Math.max(before, score) });
}

function summaryOf(results: readonly Result[]) {
  const passed_lessons = LESSONS.filter((lesson) => isPassed(lesson, results)).length;
  const total = results.reduce((sum, { score }) => sum + score, 0);
  // The average covers the lessons tried, not the whole course: scores of 80 and 100 give 90
  // however many lessons remain. With no result it is null, which tells "not started" from an
  // average of 0.
  const average_score = results.length ? Math.round(total / results.length) : null;
  return {
    completion_percent: percent(passed_lessons, LESSONS.length),
    passed_lessons,
    mandatory_lessons: LESSONS.length,
    average_score,
    passing_average: PASSING_AVERAGE,
    certified: passed_lessons === LESSONS.length && (average_score ?? 0) >= PASSING_AVERAGE,
  };
}

function courseFor({ school, user }: Call) {
  const results = resultsOf(school, user.id);
  const shown = (lesson: Lesson) => {
    const score = results.find(({ lesson_id }) => lesson_id === lesson.id)?.score;
    const passed = isPassed(lesson, results);
    // A missing result is tested against undefined, so a stored score of 0 reads as failed and not
    // as pending.
    const status = passed ? 'passed' : score === undefined ? 'pending' : 'failed';
    // Spread after the lesson, these blank out the right answers, the expected points and the
    // character's lines; JSON leaves out undefined values. A new lesson field that gives away the
    // solution must be added here.
    const answers = { right: undefined, points: undefined, lines: undefined };
    return { ...lesson, ...answers, progress: { passed, status, score: score ?? 0 } };
  };
  const modules = MODULES.map(({ lessons, ...module }) => {
    const passed = lessons.filter((lesson) => isPassed(lesson, results)).length;
    const module_progress = {
      passed,
      total: lessons.length,
      percent: percent(passed, lessons.length),
    };
    return { ...module, module_progress, lessons: lessons.map(shown) };
  });
  return { course: COURSE, rubric: RUBRIC, modules, summary: summaryOf(results) };
}

/** The school's own numbers: nobody has checked any others. */
function emergencyContacts(school: School) {
  const nurse = school.find<{ phone: string }>('staff-members', { designation: 'Infirmière' });
  const [office] = school.list<{ phone?: string }>('vadovo-settings');
  return [
    { label: "Infirmerie de l'école", phone: nurse?.phone },
    { label: "Secrétariat de l'école", phone: office?.phone },
  ].filter(({ phone }) => phone);
}

/** How many of the lesson's key points a text speaks of, and which it leaves out. */
function judge({ points = [] }: Lesson, text: string) {
  // Each point is a name and a pattern. With four points and one not found, the score is 75 and
  // the feedback names the missing one. A pattern must not carry the g flag, which would make
  // test() remember its position between calls.
  const missing = points.filter(([, found]) => !found.test(text)).map(([name]) => name);
  const score = percent(points.length - missing.length, points.length);
  const words = missing.length
    ? `Il manque : ${missing.join(', ')}.`
    : 'Tous les points attendus sont là.';
  return { score, words };
}

/** The lesson of the address; 404 when it is none of this kind. */
function lessonOf(call: Call, ...types: Lesson['type'][]): Lesson {
  call.only(['teacher', ...LEADERS]);
  const lesson = LESSONS.find(({ id }) => id === call.id);
  return lesson && types.includes(lesson.type) ? lesson : refuse(404, 'Leçon introuvable.');
}

/**
 * Counts the lines of one role that have content. A history that is not an array counts as 0.
 */
const linesBy = (history: unknown, role: string) =>
  (Array.isArray(history) ? (history as { role?: string; content?: string }[]) : []).filter(
    (line) => line.role === role && !isEmpty(line.content),
  ).length;

function characterLine(call: Call, spoken: number) {
  call.only(['teacher', ...LEADERS]);
  const scenario = LESSONS.find(({ scenario_key }) => scenario_key === call.body['scenario_key']);
  const lines = scenario?.lines ?? refuse(404, 'Scénario introuvable.');
  // The count of lines spoken picks the reply, and the last one repeats once the script runs out:
  // with three lines, a count of 5 gives index 2.
  return { data: { reply: `${FROM} ${lines[Math.min(spoken, lines.length - 1)]}` } };
}

export default {
  routes(api) {
    const own = '/teacher-assistance';
    api.get(`${own}/context`, (call) => {
      call.only(['teacher', ...LEADERS]);
      const disclaimer =
        "Cette formation ne remplace ni un soin ni une décision de la direction. Si un élève est en danger, restez avec lui et appelez d'abord l'école.";
      return { data: { disclaimer, emergency_contacts: emergencyContacts(call.school) } };
    });
    api.get(`${own}/course`, (call) => {
      call.only(['teacher', ...LEADERS]);
      return { data: courseFor(call) };
    });
    api.get(`${own}/team-evaluations`, (call) => {
      call.only(LEADERS);
      const teachers = call.school.list<{ name: string }>('users', { role: 'teacher' });
      const data = teachers.map(({ id, name }) => {
        // The same summary as in the teacher's own course, so both views agree. A teacher with no
        // result has a null average.
        const { average_score, passed_lessons, mandatory_lessons } = summaryOf(
          resultsOf(call.school, id),
        );
        const [lessons_passed, lessons_total] = [passed_lessons, mandatory_lessons];
        return { user_id: id, name, average_score, lessons_passed, lessons_total };
      });
      return { data };
    });

    api.post(`${own}/roleplay/start`, (call) => characterLine(call, 0));
    api.post(`${own}/roleplay/reply`, (call) => {
      requireFields(call.body, ['message']);
      return characterLine(call, linesBy(call.body['history'], 'user'));
    });

    api.post(`${own}/lessons/:id/complete-theory`, (call) => {
      // lessonOf is evaluated before record starts, so a refused lesson leaves no score.
      record(call, lessonOf(call, 'theory'), 100);
      return {};
    });
    api.post(`${own}/lessons/:id/submit-quiz`, (call) => {
      const lesson = lessonOf(call, 'quiz', 'final_exam');
      const { quiz = [], right = [], passing_score = 0 } = lesson;
      // Object() turns a missing or null value into an empty object, so the lookups below do not
      // throw.
      const answers = Object(call.body['answers']) as Record<string, unknown>;
      // Answers are keyed by question id, but the right ones are matched by position: quiz and
      // right must keep the same order. The comparison is strict, so "1" does not match 1.
      const correct_count = quiz.filter(({ id }, n) => answers[id] === right[n]).length;
      const score = percent(correct_count, quiz.length);
      record(call, lesson, score);
      const result = { passed: score >= passing_score, score, correct_count, total: quiz.length };
      // The summary is read after record, so it includes this attempt. It counts the best score,
      // while result describes this attempt alone.
      return { data: { result, summary: summaryOf(resultsOf(call.school, call.user.id)) } };
    });
    api.post(`${own}/lessons/:id/submit-practice`, (call) => {
      const lesson = lessonOf(call, 'practice_chat');
      requireFields(call.body, ['answer']);
      const { score, words } = judge(lesson, String(call.body['answer']));
      record(call, lesson, score);
      return { data: { evaluation: { score, feedback: `${FROM} ${words}` } } };
    });
    api.post(`${own}/lessons/:id/submit-situation`, (call) => {
      const lesson = lessonOf(call, 'situation_analysis');
      // The outline's own words are no answer.
      const outline = (lesson.situation_template ?? '').split('\n');
      // Each outline line is removed once, where it appears word for word. Without this, a point's
      // pattern could match the outline itself. With no outline the text stays whole.
      const text = outline.reduce(
        (left, line) => left.replace(line, ''),
        String(call.body['description'] ?? ''),
      );
      const { score, words } = judge(lesson, text);
      record(call, lesson, score);
      return { data: { analysis: { report_body: `${FROM}\nNote : ${score}%\n${words}` } } };
    });
    api.post(`${own}/lessons/:id/submit-roleplay`, (call) => {
      const lesson = lessonOf(call, 'roleplay');
      const held = linesBy(call.body['history'], 'user');
      const wanted = lesson.min_exchanges ?? 4;
      // The mark depends on how many lines were spoken, not on what they say: 3 of 4 gives 75, and
      // 6 of 4 is cut from 150 to 100.
      const overall_score = Math.min(100, percent(held, wanted));
      record(call, lesson, overall_score);
      const words =
        held < wanted
          ? `L'entretien s'arrête trop tôt : ${held} échange(s) sur ${wanted}.`
          : "L'entretien est allé jusqu'au bout.";
      return { data: { debrief: { overall_score, summary_fr: `${FROM} ${words}` } } };
    });
  },
} satisfies Section;
