/*
 * Gathers the live state of the adventure into one plain record for the save store to write,
 * changing nothing on the way. Coordinates are rounded and wallet counts cut to whole numbers.
 */
import { heroPlace } from '../../engine/hero/hero-model';
import { toDecimals } from '../../engine/hooks/publish';
import type { WorldPoint } from '../../engine/world-layout';
import { adventure, gatherNodes, questBuilds } from '../adventure-state';
import { constructions, type Plot, placedBuildings, wallSet } from '../building/kingdom';
import { recoveredMemories } from '../building/memories';
import { cellAt, cellOfKey } from '../building/wall-grid';
import { timesTables } from '../gathering/times-table-boxes';
import { RES } from '../wallet';
import { type AdventureSave, SAVE_VERSION, type SavedBuilding } from './save-record';

const spotOf = ({ x, z }: WorldPoint, decimals = 2) => ({
  x: toDecimals(x, decimals),
  z: toDecimals(z, decimals),
});

/**
 * A construction site has no level yet, so it is recorded at level 1, like a newly finished house.
 */
const savedBuilding = (plot: Plot & { level?: number }): SavedBuilding => ({
  id: plot.def.regId,
  ...spotOf(plot),
  ry: toDecimals(plot.ry, 3),
  level: plot.level ?? 1,
});

/** The adventure as it stands. A site is paid for, so it is written as what it will become. */
export function describeAdventure(): AdventureSave {
  // Walls and houses part here because they are stored differently: a wall only as its grid cell,
  // a house with its position, turn and level.
  const wallSites = constructions.filter(site => site.def.wall);
  const houseSites = constructions.filter(site => !site.def.wall);
  // A site is recorded as finished, so its knowledge must be in the count too: 7.8 held and one
  // site worth 2 are stored as 7 + 2 = 9.
  const knowledgeToCome = houseSites.reduce((sum, site) => sum + (site.def.knowledge ?? 0), 0);
  // `timesTables` goes in by reference, so the record is good for the moment only; writeSave turns
  // it into text at once.
  return {
    v: SAVE_VERSION,
    ts: Date.now(),
    RES: {
      wood: Math.trunc(RES.wood),
      food: Math.trunc(RES.food),
      gold: Math.trunc(RES.gold),
      stone: Math.trunc(RES.stone),
      know: Math.trunc(RES.knowledge) + knowledgeToCome,
    },
    questIdx: adventure.questIdx,
    qState: adventure.qState === 'wait' ? 'wait' : 'gather',
    hero: spotOf(heroPlace()),
    buildings: [...placedBuildings, ...houseSites].map(savedBuilding),
    walls: [...[...wallSet].map(cellOfKey), ...wallSites.map(({ x, z }) => cellAt(x, z))],
    quests: questBuilds.map(({ glb, foot, x, z }) => ({ glb, foot, ...spotOf({ x, z }) })),
    mult: timesTables,
    mems: [...recoveredMemories],
    felled: gatherNodes.filter(node => node.choppedDown).map(node => spotOf(node.g.position, 1)),
  };
}
