import { html } from 'lit-html';
import { cancelEmpirePlacement } from '../../../empire/screen/placement';
import { isBannerShown } from '../../../empire/screen/placement-banner';
import { exitApp } from '../../../platform/app-lifecycle';
import { closeHelpPanel } from '../../../practice/lessons/help-panel';
import { leaveDrill } from '../../../practice/modes/leave-drill';
import { leaveRunningModes } from '../../../practice/modes/running-modes';
import { $ } from '../../../shared/element';
import { closeDialog, openDialog } from '../../ground/overlays/dialog';
import { leaveTopLayer } from '../../ground/overlays/focus';
import { getActiveScreen, showScreen } from '../../ground/screens/show-screen';
import { run } from '../../ground/state/run-variables';
import { view } from '../../ground/view';
import { closeArcade } from '../world-map/arcade-gate';
import { renderWorldMap } from '../world-map/world-map';

const DEBOUNCE_MS = 300;

let lastBackAt = Number.NEGATIVE_INFINITY;

/** The phone's back button climbs one level: first out of what lies on top, then to the parent screen. */
export function handleBackButton(): void {
  if (performance.now() - lastBackAt < DEBOUNCE_MS) return;
  lastBackAt = performance.now();

  const hasLeft = closeModal() || leaveTopLayer() || closeTips() || stopBuilding();
  if (!hasLeft) (PARENTS[getActiveScreen()] ?? toWorldMap)();
}

/** The browser's own dialogs lie above every layer. The wall that asks for an update opens again by itself. */
function closeModal(): boolean {
  const modal = document.querySelector<HTMLDialogElement>('dialog[open]');
  modal?.close();
  return modal !== null;
}

function closeTips(): boolean {
  const isOpen = $('help-panel')?.classList.contains('open') === true;
  if (isOpen) closeHelpPanel();
  return isOpen;
}

/** The banner over the city tells that the next touch would build. */
function stopBuilding(): boolean {
  const isOpen = getActiveScreen() === 'empire' && isBannerShown();
  if (isOpen) cancelEmpirePlacement();
  return isOpen;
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
  tutorial: leaveLesson,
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

/** Breaks off whatever runs on the game screen; an unfinished run pays nothing. */
export function leaveGameScreen(): void {
  leaveRunningModes();
  leaveDrill();
  toFreshWorldMap();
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
