import { clearOf, SOLIDS } from '../../engine/solid-circles';
import { groundSize } from '../../engine/world-layout';

export const PLACEABLE = [
  { name: '🏠 Cottage', glb: 'cottage_warm.glb', foot: 3.5 },
  { name: '🌾 Farm', glb: 'farm_warm.glb', foot: 5 },
  { name: '⛏️ Mine', glb: 'mine_warm.glb', foot: 4.5 },
  { name: '🛖 Izba', glb: 'izba_opt.glb', foot: 3 },
] as const;

export type Placeable = (typeof PLACEABLE)[number];

export const buildValid = (x: number, z: number, foot: number): boolean =>
  Math.hypot(x, z) <= groundSize / 2 - 8 && clearOf(SOLIDS, x, z, foot * 0.45);
