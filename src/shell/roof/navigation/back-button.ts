import { html } from 'lit-html';
import { leaveInterior } from '../../../empire/screen/interiors/interior';
import { exitApp } from '../../../platform/app-lifecycle';
import { closeHelpPanel } from '../../../practice/lessons/help-panel';
import { leaveDrill } from '../../../practice/modes/leave-drill';
import { $ } from '../../../shared/element';
import { closeDialog, openDialog } from '../../ground/overlays/dialog';
import { getActiveScreen, showScreen } from '../../ground/screens/show-screen';
import { run } from '../../ground/state/run-variables';
import { saveState } from '../../ground/state/save';
import { view } from '../../ground/view';
import { hideSettings } from '../settings/settings';
import { closeArcade } from '../world-map/arcade-gate';
import { renderWorldMap } from '../world-map/world-map';

const DEBOUNCE_MS = 300;

let lastBackAt = Number.NEGATIVE_INFINITY;

/** The phone's back button climbs one level: first out of an overlay, then to the parent screen. */
export function handleBackButton(): void {
  if (performance.now() - lastBackAt < DEBOUNCE_MS) return;
  lastBackAt = performance.now();

  const screen = getActiveScreen();
  if (screen === 'tutorial') leaveLesson();
  else if (!OVERLAYS.some(closeIfOpen => closeIfOpen())) (PARENTS[screen] ?? toWorldMap)();
}

const toWorldMap = () => showScreen('worldmap');

function toFreshWorldMap(): void {
  renderWorldMap();
  showScreen('worldmap');
}

function leaveLesson(): void {
  view.TutorialEngine?.abort();
  toFreshWorldMap();
}

/** What the back button does on each screen; from all others it leads to the world map. */
const PARENTS: Record<string, () => void> = {
  game: leaveGameScreen,
  grade: () => showScreen('welcome'),
  quiz: () => showScreen('grade'),
  shop: () => showScreen(run.shopCaller || 'worldmap'),
  wisdom: () => showScreen('game'),
  worldmap: _confirmExit,
  welcome: _confirmExit,
  arcade: closeArcade,
  'arcade-game': () => {
    view.ArcadeGames?.close();
    toWorldMap();
  },
};

/** Each closes its overlay and answers true, or finds it closed. The first open one ends the press. */
const OVERLAYS: readonly (() => boolean)[] = [
  () =>
    isShownInline($('settings-overlay')) &&
    done(() => {
      saveState();
      hideSettings();
    }),
  () => {
    const picker = $('mentor-intro-modal');
    return picker !== null && done(() => picker.remove());
  },
  () => isOpen('help-panel') && done(closeHelpPanel),
  () => isOpen('empire-teaser-overlay') && done(hideTeaser),
  leaveInterior,
  () => isOpen('empire-palette') && done(() => $('empire-palette')?.classList.remove('open')),
  ...['puzzle-overlay', 'decree-result-overlay', 'daily-bonus-overlay'].map(
    id => () => hideCard($(id)),
  ),
];

function done(close: () => void): true {
  close();
  return true;
}

const isOpen = (id: string) => $(id)?.classList.contains('open') === true;

const isShownInline = (element: HTMLElement | null) =>
  element !== null && element.style.display !== '' && element.style.display !== 'none';

function hideTeaser(): void {
  try {
    view.EmpireTeaser?.hide();
  } catch {
    // The next line closes it all the same.
  }
  $('empire-teaser-overlay')?.classList.remove('open');
}

function hideCard(card: HTMLElement | null): boolean {
  if (!card || !(isShownInline(card) || card.classList.contains('show'))) return false;
  if (isShownInline(card)) card.style.display = 'none';
  card.classList.remove('show');
  return true;
}

/** Breaks off whatever runs on the game screen; an unfinished run pays nothing. */
export function leaveGameScreen(): void {
  if (run.decreeActive) stopClock(run.decreeData, 'decree-bar');
  if (run.blitzActive) stopClock(run.blitzData, 'blitz-bar');
  if (run.bossActive) stopClock(run.bossData, 'boss-bar');
  run.decreeActive = run.blitzActive = run.bossActive = false;

  leaveDrill();
  if (run.marathonActive) hideBar('marathon-bar');
  run.marathonActive = false;
  toFreshWorldMap();
}

function stopClock(data: { intervalId?: ReturnType<typeof setTimeout> | null }, bar: string): void {
  clearInterval(data.intervalId ?? undefined);
  hideBar(bar);
}

function hideBar(id: string): void {
  const bar = $(id);
  if (bar) bar.hidden = true;
}

export function _confirmExit(): void {
  const stay = () => closeDialog(layer);
  const leave = () => {
    stay();
    exitApp();
  };
  const layer = openDialog(
    html`<div class="dialog" role="alertdialog" aria-labelledby="exit-title">
      <img class="crown" src="img/ui/crown.svg" alt="">
      <h1 id="exit-title">LEAVE THE EMPIRE?</h1>
      <p>Your progress is saved.</p>
      <div class="pair">
        <button type="button" class="tile gold" @click=${stay}>STAY</button>
        <button type="button" class="tile" @click=${leave}>EXIT</button>
      </div>
    </div>`,
    { dismiss: stay },
  );
}
