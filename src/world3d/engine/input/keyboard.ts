import { rotateWorld } from '../cameras/map-camera';
import { CameraManager } from '../cameras/two-mode-camera';
import { cycleView, setView } from '../cameras/view-modes';
import { doJump } from '../hero/hero-depth';
import { ADV } from '../mode';
import { cam, joy } from '../view-state';
import { isShown, onHidden } from '../visibility';
import { runAction } from './buttons';
import { isStickHeld } from './joystick';

const SYNC_MS = 250;

/** These rest while the player types. */
const COMMANDS: Record<string, (() => unknown) | undefined> = {
  ' ': doJump,
  v: cycleView,
  f: () => setView(cam.viewMode === 'first' ? 'iso' : 'first'),
  e: runAction,
};

const pressed = new Set<string>();

const BOARDS = '#advq.open, #ltrq.open, #room.open, #page.open, #intro:not(.hide)';
const PANELS = '#bld-upgrade.show, .plate:not([hidden], #page, #bld-upgrade, #vill-stat)';

/** These keys reach the buttons of what is open, as on any page. The hero still jumps beside a panel. */
const BUTTON_KEYS: Record<string, string | undefined> = {
  tab: `${BOARDS}, ${PANELS}`,
  ' ': `:is(${PANELS}) :focus`,
};

/** Into a field, or on a board, which takes the keys for itself. */
export const isTyping = (): boolean =>
  document.activeElement?.matches('input, textarea, select') ||
  document.querySelector(BOARDS) !== null;

const held = (letter: string, arrow: string): number =>
  Number(pressed.has(letter) || pressed.has(arrow));

function syncJoy(): void {
  if (isStickHeld()) return;
  joy.x = held('d', 'arrowright') - held('a', 'arrowleft');
  joy.y = held('w', 'arrowup') - held('s', 'arrowdown');
  joy.run = pressed.has('shift');
}

function releaseAll(): void {
  pressed.clear();
  syncJoy();
}

function commandOf(key: string): (() => unknown) | undefined {
  const open = BUTTON_KEYS[key];
  if (open && document.querySelector(open)) return undefined;
  if (key === 'tab') return ADV ? CameraManager.toggle : undefined;
  return isTyping() ? undefined : COMMANDS[key];
}

function onKeyDown(event: KeyboardEvent): void {
  // Shortcuts are the browser's, and the letter of one may never be reported as released.
  if (event.ctrlKey || event.metaKey || !isShown()) return;
  const key = event.key.toLowerCase();
  pressed.add(key);
  syncJoy();
  const command = commandOf(key);
  if (command) event.preventDefault();
  if (event.repeat) return;
  command?.();
  if (key === 'q') rotateWorld(-1);
  if (key === 'e') rotateWorld(1);
}

export function bindKeyboard(): void {
  addEventListener('keydown', onKeyDown);
  addEventListener('keyup', event => {
    pressed.delete(event.key.toLowerCase());
    syncJoy();
  });
  addEventListener('blur', releaseAll);
  onHidden(releaseAll);
  // Keys that were held down meanwhile take over again when the stick is let go.
  setInterval(syncJoy, SYNC_MS);
}
