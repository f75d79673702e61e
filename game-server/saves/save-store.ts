import { randomUUID } from 'node:crypto';
import type { Database } from 'better-sqlite3';
import type { GuestSave, MasteryRecord, StateRecord } from '../../contract/sync-messages';
import { deedsBeyond } from '../../src/shared/copies/deeds';
import { countFor, heldOf, type Pending } from './adjustments';
import { referralCodeOf } from './referral-code';
import { readGuestSaves, type SaveSummary, summarise } from './save-summary';

export interface StoredSave {
  userKey: string;
  playerCode: string;
  /** As the device sent it. */
  money: number;
  totalCorrect: number;
  /** With everything that is pending. */
  shown: { money: number; totalCorrect: number; dailyStreak: number };
  bestStreak: number;
  grade: string;
  pending: Pending;
  isTeacher: boolean;
  teacherCode: string;
  classCode: string;
  classUid: string;
}

export interface SaveRecord {
  state: StateRecord;
  mastery: MasteryRecord;
}

/** A save found by player code. `current` is missing when another player has the key now. */
export interface FoundSave {
  userKey: string;
  current?: StoredSave;
  read: () => SaveRecord;
}

interface SaveRow {
  user_key: string;
  player_code: string;
  money: number;
  total_correct: number;
  shown_money: number;
  shown_correct: number;
  shown_streak: number;
  best_streak: number;
  grade: string;
  pending_money: number;
  pending_correct: number;
  pending_streak: number | null;
  told_money: number;
  told_correct: number;
  told_streak: number;
  is_teacher: number;
  teacher_code: string;
  class_code: string;
  class_uid: string;
}

interface RecordRow {
  state: string;
  mastery: string;
}

/** The two records as JSON. */
export type RecordBytes = Record<keyof SaveRecord, Buffer>;

/** By these two copies of a game are compared. */
const COMPARED = ['deeds', 'given', 'money', 'totalCorrect', 'dailyStreak'] as const;
/** Each device counts its deeds. A school computer that forgets everything overnight is a new one every day. */
const MOST_COMPARED = 10_000;

export type SaveStore = ReturnType<typeof makeSaveStore>;

