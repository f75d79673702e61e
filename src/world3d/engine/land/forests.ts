import type { InstancedMesh } from 'three';
import { groundFit } from '../assets/ground-fit';
import { loadProto } from '../assets/model-loading';
import { publish, toDecimals } from '../hooks/publish';
import { roomPop } from '../messages';
import { castShadows } from '../scene-graph';
import { type Circle, clearOf } from '../solid-circles';
import { sfx } from '../sound/effects';
import { groundDistance, type WorldPoint } from '../world-layout';
import { drawModelMany, hideInstance } from './instances';
import { type Placement, planWoods, type Species } from './layouts';
import { applyWind } from './wind';

interface Forest {
  plan: Placement[];
  /** Absent until the model has arrived. */
  meshes?: InstancedMesh[];
  /** One for each instance, in their order. */
  positions?: WorldPoint[];
}

const MODELS = {
  fir: { glb: 'tree_spruce.glb', tiles: 2.6, height: 5.6 },
  birch: { glb: 'tree_birch.glb', tiles: 2.4, height: 5.4 },
};

/** Where a cleared tree is booked: far from every site. */
const PARKED = 99999;

export const forests: Record<Species, Forest> = { fir: { plan: [] }, birch: { plan: [] } };

/** Ground on which no forest is planted: a saved kingdom stands there. */
export const builtOn: Circle[] = [];

/** What has been cleared so far, also of trees whose model came later. */
const clearings: Circle[] = [];

export function plantForest(species: Species): void {
  const { glb, tiles, height } = MODELS[species];
  const plan = planWoods(species).filter(({ x, z }) => clearOf(builtOn, x, z, 0));
  forests[species] = { plan };
  if (plan.length === 0) return;
  loadProto(glb, model => {
    applyWind(model, 1);
    forests[species] = {
      plan,
      meshes: drawModelMany(castShadows(groundFit(model, tiles, height)), plan),
      positions: plan.map(({ x, z }) => ({ x: toDecimals(x, 1), z: toDecimals(z, 1) })),
    };
    for (const clearing of clearings) fell(clearing);
    const { meshes, positions } = forests[species];
    publish({
      [`__${species}Inst`]: meshes,
      [`__${species}Positions`]: positions,
      [`__${species}Count`]: plan.length,
    });
  });
}

function fell(clearing: Circle): number {
  let cleared = 0;
  for (const { meshes = [], positions = [] } of Object.values(forests)) {
    positions.forEach((tree, slot) => {
      if (groundDistance(tree, clearing) > clearing.r) return;
      for (const mesh of meshes) hideInstance(mesh, slot);
      positions[slot] = { x: PARKED, z: PARKED };
      cleared++;
    });
  }
  return cleared;
}

/** Takes trees away without a word, and answers how many. */
export function removeTreesAt(x: number, z: number, r: number): number {
  clearings.push({ x, z, r });
  return fell({ x, z, r });
}

/** Makes room for a building and tells the player. Answers how many trees had to go. */
export function clearForestAt(x: number, z: number, r: number): number {
  const cleared = removeTreesAt(x, z, r);
  if (cleared > 0) {
    roomPop(`🌲 The crew clears ${cleared} tree${cleared > 1 ? 's' : ''} for the site`);
    sfx('build');
  }
  return cleared;
}
