/*
 * Sends a real router through the two guards, with a plain object standing in for AuthService, and
 * checks at which address each role ends up. A redirect shows only in the final address, so the
 * table also needs the pages that people are sent to. The second suite asks canOpen directly,
 * without a router.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Route, Router } from '@angular/router';
import { AuthService } from './auth.service';
import { canOpen } from './access';
import { roleGuard, roleUrlAllowListGuard } from './guards';
import { UserRole } from './roles';

@Component({ template: '' })
class PageComponent {}

/**
 * Keeps only the last part of the address, as a route's path has no leading slash: '/comptable'
 * with 'accueil' opens at /comptable/accueil.
 */
const page = (address: string, children: string[] = []): Route => ({
  path: address.slice(address.lastIndexOf('/') + 1),
  component: PageComponent,
  children: children.map((child) => ({
    path: child,
    component: PageComponent,
  })),
});

/**
 * The login page stands outside the guarded frame; inside it, a signed-out visitor would be
 * redirected there again and again.
 */
const TABLE: Route[] = [
  { path: 'login', component: PageComponent },
  {
    path: '',
    canActivate: [roleGuard],
    canActivateChild: [roleGuard, roleUrlAllowListGuard],
    children: [
      page('/index'),
      page('/fondateur'),
      page('/super-admin-dashboard'),
      page('/parent-dashboard'),
      page('/teacher-dashboard'),
      page('/student-dashboard'),
      page('/class-time-table'),
      page('/my-homework'),
      page('/comptable', ['accueil']),
      page('/students', ['students-list', 'student-details/:id']),
      page('/classes', ['class-list']),
      page('/teachers', ['add-teacher']),
      page('/smart-courses', [':id/edit', ':id/view']),
      page('/general-settings', ['profile-settings']),
    ],
  },
];

const STAYS = null;
/**
 * Both 12 and abc match ':id' in the table, so where abc is turned away it is the guards that
 * refuse it, not a missing route.
 */
const CASES: [role: UserRole | 'none' | 'signed out', address: string, ends: string | null][] = [
  ['signed out', '/index', '/login'],
  ['signed out', '/class-time-table', '/login'],
  ['none', '/index', '/login'],
  ['none', '/class-time-table', STAYS],
  ['vadovo_admin', '/index', STAYS],
  ['founder', '/index', '/fondateur'],
  ['super_admin', '/index', '/super-admin-dashboard'],
  ['accounting', '/students/students-list', STAYS],
  ['accounting', '/classes/class-list', '/comptable/accueil'],
  ['student', '/general-settings/profile-settings', '/student-dashboard'],
  ['student', '/smart-courses/12/view?page=2#end', STAYS],
  ['student', '/smart-courses/abc/view', '/student-dashboard'],
  ['student', '/smart-courses/12/edit', '/student-dashboard'],
  ['teacher', '/students/student-details/7', STAYS],
  ['teacher', '/smart-courses/12/edit', STAYS],
  ['teacher', '/smart-courses/abc/edit', '/teacher-dashboard'],
  ['teacher', '/my-homework', '/teacher-dashboard'],
  ['parent', '/class-time-table', STAYS],
  ['parent', '/my-homework', STAYS],
  ['parent', '/teachers/add-teacher', STAYS],
  ['parent', '/students/students-list', '/parent-dashboard'],
];

describe('the guards', () => {
  it.each(CASES)('send %s from %s to %s', async (role, address, ends) => {
    // 'none' is signed in without a role and differs from 'signed out' only in isAuthenticated;
    // userRole is null for both.
    const session = {
      isAuthenticated: () => role !== 'signed out',
      userRole: () => (role === 'none' || role === 'signed out' ? null : role),
      owner: () => null,
    };
    TestBed.configureTestingModule({
      providers: [provideRouter(TABLE), { provide: AuthService, useValue: session }],
    });
    const router = TestBed.inject(Router);
    // On a first navigation router.navigated is still false, so roleGuard also asks
    // isSwitchedElsewhere. A redirect is guarded once more: a founder at /index is sent to
    // /fondateur, which then has to pass as well.
    await router.navigateByUrl(address);
    expect(router.url).toBe(ends ?? address);
  });
});

describe('menus and buttons', () => {
  // What is offered may be narrower than what opens: a parent gets no button for
  // /teachers/add-teacher, though the guards above let that address stand.
  it.each([
    ['student', '/library/books', true],
    ['student', '/library/books/edit', false],
    ['founder', '/library/books/edit', true],
    ['accounting', '/staff/add-staff', true],
    ['accounting', '/teachers/add-teacher', false],
    ['parent', '/teachers/add-teacher', false],
    ['accounting', '/accounts/add-invoice', true],
    ['vadovo_admin', '/accounts/add-invoice', false],
  ] as const)('for %s: %s is offered: %s', (role, address, isOffered) => {
    expect(canOpen(role, address)).toBe(isOffered);
  });
});
