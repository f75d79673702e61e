import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { ELDER_INTRO, guideLines, NARRATIONS } from '../../src/world3d/adventure/story-lines';
import { PLAYERS } from '../../tools/look/players';
import { firstScreen, TestGame } from './game';
import { heroArrives, WORLD } from './world3d';

let game: TestGame;
beforeAll(async () => {
  game = await TestGame.start();
});
afterAll(() => game.close());

/** Puts an ear to the loudspeaker, and notes each clip that has really run. */
const EAR = `{
  const connect = AudioNode.prototype.connect;
  const ears = new Map();
  AudioNode.prototype.connect = function (target) {
    if (target instanceof AudioDestinationNode) {
      if (!ears.has(this.context)) ears.set(this.context, new AnalyserNode(this.context));
      connect.call(this, ears.get(this.context));
    }
    return connect.apply(this, arguments);
  };
  globalThis.loudest = () => Math.max(0, ...[...ears].flatMap(([context, ear]) => {
    const samples = new Float32Array(ear.fftSize);
    if (context.state === 'running') ear.getFloatTimeDomainData(samples);
    return [...samples];
  }));
  globalThis.heard = new Set();
  const play = HTMLMediaElement.prototype.play;
  HTMLMediaElement.prototype.play = function () {
    this.ontimeupdate = () => {
      if (this.currentTime > 0 && this.volume > 0) heard.add(this.src.replace(/.*empire.|[?].*/g, ''));
    };
    return play.call(this);
  };
}`;

const until = (page: Page, condition: string) => page.waitForFunction(condition);

test('the music waits for the first tap, obeys its switch and gives way to the 3D world', async () => {
  const page = await (await game.device({ player: PLAYERS.middle, sparePaint: true })).newPage();
  const tracks: string[] = [];
  page.on('request', request => request.url().includes('gusli') && tracks.push(request.url()));
  await page.addInitScript(EAR);
  await page.goto(`${game.address}/play/`);
  await firstScreen(page);
  expect(tracks).toEqual([]);

  await page.evaluate('showSettings()');
  await page.getByText('BACKGROUND MUSIC').click();
  await until(page, 'loudest() > 0.02');
  await page.getByText('MUSIC ON').click();
  await until(page, 'loudest() === 0');
  await page.getByText('MUSIC OFF').click();
  await until(page, 'loudest() > 0.02');

  await page.evaluate('handleBackButton()');
  await page.route(/prototype_3d_empire/, route => route.fulfill({ body: '' }));
  await page.locator('#nav-empire').click();
  await until(page, '_e3dActive && loudest() === 0');
  await expect
    .poll(() => page.evaluate(`document.getElementById('nav-study').click(), _e3dActive`))
    .toBe(false);
  await until(page, 'loudest() > 0.02');
  await page.context().close();
});

test('the adventure is heard: both tunes, the meadow, the elder, the guide and the narrator, but not over the film', async () => {
  const page = await (await game.device(WORLD)).newPage();
  await page.addInitScript(EAR);
  await page.goto(`${game.address}/play/${WORLD.page}${WORLD.query}`);
  await heroArrives(page);
  const hear = (file: string) => until(page, `heard.has('${file}')`);

  await page.keyboard.press('Shift');
  for (const loop of ['theme_adventure', 'score_adventure', 'ambient_meadow']) {
    await hear(`audio/${loop}.mp3`);
  }
  await hear(ELDER_INTRO.file);
  const line = guideLines()[0]!;
  await page.evaluate(`__say(${JSON.stringify(line.text)})`);
  await hear(line.file);
  await page.evaluate('SectorAudio.enter(2)');
  await hear(NARRATIONS[1]!.file);

  const resting = `[__advAudio.music, ...document.querySelectorAll('#bgm, #amb')].map(clip => clip.paused)`;
  const afterPress = (id: string) => `document.getElementById('${id}').click(), ${resting}`;
  expect(await page.evaluate(afterPress('btn-story'))).toEqual([true, true, true]);
  expect(await page.evaluate(afterPress('intro-skip'))).toEqual([false, false, false]);
  await page.context().close();
});
