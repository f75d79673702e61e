import { basename } from 'node:path';
import {
  ELDER_INTRO,
  GUIDE_FOLDER,
  guideLines,
  NARRATIONS,
} from '../../src/world3d/adventure/story-lines';

const WORLD_FOLDER = 'prototype_3d_empire/';

export const GUIDE_MANIFEST = `public/${WORLD_FOLDER}${GUIDE_FOLDER}manifest.json`;

export const guideManifest = (): Record<string, string> =>
  Object.fromEntries(guideLines().map(({ text, file }) => [text, basename(file)]));

/** A line of the banner without what is only there for the eye. */
export const forTheEar = (shown: string): string =>
  shown
    .replace(/” — .*$|[“”✨]/gu, '')
    .replaceAll('’', "'")
    .replace(/ —|\b…/g, ',')
    .replaceAll('…', '')
    // The engines would spell these out, letter by letter.
    .replace(/\b[A-Z]{2,}\b/g, word => word.toLowerCase())
    .replaceAll('Hmph', 'Humph')
    .trim();

export const worldClips = () =>
  [...guideLines(), ELDER_INTRO, ...NARRATIONS].map(({ file, text, speaker }) => ({
    file: WORLD_FOLDER + file,
    text: forTheEar(text),
    role: speaker,
  }));
