import type { Database } from 'better-sqlite3';
import type { AdminUserRow } from '../../contract/admin-messages';
import type { ClassListRow, FactionRow, LeaderboardRow } from '../../contract/sync-messages';
import { LARGEST_CLASS } from '../classroom/class-store';
import { oneLine } from '../fields';
import { currentMondays } from './current-week';
import { plainAchievements, plainName } from './save-summary';

const BOARD_LENGTH = 100;
const USERS_A_PAGE = 20;

interface BoardRow extends Omit<LeaderboardRow, 'achievements'> {
  achievements: string;
}
interface ClassRow extends Omit<ClassListRow, 'isTeacher'> {
  isTeacher: number;
}

export type BoardStore = ReturnType<typeof makeBoardStore>;

/** Everything that reads many saves at once. */
export function makeBoardStore(db: Database) {
  // A count of a past week is history, not this week's score.
  const weeklyXP = 'case when week_start in (@monday, @otherMonday) then weekly_xp else 0 end';
  const boardColumns = `
    name, shown_correct as totalCorrect, ${weeklyXP} as weeklyXP, achievements, faction,
    shown_streak as dailyStreak
  `;
  const selectAllTime = db.prepare<[object], BoardRow>(`
    select ${boardColumns} from saves
    where on_boards = 1 and shown_correct > 0 and name <> ''
    order by shown_correct desc limit ${BOARD_LENGTH}
  `);
  const selectWeek = db.prepare<[object], BoardRow>(`
    select ${boardColumns} from saves
    where on_boards = 1 and week_start = @week and weekly_xp > 0 and name <> ''
    order by weekly_xp desc limit ${BOARD_LENGTH}
  `);
  const selectFactions = db.prepare<[object], FactionRow>(`
    select faction, members, (
      select total(points) from faction_weeks
      where week_start in (@monday, @otherMonday) and faction = faction_members.faction
    ) as total_xp
    from faction_members where members > 0
  `);
  const selectClass = db.prepare<[object], ClassRow>(`
    select name, grade, shown_correct as totalCorrect, shown_streak as dailyStreak,
      ${weeklyXP} as weeklyXP, is_teacher and teacher_code = @code and exists (
        select 1 from teacher_codes as held where held.code = @code and held.user_key in (
          select saves.user_key
          union all select account_key from guest_links where guest_key = saves.user_key
        )
      ) as isTeacher
    from (
      select * from saves
      -- The plus keeps this from walking all players in place of one class.
      where +on_boards = 1
        and ((class_code = @code and class_code <> '') or (is_teacher = 1 and teacher_code = @code))
      limit ${LARGEST_CLASS}
    ) as saves
    order by weeklyXP desc, totalCorrect desc
  `);
  const selectTotals = db.prepare<[], { users: number; correct: number; gold: number }>(`
    select count(*) as users, total(shown_correct) as correct, total(shown_money) as gold
    from saves where on_boards = 1
  `);
  const selectUsers = db.prepare<[object], AdminUserRow>(`
    select user_key, name, email, grade, shown_correct as total_correct, shown_money as money,
      shown_streak as streak
    from saves where @search = '' or instr(search_text, @search) > 0
    order by saved_at desc limit ${USERS_A_PAGE} offset @skipped
  `);

  const thisWeek = (now: number) => {
    const [monday, otherMonday = monday] = currentMondays(now);
    return { monday, otherMonday };
  };

  return {
    allTime: (now: number): LeaderboardRow[] => selectAllTime.all(thisWeek(now)).map(toBoardRow),
    /** Each of the two weeks is read in order from the index, then both are joined. */
    weekly(now: number): LeaderboardRow[] {
      return currentMondays(now)
        .flatMap(week => selectWeek.all({ ...thisWeek(now), week }))
        .sort((a, b) => b.weeklyXP - a.weeklyXP)
        .slice(0, BOARD_LENGTH)
        .map(toBoardRow);
    },
    factionWar: (now: number): FactionRow[] => selectFactions.all(thisWeek(now)),
    classList: (code: string, now: number): ClassListRow[] =>
      selectClass.all({ ...thisWeek(now), code }).map(({ isTeacher, ...row }) => ({
        ...row,
        name: plainName(row.name),
        grade: oneLine(row.grade),
        ...(isTeacher ? { isTeacher: true as const } : {}),
      })),
    totals: () => selectTotals.get() ?? { users: 0, correct: 0, gold: 0 },
    /** Newest save first; `search` is part of a name, an e-mail address or a key, in any case. */
    users: (page: number, search: string): AdminUserRow[] =>
      selectUsers.all({ search: search.toLowerCase(), skipped: (page - 1) * USERS_A_PAGE }),
  };
}

// Rows that an older version of the server wrote may hold anything.
const toBoardRow = (row: BoardRow): LeaderboardRow => ({
  ...row,
  name: plainName(row.name),
  faction: oneLine(row.faction),
  achievements: plainAchievements(JSON.parse(row.achievements)),
});
