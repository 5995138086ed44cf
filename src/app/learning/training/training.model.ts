/** The safety notice, with the numbers of the people to call. */
export interface TeacherAssistanceContext {
  disclaimer: string;
  emergency_contacts: { label: string; phone: string }[];
}

export interface TeacherTrainingCourse {
  course: { code: string; title: string; subtitle: string };
  rubric: { criterion: string; label: string; weight: number }[];
  modules: TrainingModule[];
  summary?: TrainingSummary | null;
}

/** How far the signed-in teacher is. */
export interface TrainingSummary {
  completion_percent: number;
  passed_lessons: number;
  mandatory_lessons: number;
  average_score: number | null;
  passing_average: number;
  certified: boolean;
}

interface TrainingModule {
  id: number;
  title: string;
  module_progress: { passed: number; total: number; percent: number };
  lessons: TrainingLesson[];
}

export interface TrainingLesson {
  id: number;
  /** One of `LESSON_ICONS`; a newer server may know more. */
  type: string;
  title: string;
  duration_min: number;
  passing_score?: number;
  progress: { passed: boolean; status: string; score: number };
  content?: { sections: { heading: string; body: string; bullets?: string[] }[] };
  quiz?: { id: number; question: string; options: string[] }[];
  practice_prompt?: string;
  situation_template?: string;
  scenario_key?: string;
  min_exchanges?: number;
}

export const LESSON_ICONS: Readonly<Record<string, string>> = {
  theory: 'ti-book',
  quiz: 'ti-list-check',
  practice_chat: 'ti-message-circle',
  situation_analysis: 'ti-report-search',
  roleplay: 'ti-users',
  final_exam: 'ti-certificate',
};

/** Question to the place of the chosen option, from 0. */
export type QuizAnswers = Record<string, number>;

export interface RoleplayMessage {
  role: 'user' | 'assistant';
  content: string;
}

/** What the server says of a lesson's work; each kind of lesson brings its own member. */
export interface TrainingResult {
  result: { passed: boolean; score: number; correct_count: number; total: number };
  summary: TrainingSummary;
  evaluation: { score: number; feedback: string };
  analysis: { report_body: string };
  debrief: { overall_score: number; summary_fr: string };
}

export interface TeamEvaluationRow {
  user_id: number;
  name: string;
  average_score: number | null;
  lessons_passed: number;
  lessons_total: number;
}
