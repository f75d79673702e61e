import { readRecord, readStored, writeStored } from '../../shared/stored';
import { saveRecord } from './rules/save-record';
import type { Player, World } from './rules/world';

const SAVE_KEY = 'zq_iso_world_v5';
/** The main view's record, which this page only reads. */
const PLAYER_KEY = 'imperial_v3';

/** The save as this page last read or wrote it. */
let known: string | null = null;

export function readPlayer(): Player {
  const { totalCorrect, gender, name } = readRecord(PLAYER_KEY) ?? {};
  return {
    progress: Number.isFinite(totalCorrect) ? Math.max(0, Number(totalCorrect)) : 0,
    female: gender === 'f',
    name: typeof name === 'string' ? name : '',
  };
}

export function readSave(): Record<string, unknown> | null {
  known = readStored(SAVE_KEY);
  return readRecord(SAVE_KEY);
}

export function _saveWorld(world: World): void {
  const text = JSON.stringify(saveRecord(world));
  if (writeStored(SAVE_KEY, text)) known = text;
}

/** A forgotten tab must not undo what was played, or deleted, in another one: it takes that up instead. */
export function keepWorld(world: World): void {
  const isOvertaken = () => readStored(SAVE_KEY) !== known;
  const leave = () => isOvertaken() || _saveWorld(world);
  const comeBack = () => isOvertaken() && location.reload();
  addEventListener('pagehide', leave);
  addEventListener('focus', comeBack);
  document.addEventListener('visibilitychange', () => (document.hidden ? leave() : comeBack()));
}
