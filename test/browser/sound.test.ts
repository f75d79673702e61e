/*
 * Runs the real game in a browser and checks which clips sound, when, and how loud. Two scripts
 * are put into the page before its own code: IPHONE makes playback refuse as it would without a
 * gesture, and EAR measures the sound that reaches the output and records each clip that has
 * really moved forward. The tests then act by tap or by script and wait until loudest() or
 * loudnessOf() reports what they expect. One browser game is shared by all tests, while each test
 * opens a device of its own and closes it at the end.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { ELDER_INTRO, guideLines, NARRATIONS } from '../../src/world3d/adventure/story-lines';
import { PLAYERS } from '../../tools/look/players';
import { firstScreen, TestGame, type Visit } from './game';
import { heroArrives, WORLD } from './world3d';

let game: TestGame;
beforeAll(async () => {
  game = await TestGame.start();
});
afterAll(() => game.close());

/**
 * The rules of an iPhone: sound starts only while a gesture is being handled, a clip also later once
 * it has started so, and all clips play at full volume.
 */
const IPHONE = `{
  const isGesture = () => /^(pointerup|touchend|click|keydown)$/.test(globalThis.event?.type);
  const started = new WeakSet();
  const media = HTMLMediaElement.prototype;
  const { play } = media;
  media.play = function () {
    if (isGesture()) started.add(this);
    const refused = !started.has(this) && !this.muted;
    return refused ? Promise.reject(new DOMException('', 'NotAllowedError')) : play.call(this);
  };
  const muted = Object.getOwnPropertyDescriptor(media, 'muted');
  Object.defineProperty(media, 'muted', {
    ...muted,
    set(on) {
      muted.set.call(this, on);
      if (!on && !isGesture() && !started.has(this)) this.pause();
    },
  });
  Object.defineProperty(media, 'volume', { get: () => 1, set() {} });
  const { resume } = AudioContext.prototype;
  AudioContext.prototype.resume = function () {
    if (isGesture()) started.add(this);
    return started.has(this) ? resume.call(this) : new Promise(() => {});
  };
  globalThis.AudioContext = class extends AudioContext {
    constructor() {
      super();
      if (!isGesture()) this.suspend();
    }
  };
}`;

/** Puts an ear to the loudspeaker, and notes each clip that has really run and how loud it is. */
const EAR = `{
  const connect = AudioNode.prototype.connect;
  const ears = new Map();
  const gains = new Map();
  AudioNode.prototype.connect = function (target) {
    if (this.mediaElement) gains.set(this.mediaElement, target.gain);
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
  globalThis.heard = new Map();
  const play = HTMLMediaElement.prototype.play;
  HTMLMediaElement.prototype.play = function () {
    this.ontimeupdate = () => {
      const file = this.src.replace(/.*(empire|play).|[?].*/g, '');
      if (this.currentTime > 0 && !this.muted) heard.set(file, gains.get(this));
    };
    return play.call(this);
  };
  globalThis.loudnessOf = file => Number(heard.get(file)?.value.toFixed(2));
}`;

/**
 * The condition is text that the browser evaluates again and again, so it can use globals of the
 * page such as loudest and heard, but no variables of this test unless they are written into the
 * text.
 */
const until = (page: Page, condition: string) => page.waitForFunction(condition);

/**
 * IPHONE goes in before EAR, so the ear's play() wraps the one that may refuse. A refused clip
 * therefore still gets its listener, but it is not noted, since its time never passes 0. Requests
 * that match withheld are neither answered nor aborted and simply stay pending.
 */
async function openOnIphone(visit: Visit, withheld?: RegExp): Promise<Page> {
  const device = await game.device({ ...visit, sparePaint: true, touch: true });
  await device.addInitScript(IPHONE);
  await device.addInitScript(EAR);
  const page = await device.newPage();
  if (withheld) await page.route(withheld, () => {});
  // A film holds the page's load event back.
  await page.goto(`${game.address}/play/${visit.page ?? ''}${visit.query ?? ''}`, {
    waitUntil: 'commit',
  });
  return page;
}

test('the music waits for the first tap, obeys its switch and gives way to the 3D world', async () => {
  const page = await (await game.device({ player: PLAYERS.middle, sparePaint: true })).newPage();
  const tracks: string[] = [];
  // The listener has to be there before the page is opened, or a track fetched during loading
  // would go unseen.
  page.on('request', request => request.url().includes('gusli') && tracks.push(request.url()));
  await page.addInitScript(EAR);
  await page.goto(`${game.address}/play/`);
  await firstScreen(page);
  expect(tracks).toEqual([]);

  // A call by script is no gesture, so the click that follows is the first one on this page.
  await page.evaluate('showSettings()');
  await page.getByText('BACKGROUND MUSIC').click();
  await until(page, 'loudest() > 0.02');
  await page.getByText('MUSIC ON').click();
  // Switched off means exactly 0, since the loudest of the samples is taken. Switched on is any
  // peak above 0.02.
  await until(page, 'loudest() === 0');
  await page.getByText('MUSIC OFF').click();
  await until(page, 'loudest() > 0.02');

  await page.evaluate('handleBackButton()');
  // The 3D world is replaced by an empty page, because here it matters only that the music stops
  // when the world opens and returns when it closes.
  await page.route(/prototype_3d_empire/, route => route.fulfill({ body: '' }));
  await page.locator('#nav-empire').click();
  await until(page, '_e3dActive && loudest() === 0');
  // Each round of the poll clicks again and then reads _e3dActive, so a click that comes too early
  // to close the world is made up for by the next.
  await expect
    .poll(() => page.evaluate(`document.getElementById('nav-study').click(), _e3dActive`))
    .toBe(false);
  await until(page, 'loudest() > 0.02');
  await page.context().close();
});

