import type { Refused } from '../../contract/sync-messages';
import { refuseFor } from '../answers';
import { isRandomKey } from '../fields';
import type { SaveSummary } from '../saves/save-summary';
import type { ServerSettings } from '../settings';
import type { Stores } from '../stores';
import { makeThrottle } from './throttle';

/** In characters. A player of the last rank has a save of this length, a new one of a tenth. */
const USUAL_SAVE = 120_000;

export type Guesses = ReturnType<typeof makeGuesses>;

/**
 * Every request that could tell whether a key or a code exists asks here first. A miss is
 * counted; an address with too many is refused, hit or miss, or the refusal would tell.
 */
export function makeGuesses(
  { saves, classes, bringsClass }: Stores,
  { unknownKeyLimit, unknownCodeLimit, unknownClassLimit, now }: ServerSettings,
) {
  const keys = makeThrottle(unknownKeyLimit, now);
  const playerCodes = makeThrottle(unknownCodeLimit, now);
  const classCodes = makeThrottle(unknownClassLimit, now);
  const room = makeThrottle(unknownKeyLimit, now);

  const admitClassCode = (address: string, code: string): boolean =>
    classCodes.admit(address, code, !!(classes.byCode(code) || classes.holderOf(code)));

  /** So that nobody fills the disk, a save takes as much room as so many usual ones. */
  function admitLength(address: string, save: string, length: number): boolean {
    const parts = Math.floor(length / USUAL_SAVE);
    return Array.from({ length: parts }, (_, i) => `${save} ${i}`).every(part =>
      room.admit(address, part),
    );
  }

  return {
    admitKey: (address: string, userKey: string): boolean =>
      isRandomKey(userKey) || keys.admit(address, userKey, saves.find(userKey) !== undefined),
    /** Boards show a player once, so whoever may claim code after code learns which ones exist. */
    admitSave(address: string, userKey: string, save: SaveSummary, length: number): boolean {
      const { playerCode, teacherCode } = save;
      if (!admitLength(address, `${userKey} ${playerCode}`, length)) return false;
      // A saved class code is known from then on, and no look at its class would count.
      if (bringsClass(userKey, save) && !admitClassCode(address, teacherCode)) return false;
      const stored = saves.find(userKey);
      if (stored?.playerCode === playerCode) return true;
      // A new player's first load and first save count as one.
      return keys.admit(address, stored ? `${userKey} ${playerCode}` : userKey);
    },
    admitPlayerCode: (address: string, code: string): boolean =>
      playerCodes.admit(address, code, saves.findByPlayerCode(code) !== undefined),
    admitClassCode,
    /** The answer to a request that was not admitted. */
    refuse: (address: string): Refused =>
      refuseFor(
        Math.max(
          ...[keys, playerCodes, classCodes, room].map(guesses => guesses.secondsLeft(address)),
        ),
      ),
  };
}
