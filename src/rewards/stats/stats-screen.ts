/*
 * Draws the statistics screen into one element and answers its buttons. Each drawing builds all
 * sections from the shared player state, so a handler changes that state first, saves it and then
 * draws again. The answer to a friend's code is the exception: it is not kept in the state but
 * handed to a single drawing. Joining a faction and claiming a code also check the achievements
 * before they draw, so that the screen shows what was just unlocked.
 */
import { html, render } from 'lit-html';
import { unsafeHTML } from 'lit-html/directives/unsafe-html.js';
import { counted } from '../../shared/counted';
import { $ } from '../../shared/element';
import { readStored } from '../../shared/stored';
import { catchSecondTap } from '../../shared/tap-shield';
import { coinText } from '../../shell/ground/hud/coin-text';
import { centerParticles } from '../../shell/ground/hud/effects';
import { updateHUD } from '../../shell/ground/hud/hud';
import { showDispatch } from '../../shell/ground/hud/toasts';
import {
  chooseFaction,
  FACTIONS,
  type Faction,
  factionById,
  getFaction,
  SWITCH_PRICE,
} from '../../shell/ground/standing/factions';
import { getRank } from '../../shell/ground/standing/ranks';
import { state, tableMastery } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import { saveState } from '../../shell/ground/state/save';
import { view } from '../../shell/ground/view';
import { ACHIEVEMENTS, type Achievement } from '../achievements/achievement-table';
import { checkAchievements } from '../achievements/achievements';
import { _achProgress } from '../achievements/progress-text';
import { type ClaimReply, claimCode, FRIEND_COINS } from './claim-code';
import { inviteCode } from './friend-codes';
import { masterySection, tableProgress } from './mastery-grid';
import { nextRank } from './next-rank';
import { SHARE_COINS, shareStats } from './share-empire';

export const renderStats = (): void => draw();

/** `reply` answers a friend's code; the next drawing forgets it. */
function draw(reply?: ClaimReply): void {
  // Stands before the check for the content element, so the version is written even where that
  // element is missing.
  const version = $('app-ver-disp');
  // A stored version wins. An empty one counts as none, and then the view's own version is shown,
  // or nothing.
  if (version) version.textContent = readStored('zq_live_js_ver') || (view.WEB_VERSION ?? '');
  const content = $('stats-content');
  if (!content) return;
  const faction = getFaction();
  // lit-html keeps the elements of the last drawing and changes only the values that differ. What
  // the player has typed into the code field therefore outlives a new drawing.
  render(
    html`${heroCard()}${masterySection(tableMastery)}${records()}
      ${faction ? ownFaction(faction) : factionChoice()}${friendBox(reply)}${achievements()}
      <button class="tile gold share" @click=${shareStats}>
        📤 SHARE MY EMPIRE&ensp;+${coinText(SHARE_COINS)}
      </button>`,
    content,
  );
}

/**
 * The hint is a string of markup, and without `unsafeHTML` its tags would appear as text. It is
 * put together from a rank's name and numbers; text from a player must not be added to it, as
 * nothing there escapes it.
 */
function heroCard() {
  const rank = getRank();
  return html`<section class="hero-card">
    <b class="count">${state.totalCorrect}</b><span>TOTAL CORRECT ANSWERS</span>
    <strong style="--c:${rank.color}">${rank.icon} ${rank.name}</strong>
    ${unsafeHTML(_nextRankHint(state.totalCorrect))}
  </section>`;
}

/** Markup; empty at the top of the ladder. */
export function _nextRankHint(correct: number): string {
  // With 300 right answers and Builder starting at 350, the hint reads "50 more to Builder" and
  // the bar stands at 75 per cent.
  const next = nextRank(correct);
  if (!next) return '';
  return `<small>${next.need} more to ${next.name}</small>
      <span class="bar"><i style="width:${next.percent}%"></i></span>`;
}

function records() {
  // A value may be a text, a number or a template, as lit-html draws all three. That is how the
  // last row can hold a button.
  const rows = [
    ['Gold Collected', `$${state.money}`],
    ['Daily Streak', `${counted(state.dailyStreak, 'day')} 🔥`],
    ['Streak Freezes', `${state.streakFreezes} ❄️`],
    ['Best Run Streak', `${state.bestStreak} ⚔️`],
    ['Facts Mastered', `${tableProgress(tableMastery).count}/144 ⭐`],
    ['Weekly XP', `${state.weeklyXP} ⚡`],
    ['Speed Blitz Best', `${state.blitzHighScore} ⚡`],
    ['Marathon Best', `${state.marathonBest} 🏃`],
    ['Projects Built', state.projectIndex],
    ['Grade', `Grade ${state.grade}`],
    ['Difficulty Mode', difficultySwitch()],
  ];
  return html`<section class="records">
    <h2>EMPIRE RECORDS</h2>
    <dl>${rows.map(([label, value]) => html`<div><dt>${label}</dt><dd>${value}</dd></div>`)}</dl>
  </section>`;
}

const difficultySwitch = () => html`
  <button class="tile" data-steps @click=${toggleHardMode}>${
    state.hardMode ? '🔥 HARD MODE ON' : '🌱 AUTO (ADAPTIVE)'
  }</button>`;

/** Hard mode asks every topic at its hardest, whatever the player's results say. */
export function toggleHardMode(): void {
  // Turned first, because the message, the save and the new label of the button below all read the
  // new value.
  state.hardMode = !state.hardMode;
  view.Haptic?.confirm();
  if (state.hardMode) showDispatch('🔥 HARD MODE ON — Max difficulty!', '🔥');
  else showDispatch('🌱 ADAPTIVE MODE — AI-tuned difficulty', '🌱');
  saveState();
  renderStats();
}

