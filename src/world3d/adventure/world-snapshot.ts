import type { Vector3Like } from 'three';
import { ECS } from '../engine/entities/world-entities';
import { messageOf } from '../engine/guarded';
import { toDecimals } from '../engine/hooks/publish';
import { advBirds } from '../engine/land/birds';
import { advDeer } from '../engine/land/deer';
import { forests } from '../engine/land/forests';
import { cam, camera, player, target } from '../engine/view-state';
import type { WorldPoint } from '../engine/world-layout';
import { gatherNodes } from './adventure-state';
import { placedBuildings } from './building/kingdom';
import { SACRED_BIRCH } from './decoration/decorate-world';
import { regionState } from './regions/regions';

const onMap = ({ x, z }: WorldPoint) => ({ x: toDecimals(x, 2), z: toDecimals(z, 2) });

const inSpace = ({ x, y, z }: Vector3Like, decimals = 2) => ({
  x: toDecimals(x, decimals),
  y: toDecimals(y, decimals),
  z: toDecimals(z, decimals),
});

function describeWorld() {
  const firs = forests.fir.positions ?? [];
  const birches = forests.birch.positions ?? [];
  const choppable = gatherNodes
    .filter(node => node.kind === 'wood' && node.species === 'fir')
    .map(({ g, ready, growing = false }) => ({ ...onMap(g.position), ready, growing }));
  return {
    hero: player.hero && inSpace(player.hero.position),
    firTrees: { choppable, forest: firs },
    specialTrees: { birchForest: birches, sacredBirch: [SACRED_BIRCH] },
    buildings: placedBuildings.map(building => ({
      id: building.id,
      level: building.level,
      ...onMap(building),
    })),
    camera: {
      position: inSpace(camera.position),
      rotation: inSpace(camera.rotation, 3),
      target: inSpace(target),
      zoom: toDecimals(cam.viewSize, 2),
    },
    sectorUnlocked: regionState.sectorUnlocked,
    counts: {
      firForest: firs.length,
      birchForest: birches.length,
      deer: advDeer.length,
      birds: advBirds.length,
      buildings: placedBuildings.length,
    },
    ecs: ECS.snapshot(),
    ts: Math.round(performance.now()),
  };
}

/** The world in plain numbers, for test drivers. It never throws. */
export function worldSnapshot() {
  try {
    return describeWorld();
  } catch (error) {
    return { error: messageOf(error) };
  }
}
