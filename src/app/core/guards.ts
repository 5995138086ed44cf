import { inject } from '@angular/core';
import { CanActivateChildFn, Router, UrlTree } from '@angular/router';
import { isForRole, isOnAllowList } from './access';
import { AuthService } from './auth.service';
import { landingRouteForRole } from './roles';
import { routes } from './route-names';
import { WayBackService } from './way-back.service';

/** Holds every page of the signed-in frame to a session and to the roles that may open it. */
export const roleGuard: CanActivateChildFn = (_entry, { url }): true | UrlTree => {
  const auth = inject(AuthService);
  const router = inject(Router);
  const wayBack = inject(WayBackService);
  if (!auth.isAuthenticated()) {
    wayBack.keep(url);
    return router.parseUrl(routes.login);
  }
  const role = auth.userRole();
  const home = landingRouteForRole(role);
  // The page that this window showed would now show, and change, the same thing in another school.
  const isOthers = !router.navigated && wayBack.isSwitchedElsewhere() && url !== home;
  if (isForRole(role, url) && !isOthers) return true;
  // Without a role there is no landing page that would open; a refresh under way may still bring one.
  return router.parseUrl(role ? home : routes.login);
};

/** Holds pupils and teachers to the addresses that are theirs. */
export const roleUrlAllowListGuard: CanActivateChildFn = (_entry, { url }): true | UrlTree => {
  const role = inject(AuthService).userRole();
  return isOnAllowList(role, url) || inject(Router).parseUrl(landingRouteForRole(role));
};
