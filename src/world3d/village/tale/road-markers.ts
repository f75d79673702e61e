import {
  BoxGeometry,
  BufferAttribute,
  type BufferGeometry,
  type Group,
  type Object3D,
} from 'three';
import { type GroundRing, makeGroundRing, type RingLook } from '../../engine/ground-ring';
import { partOf } from '../../engine/land/instances';
import { terrainH } from '../../engine/terrain-height';
import { addPlot, loadFitted } from '../scenery/plots';
import type { Gate } from './geese-swans';

export interface Marker {
  group: Group;
  ring: GroundRing;
}

const GATE_RING = { inner: 1.7, outer: 2.1, color: 0xffe07a, opacity: 0.75 };
/** The usual pale gold would not show on it. */
const ON_MILK = { lift: 0.34, color: 0xffb81f };
const RIVER_LENGTH = 66;
const HUT_RING = { inner: 2, outer: 2.4, color: 0xff8d8d, opacity: 0.7 };

/** The road runs over hills: bends a shape that lies round a marker to their slope. */
function drape<Shape extends BufferGeometry>(shape: Shape, { position }: Object3D): Shape {
  const points = shape.getAttribute('position');
  for (let i = 0; i < points.count; i++) {
    const ground = terrainH(position.x + points.getX(i), position.z + points.getZ(i));
    points.setY(i, points.getY(i) + ground - position.y);
  }
  return shape;
}

function addMarker(x: number, look: RingLook): Marker {
  const group = addPlot(x, 0);
  const ring = makeGroundRing({ lift: 0.12, segments: 28, ...look });
  drape(ring.geometry, group);
  // Unseen, it lets a finger that lands inside the ring count.
  const floor = makeGroundRing({ ...look, inner: 0 });
  floor.visible = false;
  return { group: group.add(ring, floor), ring };
}

function furnishStove(group: Group): void {
  const fire = new BoxGeometry(0.8, 0.7, 0.12).translate(0, 0, 0.82);
  group.add(partOf(fire, 0.7, { color: 0xff7a1a, emissive: 0xff5a00, emissiveIntensity: 1.4 }));
  loadFitted({ glb: 'stove_warm.glb', foot: 1.8, height: 2.4 }, model => group.add(model));
}

function furnishTree(group: Group): void {
  loadFitted({ glb: 'tree_apple.glb', foot: 3, height: 6.4 }, model => group.add(model));
}

/**
 * A slab that winds across the road, between the trees of the fields. It has no end to be
 * seen: it fades into the grass far off on both sides.
 */
function windingSlab(width: number, height: number): BufferGeometry {
  const slab = new BoxGeometry(width, height, RIVER_LENGTH, 12, 1, 90);
  const points = slab.getAttribute('position');
  const colours = new Float32Array(4 * points.count);
  for (let i = 0; i < points.count; i++) {
    const [x, z] = [points.getX(i), points.getZ(i)];
    const breadth = 1 + 0.12 * Math.sin(0.7 * z) + 0.06 * Math.sin(1.9 * z);
    points.setX(i, x * breadth + 1.8 * Math.sin(0.19 * z) + 0.5 * Math.sin(0.43 * z + 1));
    const current = 0.86 + 0.14 * Math.sin(4 * x + 2 * Math.sin(0.45 * z) + 0.3 * z);
    const seen = Math.min(1, (RIVER_LENGTH / 2 - Math.abs(z)) / 9);
    colours.set([current, current, 0.5 + current / 2, seen], 4 * i);
  }
  return slab.setAttribute('color', new BufferAttribute(colours, 4));
}

function furnishRiver(group: Group): void {
  const fading = { vertexColors: true, transparent: true };
  const milk = { color: 0xf6f3ea, emissive: 0x3a3a3c, roughness: 0.3, ...fading };
  group.add(
    // Its banks are of kissel.
    partOf(drape(windingSlab(4.1, 0.3), group), 0.04, {
      color: 0xc9607c,
      roughness: 0.4,
      ...fading,
    }),
    partOf(drape(windingSlab(3.2, 0.3), group), 0.1, milk),
  );
}

const FURNISH = { stove: furnishStove, tree: furnishTree, river: furnishRiver };

export function gateMarker({ kind, x }: Gate): Marker {
  const marker = addMarker(x, kind === 'river' ? { ...GATE_RING, ...ON_MILK } : GATE_RING);
  FURNISH[kind](marker.group);
  return marker;
}

export function babaHut(x: number): Marker {
  const marker = addMarker(x, HUT_RING);
  loadFitted({ glb: 'babahut_warm.glb', foot: 3, height: 5 }, model => marker.group.add(model));
  return marker;
}
