import { inject } from '@angular/core';
import { ActivatedRouteSnapshot, CanActivateChildFn, Router, UrlTree } from '@angular/router';
import { STUDENT_URL_ALLOW_LIST, TEACHER_URL_ALLOW_LIST } from './access';
import { AuthService } from './auth.service';
import { landingRouteForRole, UserRole } from './roles';
import { routes } from './route-names';

const ALLOW_LISTS: Partial<Record<UserRole, readonly RegExp[]>> = {
  student: STUDENT_URL_ALLOW_LIST,
  teacher: TEACHER_URL_ALLOW_LIST,
};

/** Holds a page to a session and to the page's own role list, never to a list of its section. */
export const roleGuard: CanActivateChildFn = (entry: ActivatedRouteSnapshot): true | UrlTree => {
  const auth = inject(AuthService);
  const router = inject(Router);
  if (!auth.isAuthenticated()) return router.parseUrl(routes.login);
  const roles: readonly string[] = entry.routeConfig?.data?.['roles'] ?? [];
  const role = auth.userRole();
  if (!roles.length || (role && roles.includes(role))) return true;
  // Without a role there is no landing page that would open; a refresh under way may still bring one.
  return router.parseUrl(role ? landingRouteForRole(role) : routes.login);
};

/** Holds pupils and teachers to the addresses made for them. */
export const roleUrlAllowListGuard: CanActivateChildFn = (_entry, state): true | UrlTree => {
  const role = inject(AuthService).userRole();
  const allowed = role && ALLOW_LISTS[role];
  const path = state.url.split('?')[0].split('#')[0];
  if (!allowed || allowed.some((pattern) => pattern.test(path))) return true;
  return inject(Router).parseUrl(landingRouteForRole(role));
};
