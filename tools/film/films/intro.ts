/*
 * Stages the opening film as two shots over one village: a dark that closes on the clearing, then
 * an elder who calls a child as the light comes back. For a given second, theMurkFalls or
 * theElderCalls builds the whole moment afresh and keeps nothing from the frame before. Seconds
 * run on from the start of the film through both shots, so the beats below time pictures, spoken
 * lines and score together.
 */
import { wave } from '../../art/figure/clips';
import { walking } from '../../art/figure/motions';
import { POSES, type Pose } from '../../art/figure/poses';
import { DEER_CLIPS } from '../../art/nature/walking-deer';
import { add, clamp, lerp, scale, smooth, sub, unit, type V3 } from '../../art/shapes/math';
import type { Mouth } from '../lip-sync';
import { mouthName } from '../models/mouths';
import type { Film, Moment, Placed, Puff } from '../script';
import {
  between,
  blended,
  doing,
  flyingDove,
  glints,
  grove,
  inPose,
  onModel,
  put,
  sailsOf,
  waving,
  woods,
} from '../staging';
import { introScore } from './intro-score';

/** A phone held upright shows only the middle third, so the story runs along the path. */

const MURK_COMES = 5.2;
const CUT = 10.25;
const CHILD_COMES = 12.4;
const LIGHT_RETURNS = 15.2;
const END = 19.5;

/**
 * Both shots veil themselves in this colour. The first is fully covered at 10.2 s, just before the
 * cut at 10.25, and the second starts covered and clears in 0.7 s, which hides the jump of the
 * camera.
 */
const MIST = '#4a487c';
/**
 * The tower stands in the scenery while its sails turn among the actors, so both must be placed
 * from this one value.
 */
const MILL = put('millTower', 7.6, -7.5, -0.4, 1.25);

const KINGDOM: Placed[] = [
  put('meadow', 0, 0, 0, 1.5),
  put('councilHouse', 0, -9),
  MILL,
  put('terem', -8.2, -7.5, 0.45),
  put('logHouse', -7.6, 0.2, 0.95),
  put('cottage', 8.4, 0, -0.9, 0.9),
  put('marketStall', 4.4, -3.2, -0.6, 0.8),
  put('sacredBirch', -4.6, -13, 0, 1.25),
  ...grove('rowan', [
    [-11.5, 4.5, 0.9],
    [12.5, 5, 0.95],
  ]),
  ...grove('forestBirch', [
    [4.2, -13, 1.4],
    [-13, -3, 1.2],
    [13, -5, 1.2],
  ]),
  ...grove('kalina', [
    [-3.6, -4.4, 0.6],
    [-5.4, 5.5, 0.55],
    [5.8, 5.2, 0.6],
  ]),
  ...woods(30, 15),
];

const CLOUDS: V3[] = [
  [-19, 12, -34],
  [-13, 17.5, -40],
  [14, 13, -36],
  [23, 12, -32],
  [-28, 11, -30],
  [30, 17, -40],
];

/** As the Murk comes they swell and close over the hall. */
const clouds = (seconds: number, gloom: number): Placed[] =>
  CLOUDS.map(([x, y, z]) => ({
    model: 'cloud',
    at: [x * (1 - 0.5 * gloom) + seconds * 0.15, y - 2 * gloom, z + 16 * gloom],
    size: 2.3 + 1.6 * gloom,
  }));

/** Banks of mist that keep to the edge of the clearing. */
function mist(seconds: number, middle: V3, radius: number, opacity: number): Puff[] {
  return Array.from({ length: 22 }, (_, i) => {
    const angle = i * 2.4 + seconds * (i % 2 ? 0.07 : -0.05);
    // Four rings, 2.5 to 8.5 beyond the radius. The depth below is kept negative, behind the
    // middle, except for every fifth puff, which comes forward by at most 0.3 of its distance.
    const far = radius + 2.5 + (i % 4) * 2;
    return {
      at: add(middle, [
        Math.sin(angle) * far,
        0.3 + (i % 3) * 0.5,
        -Math.abs(Math.cos(angle)) * far * (i % 5 ? 1 : -0.3),
      ]),
      radius: 2.2 + (i % 3) * 0.7,
      colour: i % 2 ? '#7c78b8' : '#5d5a9c',
      opacity,
    };
  });
}

