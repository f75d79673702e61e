/*
 * Crowns and hats are modelled as distance functions, one mesh for each material, then gathered
 * into a single mesh that is worn on the head. The crafted helper sets grid step and triangle
 * count from isFine, and gem is a small cheap case of it. Numbers inside a function hold before
 * its last move, which lifts and tilts the finished piece as a whole; parts therefore have to be
 * added before that move.
 */
import type { Colour } from '../palette';
import { isFine } from '../shapes/detail';
import {
  carved,
  common,
  ellipsoid,
  melted,
  revolved,
  ring,
  type Shape,
  strand,
  together,
} from '../shapes/distance';
import { plate, starOutline } from '../shapes/joinery';
import { clamp, lerp, smooth, type V3 } from '../shapes/math';
import { noise } from '../shapes/random';
import { modelled, type Tint } from '../shapes/surface-nets';
import type { Figure } from './figure';

/**
 * What one material of a piece needs for meshing.
 */
interface Part {
  colour: Colour;
  /**
   * For the coarse model; the fine one gets twenty times as many.
   */
  triangles: number;
  tint?: Tint;
  shade?: Tint;
  /**
   * Grid step of the fine model, 0.025 if left out; the coarse model doubles it.
   */
  step?: number;
}

/** Everything here is made in head space, where the crown of the head lies at y = 1.04. */
const crafted = (
  shape: Shape,
  part: Part,
  low: V3 = [-1.8, -1, -1.9],
  high: V3 = [1.8, 2.4, 1.9],
) =>
  modelled(shape, {
    ...part,
    low,
    high,
    step: (part.step ?? 0.025) * (isFine() ? 1 : 2),
    triangles: isFine() ? part.triangles * 20 : part.triangles,
  });

/**
 * The box reaches 0.2 from the centre each way, so no half-axis in size may come near 0.2. The
 * small box is what makes many gems cheap.
 */
const gem = (at: V3, size: V3, colour: Colour, angles?: V3) =>
  crafted(
    ellipsoid(at, size, angles),
    { colour, triangles: 20, tint: 0.6, step: 0.02 },
    at.map(x => x - 0.2) as V3,
    at.map(x => x + 0.2) as V3,
  );

interface CrownLook {
  gem: Colour;
  lining: Colour;
  /**
   * Height of the peaks; the rims, cushion, gems and arches are all placed from it.
   */
  height?: number;
  /**
   * Has to be a whole number, or the row of peaks would break at the back, where the angle jumps
   * from half a turn to minus half a turn.
   */
  points?: number;
  /** Closed by arches that carry an orb. */
  imperial?: boolean;
}

