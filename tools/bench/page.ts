/*
 * Measures the main page from four sides: the size of its built files, the bytes a first visit
 * loads, the script time of a start, and the delay between a key and the next paint. The file
 * sizes come from dist, so the app must be built beforehand. The other three run in a browser
 * against one shared test game, which is closed even if a step throws. Start and play use a rich
 * player on a slowed processor, while the first load uses a device without a given player.
 */
import { readFile } from 'node:fs/promises';
import { firstScreen, TestGame } from '../../test/browser/game';
import { PAGE_SCRIPTS } from '../build/page-scripts';
import { PLAYERS } from '../look/players';
import { type BenchRow, middleOf } from './row';

const PHONE_SLOWDOWN = 4;
const ROUNDS = 9;

/** Sizes and times of the main page, on a processor four times slower than this one. */
export async function benchPage(): Promise<BenchRow[]> {
  const game = await TestGame.start();
  try {
    return [
      await liveFiles(),
      await firstLoad(game),
      ...(await startUp(game)),
      ...(await play(game)),
    ];
  } finally {
    await game.close();
  }
}

async function liveFiles(): Promise<BenchRow> {
  // Counts the stylesheet and those scripts that are marked replaceable; the others stay out of
  // the sum.
  const scripts = Object.entries(PAGE_SCRIPTS).filter(([, script]) => script.replaceable);
  const names = ['style.css', ...scripts.map(([name]) => name)];
  const texts = await Promise.all(names.map(name => readFile(`dist/${name}`, 'utf8')));
  const size = texts.reduce((sum, text) => sum + text.length, 0);
  return { name: 'Live files', value: `${size} characters`, aim: 'under 2000000' };
}

/** What a new player's browser fetches to show the whole welcome screen. */
async function firstLoad(game: TestGame): Promise<BenchRow> {
  const context = await game.device();
  const page = await context.newPage();
  const network = await context.newCDPSession(page);
  await network.send('Network.enable');
  // Until the page reports an active screen, every request counts; afterwards only pictures and
  // fonts do. The observer may report many times, which changes nothing once the flag is set.
  let stands = false;
  await network.send('Runtime.enable');
  await network.send('Runtime.addBinding', { name: 'screenStands' });
  network.on('Runtime.bindingCalled', () => {
    stands = true;
  });
  await page.addInitScript(`new MutationObserver(() => {
    if (document.querySelector('.screen.active')) screenStands('');
  }).observe(document, { subtree: true, attributeFilter: ['class'] })`);
  // A screen asks for some of its own pictures only once it is shown. The arcade and the 3D hero come after it.
  const counted = new Set<string>();
  // Whether a request counts is decided when it starts, but its bytes are added when it ends. A
  // script asked for before the screen stood is therefore counted even if it arrives later.
  network.on('Network.requestWillBeSent', ({ requestId, type }) => {
    if (!stands || type === 'Image' || type === 'Font') counted.add(requestId);
  });
  let bytes = 0;
  network.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    if (counted.has(requestId)) bytes += encodedDataLength;
  });
  await page.goto(`${game.address}/play/`);
  await firstScreen(page);
  // An image without an offsetParent, such as one inside a hidden element, is not waited for,
  // because the browser may never load it.
  await page.waitForFunction(`window.Arcade &&
    [...document.querySelectorAll('.screen.active img')].every(image => image.complete || !image.offsetParent)`);
  await context.close();
  return {
    name: 'Loaded for the first screen',
    value: `${Math.round(bytes / 1024)} KB`,
    aim: 'under 350 KB',
  };
}

