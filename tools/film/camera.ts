import type { Buffer } from 'node:buffer';
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { bytesOf, openPage } from '../art/page';
import { studioTextures } from '../art/texture';
import { CLOSED, type Mouth } from './lip-sync';
import { modelText } from './models/model-files';
import { type Film, FRAMES_PER_SECOND, type Placed, type Shot } from './script';

const FONT = '@fontsource/calistoga/files/calistoga-latin-400-normal.woff2';

export interface Camera {
  /** Answers a JPEG. Frames of one shot should follow each other, since its stage is built anew. */
  take(film: Film, frame: number, mouths: Mouth[]): Promise<Buffer>;
  close(): Promise<void>;
}

export async function openCamera(): Promise<Camera> {
  const files = new Map<string, string | Uint8Array>(Object.entries(await studioTextures()));
  files.set('display.woff2', readFileSync(createRequire(import.meta.url).resolve(FONT)));
  const { page, close } = await openPage('../film/page/camera-page.ts', files);
  const supply = async (placed: Placed[]) => {
    for (const { model } of placed) {
      if (!files.has(`${model}.json`)) files.set(`${model}.json`, await modelText(model));
    }
  };
  let built: Shot | undefined;
  return {
    async take({ shots, width, height }, frame, mouths) {
      const seconds = frame / FRAMES_PER_SECOND;
      const shot = shots.find(({ untilSeconds }) => seconds < untilSeconds);
      if (!shot) throw new Error(`The film is over at ${seconds} s`);
      if (shot !== built) {
        const { scenery, lit, backdrop } = shot;
        await supply(scenery);
        await page.evaluate(
          wanted => window.filmCamera.build(wanted.stage, wanted.width, wanted.height),
          { stage: { scenery, lit, backdrop }, width, height },
        );
        built = shot;
      }
      const moment = shot.momentAt(seconds, mouths[frame] ?? CLOSED);
      await supply(moment.actors);
      return bytesOf(await page.evaluate(wanted => window.filmCamera.take(wanted), moment));
    },
    close,
  };
}