export function makeSaveStore(db: Database) {
  const selectSave = db.prepare<[string], SaveRow>('select * from saves where user_key = ?');
  const selectPlayer = db.prepare('select 1 from saves where user_key = ? and player_code = ?');
  const selectRecord = db.prepare<[string], RecordRow>(
    'select state, mastery from save_records where user_key = ?',
  );
  const selectBytes = db.prepare<[object], RecordBytes>(`
    select cast(mastery as blob) as mastery, cast(
      iif(@money is null, state, json_set(state, '$.money', cast(@money as integer))) as blob
    ) as state
    from save_records where user_key = @userKey
  `);
  const selectCompared = db
    .prepare<[string], string>(`
      select json_object(${COMPARED.map(field => `'${field}', state -> '${field}'`).join()})
      from save_records where user_key = ?
    `)
    .pluck();
  const selectLength = db
    .prepare<[string], number>(
      'select octet_length(state) + octet_length(mastery) from save_records where user_key = ?',
    )
    .pluck();
  const upsertSave = db.prepare(`
    insert into saves (
      user_key, referral_code, player_code, name, email, search_text, grade, faction, achievements,
      total_correct, money, daily_streak, best_streak, weekly_xp, week_start,
      is_teacher, teacher_code, class_code, class_uid, saved_at
    ) values (
      @userKey, @referralCode, @playerCode, @name, @email, @searchText, @grade, @faction, @achievements,
      @totalCorrect, @money, @dailyStreak, @bestStreak, @weeklyXP, @weekStart,
      @isTeacher, @teacherCode, @classCode, @classUid, @savedAt
    )
    on conflict (user_key) do update set
      player_code = excluded.player_code, name = excluded.name, email = excluded.email,
      search_text = excluded.search_text, grade = excluded.grade, faction = excluded.faction,
      achievements = excluded.achievements, total_correct = excluded.total_correct,
      money = excluded.money, daily_streak = excluded.daily_streak,
      best_streak = excluded.best_streak, weekly_xp = excluded.weekly_xp,
      week_start = excluded.week_start, is_teacher = excluded.is_teacher,
      teacher_code = excluded.teacher_code, class_code = excluded.class_code,
      class_uid = excluded.class_uid, saved_at = excluded.saved_at,
      -- The device now has what it was told; what came later goes on waiting.
      pending_money = pending_money - told_money,
      pending_correct = pending_correct - told_correct,
      pending_streak = case when told_streak then null else pending_streak end,
      told_money = 0, told_correct = 0, told_streak = 0
  `);
  const upsertRecord = db.prepare(`
    insert into save_records (user_key, state, mastery) values (?, ?, ?)
    on conflict (user_key) do update set state = excluded.state, mastery = excluded.mastery
  `);

  const setAside = db.prepare(`
    insert into set_aside (user_key, player_code, total_correct, saved_at, state, mastery)
    select user_key, player_code, total_correct, saved_at, state, mastery
    from saves join save_records using (user_key) where user_key = ?
    on conflict (user_key, player_code) do update set
      total_correct = excluded.total_correct, saved_at = excluded.saved_at,
      state = excluded.state, mastery = excluded.mastery
    where excluded.total_correct >= set_aside.total_correct
  `);
  const dropOutdone = db.prepare(
    'delete from set_aside where user_key = ? and player_code = ? and total_correct <= ?',
  );

  const holdTeacherCode = db.prepare(`
    insert or ignore into teacher_codes select @teacherCode, @userKey, @playerCode
    where not exists (
      select 1 from retired_codes where code = @teacherCode and class_uid is not @classUid
    )
  `);
  const takeTeacherCode = db.prepare(`
    update teacher_codes set user_key = @userKey
    where code = @teacherCode and user_key = @key and player_code = @code
  `);

  // Nobody has played in more places than that, and each would take time at every save.
  const linkGuest = db.prepare(`
    insert into guest_links (account_key, guest_key, player_code)
    select @userKey, user_key, @playerCode from saves
    where user_key = @key and player_code = @code and user_key <> @userKey
      and (select count(*) from guest_links where guest_key = @key or account_key = @userKey) < 40
    on conflict do update set player_code = excluded.player_code
  `);
  const playOnAsGuest = db.prepare('update guest_links set is_left = 0 where guest_key = ?');
  const selectLinked = db
    .prepare<[string, string], string>(`
      select guest_key from guest_links where account_key = ?
      union select account_key from guest_links where guest_key = ?
    `)
    .pluck();
  /** Of a guest's save and that of the account in which the game went on, the further one shows. */
  const chooseForBoards = db.prepare(`
    update saves set on_boards = not exists (
      select 1 from guest_links as link
      join saves as account on account.user_key = account_key
      join saves as guest on guest.user_key = guest_key
      where (account_key = saves.user_key or guest_key = saves.user_key)
        and account.player_code = link.player_code
        and (guest.player_code = link.player_code or is_left)
        and saves.user_key =
          iif(guest.shown_correct > account.shown_correct, account_key, guest_key)
    ) where user_key = ?
  `);
  const linkedTo = (userKey: string) => selectLinked.all(userKey, userKey);
  function refreshBoards(userKey: string): void {
    const linked = linkedTo(userKey);
    if (linked.length > 0) for (const key of [userKey, ...linked]) chooseForBoards.run(key);
  }

  function find(userKey: string): StoredSave | undefined {
    const row = selectSave.get(userKey);
    return row && toSave(row);
  }

  function read(userKey: string): SaveRecord | undefined {
    const row = selectRecord.get(userKey);
    return row && toRecord(row);
  }

  /** SQLite picks these out of a long record in a tenth of the time that it takes to read it whole. */
  const readCompared = (userKey: string): StateRecord =>
    // What a save lacks is null here.
    JSON.parse(selectCompared.get(userKey) ?? '{}', (_name, value) => value ?? undefined);

  /** Brings what waits beside the old copy and what the new one holds of it into agreement. */
  function settlePending(userKey: string, state: StateRecord, isCounted: boolean): StateRecord {
    const row = selectSave.get(userKey);
    if (!row || row.player_code !== summarise(state).playerCode) return state;
    const old = readCompared(userKey);
    if (!isCounted) return countFor(state, old, toldOf(row));
    noteTold(userKey, heldOf(toSave(row).pending, old, state));
    return state;
  }

  /**
   * Replaces the save under a key. Families share devices, and a device's key can
   * pass to the next player, so a save that this one would wipe out is set aside.
   */
  const replace = db.transaction((userKey: string, record: SaveRecord, now: number, isCounted) => {
    const summary = summarise(record.state);
    const state = settlePending(userKey, record.state, isCounted);
    const old = selectSave.get(userKey);
    if (old && endsAnotherGame(old, summary)) setAside.run(userKey);
    upsertSave.run({
      ...summary,
      userKey,
      referralCode: referralCodeOf(userKey),
      searchText: [summary.name, summary.email, userKey].join('\n').toLowerCase(),
      achievements: JSON.stringify(summary.achievements),
      isTeacher: Number(summary.isTeacher),
      savedAt: now,
    });
    upsertRecord.run(userKey, JSON.stringify(state), JSON.stringify(record.mastery));
    dropOutdone.run(userKey, summary.playerCode, summary.totalCorrect);
    playOnAsGuest.run(userKey);
    for (const guest of readGuestSaves(state.guestSaves)) {
      linkGuest.run({ ...summary, ...guest, userKey });
      keepClass(userKey, summary, guest);
    }
    if (summary.isTeacher && summary.teacherCode) holdTeacherCode.run({ ...summary, userKey });
    refreshBoards(userKey);
  });

  /** A teacher's code, and with it her class, comes along when her game moves to another key. */
  function keepClass(userKey: string, { isTeacher, teacherCode }: SaveSummary, from: GuestSave) {
    if (isTeacher) takeTeacherCode.run({ ...from, userKey, teacherCode });
  }

  const selectByCode = db.prepare<[string, string], { user_key: string; is_current: number }>(`
    select user_key, is_current from (
      select user_key, total_correct, saved_at, 1 as is_current from saves where player_code = ?
      union all
      select user_key, total_correct, saved_at, 0 from set_aside where player_code = ?
    ) order by total_correct desc, saved_at desc limit 1
  `);
  const selectAside = db.prepare<[string, string], RecordRow>(
    'select state, mastery from set_aside where user_key = ? and player_code = ?',
  );

  const selectFurther = db.prepare<[string], RecordRow>(`
    select state, mastery from saves join set_aside using (user_key, player_code)
    where user_key = ? and set_aside.total_correct > saves.total_correct
  `);

  /** A device that was behind has pushed the player's furthest save aside: it takes its place again. */
  function bringBackFurthest(userKey: string, now: number): void {
    const row = selectFurther.get(userKey);
    if (row) replace(userKey, toRecord(row), now, true);
  }

  /** The furthest save of a player, set aside or not. */
  function findByPlayerCode(playerCode: string): FoundSave | undefined {
    const found = playerCode ? selectByCode.get(playerCode, playerCode) : undefined;
    if (!found) return undefined;
    const userKey = found.user_key;
    const holder = find(userKey);
    const row = found.is_current ? selectRecord.get(userKey) : selectAside.get(userKey, playerCode);
    return {
      userKey,
      ...(holder?.playerCode === playerCode && { current: holder }),
      read: () => toRecord(row as RecordRow),
    };
  }

  /** Gives a player whose key belongs to somebody else now a key of their own. */
  const moveToNewKey = db.transaction((oldKey: string, record: SaveRecord, now: number) => {
    const userKey = randomUUID();
    const summary = summarise(record.state);
    replace(userKey, record, now, true);
    keepClass(userKey, summary, { key: oldKey, code: summary.playerCode });
    dropOutdone.run(oldKey, summary.playerCode, Number.MAX_SAFE_INTEGER);
    return userKey;
  });

  const markTold = db.prepare(`
    update saves set told_money = @money, told_correct = @totalCorrect, told_streak = @streak
    where user_key = @userKey
  `);
  const noteTold = (userKey: string, told: Pending) =>
    markTold.run({ ...told, streak: Number(told.dailyStreak !== null), userKey });
  const addPending = db.prepare(`
    update saves set
      pending_money = pending_money + max(@money, -shown_money),
      pending_correct = pending_correct + max(@totalCorrect, -shown_correct)
    where user_key = @userKey
  `);
  const setPendingStreak = db.prepare(
    'update saves set pending_streak = ?, told_streak = 0 where user_key = ?',
  );

  const deleteCopies = db.prepare('delete from set_aside where user_key = ? and player_code = ?');
  const deleteSave = db.prepare('delete from saves where user_key = ?');
  const remove = db.transaction((userKey: string): number => {
    const old = selectSave.get(userKey);
    if (!old) return 0;
    const copies = deleteCopies.run(userKey, old.player_code).changes;
    const linked = linkedTo(userKey);
    deleteSave.run(userKey);
    for (const key of linked) chooseForBoards.run(key);
    return 1 + copies;
  });

  /** Whether the save under the key is that of the player with this code. */
  const isPlayer = (userKey: string, playerCode: string): boolean =>
    selectPlayer.get(userKey, playerCode) !== undefined;

  return {
    find,
    read,
    /**
     * As stored, but for other coins. To read a huge save and write it again would keep
     * everybody else waiting.
     */
    readBytes: (userKey: string, money: number | null = null) =>
      selectBytes.get({ userKey, money }) as RecordBytes,
    isPlayer,
    /** An older game counts neither its deeds nor what it was given. */
    replace: (userKey: string, record: SaveRecord, now: number, isCounted = true) => {
      replace(userKey, record, now, isCounted);
    },
    /** Whether the stored copy of the same game holds deeds that this one lacks. */
    isOutdated: (userKey: string, state: StateRecord): boolean =>
      isPlayer(userKey, summarise(state).playerCode) &&
      deedsBeyond(readCompared(userKey), state) > 0,
    /** From how many bytes to how many the save under a key grows with this one. What is set aside stays. */
    growth(userKey: string, record: SaveRecord): { from: number; to: number } {
      const old = selectSave.get(userKey);
      const isReplaced = old && !endsAnotherGame(old, summarise(record.state));
      return {
        from: isReplaced ? (selectLength.get(userKey) ?? 0) : 0,
        to: lengthOf(record.state) + lengthOf(record.mastery),
      };
    },
    bringBackFurthest,
    findByPlayerCode,
    moveToNewKey,
    /** Notes what an answer tells the device; its next save closes just that. */
    markTold(userKey: string, told: Pending): void {
      noteTold(userKey, told);
    },
    /** Adds to what waits for a player. No balance falls below 0. */
    give(userKey: string, gift: { money?: number; totalCorrect?: number }): void {
      addPending.run({ money: 0, totalCorrect: 0, ...gift, userKey });
      refreshBoards(userKey);
    },
    setStreak(userKey: string, days: number): void {
      setPendingStreak.run(days, userKey);
    },
    /** Answers how many records are gone; other players' copies under the key stay. */
    remove,
    /** The same for a player whose key has passed to another one. */
    removeCopies: (userKey: string, playerCode: string): number =>
      deleteCopies.run(userKey, playerCode).changes,
  };
}

