/*
 * Builds flat-shaded stumps, berry bushes and deposits out of simple solids, laid out round a
 * ground level of y = 0. A builder places its pieces in local coordinates and hands those of one
 * colour to a shared merging step, which gives back a mesh for the group. Berries, rocks and
 * crystals are placed at random, so two calls give different models.
 */
import {
  type BufferGeometry,
  CircleGeometry,
  CylinderGeometry,
  Group,
  IcosahedronGeometry,
  Mesh,
  MeshStandardMaterial,
  type MeshStandardMaterialParameters,
  OctahedronGeometry,
} from 'three';
import { mergeGeometries } from 'three/addons/utils/BufferGeometryUtils.js';
import type { DepositKind } from '../adventure-state';

const between = (low: number, high: number) => low + Math.random() * (high - low);

/** Pieces of one look become one mesh, and cost one draw. */
function joined(pieces: BufferGeometry[], look: MeshStandardMaterialParameters): Mesh {
  const material = new MeshStandardMaterial({ flatShading: true, ...look });
  // Merging needs at least one piece, and pieces that agree in their attributes and in being
  // indexed or not; otherwise no geometry comes back.
  const mesh = new Mesh(mergeGeometries(pieces), material);
  mesh.castShadow = true;
  return mesh;
}

export function makeFirStump(): Group {
  const bark = new CylinderGeometry(0.42 * 0.86, 0.42, 0.55, 10).translate(0, 0.275, 0);
  // A circle faces along z, so it is turned to face up. The bark ends at 0.55; at 0.562 the cut
  // lies just above it, or the two faces would flicker.
  const cut = new CircleGeometry(0.42 * 0.84, 14).rotateX(-Math.PI / 2).translate(0, 0.562, 0);
  return new Group().add(
    joined([bark], { color: 0x6b4a30, roughness: 0.96 }),
    joined([cut], { color: 0xc49a68, roughness: 0.9 }),
  );
}

const FOLIAGE = [
  [0, 0.45, 0, 0.55],
  [0.34, 0.4, 0.1, 0.42],
  [-0.3, 0.42, -0.12, 0.46],
  [0.06, 0.66, -0.2, 0.4],
  [-0.1, 0.58, 0.26, 0.38],
] as const;

const inLeaves = (x: number, y: number, z: number) =>
  FOLIAGE.some(ball => Math.hypot(x - ball[0], y - ball[1], z - ball[2]) < ball[3]);

/** Most places of a berry lie inside the leaves; it moves outwards until it can be seen. */
function makeBerry(): BufferGeometry {
  const angle = between(0, 2 * Math.PI);
  const y = between(0.34, 0.8);
  let out = between(0.3, 0.54);
  // At angle 0 and height 0.4, a berry that starts at 0.3 is still inside at 0.74 and stops at
  // 0.76, since the second ball ends near 0.748. The balls are bounded, so the loop ends.
  while (inLeaves(Math.cos(angle) * out, y, Math.sin(angle) * out)) out += 0.02;
  return new IcosahedronGeometry(0.07).translate(Math.cos(angle) * out, y, Math.sin(angle) * out);
}

export function makeBerryBush(): Group {
  const leaves = FOLIAGE.map(([x, y, z, r]) => new IcosahedronGeometry(r, 1).translate(x, y, z));
  return new Group().add(
    joined(leaves, { color: 0x2f6b32, roughness: 0.92 }),
    joined(Array.from({ length: 10 }, makeBerry), {
      color: 0xb11227,
      roughness: 0.5,
      emissive: 0x3a0207,
      emissiveIntensity: 0.25,
    }),
  );
}

const CRYSTALS = {
  gold: {
    count: 7,
    radius: 0.18,
    spread: 0.9,
    low: 0.2,
    high: 0.8,
    look: {
      color: 0xffd23d,
      emissive: 0xffb000,
      emissiveIntensity: 0.55,
      roughness: 0.4,
      metalness: 0.3,
    },
  },
  aether: {
    count: 6,
    radius: 0.22,
    spread: 0.85,
    low: 0.25,
    high: 0.95,
    look: { color: 0x9fe8ff, emissive: 0x4fc3ff, emissiveIntensity: 0.85, roughness: 0.25 },
  },
};

/** Stands in for a deposit whose model cannot be loaded. */
export function makeDepositRocks(kind: DepositKind): Group {
  const rocks = Array.from({ length: 5 }, () => {
    const r = between(0.4, 0.95);
    // The centre is lower than the rock reaches downwards, so each rock is partly sunk: a radius
    // of 0.8 puts it at 0.44.
    return new IcosahedronGeometry(r).translate(
      between(-0.85, 0.85),
      0.55 * r,
      between(-0.85, 0.85),
    );
  });
  const group = new Group().add(
    joined(rocks, { color: kind === 'stone' ? 0x9a958c : 0x847c6f, roughness: 1 }),
  );
  // `CRYSTALS` has no entry for stone, so this must come before the lookup.
  if (kind === 'stone') return group;
  const { count, radius, spread, low, high, look } = CRYSTALS[kind];
  const crystals = Array.from({ length: count }, () =>
    new OctahedronGeometry(radius).translate(
      between(-spread, spread),
      between(low, high),
      between(-spread, spread),
    ),
  );
  return group.add(joined(crystals, look));
}
