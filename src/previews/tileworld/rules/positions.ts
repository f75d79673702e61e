/*
 * Turns the places of buildings and units into tiles and into points of the picture. The foot
 * functions share lowered, which converts a grid point to pixels and then moves it down.
 */
import { gridToWorld, type Point, TILE_H } from '../map/grid';
import { BUILDINGS } from './catalogue';
import type { Building, Unit } from './world';

export type Plot = Pick<Building, 'id' | 'ox' | 'oy'>;

export function footprintCentre({ id, ox, oy }: Plot): Point {
  const { width, height } = BUILDINGS[id].footprint;
  // A building 2 wide and 3 high at 33, 29 has its centre at 33.5, 30. A single tile is its own
  // centre.
  return { x: ox + (width - 1) / 2, y: oy + (height - 1) / 2 };
}

export const tileUnder = (unit: Unit): Point => ({
  x: Math.round(unit.gx),
  y: Math.round(unit.gy),
});

function lowered({ x, y }: Point, pixels: number): Point {
  const point = gridToWorld(x, y);
  point.y += pixels;
  return point;
}

/** Where things meet the ground in the picture, in pixels. */
export const footOfBuilding = (plot: Plot) => lowered(footprintCentre(plot), TILE_H / 2);
export const footOfWalker = (x: number, y: number) => lowered({ x, y }, TILE_H / 4);
export const footOfDecor = (tile: Point) => lowered(tile, TILE_H * 0.32);
/**
 * The negative amount lifts the point by four pixels.
 */
export const footOfMarker = (tile: Point) => lowered(tile, -4);
