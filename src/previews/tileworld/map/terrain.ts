/**
 * Describes each kind of ground in one table, from which the type of terrain names is derived.
 * IsoGrid.setTerrain copies buildable and walkable from here onto a tile, so a later change to the
 * table does not reach tiles already painted.
 */
interface Terrain {
  buildable: boolean;
  walkable: boolean;
  tint: number;
  yield: Record<string, number>;
  move: number;
  defense: number;
}

/**
 * The three rights that a terrain can give. Path and ruins can be walked on but not built on, and
 * water, forest and mountain allow neither.
 */
const OPEN = { buildable: true, walkable: true };
const PASSABLE = { buildable: false, walkable: true };
const CLOSED = { buildable: false, walkable: false };

/**
 * findPath does not read move; it weighs steps by its own list of roads and its own cost.
 */
export const TERRAIN = {
  grass: { ...OPEN, tint: 0x7cb342, yield: { food: 1 }, move: 1, defense: 0 },
  grass_dark: { ...OPEN, tint: 0x689f38, yield: { food: 1 }, move: 1, defense: 0 },
  dirt: { ...OPEN, tint: 0xb08043, yield: {}, move: 1, defense: 0 },
  path: { ...PASSABLE, tint: 0xc8a875, yield: { gold: 1 }, move: 0.5, defense: 0 },
  sand: { ...PASSABLE, tint: 0xe6d2a0, yield: {}, move: 1.4, defense: 0 },
  stone: { ...OPEN, tint: 0x9aa0a6, yield: { stone: 1, tools: 1 }, move: 1.2, defense: 1 },
  water: { ...CLOSED, tint: 0x3d9be0, yield: { food: 1 }, move: 99, defense: 0 },
  river: { ...CLOSED, tint: 0x4aa6e6, yield: { food: 1, gold: 1 }, move: 99, defense: 0 },
  forest: { ...CLOSED, tint: 0x3f7d36, yield: { wood: 2 }, move: 2, defense: 1 },
  meadow: { ...OPEN, tint: 0x8bc34a, yield: { food: 2 }, move: 1, defense: 0 },
  mountain: { ...CLOSED, tint: 0x8d8275, yield: { stone: 2, gold: 1 }, move: 99, defense: 2 },
  ruins: { ...PASSABLE, tint: 0xa89a7c, yield: { knowledge: 2 }, move: 1, defense: 0 },
  blocked: { ...CLOSED, tint: 0x5a5a5a, yield: {}, move: 99, defense: 0 },
} satisfies Record<string, Terrain>;

/**
 * satisfies checks the entries but keeps their exact keys, so a new entry becomes a valid terrain
 * name by itself.
 */
export type TerrainType = keyof typeof TERRAIN;
