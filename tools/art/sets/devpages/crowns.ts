/*
 * Makes two variants of the crown emblem, one by exchanging colours in its SVG text, one as a
 * bitmap of large dots.
 */
import sharp from 'sharp';
import type { Pixels } from '../../art-set';
import { crown } from '../../flat/emblems';

const SILVER_FOR_GOLD = {
  '#ffe08a': '#f6f9fc',
  '#f8c23c': '#cfd9e3',
  '#d9962a': '#9eadbc',
  '#a9650f': '#66788a',
};

export const silverCrown = (): string =>
  Object.entries(SILVER_FOR_GOLD).reduce(
    (text, [gold, silver]) => text.replaceAll(gold, silver),
    crown(),
  );

const DOTS = 24;
const DOT_SIZE = 8;

export async function pixelCrown(): Promise<Pixels> {
  // Shrinking and enlarging need two runs, because one sharp pipeline keeps only a single resize.
  const dots = await sharp(Buffer.from(crown())).resize(DOTS).png().toBuffer();
  const { data, info } = await sharp(dots)
    .resize(DOTS * DOT_SIZE, undefined, { kernel: 'nearest' })
    .raw()
    .toBuffer({ resolveWithObject: true });
  // Alpha is every fourth byte; 127 becomes clear, 128 solid.
  for (let alpha = 3; alpha < data.length; alpha += 4) data[alpha] = data[alpha] < 128 ? 0 : 255;
  return { width: info.width, height: info.height, channels: 4, data };
}
