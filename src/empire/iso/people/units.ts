import type { Facing } from '../projection';

export type Job = 'fish' | 'farm' | 'gather' | 'carry' | 'wander' | 'hero';
export type Tool = 'hoe' | 'axe' | 'basket' | 'scroll' | 'pickaxe';

/** A villager, or the player's hero. */
export interface Unit {
  /** Position in tiles, between them while walking. */
  wx: number;
  wy: number;
  /** Where the walk leads. */
  tx: number;
  ty: number;
  state: 'idle' | 'walk';
  /** Frames until an idle unit sets off again. */
  stateTimer: number;
  /** What the unit does where it stands; nothing before its first choice. */
  job?: Job;
  /** Turning points of the walk, and the one that comes next. */
  path: { x: number; y: number }[];
  pathIdx: number;
  facing: Facing;
  /** Phase of the stride; grows with the way walked. */
  walkPhase: number;
  walkFrame: number;
  distMoved: number;
  color: string;
  pants: string;
  skin: string;
  hair: string;
  tool: Tool;
  isHero: boolean;
}

type Row = [
  x: number,
  y: number,
  tool: Tool,
  color: string,
  pants: string,
  skin: string,
  hair: string,
];

// biome-ignore format: a table
const VILLAGERS: Row[] = [
  [43, 43, 'hoe', '#DC2626', '#1E3A8A', '#FBBF24', '#1E293B'],
  [47, 43, 'axe', '#2563EB', '#78350F', '#F5CBA7', '#92400E'],
  [43, 47, 'basket', '#16A34A', '#374151', '#FDE68A', '#7C2D12'],
  [48, 47, 'scroll', '#CA8A04', '#374151', '#FDBA74', '#1E293B'],
  [45, 45, 'pickaxe', '#7C3AED', '#166534', '#FBBF24', '#431407'],
  [41, 45, 'basket', '#E11D48', '#312E81', '#FDE68A', '#78350F'],
  [47, 49, 'hoe', '#0891B2', '#374151', '#FDBA74', '#1E293B'],
  [48, 43, 'scroll', '#4F46E5', '#78350F', '#FBBF24', '#92400E'],
];
const HERO: Row = [50, 51, 'scroll', '#FCD34D', '#7C2D12', '#FBBF24', '#1E293B'];

function makeUnit(row: Row, stateTimer: number, walkPhase: number, facing: Facing): Unit {
  const [x, y, tool, color, pants, skin, hair] = row;
  return {
    wx: x,
    wy: y,
    tx: x,
    ty: y,
    state: 'idle',
    stateTimer,
    path: [],
    pathIdx: 0,
    facing,
    walkPhase,
    walkFrame: 0,
    distMoved: 0,
    color,
    pants,
    skin,
    hair,
    tool,
    isHero: row === HERO,
  };
}

/** Eight villagers, who set off one after another, and the hero. */
export const _initUnits = (): Unit[] => [
  ...VILLAGERS.map((row, i) => makeUnit(row, 30 + 55 * i, 1.2 * i, i % 2 === 0 ? 'nw' : 'se')),
  makeUnit(HERO, 90, 0, 'se'),
];
