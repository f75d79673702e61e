import { ADMOB } from '../platform/build-settings';
import { makeAdManager } from './ads/ad-manager';
import { makeGoogleSignIn } from './identity/google-sign-in';
import { makeErrorReporter, makeGlobalHandlers } from './reports/error-reporter';

const CFG = { admob: ADMOB };

const logError = makeErrorReporter();
const ads = makeAdManager(CFG.admob, logError);
const signIn = makeGoogleSignIn(logError, ads.hideBanner);

/** The main view's services towards the phone and the error log. None of them throws. */
export const API = {
  logError,
  installGlobalErrorHandlers: makeGlobalHandlers(logError),
  initGoogleSignIn: signIn.initGoogleSignIn,
  promptGoogleSignIn: signIn.promptGoogleSignIn,
  initAdMob: ads.initAdMob,
  showBanner: ads.showBanner,
  hideBanner: ads.hideBanner,
  showRewardedAd: ads.showRewardedAd,
};
