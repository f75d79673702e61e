// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { PlayerState } from '../../shell/ground/state/player-state';
import { view } from '../../shell/ground/view';
import { makeAdManager } from './ad-manager';

/**
 * No testDevices are given here, so the manager falls back to an empty list, which is what the
 * initialize check further down expects.
 */
const SETTINGS = { bannerId: 'banner', rewardId: 'reward', isTesting: false };
const log = vi.fn();
let ads: ReturnType<typeof makeAdManager>;
let isSafeMode: boolean;
/**
 * Holds the listener that the manager registered last. It is set only once initialize has
 * resolved, so a test must run past the start delay before calling it.
 */
let tellSize: (size: object) => void;
/**
 * Each call answers at once by default. The reward of 70 differs from the consolation of 50, so a
 * test can tell a real payment from the fallback.
 */
const network = {
  initialize: vi.fn(async () => {}),
  showBanner: vi.fn(async () => {}),
  hideBanner: vi.fn(async () => {}),
  prepareRewardVideoAd: vi.fn(async () => {}),
  showRewardVideoAd: vi.fn(async (): Promise<{ amount?: number }> => ({ amount: 70 })),
  addListener: (_: string, listener: (size: object) => void) => {
    tellSize = listener;
  },
};
/**
 * The class and the height variable are read as a pair because the page needs both to agree: a
 * hidden banner means no class and 0px.
 */
const strip = () => [
  document.body.classList.contains('has-banner'),
  document.body.style.getPropertyValue('--banner-h'),
];

beforeEach(() => {
  // Promises are not faked, so the async timer calls below run the manager's delays and the
  // promise steps between them in their real order.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'requestAnimationFrame'] });
  vi.clearAllMocks();
  vi.stubGlobal('Capacitor', { Plugins: { AdMob: network } });
  isSafeMode = false;
  // The race runs on the fake clock, so a call that never answers is rejected as soon as a test
  // advances past its limit.
  view.SafeMode = {
    isSafeMode: () => isSafeMode,
    promiseTimeout: (call: Promise<unknown>, ms: number) =>
      Promise.race([call, new Promise((_, fail) => setTimeout(fail, ms, new Error('too late')))]),
  } as unknown as typeof view.SafeMode;
  view.state = { grade: '4' } as PlayerState;
  // The tests share one document, so a spacer left by one test would otherwise show up in the
  // next.
  document.body.removeAttribute('style');
  document.body.className = '';
  // The flags for a visible or pending banner live inside the manager, and making it also closes
  // the ready gate, so each test needs a new one.
  ads = makeAdManager(SETTINGS, log);
});
afterEach(() => vi.unstubAllGlobals());

test('the first banner comes late, later ones with the screens, one load for each hiding', async () => {
  ads.initAdMob();
  // This early request is dropped, because the ready gate opens only 8000 ms after the start. The
  // banner comes from the manager's own timer at 6000 + 5000 = 11,000 ms, between the two checks.
  ads.showBanner();
  await vi.advanceTimersByTimeAsync(10_900);
  expect(network.showBanner).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(200);
  expect(network.showBanner).toHaveBeenCalledTimes(1);
  expect(strip()).toEqual([true, '60px']);
  // The clock now stands at 14,100 ms, just past the gate at 6000 + 8000 = 14,000, so requests
  // from the screens count from here on.
  await vi.advanceTimersByTimeAsync(3000);
  ads.showBanner();
  ads.showBanner();
  ads.hideBanner();
  await vi.advanceTimersByTimeAsync(10);
  expect(strip()).toEqual([false, '0px']);
  ads.showBanner();
  await vi.advanceTimersByTimeAsync(20);
  // One load came from the timer and one from the request after the hiding. The two requests in
  // between found the banner visible and loaded nothing.
  expect(network.showBanner).toHaveBeenCalledTimes(2);

  // A gap of 4 is added after the height is capped at 140: 50 gives 54, 200 gives 144, and 0 takes
  // the strip away.
  for (const [height, result] of [
    [50, [true, '54px']],
    [200, [true, '144px']],
    [0, [false, '0px']],
  ] as const) {
    tellSize({ height });
    expect(strip()).toEqual(result);
  }
});

