import { randomBytes } from 'node:crypto';
import type { Database } from 'better-sqlite3';
import type { ClassStats } from '../../contract/classroom-messages';
import type { Student } from './class-report';

export interface SchoolClass {
  /** Opens the class; only its teacher gets it. */
  ownerUid: string;
  /** Names the class to its students and opens nothing. */
  publicUid: string;
  joinCode: string;
  ownerKey: string;
  name: string;
}

export interface NewClass {
  ownerKey: string;
  joinCode: string;
  name: string;
  grade: string;
}

interface StudentRow extends Omit<Student, 'mastery'> {
  mastery: string;
}

/** Three schools of 1000. Those who came first stay when somebody fills a class with invented pupils. */
export const LARGEST_CLASS = 3000;

export type ClassStore = ReturnType<typeof makeClassStore>;

export function makeClassStore(db: Database) {
  const classColumns = `
    owner_uid as ownerUid, public_uid as publicUid, join_code as joinCode, owner_key as ownerKey, name
  `;
  const selectClass = (condition: string) =>
    db.prepare<[string], SchoolClass>(
      `select ${classColumns} from classes where ${condition} limit 1`,
    );
  const selectByUid = selectClass('owner_uid = ?');
  const selectByCode = selectClass('join_code = ?');
  const selectByOwner = selectClass('owner_key = ?');
  // Without a connection a teacher gets a code of the device's own making.
  const selectHolder = db
    .prepare<[string], string>('select user_key from teacher_codes where code = ?')
    .pluck();
  // The plus looks among the player's own codes, so that its time tells nothing of others.
  const selectHeld = db.prepare('select 1 from teacher_codes where user_key = ? and +code = ?');
  const insertClass = db.prepare(`
    insert into classes (owner_uid, public_uid, join_code, owner_key, name, grade_level)
    values (@ownerUid, @publicUid, @joinCode, @ownerKey, @name, @grade)
  `);
  const updateGoal = db.prepare('update classes set weekly_goal = ? where owner_uid = ?');
  // A class that was made anew has another uid than the teacher's devices know.
  const retireCodes = db.prepare(`
    insert or replace into retired_codes
    select join_code, coalesce(nullif(@ownedUid, ''), owner_uid) from classes
      where owner_key = @userKey or owner_uid = @ownedUid
    union all
    select code, null from teacher_codes
      where user_key = @userKey and code not in (select join_code from classes)
  `);
  const deleteClasses = db.prepare('delete from classes where owner_key = ? or owner_uid = ?');

  const upsertStudent = db.prepare(`
    insert into students (user_key, class_uid, name, grade_level, joined_at)
    values (@userKey, @classUid, @name, @grade, @now)
    on conflict (user_key) do update set class_uid = excluded.class_uid, name = excluded.name,
      grade_level = excluded.grade_level, joined_at = excluded.joined_at
  `);
  const updateStats = db.prepare(`
    update students set total_correct = @total_correct, weekly_points = @weekly_points,
      accuracy = @accuracy_pct, streak = @current_streak, improvement = @improvement_score,
      mastery = @mastery, stats_at = @now
    where user_key = @userKey and (
      @classCode is null or class_uid = (select owner_uid from classes where join_code = @classCode)
    )
  `);
  // Pupils change their names. Another player's save under the key is none of this class.
  const selectStudents = db.prepare<[string], StudentRow>(`
    select coalesce(saves.name, students.name) as name, students.total_correct as totalCorrect,
      weekly_points as weeklyPoints, accuracy, streak, improvement, mastery,
      joined_at as joinedAt, stats_at as statsAt
    from (select * from students where class_uid = ? limit ${LARGEST_CLASS}) as students
    join classes on owner_uid = students.class_uid
    left join saves on saves.user_key = students.user_key and class_code = join_code
      and saves.name <> ''
    where not exists (
      -- Of the two places of a guest who has signed in, that of the game on the boards shows.
      select 1 from saves as own
      join guest_links on account_key = own.user_key or guest_key = own.user_key
      join students as other
        on other.user_key = iif(account_key = own.user_key, guest_key, account_key)
      where own.user_key = students.user_key and own.on_boards = 0
        and other.class_uid = students.class_uid
    ) order by 1
  `);
  const selectStudent = db.prepare('select 1 from students where user_key = ?');
  const deleteStudent = db.prepare('delete from students where user_key = ?');

  return {
    byUid: (ownerUid: string) => selectByUid.get(ownerUid),
    byCode: (joinCode: string) => selectByCode.get(joinCode),
    byOwner: (userKey: string) => selectByOwner.get(userKey),
    /** Key of the teacher whose save brought the code first. */
    holderOf: (code: string) => selectHolder.get(code),
    isOwner: (userKey: string, code: string): boolean =>
      selectByOwner.get(userKey)?.joinCode === code || selectHeld.get(userKey, code) !== undefined,
    /** Whether the player runs a class or is in one. */
    knows: (userKey: string): boolean =>
      (selectByOwner.get(userKey) ?? selectStudent.get(userKey)) !== undefined,
    create(newClass: NewClass): SchoolClass {
      const uids = { ownerUid: newUid(), publicUid: newUid() };
      insertClass.run({ ...newClass, ...uids });
      return { ...newClass, ...uids };
    },
    setGoal: (ownerUid: string, goal: number): void => {
      updateGoal.run(goal, ownerUid);
    },
    /** A student is in one class: joining another leaves the first. */
    join(userKey: string, classUid: string, name: string, grade: string, now: number): void {
      upsertStudent.run({ userKey, classUid, name, grade, now });
    },
    /** Answers false for a player who is in no class, or not in that of the code. */
    keepStats(
      userKey: string,
      stats: ClassStats,
      now: number,
      classCode: string | null = null,
    ): boolean {
      const mastery = JSON.stringify(stats.mastery);
      return updateStats.run({ ...stats, mastery, userKey, now, classCode }).changes === 1;
    },
    students: (classUid: string): Student[] =>
      selectStudents.all(classUid).map(row => ({ ...row, mastery: JSON.parse(row.mastery) })),
    /** Takes a player out of the class, and the classes that the player runs with all in them. */
    forget(userKey: string, ownedUid: string): void {
      deleteStudent.run(userKey);
      retireCodes.run({ userKey, ownedUid });
      deleteClasses.run(userKey, ownedUid);
    },
  };
}

const newUid = () => randomBytes(16).toString('hex');