const DOWNCAST: Pose = { ...POSES.modest, spine: [6, 0, 0], head: [16, 0, 5], armDown: [30, 30] };
const LOOKING_UP: Pose = { ...POSES.modest, spine: [-5, 0, 0], head: [-20, 12, 0] };

/**
 * The order counts: each one reacts 0.15 s after the one before, so the villager is 0.45 s behind
 * the girl.
 */
const FOLK = [
  put('girl', 0.75, 1.2, -0.15),
  put('boy', -0.7, 1.5, 0.2),
  put('darkHairedGirl', -2.5, -0.6, 0.4),
  put('villager', 2.6, -0.4, -0.4),
];

function folk(seconds: number): Placed[] {
  const people = FOLK.map((placed, i) => {
    const time = seconds - i * 0.15;
    // Two blends in a row: waving gives way to looking up between 5.6 and 6.5 s, and that to the
    // bowed pose between 8 and 9.2 s, counted in each one's delayed time. The second must start
    // from the result of the first, or the upward look would be lost.
    const startled = blended(
      waving(seconds * 0.7 + i * 0.3),
      LOOKING_UP,
      smooth(MURK_COMES + 0.4, MURK_COMES + 1.3, time),
    );
    return inPose(placed, blended(startled, DOWNCAST, smooth(8, 9.2, time)));
  });
  const deer = doing(put('walkingDeer', 3.7, 2.4, -0.8, 0.9), DEER_CLIPS.idle, seconds / 5);
  return [...people, deer].map(placed => ({ ...placed, shaded: true }));
}

const doves = (seconds: number): Placed[] =>
  [0, 1, 2, 3, 4].flatMap(i => {
    // A later dove flies a like path further back. A negative time just puts it before the
    // starting point, so at 0 s the last one is at x -7.9.
    const time = seconds - i * 0.28;
    const at: V3 = [-5 + time * 2.6, 4.4 + time * 0.5 + (i % 2) * 0.6, 5 - time * 1.1 + (i % 3)];
    return flyingDove(at, 2, seconds * 3 + i * 0.37);
  });

function theMurkFalls(seconds: number): Moment {
  const descent = lerp(seconds / CUT, smooth(-2, CUT - 1, seconds), 0.7);
  const gloom = smooth(MURK_COMES - 0.4, 8.2, seconds);
  // The power makes the dark rush in first and creep at the end: halfway through the ease, at 7.1
  // s, 0.5 ** 2.6 leaves about 15 of the 90. The mist gets this value held between 2 and 12, so
  // its banks neither start far off nor meet in the middle.
  const radius = 90 * (1 - smooth(MURK_COMES - 1.8, 10.8, seconds)) ** 2.6 - 0.5 * gloom;
  const clearing: V3 = [0, 0, 1.3];
  const windless = clamp(seconds - MURK_COMES, 0, 3.5);
  // The sum of a speed that falls evenly to nothing: 3.5 s after the dark comes, 1 - 2 * 3.5 / 7
  // is 0, so the sails stop without a jerk and stay at 0.6 * 6.95 = 4.17.
  const sailTurns = 0.6 * (Math.min(seconds, MURK_COMES) + windless - windless ** 2 / 7);
  // With the larger limit first, smooth falls instead of rising, so the title fades in from 0.3 to
  // 1.3 s and out from 3.7 to 4.6 s.
  const title = smooth(0.3, 1.3, seconds) * smooth(4.6, 3.7, seconds);
  const camera = {
    from: between([-2.2, 7.5, 23], [0, 2.2, 10.5], descent),
    to: between([0, 5.2, -6], [0, 2.9, -6], descent),
    angle: 38,
  };
  const ahead = add(camera.from, scale(unit(sub(camera.to, camera.from)), 3));
  return {
    camera,
    actors: [
      ...folk(seconds),
      ...clouds(seconds, gloom),
      ...doves(seconds),
      sailsOf(MILL, sailTurns),
    ],
    murk: { clearing, radius, gloom },
    puffs: [
      ...mist(seconds, clearing, clamp(radius, 2, 12), 0.13 * gloom),
      {
        at: add(ahead, [0, 0.72, 0]),
        radius: 0.075,
        colour: '#fff6e3',
        opacity: title,
        text: 'Calcarion',
      },
    ],
    veil: { colour: MIST, opacity: smooth(CUT - 0.7, CUT - 0.05, seconds) },
  };
}

