import { spokenClips } from './clips';
import { EFFECTS, effectRecipe, playEffect } from './effects';
import { speak, speechRecipe } from './speak';

export interface ClipJob {
  /** Address of the clip below `public/`. */
  file: string;
  /** Everything that shapes the clip; when it changes, the clip is made again. */
  recipe: unknown;
  /** Makes the sound and answers where it lies. */
  make: (workFolder: string) => Promise<string>;
}

export const clipJobs = (modelFolder: string): ClipJob[] => [
  ...spokenClips().map(({ file, text, role }) => ({
    file,
    recipe: [text, speechRecipe(role)],
    make: (work: string) => speak(text, role, { models: modelFolder, work }),
  })),
  ...Object.entries(EFFECTS).map(([file, effect]) => ({
    file,
    recipe: effectRecipe(effect),
    make: (work: string) => playEffect(effect, work),
  })),
];
