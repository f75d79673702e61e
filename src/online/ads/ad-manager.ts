import { type AdNetwork, findAdNetwork } from '../../platform/ad-network';
import { isRecord } from '../../shared/stored';
import { view } from '../../shell/ground/view';
import type { LogError } from '../reports/error-reporter';

/** Ads start late, so that they do not slow down a page that still settles. */
const START_DELAY_MS = 6000;
const GATE_DELAY_MS = 8000;
const FIRST_BANNER_DELAY_MS = 5000;
const SHOW_ATTEMPT_MS = 10_000;

const DEFAULT_BANNER_HEIGHT = 60;
const TALLEST_BANNER = 140;
const BANNER_GAP = 4;
/** What a player gets when the video fails: the offer was made, so it is kept. */
const CONSOLATION = 50;
const YOUNGEST_TEEN_GRADE = 8;

export interface AdSettings {
  bannerId: string;
  rewardId: string;
  isTesting: boolean;
  testDevices?: string[];
}

export function makeAdManager(settings: AdSettings, logError: LogError) {
  const { bannerId, rewardId, isTesting, testDevices = [] } = settings;
  view._admobReady = false;
  let _bannerVisible = false;
  let _bannerShowPending = false;
  let _admobListenersBound = false;

  const report = (type: string) => (error: unknown) =>
    logError(type, error instanceof Error ? error.message : String(error ?? ''));
  const isSafeMode = () => view.SafeMode?.isSafeMode() === true;
  /** The phone's part may never answer. */
  const limited = <T>(call: Promise<T>, ms: number, label: string): Promise<T> =>
    view.SafeMode?.promiseTimeout(call, ms, label) ?? call;

  function initAdMob(): void {
    setTimeout(() => {
      try {
        start();
        setTimeout(() => {
          view._admobReady = true;
        }, GATE_DELAY_MS);
      } catch (error) {
        report('admob_init_throw')(error);
      }
    }, START_DELAY_MS);
  }

  function start(): void {
    if (isSafeMode()) {
      _setBannerSpacer(false);
      logError('admob_skipped_safe_mode', '');
      return;
    }
    const ads = findAdNetwork();
    if (!ads) return;
    const isChild = isChildDirected(view.state);
    const ready = ads.initialize({
      testingDevices: testDevices,
      initializeForTesting: isTesting,
      tagForChildDirectedTreatment: isChild,
      maxAdContentRating: isChild ? 'General' : 'Teen',
    });
    limited(ready, 12_000, 'admob.initialize').then(() => {
      _bindAdMobListeners(ads);
      setTimeout(showUnlessSafe, FIRST_BANNER_DELAY_MS);
    }, report('admob_init_fail'));
  }

  function _bindAdMobListeners(ads: AdNetwork): void {
    if (_admobListenersBound || !ads.addListener) return;
    _admobListenersBound = true;
    const failed = report('admob_listener_bind_fail');
    try {
      Promise.resolve(ads.addListener('bannerAdSizeChanged', takeBannerSize)).catch(failed);
    } catch (error) {
      failed(error);
    }
  }

  function takeBannerSize(size: unknown): void {
    if (!isRecord(size)) return;
    const height = Number.parseInt(String(size.height), 10) || 0;
    if (height <= 0) _setBannerSpacer(false);
    else _setBannerSpacer(true, Math.min(TALLEST_BANNER, height) + BANNER_GAP);
  }

  function showBanner(): void {
    if (view._admobReady) showUnlessSafe();
  }

  function showUnlessSafe(): void {
    try {
      if (isSafeMode()) _setBannerSpacer(false);
      else _rawShowBanner();
    } catch (error) {
      report('admob_show_throw')(error);
    }
  }

  /** Each switch of the screen asks for the banner; it is loaded once until it is hidden. */
  function _rawShowBanner(): void {
    const ads = findAdNetwork();
    if (!ads) return;
    if (_bannerVisible || _bannerShowPending) {
      // Its height is known better by now.
      document.body.classList.add('has-banner');
      return;
    }
    _bannerShowPending = true;
    setTimeout(() => {
      _bannerShowPending = false;
    }, SHOW_ATTEMPT_MS);
    // The page makes room first; the phone's banner floats over it.
    _setBannerSpacer(true);
    requestAnimationFrame(() => {
      loadBanner(ads).then(
        () => {
          _bannerVisible = true;
          _bannerShowPending = false;
        },
        error => {
          _bannerShowPending = false;
          report('admob_show_fail')(error);
        },
      );
    });
  }

  async function loadBanner(ads: AdNetwork): Promise<void> {
    const shown = ads.showBanner({
      adId: bannerId,
      adSize: 'ADAPTIVE_BANNER',
      position: 'TOP_CENTER',
      margin: 42,
      isTesting,
    });
    await limited(shown, 9000, 'admob.showBanner');
  }

  function hideBanner(): void {
    _rawHideBanner().catch(() => {
      // It stays on view, and the next switch to a play screen tries again.
    });
  }

  async function _rawHideBanner(): Promise<void> {
    const ads = findAdNetwork();
    if (!ads) return;
    await ads.hideBanner();
    _bannerVisible = false;
    _setBannerSpacer(false);
  }

  /** Calls back once, whatever happens; the caller then pays its own reward. */
  function showRewardedAd(onRewarded?: (amount: number) => void): void {
    const ads = findAdNetwork();
    if (!ads || isSafeMode()) {
      onRewarded?.(CONSOLATION);
      return;
    }
    const reward = playVideo(ads).catch(error => {
      report('rewarded_ad_fail')(error);
      return CONSOLATION;
    });
    void reward.then(onRewarded);
  }

  async function playVideo(ads: AdNetwork): Promise<number> {
    const prepared = ads.prepareRewardVideoAd({ adId: rewardId, isTesting });
    await limited(prepared, 8000, 'admob.prepareReward');
    const result = await limited(ads.showRewardVideoAd(), 45_000, 'admob.showReward');
    return result?.amount || CONSOLATION;
  }

  return { initAdMob, showBanner, hideBanner, showRewardedAd };
}

function _setBannerSpacer(on: boolean, height = DEFAULT_BANNER_HEIGHT): void {
  document.body.classList.toggle('has-banner', on);
  document.body.style.setProperty('--banner-h', `${on ? height : 0}px`);
}

/** Without a sign of a teenager or an adult, the player counts as a child. */
function isChildDirected(player: { adultMode?: boolean; grade?: string } | undefined): boolean {
  if (!player) return true;
  if (player.adultMode || player.grade === 'Adult') return false;
  return !(Number.parseInt(player.grade ?? '', 10) >= YOUNGEST_TEEN_GRADE);
}
