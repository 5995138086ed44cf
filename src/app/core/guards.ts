import { inject } from '@angular/core';
import { ActivatedRouteSnapshot, CanActivateChildFn, Router, UrlTree } from '@angular/router';
import { isMadeFor } from './access';
import { AuthService } from './auth.service';
import { landingRouteForRole } from './roles';
import { routes } from './route-names';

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
  const path = state.url.split('?')[0].split('#')[0];
  if (isMadeFor(role, path)) return true;
  return inject(Router).parseUrl(landingRouteForRole(role));
};
