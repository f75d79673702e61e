import { makeAdManager } from './ad-manager';
import { ADMOB } from './build-settings';
import { makeErrorReporter, makeGlobalHandlers } from './error-reporter';
import { makeGoogleSignIn } from './google-sign-in';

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
