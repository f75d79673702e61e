/**
 * Defines the worlds of the map, the modes played in them and the number of right answers that
 * opens each. The id unions let the compiler reject a misspelt id in the table, while worldRow
 * accepts any string, because saves hold plain text, and falls back to the first row. The rows are
 * in map order and not sorted by unlockAt: the academy opens at 300 but stands after the citadel,
 * which opens at 1400. Code that needs the worlds by unlock count must therefore sort them itself.
 */
export type WorldId =
  | 'village'
  | 'plains'
  | 'division'
  | 'caves'
  | 'forge'
  | 'treasury'
  | 'depths'
  | 'guildhall'
  | 'kingdom'
  | 'citadel'
  | 'academy'
  | 'cosmos';

/**
 * TaughtMode is derived from this union, and the help topics are checked against that. A new id
 * therefore needs a help topic before the code compiles, unless it begins with "divide_". Plain
 * "divide" has no underscore and stays a taught mode. The compiler does not ask for a row in
 * WORLDS, so a new id must also be placed in a world there.
 */
export type ModeId =
  | 'add'
  | 'subtract'
  | 'add_sub'
  | 'multiply'
  | 'divide'
  | 'divide_share'
  | 'divide_remainder'
  | 'divide_long'
  | 'divide_word'
  | 'fraction'
  | 'decimal'
  | 'percent'
  | 'ratio'
  | 'finance'
  | 'statistics'
  | 'algebra'
  | 'order_of_operations'
  | 'scientific_notation'
  | 'volume'
  | 'pythagorean'
  | 'conversion'
  | 'area'
  | 'angles'
  | 'squareroot'
  | 'negatives'
  | 'graphing'
  | 'exponent'
  | 'logarithm'
  | 'trig';

/** The modes with tips, a lesson and lines of their own. What mixes others, or is a form of division, can borrow them. */
export type TaughtMode = Exclude<ModeId, 'add_sub' | `divide_${string}`>;

/**
 * A mode opens by right answers or adult mode alone. A grade can open the world around it earlier:
 * with a gradeWorldUnlock of 250 the forge is open from the start, but its percent mode still
 * waits for 250 right answers. In the table no mode has a lower count than its world, and the
 * first mode has the same one.
 */
export interface Mode {
  id: ModeId;
  label: string;
  /** Right answers that open the mode. */
  unlockAt: number;
}

/**
 * One row of the map. Keep at least one mode in each row, since the first is taken as the main
 * one.
 */
export interface World {
  /**
   * Saves refer to a world by this id. After a renaming, worldRow would no longer find the old id
   * and would send those players to the first world.
   */
  id: WorldId;
  name: string;
  emoji: string;
  desc: string;
  /**
   * Not unique: the village and the treasury share one colour, so it cannot serve to tell worlds
   * apart.
   */
  color: string;
  /** The dark shade of the world's orb. */
  dark: string;
  /** Right answers that open the world. */
  unlockAt: number;
  /** The first one is the world's main mode. */
  modes: readonly Mode[];
}

