/*
 * Brings drawings, painted pixels and photographs into the file format that their name asks for.
 * All three paths end in printed, except that an SVG drawing is passed on as its own text.
 */
import { Buffer } from 'node:buffer';
import sharp, { type Sharp } from 'sharp';
import type { Bitmap, Drawing, Photograph, Printing } from './art-set';

/** Pictures are served small. */
function printed(picture: Sharp, { file, width, quality = 80, exact }: Printing): Promise<Buffer> {
  if (width) picture.resize(width, undefined, { kernel: 'lanczos3' });
  if (file.endsWith('.webp')) picture.webp({ quality, alphaQuality: 80, effort: 6 });
  else if (file.endsWith('.jpg')) picture.jpeg({ quality, mozjpeg: true });
  else if (exact) picture.png({ compressionLevel: 9 });
  else picture.png({ palette: true, colours: 128, dither: 0.7, effort: 10 });
  return picture.toBuffer();
}

export async function drawn(drawing: Drawing): Promise<Buffer> {
  const text = Buffer.from(await drawing.draw());
  return drawing.file.endsWith('.svg') ? text : printed(sharp(text), drawing);
}

export async function painted(bitmap: Bitmap): Promise<Buffer> {
  const { data, ...raw } = await bitmap.paint();
  return printed(sharp(data, { raw }), bitmap);
}

/** Lays what the studio took over its backdrop. */
export async function developed(taken: Buffer, photograph: Photograph): Promise<Buffer> {
  const { shot, backdrop } = photograph;
  if (!backdrop) return printed(sharp(taken), photograph);
  // The backdrop is stretched to the exact size of the shot, because sharp refuses to lay a larger
  // picture over a smaller one.
  const behind = sharp(Buffer.from(backdrop)).resize(shot.width, shot.height, { fit: 'fill' });
  // The joined picture is written out and read again. Sharp resizes before it composites, whatever
  // the order of the calls, so printed would otherwise shrink the backdrop before the shot is laid
  // on it.
  const whole = await behind
    .composite([{ input: taken }])
    .removeAlpha()
    .png()
    .toBuffer();
  return printed(sharp(whole), photograph);
}
