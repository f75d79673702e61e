import type { Group } from 'three';
import { terrainH } from '../../engine/terrain-height';
import { scene } from '../../engine/view-state';
import { wallSet } from './kingdom';
import { buildWallGroup } from './timber-shapes';
import { type Cell, cellAt, maskAmong, WALL_CELL, WALL_DIRS, wKey } from './wall-grid';

/** By cell key. A tile's shape and wood are shared, so it has nothing of its own to free. */
export const wallTiles = new Map<string, { g: Group; mask: number }>();

export const wallMaskAt = (cx: number, cz: number): number => maskAmong(wallSet, [cx, cz]);

export function standWallPiece(mask: number, x: number, z: number): Group {
  const piece = buildWallGroup(mask);
  piece.position.set(x, terrainH(x, z), z);
  scene.add(piece);
  return piece;
}

function renderWallTile([cx, cz]: Cell): void {
  const key = wKey(cx, cz);
  const mask = wallMaskAt(cx, cz);
  if (!wallSet.has(key) || wallTiles.get(key)?.mask === mask) return;
  wallTiles.get(key)?.g.removeFromParent();
  wallTiles.set(key, { g: standWallPiece(mask, cx * WALL_CELL, cz * WALL_CELL), mask });
}

/** Makes the cell of a point a wall and joins its neighbours to it. Answers its mask. */
export function placeWallTile(x: number, z: number): number {
  const [cx, cz] = cellAt(x, z);
  wallSet.add(wKey(cx, cz));
  renderWallTile([cx, cz]);
  for (const { dx, dz } of WALL_DIRS) renderWallTile([cx + dx, cz + dz]);
  return wallMaskAt(cx, cz);
}
