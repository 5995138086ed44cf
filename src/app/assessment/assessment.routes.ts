import { SectionPages } from '../core/section-pages';

export const ASSESSMENT_PAGES: SectionPages = {
  '': [
    {
      path: 'examinations',
      loadComponent: () =>
        import('./examinations/examinations.component').then((m) => m.ExaminationsComponent),
    },
    {
      path: 'report-cards',
      loadComponent: () =>
        import('./report-cards/report-cards.component').then((m) => m.ReportCardsComponent),
    },
  ],
  examinations: [
    {
      path: 'marks-entry',
      loadComponent: () =>
        import('./marks-entry/marks-entry.component').then((m) => m.MarksEntryComponent),
    },
    {
      path: 'rubrics',
      loadComponent: () =>
        import('./grading-rubrics/grading-rubrics.component').then(
          (m) => m.GradingRubricsComponent,
        ),
    },
    {
      path: 'audit',
      loadComponent: () =>
        import('./grading-audit/grading-audit.component').then((m) => m.GradingAuditComponent),
    },
    {
      path: 'exam-results',
      loadComponent: () =>
        import('./exam-results/exam-results.component').then((m) => m.ExamResultsComponent),
    },
    {
      path: 'exam-list',
      loadComponent: () =>
        import('./exam-list/exam-list.component').then((m) => m.ExamListComponent),
    },
    {
      path: 'exam-attendance',
      loadComponent: () =>
        import('./exam-attendance/exam-attendance.component').then(
          (m) => m.ExamAttendanceComponent,
        ),
    },
    {
      path: 'grade',
      loadComponent: () => import('./grade/grade.component').then((m) => m.GradeComponent),
    },
    {
      path: 'exam-schedule',
      loadComponent: () =>
        import('./exam-schedule/exam-schedule.component').then((m) => m.ExamScheduleComponent),
    },
  ],
};
