/*
 * Describes pictures as plain data: which models stand where, the size of the picture, the camera
 * and the light. Nothing is drawn here. Items name their models by string, so a name must match a
 * key built in `models.ts`, such as `sofia-happy`, and the compiler does not notice a wrong one.
 * Functions serve the pictures that come in several variants, constants those with one fixed form.
 * `VILLAGE` is shared by `village` and `skyline`, so moving a house there changes both.
 */
import type { Mood } from '../../people/archimedes';
import type { Who } from '../../people/ruler';
import type { V3 } from '../../shapes/math';
import type { Item, Shot } from '../../studio';

/** The whole figure, feet on the lower edge; the same frame for every rank. */
export const avatar = (rank: string, who: Who): Shot => ({
  items: [{ model: `${rank}-${who}`, turnRad: 0.3 }],
  width: 480,
  height: 720,
  camera: { from: [0, 1.02, 9], to: [0, 0.9, 0], angle: 11.9 },
  lit: { at: [0, 0.85, 0], radius: 1.1 },
  floorShadow: { depth: 0.6, reach: 0.68 },
});

/** The game shows Sofia larger than Archimedes, so she fills less of her picture. */
const PORTRAIT_CAMERAS: Record<string, Shot['camera']> = {
  archimedes: { from: [0, 1.34, 6], to: [0.02, 1.205, 0], angle: 8.3 },
  sofia: { from: [0, 1.34, 6], to: [0.02, 1.336, 0], angle: 11.4 },
};

/** Head and shoulders that touch the lower edge. */
export const portrait = (id: string, mood: Mood): Shot => ({
  items: [{ model: `${id}-${mood}`, turnRad: id === 'archimedes' ? 0.28 : 0.2 }],
  width: 640,
  height: 640,
  passes: 40,
  camera: PORTRAIT_CAMERAS[id] as Shot['camera'],
  lit: { at: [0, 1.1, 0], radius: 0.85 },
});

/**
 * Sets copies of one model on the ground and turns each by its place in the list, so that they do
 * not look alike. The third spruce of the village stands at [-11, 0, -10] in size 2.2, turned by 2
 * * 1.7 = 3.4 radians. The turns are the same on each run, but a row inserted in the middle turns
 * those after it.
 */
const around = (model: string, places: [x: number, z: number, size: number][]): Item[] =>
  places.map(([x, z, size], i) => ({ model, at: [x, 0, z], size, turnRad: i * 1.7 }));

/** The village from its path: people near, houses round the town hall, woods and hills behind. */
const VILLAGE: Item[] = [
  { model: 'meadow' },
  { model: 'town-hall', at: [0, 0, -6.5] },
  { model: 'izba', at: [-5.6, 0, -3], turnRad: 0.62 },
  { model: 'windmill', at: [6.3, 0, -5.4], turnRad: -0.5 },
  { model: 'market', at: [4.9, 0, -0.7], turnRad: -0.8, size: 0.82 },
  ...around('spruce', [
    [-9, -6, 1.7],
    [-7.5, -9, 2],
    [-11, -10, 2.2],
    [-4.6, -11.5, 1.9],
    [4.6, -11.5, 2.1],
    [9.5, -10, 2.2],
    [11.5, -7, 1.9],
    [8.8, -8, 1.6],
    [-13.5, -7, 2],
    [1.5, -13.5, 2],
    [-1.8, -14, 2.2],
    [13.5, -11, 2.3],
  ]),
  ...around('birch', [
    [-3.3, -7.6, 1.4],
    [3.4, -7.6, 1.35],
    [-9.4, -3, 1.35],
  ]),
  ...around('autumn-birch', [[8.6, -1.4, 1.3]]),
];

/**
 * Kept apart from `VILLAGE` because `skyline` takes the houses and woods without these figures.
 */
const VILLAGERS: Item[] = [
  { model: 'waving-boy', at: [-1.55, 0, 0.7], turnRad: 0.3 },
  { model: 'peasant-girl', at: [1.45, 0, 0.5], turnRad: -0.25 },
  { model: 'king-boy', at: [-2.75, 0, -0.7], turnRad: 0.4 },
  { model: 'deer', at: [2.85, 0, 0.1], turnRad: -0.55, size: 0.8 },
];

/**
 * The caller chooses the picture's size, the angle, the point looked at and the clouds, so that
 * pictures of different proportions can each frame the scene. The camera's standpoint, the haze
 * and the light stay fixed, which keeps them views of the same place.
 */
export const village = (
  width: number,
  height: number,
  angle: number,
  to: V3,
  clouds: Item[],
): Shot => ({
  items: [...VILLAGE, ...VILLAGERS, ...clouds],
  width,
  height,
  passes: 20,
  camera: { from: [0, 3, 12.6], to, angle },
  lit: { at: [0, 1.5, -2], radius: 15 },
  haze: { colour: '#e6dfc4', from: 18, to: 62 },
  light: { keyFrom: [-0.62, 0.6, 0.72], key: 2.75, sky: 0.72, saturation: 1.1 },
});