/** The order counts: it is the order on the map, and later worlds pay more. */
export const WORLDS: readonly World[] = [
  {
    id: 'village',
    name: 'Village Square',
    emoji: '🏘️',
    desc: 'Master addition & subtraction',
    color: '#F59E0B',
    dark: '#78350F',
    unlockAt: 0,
    modes: [
      { id: 'add', label: '+ ADD', unlockAt: 0 },
      { id: 'subtract', label: '− SUBTRACT', unlockAt: 20 },
      { id: 'add_sub', label: '± MIXED', unlockAt: 50 },
    ],
  },
  {
    id: 'plains',
    name: 'Grass Plains',
    emoji: '🌳',
    desc: 'Master multiplication',
    color: '#10B981',
    dark: '#064E3B',
    unlockAt: 0,
    modes: [{ id: 'multiply', label: '× MULTIPLY', unlockAt: 0 }],
  },
  {
    id: 'division',
    name: 'Division Valley',
    emoji: '➗',
    desc: 'Master division — sharing, grouping & long division',
    color: '#06B6D4',
    dark: '#083344',
    unlockAt: 50,
    modes: [
      { id: 'divide', label: '÷ FACTS', unlockAt: 50 },
      { id: 'divide_share', label: '🍪 SHARING', unlockAt: 50 },
      { id: 'divide_remainder', label: 'R REMAINDERS', unlockAt: 70 },
      { id: 'divide_long', label: '⊟ LONG ÷', unlockAt: 85 },
      { id: 'divide_word', label: '📖 WORD', unlockAt: 95 },
    ],
  },
  {
    id: 'caves',
    name: 'Crystal Caves',
    emoji: '💎',
    desc: 'Conquer fractions & decimals',
    color: '#8B5CF6',
    dark: '#1E1B4B',
    unlockAt: 100,
    modes: [
      { id: 'fraction', label: '½ FRACTIONS', unlockAt: 100 },
      { id: 'decimal', label: '0.5 DECIMALS', unlockAt: 150 },
    ],
  },
  {
    id: 'forge',
    name: 'Iron Forge',
    emoji: '⚒️',
    desc: 'Conquer percentages & ratios',
    color: '#D97706',
    dark: '#451A03',
    unlockAt: 250,
    modes: [
      { id: 'percent', label: '% PERCENT', unlockAt: 250 },
      { id: 'ratio', label: '∶ RATIOS', unlockAt: 300 },
    ],
  },
  {
    id: 'treasury',
    name: 'Royal Treasury',
    emoji: '💰',
    desc: 'Master personal finance & statistics',
    color: '#F59E0B',
    dark: '#451A03',
    unlockAt: 400,
    modes: [
      { id: 'finance', label: '$ FINANCE', unlockAt: 400 },
      { id: 'statistics', label: '📊 STATISTICS', unlockAt: 450 },
    ],
  },
  {
    id: 'depths',
    name: 'Nether Depths',
    emoji: '🔥',
    desc: 'Algebra, order of operations & scientific notation',
    color: '#EF4444',
    dark: '#450A0A',
    unlockAt: 500,
    modes: [
      { id: 'algebra', label: 'x ALGEBRA', unlockAt: 500 },
      { id: 'order_of_operations', label: '() PEMDAS', unlockAt: 550 },
      { id: 'scientific_notation', label: '× SCIENTIFIC', unlockAt: 650 },
    ],
  },
  {
    id: 'guildhall',
    name: "Builder's Guild",
    emoji: '🪚',
    desc: 'Volume, Pythagorean theorem & unit conversions',
    color: '#78716C',
    dark: '#1C1917',
    unlockAt: 800,
    modes: [
      { id: 'volume', label: '□³ VOLUME', unlockAt: 800 },
      { id: 'pythagorean', label: '△ PYTHAGORAS', unlockAt: 860 },
      { id: 'conversion', label: '↔ CONVERSIONS', unlockAt: 920 },
    ],
  },
  {
    id: 'kingdom',
    name: 'Sky Kingdom',
    emoji: '☁️',
    desc: 'Command geometry & space',
    color: '#A78BFA',
    dark: '#2E1065',
    unlockAt: 900,
    modes: [
      { id: 'area', label: '□ AREA', unlockAt: 900 },
      { id: 'angles', label: '∠ ANGLES', unlockAt: 1000 },
    ],
  },
  {
    id: 'citadel',
    name: 'Sky Citadel',
    emoji: '🏰',
    desc: 'Roots, negatives & advanced ops',
    color: '#06B6D4',
    dark: '#0C2340',
    unlockAt: 1400,
    modes: [
      { id: 'squareroot', label: '√ ROOTS', unlockAt: 1400 },
      { id: 'negatives', label: '± NEGATIVES', unlockAt: 1600 },
    ],
  },
  {
    id: 'academy',
    name: 'Math Academy',
    emoji: '📐',
    desc: 'Coordinate planes, graphing & slope',
    color: '#10B981',
    dark: '#064E3B',
    unlockAt: 300,
    modes: [{ id: 'graphing', label: '📈 GRAPHING', unlockAt: 300 }],
  },
  {
    id: 'cosmos',
    name: 'The Cosmos',
    emoji: '🌌',
    desc: 'Powers, logarithms & trigonometry',
    color: '#EC4899',
    dark: '#3D0020',
    unlockAt: 2000,
    modes: [
      { id: 'exponent', label: 'xⁿ POWERS', unlockAt: 2000 },
      { id: 'logarithm', label: 'log LOGS', unlockAt: 2300 },
      { id: 'trig', label: 'θ TRIG', unlockAt: 2600 },
    ],
  },
];

/** The world that a save names; one that no longer exists counts as the first. */
export const worldRow = (id: string): World =>
  WORLDS.find(world => world.id === id) ?? (WORLDS[0] as World);