export async function addCrown(figure: Figure, look: CrownLook) {
  const { height = 0.52, points = 8, imperial } = look;
  const radius = 0.8;
  const round = 0.02;
  const wall: Shape = (x, y, z) => {
    // 1 at a peak and 0 midway between two, with a peak exactly in front. Adding 100 keeps the
    // remainder positive, since % keeps the sign of a negative angle.
    const peak = Math.abs((((Math.atan2(x, z) / (Math.PI * 2)) * points + 100) % 1) - 0.5) * 2;
    // The wall leans outward by 0.16 for each unit of height and is 0.035 thick on either side of
    // its middle.
    const side = Math.abs(Math.hypot(x, z) - radius - y * 0.16) - 0.035 + round;
    // The upper edge runs between 45% of the height in the valleys and all of it at the peaks:
    // 0.234 to 0.52 by default. The factor 0.62 shrinks the vertical gap, which overstates the
    // true distance to a steep edge.
    const top = (y - height * (0.45 + 0.55 * peak ** 1.6)) * 0.62 + round;
    const foot = round - y;
    // The usual rounded box: every face was drawn in by round, and taking round off at the end
    // puts the faces back with soft edges.
    const outside = Math.hypot(Math.max(side, 0), Math.max(top, 0), Math.max(foot, 0));
    return Math.min(Math.max(side, top, foot), 0) + outside - round;
  };
  const rims = together(
    ring([0, 0.04, 0], radius + 0.01, 0.055),
    ring([0, height * 0.4, 0], radius + 0.055, 0.028),
  );
  const mesh = await crafted(wall, {
    colour: 'gold',
    triangles: 560,
    step: 0.02,
    tint: p => clamp(p[1] / height),
  });
  mesh.add(await crafted(rims, { colour: 'goldDeep', triangles: 260, tint: 0.8, step: 0.022 }));
  // Its top lies at 0.1 + 0.95 * height, by default 0.594, so the lining swells a little above the
  // peaks.
  const cushion = ellipsoid([0, 0.1, 0], [radius * 0.97, height * 0.95, radius * 0.97]);
  mesh.add(await crafted(cushion, { colour: look.lining, triangles: 150, tint: 0.4, step: 0.03 }));
  for (let i = 0; i < points; i++) {
    const a = (i / points) * Math.PI * 2;
    // The coarse crown leaves out gems at the back. With eight points those are i = 3, 4 and 5.
    if (Math.cos(a) < -0.4 && !isFine()) continue;
    const around = (r: number, y: number): V3 => [Math.sin(a) * r, y, Math.cos(a) * r];
    // The pearl sits just over its peak, where the leaning wall has moved out by height * 0.16.
    // The lower gem is turned by the same angle, so its thin side points outward.
    mesh.add(
      await gem(around(radius + height * 0.16, height + 0.05), [0.062, 0.062, 0.062], 'pearl'),
      await gem(
        around(radius + 0.075, height * 0.235),
        [0.062, 0.075, 0.04],
        i % 2 ? 'sapphire' : look.gem,
        [0, a, 0],
      ),
    );
  }
  if (imperial) {
    // Each strand runs from the wall to the middle, so four of them make two full arches. They dip
    // slightly at the centre, where the orb sits.
    const arches = [0, 1, 2, 3].map(i => {
      const a = (i / 4) * Math.PI * 2;
      const on = (r: number, y: number, thick: number) => [
        Math.sin(a) * r,
        y,
        Math.cos(a) * r,
        thick,
      ];
      return strand([
        on(radius + 0.06, height * 0.5, 0.05),
        on(radius - 0.02, height + 0.14, 0.055),
        on(0.44, height + 0.29, 0.055),
        on(0.03, height + 0.27, 0.05),
      ]);
    });
    mesh.add(
      await crafted(melted(0.02, ...arches), { colour: 'gold', triangles: 300, tint: 0.7 }),
      await gem([0, height + 0.36, 0], [0.11, 0.11, 0.11], look.gem),
      plate(starOutline(5, 0.15, 0.066), 0.05, 'gold', { edge: 0.015, back: true, tint: 0.9 }).move(
        [0, height + 0.58, -0.025],
      ),
    );
  }
  figure.wearOnHead(mesh.move([0, 0.84, -0.12], [-0.12, 0, 0]));
}

