import { html } from 'lit-html';
import { $ } from '../../shared/element';
import { centerParticles, screenShake } from '../../shell/ground/hud/effects';
import { hideFeast, showFeast } from '../../shell/ground/overlays/feast';
import { state } from '../../shell/ground/state/player-state';
import { view } from '../../shell/ground/view';
import {
  getDailyReward,
  getDailyRewardPreview,
  MILESTONE_SUBS,
  MILESTONE_TITLES,
  STREAK_MILESTONES,
} from './daily-reward';

/** From the longest streak down, the first one reached. */
const FLAMES = [
  { days: 30, sign: '💎' },
  { days: 14, sign: '⚡' },
  { days: 0, sign: '🔥' },
] as const;

export function showStreakMilestone(streak: number, reward: number): void {
  view.Haptic?.streakMilestone();
  view.SoundEngine?.fanfare();
  centerParticles('#FCD34D', 60);
  centerParticles('#F59E0B', 40);
  centerParticles('#A78BFA', 30);
  setTimeout(screenShake, 200);
  view.LottieEngine?.streak();

  const flame = FLAMES.find(({ days }) => streak >= days)?.sign;
  showFeast(
    'streak-milestone-overlay',
    html`<div class="feast" data-unasked>
      <span class="trophy">${flame}</span>
      <p class="day">${streak}</p>
      <p class="sum">DAY STREAK!</p>
      <h1>${MILESTONE_TITLES[streak]}</h1>
      <p>${MILESTONE_SUBS[streak]}</p>
      <p class="prize">+$${reward} BONUS!</p>
      <button class="tile gold big" @click=${closeStreakMilestone}>CLAIM REWARD 👑</button>
    </div>`,
    closeStreakMilestone,
  );
}

/** The calendar follows every milestone; the coins are paid already. */
export function closeStreakMilestone(): void {
  hideFeast('streak-milestone-overlay');
  view.Haptic?.light();
  showDailyBonusCalendar(state.dailyStreak, 0);
}

/** An open calendar shows the days that are known by now, and what today pays with them. */
export function redrawDailyBonus(): void {
  const isOpen = $('daily-bonus-overlay')?.classList.contains('show');
  if (isOpen) showDailyBonusCalendar(state.dailyStreak, getDailyReward(state.dailyStreak));
}

/** Seven days of the streak around today. `earned` is what today paid, 0 when that was told before. */
export function showDailyBonusCalendar(streak: number, earned: number): void {
  const days = getDailyRewardPreview(Math.max(1, streak - 3), 7);
  showFeast(
    'daily-bonus-overlay',
    html`<div class="feast" data-unasked>
      <img class="crown" src="img/ui/crown.svg" alt="">
      <h1>📅 DAILY STREAK BONUS</h1>
      <p class="day">DAY ${streak} 🔥</p>
      <p class="sum">${earned > 0 ? `+$${earned} COLLECTED!` : `🔥 Streak: Day ${streak}`}</p>
      <ol class="arcade-row">${days.map(({ day, reward }) => dayCell(day, reward, streak))}</ol>
      <p class="freeze">${freezeLine(state.streakFreezes)}</p>
      <button class="tile gold big" @click=${closeDailyBonus}>LET'S CONQUER! ⚔️</button>
    </div>`,
    closeDailyBonus,
  );
}

function dayCell(day: number, reward: number, today: number) {
  const milestone = STREAK_MILESTONES.includes(day);
  const time = day < today ? 'past' : day === today ? 'today' : 'ahead';
  const mark = milestone ? '🌟' : { past: '✓', today: '👑', ahead: '' }[time];
  return html`<li class="${time} ${milestone ? 'milestone' : ''}">
    <span>D${day}</span><i>${mark}</i><b>$${reward}</b>
  </li>`;
}

function freezeLine(freezes: number): string {
  if (freezes > 0) return `❄️ ${freezes} Streak Freeze${freezes > 1 ? 's' : ''} in reserve`;
  return 'No Streak Freezes — get one in the Shop';
}

export function closeDailyBonus(): void {
  hideFeast('daily-bonus-overlay');
  view.Haptic?.light();
}
