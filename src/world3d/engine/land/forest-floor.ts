/*
 * Strews mushrooms, flowers, ferns and rocks over the forest floor. `planScatter` says where, the
 * small builders make one piece of each kind, and `scatterInstance` draws it at all its places and
 * notes the meshes in `_procScatter`. A second call of `addForestFloor` would add a second set on
 * top of the first.
 */
import {
  ConeGeometry,
  CylinderGeometry,
  Euler,
  Group,
  IcosahedronGeometry,
  type InstancedMesh,
  type Object3D,
  Quaternion,
  SphereGeometry,
} from 'three';
import { mergeGeometries } from 'three/addons/utils/BufferGeometryUtils.js';
import { drawModelMany, partOf } from './instances';
import { type Placement, planScatter } from './layouts';

const FLOWER_COLOURS = [0xffd34d, 0xe57ab0, 0x9b6dff];

/** Caps and blooms stand above the ground in their matrices: cull these, never seat them anew. */
export const _procScatter: InstancedMesh[] = [];

const mkMushroom = (color: number) =>
  new Group().add(
    partOf(new CylinderGeometry(0.06, 0.09, 0.32, 6), 0.16, { color: 0xeee3cf, roughness: 0.9 }),
    partOf(new SphereGeometry(0.2, 8, 6, 0, 2 * Math.PI, 0, 1.4).scale(1, 0.65, 1), 0.3, {
      color,
      roughness: 0.7,
    }),
  );

const mkStalk = () => partOf(new CylinderGeometry(0.02, 0.02, 0.4, 4), 0.2, { color: 0x3f7a2e });

/**
 * Centred at 0.42, just over the stalk, whose top is at 0.4.
 */
const mkBloom = (color: number) =>
  partOf(new IcosahedronGeometry(0.1), 0.42, {
    color,
    emissive: color,
    emissiveIntensity: 0.12,
    roughness: 0.6,
    flatShading: true,
  });

/** The fronds fan out from the root. */
function mkFern() {
  const fronds = [0, 1, 2, 3].map(i => {
    const turn = new Euler(i % 2 ? 0.3 : -0.3, 1.6 * i, (i - 1.5) * 0.35);
    // Moved up by about half its length before it is turned, so that the frond swings about its
    // root and not its middle.
    const frond = new ConeGeometry(0.1, 0.55, 3).translate(0, 0.27, 0);
    return frond.applyQuaternion(new Quaternion().setFromEuler(turn));
  });
  return partOf(mergeGeometries(fronds), 0, { color: 0x5e9440, flatShading: true });
}

const mkRock = () =>
  partOf(new IcosahedronGeometry(0.32).scale(1, 0.62, 1), 0.12, {
    color: 0x9d8f7a,
    flatShading: true,
  });

function scatterInstance(piece: Object3D, placements: Placement[]): void {
  _procScatter.push(...drawModelMany(piece, placements));
}

export function addForestFloor(): void {
  const scat = planScatter();
  scatterInstance(mkMushroom(0xcf5a39), scat.ms);
  scatterInstance(mkStalk(), scat.fl);
  FLOWER_COLOURS.forEach((colour, kind) => {
    // Stalks use the whole list and blooms a third of it each, so one bloom tops each stalk:
    // flowers 0, 3 and 6 take the first colour, 1, 4 and 7 the second.
    const ofKind = scat.fl.filter((_, i) => i % FLOWER_COLOURS.length === kind);
    scatterInstance(mkBloom(colour), ofKind);
  });
  scatterInstance(mkFern(), scat.fn);
  scatterInstance(mkRock(), scat.rk);
}
