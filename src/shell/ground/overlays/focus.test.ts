// @vitest-environment happy-dom
import { html } from 'lit-html';
import { expect, test, vi } from 'vitest';
import { afterPaint } from '../../../shared/after-paint';
import { pressOnce } from '../../../shared/tap-shield';
import { openDialog } from './dialog';

test('a tap made as a card opened by itself presses nothing on it, however late it arrives', async () => {
  pressOnce();
  const press = vi.fn();
  const layer = openDialog(
    html`<div data-unasked><button @click=${press}>Let it reset</button></div>`,
  );
  const tap = (madeAt: number) => {
    for (const event of [
      new PointerEvent('pointerdown', { bubbles: true }),
      new MouseEvent('click', { bubbles: true, detail: 1 }),
    ]) {
      Object.defineProperty(event, 'timeStamp', { value: madeAt });
      layer.querySelector('button')?.dispatchEvent(event);
    }
  };
  tap(performance.now() + 100);
  expect(press).not.toHaveBeenCalled();
  await new Promise<void>(afterPaint);
  tap(performance.now() + 500);
  expect(press).toHaveBeenCalledOnce();
});
