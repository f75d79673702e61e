import { formatCoins } from '../../shell/ground/hud/coin-text';
import { updateHUD } from '../../shell/ground/hud/hud';
import { showLastingNews } from '../../shell/ground/hud/toasts';
import { takeTurn } from '../../shell/ground/overlays/turns';
import { state } from '../../shell/ground/state/player-state';
import { saveOwnChange } from '../../shell/ground/state/save';
import { view } from '../../shell/ground/view';
import { getDailyReward, STREAK_MILESTONES } from './daily-reward';
import { COMEBACK_COINS, payDailyVisit, type Visit } from './daily-visit';
import { _showStreakRecoveryOffer, isStreakBroken } from './recovery-offer';
import { showDailyBonusCalendar, showStreakMilestone } from './streak-overlays';

/** Shorter streaks are not worth a challenge. */
const SHORTEST_STREAK_TO_RECOVER = 3;
/** By then the calendar is open, and the message comes when it closes. */
const NOTICE_DELAY_MS = 1200;

/** Counts today's visit, pays for it and celebrates it. Only the first call of a day does anything. */
export function checkDailyLogin(): void {
  const visit = payDailyVisit(state, new Date());
  if (!visit) return;

  // First in line: an offer to win a streak back leads into practice, where nothing may open over the sum.
  takeTurn('dailyBonus', celebrateDay, 600);
  tellStreak(visit);
  view.SoundEngine?.dailyJingle();
  view.Voice?.play('welcome');
  takeTurn('greeting', () => view.Mentor?.show('welcome'), 2000);
  view.Notify?.scheduleStreakSaver(state.dailyStreak);
  saveOwnChange();
  updateHUD();
}

/** Another device may have told of more days by now. */
function celebrateDay(): void {
  const streak = state.dailyStreak;
  const celebrate = STREAK_MILESTONES.includes(streak)
    ? showStreakMilestone
    : showDailyBonusCalendar;
  celebrate(streak, getDailyReward(streak));
}

function tellStreak({ streak, lostStreak }: Visit): void {
  if (streak === 'frozen') {
    const saved = () => `❄️ STREAK FREEZE USED! Streak saved at day ${state.dailyStreak}!`;
    takeTurn('notice', () => showLastingNews(saved(), '❄️'), NOTICE_DELAY_MS);
  } else if (streak === 'broken' && lostStreak >= SHORTEST_STREAK_TO_RECOVER) {
    takeTurn('streakRecovery', () => isStreakBroken() && _showStreakRecoveryOffer(lostStreak), 800);
  } else if (streak === 'broken') {
    const coins = formatCoins(COMEBACK_COINS);
    const welcome = () => showLastingNews(`👑 WELCOME BACK! +${coins} A+ COINS!`, '👑');
    takeTurn('notice', () => isStreakBroken() && welcome(), NOTICE_DELAY_MS);
  }
}
