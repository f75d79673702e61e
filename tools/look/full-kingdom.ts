const QUARTER = 1.571;

// A house is up to 16 wide, so the streets are that far apart.
// biome-ignore format: a table
const BUILDINGS = [
  ['town_hall', 9, 27, 0, 3], ['cottage', -7, 25, 0, 2], ['cottage', -23, 25, QUARTER, 1],
  ['farm', -7, 43, 0, 4], ['well', 15, 13, 0, 1], ['windmill', 25, 27, 0, 2],
  ['bakery', 9, 45, 0, 1], ['marketplace', 25, 43, 0, 5], ['school', -23, 41, 0, 1],
  ['shrine', 41, 27, 0, 1], ['quarry', 41, 43, 0, 1], ['gold_mine', -27, -13, 0, 3],
  ['sentinel_spire', 25, 13, 0, 1],
] as const;

// biome-ignore format: a table
const QUEST_BUILDINGS = [
  ['town_center.glb', 5, -23, 59], ['izba_opt.glb', 3, -7, 59], ['farm_warm.glb', 5, 9, 63],
  ['wall_gate.glb', 4, 25, 59], ['temple_ancestors_opt.glb', 4, 41, 59],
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
    hero: { x: 1, z: 13 },
    buildings: BUILDINGS.map(([id, x, z, ry, level]) => ({ id, x, z, ry, level })),
    walls: WALLS,
    quests: QUEST_BUILDINGS.map(([glb, foot, x, z]) => ({ glb, foot, x, z })),
    mems: [0, 1, 2],
  }),
};
