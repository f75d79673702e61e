/** What the parts of the adventure share. It imports types only, so all of them may read it. */
import type { Group, Object3D } from 'three';
import type { GroundRing } from '../engine/ground-ring';
import type { Fact } from './gathering/times-table-boxes';

export type LootKind = 'wood' | 'food' | 'stone' | 'gold';
export type DepositKind = 'stone' | 'gold' | 'aether';

/** Something that asks for a solved problem: a gather node, a worker's pack, a building's room. */
export interface ChallengeRecord {
  kind: LootKind;
  /** The loot. Most operations draw their own and write it here. */
  count: number;
  /** The number expected while the challenge is open. */
  answer?: number;
  multFact?: Fact | null;
  /** A worker's challenge pays no loot: it hands in his pack. */
  deliver?: () => void;
  /** A building's challenge offers the choice of operation, and wakes the building after paying. */
  wake?: () => void;
}

export interface GatherNode extends ChallengeRecord {
  g: Group;
  ready: boolean;
  canBeChopped: boolean;
  /** `fir` for wood, otherwise the kind. */
  species: string;
  /** Present once the fir's model has arrived. */
  treeObj?: Object3D;
  stumpObj?: Object3D;
  choppedDown?: boolean;
  growing?: boolean;
  growStart?: number;
  _fullScale?: number;
  /** False for a mine: it stays in sight and is ready again after `cooldown` ms. */
  respawn?: boolean;
  cooldown?: number;
  ring?: GroundRing;
  isMine?: boolean;
}

export interface Deposit {
  kind: DepositKind;
  x: number;
  z: number;
  occupied: boolean;
  g: Group;
  ring: GroundRing;
}

/** What a quest has built and how it is celebrated. */
export interface QuestBuildSpec {
  glb: string;
  /** The site: preset for test drivers, replaced by the player's choice. */
  pos: [x: number, z: number];
  foot: readonly [widthTiles: number, heightLimit: number];
  pad: number;
  ring: number;
  confetti?: number;
  label: string;
  reward: string;
  onBuilt: QuestBeat;
}

/** What happens once a quest's building has risen. */
export interface QuestBeat {
  /** A villager walks in with these words. */
  bark?: string;
  cinematic?: {
    title: string;
    subtitle: string;
    viewSize: number;
    panMs: number;
    holdMs: number;
    /** Where the camera goes, if not to the building. */
    at?: readonly [x: number, z: number];
  };
  revealCells?: number;
  /** Not celebrated, but paid with the tap that raises it. */
  knowledge?: number;
  mathTier?: number;
  eternalFlame?: boolean;
  /** The land answers with flowers, and the elder with this line. */
  worldResponse?: string;
}

export interface Foundation {
  g: Group;
  ring: GroundRing;
  spec: QuestBuildSpec;
}

/** A raised quest building. All but `group` is saved. */
export interface QuestBuilding {
  glb: string;
  foot: number;
  x: number;
  z: number;
  group: Group;
}

/** A villager who has walked in after a quest. */
export interface Mover {
  grp: Group;
  npc: { name: string; lines: readonly string[]; i: number };
  update(dt: number): void;
}

export type QuestStep = 'gather' | 'build' | 'wait';

interface AdventureState {
  /** The node the hero was sent to. It waits until he rests within reach, however long that takes. */
  pendingGather: GatherNode | null;
  /** Whose challenge is open. */
  advNode: ChallengeRecord | null;
  questIdx: number;
  qState: QuestStep;
  /** The quest's building while the player is still choosing its site. */
  placeChooser: QuestBuildSpec | null;
  foundation: Foundation | null;
  mathTier: number;
  /** The hero has been on the far bank; anomalies wait for that. */
  crossedThreshold: boolean;
  /** The elder, once his model has arrived. */
  guide: Group | null;
}

export const adventure: AdventureState = {
  pendingGather: null,
  advNode: null,
  questIdx: 0,
  qState: 'wait',
  placeChooser: null,
  foundation: null,
  mathTier: 1,
  crossedThreshold: false,
  guide: null,
};

export const gatherNodes: GatherNode[] = [];
export const DEPOSITS: Deposit[] = [];
export const questBuilds: QuestBuilding[] = [];
export const movers: Mover[] = [];
