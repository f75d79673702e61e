/**
 * Plain data on walls, towers, creatures and missions, with two small helpers that build the
 * common part of an entry. Walls and towers spread the helper's result first and then add
 * mathTheme and desc, so both kinds share id, name, tier and cost and differ in hp against range.
 * Costs are keyed by any string, so the compiler does not notice a misspelt resource name here.
 */
type Cost = Record<string, number>;

/**
 * Tier and hp are both plain numbers side by side, so swapping them would still compile. The stone
 * wall's 2, 160 means tier 2 with 160 hp.
 */
const wall = (id: string, name: string, tier: number, hp: number, cost: Cost) => ({
  id,
  name,
  tier,
  hp,
  cost,
});
/**
 * Takes range where a wall takes hp: the watchtower's 1, 4 means tier 1 with range 4.
 */
const tower = (id: string, name: string, tier: number, range: number, cost: Cost) => ({
  id,
  name,
  tier,
  range,
  cost,
});

/** Handed out to whoever asks; nothing on the island is built from it yet. */
export const DEFENSE = {
  walls: [
    {
      ...wall('wood_wall', 'Wooden Palisade', 1, 50, { wood: 5 }),
      mathTheme: 'perimeter / resource cost',
      desc: 'A quick fence of sharpened logs.',
    },
    {
      ...wall('stone_wall', 'Stone Rampart', 2, 160, { wood: 4, tools: 3 }),
      mathTheme: 'perimeter / area / cost',
      desc: 'Sturdy cut-stone walls that ring the village.',
    },
    {
      ...wall('gate', 'Oak Gate', 1, 90, { wood: 6, tools: 1 }),
      mathTheme: 'logic puzzles / counting',
      desc: 'A guarded way in and out of the walls.',
    },
  ],
  towers: [
    {
      ...tower('watchtower', 'Watchtower', 1, 4, { wood: 8 }),
      mathTheme: 'map coordinates / distance',
      desc: 'Spots creatures in the fog from afar.',
    },
    {
      ...tower('archer_tower', 'Archer Tower', 2, 5, { wood: 6, tools: 4 }),
      mathTheme: 'distance / timing / multiplication',
      desc: 'Looses arrows in timed volleys — repeated addition in action.',
    },
    {
      ...tower('magic_tower', 'Magic Tower', 3, 6, { tools: 6, knowledge: 10 }),
      mathTheme: 'patterns / sequences',
      desc: 'Channels number-magic in glowing sequences.',
    },
  ],
  creatures: [
    { id: 'goblin', name: 'Mischievous Goblin', threat: 1, weakness: 'counting', tone: 'cheeky' },
    { id: 'number_troll', name: 'Number Troll', threat: 2, weakness: 'arithmetic', tone: 'grumpy' },
    { id: 'shadow_crow', name: 'Shadow Crow', threat: 1, weakness: 'patterns', tone: 'tricky' },
    { id: 'crystal_wolf', name: 'Crystal Wolf', threat: 3, weakness: 'geometry', tone: 'noble' },
    { id: 'fog_imp', name: 'Fog Imp', threat: 1, weakness: 'estimation', tone: 'playful' },
    { id: 'riddle_dragon', name: 'Riddle Dragon', threat: 5, weakness: 'logic', tone: 'ancient' },
  ],
  missions: [
    {
      id: 'wall_perimeter',
      title: 'Protect the Farm',
      topic: 'perimeter',
      context: 'Perimeter = how many wall pieces ring an area.',
    },
    {
      id: 'tower_range',
      title: 'Range Check',
      topic: 'distance',
      context: 'Tower range × shots is repeated addition.',
    },
  ],
};
