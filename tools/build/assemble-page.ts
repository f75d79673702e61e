import { existsSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { buildInlineScript } from './page-scripts.ts';

const INCLUDE = /^([ \t]*)<!-- include (\S+) -->$/gm;
const INLINE = /<!-- script (\S+) -->/g;

/** Celebrations need a player only where somebody has added animation files. */
const animationPlayer = () =>
  existsSync('public/lottie') ? '<script src="js/lottie.js" defer vite-ignore></script>' : '';

/** Puts the included markup and the inline scripts into the frame of a page. */
export async function assemblePage(frame: string): Promise<string> {
  const files = [...frame.matchAll(INCLUDE)].map(match => match[2] as string);
  const parts = new Map(
    await Promise.all(
      files.map(async file => [file, await readFile(file, 'utf8')] as [string, string]),
    ),
  );
  let page = frame.replace(INCLUDE, (_, indent: string, file: string) =>
    (parts.get(file) as string).trimEnd().replace(/^(?=.)/gm, indent),
  );
  for (const [mark, entry] of [...page.matchAll(INLINE)]) {
    const script = await buildInlineScript(entry as string);
    page = page.replace(mark, () => `<script>${script}</script>`);
  }
  return page.replace('<!-- animation player -->', animationPlayer());
}
