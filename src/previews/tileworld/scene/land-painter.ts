import type { Random } from '../../../shared/random';
import { fixedChance } from '../map/fixed-chance';
import type { IsoGrid, Tile } from '../map/grid';
import { TERRAIN, type TerrainType } from '../map/terrain';

/** Its unit is a tile, seen from above. On the screen, up is toward -1, -1 and right toward 1, -1. */
type Pen = CanvasRenderingContext2D;
type Mark = (pen: Pen, x: number, y: number) => void;

const LINE = 1 / 32;

/** Roads and rivers often go on from corner to corner. Water comes last, as it does where the two cross. */
const RUNNING: TerrainType[][] = [['path'], ['river', 'water']];

function dot(pen: Pen, x: number, y: number, radius: number, colour: string): void {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.arc(x, y, radius, 0, 2 * Math.PI);
  pen.fill();
}

function stroke(pen: Pen, x: number, y: number, dx: number, dy: number, colour: string): void {
  pen.strokeStyle = colour;
  pen.beginPath();
  pen.moveTo(x, y);
  pen.lineTo(x + dx, y + dy);
  pen.stroke();
}

const tuft: Mark = (pen, x, y) => {
  for (const lean of [-0.05, 0, 0.05]) {
    stroke(pen, x, y, lean - 0.11, -lean - 0.11, 'rgb(40 100 30 / 0.3)');
  }
};
const flower: Mark = (pen, x, y) => {
  dot(pen, x, y, 0.055, '#fff8e0');
  dot(pen, x, y, 0.025, '#f5b830');
};
const pebble: Mark = (pen, x, y) => {
  dot(pen, x + 0.025, y + 0.025, 0.05, 'rgb(50 35 20 / 0.2)');
  dot(pen, x, y, 0.045, 'rgb(255 245 225 / 0.4)');
};
const ripple: Mark = (pen, x, y) => stroke(pen, x - 0.07, y + 0.07, 0.14, -0.14, '#ffffff70');

const MARKS: Partial<Record<TerrainType, Mark[]>> = {
  grass: [tuft, tuft],
  grass_dark: [tuft, tuft, tuft, flower],
  meadow: [tuft, flower, flower],
  path: [pebble, pebble],
  stone: [pebble, pebble],
  mountain: [pebble, pebble, pebble],
  ruins: [pebble, tuft],
  river: [ripple, ripple],
  water: [ripple],
};

function shadeOf({ x, y, terrainType }: Tile): string {
  const light = 1 + 0.03 * (((5 * x + 9 * y) % 5) - 2);
  const channel = (shift: number) =>
    Math.round(((TERRAIN[terrainType].tint >> shift) & 0xff) * light);
  return `rgb(${channel(16)} ${channel(8)} ${channel(0)})`;
}

/** Cuts the corners off the two tiles that pinch a road or a river, so that it does not fall into single squares. */
function joinCorners(pen: Pen, grid: IsoGrid, types: TerrainType[]): void {
  const runs = (x: number, y: number) => types.some(type => type === grid.get(x, y)?.terrainType);
  for (const tile of grid.tiles) {
    if (runs(tile.x, tile.y)) continue;
    for (const dx of [-1, 1]) {
      for (const dy of [-1, 1]) {
        if (!runs(tile.x + dx, tile.y) || !runs(tile.x, tile.y + dy)) continue;
        const [x, y] = [tile.x + Math.max(dx, 0), tile.y + Math.max(dy, 0)];
        pen.fillStyle = shadeOf(grid.get(tile.x + dx, tile.y)!);
        pen.beginPath();
        pen.moveTo(x, y);
        pen.lineTo(x - 0.6 * dx, y);
        pen.quadraticCurveTo(x - 0.2 * dx, y - 0.2 * dy, x, y - 0.6 * dy);
        pen.fill();
      }
    }
  }
}

function strew(pen: Pen, { x, y, terrainType }: Tile, random: Random): void {
  for (const mark of MARKS[terrainType] ?? []) {
    if (random() < 0.6) mark(pen, x + 0.2 + 0.65 * random(), y + 0.2 + 0.65 * random());
  }
}

export function paintLand(pen: Pen, grid: IsoGrid): void {
  for (const tile of grid.tiles) {
    pen.fillStyle = shadeOf(tile);
    pen.fillRect(tile.x, tile.y, 1, 1);
  }
  for (const types of RUNNING) joinCorners(pen, grid, types);

  Object.assign(pen, { lineWidth: LINE, lineCap: 'round' });
  const random = fixedChance(1);
  for (const tile of grid.tiles) strew(pen, tile, random);

  pen.fillStyle = 'rgb(0 0 0 / 0.06)';
  for (let x = 0; x < grid.cols; x++) pen.fillRect(x, 0, LINE, grid.rows);
  for (let y = 0; y < grid.rows; y++) pen.fillRect(0, y, grid.cols, LINE);
}
