/*
 * Keeps a timed rest and shows its countdown in a banner. One end time decides both whether the
 * rest is on and what the banner says, and the timer only redraws it.
 */
import { html } from 'lit-html';
import { hideNotice, showNotice } from '../notice';

export const BREATHER_MS = 12_000;
const BANNER = 'breather-banner';

let endsAt = 0;
let countdown: ReturnType<typeof setInterval> | undefined;

/** After a solved strike the mind rests: no pad opens while this is true. */
export const breatherActive = (): boolean => performance.now() < endsAt;

function countDown(): void {
  // Rounded up, so 200 ms left still reads 1s and the banner goes only when the time is over.
  const seconds = Math.ceil((endsAt - performance.now()) / 1000);
  if (seconds <= 0) {
    clearInterval(countdown);
    hideNotice(BANNER);
    return;
  }
  showNotice(BANNER, {
    heading: '✦ AETHER STABILIZATION ✦',
    line: html`Manage your empire while your mind integrates the numerical pattern.
      <b role="timer">${seconds}s</b>`,
  });
}

export function showBreather(): void {
  // Only one timer may run, however often the banner is asked for.
  clearInterval(countdown);
  countdown = setInterval(countDown, 250);
  // Runs after the timer is set, so that a rest already over stops that timer at once.
  countDown();
}

export function restFor(ms: number): void {
  endsAt = performance.now() + ms;
  showBreather();
}
