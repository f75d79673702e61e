import { publish, toDecimals } from '../../engine/hooks/publish';
import { tickWings } from '../../engine/land/birds';
import { coastalApron } from '../../engine/land/coastal-apron';
import { tickWildlife } from '../../engine/land/deer';
import { prepareFish, tickFish } from '../../engine/land/fish';
import { clearForestAt, forests, plantForest } from '../../engine/land/forests';
import { addSeaPlane, makeOcean } from '../../engine/land/ocean';
import { type PropPlan, seedFootbridge, seedProp, seedSacredBirch } from '../../engine/land/props';
import { seedSwanPond, tickSwans } from '../../engine/land/swan';
import { loadTerrainSystem, splatAt } from '../../engine/land/terrain-images';
import { tickWaterfalls } from '../../engine/land/waterfall';
import { terrainH } from '../../engine/terrain-height';
import { getRiverWidthAt } from '../../engine/world-layout';
import { growMeadow } from './meadow';
import { SWAN_POND } from './meadow-plans';
import { applyHeightmap, runReadyPass } from './ready-pass';
import { addShoreRocks } from './shore-rocks';
import { releaseWildlife } from './wildlife';

export const SACRED_BIRCH = { x: -2.5, z: 9.5 };

const PROPS: PropPlan[] = [
  { glb: 'steppe_wagon_opt.glb', x: -17, z: -5, foot: 3.2, maxH: 2.8 },
  { glb: 'mushrooms_opt.glb', x: -8, z: 13.5, foot: 1.1, maxH: 0.7 },
  { glb: 'mushrooms_opt.glb', x: 5.5, z: 15.5, foot: 1, maxH: 0.6 },
  { glb: 'bush_kalina_opt.glb', x: 6, z: 13, foot: 1.9, maxH: 1.9, sway: 0.4 },
  // The grove on the far bank, and the two ends of the footbridge.
  { glb: 'tree_rowan_berry_opt.glb', x: 15.5, z: -13.5, foot: 3, maxH: 6, sway: 0.8 },
  { glb: 'tree_willow_opt.glb', x: 18.5, z: -12.5, foot: 3.2, maxH: 6, sway: 0.8 },
  { glb: 'mushrooms_opt.glb', x: 16.5, z: -14.5, foot: 1, maxH: 0.7 },
  { glb: 'mushrooms_opt.glb', x: 7.4, z: -3, foot: 1, maxH: 0.7 },
  { glb: 'bush_kalina_opt.glb', x: 12.6, z: -8, foot: 1.6, maxH: 1.6, sway: 0.4 },
];

function addWater(): void {
  const apron = coastalApron();
  publish({
    __ocean: makeOcean(),
    __apron: apron,
    __water: {
      widthAt: (x: number, z: number) => toDecimals(getRiverWidthAt(x, z), 3),
      // The river is the sea's own sheet, so there is no material to tell of and none to scroll.
      info: () => null,
      pump: (t: number) => ({ a: [0.02 * t, 0.01 * t], b: [-0.015 * t, 0.03 * t] }),
    },
    __loadTerrainSystem: loadTerrainSystem,
    __splatAt: splatAt,
    __applyHeightmap: applyHeightmap,
  });
  addSeaPlane();
  prepareFish();
  loadTerrainSystem('assets/heightmap.png', 'assets/splatmap.png', () => runReadyPass(apron.redo));
}

function addProps(): void {
  const bridge = seedFootbridge();
  for (const prop of PROPS) seedProp(prop);
  publish({ __bridgeRot: (turnRad: number) => (bridge.rotation.y = turnRad) });
}

function plantForests(): void {
  plantForest('fir');
  plantForest('birch');
  const firsBelow = (height: number) =>
    forests.fir.plan.filter(({ x, z }) => terrainH(x, z) < height).length;
  const [low, middle, all] = [12, 26, Infinity].map(firsBelow);
  publish({
    __clearForestAt: clearForestAt,
    __firTiers: { t2: low, t3: middle - low, t4: all - middle },
  });
}

/** Dresses the adventure's country. Each step keeps clear of the circles that earlier ones set. */
export function decorateWorld(): void {
  seedSacredBirch(SACRED_BIRCH.x, SACRED_BIRCH.z);
  seedSwanPond(SWAN_POND.x, SWAN_POND.z);
  addWater();
  addShoreRocks();
  addProps();
  growMeadow();
  plantForests();
  releaseWildlife();
}

export function tickDecoration(dt: number): void {
  const nowMs = performance.now();
  tickFish(dt);
  tickSwans(dt, nowMs);
  tickWildlife(dt);
  tickWings(nowMs);
  tickWaterfalls(dt, nowMs);
}
