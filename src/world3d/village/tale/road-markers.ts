import { BoxGeometry, type BufferGeometry, type Group, type Object3D, SphereGeometry } from 'three';
import { type GroundRing, makeGroundRing, type RingLook } from '../../engine/ground-ring';
import { partOf } from '../../engine/land/instances';
import { makeTree } from '../../engine/land/small-tree';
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
  const tree = makeTree();
  tree.scale.setScalar(4);
  group.add(tree);
  for (let i = 0; i < 5; i++) {
    // Far enough out to hang on the crown and not in it.
    const apple = new SphereGeometry(0.3, 12, 8).translate(2.55, 0, 0).rotateY(-1.3 * i);
    group.add(partOf(apple, 4.2 + 0.5 * Math.sin(i), { color: 0xd83a2a, roughness: 0.5 }));
  }
}

/** A slab that winds across the road and thins out at both ends, as a stream does. */
function windingSlab(width: number, height: number, length: number): BufferGeometry {
  const slab = new BoxGeometry(width, height, length, 2, 1, 40);
  const points = slab.getAttribute('position');
  for (let i = 0; i < points.count; i++) {
    const z = points.getZ(i);
    const breadth = Math.max(0, 1 - ((2 * z) / length) ** 2) ** 0.6;
    points.setX(i, points.getX(i) * breadth + 0.9 * Math.sin(0.6 * z));
  }
  return slab;
}

function furnishRiver(group: Group): void {
  const milk = { color: 0xeaf2ff, emissive: 0xb8b2a4, roughness: 0.3, metalness: 0.1 };
  group.add(
    partOf(drape(windingSlab(3.2, 0.3, 16), group), 0.1, milk),
    // Its banks are of kissel.
    partOf(drape(windingSlab(4.4, 0.3, 17.4), group), 0.04, { color: 0xe0588a, roughness: 0.4 }),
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