async function startUp(game: TestGame): Promise<BenchRow[]> {
  const scriptMs: number[] = [];
  const saveMs: number[] = [];
  // Every round gets its own context and page, and the middle of the five values keeps one slow
  // start from deciding the result.
  for (let round = 0; round < 5; round++) {
    const context = await game.device({ player: PLAYERS.rich });
    const page = await context.newPage();
    const devtools = await context.newCDPSession(page);
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: PHONE_SLOWDOWN });
    await devtools.send('Performance.enable');
    await page.goto(`${game.address}/play/`);
    await firstScreen(page);
    const { metrics } = await devtools.send('Performance.getMetrics');
    const script = metrics.find(metric => metric.name === 'ScriptDuration');
    scriptMs.push((script?.value ?? Number.NaN) * 1000);
    saveMs.push(
      await page.evaluate(() => {
        const start = performance.now();
        // A single save can be too short for the browser's clock, so 20 are timed together: 30 ms
        // in all makes 1.5 ms for one.
        for (let i = 0; i < 20; i++) (window as unknown as { saveState(): void }).saveState();
        return (performance.now() - start) / 20;
      }),
    );
    await context.close();
  }
  return [
    { name: 'Script time up to the first screen', value: `${middleOf(scriptMs).toFixed(0)} ms` },
    { name: 'One save with a full mastery map', value: `${middleOf(saveMs).toFixed(2)} ms` },
  ];
}

/** From a pressed key to the next painted frame, as the browser itself reports it, in steps of 8 ms. */
async function play(game: TestGame): Promise<BenchRow[]> {
  const page = await game.visit({ player: PLAYERS.rich });
  await firstScreen(page);
  await page.evaluate(() =>
    (window as unknown as { enterWorld(id: string): void }).enterWorld('plains'),
  );
  await page.waitForTimeout(1000);
  const devtools = await page.context().newCDPSession(page);
  // The slowdown begins only after the world has been entered, so it affects the key presses and
  // not the way there.
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: PHONE_SLOWDOWN });
  await page.evaluate(() => {
    const times: Record<string, number[]> = {};
    Object.assign(window, { keyTimes: times });
    new PerformanceObserver(list => {
      for (const entry of list.getEntries() as PerformanceEventTiming[]) {
        if (entry.name !== 'keydown') continue;
        // An entry's startTime equals the timeStamp of its event, so matching the two tells Enter
        // from the digits. Only the latest Enter is remembered, and the long pause after each one
        // lets its entry arrive before the next overwrites it.
        const kind =
          Math.round(entry.startTime) === (window as unknown as { enterAt: number }).enterAt
            ? 'Enter'
            : 'digit';
        times[kind] = [...(times[kind] ?? []), entry.duration];
      }
    }).observe({ type: 'event', durationThreshold: 16 } as PerformanceObserverInit);
    // Listening in the capture phase notes the time before handlers further down the page can stop
    // the event.
    addEventListener(
      'keydown',
      event => {
        if (event.key === 'Enter') Object.assign(window, { enterAt: Math.round(event.timeStamp) });
      },
      true,
    );
  });

  const streak = () =>
    page.evaluate(() => (window as unknown as { gameStreak: number }).gameStreak);
  for (let round = 1; round <= ROUNDS; round++) {
    const answer = await page.evaluate(() => {
      const { currentProb } = window as unknown as { currentProb: { ans: number } };
      return String(currentProb.ans);
    });
    // An answer of 42 is typed as 4 and then 2, and the pause gives each key a paint of its own.
    for (const digit of answer) {
      await page.keyboard.press(digit);
      await page.waitForTimeout(150);
    }
    await page.keyboard.press('Enter');
    await page.waitForTimeout(1500);
    // The streak must equal the round number, so it has to start at zero and grow by one with each
    // right answer. An answer that was missed or judged wrong stops the run, since its time would
    // not belong under "right answer".
    if ((await streak()) !== round) throw new Error('an answer was not judged');
  }
  const times = await page.evaluate(
    () => (window as unknown as { keyTimes: Record<string, number[]> }).keyTimes,
  );
  const aim = 'one frame, at most 50 ms';
  return [
    { name: 'Digit to next paint', value: milliseconds(times.digit), aim },
    { name: 'Enter on a right answer to next paint', value: milliseconds(times.Enter), aim },
  ];
}

/** The browser reports nothing that took less than 16 ms. */
const milliseconds = (times: number[] | undefined): string =>
  times ? `${middleOf(times)} ms` : 'under 16 ms';
