import type { Category } from '../../../arcade/cabinets';
import { setHint } from '../../../arcade/room/hint';
import { showDispatch } from '../../ground/hud/toasts';
import { showScreen } from '../../ground/screens/show-screen';
import { state } from '../../ground/state/player-state';
import { view } from '../../ground/view';
import { ARCADE_MAP, arcadeIsUnlocked, stopArcadeWait } from './arcade-gate';
import { enterWorld } from './world-map';

const POLL_MS = 100;
const MOST_POLLS = 100;

/** Opens the room, or waits on its screen for the room's script, which loads late. */
export function openArcade(): void {
  stopArcadeWait();
  if (view.Arcade) {
    openRoom();
    return;
  }
  showScreen('arcade');
  setHint('Loading arcade…');
  let polls = 0;
  view._arcadeWait = setInterval(() => {
    polls++;
    if (view.Arcade) openArcade();
    else if (polls > MOST_POLLS) giveUp();
  }, POLL_MS);
}

function openRoom(): void {
  try {
    view.Arcade?.open();
  } catch {
    // The back button still leads out.
  }
}

function giveUp(): void {
  stopArcadeWait();
  // A change of screen clears the toasts, so it comes first.
  showScreen('worldmap');
  showDispatch('Arcade is still warming up — tap it again in a second.', '🕹️');
}

/** What a tap on a cabinet asks for. Without the mini-games it leads into the practice game. */
export function openArcadeGame(key: string, label?: string): void {
  if (!Object.hasOwn(ARCADE_MAP, key)) return;
  const { world, mode, unlockAt } = ARCADE_MAP[key];
  const name = label || key;
  if (!arcadeIsUnlocked(key)) {
    showDispatch(`🔒 ${name} — reach ${unlockAt} correct answers to unlock!`, '🔒');
    view.Haptic?.wrong();
  } else if (view.ArcadeGames) {
    view.ArcadeGames.open(key as Category, name);
  } else {
    state.currentMode = mode;
    enterWorld(world);
  }
}
