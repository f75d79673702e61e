// @vitest-environment happy-dom
import { html } from 'lit-html';
import { expect, test, vi } from 'vitest';
import { openDialog } from './dialog';

test('a tap made as a card opened by itself presses nothing on it, however late it arrives', () => {
  const press = vi.fn();
  const layer = openDialog(
    html`<div data-unasked><button @click=${press}>Let it reset</button></div>`,
  );
  const tap = (madeAt: number) => {
    const click = new MouseEvent('click', { bubbles: true, detail: 1 });
    Object.defineProperty(click, 'timeStamp', { value: madeAt });
    layer.querySelector('button')?.dispatchEvent(click);
  };
  tap(performance.now() + 100);
  expect(press).not.toHaveBeenCalled();
  tap(performance.now() + 500);
  expect(press).toHaveBeenCalledOnce();
});
