import type { Mission, MissionProblem } from '../../../missions/mission';
import type { Random } from '../../../shared/random';
import type { Decor } from '../map/decor';
import type { IsoGrid, Point } from '../map/grid';
import type { Site } from '../map/sites';
import type { BuildingDefinition, BuildingId } from './catalogue';
import type { Resources } from './resources';
import type { ANIM } from './roles';

export interface Building {
  id: BuildingId;
  uid: string;
  /** The footprint's topmost tile. */
  ox: number;
  oy: number;
  level: number;
  xp: number;
  boostPct: number;
  boostUntil: number;
  mastered: number;
}

export interface Job {
  building: Building;
  /** Where its builder stands. */
  ap: Point;
  startAt: number;
  endAt: number;
  builder: Unit | null;
}

/** What a save keeps of a unit, besides its role, place and assignment. */
export interface Traits {
  name: string;
  level: number;
  xp: number;
  happiness: number;
  stamina: number;
  skill: number;
  productivity: number;
  isHero: boolean;
  heroAvatarId: string | null;
  visualVariant: string;
  stage: number;
  createdByPlayer: boolean;
  /** Right answers when the unit joined. */
  unlockedAt: number;
}

/** `side` looks right, `side2` left. */
export type Facing = 'front' | 'back' | 'side' | 'side2';

export interface Unit extends Traits {
  id: string;
  role: string;
  /** In words, for its card. */
  task: string;
  /** Set by the player; without one the unit follows its role. */
  assignment: string | null;
  gx: number;
  gy: number;
  dir: Facing;
  frame: number;
  animT: number;
  animState: keyof typeof ANIM;
  /** `work` is a stint at a workplace, `working` a construction job. */
  state: 'idle' | 'move' | 'work' | 'working' | 'rest';
  goalType: 'roam' | 'explore' | 'work' | 'rest' | 'job';
  /** Seconds left of a pause, and of a stint. */
  idleT: number;
  workT: number;
  /** The tiles still to be walked. */
  path: Point[];
  lastTX: number;
  lastTY: number;
  job: Job | null;
  /** Where it is heading or working now. */
  workBld: Building | null;
  /** The uid of the building that it belongs to, also while it is away. */
  workplace: string | null;
  /** The next stop of the explorers' tour. */
  wp: number;
}

export interface LogEntry {
  title: string;
  detail: string;
  type: string;
  icon: string;
}

export type Tallies = Record<string, { correct: number; attempts: number }>;

export interface Player {
  progress: number;
  female: boolean;
  name: string;
}

/** What the rules tell whoever shows the world. */
export interface WorldListener {
  toast(message: string): void;
  /** At a point of the picture, in pixels. */
  sparkle(at: Point): void;
  resourcesChanged(): void;
  buildersChanged(): void;
  buildingPlaced(def: BuildingDefinition): void;
  villagerShown(unit: Unit): void;
  discovered(entry: LogEntry): void;
  worthSaving(): void;
}

export interface Surroundings {
  /** In milliseconds; all times of the world are on this clock. */
  now(): number;
  random: Random;
  /** Asked at every use, since the player may be practising in another tab. */
  player(): Player;
  tell: WorldListener;
}

export interface World extends Surroundings {
  grid: IsoGrid;
  decor: Decor[];
  placed: Building[];
  units: Unit[];
  jobs: Job[];
  res: Resources;
  discoveries: Site[];
  discoveryLog: LogEntry[];
  mastery: { topics: Tallies; buildings: Tallies; roles: Tallies };
  mission: { building: Building; def: Mission; problem: MissionProblem; tries: number } | null;
  selectedVillager: Unit | null;
  /** Something may have come into sight, or gone out of it. */
  _fogDirty: boolean;
}
