import { countOf, fieldsOf, isNumber, listOf } from '../../../shared/saved-values';
import { isRecord } from '../../../shared/stored';
import { isSlotId, type SlotId } from '../building/building-registry';
import type { Cell } from '../building/wall-grid';
import { readTimesTables, type TimesTables } from '../gathering/times-table-boxes';
import { MEMORIES } from '../story-lines';

export const SAVE_VERSION = 2;

interface Spot {
  x: number;
  z: number;
}

export interface SavedBuilding extends Spot {
  id: SlotId;
  ry: number;
  level: number;
}

export interface SavedQuestBuilding extends Spot {
  glb: string;
  foot: number;
}

export interface AdventureSave {
  v: number;
  ts: number;
  /** The knowledge count is stored as `know`. */
  RES: Record<string, number>;
  questIdx: number;
  qState: 'gather' | 'wait';
  hero: Spot | null;
  buildings: SavedBuilding[];
  walls: Cell[];
  quests: SavedQuestBuilding[];
  mult?: TimesTables;
  mems: number[];
  felled: Spot[];
}

const WORLD_REACH = 148;
/** Every rung up to the saved one is generated, so a damaged number must not be endless. */
const HIGHEST_RUNG = 10_000;
const HIGHEST_LEVEL = 99;
/** A bare file name: nothing in it can lead out of the buildings' folder. */
const MODEL_NAME = /^\w[\w-]*\.glb$/;

const inWorld = (value: unknown): value is number =>
  isNumber(value) && Math.abs(value) <= WORLD_REACH;

/** The entries of a stored list that can be read. */
const readAll = <T>(list: unknown, read: (entry: unknown) => T | null): T[] =>
  listOf(list)
    .map(read)
    .filter(entry => entry !== null);

const readSpot = (entry: unknown): Spot | null =>
  isRecord(entry) && inWorld(entry.x) && inWorld(entry.z) ? { x: entry.x, z: entry.z } : null;

function readBuilding(entry: unknown): SavedBuilding | null {
  const spot = readSpot(entry);
  if (!spot || !isRecord(entry) || !isSlotId(entry.id)) return null;
  const ry = isNumber(entry.ry) ? entry.ry : 0;
  return { id: entry.id, ...spot, ry, level: countOf(entry.level, 1, HIGHEST_LEVEL) };
}

function readQuestBuilding(entry: unknown): SavedQuestBuilding | null {
  const spot = readSpot(entry);
  if (!spot || !isRecord(entry)) return null;
  const { glb, foot } = entry;
  if (typeof glb !== 'string' || !MODEL_NAME.test(glb)) return null;
  return { glb, foot: isNumber(foot) && foot > 0 && foot <= 12 ? foot : 4, ...spot };
}

const readCell = (entry: unknown): Cell | null =>
  Array.isArray(entry) &&
  entry.length === 2 &&
  entry.every(at => Number.isInteger(at) && inWorld(at * 2))
    ? (entry as Cell)
    : null;

const readWallet = (stored: unknown): AdventureSave['RES'] =>
  Object.fromEntries(
    Object.entries(fieldsOf(stored))
      .filter(([, amount]) => isNumber(amount))
      .map(([name, amount]) => [name, countOf(amount)]),
  );

const readMemory = (index: unknown): number | null =>
  index === countOf(index, 0, MEMORIES.length - 1) ? (index as number) : null;

/** A bad entry is left out and the rest kept. Null when the text is no adventure save at all. */
export function parseSave(text: string | null): AdventureSave | null {
  let stored: unknown;
  try {
    stored = JSON.parse(text ?? '');
  } catch {
    return null;
  }
  if (!isRecord(stored) || countOf(stored.v) < SAVE_VERSION) return null;
  return {
    v: SAVE_VERSION,
    ts: countOf(stored.ts),
    RES: readWallet(stored.RES),
    questIdx: countOf(stored.questIdx, 0, HIGHEST_RUNG),
    // A quest is always taken up again at its gathering.
    qState: 'gather',
    hero: readSpot(stored.hero),
    buildings: readAll(stored.buildings, readBuilding),
    walls: readAll(stored.walls, readCell),
    quests: readAll(stored.quests, readQuestBuilding),
    mult: isRecord(stored.mult) ? readTimesTables(stored.mult) : undefined,
    mems: [...new Set(readAll(stored.mems, readMemory))],
    felled: readAll(stored.felled, readSpot),
  };
}

/** What a player has achieved, without what changes by itself: the clock, his step and the gold, which the pool keeps. */
export function progressOf(text: string | null): string | null {
  const save = parseSave(text);
  return (
    save &&
    JSON.stringify({ ...save, ts: 0, hero: null, felled: [], RES: { ...save.RES, gold: 0 } })
  );
}