/** A tall crescent that stands behind the fringe. */
export async function addKokoshnik(figure: Figure, colour: Colour) {
  // The board bends back at its sides: z is 0.16 in the middle and -0.16 at x = 1.
  const curveAt = (x: number) => 0.16 - 0.32 * x * x;
  const round = 0.035;
  const board: Shape = (x, y, z) => {
    const up = (y - 0.42) * 0.92;
    // The radius is 1.3 at the top and 1.1 towards the sides. Heights are squeezed by 0.92 for
    // this, so onRim must divide by the same number; change both together.
    const rim = Math.hypot(x, up) - 1.2 - 0.1 * Math.cos(Math.atan2(x, up) * 2) + round;
    const foot = 0.15 - y + round;
    const flat = Math.abs(z - curveAt(x)) - 0.055 + round;
    const outside = Math.hypot(Math.max(rim, 0), Math.max(foot, 0), Math.max(flat, 0));
    return outside + Math.min(Math.max(rim, foot, flat), 0) - round;
  };
  // A point on the front face near the edge. t runs from one end of the rim to the other, inset
  // moves towards the middle, and forward counts from the face, which lies 0.055 before the
  // board's middle.
  const onRim = (t: number, inset: number, forward = 0): V3 => {
    const a = lerp(-1.42, 1.42, t);
    const r = 1.2 + 0.1 * Math.cos(2 * a) - inset;
    const x = Math.sin(a) * r;
    return [x, 0.42 + (Math.cos(a) * r) / 0.92, curveAt(x) + 0.055 + forward];
  };
  const cord = (inset: number, thick: number, forward: number) =>
    strand(
      Array.from({ length: 27 }, (_, i) => [...onRim(i / 26, inset, forward), thick]),
      1,
    );
  const mesh = await crafted(board, { colour, triangles: 400, tint: 0.4 });
  // The thick cord is set back by 0.045, almost to the middle of the board, so it wraps the edge.
  // The thin one lies on the face further in.
  mesh.add(
    await crafted(cord(0.02, 0.055, -0.045), { colour: 'gold', triangles: 260, tint: 0.6 }),
    await crafted(cord(0.32, 0.024, 0), { colour: 'gold', triangles: 130, tint: 0.6, step: 0.022 }),
  );
  const beads = isFine() ? 21 : 9;
  for (let i = 0; i < beads; i++) {
    const bead = i % 3 === 1 ? 'sapphire' : 'pearl';
    // An inset of 0.17 is midway between the cords at 0.02 and 0.32, and the added half keeps the
    // first and last bead off the ends.
    mesh.add(await gem(onRim((i + 0.5) / beads, 0.17), [0.045, 0.045, 0.03], bead));
  }
  for (let i = -2; i <= 2; i++) {
    const x = Math.sin(i * 0.42) * 0.66;
    const at: V3 = [x, 0.42 + Math.cos(i * 0.42) * 0.72, curveAt(x) + 0.05];
    // The coarse model has no petals, as the condition fails at once; only the stone remains.
    for (let petal = 0; isFine() && petal < 6; petal++) {
      const a = (petal / 6) * Math.PI * 2;
      const beside: V3 = [at[0] + Math.cos(a) * 0.075, at[1] + Math.sin(a) * 0.075, at[2]];
      mesh.add(await gem(beside, [0.036, 0.036, 0.025], 'pearl'));
    }
    // The remainder is -1 for i = -1, which also counts as true, so emeralds stand at -1 and 1 and
    // rubies at -2, 0 and 2.
    const stone = i % 2 ? 'emerald' : 'ruby';
    mesh.add(await gem([at[0], at[1], at[2] + 0.01], [0.055, 0.055, 0.045], stone));
  }
  figure.wearOnHead(mesh.move([0, 0.02, 0.2], [-0.1, 0, 0], 1.04));
}

/** A felt hat with a pointed brim and a feather, worn a little to one side. */
export async function addFeatherHat(figure: Figure, colour: Colour, feather: Colour) {
  const bowl = melted(
    0.16,
    ellipsoid([0, 0.6, -0.1], [1.1, 0.62, 1.15]),
    ellipsoid([0, 0.98, -0.22], [0.74, 0.38, 0.82], [0.2, 0, 0]),
  );
  const brim: Shape = (x, y, z) => {
    // Zero on the brim's surface. It curls up with the square of x and towards the back, and sinks
    // slightly in front: at x = 1.24 it has risen by about 0.31.
    const risen = y - 0.42 - 0.2 * x * x - 0.16 * Math.min(0, z) ** 2 + 0.06 * Math.max(0, z);
    // Front and back are halves of different ellipses. The last term draws the front in as z
    // grows, so the tip lies near z = 1.48 and not 1.66.
    const outline =
      Math.hypot(x / 1.24, z / (z > 0 ? 1.66 : 1.3)) - 1 + 0.12 * Math.max(0, z / 1.66);
    return Math.max(Math.abs(risen) * 0.86 - 0.04, outline);
  };
  const hollow = ellipsoid([0, 0.2, -0.08], [0.93, 0.86, 0.95]);
  // The hollow is cut after bowl and brim are joined, so the opening goes through both.
  const felt = carved(0.04, melted(0.09, bowl, brim), hollow);
  const mesh = await crafted(felt, {
    colour,
    triangles: 620,
    tint: p => clamp(0.3 + 0.35 * noise(p[0] * 3, p[1] * 3, p[2] * 3) + 0.2 * p[1]),
  });
  const band = melted(0.02, ring([0, 0.58, -0.1], 1.12, 0.05));
  // The round band is stretched to about 1.11 by 1.15 to follow the oval bowl. Stretching spoils
  // the distances a little, and the factor 0.97 keeps them from coming out too large.
  mesh.add(
    await crafted((x, y, z) => band(x / 0.99, y, (z + 0.1) / 1.03 - 0.1) * 0.97, {
      colour: 'leather',
      triangles: 160,
      tint: 0.6,
    }),
  );
  const quill = strand([
    [0.86, 0.5, 0.28, 0.035],
    [1, 1.02, 0.05, 0.12],
    [0.92, 1.5, -0.42, 0.15],
    [0.66, 1.72, -0.96, 0.02],
  ]);
  // A feather is flat: what lies far to its sides is cut away.
  const flat: Shape = (x, y) => Math.abs(x - 0.98 + 0.18 * (y - 1) ** 2 * Math.sign(y - 1)) - 0.05;
  mesh.add(
    await crafted(common(0.03, quill, flat), {
      colour: feather,
      triangles: 160,
      step: 0.02,
      tint: p => clamp(0.2 + 0.5 * p[1]),
      // Fine stripes about 0.15 apart that run aslant, like the barbs of a feather.
      shade: p => 0.7 - 0.1 * Math.sin((p[1] - p[2]) * 42),
    }),
  );
  figure.wearOnHead(mesh.move([0, 0.06, 0], [-0.1, 0, 0.07]));
}

