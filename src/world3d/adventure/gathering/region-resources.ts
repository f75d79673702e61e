/*
 * Strews the regions with things to gather, from a table of patches. For each patch the sampler
 * proposes spots that are dry and far enough apart, and each spot is then handed on to become a
 * node or a deposit. Food patches are sown again until a bush stands on the village bank or the
 * tries run out. The dryness test is exported as well, so that things moved later can keep to the
 * same ground.
 */
import { _reserveForce } from '../../engine/occupancy';
import { terrainH } from '../../engine/terrain-height';
import {
  _polyDist,
  BRIDGE,
  riverDist,
  SEA_Y,
  TRIB_PTS,
  WORLD_GATES,
} from '../../engine/world-layout';
import { gatherNodes } from '../adventure-state';
import { hasRoom } from '../building/footprints';
import { groundOfDeposit, makeDeposit } from './deposits';
import { addNode } from './gather-nodes';
import { onVillageBank } from './river-crossing';
import { type Spot, scatter } from './scatter-samplers';

export const SECTOR_BIOMES = [
  { region: 1, kind: 'wood', count: 7, centre: [-6, 10], radius: 28, spacing: 10 },
  { region: 1, kind: 'food', count: 4, centre: [-2, 2], radius: 22, spacing: 11 },
  { region: 2, kind: 'wood', count: 9, centre: [24, 2], radius: 26, spacing: 10 },
  { region: 3, kind: 'stone', count: 6, centre: [10, -24], radius: 24, spacing: 12 },
  { region: 4, kind: 'gold', count: 5, centre: [-27, -11], radius: 22, spacing: 13 },
  { region: 5, kind: 'aether', count: 4, centre: [18, -40], radius: 20, spacing: 13 },
  { region: 5, kind: 'gold', count: 3, centre: [14, -31], radius: 18, spacing: 13 },
] as const;

/**
 * Count and radius are widened from the table's literal values, because the resowing passes
 * others.
 */
type Biome = Omit<(typeof SECTOR_BIOMES)[number], 'count' | 'radius'> & {
  count: number;
  radius: number;
};

/** The points handed out, also those that found their ground taken. */
export const bioCounts = { wood: 0, food: 0, stone: 0, gold: 0, aether: 0 };

const MOST_SOWINGS = 100;

/**
 * `gap` applies to `riverDist` alone; the distance to `TRIB_PTS` must be at least 5 whatever the
 * gap.
 */
const awayFromRivers = (x: number, z: number, gap: number) =>
  riverDist(x, z) >= gap && _polyDist(TRIB_PTS, x, z) >= 5;

export const isDry = (x: number, z: number): boolean =>
  awayFromRivers(x, z, 7) && terrainH(x, z) >= SEA_Y + 0.7;

export function spreadPoints(
  count: number,
  inner: number,
  radius: number,
  spacing: number,
): Spot[] {
  const suits = (x: number, z: number) => awayFromRivers(x, z, 6);
  return scatter(
    { centre: [0, 0], count, inner, radius, spacing, triesEach: 80, suits },
    Math.random,
  );
}

/** The town's site, the workers' drop-off, the footbridge and the passes. */
export function reserveFixedSites(): void {
  _reserveForce(-5, 1.5, 6);
  _reserveForce(0, 12, 3.5);
  _reserveForce(BRIDGE.x, BRIDGE.z, 4);
  for (const { pass } of WORLD_GATES) _reserveForce(pass[0], pass[1], 4.5);
}

function sow(biome: Biome): void {
  const { kind } = biome;
  // Gold alone is also checked for room for its whole footprint, on top of the dryness that every
  // kind needs.
  const suits = (x: number, z: number) =>
    isDry(x, z) && (kind !== 'gold' || hasRoom(groundOfDeposit(kind)({ x, z })));
  const spots = scatter({ ...biome, triesEach: 140, suits }, Math.random);
  for (const [x, z] of spots) {
    if (kind === 'wood' || kind === 'food') addNode(kind, x, z);
    else makeDeposit(kind, x, z);
  }
  bioCounts[kind] += spots.length;
}

export function scatterResources(): void {
  for (const biome of SECTOR_BIOMES) {
    sow(biome);
    if (biome.kind !== 'food') continue;
    // The first quest needs berries, and should not need the bridge.
    const hasBush = () =>
      gatherNodes.some(node => node.kind === 'food' && onVillageBank(node.g.position));
    // The bushes are looked up anew each time, since a spot handed out need not have become a
    // node. The first sowing counts as one, so at most 99 follow: a radius of 22 grows to 22.25 at
    // first and to 46.75 at last.
    for (let sowings = 1; !hasBush() && sowings < MOST_SOWINGS; sowings++) {
      // Ever farther out, since a large kingdom may have built over the whole patch.
      sow({ ...biome, count: 1, radius: biome.radius + sowings / 4 });
    }
  }
}
