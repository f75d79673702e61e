import { readRecord } from '../../../shared/stored';

/** Where a logout leaves a player's game on this device. */
export const backupKeys = (playerCode: string) => ({
  save: `zq_save_${playerCode}`,
  mastery: `zq_mastery_${playerCode}`,
  /** The key of the game's cloud save, and the session that opens it. */
  cloud: `zq_cloud_${playerCode}`,
});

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
