import { isRandomKey } from '../fields';
import type { SaveSummary } from '../saves/save-summary';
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

  const admitClassCode = (address: string, code: string): boolean =>
    codes.admit(address, `class ${code}`, !!(classes.byCode(code) || classes.holderOf(code)));

  return {
    admitKey: (address: string, userKey: string): boolean =>
      isRandomKey(userKey) || keys.admit(address, userKey, saves.find(userKey) !== undefined),
    /** Boards show a player once, so whoever may claim code after code learns which ones exist. */
    admitSave(address: string, userKey: string, save: SaveSummary): boolean {
      const { playerCode, teacherCode } = save;
      const stored = saves.find(userKey);
      // A saved class code is known from then on, and no look at its class would count.
      const isNewClass = !stored?.isTeacher || stored.teacherCode !== teacherCode;
      if (save.isTeacher && teacherCode && isNewClass && !admitClassCode(address, teacherCode)) {
        return false;
      }
      if (stored?.playerCode === playerCode) return true;
      // A new player's first load and first save count as one.
      return keys.admit(address, stored ? `${userKey} ${playerCode}` : userKey);
    },
    admitPlayerCode: (address: string, code: string): boolean =>
      codes.admit(address, code, saves.findByPlayerCode(code) !== undefined),
    admitClassCode,
  };
}
