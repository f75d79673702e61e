/*
 * Paints the shared palette images and makes two kinds of texture from them. The painting is kept
 * as a promise, so it happens once per process, even when callers overlap. `studioTextures` packs
 * the full-size maps as PNGs, while `phoneTexture` copies only the cells and strips a model uses
 * into a small image and answers where each vertex lies in it. A colour number of 0 or more means
 * a palette cell, a negative one an ornament strip.
 */
import { Buffer } from 'node:buffer';
import sharp, { type OverlayOptions, type Region } from 'sharp';
import { paintStrips } from './ornaments';
import { CELLS_ACROSS, paintColours } from './palette';
import type { Geometry } from './shapes/geometry';
import { clamp } from './shapes/math';

const STUDIO_SIZE = 1024;
const CELL = STUDIO_SIZE / CELLS_ACROSS;

const image = (pixels: Uint8Array, width: number, height: number, channels: 3 | 4) =>
  sharp(Buffer.from(pixels), { raw: { width, height, channels } });

async function paintStudio() {
  const { colours, finishes, lights } = paintColours(STUDIO_SIZE);
  const strips = await paintStrips(STUDIO_SIZE, CELL);
  strips.forEach((pixels, i) => {
    // Strips are stacked from the middle row down; the offset is in bytes, four to a pixel.
    const start = (STUDIO_SIZE / 2 + i * CELL) * STUDIO_SIZE * 4;
    colours.set(pixels, start);
    for (let at = start; at < start + pixels.length; at += 4) finishes.set([0, 200, 0, 100], at);
  });
  return { colours, finishes, lights };
}

let studio: ReturnType<typeof paintStudio> | undefined;

/** What the studio needs beside the models: colours, finishes (coat, rough, metal), sheen, lamps. */
export async function studioTextures(): Promise<Record<string, Buffer>> {
  const { colours, finishes, lights } = await (studio ??= paintStudio());
  const sheen = new Uint8Array(STUDIO_SIZE * STUDIO_SIZE * 3);
  // All three channels of a pixel repeat the fourth channel of its finish: byte 7 belongs to pixel
  // 2 and reads byte 11.
  for (let i = 0; i < sheen.length; i++) sheen[i] = finishes[Math.floor(i / 3) * 4 + 3];
  // A fourth channel would be multiplied into the other three on its way to the graphics card.
  const opaque = finishes.slice();
  // `opaque` is a copy because the kept finishes must not lose their sheen, which a later call
  // reads again.
  for (let i = 3; i < opaque.length; i += 4) opaque[i] = lights[i] = 255;
  const png = (pixels: Uint8Array, channels: 3 | 4) =>
    image(pixels, STUDIO_SIZE, STUDIO_SIZE, channels).png().toBuffer();
  return {
    'colours.png': await png(colours, 4),
    'finishes.png': await png(opaque, 4),
    'sheen.png': await png(sheen, 3),
    'lights.png': await png(lights, 4),
  };
}

const PHONE_CELL = 16;
const PHONE_STRIP = 24;

/** A small texture with only the colours a phone model uses, and the places of its vertices. */
export async function phoneTexture(model: Geometry): Promise<{ png: Buffer; places: number[] }> {
  const { colours } = await (studio ??= paintStudio());
  const source = image(colours, STUDIO_SIZE, STUDIO_SIZE, 4);
  // Each number once and in falling order, so cells come first, then strips from -1 down, and
  // equal models give equal layouts.
  const used = [...new Set(model.colour)].sort((a, b) => b - a);
  const cells = used.filter(number => number >= 0);
  const strips = used.filter(number => number < 0);
  // Strips need the length. Without them 5 cells make 4 to a row, hence two rows and an image of
  // 64 by 32.
  const width = strips.length ? 256 : 64;
  const perRow = width / PHONE_CELL;
  const cellsHeight = Math.ceil(cells.length / perRow) * PHONE_CELL;
  const height = cellsHeight + strips.length * PHONE_STRIP;

  const corners = new Map<number, [x: number, y: number]>();
  const pieces: OverlayOptions[] = [];
  const place = async (
    number: number,
    at: [number, number],
    from: Region,
    to: [width: number, height: number],
  ) => {
    corners.set(number, at);
    // Cloned, so that cutting one piece leaves the source whole for the next.
    const input = await source
      .clone()
      .extract(from)
      .resize(...to, { fit: 'fill', kernel: 'mitchell' })
      .png()
      .toBuffer();
    pieces.push({ input, left: at[0], top: at[1] });
  };
  for (const [i, number] of cells.entries()) {
    const left = (number % CELLS_ACROSS) * CELL;
    const top = Math.floor(number / CELLS_ACROSS) * CELL;
    await place(
      number,
      [(i % perRow) * PHONE_CELL, Math.floor(i / perRow) * PHONE_CELL],
      { left, top, width: CELL, height: CELL },
      [PHONE_CELL, PHONE_CELL],
    );
  }
  for (const [i, number] of strips.entries()) {
    // Finds the row where `paintStudio` laid the strip: -1 is the first, at the middle of the
    // image.
    const top = STUDIO_SIZE / 2 + (-1 - number) * CELL;
    await place(
      number,
      [0, cellsHeight + i * PHONE_STRIP],
      { left: 0, top, width: STUDIO_SIZE, height: CELL },
      [width, PHONE_STRIP],
    );
  }
  const png = await sharp({ create: { width, height, channels: 3, background: '#000' } })
    .composite(pieces)
    .png({ compressionLevel: 9 })
    .toBuffer();

  const places: number[] = [];
  model.colour.forEach((number, i) => {
    const [x, y] = corners.get(number)!;
    // Stay off the rim: the graphics card mixes neighbouring cells there.
    const inside = (t: number, size: number) => 0.8 + (size - 1.6) * clamp(t);
    // Image rows run downwards, so shade 1 sits at the top of its cell, 0.8 pixels in, and shade 0
    // at 15.2 of 16.
    const down = 1 - model.shade[i];
    // A strip spans the full width, so its tint serves directly as the coordinate and, unlike in a
    // cell, is not clamped.
    if (number < 0) places.push(model.tint[i], (y + inside(down, PHONE_STRIP)) / height);
    else {
      places.push(
        (x + inside(model.tint[i], PHONE_CELL)) / width,
        (y + inside(down, PHONE_CELL)) / height,
      );
    }
  });
  return { png, places };
}
