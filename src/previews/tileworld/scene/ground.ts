import { gridToWorld, type IsoGrid, type Point, TILE_H, TILE_W } from '../map/grid';
import { TERRAIN } from '../map/terrain';
import { paintLand } from './land-painter';
import { DEPTH } from './layers';

export const SEA = 0x2f6f97;
const SHALLOWS = 0x6fc1da;
/** Texels along a tile's edge, in the terrain and in the fog, whose edges may be soft. */
const TERRAIN_DETAIL = 32;
const FOG_DETAIL = 4;
const FOG_COLOUR = [0x0c, 0x12, 0x28];
/** By a tile's visibility. */
const FOG_OPACITY = [0.82, 0.3, 0];

/** A tile's corners, or those of a diamond `tiles` times as large. */
export const _diamondPts = ({ x, y }: Point, tiles = 1) => [
  new Phaser.Math.Vector2(x, y - (tiles * TILE_H) / 2),
  new Phaser.Math.Vector2(x + (tiles * TILE_W) / 2, y),
  new Phaser.Math.Vector2(x, y + (tiles * TILE_H) / 2),
  new Phaser.Math.Vector2(x - (tiles * TILE_W) / 2, y),
];

const middleOf = (grid: IsoGrid) => gridToWorld((grid.cols - 1) / 2, (grid.rows - 1) / 2);

/**
 * A square map seen from above, turned and flattened onto the island. That is one quad a frame,
 * where thousands of drawn diamonds would be cut into triangles again and again.
 */
function layMap(scene: Phaser.Scene, grid: IsoGrid, key: string, detail: number, depth: number) {
  const texture = scene.textures.createCanvas(key, grid.cols * detail, grid.rows * detail)!;
  const map = scene.add.image(0, 0, key).setRotation(Math.PI / 4);
  const { x, y } = middleOf(grid);
  const diagonal = detail * Math.SQRT2;
  scene.add
    .container(x, y, [map])
    .setScale(TILE_W / diagonal, TILE_H / diagonal)
    .setDepth(depth);
  return texture;
}

export function _drawOcean(scene: Phaser.Scene, grid: IsoGrid): void {
  const { x, y, width, height } = grid.worldBounds(10 * TILE_W);
  scene.add.rectangle(x, y, width, height, SEA).setOrigin(0).setDepth(DEPTH.sea);
  scene.add
    .graphics()
    .setDepth(DEPTH.shore)
    .fillStyle(SHALLOWS)
    .fillPoints(_diamondPts(middleOf(grid), grid.cols + 2.4), true)
    .fillStyle(TERRAIN.sand.tint)
    .fillPoints(_diamondPts(middleOf(grid), grid.cols + 1), true);
}

export function _drawTerrain(scene: Phaser.Scene, grid: IsoGrid): void {
  const texture = layMap(scene, grid, 'terrain', TERRAIN_DETAIL, DEPTH.terrain);
  texture.context.scale(TERRAIN_DETAIL, TERRAIN_DETAIL);
  paintLand(texture.context, grid);
  texture.refresh();
}

/** Hidden at first. */
export function _drawDebugGrid(scene: Phaser.Scene, { cols, rows }: IsoGrid) {
  const lines = scene.add.graphics().setDepth(DEPTH.grid).setVisible(false);
  const line = (from: Point, to: Point) => lines.lineBetween(from.x, from.y, to.x, to.y);
  lines.lineStyle(1, 0xffffff, 0.22);
  for (let x = -0.5; x < cols; x++) line(gridToWorld(x, -0.5), gridToWorld(x, rows - 0.5));
  for (let y = -0.5; y < rows; y++) line(gridToWorld(-0.5, y), gridToWorld(cols - 0.5, y));
  return lines;
}

/** Answers the function that brings the fog up to date; it touches only tiles that changed. */
export function addFog(scene: Phaser.Scene, grid: IsoGrid): () => void {
  const texture = layMap(scene, grid, 'fog', FOG_DETAIL, DEPTH.fog);
  const pen = texture.context;
  const drawn = new Int8Array(grid.tiles.length).fill(-1);
  return () => {
    let changed = false;
    grid.tiles.forEach(({ x, y, visibility }, i) => {
      if (drawn[i] === visibility) return;
      drawn[i] = visibility;
      changed = true;
      pen.fillStyle = `rgb(${FOG_COLOUR.join(' ')} / ${FOG_OPACITY[visibility]})`;
      pen.clearRect(x * FOG_DETAIL, y * FOG_DETAIL, FOG_DETAIL, FOG_DETAIL);
      pen.fillRect(x * FOG_DETAIL, y * FOG_DETAIL, FOG_DETAIL, FOG_DETAIL);
    });
    if (changed) texture.refresh();
  };
}
