import { mkdirSync } from 'node:fs';
import sharp, { type OverlayOptions } from 'sharp';
import type { Camera } from './camera';
import { type Film, FRAMES_PER_SECOND } from './script';

const SHEET = '.look/film.png';
const CELL = { width: 800, height: 450 };

/** Single frames side by side, to judge a film before it costs minutes. Mouths stand half open. */
export async function contactSheet(
  camera: Camera,
  films: Film[],
  seconds: number[],
): Promise<string> {
  const cells: OverlayOptions[] = [];
  for (const film of films) {
    for (const frame of seconds.map(at => Math.round(at * FRAMES_PER_SECOND))) {
      const mouths = Array(frame + 1).fill({ opening: 3, round: false });
      cells.push({
        input: await sharp(await camera.take(film, frame, mouths))
          .resize({ ...CELL, fit: 'inside' })
          .toBuffer(),
        left: (cells.length % 2) * CELL.width,
        top: Math.floor(cells.length / 2) * CELL.height,
      });
    }
  }
  const size = { width: CELL.width * 2, height: CELL.height * Math.ceil(cells.length / 2) };
  mkdirSync('.look', { recursive: true });
  await sharp({ create: { ...size, channels: 3, background: '#222' } })
    .composite(cells)
    .toFile(SHEET);
  return SHEET;
}