/** One building on transparent ground, seen a little from above. */
export const building = (model: string, angle: number, middle: number): Shot => ({
  items: [{ model, turnRad: -0.5 }],
  width: 720,
  height: 720,
  passes: 20,
  camera: { from: [0, middle + 7, 22], to: [0, middle, 0], angle },
  lit: { at: [0, 2, 0], radius: 4.5 },
  floorShadow: { depth: 0.6, reach: 4.2 },
  light: { lamps: 0.25 },
});

/**
 * `size` becomes the camera's angle, so a larger number widens the view and makes the prize look
 * smaller. `middle` is the height that the camera looks at, and should rise with a taller prize.
 */
export const prize = (model: string, size: number, middle: number): Shot => ({
  items: [{ model, turnRad: -0.35 }],
  width: 480,
  height: 480,
  camera: { from: [0, 2.6, 7], to: [0, middle, 0], angle: size },
  lit: { at: [0, 0.4, 0], radius: 1.3 },
  floorShadow: { depth: 0.6, reach: 1.25 },
  light: { mirror: 0.7 },
});

/**
 * The same village from farther back, at z 15 instead of 12.6, under a blue and much weaker key
 * light (0.85 against 2.75) with strong lamps. Two aether towers at stages 4 and 2 and a second
 * izba are added after the shared items, so `village` does not show them.
 */
export const skyline: Shot = {
  items: [
    ...VILLAGE,
    { model: 'aether-4', at: [-2.9, 0, -8.6], size: 1.15 },
    { model: 'izba', at: [-10.5, 0, -5], turnRad: 0.9 },
    { model: 'aether-2', at: [10.4, 0, -7] },
  ],
  width: 1120,
  height: 540,
  passes: 24,
  camera: { from: [0, 3.4, 15], to: [0, 3.3, 0], angle: 25 },
  lit: { at: [0, 1.5, -3], radius: 15 },
  haze: { colour: '#2c6074', from: 16, to: 60 },
  light: {
    keyFrom: [0.5, 0.8, 0.4],
    colour: '#6b8ad6',
    key: 0.85,
    rim: 1,
    sky: 0.26,
    lamps: 1.5,
    saturation: 1.05,
  },
};

/** A row of things seen straight from the front. */
export const row = (items: Item[], width: number, height: number, frame: number): Shot => ({
  items,
  width: width * 2,
  height: height * 2,
  camera: { from: [0, frame / 2 + 1.1, 9], to: [0, frame / 2 - 0.2, 0], frame },
  lit: { at: [0, 0.6, 0], radius: 0.6 * frame * (width / height) },
  floorShadow: { depth: 0.6, reach: frame * 1.6 },
  light: { mirror: 0.6, lamps: 0.2 },
});

/** Sums earn coins, coins build houses, houses make a city. */
export const diagram = row(
  [
    { model: 'arithmetic', at: [-3.3, 0.42, 0], size: 0.42 },
    { model: 'arrow', at: [-1.98, 0.6, 0], size: 0.85 },
    { model: 'coin', at: [-0.9, 0.62, 0], size: 0.52 },
    { model: 'arrow', at: [0, 0.6, 0], size: 0.85 },
    { model: 'izba', at: [1.08, 0, 0], size: 0.34, turnRad: 0.4 },
    { model: 'arrow', at: [2.22, 0.6, 0], size: 0.85 },
    { model: 'town-hall', at: [3.48, 0, 0], size: 0.32, turnRad: -0.2 },
  ],
  480,
  130,
  2.5,
);

/**
 * Has its own list instead of `VILLAGE`: one building in each quarter round the origin, trees
 * between them and no meadow, only a floor shadow. The camera stands 20.4 above its target and 34
 * in front of it, so it looks down at about 31 degrees. Each call of `around` counts from 0 again,
 * so the birch and the first spruce are both unturned.
 */
export const quarter: Shot = {
  items: [
    { model: 'town-hall', at: [-3.2, 0, -3], turnRad: 0.5 },
    { model: 'windmill', at: [3.2, 0, -3.2], turnRad: 0.4 },
    { model: 'izba', at: [-4, 0, 3], turnRad: 0.6 },
    { model: 'market', at: [3.2, 0, 2.8], turnRad: 0.3 },
    ...around('birch', [[0.2, -5.4, 1.1]]),
    ...around('spruce', [
      [-7.2, -1.2, 1.1],
      [7, -0.6, 1.2],
      [-0.4, 0.6, 0.9],
    ]),
  ],
  width: 880,
  height: 660,
  passes: 20,
  camera: { from: [0, 22, 34], to: [0, 1.6, 0], angle: 18 },
  lit: { at: [0, 1.5, 0], radius: 9 },
  floorShadow: { depth: 0.6, reach: 9 },
  light: { lamps: 0.25 },
};
