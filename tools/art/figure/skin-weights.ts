import type { Geometry } from '../shapes/geometry';
import { clamp, dot, smooth, sub, type V3 } from '../shapes/math';
import type { Bone, Skeleton } from './skeleton';

/** A bone, or a bone with a stronger or weaker pull. */
export type Pull = string | [name: string, strength: number];

type Weights = [bone: number, weight: number][];

function distanceTo({ from, to }: Bone, p: V3): number {
  const along = sub(to, from);
  const toPoint = sub(p, from);
  const t = clamp(dot(toPoint, along) / (dot(along, along) || 1));
  return Math.hypot(...sub(toPoint, along.map(x => x * t) as V3));
}

const pullAt = (distance: number) => (distance + 0.012) ** -4;

/** Keeps the four strongest bones of every vertex, as the graphics card wants them. */
function attach(mesh: Geometry, weightsAt: (point: V3) => Weights) {
  mesh.joints = [];
  mesh.weights = [];
  for (let i = 0; i < mesh.vertices; i++) {
    const strongest = weightsAt(mesh.pointAt(i))
      .sort((a, b) => b[1] - a[1])
      .slice(0, 4);
    const total = strongest.reduce((sum, [, weight]) => sum + weight, 0);
    const shares = strongest.map(([bone, weight]): [number, number] => [bone, weight / total]);
    const kept = shares.filter(([, share]) => share >= 0.02);
    const rest = kept.reduce((sum, [, share]) => sum + share, 0);
    for (let k = 0; k < 4; k++) {
      mesh.joints.push(kept[k]?.[0] ?? 0);
      mesh.weights.push((kept[k]?.[1] ?? 0) / rest);
    }
  }
  return mesh;
}

/** Skin, hair, shoes and tools follow the bones named, the nearest most. */
export function followBones(mesh: Geometry, skeleton: Skeleton, pulls: Pull[]) {
  const bones = pulls.map(pull => {
    const [name, strength] = typeof pull === 'string' ? [pull, 1] : pull;
    const number = skeleton.number(name);
    return { number, strength, bone: skeleton.bones[number] };
  });
  return attach(mesh, p =>
    bones.map(({ number, strength, bone }) => [number, strength * pullAt(distanceTo(bone, p))]),
  );
}

export interface GarmentFit {
  /** How much the legs carry a skirt along: 0.55 for tunics, 0.75 for long skirts. */
  skirt?: number;
  /** How much the arms carry it: 1 for sleeves, less for capes. */
  arms?: number;
}

/**
 * Cloth and everything sewn on it follow one rule that knows only the place of a point. With
 * rules of their own the trims would drift off the cloth when the figure moves.
 */
export function followBody(
  mesh: Geometry,
  skeleton: Skeleton,
  { skirt = 0.55, arms = 1 }: GarmentFit = {},
) {
  const numbered = (name: string) => {
    const number = skeleton.number(name);
    return { number, bone: skeleton.bones[number] };
  };
  const trunk = ['hips', 'spine_01', 'spine_02', 'spine_03'].map(numbered);
  const armOf = (side: string) =>
    ['clavicle', 'upperarm', 'lowerarm'].map(name => numbered(`${name}_${side}`));
  const sideArms = { l: armOf('l'), r: armOf('r') };
  const [thighL, thighR, calfL, calfR] = ['thigh_l', 'thigh_r', 'calf_l', 'calf_r'].map(name =>
    skeleton.number(name),
  );
  const shared = (pulls: Weights, share: number): Weights => {
    const total = pulls.reduce((sum, [, weight]) => sum + weight, 0);
    return pulls.map(([bone, weight]) => [bone, (weight / total) * share]);
  };
  return attach(mesh, p => {
    const [x, y] = p;
    const out = Math.abs(x) - 0.125;
    const along = (out - (y - 0.99)) * Math.SQRT1_2;
    const across = Math.abs(out + y - 0.99) * Math.SQRT1_2;
    const arm = arms * smooth(-0.045, 0.075, along) * smooth(0.125, 0.075, across);
    const legs = smooth(0.62, 0.3, y) * skirt;
    const byHeight = trunk.map(({ number, bone }): [number, number] => {
      const inside = clamp(y, bone.from[1] + 0.015, bone.to[1] - 0.015);
      return [number, pullAt(Math.abs(y - inside) + 0.05)];
    });
    const weights = shared(byHeight, (1 - arm) * (1 - legs));
    if (arm > 0) {
      const pulls = sideArms[x > 0 ? 'l' : 'r'].map(({ number, bone }): [number, number] => [
        number,
        pullAt(distanceTo(bone, p)),
      ]);
      weights.push(...shared(pulls, arm * (1 - legs)));
    }
    if (legs > 0) {
      // A long skirt spans both legs: near the hem it must not tear between them.
      const left = clamp(0.5 + x / (0.2 + 0.4 * smooth(0.55, 0.15, y)));
      const shin = smooth(0.36, 0.2, y) * 0.35;
      weights.push([thighL, legs * left * (1 - shin)], [thighR, legs * (1 - left) * (1 - shin)]);
      if (shin) weights.push([calfL, legs * left * shin], [calfR, legs * (1 - left) * shin]);
    }
    return weights;
  });
}

/** A braid hangs from the head and rests on the chest. */
export function followBraid(mesh: Geometry, skeleton: Skeleton) {
  const [head, chest, waist] = ['head', 'spine_03', 'spine_02'].map(name => skeleton.number(name));
  return attach(mesh, ([, y]) => {
    const hair = smooth(1.02, 1.2, y);
    const low = smooth(0.9, 0.7, y) * 0.5;
    return [
      [head, hair],
      [chest, (1 - hair) * (1 - low)],
      [waist, (1 - hair) * low],
    ];
  });
}
