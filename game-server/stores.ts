import type { Database } from 'better-sqlite3';
import { makeAccountStore } from './access/account-store';
import { makeClassStore } from './classroom/class-store';
import { makeReportStore } from './reports/report-store';
import { makeBoardStore } from './saves/board-store';
import { makeReferralStore } from './saves/referral-store';
import { makeSaveStore } from './saves/save-store';
import { readGuestSaves, type SaveSummary } from './saves/save-summary';

export type Stores = ReturnType<typeof makeStores>;

export function makeStores(db: Database) {
  const accounts = makeAccountStore(db);
  const saves = makeSaveStore(db);
  const boards = makeBoardStore(db);
  const referrals = makeReferralStore(db);
  const classes = makeClassStore(db);
  const reports = makeReportStore(db);

  function eraseKey(userKey: string): number {
    const save = saves.find(userKey);
    classes.forget(userKey, save?.isTeacher ? save.classUid : '');
    referrals.forget(userKey);
    accounts.forget(userKey);
    reports.forget(userKey);
    return saves.remove(userKey);
  }

  /** Whether anything is kept under the key: a save, a class or a place in one. */
  const knows = (userKey: string): boolean =>
    saves.find(userKey) !== undefined || classes.knows(userKey);

  /** Whether a save brings a class code that is not yet its player's. */
  function bringsClass(userKey: string, { isTeacher, teacherCode }: SaveSummary): boolean {
    if (!isTeacher || !teacherCode || classes.isOwner(userKey, teacherCode)) return false;
    const stored = saves.find(userKey);
    return !stored?.isTeacher || stored.teacherCode !== teacherCode;
  }

  return {
    accounts,
    saves,
    boards,
    referrals,
    classes,
    reports,
    knows,
    bringsClass,
    /** Gives a friend coins for a player they brought, once for each. */
    thankFriend: db.transaction((newcomer: string, friend: string, money: number): void => {
      if (referrals.note(newcomer, friend)) saves.give(friend, { money });
    }),
    /** Erases all that is kept of a player, also from before a sign-in. Answers how many saves that were. */
    erasePlayer: db.transaction((userKey: string, namedGuestSaves?: unknown): number => {
      const lists = [saves.read(userKey)?.state.guestSaves, namedGuestSaves];
      let erased = 0;
      for (const { key, code } of lists.flatMap(readGuestSaves)) {
        erased +=
          saves.find(key)?.playerCode === code ? eraseKey(key) : saves.removeCopies(key, code);
      }
      return erased + eraseKey(userKey);
    }),
  };
}
