/*
 * Maps the assessment addresses to their pages and loads each page's code only when its route is
 * opened.
 */
import { SectionPages } from '../core/section-pages';

/**
 * Pages are grouped by the section they belong to, with '' for those outside `examinations`. The
 * imports have no `.then`, so the router takes each module's default export; a component exported
 * only by name would fail to load.
 */
export const ASSESSMENT_PAGES: SectionPages = {
  '': [
    { path: 'examinations', loadComponent: () => import('./examinations/examinations.component') },
    { path: 'report-cards', loadComponent: () => import('./report-cards/report-cards.component') },
  ],
  examinations: [
    { path: 'marks-entry', loadComponent: () => import('./marks-entry/marks-entry.component') },
    { path: 'rubrics', loadComponent: () => import('./grading-rubrics/grading-rubrics.component') },
    { path: 'audit', loadComponent: () => import('./grading-audit/grading-audit.component') },
    { path: 'exam-results', loadComponent: () => import('./exam-results/exam-results.component') },
    { path: 'exam-list', loadComponent: () => import('./exam-list/exam-list.component') },
    {
      path: 'exam-attendance',
      loadComponent: () => import('./exam-attendance/exam-attendance.component'),
    },
    { path: 'grade', loadComponent: () => import('./grade/grade.component') },
    {
      path: 'exam-schedule',
      loadComponent: () => import('./exam-schedule/exam-schedule.component'),
    },
  ],
};