test('an iPhone plays clips that no tap has started, as loud as the player likes them', async () => {
  const page = await openOnIphone({ player: PLAYERS.middle });
  await firstScreen(page);
  // This is the one gesture of the test. Everything after it is started by script, which the rules
  // in IPHONE refuse for a clip that was not unlocked during the tap.
  await page.locator('#nav-study').tap();
  await page.evaluate(`SoundEngine.setVolume(0.5), SoundEngine.sfx('coin'), Voice.play('welcome')`);
  await until(page, `[...heard.keys()].some(file => file.includes('welcome'))`);
  // The volume of a media element reads 1 here whatever is set, so the half volume can only show
  // in the gain node that the ear noted for the clip.
  await until(page, `loudnessOf('audio/sfx/coin.mp3') === 0.28`);
  // The 10 stands last of nine items, so waiting for its clip shows that the row was carried on to
  // its end without another tap.
  await page.evaluate(`MegaVoice.speak([1, 'plus', 2, 'plus', 3, 'plus', 4, 'equals', 10])`);
  await until(page, `loudnessOf('audio/megavoice/10.mp3') === 0.46`);
  await until(page, 'loudest() > 0.02');
  await page.context().close();
});

test('a tap gives the silent intro film its sound', async () => {
  // The world's start would hold up the page for as long as the film lasts.
  const page = await openOnIphone({ ...WORLD, store: {} }, /start-world/);
  await page.locator('#introvid').waitFor();
  // Muted playback is allowed without a gesture, so the film has to be running already before the
  // tap.
  await until(page, 'introvid.muted && introvid.currentTime > 0');
  await page.touchscreen.tap(195, 300);
  // Unmuting outside a gesture would pause the film. That its time moves on past this mark with
  // the sound on shows that the tap itself did the unmuting.
  const seen = await page.evaluate('introvid.currentTime');
  await until(page, `!introvid.muted && introvid.currentTime > ${seen}`);
  await page.context().close();
});

test('an iPhone plays the tunes, the meadow, the elder, the guide and the narrator of the adventure', async () => {
  const page = await openOnIphone({ ...WORLD, spareShaders: true });
  // The loudness is compared after rounding to two decimals, and polled, so a gain that is still
  // on its way to its value is waited for.
  const hear = (file: string, loudness: number) =>
    until(page, `loudnessOf('${file}') === ${loudness}`);
  await heroArrives(page);

  // No other touch follows. The three loops, the elder and the guide must all be able to sound
  // from this one on.
  await page.touchscreen.tap(195, 300);
  await hear('audio/score_adventure.mp3', 0.32);
  await hear('audio/theme_adventure.mp3', 0.28);
  await hear('audio/ambient_meadow.mp3', 0.16);
  await hear(ELDER_INTRO.file, 0.95);
  const line = guideLines()[0]!;
  // __say is given the words and not the file; that the right file is heard shows that the words
  // were matched to their recording.
  await page.evaluate(`__say(${JSON.stringify(line.text)})`);
  await hear(line.file, 0.96);

  // The subtitles of this lesson have run through after 7.6 seconds, its voice after 9.5.
  const late = await page.evaluate(`new Promise(tell => {
    SectorAudio.enter(2);
    SectorAudio.preload(2).addEventListener('timeupdate', ({ target }) => {
      const loops = ['score_adventure', 'theme_adventure', 'ambient_meadow'];
      if (target.currentTime > 8) tell([
        document.getElementById('sector-subtitle').classList.contains('show'),
        ...loops.map(name => loudnessOf('audio/' + name + '.mp3')),
      ]);
    });
  })`);
  // At 8 seconds the subtitle must still be shown, as the voice goes on until 9.5. Meanwhile the
  // score has sunk from 0.32 to 0.1 and the theme from 0.28 to 0.05, while the meadow stays at
  // 0.16.
  expect(late).toEqual([true, 0.1, 0.05, 0.16]);
  await hear(NARRATIONS[1]!.file, 1);
  // The score is back at 0.32 only once the voice is over, so this wait has to come before the
  // subtitle is checked without waiting.
  await hear('audio/score_adventure.mp3', 0.32);
  expect(await page.locator('#sector-subtitle').getAttribute('class')).not.toContain('show');

  const resting = `[__advAudio.music, ...document.querySelectorAll('#bgm, #amb')].map(clip => clip.paused)`;
  // The click and the reading are one script, so the clips are seen straight after the press. A
  // click made by script also passes as a gesture under IPHONE, which lets intro-skip start the
  // clips again.
  const afterPress = (id: string) => `document.getElementById('${id}').click(), ${resting}`;
  expect(await page.evaluate(afterPress('btn-story'))).toEqual([true, true, true]);
  expect(await page.evaluate(afterPress('intro-skip'))).toEqual([false, false, false]);
  await page.context().close();
}, 120_000);
