/*
 * Lists the pages of the template section by section, each loaded on demand. Every entry picks its
 * component by name from the loaded module, since these modules use named exports. The record's
 * keys are section names and the empty key holds the pages outside any named section. Only the
 * error entry nests further pages below itself.
 */
import { SectionPages } from '../core/section-pages';

export const TEMPLATE_PAGES: SectionPages = {
  '': [
    {
      path: 'guardians',
      // The path is also the key of the guardians group further down; renaming one without the
      // other would separate this page from its list and grid.
      loadComponent: () =>
        import('./people-academics/guardians/guardians.component').then(
          (m) => m.GuardiansComponent,
        ),
    },
    {
      path: 'class-routine',
      // The then() step is needed because import() yields the whole module. Angular unwraps only a
      // default export by itself, so a named class has to be picked out here.
      loadComponent: () =>
        import('./people-academics/class-routine/class-routine.component').then(
          (m) => m.ClassRoutineComponent,
        ),
    },
    {
      path: 'class-syllabus',
      loadComponent: () =>
        import('./people-academics/class-syllabus/class-syllabus.component').then(
          (m) => m.ClassSyllabusComponent,
        ),
    },
    {
      path: 'class-section',
      loadComponent: () =>
        import('./people-academics/class-section/class-section.component').then(
          (m) => m.ClassSectionComponent,
        ),
    },
    {
      path: 'contact-messages',
      loadComponent: () =>
        import('./apps/contact-messages/contact-messages.component').then(
          (m) => m.ContactMessagesComponent,
        ),
    },
    {
      path: 'membership-transactions',
      // The folder of a page does not decide its section: this one lies under settings but is
      // listed under the empty key, like pages from the people-academics and apps folders.
      loadComponent: () =>
        import('./settings/membership-transactions/membership-transactions.component').then(
          (m) => m.MembershipTransactionsComponent,
        ),
    },
    {
      path: 'delete-account',
      loadComponent: () =>
        import('./settings/delete-account/delete-account.component').then(
          (m) => m.DeleteAccountComponent,
        ),
    },
    {
      path: 'roles-permission',
      loadComponent: () =>
        import('./people-academics/roles-permission/roles-permission.component').then(
          (m) => m.RolesPermissionComponent,
        ),
    },
    {
      path: 'permission',
      // A page of its own, not a child of 'roles-permission'; the two paths are separate siblings.
      loadComponent: () =>
        import('./people-academics/permission/permission.component').then(
          (m) => m.PermissionComponent,
        ),
    },
    {
      path: 'blank-page',
      loadComponent: () =>
        import('./auth-pages/blank-page.component').then((m) => m.BlankPageComponent),
    },
  ],
  guardians: [
    {
      path: 'guardian-list',
      loadComponent: () =>
        import('./people-academics/guardian-list/guardian-list.component').then(
          (m) => m.GuardianListComponent,
        ),
    },
    {
      path: 'guardian-grid',
      loadComponent: () =>
        import('./people-academics/guardian-grid/guardian-grid.component').then(
          (m) => m.GuardianGridComponent,
        ),
    },
  ],
  classes: [
    {
      path: 'schedule-classes',
      loadComponent: () =>
        import('./people-academics/schedule-classes/schedule-classes.component').then(
          (m) => m.ScheduleClassesComponent,
        ),
    },
  ],
  staff: [
    {
      path: 'staff-leaves',
      loadComponent: () =>
        import('./people-academics/staff-leaves/staff-leaves.component').then(
          (m) => m.StaffLeavesComponent,
        ),
    },
    {
      path: 'staff-payroll',
      loadComponent: () =>
        import('./people-academics/staff-payroll/staff-payroll.component').then(
          (m) => m.StaffPayrollComponent,
        ),
    },
  ],
  application: [
    {
      path: 'file-manager',
      loadComponent: () =>
        import('./apps/file-manager/file-manager.component').then((m) => m.FileManagerComponent),
    },
    {
      path: 'call-history',
      loadComponent: () =>
        import('./apps/call-history/call-history.component').then((m) => m.CallHistoryComponent),
    },
    {
      path: 'todo',
      loadComponent: () => import('./apps/todo/todo.component').then((m) => m.TodoComponent),
    },
    {
      path: 'notes',
      loadComponent: () => import('./apps/notes/notes.component').then((m) => m.NotesComponent),
    },
    {
      path: 'calendar',
      loadComponent: () =>
        import('./apps/calendar/calendar.component').then((m) => m.CalendarComponent),
    },
    {
      path: 'email',
      loadComponent: () => import('./apps/email/email.component').then((m) => m.EmailComponent),
    },
    {
      path: 'audio-call',
      // The audio and video pages share the calls folder but are separate modules, so opening one
      // does not by itself request the other's component.
      loadComponent: () =>
        import('./apps/calls/audio-call.component').then((m) => m.AudioCallComponent),
    },
    {
      path: 'video-call',
      loadComponent: () =>
        import('./apps/calls/video-call.component').then((m) => m.VideoCallComponent),
    },
  ],
  'stand-alone': [
    {
      path: 'error',
      // The parent component loads together with the matching child and stays around it, so its
      // template must have a router outlet for the child to appear.
      loadComponent: () => import('./auth-pages/error.component').then((m) => m.ErrorComponent),
      children: [
        ...['', 'error-404'].map((path) => ({
          path,
          // Makes two routes with the same page, so 'error' alone and 'error/error-404' both show
          // the 404 page. The route with the empty path has no children, so it cannot match while
          // a segment is left over: for 'error/error-500' the router passes over it and over
          // 'error-404' and reaches the entry below.
          loadComponent: () =>
            import('./auth-pages/error-404.component').then((m) => m.Error404Component),
        })),
        {
          path: 'error-500',
          loadComponent: () =>
            import('./auth-pages/error-500.component').then((m) => m.Error500Component),
        },
      ],
    },
    {
      path: 'coming-soon',
      loadComponent: () =>
        import('./auth-pages/coming-soon.component').then((m) => m.ComingSoonComponent),
    },
    {
      path: 'under-maintenance',
      loadComponent: () =>
        import('./auth-pages/under-maintenance.component').then((m) => m.UnderMaintenanceComponent),
    },
  ],
};
