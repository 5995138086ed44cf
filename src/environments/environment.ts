/** Build constants. `deployment.ts` beside this file holds what differs between installations. */
import { version } from '../../package.json';
import { deployment } from './deployment';

export const environment = {
  production: true,
  apiBaseUrl: deployment.apiBaseUrl,
  apiPrefix: '/api',
  highDebtConfirmationThresholdCents: 500000,
  appVersion: version,
} as const;

/** Where every call to the school's server begins. */
export const apiUrl = environment.apiBaseUrl + environment.apiPrefix;
