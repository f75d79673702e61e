import { isRandomKey } from '../fields';
import type { SaveRecord } from '../saves/save-store';
import type { SaveSummary } from '../saves/save-summary';
import type { ServerSettings } from '../settings';
import type { Stores } from '../stores';
import { makeThrottle } from './throttle';

/** In bytes. A player of the last rank has a save of this length, a new one of a tenth. */
const USUAL_SAVE = 120_000;

export type Guesses = ReturnType<typeof makeGuesses>;

/**
 * Every request that could tell whether a key or a code exists asks here first. An address
 * with too many guesses is refused, right or wrong, or the refusal would tell.
 */
export function makeGuesses(
  { saves, classes, knows, bringsClass }: Stores,
  { unknownKeyLimit, unknownCodeLimit, unknownClassLimit, now }: ServerSettings,
) {
  const keys = makeThrottle(unknownKeyLimit, now);
  const playerCodes = makeThrottle(unknownCodeLimit, now);
  const classCodes = makeThrottle(unknownClassLimit, now);
  const friendCodes = makeThrottle(unknownKeyLimit, now);
  const room = makeThrottle(unknownKeyLimit, now);

  const admitClassCode = (address: string, code: string): boolean =>
    classCodes.admit(address, code, () => !!(classes.byCode(code) || classes.holderOf(code)));

  /** So that nobody fills the disk, a huge save counts as many; later only what it grows by does. */
  function admitLength(address: string, userKey: string, record: SaveRecord): boolean {
    const { from, to } = saves.growth(userKey, record);
    const parts = Math.floor(to / USUAL_SAVE) - Math.floor(from / USUAL_SAVE);
    return Array.from({ length: Math.max(0, parts) }).every(() => room.admit(address));
  }

  /**
   * Each new player counts, also one whose key has been somebody's before. To have asked for
   * the key counts no more then, so that a first load and a first save are one.
   */
  function admitPlayer(address: string, userKey: string): boolean {
    const isAdmitted = keys.admit(address);
    if (isAdmitted) keys.forget(address, userKey);
    return isAdmitted;
  }

  return {
    admitKey: (address: string, userKey: string): boolean =>
      isRandomKey(userKey) || keys.admit(address, userKey, () => knows(userKey)),
    admitPlayer,
    /** Right ones count, too: whoever has saved a code finds it. */
    admitPlayerCode: (address: string, code: string): boolean => playerCodes.admit(address, code),
    admitClassCode,
    /** `friendCode` may be empty. To give its owner coins takes a moment, which would tell of the owner. */
    admitSave(
      address: string,
      userKey: string,
      record: SaveRecord,
      save: SaveSummary,
      friendCode: string,
    ): boolean {
      // A saved class code is known from then on, and no look at its class would count.
      if (bringsClass(userKey, save) && !admitClassCode(address, save.teacherCode)) return false;
      if (friendCode && !friendCodes.admit(address, friendCode)) return false;
      if (!admitLength(address, userKey, record)) return false;
      const goesOn =
        saves.isPlayer(userKey, save.playerCode) || (!saves.find(userKey) && knows(userKey));
      return goesOn || admitPlayer(address, userKey);
    },
    /** How long an address that was refused has to wait. */
    secondsLeft: (address: string): number =>
      Math.max(
        ...[keys, playerCodes, classCodes, friendCodes, room].map(guesses =>
          guesses.secondsLeft(address),
        ),
      ),
  };
}
