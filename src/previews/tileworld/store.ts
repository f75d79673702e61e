import { keepRecords } from '../../shared/keep-records';
import { readRecord } from '../../shared/stored';
import { saveRecord } from './rules/save-record';
import type { Player, World } from './rules/world';

const SAVE_KEY = 'zq_iso_world_v5';
/** The main view's record, which this page only reads. */
const PLAYER_KEY = 'imperial_v3';

export function readPlayer(): Player {
  const { totalCorrect, gender, name } = readRecord(PLAYER_KEY) ?? {};
  return {
    progress: Number.isFinite(totalCorrect) ? Math.max(0, Number(totalCorrect)) : 0,
    female: gender === 'f',
    name: typeof name === 'string' ? name : '',
  };
}

/** Called a while before the save is read, since another window may still have to write it. */
export function keepWorld() {
  let kept: World;
  const { begin, save } = keepRecords({ [SAVE_KEY]: () => JSON.stringify(saveRecord(kept)) });
  return {
    _saveWorld: save,
    readSave(world: World) {
      kept = world;
      begin();
      return readRecord(SAVE_KEY);
    },
  };
}
