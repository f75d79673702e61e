import { checkAchievements } from '../../rewards/achievements/achievements';
import { dayText } from '../../shared/day-text';
import { $ } from '../../shared/element';
import { centerParticles, flashScreen } from '../../shell/ground/hud/effects';
import { showDispatch, showGainToast } from '../../shell/ground/hud/toasts';
import { showScreen } from '../../shell/ground/screens/show-screen';
import { state } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import { saveState, withCurrentCoins } from '../../shell/ground/state/save';
import { view } from '../../shell/ground/view';
import { _pickBoss, BOSS_ROSTER, type Boss } from './boss-roster';
import { openGame, showBar, write, writeClock } from './open-game';
import { closeResult, showResult } from './result-card';
import type { RunningMode } from './running-modes';

const SECONDS = 90;

/** Once a day: right answers wear a boss down before the time is up. */
export function startBossBattle(): void {
  if (run.bossActive) showScreen('game');
  if (run.bossActive || run.decreeActive || run.blitzActive) return;
  if (state.lastBossDate === dayText(new Date())) {
    showDispatch('⚡ ROYAL QUEST COMPLETE TODAY! Return tomorrow.', '⚡');
    return;
  }
  openGame();
  const boss = _pickBoss();
  run.bossActive = true;
  run.bossData = {
    boss,
    hp: boss.hp,
    maxHp: boss.hp,
    timerLeft: SECONDS,
    intervalId: setInterval(tick, 1000),
  };
  showBar('boss-bar', true);
  _updateBossBar();
  showDispatch(`⚡ ${boss.name} AWAKENS! Answer correctly to earn their blessing!`, '⚡');
  view.Haptic?.streakMilestone();
}

function tick(): void {
  run.bossData.timerLeft -= 1;
  _updateBossBar();
  // The player may be in the 3D world by now.
  if (run.bossData.timerLeft <= 0) withCurrentCoins(() => endBoss(false));
}

export function _updateBossBar(): void {
  const { boss, hp, maxHp, timerLeft } = run.bossData;
  const left = Math.max(0, hp);
  write('boss-emoji', boss.emoji);
  write('boss-name', boss.name);
  write('boss-hp-val', left);
  writeClock('boss-timer', `${timerLeft}s`, timerLeft <= 15);
  const fill = $('boss-hp-fill');
  if (fill) fill.style.width = `${(left / maxHp) * 100}%`;
}

const damageOf = (elapsedMs: number) => (elapsedMs < 3000 ? 15 : elapsedMs < 6000 ? 10 : 7);

export function _hitBoss(damage: number): void {
  if (!run.bossActive) return;
  run.bossData.hp -= damage;
  _updateBossBar();
  const { hp } = run.bossData;
  if (hp <= 0) endBoss(true);
  else showGainToast(`⚔️ -${damage} HP! Boss at ${hp} HP`, '⚔️');
}

function leave(): void {
  run.bossActive = false;
  clearInterval(run.bossData.intervalId ?? undefined);
  showBar('boss-bar', false);
}

export const bossBattle: RunningMode = {
  isRunning: () => run.bossActive,
  leave,
  onRight(elapsedMs) {
    _hitBoss(damageOf(elapsedMs));
    return false;
  },
};

export function endBoss(victory: boolean): void {
  if (!run.bossActive) return;
  leave();
  const { boss, hp } = run.bossData;

  // A lost battle is over for the day, too.
  state.lastBossDate = dayText(new Date());
  const reward = victory ? boss.reward : Math.round(boss.reward * 0.1);
  state.money += reward;
  if (victory) {
    state.bossKills += 1;
    state.bossMaxDefeated = Math.max(state.bossMaxDefeated, BOSS_ROSTER.indexOf(boss));
  }
  saveState();

  if (victory) celebrateVictory(boss, reward);
  else consoleDefeat(hp, reward);
  checkAchievements(run.gameStreak);
}

function celebrateVictory({ emoji, name }: Boss, reward: number): void {
  showResult('boss', {
    icon: emoji,
    title: `${name.replace(/^\S+ /, '')} QUEST COMPLETE!`,
    score: 'Challenge overcome — well done!',
    reward: `🏆 +$${reward} QUEST REWARD!`,
  });
  centerParticles('#FCD34D', 50);
  centerParticles('#EF4444', 30);
  view.SoundEngine?.fanfare();
  view.Haptic?.victory();
  flashScreen();
}

function consoleDefeat(hp: number, reward: number): void {
  showResult('boss', {
    icon: '💔',
    title: 'QUEST INCOMPLETE...',
    score: `Strength remaining: ${Math.max(0, hp)}`,
    reward: `📜 +$${reward} for your effort`,
  });
  view.SoundEngine?.streakMilestone(1);
  showDispatch('⚡ Quest incomplete. Return tomorrow to try again!', '💫');
}

export const closeBossResult = (): void => closeResult('boss');
