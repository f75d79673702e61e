import { showToastNow } from '../../shell/ground/hud/toasts';
import { view } from '../../shell/ground/view';

/** Calls back once the video has ended; at once where there is none. */
export function playRewardedVideo(onEnd: (amount: number) => void): void {
  const endNotice = showToastNow('answer', 'LOADING AD…', '📺');
  view.API?.showRewardedAd(amount => {
    endNotice();
    onEnd(amount);
  });
}