const ELDER = put('elder', -0.05, 2, 0.08);
/**
 * Fixed to where the elder stands, not to his pose. elderPose therefore gestures with just the
 * first arm of each pair; lifting the other would leave the glow, the lamp and the rising signs
 * behind.
 */
const STAFF_SUN = onModel(ELDER, [-0.4, 1.42, 0.24]);
const SIGNS = ['1', '+', '2', '×', '3', '−', '4', '5', '÷', '6', '7', '8', '9'];

/** He beckons with his free hand, then turns to the child and at last to us. */
function elderPose(seconds: number, mouth: Mouth): Pose {
  const calling =
    smooth(CUT + 0.3, CUT + 1, seconds) * smooth(CHILD_COMES + 1.2, CHILD_COMES + 0.4, seconds);
  const attending =
    smooth(CHILD_COMES + 0.6, CHILD_COMES + 1.6, seconds) * smooth(17.4, 16.6, seconds);
  const { armForward, armTwist, elbow } = POSES.royal;
  return {
    ...POSES.royal,
    chest: [-2 + wave(seconds / 3), 0, 0],
    head: [
      wave(seconds / 1.7) * 2 - mouth.opening * 0.25 + 3 * attending,
      26 * attending,
      wave(seconds / 4) * 3,
    ],
    armForward: [armForward[0] + 34 * calling, armForward[1]],
    armTwist: [armTwist[0] - 20 * calling, armTwist[1]],
    elbow: [elbow[0] + (46 + 22 * wave(seconds * 1.1)) * calling, elbow[1]],
  };
}

function child(seconds: number): Placed {
  const way = clamp((seconds - CHILD_COMES) / 2.2);
  const arrived = smooth(0.86, 1, way);
  const toUs = smooth(16.6, 17.6, seconds);
  // Needs seconds from CHILD_COMES on, as theElderCalls sees to: before that, % would give a
  // negative phase. The steps melt into standing over the last 14 percent of the walking time,
  // which ends at 14.6 s.
  const listening = blended(walking(((seconds - CHILD_COMES) * 1.5) % 1), POSES.modest, arrived);
  const at = between([2.9, 0, 2.9], [0.6, 0, 2.3], 1 - (1 - way) ** 1.25);
  const turnRad = lerp(lerp(-1.82, -1.5, arrived), -0.2, toUs);
  const pose = blended(listening, wavingLeft(seconds * 0.8), toUs);
  return inPose({ model: 'wanderer', at, turnRad, size: 0.8, shaded: true }, pose);
}

/** His right hand would hit the elder. */
function wavingLeft(phase: number): Pose {
  const pose = waving(phase);
  const swapped = (pair: Pose['elbow'] = [0, 0]): [number, number] => [pair[1], pair[0]];
  return {
    ...pose,
    armDown: swapped(pose.armDown),
    armTwist: swapped(pose.armTwist),
    elbow: swapped(pose.elbow),
  };
}

