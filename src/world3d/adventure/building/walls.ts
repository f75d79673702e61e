import type { Group } from 'three';
import { discard } from '../../engine/engine-switch';
import { removeSolids } from '../../engine/solid-circles';
import { terrainH } from '../../engine/terrain-height';
import { scene } from '../../engine/view-state';
import { groundDistance } from '../../engine/world-layout';
import { OWN_SPOT } from './building-body';
import { wallSet } from './kingdom';
import { buildWallGroup } from './timber-shapes';
import { type Cell, cellAt, maskAmong, WALL_CELL, WALL_DIRS, wKey } from './wall-grid';

interface WallTile {
  /** Its shape and wood are shared, so it has nothing of its own to free. */
  g: Group;
  mask: number;
  /** The trodden earth that its site has left. */
  ground?: Group;
}

/** By cell key. */
export const wallTiles = new Map<string, WallTile>();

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
  const tile = wallTiles.get(key);
  if (!wallSet.has(key) || tile?.mask === mask) return;
  tile?.g.removeFromParent();
  const g = standWallPiece(mask, cx * WALL_CELL, cz * WALL_CELL);
  wallTiles.set(key, { ...tile, g, mask });
}

function renderWithNeighbours([cx, cz]: Cell): void {
  renderWallTile([cx, cz]);
  for (const { dx, dz } of WALL_DIRS) renderWallTile([cx + dx, cz + dz]);
}

/** Makes the cell of a point a wall and joins its neighbours to it. Answers its mask. */
export function placeWallTile(x: number, z: number, ground?: Group): number {
  const cell = cellAt(x, z);
  const key = wKey(...cell);
  wallSet.add(key);
  renderWithNeighbours(cell);
  Object.assign(wallTiles.get(key)!, { ground });
  return wallMaskAt(...cell);
}

export function removeWallTile(cell: Cell): void {
  const key = wKey(...cell);
  const tile = wallTiles.get(key);
  const spot = { x: cell[0] * WALL_CELL, z: cell[1] * WALL_CELL };
  wallSet.delete(key);
  wallTiles.delete(key);
  tile?.g.removeFromParent();
  discard(tile?.ground);
  removeSolids(circle => groundDistance(circle, spot) < OWN_SPOT);
  renderWithNeighbours(cell);
}
