/*
 * Models the deer as two meshes, body and head, and joins them. Each starts from distance shapes
 * that are melted together and then turned into triangles, with the coat's tint worked out from
 * the position. Parts in other colours, such as hooves, flecks, eyes and antlers, are made apart
 * and added. The head is built at about four times its final size round its own origin and is
 * shrunk and set on the neck only at the end, so its measures can't be compared with the body's.
 */
import { spot, stroke } from '../figure/face';
import type { Colour } from '../palette';
import { isFine } from '../shapes/detail';
import {
  bothSides,
  carved,
  common,
  ellipsoid,
  limb,
  melted,
  outward,
  placed,
  type Shape,
  strand,
  thicker,
  together,
  walkTo,
} from '../shapes/distance';
import { Geometry } from '../shapes/geometry';
import { clamp, smooth, type V3 } from '../shapes/math';
import { noise } from '../shapes/random';
import { type Clay, modelled } from '../shapes/surface-nets';

/** Back, belly, chest and tail are one colour in different tones, so no seam shows. */
function coatTint([x, y, z]: V3, n: V3): number {
  const side = Math.abs(x);
  const belly = smooth(0.78, 0.69, y) * smooth(0.55, 0.66, y) * smooth(0.13, 0.03, side);
  const between = smooth(0.3, 0.12, z) * smooth(-0.45, -0.3, z);
  const chest = smooth(0.1, 0.7, n[2]) * smooth(0.02, 0.2, z) * smooth(0.12, 0.02, side);
  const tail = smooth(-0.5, -0.55, z) * smooth(0.9, 0.95, y);
  return clamp(
    0.12 +
      0.06 * noise(x * 6, y * 6, z * 6) +
      0.85 * (belly * between + chest * smooth(0.6, 0.85, y)) +
      0.8 * tail,
  );
}

async function makeBody(): Promise<Geometry> {
  const trunk = melted(
    0.12,
    ellipsoid([0, 0.86, -0.1], [0.21, 0.23, 0.38]),
    ellipsoid([0, 0.9, 0.18], [0.19, 0.22, 0.2]),
    ellipsoid([0, 0.9, -0.36], [0.2, 0.21, 0.18]),
  );
  const neck = strand(
    [
      [0, 0.98, 0.24, 0.135],
      [0, 1.16, 0.34, 0.105],
      [0, 1.34, 0.4, 0.09],
    ],
    3,
    0.4,
  );
  // The foot stands under whichever of hip and knee is further forward. For the hind leg, hip at
  // -0.34 and knee at -0.39 put the foot at -0.34, so the shin slants forward. The hooves below
  // start at 0.225 and -0.335 to match.
  const leg = (z: number, knee: number, thigh: number) =>
    bothSides(
      melted(
        0.04,
        limb([0.11, 0.76, z], [0.105, 0.46, knee], thigh, 0.05),
        limb([0.105, 0.46, knee], [0.105, 0.1, Math.max(z, knee)], 0.046, 0.036),
      ),
    );
  const tail = ellipsoid([0, 0.98, -0.53], [0.045, 0.08, 0.05], [-0.5, 0, 0]);
  const all = melted(
    0.06,
    melted(0.1, trunk, neck),
    leg(0.2, 0.22, 0.085),
    leg(-0.34, -0.39, 0.105),
    tail,
  );
  const body = await modelled(all, {
    low: [-0.3, 0.05, -0.65],
    high: [0.3, 1.45, 0.55],
    step: 0.012,
    triangles: 7200,
    colour: 'deer',
    tint: coatTint,
    shade: p => 0.7 - 0.1 * smooth(0.5, 0.1, p[1]),
  });
  // The rounded lower end would reach down to 0.03 - 0.055 = -0.025. Keeping only what lies above
  // zero gives the hoof a flat sole on the ground.
  const hoof = (from: number, to: number) =>
    common(0.01, limb([0.105, 0.1, from], [0.105, 0.03, to], 0.043, 0.055), (_x, y) => -y);
  body.add(
    await modelled(bothSides(together(hoof(0.225, 0.24), hoof(-0.335, -0.32))), {
      low: [-0.2, -0.01, -0.45],
      high: [0.2, 0.16, 0.35],
      step: 0.008,
      triangles: 1100,
      colour: 'hoof',
    }),
  );
  for (const [y, z, r] of [
    [1, -0.1, 0.025],
    [0.97, 0.03, 0.02],
    [1.01, -0.23, 0.022],
    [0.93, -0.17, 0.022],
    [0.92, -0.04, 0.018],
    [0.97, -0.36, 0.024],
    [0.9, -0.3, 0.02],
    [1.035, -0.02, 0.018],
  ]) {
    // The search starts outside the trunk at 0.4 and walks inward, so a walk of 0.2 puts the fleck
    // at x = 0.2, on the coat.
    const x = 0.4 - walkTo(trunk, [0.4, y, z], [-1, 0, 0]);
    const up = outward(trunk, x, y, z, 0.004)[1];
    // Where the coat faces partly upward, the fleck gets wider across and is tilted to follow it:
    // up = 0.5 and r = 0.02 give a half width of 0.016 and a tilt of 0.47 radians.
    const size: V3 = [0.006 + Math.abs(up) * r, r, r * 1.1];
    const fleck = await modelled(ellipsoid([x, y, z], size, [0, 0, Math.asin(up) * 0.9]), {
      low: [x - 0.05, y - 0.05, z - 0.05],
      high: [x + 0.05, y + 0.05, z + 0.05],
      step: 0.006,
      triangles: 400,
      colour: 'deerPale',
      tint: 0.6,
    });
    body.add(fleck.onBothSides());
  }
  return body;
}

