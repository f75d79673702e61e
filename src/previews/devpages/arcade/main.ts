import { messageOf, part } from '../page';

/** The other two stay locked, so that both looks can be seen. */
const UNLOCKED = ['add', 'subtract', 'multiply'];

function report(text: string): void {
  part('dbg').textContent = text;
}

Object.assign(window, {
  showScreen: () => {},
  arcadeIsUnlocked: (key: string) => UNLOCKED.includes(key),
  openArcadeGame: (key: string, label: string) => report(`TAP -> ${key} (${label})`),
});
addEventListener('error', event => report(`ERR: ${event.message}`));
addEventListener('unhandledrejection', event => report(`REJ: ${messageOf(event.reason)}`));

// Only now, so that a fault in the room's own start shows in the line as well.
import('../../../arcade/room/room').then(({ Arcade }) => {
  Object.assign(window, { Arcade });
  Arcade.open();
  report('Arcade.open() called');
});
