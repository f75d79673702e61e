import { picture } from '../pictures/optional-pictures';
import { TW } from '../projection';
import { type Painted, small, stamp } from '../toy/painted';
import { groundShadow, TREES, type TreeType } from '../toy/plants';
import { _h2 } from './noise';

export const _TREE_TYPES = Object.keys(TREES) as TreeType[];

/** Each place always has the same kind of tree. */
export const treeTypeAt = (gx: number, gy: number): TreeType =>
  _TREE_TYPES[Math.floor(12 * _h2(7 * gx + 11, 13 * gy + 5)) % 12]!;

const FRAME = { left: -36, top: -94, right: 46, bottom: 14 };

const treePicture = (type: TreeType, scale: number): Painted =>
  small(`tree ${type}`, scale, FRAME, ctx => {
    groundShadow(ctx, 0, 0, 19);
    TREES[type](ctx);
  });

/** A tree about 85 high at size 1; `scale` is the number of display pixels per unit. */
export function drawTree(
  ctx: CanvasRenderingContext2D,
  type: TreeType,
  x: number,
  y: number,
  size: number,
  scale: number,
): void {
  const own = picture(`img/trees/tree_${type}.png`);
  if (own) {
    const side = 1.6 * TW * size;
    ctx.drawImage(own, x - side / 2, y - side * 0.9, side, side);
    return;
  }
  stamp(ctx, treePicture(type, scale * size), x, y, size);
}
