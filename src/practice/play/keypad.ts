import { focusNothingClicked } from '../../shared/click-focus';
import { $ } from '../../shared/element';
import { onPress } from '../../shared/on-press';
import { getActiveScreen } from '../../shell/ground/screens/show-screen';
import { run } from '../../shell/ground/state/run-variables';
import { handleKey } from './answer-entry';

const KEYBOARD: Readonly<Record<string, string>> = {
  Enter: 'enter',
  Backspace: 'del',
  Delete: 'del',
  '.': 'point',
  ',': 'point',
};

/** Lets pad and keyboard type answers. A key counts when it goes down, not when it comes up again. */
export function bindKeypad(): void {
  for (const button of document.querySelectorAll<HTMLElement>('#pad [data-key]')) {
    const press = onPress(() => handleKey(button.dataset.key!));
    button.addEventListener('pointerdown', press);
    button.addEventListener('click', press);
  }
  focusNothingClicked($('screen-game'));
  document.addEventListener('keydown', typeOnKeyboard);
}

function typeOnKeyboard(event: KeyboardEvent): void {
  if (getActiveScreen() !== 'game' || event.repeat || event.ctrlKey || event.metaKey) return;
  const target = event.target as Element;
  // Dialogs over the game keep their own keys; the help panel stands beside the problem.
  if (target !== document.body && !target.closest('#screen-game, #help-panel')) return;
  const key = /^\d$/.test(event.key) ? event.key : KEYBOARD[event.key];
  if (!key || (key === 'enter' && pressesButton(target))) return;
  event.preventDefault();
  handleKey(key);
}

/** Enter belongs to the focused button, unless an answer waits for its verdict. */
const pressesButton = (target: Element): boolean =>
  target.closest('#pad, #help-panel') !== null ||
  (target.closest('button') !== null && !run.currentInput);