/** A pointed helmet with golden ribs that leaves the face free. */
export async function addHelmet(figure: Figure, metal: Colour, tassel: Colour) {
  // Each pair is height, then radius: the lower edge at 0.28 is 1.11 wide from the axis, and the
  // point at 1.38 only 0.06.
  const dome = revolved(
    [
      [0.28, 1.11],
      [0.52, 1.08],
      [0.78, 0.93],
      [1, 0.68],
      [1.15, 0.4],
      [1.25, 0.16],
      [1.38, 0.06],
    ],
    1,
    [0, -0.08],
  );
  // Its top is at 1.14, so the spike above that stays solid.
  const hollow = ellipsoid([0, 0.16, -0.08], [1.03, 0.98, 1.03]);
  const bowl = carved(0.02, dome, hollow);
  const mesh = await crafted(bowl, {
    colour: metal,
    triangles: 420,
    // Eight waves round the dome, strongest at the angles where the eight ribs lie.
    tint: ([x, y, z]) => clamp(0.35 + 0.3 * y + 0.12 * Math.cos(Math.atan2(x, z + 0.08) * 8)),
  });
  const ribs: Shape = (x, y, z) => {
    const a = Math.atan2(x, z + 0.08);
    // The angle to the nearest eighth of a turn. At a = 1 the nearest rib is at 0.785, which
    // leaves 0.215.
    const toRib = Math.abs(a - (Math.round((a / Math.PI) * 4) * Math.PI) / 4);
    // Angle times radius is a length, so the ribs keep their width as the dome narrows.
    const across = toRib * Math.hypot(x, z + 0.08);
    // Ribs follow the uncarved dome, standing 0.035 proud of it, and stop at heights 0.36 and
    // 1.26.
    return Math.max(Math.abs(dome(x, y, z)) - 0.035, across - 0.045, 0.36 - y, y - 1.26);
  };
  const rim = (y: number, r: number, thick: number) => ring([0, y, -0.08], r, thick);
  const gold = together(rim(0.32, 1.1, 0.075), rim(0.5, 1.095, 0.03));
  mesh.add(
    await crafted(ribs, { colour: 'gold', triangles: 300, tint: 0.5, step: 0.022 }),
    await crafted(gold, { colour: 'gold', triangles: 260, tint: 0.6 }),
    await gem([0, 1.42, -0.08], [0.09, 0.11, 0.09], 'ruby'),
    await gem([0, 0.42, 1.06], [0.09, 0.1, 0.05], 'sapphire'),
  );
  const plume = strand([
    [0, 1.4, -0.1, 0.05],
    [0.02, 1.62, -0.3, 0.13],
    [0.05, 1.5, -0.72, 0.16],
    [0.02, 1, -1.12, 0.03],
  ]);
  mesh.add(await crafted(plume, { colour: tassel, triangles: 140, tint: p => clamp(p[1] - 0.8) }));
  figure.wearOnHead(mesh.move([0, 0.1, 0], [-0.1, 0, 0]));
}

