/*
 * Bundles a script for the browser, opens it in headless Chromium and answers the page's requests
 * from a map held in memory. openPage puts the bundle into that map and sets up the route before
 * it loads the page, whose HTML asks for the bundle at once. The caller gets the page and a close
 * function, which it has to call to end the browser.
 */
import { Buffer } from 'node:buffer';
import { fileURLToPath } from 'node:url';
import { chromium } from 'playwright-core';
import { build, type Rolldown } from 'vite';
import { findChromium } from '../chromium.mjs';

const PAGE = 'http://studio.invalid';
const TYPES = { js: 'text/javascript', png: 'image/png', glb: 'model/gltf-binary' } as const;

async function pageScript(entry: string): Promise<string> {
  const output = await build({
    configFile: false,
    logLevel: 'error',
    publicDir: false,
    build: {
      write: false,
      minify: false,
      lib: { entry: fileURLToPath(new URL(entry, import.meta.url)), formats: ['es'] },
    },
  });
  // A library build gives an array with one output per format; 'es' is the one format asked for,
  // so the first entry is the one to take.
  const [bundle] = output as Rolldown.RolldownOutput[];
  return bundle.output[0].code;
}

/**
 * Runs a script of the kit in a browser without a window. It draws on the processor, so it gives
 * the same picture everywhere. The page can fetch whatever is in `files` at that time.
 */
export async function openPage(entry: string, files: Map<string, string | Uint8Array>) {
  files.set('page.js', await pageScript(entry));
  const browser = await chromium.launch({
    executablePath: findChromium(),
    args: ['--use-gl=angle', '--use-angle=swiftshader', '--enable-unsafe-swiftshader'],
  });
  const page = await browser.newPage({ viewport: { width: 400, height: 300 } });
  page.on('pageerror', error => console.error('studio:', error.message));
  await page.route(`${PAGE}/**`, route => {
    const name = new URL(route.request().url()).pathname.slice(1);
    if (!name) {
      const body = '<!doctype html><script type="module" src="/page.js"></script>';
      return route.fulfill({ contentType: 'text/html', body });
    }
    // Looked up at each request, so entries added after openPage has returned are served too. The
    // key is the path without its leading slash: /a/b.png needs the key a/b.png.
    const body = files.get(name);
    if (body === undefined) return route.fulfill({ status: 404 });
    const contentType = TYPES[name.split('.').pop() as keyof typeof TYPES];
    return route.fulfill({ contentType, body: Buffer.from(body) });
  });
  await page.goto(PAGE, { timeout: 120_000 });
  return { page, close: () => browser.close() };
}

export const bytesOf = (dataUrl: string) =>
  Buffer.from(dataUrl.slice(dataUrl.indexOf(',') + 1), 'base64');