/**
 * The player's own faction is found by identity, so `own` has to be the very object in `FACTIONS`;
 * with an equal copy no button would be marked. A tap on the marked one is harmless: `joinFaction`
 * only says that she is already in it.
 */
const ownFaction = (own: Faction) => html`
  <section class="faction">
    <h2 style="--c:${own.color}">${own.emoji} ${own.name.toUpperCase()} — YOUR FACTION</h2>
    <small>${own.desc} · Switch for $${SWITCH_PRICE}</small>
    <div class="four">${FACTIONS.map(
      faction => html`<button class="faction-btn ${faction === own ? 'active' : ''}"
        style="--c:${faction.color}" aria-pressed=${faction === own}
        @click=${() => joinFaction(faction.id)}><span>${faction.emoji}</span>${faction.name}</button>`,
    )}</div>
  </section>`;

/**
 * Stands in for `ownFaction` while the player has none. It names no price, since a first faction
 * is free even with 0 coins.
 */
const factionChoice = () => html`
  <section class="faction">
    <h2>⚔️ CHOOSE YOUR FACTION</h2>
    <small>Join a faction to compete in the weekly war!</small>
    <div class="two">${FACTIONS.map(
      faction => html`<button class="faction-btn" style="--c:${faction.color}"
        @click=${() => joinFaction(faction.id)}><span>${faction.emoji}</span><b>${faction.name}</b>
        <small>${faction.desc}</small></button>`,
    )}</div>
  </section>`;

export function joinFaction(id: string): void {
  const faction = factionById(id);
  if (!faction) return;
  const { emoji, name, color } = faction;
  // Takes the price from the state itself: a player of another faction with 500 coins joins and
  // has 0 left, while with 499 the answer is "poor" and she keeps them.
  const outcome = chooseFaction(state, id);
  if (outcome === 'same') showDispatch(`Already in ${name}!`, emoji);
  if (outcome === 'poor') {
    showDispatch(`Switching factions costs ${SWITCH_PRICE} A+ Coins!`, '❌');
  }
  // After "same" or "poor" no coins have moved, so there is nothing to save or draw.
  if (outcome !== 'joined') return;
  // The other factions move together, and one of them under the finger: it would cost coins.
  catchSecondTap();
  saveState();
  centerParticles(color, 30);
  view.SoundEngine?.fanfare();
  showDispatch(`${emoji} JOINED ${name.toUpperCase()}!`, emoji);
  // Comes before the drawing and the HUD, so that both show what this check may unlock.
  checkAchievements(run.gameStreak);
  renderStats();
  updateHUD();
}

/**
 * The field takes 6 signs because `inviteCode` cuts a code to that length. Without a cloud key
 * that function answers an empty text, and the fixed word is shown. The paragraph for the reply
 * stays in the page even when empty, so that a screen reader notices when its text changes.
 */
const friendBox = (reply?: ClaimReply) => html`
  <section class="refer">
    <h2>REFER A FRIEND&ensp;+${coinText(FRIEND_COINS)} EACH</h2>
    <small>YOUR INVITE CODE</small>
    <b class="code">${inviteCode(view.DB?.getKey()) || 'EMPIRE'}</b>
    <form class="join" @submit=${claimTypedCode}>
      <input class="field" id="ref-code-input" maxlength="6" placeholder="Enter friend's code…"
        aria-label="Friend's code" autocomplete="off" autocapitalize="characters"
        spellcheck="false" enterkeyhint="go">
      <button class="tile">CLAIM</button>
    </form>
    <p id="ref-msg" role="status" class=${reply?.tone ?? ''}>${reply?.text}</p>
  </section>`;

function claimTypedCode(event: Event): void {
  // Otherwise the browser would send the form and load the page anew. Being a form, it brings both
  // the button and the Enter key here.
  event.preventDefault();
  claimReferral();
}

export function claimReferral(): void {
  const field = $<HTMLInputElement>('ref-code-input');
  if (!field) return;
  const reply = claimCode(field.value);
  // Only an accepted code has changes to save and a reward to show. The field is emptied by hand,
  // since a new drawing leaves its text alone; a refused code stays there to be corrected.
  if (reply.tone === 'good') {
    field.value = '';
    saveState();
    centerParticles(undefined, 35);
    view.SoundEngine?.fanfare();
    checkAchievements(run.gameStreak);
    updateHUD();
    showDispatch(`👑 REFERRAL CODE ACCEPTED! +${coinText(FRIEND_COINS)}!`, '👑');
  }
  // Runs for refused codes too, and last: a later `renderStats` would wipe the reply from the
  // screen.
  draw(reply);
}

const achievements = () => html`
  <section class="achievements">
    <h2>ACHIEVEMENTS (${state.unlockedAchievements.length}/${ACHIEVEMENTS.length})</h2>
    <ul>${ACHIEVEMENTS.map(achievementRow)}</ul>
  </section>`;

/**
 * A finished row shows its reward, an open one its progress, or dots where there is no progress
 * text.
 */
function achievementRow(achievement: Achievement) {
  const done = state.unlockedAchievements.includes(achievement.id);
  return html`<li class=${done ? 'done' : ''}>
    <span>${achievement.icon} ${achievement.name}</span>
    <span>${done ? `✓ +${coinText(achievement.reward)}` : _achProgress(achievement) || '…'}</span>
  </li>`;
}
