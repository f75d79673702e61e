/**
 * Fixes the grid's size and the zone centres, in tiles, for generator and sites.
 */
export const COLS = 64;
export const ROWS = 64;

export const VILLAGE = { x: 32, y: 33 };
export const MOUNTAIN = { x: 13, y: 14 };
export const LAKE = { x: 50, y: 13 };
export const FOREST = { x: 14, y: 50 };
export const MEADOW = { x: 45, y: 47 };
export const RUINS = { x: 54, y: 40 };
