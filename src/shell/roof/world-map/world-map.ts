import { html, render } from 'lit-html';
import { updateClassButtons } from '../../../online/classroom/class-buttons';
import { renderPhaseStrip } from '../../../practice/curriculum/phase-strip';
import { WORLDS, type World } from '../../../practice/curriculum/worlds';
import { _pickBoss } from '../../../practice/modes/boss-roster';
import { leaveDrill } from '../../../practice/modes/leave-drill';
import { renderModeTabs } from '../../../practice/play/mode-tabs';
import { nextProblem } from '../../../practice/play/next-problem';
import { renderDailyGoal } from '../../../rewards/daily-goal/daily-goal';
import { checkDailyLogin } from '../../../rewards/daily-login/daily-login';
import { renderMathTip } from '../../../rewards/daily-puzzle/daily-puzzle';
import { _showGameThemeBar, renderDailyThemeBadge } from '../../../rewards/daily-theme/daily-theme';
import { dayText } from '../../../shared/day-text';
import { $ } from '../../../shared/element';
import { readStored, writeStored } from '../../../shared/stored';
import { renderAvatar } from '../../ground/hud/avatar';
import { centerParticles } from '../../ground/hud/effects';
import { updateHUD } from '../../ground/hud/hud';
import { showDispatch } from '../../ground/hud/toasts';
import { showScreen } from '../../ground/screens/show-screen';
import { state } from '../../ground/state/player-state';
import { saveState } from '../../ground/state/save';
import { view } from '../../ground/view';

/** Right answers in a world that fill its bar. */
const FULL_BAR = 50;

/** Worlds that are never too easy for an adult. */
const ADULT_WORLDS = ['citadel', 'cosmos'];

/** The worlds where a beginner starts; entering them is no discovery. */
const HOME_WORLDS = ['village', 'plains'];

export function renderWorldMap(): void {
  updateHUD();
  renderPhaseStrip();
  renderAvatar();
  updateClassButtons();
  renderDailyThemeBadge();
  labelDailyQuests(dayText(new Date()));
  const grid = $('worlds-grid');
  if (!grid) return;
  render(WORLDS.map(worldCard), grid);
  renderDailyGoal();
  renderMathTip();
}

/** The daily challenge and the boss can be played once a day. */
function labelDailyQuests(today: string): void {
  const boss = _pickBoss();
  labelQuest('decree-btn', state.lastDecreeDate === today, {
    open: '⚡ DAILY CHALLENGE',
    done: '⚡ DECREE DONE TODAY ✓',
  });
  labelQuest('boss-btn', state.lastBossDate === today, {
    open: `⚡ ROYAL QUEST: ${boss.name} — ${boss.hp} HP`,
    done: '⚡ QUEST COMPLETE TODAY ✓',
  });
}

function labelQuest(id: string, done: boolean, label: { open: string; done: string }): void {
  const button = $<HTMLButtonElement>(id);
  if (!button) return;
  button.textContent = done ? label.done : label.open;
  button.disabled = done;
  button.style.opacity = done ? '0.5' : '1';
}

export const isOpen = (world: World): boolean =>
  state.adultMode ||
  state.totalCorrect >= world.unlockAt ||
  state.gradeWorldUnlock >= world.unlockAt;

function worldCard(world: World) {
  const open = isOpen(world);
  const below = state.adultMode && !ADULT_WORLDS.includes(world.id);
  const percent = Math.min(100, ((state.worldProgress[world.id] ?? 0) / FULL_BAR) * 100);
  return html`<button
    type="button"
    class="world-card ${open ? '' : 'locked'} ${below ? 'below-level' : ''}"
    style="--c:${world.color};--d:${world.dark}"
    ?disabled=${!open}
    @click=${() => enterWorld(world.id)}
  >
    <span class="scene">
      <img src="img/worlds/${world.id}.svg" alt="" decoding="async">
      <span class="orb" aria-hidden="true">${world.emoji}</span>
    </span>
    <span class="world-name">${world.name}${below ? html` <small>· Below Level</small>` : ''}</span>
    <span class="world-desc">${world.desc}</span>
    <span class="bar"><i style="width:${percent}%"></i></span>
    <span class="go">
      ${open ? '▶' : html`🔒 <small>Req. ${world.unlockAt} correct</small>`}
    </span>
  </button>`;
}

/** Opens a world on a problem, the first time after the lesson of its main mode. */
export function enterWorld(worldId: string): void {
  const world = WORLDS.find(row => row.id === worldId);
  if (!world) return;
  leaveDrill();
  const discovered = markVisited(world);
  state.currentWorld = world.id;
  view.SoundEngine?.resume();
  checkDailyLogin();
  if (!startLesson(world)) startPlaying(world);
  // After the screen change, which clears the messages.
  if (discovered) celebrateDiscovery(world);
}

/** Answers whether the player sees a new world for the first time on this device. */
function markVisited(world: World): boolean {
  const key = `zq_visited_${world.id}`;
  if (HOME_WORLDS.includes(world.id) || readStored(key)) return false;
  return writeStored(key, '1');
}

function celebrateDiscovery(world: World): void {
  centerParticles(world.color, 40);
  centerParticles('#FCD34D', 20);
  view.SoundEngine?.fanfare();
  showDispatch(
    `${world.emoji} ${world.name.toUpperCase()} UNLOCKED! NEW WORLD DISCOVERED!`,
    world.emoji,
  );
  setTimeout(() => view.Haptic?.victory(), 100);
  try {
    view.Social?.maybePromptRating('world_unlock');
  } catch {
    // The question can wait for another world.
  }
}

/** Answers false when the lesson was seen before, or when there is none. */
function startLesson(world: World): boolean {
  const mode = world.modes[0]!.id;
  state.tutorialsSeen ??= [];
  if (state.tutorialsSeen.includes(mode) || !view.TutorialEngine?.hasTutorial(mode)) return false;
  // Seen from now on: a lesson that the player breaks off is not forced on them again.
  state.tutorialsSeen.push(mode);
  saveState();
  view.TutorialEngine.show(mode, () => startPlaying(world));
  return true;
}

function startPlaying(world: World): void {
  renderModeTabs(world);
  _showGameThemeBar(state.currentMode);
  nextProblem();
  showScreen('game');
  // A screen change silences every voice, so the greeting comes after it.
  view.Voice?.play('welcome');
}
