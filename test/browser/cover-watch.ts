/*
 * Watches the game screen frame by frame for things that lie over what the player needs, for an
 * answer that belongs to another problem, and for a sum that leaves its slate. The script text
 * runs inside the page and gathers its messages in a set on the window, so a fault that lasts is
 * listed once. A fault counts only when two frames in a row show it, and moving things are left
 * out. The watch lives in the loaded page, so a new load ends it and it has to be started again.
 */
import type { Page } from 'playwright-core';

/** A text, since a function would lose its helpers on the way into the page. */
const WATCH = `
  window.faults = new Set();
  addEventListener('error', event => faults.add(event.message));
  const get = selector => document.querySelector(selector);
  const box = selector => get(selector).getBoundingClientRect();
  const textBox = element => {
    const range = document.createRange();
    range.selectNodeContents(element);
    return range.getBoundingClientRect();
  };
  const meet = (a, b) =>
    Math.min(a.right, b.right) - Math.max(a.left, b.left) > 2 &&
    Math.min(a.bottom, b.bottom) - Math.max(a.top, b.top) > 2;
  const PRECIOUS = ['#problem-card', '#help-btn-game', '#hint-btn', '#pad', '#game-gold'];

  // A frame's work begins before the page has fitted itself: what counts is still there in the next.
  let before = [];
  const watch = () => {
    const found = [];
    look(fault => found.push(fault));
    for (const fault of found) if (before.includes(fault)) faults.add(fault);
    before = found;
    requestAnimationFrame(watch);
  };

  const look = note => {
    if (!get('#screen-game.active') || get('.mode-result.show')) return;
    // Things are judged where they come to rest.
    const isMoving = element =>
      element.getAnimations().some(animation => animation.playState === 'running');
    const isUp = element =>
      element?.checkVisibility({ opacityProperty: true, visibilityProperty: true }) &&
      !isMoving(element);
    if (isMoving(get('#screen-game'))) return;

    for (const cover of ['#dispatch', '#mentor-popup', '#achievement-toast', '#advisor-box', '.veil', '#mystery-overlay']) {
      for (const precious of isUp(get(cover)) ? PRECIOUS : []) {
        const isShaken = isMoving(get('#app')) || isMoving(get(precious));
        if (!isShaken && meet(box(cover), box(precious))) note(cover + ' on ' + precious);
      }
    }
    const told = get('#dispatch.show')?.textContent.match(/answer(?: is)?: (\\S+)/i)?.[1];
    if (told && told !== String(currentProb.ans)) note('the answer to another problem');

    const [sum, slate] = [box('#problem-row'), box('#problem-card')];
    if (sum.top < slate.top || sum.bottom > slate.bottom + 1) note('the sum leaves the slate');
    if (isUp(get('#compliment')) && meet(textBox(get('#compliment')), sum)) note('praise on the sum');
  };
  watch();`;

/** Looks at every frame of the game screen from now on. The function answers what was in the way. */
export async function watchCovers(page: Page): Promise<() => Promise<string[]>> {
  // The braces keep the script's constants in a block of their own, away from the names of the
  // page. The first look happens at once; off the game screen it finds nothing and simply waits
  // for the next frame.
  await page.evaluate(`{${WATCH}}`);
  // A set is spread into a list to be handed over as plain strings. Reading does not empty it, so
  // a later call gives the earlier faults again.
  return () => page.evaluate<string[]>('[...faults]');
}