/** Eyes sit half to the side: the face is turned under the sheets and back again. */
function makeEyes(skull: Shape): Geometry {
  const eyes = new Geometry();
  const turn = 0.72;
  for (const side of [1, -1]) {
    // The skull is turned one way here, and the finished eye is turned back by the same angle
    // below. Changing only one of the two would leave the eye off the skull.
    const face = placed(skull, [0, 0, 0], [0, -side * turn, 0]);
    const [cx, cy] = [side * 0.06, 0.12];
    const [width, height] = [0.19, 0.235];
    // Bulges by 0.07 in the middle and falls to the bare lift at the rim; half way out to the side
    // the bulge is 0.0525. The maximum with zero keeps points beyond the rim from sinking.
    const dome = (lift: number) => (x: number, y: number) =>
      lift + 0.07 * Math.max(0, 1 - ((x - cx) / width) ** 2 - ((y - cy) / height) ** 2);
    const layer = (colour: Colour, dx: number, dy: number, w: number, h: number, lift: number) =>
      spot(face, {
        at: [cx + dx, cy + dy],
        size: [w, h],
        colour,
        lift: dome(lift),
        detail: isFine() ? 2 : 0.6,
        shade: colour === 'glint' ? () => 1 : undefined,
        tint: colour === 'irisBrown' ? (_x, y) => smooth(0.2, -1, y) * 0.6 : undefined,
      });
    const lash = [
      [-1.15, 0.35, 0.01],
      [-0.5, 0.98, 0.028],
      [0.5, 0.98, 0.03],
      [1.2, 0.4, 0.012],
    ].map(([x, y, half]) => [cx + x * width, cy + y * height, half]);
    // Each sheet has a higher lift than the one it covers, otherwise they would cut through each
    // other. The glints keep the same offsets for both eyes, so the shine isn't mirrored.
    const eye = layer('ink', 0, 0, width * 1.1, height * 1.1, 0.006).add(
      layer('irisBrown', 0, 0, width, height, 0.014),
      layer('pupil', 0, 0.02, width * 0.62, height * 0.64, 0.018),
      layer('glint', -0.06, 0.09, 0.06, 0.07, 0.023),
      layer('glint', 0.06, -0.09, 0.026, 0.028, 0.023),
      stroke(face, { points: lash, colour: 'ink', lift: dome(0.014), detail: isFine() ? 2 : 0.6 }),
    );
    eyes.add(eye.move([0, 0, 0], [0, side * turn, 0]));
  }
  return eyes;
}

