/*
 * Builds the coin from turned profiles and flat plates: a raised rim round a sunken floor, with
 * rays, the letter, the plus and a ring of pearls on it. Turned parts are tipped to face the
 * front, and the plates already do. Shading and facing are settled once at the end, over the whole
 * mesh.
 */
import { Geometry } from '../shapes/geometry';
import { lathe, plate, plusOutline, rounded } from '../shapes/joinery';
import { clamp } from '../shapes/math';

const LETTER = [
  [-0.52, -0.42],
  [-0.31, -0.42],
  [-0.25, -0.22],
  [0.05, -0.22],
  [0.11, -0.42],
  [0.32, -0.42],
  [0.02, 0.46],
  [-0.22, 0.46],
];
const LETTER_HOLE = [
  [-0.19, -0.04],
  [-0.1, 0.22],
  [-0.01, -0.04],
];

/**
 * A lathe turns about the upright axis. This quarter turn makes a profile's height its depth
 * toward the viewer, so the rim's 0.165 becomes z 0.165.
 */
const flat = (mesh: Geometry) => mesh.move([0, 0, 0], [Math.PI / 2, 0, 0]);

/** The coin with A+, two units wide, seen from the front. */
export function coin(): Geometry {
  const mesh = new Geometry().add(
    flat(
      lathe(
        [
          [0, -0.14],
          [0.96, -0.14],
          [1, -0.11],
          [1, 0.1],
          [0.985, 0.14],
          [0.95, 0.165],
          [0.9, 0.165],
          [0.865, 0.14],
          [0.85, 0.07],
        ],
        72,
        'gold',
        { tint: 0.55 },
      ),
    ),
    flat(
      lathe(
        [
          [0.86, 0.075],
          [0, 0.075],
        ],
        72,
        'goldDeep',
        { tint: 0.3 },
      ),
    ),
  );
  for (let i = 0; i < 24; i++) {
    const a = (i / 24) * Math.PI * 2;
    const corner = (turn: number, r: number) => [Math.sin(a + turn) * r, Math.cos(a + turn) * r];
    const ray = [corner(-0.05, 0.5), corner(0.05, 0.5), corner(0.07, 0.69), corner(-0.07, 0.69)];
    // Set at 0.066, a little behind the floor at 0.075, so that no gap shows under the rays.
    mesh.add(plate(ray, 0.02, 'goldDeep', { edge: 0.012, tint: 0.7 }).move([0, 0, 0.066]));
  }
  const bright = { tint: 1, shade: 0.95 };
  mesh.add(
    plate(rounded(LETTER, 0.05), 0.17, 'gold', {
      ...bright,
      edge: 0.04,
      holes: [rounded(LETTER_HOLE, 0.02)],
    }).move([-0.06, -0.02, 0.07]),
    plate(rounded(plusOutline(0.18, 0.064), 0.03), 0.17, 'gold', { ...bright, edge: 0.035 }).move([
      0.4, 0.26, 0.07,
    ]),
  );
  const pearl = [
    [0.022, 0],
    [0.016, 0.018],
    [0, 0.024],
  ];
  // The pearls run at 0.745, clear of the rays that end at 0.69 and of the rim that begins at
  // 0.85.
  for (let i = 0; i < 28; i++) {
    const a = (i / 28) * Math.PI * 2;
    const dot = flat(lathe(pearl, 8, 'gold', { tint: 0.8 }));
    mesh.add(dot.move([Math.sin(a) * 0.745, Math.cos(a) * 0.745, 0.075]));
  }
  // Lighter toward the upper left, where the light comes from.
  return mesh.retint(([x, y], tint) => clamp(tint + 0.14 * (y - x))).faceOutward();
}
