/*
 * Films a speaker from the front while she talks, sways and blinks. For each frame, talking takes
 * the second and the mouth found for it, and lays that mouth over one of two bodies, eyes open or
 * shut.
 */
import { wave } from '../../art/figure/clips';
import { POSES, type Pose } from '../../art/figure/poses';
import type { Mouth } from '../lip-sync';
import { mouthName } from '../models/mouths';
import type { Film, Moment } from '../script';
import { glints, grove, inPose, put, woods } from '../staging';

const END = 11.5;
const BLINKS = [1.9, 4.6, 7.4, 10.1];
const BLINK_SECONDS = 0.13;

function talking(seconds: number, mouth: Mouth): Moment {
  // The sways have periods of different lengths, from 1.9 to 7 s, so they drift against each other
  // and the movement does not visibly repeat.
  const pose: Pose = {
    ...POSES.modest,
    spine: [wave(seconds / 3.2), wave(seconds / 7) * 3, -1 + wave(seconds / 5.1)],
    head: [1 + wave(seconds / 1.9) * 2, wave(seconds / 4.3) * 5 - 4, wave(seconds / 5.7) * 4],
  };
  // Swaps the whole body model: from 4.6 up to but not including 4.73 s, for instance, the eyes
  // are shut while mouth and pose go on unbroken.
  const blinking = BLINKS.some(start => seconds >= start && seconds < start + BLINK_SECONDS);
  return {
    camera: { from: [0, 1.38, 5], to: [0, 1.3, 2], angle: 17.5 },
    actors: [blinking ? 'vasilisaBlinking' : 'vasilisa', mouthName('vasilisa', mouth)].map(model =>
      inPose(put(model, 0, 2, 0.1), pose),
    ),
    puffs: glints(14, [0, 1.2, 1.5], [0.7, 0.5, 0.3], seconds / 5).map(glint => ({
      ...glint,
      behind: true,
    })),
  };
}

export const VASILISA_TALKING: Film = {
  file: '_gen/mentors/vasilisa_talking.mp4',
  width: 540,
  height: 540,
  coarseness: 27,
  shots: [
    {
      untilSeconds: END,
      scenery: [
        put('meadow', 0, 0, 0, 1.5),
        ...grove('sacredBirch', [
          [-2.6, -11, 0.7],
          [3, -14, 0.75],
        ]),
        ...grove('kalina', [
          [-2, -7, 0.7],
          [2.2, -8, 0.8],
        ]),
        ...woods(24, 24),
      ],
      lit: { at: [0, 1, -10], radius: 10 },
      backdrop: { blurPixels: 5 },
      momentAt: talking,
    },
  ],
  speech: {
    role: 'vasilisa',
    lines: [
      { atSeconds: 0.4, text: 'Hello, dear friend. I am Vasilisa.' },
      { atSeconds: 3.8, text: 'Nobody is born wise. We learn one small step at a time.' },
      { atSeconds: 9, text: 'I believe in you.' },
    ],
  },
};
