// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import { openPad } from './answer-pads';

test('a digit counts as the finger comes down, an answer only as it lifts', () => {
  document.body.innerHTML = '<div id="advq-nums"></div>';
  const answer = vi.fn();
  // A click made by a finger carries a detail of 1, one made from the keyboard 0.
  const touch = (key: string, type: string) =>
    [...document.querySelectorAll('button')]
      .find(({ textContent }) => textContent === key)
      ?.dispatchEvent(new PointerEvent(type, { detail: type === 'click' ? 1 : 0, bubbles: true }));

  openPad('multiply', answer);
  // Both rounds must read 12: if the click typed as well as the press, the second round would show
  // 121.
  for (const type of ['pointerdown', 'click']) {
    for (const key of ['1', '2']) touch(key, type);
    expect(document.querySelector('output')?.textContent).toBe('12');
  }
  touch('✓', 'pointerdown');
  expect(answer).not.toHaveBeenCalled();
  touch('✓', 'click');
  expect(answer).toHaveBeenLastCalledWith(12);

  openPad('count', answer);
  touch('7', 'pointerdown');
  // The one call is still that of the check key, since a key of the nine waits for its click.
  expect(answer).toHaveBeenCalledOnce();
  touch('7', 'click');
  expect(answer).toHaveBeenLastCalledWith(7);
});
