import { type Footprint, overlaps } from '../../engine/footprint';
import { SOLIDS } from '../../engine/solid-circles';
import { groundSize } from '../../engine/world-layout';
import { MERCHANT } from '../scenery/bystanders';
import { PORTAL } from '../scenery/village-plan';
import { QUEST } from '../tale/geese-swans';

export const PLACEABLE = [
  { name: '🏠 Cottage', glb: 'cottage_warm.glb', foot: 3.5 },
  { name: '🌾 Farm', glb: 'farm_warm.glb', foot: 5 },
  { name: '⛏️ Mine', glb: 'mine_warm.glb', foot: 4.5 },
  { name: '🛖 Izba', glb: 'izba_opt.glb', foot: 3 },
] as const;

export type Placeable = (typeof PLACEABLE)[number];

/** These stand in nobody's way, but must stay in sight. */
const OPEN_GROUND: Footprint[] = [
  { ...PORTAL, reach: 1.7 },
  { ...MERCHANT, reach: 0.8 },
  ...[...QUEST.gates, QUEST.final].map(({ x }) => ({ x, z: 0, reach: 2.4 })),
];

/** A building is half as wide again as the circle that keeps people out of it. */
const builtGround = (): Footprint[] => SOLIDS.map(({ x, z, r }) => ({ x, z, reach: r * 1.5 }));

/** `foot` is in tiles, and a model is fitted to 0.9 of it. */
export const buildValid = (x: number, z: number, foot: number): boolean =>
  Math.hypot(x, z) <= groundSize / 2 - 8 &&
  !overlaps({ x, z, reach: foot * 0.9 }, [...builtGround(), ...OPEN_GROUND]);
