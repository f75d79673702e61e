import { CITY_PAGE, CITY_PLAN, cityStands, storedCity } from '../../test/browser/city3d-player';
import { DESKTOP, TestGame } from '../../test/browser/game';
import { paintCount } from '../../test/browser/paint';
import type { BenchRow } from './row';

// A text, because the tools' compiler would put helpers of its own into a function.
const TIME_FRAMES = `{
  const request = requestAnimationFrame;
  globalThis.__frames = [];
  globalThis.requestAnimationFrame = step => request(time => {
    const [start, calls] = [performance.now(), __paint.calls];
    step(time);
    if (__paint.calls > calls) __frames.push({ start, calls: __paint.calls - calls });
  });
}`;

interface Frame {
  start: number;
  calls: number;
}

const FRAMES = 200;

/** The fullest 3D city: all buildings, the three large ones and fifteen villagers, seen from afar. */
export async function benchCity3d(): Promise<BenchRow[]> {
  const game = await TestGame.start();
  const device = await game.device({
    ...CITY_PAGE,
    size: DESKTOP,
    store: storedCity(CITY_PLAN.length, 15),
  });
  await device.addInitScript(TIME_FRAMES);
  const page = await device.newPage();
  await page.goto(`${game.address}/play/${CITY_PAGE.page}?lvl=4&rank=5`);
  await cityStands(page);
  // Where three messages meet, the older ones are hidden.
  await page.locator('.toast', { hasText: 'Imperial Castle' }).waitFor({ state: 'attached' });
  await page.mouse.move(700, 400);
  await page.mouse.wheel(0, 2000);

  // Not every frame draws the shadows, so it takes the mean; the thread's own time stays true on a busy machine.
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('Performance.enable', { timeDomain: 'threadTicks' });
  async function afterFrames() {
    const wanted = (await page.evaluate<number>('__frames.length')) + FRAMES;
    await page.waitForFunction(`__frames.length >= ${wanted}`, null, {
      polling: 500,
      timeout: 120_000,
    });
    const count = await page.evaluate<number>('__frames.length');
    const { metrics } = await devtools.send('Performance.getMetrics');
    const seconds = metrics.find(({ name }) => name === 'ScriptDuration')?.value ?? Number.NaN;
    return { count, ms: seconds * 1000 };
  }
  const [before, after] = [await afterFrames(), await afterFrames()];
  const frameMs = (after.ms - before.ms) / (after.count - before.count);
  const frames = await page.evaluate<Frame[]>('__frames');
  // Whatever was asked for before the loop ran counts, also when it arrived later.
  const bytes = await page.evaluate(
    until =>
      (performance.getEntries() as PerformanceResourceTiming[])
        .filter(entry => entry.startTime <= until)
        .reduce((sum, entry) => sum + (entry.transferSize ?? 0), 0),
    frames[0]?.start ?? 0,
  );
  const { programs } = await paintCount(page);
  await game.close();

  const calls = Math.max(...frames.slice(-FRAMES).map(frame => frame.calls));
  return [
    { name: '3D city, script of a frame', value: `${frameMs.toFixed(1)} ms`, aim: '2 ms' },
    {
      name: '3D city, draw calls',
      value: `at most ${calls}, with ${programs} shaders`,
      aim: '250',
    },
    {
      name: '3D city, download until the first frame',
      value: `${Math.round(bytes / 1000)} kB`,
      aim: '1 MB',
    },
  ];
}
