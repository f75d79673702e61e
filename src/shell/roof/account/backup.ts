import { readRecord, readStored, removeStored, writeStored } from '../../../shared/stored';
import { WEAKNESS_KEY } from '../../../shared/weakness-key';
import { MASTERY_KEY, SAVE_KEY } from '../../ground/state/save';

/** Where a logout leaves a player's game on this device. */
const backupKeys = (playerCode: string) => ({
  save: `zq_save_${playerCode}`,
  mastery: `zq_mastery_${playerCode}`,
  /** The key of the game's cloud save, the session that opens it, and whether only the server has its mastery map. */
  cloud: `zq_cloud_${playerCode}`,
});

const OTHERS = /^zq_(save|mastery|cloud)_[A-Z]/;

/** What the deletion of one player leaves on the device: the games that others have put away here. */
export function othersOnDevice(playerCode: string): [key: string, text: string][] {
  const own = Object.values(backupKeys(playerCode));
  try {
    return Object.entries(localStorage).filter(([key]) => OTHERS.test(key) && !own.includes(key));
  } catch {
    // Without a store, nobody has put anything away.
    return [];
  }
}

export interface SavedGame {
  state: Record<string, unknown>;
  mastery: Record<string, unknown> | null;
}

export interface ParkedGame extends SavedGame {
  cloud: Record<string, unknown> | null;
}

/** The game that was parked under this code, or null when none can be read. */
export function readBackup(playerCode: string): ParkedGame | null {
  const keys = backupKeys(playerCode);
  const state = readRecord(keys.save);
  if (!state?.name) return null;
  return { state, mastery: readRecord(keys.mastery), cloud: readRecord(keys.cloud) };
}

/**
 * Moves the game from its place in the store to that of its code. It is no copy, since a full
 * store has no room for one. Answers false, and leaves the store as it was, when it does not fit.
 */
export function parkGame(playerCode: string, game: Record<keyof ParkedGame, object>): boolean {
  const keys = backupKeys(playerCode);
  const before = [SAVE_KEY, MASTERY_KEY, WEAKNESS_KEY, ...Object.values(keys)].map(
    key => [key, readStored(key)] as const,
  );
  const clear = () => {
    for (const [key] of before) removeStored(key);
  };
  clear();
  const isParked =
    writeStored(keys.save, JSON.stringify(game.state)) &&
    writeStored(keys.mastery, JSON.stringify(game.mastery)) &&
    writeStored(keys.cloud, JSON.stringify(game.cloud));
  if (isParked) return true;
  clear();
  for (const [key, text] of before) if (text !== null) writeStored(key, text);
  return false;
}
