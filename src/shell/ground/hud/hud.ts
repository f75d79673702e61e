import { $ } from '../../../shared/element';
import { getFaction } from '../standing/factions';
import { PROJECT_ANSWERS, projectName } from '../standing/projects';
import { getRank } from '../standing/ranks';
import { state } from '../state/player-state';
import { run } from '../state/run-variables';
import { view } from '../view';
import { coinHtml, formatCoins } from './coin-text';
import { showToastNow } from './toasts';

/** How hot a run of right answers is; the first row reached counts. */
const STREAK_HEAT = [
  { from: 20, ring: 'streak-legend', combo: '4×' },
  { from: 10, ring: 'streak-hot', combo: '3×' },
  { from: 5, ring: 'streak-warm', combo: '2×' },
] as const;

const heatOf = (streak: number) => STREAK_HEAT.find(heat => streak >= heat.from);

/** Writes every readout of coins, streak, rank, project and hints anew. */
export function updateHUD(): void {
  applyZenTheme();
  const streak = run.gameStreak;
  const rank = getRank();
  const faction = getFaction();
  const rankText = `${rank.icon} ${rank.name}`;
  const combo = heatOf(streak)?.combo;
  const hints = state.hintScrolls || 0;

  writeCoins('game-gold', 16);
  write('game-streak', `🔥 ${streak}`);
  _updateStreakVisual(streak);
  write('game-mult', combo ? `${combo} COMBO!` : '');
  $('game-mult')?.toggleAttribute('hidden', !combo);

  writeCoins('wm-gold', 18);
  write('wm-streak', `${streak} 🔥`);
  write('wm-greeting', `WELCOME, ${(state.name || 'Ruler').toUpperCase()}`);
  write('wm-rank', faction ? `${rankText} · ${faction.emoji} ${faction.name}` : rankText);

  writeCoins('shop-gold');
  write('tb-coins', formatCoins(state.money));
  write('tb-streak', String(streak));
  write('tb-rank', rankText);

  const project = projectName(state.projectIndex).toUpperCase();
  write('project-label', `BUILDING: ${project}  ${state.projectCount}/${PROJECT_ANSWERS}`);
  const fill = $('project-fill');
  if (fill) fill.style.width = `${(state.projectCount / PROJECT_ANSWERS) * 100}%`;

  if (!run.drillActive) write('hint-btn', `📜 ${hints}`);
  $('hint-btn')?.classList.toggle('empty', hints === 0);
  write('blitz-hi-btn', `Best: ${state.blitzHighScore || 0}`);
}

/** A screen may lack a readout, as while the page is still being put together. */
/** What stands there already is left alone: each change costs a struggling phone a new layout. */
function write(id: string, text: string): void {
  const element = $(id);
  if (element && element.textContent !== text) element.textContent = text;
}

/** The coin picture stays, and its amount changes; an award may have put bare text in their place. */
function writeCoins(id: string, sizePx?: number): void {
  const element = $(id);
  const amount = element?.querySelector('.coin-amt');
  if (amount) amount.textContent = formatCoins(state.money);
  else if (element) element.innerHTML = coinHtml(state.money, sizePx);
}

/** The ring around the streak on the game screen. */
export function _updateStreakVisual(streak: number): void {
  const ring = heatOf(streak)?.ring;
  const classes = $('game-streak')?.classList;
  for (const heat of STREAK_HEAT) classes?.toggle(heat.ring, heat.ring === ring);
}

/** Adults get the same game in calmer light. */
export function applyZenTheme(): void {
  document.body.classList.toggle('zen-mode', state.adultMode === true);
}

export function toggleSound(): void {
  const muted = view.SoundEngine?.toggleMute() === true;
  showMuted(muted);
  view.MegaVoice?.followMute?.();
  if (muted) silenceSpeech();
  if (muted) showToastNow('answer', '🔇 SOUND OFF', '🔇');
  else showToastNow('answer', '🔊 SOUND ON', '🔊');
}

function silenceSpeech(): void {
  view.Voice?._stopAll();
  globalThis.speechSynthesis?.cancel();
}

export function _initMuteBtn(): void {
  if (view.SoundEngine?.isMuted()) showMuted(true);
}

function showMuted(muted: boolean): void {
  const button = $('mute-btn');
  if (button) button.textContent = muted ? '🔇' : '🔊';
}
