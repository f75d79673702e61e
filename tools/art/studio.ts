import { Buffer } from 'node:buffer';
import { fileURLToPath } from 'node:url';
import { type Browser, chromium, type Page } from 'playwright-core';
import { build, type Rolldown } from 'vite';
import { findChromium } from '../chromium.mjs';
import type { V3 } from './shapes/math';
import { studioTextures } from './texture';

export interface Item {
  /** Name under which the model was handed in. */
  model: string;
  at?: V3;
  /** Round the upright axis; 0 looks into the camera. */
  turnRad?: number;
  leanRad?: number;
  rollRad?: number;
  size?: number;
}

export interface Shot {
  items: Item[];
  width: number;
  height: number;
  passes?: number;
  /** `angle` in degrees from below to above; `frame` is the height seen without perspective. */
  camera: { from: V3; to: V3 } & ({ angle: number } | { frame: number });
  /** The ball that the lamps must light; the smaller, the finer the shadows. */
  lit: { at: V3; radius: number };
  /** The shadow on the ground fades out at `reach`, so that the picture's edge does not cut it. */
  floorShadow?: { depth: number; reach: number };
  haze?: { colour: string; from: number; to: number };
  light?: {
    key?: number;
    keyFrom?: V3;
    rim?: number;
    sky?: number;
    /** Tints all light, for evenings. */
    colour?: string;
    /** How brightly windows and crystals shine by themselves. */
    lamps?: number;
    /** Share of the room in glossy surfaces. */
    mirror?: number;
    exposure?: number;
    saturation?: number;
  };
}

const PAGE = 'http://studio.invalid';
const TYPES = { js: 'text/javascript', png: 'image/png', glb: 'model/gltf-binary' } as const;

async function pageScript(): Promise<string> {
  const output = await build({
    configFile: false,
    logLevel: 'error',
    build: {
      write: false,
      minify: false,
      lib: {
        entry: fileURLToPath(new URL('studio-page.ts', import.meta.url)),
        formats: ['es'],
      },
    },
  });
  const [bundle] = output as Rolldown.RolldownOutput[];
  return bundle.output[0].code;
}

export interface Studio {
  photograph(shot: Shot, models: Map<string, Uint8Array>): Promise<Buffer>;
  close(): Promise<void>;
}

/** A browser without a window that draws on the processor, so it gives the same picture everywhere. */
export async function openStudio(): Promise<Studio> {
  const files = new Map<string, string | Uint8Array>(Object.entries(await studioTextures()));
  files.set('page.js', await pageScript());
  const browser: Browser = await chromium.launch({
    executablePath: findChromium(),
    args: ['--use-gl=angle', '--use-angle=swiftshader', '--enable-unsafe-swiftshader'],
  });
  const page: Page = await browser.newPage({ viewport: { width: 400, height: 300 } });
  page.on('pageerror', error => console.error('studio:', error.message));
  await page.route(`${PAGE}/**`, route => {
    const name = new URL(route.request().url()).pathname.slice(1);
    if (!name) {
      const body = '<!doctype html><script type="module" src="/page.js"></script>';
      return route.fulfill({ contentType: 'text/html', body });
    }
    const body = files.get(name);
    if (body === undefined) return route.fulfill({ status: 404 });
    const contentType = TYPES[name.split('.').pop() as keyof typeof TYPES];
    return route.fulfill({ contentType, body: Buffer.from(body) });
  });
  await page.goto(PAGE);
  await page.waitForFunction(() => 'photograph' in window);
  return {
    async photograph(shot, models) {
      for (const [name, file] of models) files.set(`${name}.glb`, file);
      const url = await page.evaluate(wanted => window.photograph(wanted), shot);
      return Buffer.from(url.slice(url.indexOf(',') + 1), 'base64');
    },
    close: () => browser.close(),
  };
}
