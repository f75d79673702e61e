import { isRandomKey } from '../fields';
import type { ServerSettings } from '../settings';
import type { Stores } from '../stores';
import { makeThrottle } from './throttle';

export type Guesses = ReturnType<typeof makeGuesses>;

/**
 * Every request that could tell whether a key or a code exists asks here first. A miss is
 * counted; an address with too many is refused, hit or miss, or the refusal would tell.
 */
export function makeGuesses({ saves, classes }: Stores, settings: ServerSettings) {
  const keys = makeThrottle(settings.unknownKeyLimit, settings.now);
  const codes = makeThrottle(settings.unknownCodeLimit, settings.now);

  return {
    admitKey: (address: string, userKey: string): boolean =>
      isRandomKey(userKey) || keys.admit(address, userKey, saves.find(userKey) !== undefined),
    /** Boards show a player once, so whoever may claim code after code learns which ones exist. */
    admitSave(address: string, userKey: string, playerCode: string): boolean {
      const stored = saves.find(userKey);
      if (stored?.playerCode === playerCode) return true;
      // A new player's first load and first save count as one.
      return keys.admit(address, stored ? `${userKey} ${playerCode}` : userKey);
    },
    admitPlayerCode: (address: string, code: string): boolean =>
      codes.admit(address, code, saves.findByPlayerCode(code) !== undefined),
    admitClassCode: (address: string, code: string): boolean =>
      codes.admit(address, `class ${code}`, !!(classes.byCode(code) || classes.holderOf(code))),
  };
}
