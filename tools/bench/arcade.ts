/*
 * Measures the arcade in a real browser: the script time of one frame in the room and in Number
 * Blast, then what remains after many openings and closings. One page and one devtools session
 * serve all three measurements, so their order matters. Frame and timer counts come from a script
 * put into the page, the other numbers from the browser's own metrics, and each result is the
 * difference between two readings.
 */
import type { CDPSession, Page } from 'playwright-core';
import {
  enterRoom,
  openPicker,
  shownQuestion,
  solve,
  startGame,
} from '../../test/browser/arcade-player';
import { TestGame } from '../../test/browser/game';
import { PLAYERS } from '../look/players';
import type { BenchRow } from './row';

const OPENINGS = 20;
/** Confetti lives longest. */
const EFFECTS_MS = 3500;

/** Counts frames, and keeps the timers that have neither fired nor been cleared. */
const WATCH = `{
  const { requestAnimationFrame: frame, setTimeout: set, clearTimeout: clear } = window;
  const watch = (window.__loops = { frames: 0, timers: new Set() });
  window.requestAnimationFrame = step => frame(now => { watch.frames++; step(now); });
  window.setTimeout = (action, ms) => {
    const timer = set(() => { watch.timers.delete(timer); action(); }, ms);
    watch.timers.add(timer);
    return timer;
  };
  window.clearTimeout = timer => { watch.timers.delete(timer); clear(timer); };
}`;

/** Script time of the arcade's frames, and what it leaves behind. */
export async function benchArcade(): Promise<BenchRow[]> {
  const game = await TestGame.start();
  try {
    const page = await game.visit({ player: PLAYERS.middle, sparePaint: true });
    const devtools = await page.context().newCDPSession(page);
    // With threadTicks the durations count only time the thread really ran, so other work on a
    // busy machine does not inflate them.
    await devtools.send('Performance.enable', { timeDomain: 'threadTicks' });
    await enterRoom(page);
    // The first look round brings the models and compiles their shaders.
    await browse(page);
    // This must run before the first reading, which looks up __loops, and only once, because a
    // second run would reset the counts and wrap the functions twice. Timers set earlier are not
    // in the set.
    await page.evaluate(WATCH);

    const room = await frameTime(page, devtools, () => browse(page));
    await page.evaluate('Arcade.close()');
    await openPicker(page, 'add', 'ADDITION');
    await startGame(page, 'blast');
    const blast = await frameTime(page, devtools, () => blastAway(page));
    return [
      { name: 'Arcade room, one frame', value: room, aim: '2 ms' },
      { name: 'Number Blast with effects, one frame', value: blast, aim: '2 ms' },
      {
        name: `Arcade, left after ${OPENINGS} openings`,
        value: await leftBehind(page, devtools),
        aim: 'nothing',
      },
    ];
  } finally {
    await game.close();
  }
}

async function browse(page: Page): Promise<void> {
  for (const key of ['ArrowRight', 'ArrowRight', 'ArrowRight', 'ArrowLeft', 'ArrowLeft']) {
    await page.keyboard.press(key);
    await page.waitForTimeout(800);
  }
}

async function blastAway(page: Page): Promise<void> {
  for (let wave = 0; wave < 8; wave++) {
    await page.keyboard.type(String(solve(await shownQuestion(page))));
    await page.keyboard.press('Enter');
    await page.waitForTimeout(700);
  }
}

async function readings(page: Page, devtools: CDPSession) {
  const { metrics } = await devtools.send('Performance.getMetrics');
  // ScriptDuration comes in seconds, hence the factor of 1000 below. A missing metric becomes NaN,
  // which shows in the printed row, where a zero would look like a good result.
  const metric = (name: string) => metrics.find(one => one.name === name)?.value ?? Number.NaN;
  return {
    scriptMs: metric('ScriptDuration') * 1000,
    nodes: metric('Nodes'),
    listeners: metric('JSEventListeners'),
    frames: await page.evaluate<number>('__loops.frames'),
    timers: await page.evaluate<number>('__loops.timers.size'),
  };
}

async function frameTime(
  page: Page,
  devtools: CDPSession,
  play: () => Promise<void>,
): Promise<string> {
  const before = await readings(page, devtools);
  await play();
  const after = await readings(page, devtools);
  // If 200 frames pass while script time grows by 300 ms, this gives "1.50 ms".
  return `${((after.scriptMs - before.scriptMs) / (after.frames - before.frames)).toFixed(2)} ms`;
}

async function leftBehind(page: Page, devtools: CDPSession): Promise<string> {
  async function atRestAfter(openings: number) {
    await page.evaluate(`for (let i = 0; i < ${openings}; i++) {
      for (const game of ['open', 'blast', 'snake', 'grandprix', 'judge', 'memory', 't2048', 'open']) {
        ArcadeGames[game]('add', 'ADDITION');
      }
      document.querySelector('.arc-picker .round').click();
      closeArcade();
    }`);
    await page.waitForTimeout(EFFECTS_MS);
    // Nodes and listeners that nothing refers to would still be counted until they are collected.
    await devtools.send('HeapProfiler.collectGarbage');
    return readings(page, devtools);
  }
  // The first pass creates whatever is made once and then kept, so the difference shows only what
  // 20 further passes add. The frame count is a running total, so a loop that outlives its game
  // shows up as growth there.
  const before = await atRestAfter(1);
  const after = await atRestAfter(OPENINGS);
  const growth = (['frames', 'timers', 'listeners', 'nodes'] as const).map(
    kind => `${after[kind] - before[kind]} ${kind}`,
  );
  return growth.join(', ');
}
