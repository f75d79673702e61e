import { iso, tileKey } from '../city';
import { GRID, TH, TW } from '../projection';
import { bush, type TreeType } from '../toy/plants';
import { type Area, grown } from './area';
import { _h2 } from './noise';
import { _inCave } from './river';
import { _terrainZone } from './terrain-map';
import { drawTree } from './trees';
import { riverDepth } from './waters';
import { _borderZone } from './zones';

export interface WildTree {
  type: TreeType | 'bush';
  x: number;
  y: number;
  s: number;
}

const KINDS: readonly TreeType[] = [
  'pine_01',
  'oak_02',
  'pine_02',
  'birch_01',
  'oak_01',
  'pine_01',
  'oak_02',
  'pine_02',
];
/** Tiles over which the woods round the map thin out. */
const RIM = 9;
/** A tree hides what stands up to two tiles behind it. */
const BEHIND = [0, 1, 2];

let woods: WildTree[] | undefined;

/** The woods grow where the terrain map has them; call when it has arrived. */
export function replantWoods(): void {
  woods = undefined;
}

function plant(): WildTree[] {
  const trees: WildTree[] = [];
  for (let y = 0; y < GRID; y++) {
    for (let x = 0; x < GRID; x++) {
      const chance = _h2(9 * x + 2, 5 * y + 8);
      const nearRim = Math.max(0, 1 - Math.min(x, y, GRID - 1 - x, GRID - 1 - y) / RIM);
      const density = 0.2 + 0.4 * nearRim ** 2;
      const grows = chance < density && _terrainZone(x, y) === 'F' && _borderZone(x, y) === 'grid';
      if (!grows || (_inCave(x, y) && nearRim < 0.6) || riverDepth(x, y) > -1.4) continue;
      const kind = _h2(3 * x + 1, 7 * y + 4);
      const isRare = (kind * 31) % 1 < 0.07;
      const type =
        chance < 0.04 ? 'bush' : isRare ? 'autumn' : KINDS[Math.floor(kind * KINDS.length)]!;
      trees.push({
        type,
        x: x + 0.5 * (kind - 0.5),
        y: y + 0.5 * (_h2(x + 5, y) - 0.5),
        s: 0.95 + 0.45 * kind,
      });
    }
  }
  return trees;
}

export function wildTrees(): readonly WildTree[] {
  woods ??= plant();
  return woods;
}

/** Whether a tree has made way for the city. */
export function isFelled({ x, y }: WildTree): boolean {
  const [gx, gy] = [Math.round(x), Math.round(y)];
  return (
    iso._wallSet.has(tileKey(gx, gy)) ||
    BEHIND.some(dx => BEHIND.some(dy => iso._gridOccupied.has(tileKey(gx - dx, gy - dy))))
  );
}

/** The woods of an area seen from afar, as part of its ground. */
export function paintWoods(ctx: CanvasRenderingContext2D, area: Area, scale: number): void {
  const { left, right, top, bottom } = grown(area, 60, 10, 60, 140);
  for (const tree of wildTrees()) {
    const x = (tree.x - tree.y) * (TW / 2);
    const y = (tree.x + tree.y) * (TH / 2);
    if (x < left || x > right || y < top || y > bottom || isFelled(tree)) continue;
    if (tree.type === 'bush') bush(ctx, x, y, 1.1 * tree.s);
    else drawTree(ctx, tree.type, x, y, tree.s, scale);
  }
}
