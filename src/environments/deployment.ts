/**
 * Settings of one installation, each given at build time, for example
 * `ng build --define "API_BASE_URL='https://ecole.example'"`.
 * An address left empty has no link on the screen.
 */
declare const API_BASE_URL: string | undefined;
declare const WEB_URL: string | undefined;
declare const PLAY_STORE_URL: string | undefined;
declare const APP_STORE_URL: string | undefined;
declare const APK_URL: string | undefined;
declare const UPDATE_URL: string | undefined;
declare const PAYMENT_TEST_CODE: string | undefined;
declare const PUSH_NOTIFICATIONS: boolean | undefined;
declare const DOCUMENTATION_URL: string | undefined;
declare const CHANGELOG_URL: string | undefined;

export const deployment = {
  /** Scheme and host of the school's server without a last "/"; empty for the host that serves the application. */
  apiBaseUrl: typeof API_BASE_URL === 'string' ? API_BASE_URL : '',
  /** Scheme and host of the application in a browser; messages from the phone application lead there. */
  webUrl: typeof WEB_URL === 'string' ? WEB_URL : '',
  mobileAppLinks: {
    playStore: typeof PLAY_STORE_URL === 'string' ? PLAY_STORE_URL : '',
    appStore: typeof APP_STORE_URL === 'string' ? APP_STORE_URL : '',
    directApk: typeof APK_URL === 'string' ? APK_URL : '',
  },
  /** Where an update is fetched when the server names no address. */
  updateUrl: typeof UPDATE_URL === 'string' ? UPDATE_URL : '',
  /** The six digits that the server's test mode takes for the code of an online payment. */
  paymentTestCode: typeof PAYMENT_TEST_CODE === 'string' ? PAYMENT_TEST_CODE : '246810',
  /**
   * Whether the phone application is set up for push notifications. Without its Firebase file an
   * Android phone ends the application when it registers.
   */
  pushNotifications: typeof PUSH_NOTIFICATIONS === 'boolean' && PUSH_NOTIFICATIONS,
  /** Pages about the platform that its administrator opens from the menu. */
  documentationUrl: typeof DOCUMENTATION_URL === 'string' ? DOCUMENTATION_URL : '',
  changelogUrl: typeof CHANGELOG_URL === 'string' ? CHANGELOG_URL : '',
};
