import { Group, type Object3D } from 'three';
import { meshesOf } from '../../../shared-3d/meshes';
import { groundFit } from '../assets/ground-fit';
import { loadProto } from '../assets/model-loading';
import { Glow } from '../light-pool';
import { NAV } from '../navigation';
import { _reserveForce } from '../occupancy';
import { castShadows } from '../scene-graph';
import { type Circle, SOLIDS } from '../solid-circles';
import { snapToGround, terrainH } from '../terrain-height';
import { scene } from '../view-state';
import { BRIDGE, type WorldPoint } from '../world-layout';
import { advProps, spinners } from '../world-lists';
import { addShadow } from './decals';
import { onFootbridge } from './layouts';
import { applyWind } from './wind';

export interface PropPlan extends WorldPoint {
  glb: string;
  /** The width in tiles. */
  foot: number;
  maxH: number;
  /** Fixes the turn, and keeps the prop level. */
  fixedRot?: number;
  noSolid?: boolean;
  /** How strongly it sways in the wind. */
  sway?: number;
}

/** A prop's circle goes with it when it has to move. */
const circles = new WeakMap<Object3D, Circle>();

function standGroup(x: number, z: number): Group {
  const group = new Group();
  group.position.set(x, terrainH(x, z), z);
  scene.add(group);
  return group;
}

/** The spot is taken at once; the model joins when it arrives. */
export function seedProp({ glb, x, z, foot, maxH, fixedRot, noSolid, sway }: PropPlan): Group {
  const prop = standGroup(x, z);
  prop.rotation.y = fixedRot ?? Math.random() * 1.2 - 0.6;
  prop.userData.snapAlign = fixedRot === undefined;
  snapToGround(prop, prop.userData.snapAlign);
  advProps.push(prop);
  _reserveForce(x, z, foot * 0.6);
  if (!noSolid) {
    const circle = { x, z, r: foot * 0.4 };
    SOLIDS.push(circle);
    circles.set(prop, circle);
  }
  loadProto(glb, model => {
    // For a clump of mushrooms the soft spot beneath it is shadow enough.
    prop.add(castShadows(groundFit(model, foot, maxH), maxH > 1));
    if (sway) applyWind(model, sway);
    // What one may walk on shows the walker's shadow.
    if (noSolid) for (const mesh of meshesOf(model)) mesh.receiveShadow = true;
    else addShadow(prop, foot * 0.5);
  });
  return prop;
}

/** The nearest level land, which for a prop that blocks the way is never on the footbridge. */
function dryPlaceFor({ x, z }: WorldPoint, blocks?: Circle): WorldPoint | null {
  const inTheWay = (at: WorldPoint) => !!blocks && onFootbridge(at.x, at.z, blocks.r);
  if (!NAV.isWaterAt(x, z) && !inTheWay({ x, z })) return null;
  for (let r = 0.75; r <= 55; r += 0.75) {
    for (let step = 0; step < 16; step++) {
      const angle = (step / 8) * Math.PI;
      const spot = { x: x + r * Math.cos(angle), z: z + r * Math.sin(angle) };
      if (!inTheWay(spot) && NAV.walkable(NAV.MASK_LAND, spot.x, spot.z)) return spot;
    }
  }
  return null;
}

export function reseatProp(prop: Object3D): void {
  const circle = circles.get(prop);
  const place = dryPlaceFor(prop.position, circle);
  if (place) {
    prop.position.set(place.x, 0, place.z);
    if (circle) {
      Object.assign(circle, place);
      _reserveForce(place.x, place.z, circle.r * 1.5);
    }
  }
  snapToGround(prop, prop.userData.snapAlign);
}

export function seedFootbridge(): Group {
  const { x, z } = BRIDGE;
  const plan = { glb: 'footbridge_opt.glb', foot: 5.4, maxH: 2, fixedRot: -0.84, noSolid: true };
  const bridge = seedProp({ ...plan, x, z });
  // No fir or ore may come to stand before its steps.
  for (const side of [-1, 1]) _reserveForce(x + side * 2.2, z + side * 6, 2.5);
  // A model of their own, since fitting stands a model on its lowest point.
  loadProto('footbridge_piles.glb', piles => {
    piles.position.y = -4.8;
    bridge.add(castShadows(piles));
  });
  return bridge;
}

/** The landmark by the green. Nobody can fell it. */
export function seedSacredBirch(x: number, z: number): Group {
  const birch = standGroup(x, z);
  // Its second stem leans away from where the hero begins, so that the first picture shows him.
  birch.rotation.y = -2.36;
  SOLIDS.push({ x, z, r: 1.7 });
  _reserveForce(x, z, 2.6);
  loadProto('sacred_birch_opt.glb', model => {
    const glow = new Glow(0xffe6a0, 0.7, 7);
    glow.position.y = 2.4;
    birch.add(castShadows(groundFit(model, 3.4, 6.5)), glow);
    addShadow(birch, 1.5);
    applyWind(model, 0.7);
    spinners.push({ glow, base: 0.7 });
  });
  return birch;
}
