import { inject } from '@angular/core';
import { CanMatchFn, Router, Routes } from '@angular/router';
import { ACCOUNTING_PAGES } from './accounting/accounting.routes';
import { ASSESSMENT_PAGES } from './assessment/assessment.routes';
import { ATTENDANCE_PAGES } from './attendance/attendance.routes';
import { CAMPUS_PAGES } from './campus/campus.routes';
import { COMMUNICATION_PAGES } from './communication/communication.routes';
import { DASHBOARD_PAGES } from './dashboards/dashboards.routes';
import { FEES_PAGES } from './fees/fees.routes';
import { LEARNING_PAGES } from './learning/learning.routes';
import { PLATFORM_PAGES } from './platform/platform.routes';
import { REPORT_PAGES } from './reports/reports.routes';
import { SHELL_PAGES } from './shell/shell.routes';
import { STAFF_PAGES } from './staff/staff.routes';
import { STUDENT_PAGES } from './students/students.routes';
import { STRUCTURE_PAGES } from './vadovo-structure/vadovo-structure.routes';
import { AuthComponent } from './core/auth/auth.component';
import { roleGuard, roleUrlAllowListGuard } from './core/guards';
import { LoginComponent } from './core/login/login.component';
import { pagesIn, SectionPages } from './core/section-pages';

/** Section addresses that open one of their pages. */
const REDIRECTS: SectionPages = {
  comptable: [{ path: '', pathMatch: 'full', redirectTo: 'accueil' }],
  teachers: [{ path: '', pathMatch: 'full', redirectTo: 'teachers-list' }],
  accounts: [
    { path: '', pathMatch: 'full', redirectTo: 'daily-cash' },
    { path: 'connected-apps', pathMatch: 'full', redirectTo: 'expenses' },
  ],
  tickets: [{ path: '', pathMatch: 'full', redirectTo: 'ticket' }],
};

const SECTIONS: readonly SectionPages[] = [
  REDIRECTS,
  DASHBOARD_PAGES,
  SHELL_PAGES,
  STRUCTURE_PAGES,
  ATTENDANCE_PAGES,
  STUDENT_PAGES,
  FEES_PAGES,
  ASSESSMENT_PAGES,
  LEARNING_PAGES,
  STAFF_PAGES,
  ACCOUNTING_PAGES,
  PLATFORM_PAGES,
  COMMUNICATION_PAGES,
  CAMPUS_PAGES,
  REPORT_PAGES,
];

/**
 * Pages that only show the look, and even their addresses, load when no other page matches. So each of
 * these stands last in its frame, and the frames of signed-out and stand-alone samples last of all.
 */
const samples = (frame: string): Routes => [
  {
    path: '',
    loadChildren: () => import('./samples/samples.routes').then((m) => m.samplesIn(frame)),
  },
];

/**
 * Whether an address comes from outside the running application, now or by the way back to it. A link
 * inside it whose page doesn't exist leaves people where they are.
 */
const isFromOutside: CanMatchFn = () => {
  const router = inject(Router);
  return !router.navigated || router.currentNavigation()?.trigger === 'popstate';
};

/** The child guards of the signed-in frame run for every page below it, at any depth. */
export const APP_ROUTES: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'index' },
  {
    path: '',
    component: AuthComponent,
    children: [
      // The first page of a first visit, and the way out without a network: it comes with the start.
      { path: 'login', component: LoginComponent },
      ...pagesIn(SECTIONS, 'signed-out'),
    ],
  },
  {
    path: '',
    loadComponent: () => import('./shell/features/features.component'),
    canActivate: [roleGuard],
    canActivateChild: [roleGuard, roleUrlAllowListGuard],
    children: [...pagesIn(SECTIONS, '', samples), ...samples('')],
  },
  ...pagesIn(SECTIONS, 'stand-alone'),
  { path: '', component: AuthComponent, children: samples('signed-out') },
  ...samples('stand-alone'),
  {
    path: '**',
    canMatch: [isFromOutside],
    loadComponent: () => import('./samples/auth-pages/error-404.component'),
  },
];
