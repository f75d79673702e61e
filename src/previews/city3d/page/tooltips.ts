/*
 * Shows a tooltip near the pointer once a press has lasted 450 ms. Listeners on the whole document
 * start the showing timer at a press and cancel it at the release. Showing and releasing both call
 * hideIn, which restarts the one hiding timer, so the latest call decides when the tooltip goes.
 */
import { $ } from '../../../shared/element';

const LONG_PRESS_MS = 450;
const SHOWN_MS = 4000;
const AFTER_RELEASE_MS = 2000;
const MARGIN = 12;

/** A long press on anything with a `data-tooltip` explains it. The press still does its work. */
export function wireTooltips(): void {
  const tooltip = $('tooltip')!;
  let showing: number | undefined;
  let hiding: number | undefined;

  function hideIn(ms: number): void {
    clearTimeout(hiding);
    hiding = window.setTimeout(() => tooltip.classList.remove('visible'), ms);
  }

  function show(text: string, x: number, y: number): void {
    tooltip.textContent = text;
    tooltip.classList.add('visible');
    const { offsetWidth: width, offsetHeight: height } = tooltip;
    const above = y - height - MARGIN;
    // Centred on the pointer, but kept 12 px from the window's sides. If the tooltip is too wide
    // for both margins, the left one wins.
    tooltip.style.left = `${Math.max(MARGIN, Math.min(innerWidth - width - MARGIN, x - width / 2))}px`;
    // At y 30 with a height of 40, above is -22, so the tooltip goes below the pointer, at 54.
    tooltip.style.top = `${above < MARGIN ? y + 2 * MARGIN : above}px`;
    hideIn(SHOWN_MS);
  }

  function press(event: MouseEvent | TouchEvent): void {
    const text = (event.target as Element).closest<HTMLElement>('[data-tooltip]')?.dataset.tooltip;
    const point = 'touches' in event ? event.touches[0] : event;
    if (!text || !point) return;
    clearTimeout(showing);
    showing = window.setTimeout(show, LONG_PRESS_MS, text, point.clientX, point.clientY);
  }

  function release(): void {
    clearTimeout(showing);
    hideIn(AFTER_RELEASE_MS);
  }

  const passive = { passive: true };
  for (const type of ['touchstart', 'mousedown'] as const)
    document.addEventListener(type, press, passive);
  for (const type of ['touchend', 'touchcancel', 'mouseup'])
    document.addEventListener(type, release, passive);
  document.documentElement.addEventListener('mouseleave', () => hideIn(0));
}
