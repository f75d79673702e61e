import { readRecord } from '../../shared/stored';

/** Where a logout leaves a player's game on this device. */
export const backupKeys = (playerCode: string) => ({
  save: `zq_save_${playerCode}`,
  mastery: `zq_mastery_${playerCode}`,
});

export interface SavedGame {
  state: Record<string, unknown>;
  mastery: Record<string, unknown> | null;
}

/** The game that was parked under this code, or null when none can be read. */
export function readBackup(playerCode: string): SavedGame | null {
  const keys = backupKeys(playerCode);
  const state = readRecord(keys.save);
  return state?.name ? { state, mastery: readRecord(keys.mastery) } : null;
}
