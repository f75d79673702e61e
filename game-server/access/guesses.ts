import { isRandomKey } from '../fields';
import type { SaveRecord } from '../saves/save-store';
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

  return {
    admitKey: (address: string, userKey: string): boolean =>
      isRandomKey(userKey) || keys.admit(address, userKey, saves.find(userKey) !== undefined),
    /** Boards show a player once, so whoever may claim code after code learns which ones exist. */
    admitSave(address: string, userKey: string, save: SaveSummary): boolean {
      const { playerCode, teacherCode } = save;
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
    /** So that nobody fills the disk, a huge save counts as many. The same one again takes no more room. */
    admitLength(address: string, userKey: string, record: SaveRecord): boolean {
      const parts = Math.floor(JSON.stringify(record).length / USUAL_SAVE);
      const owner = `${userKey} ${record.state.playerCode}`;
      return Array.from({ length: parts }, (_, i) => `${owner} ${i}`).every(part =>
        room.admit(address, part),
      );
    },
    /** How long an address that was refused has to wait. */
    secondsLeft: (address: string): number =>
      Math.max(
        ...[keys, playerCodes, classCodes, room].map(guesses => guesses.secondsLeft(address)),
      ),
  };
}
