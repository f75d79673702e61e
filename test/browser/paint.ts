import type { BrowserContext, Frame, Page } from 'playwright-core';

/** What a page has asked of WebGL since it started. */
export interface PaintCount {
  calls: number;
  triangles: number;
  programs: number;
}

interface PaintWatch extends PaintCount {
  spared: boolean;
  /** While paint is spared: the next frame that draws is painted all the same. */
  wanted: boolean;
}

type Watched = typeof globalThis & { __paint: PaintWatch };

// A text, because the tools' compiler would put helpers of its own into a function.
const WATCH = `spared => {
  const watch = (globalThis.__paint = { calls: 0, triangles: 0, programs: 0, spared, wanted: false });
  const points = {
    drawArrays: a => a[2], drawElements: a => a[1],
    drawArraysInstanced: a => a[2] * a[3], drawElementsInstanced: a => a[1] * a[4],
  };
  let ending;
  for (const { prototype } of [WebGLRenderingContext, WebGL2RenderingContext]) {
    for (const name of [...Object.keys(points), 'clear', 'blitFramebuffer']) {
      const paint = prototype[name];
      if (!paint) continue;
      prototype[name] = function (...values) {
        if (points[name]) {
          watch.calls++;
          if (values[0] === this.TRIANGLES) watch.triangles += points[name](values) / 3;
        }
        if (watch.wanted) ending ??= Promise.resolve().then(() => { watch.wanted = false; ending = undefined; });
        if (!watch.spared || watch.wanted) paint.apply(this, values);
      };
    }
    const link = prototype.linkProgram;
    prototype.linkProgram = function (program) { watch.programs++; link.call(this, program); };
  }
}`;

/**
 * Counts the work of WebGL in every page of a device. Without a graphics chip one frame of a
 * 3D world takes a second, so its paint can be spared while everything else runs.
 */
export const watchPaint = (device: BrowserContext, spared: boolean): Promise<unknown> =>
  device.addInitScript(`(${WATCH})(${spared})`);

/** Puts an empty shader in the place of each. */
export const spareShaders = (device: BrowserContext): Promise<unknown> =>
  device.addInitScript(`{
    const { shaderSource } = WebGL2RenderingContext.prototype;
    WebGL2RenderingContext.prototype.shaderSource = function (shader) {
      shaderSource.call(this, shader, 'void main() {}');
    };
  }`);

export const paintCount = (page: Page | Frame): Promise<PaintCount> =>
  page.evaluate(() => {
    const { calls, triangles, programs } = (globalThis as Watched).__paint;
    return { calls, triangles, programs };
  });

/** Paints one frame where paint is spared, and takes a picture of the page. */
export async function takePicture(page: Page, path: string): Promise<void> {
  for (const frame of page.frames()) {
    await frame.evaluate(async () => {
      const watch = (globalThis as Watched).__paint;
      if (!watch?.spared || watch.calls === 0) return;
      watch.wanted = true;
      // A hidden or paused view draws nothing, so the wait has an end.
      for (let tries = 0; watch.wanted && tries < 40; tries++) {
        await new Promise(resolve => setTimeout(resolve, 50));
      }
    });
  }
  await page.screenshot({ path, timeout: 120_000 });
}
