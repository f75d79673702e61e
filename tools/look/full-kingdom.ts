const QUARTER = 1.571;

// biome-ignore format: a table
const BUILDINGS = [
  ['town_hall', 5, 27, 0, 3], ['cottage', -9, 23, 0, 2], ['cottage', -21, 23, QUARTER, 1],
  ['farm', -9, 37, 0, 4], ['well', 15, 17, 0, 1], ['windmill', 19, 31, 0, 2],
  ['bakery', 5, 41, 0, 1], ['marketplace', 19, 45, 0, 5], ['school', -23, 37, 0, 1],
  ['shrine', 31, 23, 0, 1], ['quarry', 33, 37, 0, 1], ['gold_mine', -27, -13, 0, 3],
  ['sentinel_spire', 23, 13, 0, 1],
] as const;

// biome-ignore format: a table
const QUEST_BUILDINGS = [
  ['town_center.glb', 5, -21, 53], ['izba_opt.glb', 3, -7, 53], ['farm_warm.glb', 5, 7, 57],
  ['wall_gate.glb', 4, 21, 59], ['temple_ancestors_opt.glb', 4, 35, 51],
] as const;

/** Along the west side, and round the corner. */
const WALLS = [
  ...Array.from({ length: 14 }, (_, step) => [-16, 9 + step]),
  ...Array.from({ length: 6 }, (_, step) => [-15 + step, 8]),
  [-16, 8],
];

/** The store of a device whose player has finished the story and built one of everything. */
export const FULL_KINGDOM: Record<string, string> = {
  hasSeenIntro: 'true',
  zq_coach_v1: '1',
  zq_sector_unlocked: '5',
  zq_adv_save_v2: JSON.stringify({
    v: 2,
    RES: { wood: 34, food: 21, gold: 1840, stone: 0, know: 58 },
    questIdx: 7,
    qState: 'gather',
    hero: { x: -1, z: 21 },
    buildings: BUILDINGS.map(([id, x, z, ry, level]) => ({ id, x, z, ry, level })),
    walls: WALLS,
    quests: QUEST_BUILDINGS.map(([glb, foot, x, z]) => ({ glb, foot, x, z })),
    mems: [0, 1, 2],
  }),
};
