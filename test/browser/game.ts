import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import {
  type Browser,
  type BrowserContext,
  chromium,
  type Locator,
  type Page,
} from 'playwright-core';
import { startServer } from '../../game-server/server';
import type { ServerSettings } from '../../game-server/settings';
import { findChromium } from '../../tools/chromium.mjs';
import { type SamplePlayer, storedPlayer } from '../../tools/look/players';
import { seedChance } from './chance';
import { spareShaders, watchPaint } from './paint';

export const PHONE = { width: 390, height: 844 };
export const DESKTOP = { width: 1440, height: 900 };

/** A test run names its own build; pictures and measurements have just made this one. */
export const BUILT_GAME = process.env.TESTED_GAME ?? resolve('dist');

export interface Visit {
  player?: SamplePlayer;
  /** More texts for the browser's store. */
  store?: Record<string, string>;
  size?: { width: number; height: number };
  /** Another page than the main view, by its address under `/play/`. */
  page?: string;
  /** What follows the address of the page, such as `?ref=ABC`. */
  query?: string;
  reducedMotion?: boolean;
  /** A screen for fingers, so that `page.tap` works. */
  touch?: boolean;
  /** WebGL draws only for `takePicture`: all else of a 3D page runs, at the speed of a real device. */
  sparePaint?: boolean;
  /** No shader is compiled either, which is most of a 3D page's start. Such a page yields no picture. */
  spareShaders?: boolean;
}

/** The built game on a server of its own with an empty store, and a browser to visit it with. */
export class TestGame {
  private devices = 0;

  private constructor(
    readonly address: string,
    private readonly browser: Browser,
    private readonly end: () => Promise<void>,
  ) {}

  static async start(settings: Partial<ServerSettings> = {}): Promise<TestGame> {
    const dataFolder = await mkdtemp(join(tmpdir(), 'calcarion-'));
    const server = await startServer({ port: 0, dataFolder, appFolder: BUILT_GAME, ...settings });
    const browser = await chromium.launch({
      executablePath: findChromium(),
      args: [
        '--disable-gpu',
        '--enable-unsafe-swiftshader',
        '--disable-background-networking',
        '--disable-component-update',
      ],
    });
    return new TestGame(server.address, browser, async () => {
      await browser.close();
      await server.close();
      await rm(dataFolder, { recursive: true, force: true });
    });
  }

  /** A device of its own: its store is shared with no other visit. */
  async device(visit: Visit = {}): Promise<BrowserContext> {
    const context = await this.browser.newContext({
      viewport: visit.size ?? PHONE,
      reducedMotion: visit.reducedMotion ? 'reduce' : 'no-preference',
      hasTouch: visit.touch,
    });
    await seedChance(context, this.devices++);
    await watchPaint(context, visit.sparePaint ?? false);
    if (visit.spareShaders) await spareShaders(context);
    // The note about the phone app is closed, so that every picture shows the game alone.
    const store = { zq_wpb: '1', ...(visit.player && storedPlayer(visit.player)), ...visit.store };
    // Once per device: a later start finds what the game has saved, or an emptied store.
    await context.addInitScript(texts => {
      if (location.protocol !== 'http:' || document.cookie.includes('filled')) return;
      // biome-ignore lint/suspicious/noDocumentCookie: it has to be there before the page's first script
      document.cookie = 'filled=1; path=/';
      for (const [key, text] of Object.entries(texts)) localStorage.setItem(key, text);
    }, store);
    return context;
  }

  async visit(visit: Visit = {}): Promise<Page> {
    const context = await this.device(visit);
    const page = await context.newPage();
    await page.goto(`${this.address}/play/${visit.page ?? ''}${visit.query ?? ''}`);
    return page;
  }

  close = (): Promise<void> => this.end();
}

/** Leaves the browser's store without room for one letter more. */
export const fillStore = (page: Page): Promise<unknown> =>
  page.evaluate(`{
    for (let size = 1 << 22, i = 0; size >= 1; i++) {
      try { localStorage.setItem('fill' + i, 'x'.repeat(size)) } catch { size >>= 1 }
    }
  }`);

/** Waits until the splash has gone and a screen shows. */
export const firstScreen = async (page: Page): Promise<void> => {
  await page.locator('.screen.active').first().waitFor();
};

/** Both halves bring their own time, which a busy machine cannot stretch. */
export async function tapTwice(page: Page, x: number, y: number): Promise<void> {
  const screen = await page.context().newCDPSession(page);
  const timestamp = Date.now() / 1000;
  for (const type of ['touchStart', 'touchEnd', 'touchStart', 'touchEnd'] as const) {
    const touchPoints = type === 'touchStart' ? [{ x, y }] : [];
    await screen.send('Input.dispatchTouchEvent', { type, touchPoints, timestamp });
  }
}

/** Sooner, a press at the place of the last one would pass for the other half of a double tap. */
export const handRests = (page: Page): Promise<unknown> =>
  page.evaluate('new Promise(rested => requestAnimationFrame(() => setTimeout(rested, 450)))');

/**
 * Where a part lies once it rests and takes a press. What has just appeared slides or grows, waits for
 * its letters, and lets the first presses pass. Playwright's own taps and clicks wait by themselves.
 */
export async function atRest(part: Locator) {
  await part.waitFor();
  // Measured in the page: on a busy machine a message could be gone before a second question arrives.
  return part.evaluate(async element => {
    do {
      // What is fitted to its place has its size a frame later.
      for (let i = 0; i < 2; i++) await new Promise(requestAnimationFrame);
    } while (
      document.fonts.status === 'loading' ||
      document.querySelector('.tap-shield') ||
      document.getAnimations().some(({ effect, playState }) => {
        const ends = effect?.getComputedTiming().endTime !== Number.POSITIVE_INFINITY;
        return (
          ends && playState === 'running' && (effect as KeyframeEffect).target?.contains(element)
        );
      })
    );
    const { x, y, width, height } = element.getBoundingClientRect();
    return { x, y, width, height, middle: [x + width / 2, y + height / 2] as const };
  });
}