/** A tall cap with a broad rim of fur and a jewel in front. */
export async function addFurHat(
  figure: Figure,
  top: Colour,
  fur: 'fur' | 'furBrown',
  stone: Colour,
) {
  // Pairs of height and radius again: it widens up to 0.7 and closes flat at 1.38.
  const cap = revolved(
    [
      [0.3, 0.98],
      [0.7, 1],
      [1.06, 0.94],
      [1.28, 0.74],
      [1.36, 0.4],
      [1.38, 0.04],
    ],
    1,
    [0, -0.08],
  );
  const mesh = await crafted(cap, {
    colour: top,
    triangles: 220,
    tint: p => clamp(0.2 + 0.4 * p[1]),
  });
  const roll: Shape = (x, y, z) => {
    const side = Math.hypot(x, z + 0.08) - 1.06;
    // The 0.62 makes the roll taller than thick: 0.19 to either side, but about 0.31 up and down.
    const soft = Math.hypot(side, (y - 0.5) * 0.62) - 0.19;
    // Broad noise makes tufts and finer noise roughens them. Both move the surface itself, so the
    // outline is shaggy too.
    return soft - 0.03 * noise(x * 9, y * 8, z * 9) - 0.018 * noise(x * 22, y * 18, z * 22);
  };
  mesh.add(
    await crafted(roll, {
      colour: fur,
      triangles: 460,
      tint: p => clamp(0.5 + 0.6 * noise(p[0] * 9, p[1] * 7, p[2] * 9)),
    }),
    await gem([0, 0.98, 0.93], [0.12, 0.15, 0.07], stone, [-0.15, 0, 0]),
  );
  // A ring lies flat by default; a quarter turn stands it up, and the 0.15 gives it the same slant
  // as the jewel.
  const setting = ring([0, 0.98, 0.92], 0.14, 0.035, [Math.PI / 2 - 0.15, 0, 0]);
  mesh.add(await crafted(setting, { colour: 'gold', triangles: 90, tint: 0.6, step: 0.018 }));
  figure.wearOnHead(mesh.move([0, 0.1, 0], [-0.12, 0, 0]));
}

/** A golden circlet with wings and a sun. */
export async function addWingedCirclet(figure: Figure, stone: Colour) {
  const bandShape: Shape = (x, y, z) => {
    const out = Math.hypot(x, z + 0.08) - 1.1;
    const rise = 0.5 + 0.17 * smooth(0.4, 1, z);
    // Towards the front the band climbs from 0.5 to 0.67 and widens from 0.1 to 0.16 on either
    // side, making a seat for the sun.
    return Math.max(Math.abs(out) - 0.035, Math.abs(y - rise) - 0.1 - 0.06 * smooth(0.6, 1, z));
  };
  const mesh = await crafted(bandShape, { colour: 'gold', triangles: 260, tint: 0.6, step: 0.02 });
  // Each feather starts higher and rises more steeply than the last, so the wing fans out: the
  // tips go from y = 0.96 to 1.95.
  const feathers = [0, 1, 2, 3].map(i => {
    const [y, back] = [0.5 + i * 0.13, 0.1 + i * 0.05];
    return strand([
      [1.04, y, 0.22, 0.05],
      [1.2, y + 0.2 + i * 0.09, -back, 0.1],
      [1.22, y + 0.38 + i * 0.16, -0.45 - back, 0.075],
      [1.14, y + 0.46 + i * 0.2, -0.78 - back * 0.6, 0.015],
    ]);
  });
  const wing = await crafted(melted(0.02, ...feathers), {
    colour: 'steelWhite',
    triangles: 260,
    step: 0.02,
    tint: p => clamp(0.9 - 0.5 * p[2]),
  });
  const sun = plate(starOutline(12, 0.24, 0.15), 0.05, 'gold', { edge: 0.02, tint: 0.9 });
  // Only the +x wing is modelled and then mirrored. The stone is placed in front of the sun so
  // that it shows.
  mesh.add(
    wing.onBothSides(),
    sun.move([0, 0.7, 1.03]),
    await gem([0, 0.7, 1.1], [0.1, 0.1, 0.05], stone),
  );
  figure.wearOnHead(mesh.move([0, -0.1, 0], [-0.1, 0, 0]));
}