// A grade that is no number, such as K or an empty one, counts as a child. Grade 8 is the first
// that does not, and adultMode outweighs even grade 2.
test.each([
  [{ grade: 'K' }, true],
  [{ grade: '7' }, true],
  [{ grade: '' }, true],
  [{ grade: '8' }, false],
  [{ grade: 'Adult' }, false],
  [{ grade: '2', adultMode: true }, false],
])('%j counts as a child: %s', async (player, isChild) => {
  view.state = player as PlayerState;
  ads.initAdMob();
  await vi.advanceTimersByTimeAsync(6000);
  expect(network.initialize).toHaveBeenCalledWith({
    testingDevices: [],
    initializeForTesting: false,
    tagForChildDirectedTreatment: isChild,
    maxAdContentRating: isChild ? 'General' : 'Teen',
  });
});

test.each([
  ['a watched video', () => {}, 70],
  ['a video without an amount', () => network.showRewardVideoAd.mockResolvedValueOnce({}), 50],
  ['a failed video', () => network.showRewardVideoAd.mockRejectedValueOnce(new Error('x')), 50],
  [
    'a video that never comes',
    () => network.prepareRewardVideoAd.mockReturnValueOnce(new Promise(() => {})),
    50,
  ],
  [
    'safe mode',
    () => {
      isSafeMode = true;
    },
    50,
  ],
  ['a browser', () => vi.stubGlobal('Capacitor', undefined), 50],
])('%s pays exactly once', async (_, arrange, amount) => {
  arrange();
  const paid = vi.fn();
  ads.showRewardedAd(paid);
  // Long enough for both limits in a row, 8000 ms to prepare and 45,000 ms to show, so a second
  // payment would be noticed too.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(paid).toHaveBeenCalledExactlyOnceWith(amount);
});

test("the phone's plugin answers a show after each hiding, and a video once it is closed", async () => {
  let isLoaded = false;
  let close = () => {};
  let earn = (_: { amount: number }) => {};
  const removeListener = vi.fn();
  const plugin = {
    ...network,
    // It keeps a hidden banner, and has no answer for whoever asks for it again.
    showBanner: () =>
      isLoaded ? new Promise(() => {}) : Promise.resolve().then(() => (isLoaded = true)),
    hideBanner: async () => {},
    // Only this call lets a later showBanner answer again, so each hiding has to reach it.
    removeBanner: async () => {
      isLoaded = false;
    },
    showRewardVideoAd: () => new Promise(resolve => (earn = resolve)),
    addListener: (event: string, listener: () => void) => {
      if (event === 'onRewardedVideoAdDismissed') close = listener;
      return { remove: removeListener };
    },
  };
  vi.stubGlobal('Capacitor', { Plugins: { AdMob: plugin } });
  ads.initAdMob();
  await vi.advanceTimersByTimeAsync(15_000);
  // Each visit waits longer than the 9000 ms limit for showing, so a show without an answer would
  // have been logged by the check after the loop.
  for (let visit = 0; visit < 3; visit++) {
    ads.hideBanner();
    await vi.advanceTimersByTimeAsync(10);
    ads.showBanner();
    await vi.advanceTimersByTimeAsync(20_000);
  }
  expect(log).not.toHaveBeenCalled();

  const paid = vi.fn();
  ads.showRewardedAd(paid);
  await vi.advanceTimersByTimeAsync(5000);
  // Closed before anything was earned: the show promise of the plugin is still open, yet the
  // player gets the consolation.
  close();
  await vi.advanceTimersByTimeAsync(1);
  expect(paid).toHaveBeenLastCalledWith(50);

  ads.showRewardedAd(paid);
  await vi.advanceTimersByTimeAsync(30_000);
  earn({ amount: 70 });
  await vi.advanceTimersByTimeAsync(1);
  // Earning alone pays nothing yet. The count stays at one until the video is closed, and then the
  // earned 70 is paid.
  expect(paid).toHaveBeenCalledTimes(1);
  close();
  await vi.advanceTimersByTimeAsync(1);
  expect(paid).toHaveBeenLastCalledWith(70);
  // Two videos, two removals: listeners must not pile up from one video to the next.
  expect(removeListener).toHaveBeenCalledTimes(2);
});
