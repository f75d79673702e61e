import { lessonClip } from '../../src/mentor/lesson-player/lesson-clips';
import { TUTORIALS } from '../../src/mentor/lessons/lesson-table';
import { mentorClip, type VoiceCategory } from '../../src/mentor/speech/mentor-voice';
import { numberClip } from '../../src/mentor/speech/number-speech';
import { SPOKEN_LINES } from '../../src/mentor/speech/spoken-lines';
import { SPOKEN_PHRASES } from '../../src/mentor/speech/spoken-phrases';
import type { Role } from './voices';
import { worldClips } from './world-clips';

export interface SpokenClip {
  /** Address of the clip below `public/`. */
  file: string;
  text: string;
  role: Role;
}

function numberClips(): SpokenClip[] {
  const numbers = Array.from({ length: 101 }, (_, number) => number);
  for (let hundreds = 200; hundreds <= 900; hundreds += 100) numbers.push(hundreds);
  const texts = { ...SPOKEN_PHRASES, ...Object.fromEntries(numbers.map(n => [n, String(n)])) };
  return Object.entries(texts).map(([name, text]) => ({
    file: numberClip(name),
    text,
    role: 'number',
  }));
}

const mentorClips = (): SpokenClip[] =>
  (['archimedes', 'sofia'] as const).flatMap(mentor =>
    Object.entries(SPOKEN_LINES[mentor]).flatMap(([category, lines]) =>
      lines.map((text, i) => ({
        file: mentorClip(mentor, category as VoiceCategory, i + 1),
        text,
        role: mentor,
      })),
    ),
  );

const LESSON_VOICES = [
  ['male', 'lessonMale'],
  ['female', 'lessonFemale'],
  ['plain', 'narrator'],
] as const;

const lessonClips = (): SpokenClip[] =>
  LESSON_VOICES.flatMap(([voice, role]) =>
    Object.entries(TUTORIALS).flatMap(([mode, lesson]) =>
      lesson.steps.map(({ speech }, step) => ({
        file: lessonClip(voice, mode, step),
        text: speech,
        role,
      })),
    ),
  );

/** Every clip that the game can ask for, said in the words of the game's own tables. */
export const spokenClips = (): SpokenClip[] => [
  ...numberClips(),
  ...mentorClips(),
  ...lessonClips(),
  ...worldClips(),
];