function risingSigns(seconds: number): Puff[] {
  return SIGNS.flatMap((text, i) => {
    // Age runs from 0 to 1 in 3.2 s, and each sign sets out 0.27 s after the last: the first at
    // 14.3 s, the thirteenth at 17.54 s, still rising when the film ends.
    const age = (seconds - LIGHT_RETURNS + 0.9 - i * 0.27) / 3.2;
    if (age < 0 || age > 1) return [];
    const out = 1 - (1 - age) ** 2;
    const at = add(STAFF_SUN, [
      (0.55 + Math.sin(i * 2.4) * 1.25) * out ** 1.5,
      out * (1.05 + (i % 3) * 0.25),
      0,
    ]);
    const opacity = smooth(0, 0.1, age) * smooth(1, 0.75, age);
    const radius = 0.04 + 0.1 * out;
    return [
      { at, radius: radius * 1.9, colour: '#ffb648', opacity: opacity * 0.6, shines: true },
      { at, radius, colour: '#ffe27a', opacity, text },
    ];
  });
}

function theElderCalls(seconds: number, mouth: Mouth): Moment {
  const back = smooth(CHILD_COMES - 1, END + 0.6, seconds);
  // Drives the clearing from 2.4 to 19.4 and the gloom from 1 to 0.3, both done by 18.7 s.
  const dawn = smooth(LIGHT_RETURNS, END - 0.8, seconds);
  // The far woods stay dim: winning them back is the game.
  const radius = 1.5 + 0.9 * smooth(CHILD_COMES, LIGHT_RETURNS, seconds) + 17 * dawn ** 1.8;
  // Peaks at LIGHT_RETURNS after a rise of one second, then sinks until END. It swells the glow
  // and takes the lamp from 0.5 to 1.
  const flare =
    smooth(LIGHT_RETURNS - 1, LIGHT_RETURNS, seconds) * smooth(END, LIGHT_RETURNS, seconds);
  const gloom = 1 - 0.7 * dawn;
  const pose = elderPose(seconds, mouth);
  const glow = { at: STAFF_SUN, colour: '#ffc45c', shines: true };
  return {
    camera: {
      from: between([-0.12, 1.32, 5.1], [0.12, 1.6, 8.4], back),
      to: between([-0.18, 1.15, 2], [0.14, 1.5, 2], back),
      angle: 33,
    },
    actors: [
      inPose({ ...ELDER, shaded: true }, pose),
      inPose({ ...ELDER, model: mouthName('elder', mouth) }, pose),
      sailsOf(MILL, 0.12 * Math.max(0, seconds - LIGHT_RETURNS - 1) ** 2),
      ...(seconds > CHILD_COMES ? [child(seconds)] : []),
    ],
    murk: { clearing: [0, 0, 2.2], radius, gloom },
    lamp: { at: add(STAFF_SUN, [-0.1, 0.1, 0.45]), strength: 0.5 + 0.5 * flare },
    puffs: [
      { ...glow, radius: 0.4 + 0.45 * flare + 0.02 * wave(seconds), opacity: 0.55 },
      { ...glow, radius: 0.12, colour: '#fff2c2', opacity: 0.6 },
      ...glints(26, [0, 1, 2], [1.6, 0.9, 0.8], seconds / 4),
      ...risingSigns(seconds),
    ],
    veil: { colour: MIST, opacity: smooth(CUT + 0.7, CUT, seconds) },
  };
}

export const INTRO: Film = {
  file: '_gen/cutscene/INTRO_CUTSCENE_16x9.mp4',
  width: 1280,
  height: 720,
  coarseness: 30,
  shots: [
    {
      untilSeconds: CUT,
      scenery: KINGDOM,
      lit: { at: [0, 2, -4], radius: 21 },
      momentAt: theMurkFalls,
    },
    {
      untilSeconds: END,
      scenery: KINGDOM,
      lit: { at: [0, 2, -4], radius: 16 },
      momentAt: theElderCalls,
    },
  ],
  speech: {
    role: 'elder',
    lines: [
      { atSeconds: 0.9, text: 'Once, our kingdom was bright with numbers.' },
      { atSeconds: MURK_COMES + 0.3, text: 'Then the Murk fell, and we forgot how to count.' },
      { atSeconds: CUT + 0.7, text: 'Come, child. We need you.' },
      { atSeconds: LIGHT_RETURNS - 0.7, text: 'Every answer you find brings back the light.' },
    ],
  },
  score: introScore(MURK_COMES, CUT, LIGHT_RETURNS),
};
