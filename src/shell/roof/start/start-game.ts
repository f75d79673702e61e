/*
 * Sets the order in which the game comes to life. The error handler and the referral code come at
 * once, the rest when the document is parsed.
 */
import { onBackButton, onOpenedByLink } from '../../../platform/app-lifecycle';
import { _initMuteBtn } from '../../ground/hud/hud';
import { noticeCrash } from '../account/notice-crash';
import { followOtherDevices } from '../account/other-devices';
import { followOtherTabs } from '../account/other-tabs';
import { handleBackButton } from '../navigation/back-button';
import { bootStart } from './boot';
import { bindControls } from './controls';
import { _handleDeepLink, keepReferralCode } from './deep-links';
import { installErrorHandler } from './error-handler';

/** The last thing the main script does: everything else begins when the page is ready. */
export function startGame(): void {
  // First, so that a fault in any later step already finds the handler in place.
  installErrorHandler();
  keepReferralCode();
  // Must be registered before the event fires, or onPageReady never runs.
  document.addEventListener('DOMContentLoaded', onPageReady, { once: true });
}

function onPageReady(): void {
  bootStart();
  noticeCrash();
  followOtherTabs();
  followOtherDevices();
  _initMuteBtn();
  bindControls();
  // Handles the address that the page was opened with; the next line covers links that arrive
  // through the platform.
  _handleDeepLink(location.href);
  onOpenedByLink(_handleDeepLink);
  onBackButton(handleBackButton);
}
