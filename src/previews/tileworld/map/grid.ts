import { TERRAIN, type TerrainType } from './terrain';

/** A tile's diamond on the screen, in pixels. */
export const TILE_W = 128;
export const TILE_H = 64;

export const HIDDEN = 0;
/** Seen before, out of sight now. */
export const DISCOVERED = 1;
export const VISIBLE = 2;

export interface Point {
  x: number;
  y: number;
}

export type Region = 'village' | 'forest' | 'water' | 'mountain' | 'meadow' | 'ruins';

export interface Tile extends Point {
  terrainType: TerrainType;
  buildable: boolean;
  walkable: boolean;
  /** The uid of a building, or `decor`. */
  occupiedBy: string | null;
  region: Region;
  visibility: typeof HIDDEN | typeof DISCOVERED | typeof VISIBLE;
}

/** For whole coordinates, the middle of the tile's diamond. */
export const gridToWorld = (tx: number, ty: number): Point => ({
  x: ((tx - ty) * TILE_W) / 2,
  y: ((tx + ty) * TILE_H) / 2,
});

/** Rounds down, so a tile answers half a tile lower on the screen than it is drawn. */
export function worldToGrid(wx: number, wy: number): Point {
  const across = wx / (TILE_W / 2);
  const down = wy / (TILE_H / 2);
  return { x: Math.floor((across + down) / 2), y: Math.floor((down - across) / 2) };
}

export class IsoGrid {
  /** Row by row. */
  readonly tiles: Tile[];

  constructor(
    readonly cols: number,
    readonly rows: number,
  ) {
    this.tiles = Array.from({ length: cols * rows }, (_, i) => ({
      x: i % cols,
      y: Math.floor(i / cols),
      terrainType: 'grass',
      buildable: true,
      walkable: true,
      occupiedBy: null,
      region: 'meadow',
      visibility: HIDDEN,
    }));
  }

  inBounds(x: number, y: number): boolean {
    return x >= 0 && y >= 0 && x < this.cols && y < this.rows;
  }

  get(x: number, y: number): Tile | undefined {
    return this.inBounds(x, y) ? this.tiles[y * this.cols + x] : undefined;
  }

  setTerrain(x: number, y: number, type: TerrainType): void {
    const tile = this.get(x, y);
    if (!tile) return;
    tile.terrainType = type;
    tile.buildable = TERRAIN[type].buildable;
    tile.walkable = TERRAIN[type].walkable;
  }

  /** With more room below, where the menus cover the map. */
  worldBounds(pad = TILE_W) {
    const left = gridToWorld(0, this.rows).x;
    const right = gridToWorld(this.cols, 0).x;
    const bottom = gridToWorld(this.cols, this.rows).y;
    return { x: left - pad, y: -pad, width: right - left + 2 * pad, height: bottom + 4 * pad };
  }

  canPlace(ox: number, oy: number, width: number, height: number): boolean {
    return footprintOf(ox, oy, width, height).every(({ x, y }) => isFreeLand(this.get(x, y)));
  }

  setOccupied(ox: number, oy: number, width: number, height: number, uid: string | null): void {
    for (const { x, y } of footprintOf(ox, oy, width, height)) {
      const tile = this.get(x, y);
      if (tile) tile.occupiedBy = uid;
    }
  }

  /** Row by row: the island's generator draws its numbers in this order. */
  eachInRadius(cx: number, cy: number, radius: number, action: (tile: Tile) => void): void {
    const lastY = Math.min(this.rows - 1, Math.ceil(cy + radius));
    const lastX = Math.min(this.cols - 1, Math.ceil(cx + radius));
    for (let y = Math.max(0, Math.floor(cy - radius)); y <= lastY; y++) {
      for (let x = Math.max(0, Math.floor(cx - radius)); x <= lastX; x++) {
        if ((x - cx) ** 2 + (y - cy) ** 2 <= radius ** 2) action(this.tiles[y * this.cols + x]);
      }
    }
  }
}

export const isFreeLand = (tile: Tile | undefined): tile is Tile =>
  tile?.buildable === true && !tile.occupiedBy;

/** The places of a rectangle, row by row. They may lie outside the grid. */
export const footprintOf = (ox: number, oy: number, width: number, height: number): Point[] =>
  Array.from({ length: width * height }, (_, i) => ({
    x: ox + (i % width),
    y: oy + Math.floor(i / width),
  }));