/** Every later save is compared with this one, and more would keep everybody else waiting each time. */
export const isComparable = (state: StateRecord): boolean =>
  JSON.stringify(COMPARED.map(field => state[field])).split(',').length <= MOST_COMPARED;

const lengthOf = (record: object) => Buffer.byteLength(JSON.stringify(record));

function endsAnotherGame(old: SaveRow, next: SaveSummary): boolean {
  if (!old.player_code) return false;
  if (old.player_code !== next.playerCode) return true;
  // Points that the operator took away are no lost progress.
  return old.total_correct + Math.min(0, old.told_correct) > next.totalCorrect;
}

const toldOf = (row: SaveRow): Pending => ({
  money: row.told_money,
  totalCorrect: row.told_correct,
  dailyStreak: row.told_streak ? row.pending_streak : null,
});

const toSave = (row: SaveRow): StoredSave => ({
  userKey: row.user_key,
  playerCode: row.player_code,
  money: row.money,
  totalCorrect: row.total_correct,
  shown: {
    money: row.shown_money,
    totalCorrect: row.shown_correct,
    dailyStreak: row.shown_streak,
  },
  bestStreak: row.best_streak,
  grade: row.grade,
  pending: {
    money: row.pending_money,
    totalCorrect: row.pending_correct,
    dailyStreak: row.pending_streak,
  },
  isTeacher: row.is_teacher === 1,
  teacherCode: row.teacher_code,
  classCode: row.class_code,
  classUid: row.class_uid,
});

const toRecord = (row: RecordRow): SaveRecord => ({
  state: JSON.parse(row.state),
  mastery: JSON.parse(row.mastery),
});
