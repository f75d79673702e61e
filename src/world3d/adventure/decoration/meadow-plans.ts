/** Where grass, flowers, reeds and the bank's mushrooms grow. They differ from start to start. */
import type { Random } from '../../../shared/random';
import {
  makeClusters,
  type Placement,
  type SpotTest,
  sow,
  spotInClusters,
  spotInSquare,
} from '../../engine/land/layouts';
import { NAV } from '../../engine/navigation';
import { type Circle, farFromSolids } from '../../engine/solid-circles';
import { terrainH } from '../../engine/terrain-height';
import { BRIDGE, getRiverWidthAt, RIVER_W, riverDist, SEA_Y } from '../../engine/world-layout';

export const SWAN_POND = { x: 14, z: -9 };

const anywhere = (random: Random) => spotInSquare(84, random);

const onMeadow = (x: number, z: number, riverGap: number, pad: number) =>
  terrainH(x, z) > SEA_Y + 2.5 &&
  riverDist(x, z) > riverGap &&
  farFromSolids(x, z, pad) &&
  !NAV.isWaterAt(x, z);

const byRiver = (x: number, z: number, from: number, to: number) => {
  const distance = riverDist(x, z);
  return distance > from && distance < to;
};

/** The dry band just outside the river, which narrows with it at the footbridge. */
const onBank: SpotTest = (x, z) => {
  const width = getRiverWidthAt(x, z);
  return byRiver(x, z, Math.max(width, RIVER_W), width + 2) && farFromSolids(x, z, 0.8);
};

export const planGrassClearings = (random: Random): Circle[] => makeClusters(46, 3.6, random);

export function planGrass(clearings: Circle[], random: Random): Placement[] {
  const spot = () => {
    const chance = random();
    if (clearings.length > 0 && chance < 0.6) return spotInClusters(clearings, random);
    // The valley where the child begins must not depend on a clearing falling there.
    return spotInSquare(chance < 0.88 ? 38 : 132, random);
  };
  const allowed: SpotTest = (x, z) => Math.hypot(x, z) < 144 && onMeadow(x, z, 3.5, 1.2);
  return sow(
    { count: 6000, tries: 60000, spot, allowed, scale: [0.7, 1.45], tall: [0.85, 1.3] },
    random,
  );
}

const cards = (count: number, allowed: SpotTest) =>
  ({
    count,
    tries: 12 * count,
    spot: anywhere,
    allowed,
    scale: [0.7, 1.5],
    tall: [0.85, 1.2],
  }) as const;

export function planWildflowers(random: Random): Placement[] {
  const clearings = makeClusters(14, 3, random);
  const spot = clearings.length > 0 ? () => spotInClusters(clearings, random) : anywhere;
  return sow({ ...cards(70, (x, z) => onMeadow(x, z, 3, 1.6)), spot }, random);
}

export const planRiverReeds = (random: Random): Placement[] =>
  sow(
    cards(220, (x, z) => byRiver(x, z, 2.4, 4.8) && farFromSolids(x, z, 1)),
    random,
  );

/** Thick round the footbridge and the pond. Tries spread over the whole world would miss both. */
export function planPondReeds(random: Random): Placement[] {
  const places = [BRIDGE, SWAN_POND].map(({ x, z }) => ({ x, z, r: 7 }));
  const spot = () => spotInClusters(places, random);
  return sow({ ...cards(80, (x, z) => byRiver(x, z, 2.2, 4.2)), spot }, random);
}

export const planBankReeds = (random: Random): Placement[] =>
  sow({ ...cards(170, onBank), scale: [0.5, 1.2] }, random);

/** On the bank's grassy brow only: lower down their caps would seem to swim. */
export function planBankMushrooms(random: Random): Placement[] {
  const allowed: SpotTest = (x, z) => onBank(x, z) && terrainH(x, z) > -0.1;
  return sow({ count: 150, tries: 18 * 150, spot: anywhere, allowed, scale: [0.5, 1.2] }, random);
}