async function makeHead(): Promise<Geometry> {
  const skull = melted(
    0.35,
    ellipsoid([0, 0.12, 0], [0.8, 0.76, 0.78]),
    ellipsoid([0, -0.2, 0.6], [0.44, 0.38, 0.5]),
  );
  const ears = bothSides(
    carved(
      0.05,
      ellipsoid([1.02, 0.42, -0.3], [0.52, 0.22, 0.14], [0, 0.25, 0.35]),
      ellipsoid([1.08, 0.42, -0.12], [0.4, 0.13, 0.12], [0, 0.25, 0.35]),
    ),
  );
  const shape = melted(0.08, skull, ears);
  const room = { low: [-1.7, -0.9, -1.1] as V3, high: [1.7, 2.6, 1.4] as V3 };
  const part = (of: Shape, clay: Omit<Clay, 'low' | 'high'>) => modelled(of, { ...room, ...clay });
  const head = await part(shape, {
    step: 0.03,
    triangles: 8000,
    colour: 'deer',
    tint: ([x, y, z]) => {
      const muzzle = smooth(0, -0.3, y - 0.28 * (z - 0.75)) * smooth(-0.2, 0.3, z);
      const brow = Math.exp(-(((Math.abs(x) - 0.36) / 0.16) ** 2) - ((y - 0.5) / 0.12) ** 2);
      return clamp(0.14 + 0.85 * muzzle + (z > 0 ? 0.45 * brow : 0));
    },
  });
  // The skin colour is cut from the head's own shape, made 0.015 thicker, so it lies just over the
  // coat inside the ear and follows its hollow.
  const innerEars = common(
    0.03,
    thicker(shape, 0.015),
    bothSides(ellipsoid([1.06, 0.42, -0.14], [0.36, 0.12, 0.14], [0, 0.25, 0.35])),
  );
  const mouth = [
    [-0.13, -0.36, 0.006],
    [0, -0.4, 0.015],
    [0.13, -0.36, 0.006],
  ];
  const antlers = bothSides(
    melted(
      0.03,
      strand([
        [0.3, 0.68, -0.1, 0.1],
        [0.5, 1.15, -0.25, 0.085],
        [0.92, 1.55, -0.3, 0.075],
        [1.05, 2.05, -0.12, 0.06],
        [0.92, 2.4, 0.02, 0.02],
      ]),
      strand([
        [0.42, 0.98, -0.2, 0.07],
        [0.5, 1.2, 0.08, 0.055],
        [0.48, 1.42, 0.2, 0.015],
      ]),
      strand([
        [0.9, 1.52, -0.3, 0.065],
        [1.22, 1.72, -0.28, 0.05],
        [1.38, 2, -0.2, 0.015],
      ]),
      strand([
        [1.03, 1.95, -0.16, 0.055],
        [1.25, 2.15, -0.1, 0.04],
        [1.3, 2.4, -0.05, 0.012],
      ]),
    ),
  );
  return head.add(
    await part(innerEars, { step: 0.03, triangles: 1500, colour: 'skin', tint: 0.45 }),
    await part(ellipsoid([0, -0.06, 1.07], [0.16, 0.115, 0.1]), {
      step: 0.02,
      triangles: 900,
      colour: 'deerDark',
    }),
    stroke(skull, {
      points: mouth,
      colour: 'deerDark',
      lift: () => 0.025,
      height: 0.012,
      detail: 1.5,
    }),
    makeEyes(skull),
    await part(antlers, {
      step: 0.03,
      triangles: 5000,
      colour: 'horn',
      tint: p => clamp((p[1] - 0.7) / 1.5),
    }),
  );
}

/**
 * Body and head come back apart, already in place for each other. The two branches of the warp
 * meet at a height of 0.76, where 0.76 × 0.86 = 0.6536 and 0.76 - 0.106 = 0.654, so the coat shows
 * no step there. The head is placed after the warp and isn't squashed by it.
 */
export async function deerParts(): Promise<{ body: Geometry; head: Geometry }> {
  const body = await makeBody();
  // Shorter legs and trunk than in nature.
  body.warp(([x, y, z]) => [x, y < 0.76 ? y * 0.86 : y - 0.106, z * 0.9]);
  const head = await makeHead();
  return { body, head: head.move([0, 1.32, 0.378], [0.1, 0, 0], 0.235) };
}

/** A young stag with a large head, as toys have. */
export async function deer(): Promise<Geometry> {
  const { body, head } = await deerParts();
  return body.add(head);
}
