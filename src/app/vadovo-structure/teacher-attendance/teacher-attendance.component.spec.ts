/*
 * Checks that the old address of the teachers' attendance redirects and leaves no entry of its own
 * in the history.
 */
import { Location } from '@angular/common';
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { routes } from '../../core/route-names';
import { TeacherAttendanceComponent } from './teacher-attendance.component';

@Component({ selector: 'app-page', template: '' })
class PageComponent {}

it('leads on to the teachers section, and going back skips it', async () => {
  // Route paths are written without the leading slash that the addresses carry.
  const pages = [routes.adminDashboard, routes.teachersAttendance].map((address) => ({
    path: address.slice(1),
    component: PageComponent,
  }));
  const redirect = { path: 'old', component: TeacherAttendanceComponent };
  TestBed.configureTestingModule({ providers: [provideRouter([...pages, redirect])] });
  const harness = await RouterTestingHarness.create(routes.adminDashboard);
  await harness.navigateByUrl('/old');
  // The component starts the redirect in its constructor without waiting for it, so the address is
  // polled until it settles.
  await vi.waitFor(() => expect(TestBed.inject(Router).url).toBe(routes.teachersAttendance));
  const location = TestBed.inject(Location);
  // One step back must reach the dashboard; had the redirect added an entry instead of replacing
  // one, it would reach '/old'.
  location.back();
  expect(location.path()).toBe(routes.adminDashboard);
});
