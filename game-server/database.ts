/*
 * Opens the game server's SQLite file and brings its tables up to date before a caller gets the
 * connection. The file itself remembers how many steps of MIGRATIONS it has had, and migrate runs
 * the others in order. Part of the rules lives in the tables: cascades remove what hangs on a
 * deleted save or class, and triggers keep the faction sums, hand a class to the new key of its
 * code and take a retired code from those without its uid. Code that writes to saves therefore
 * leaves the sums alone.
 */
import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import SqliteDatabase, { type Database } from 'better-sqlite3';

/**
 * Steps from an empty file to the tables of today. A step that has run somewhere
 * never changes; new ones are added at the end.
 */
const MIGRATIONS = [
  `
  -- What boards and look-ups need of each save. The save itself can be megabytes
  -- long and lies in a table of its own, so that these rows stay quick to read.
  create table saves (
    user_key text primary key,
    referral_code text not null,
    player_code text not null,
    name text not null,
    email text not null,
    search_text text not null,
    grade text not null,
    faction text not null,
    achievements text not null,
    total_correct integer not null,
    money integer not null,
    daily_streak integer not null,
    best_streak integer not null,
    weekly_xp integer not null,
    week_start text not null,
    is_teacher integer not null,
    teacher_code text not null,
    class_code text not null,
    class_uid text not null,
    saved_at integer not null,
    -- One record of each player shows on the boards.
    on_boards integer not null default 1,
    -- What operator and friends have given since, and how much of it an answer has told the device.
    pending_money integer not null default 0,
    pending_correct integer not null default 0,
    pending_streak integer,
    told_money integer not null default 0,
    told_correct integer not null default 0,
    told_streak integer not null default 0,
    shown_money integer as (max(0, money + pending_money)) virtual,
    shown_correct integer as (max(0, total_correct + pending_correct)) virtual,
    shown_streak integer as (coalesce(pending_streak, daily_streak)) virtual
  );
  create index saves_by_total on saves (on_boards, shown_correct);
  create index saves_by_week on saves (on_boards, week_start, weekly_xp);
  create index saves_by_faction on saves (on_boards, faction, week_start, weekly_xp);
  create index saves_by_player_code on saves (player_code);
  create index saves_by_referral_code on saves (referral_code);
  create index saves_by_class on saves (class_code) where class_code <> '';
  create index saves_by_teacher_code on saves (teacher_code) where is_teacher = 1;
  create index saves_by_time on saves (saved_at);

  create table save_records (
    user_key text primary key references saves on delete cascade,
    state text not null,
    mastery text not null
  );

  -- Saves that another player, or a new game, has replaced under the same key.
  create table set_aside (
    user_key text not null,
    player_code text not null,
    total_correct integer not null,
    saved_at integer not null,
    state text not null,
    mastery text not null,
    primary key (user_key, player_code)
  );
  create index set_aside_by_player_code on set_aside (player_code);

  create table referrals (
    sender_key text not null,
    owner_key text not null,
    primary key (sender_key, owner_key)
  ) without rowid;
  create index referrals_by_owner on referrals (owner_key);

  -- Accounts whose owner has signed in once: from then on the address alone opens nothing.
  create table proven_accounts (user_key text primary key) without rowid;
  create table sessions (token_hash text primary key, user_key text not null) without rowid;
  create index sessions_by_key on sessions (user_key);

  create table classes (
    owner_uid text primary key,
    public_uid text not null unique,
    join_code text not null unique,
    owner_key text not null,
    name text not null,
    grade_level text not null,
    weekly_goal integer not null default 0
  );
  create index classes_by_owner on classes (owner_key);
  create table students (
    user_key text primary key,
    class_uid text not null references classes on delete cascade,
    name text not null,
    grade_level text not null,
    total_correct integer not null default 0,
    weekly_points integer not null default 0,
    accuracy integer not null default 0,
    streak integer not null default 0,
    improvement integer not null default 0,
    mastery text not null default '{}',
    joined_at integer not null,
    stats_at integer
  );
  create index students_by_class on students (class_uid);

  create table error_reports (
    sent_at integer not null,
    type text not null,
    message text not null,
    stack text not null,
    device text not null,
    version text not null,
    screen text not null,
    player_hash text not null,
    extra text not null
  );
  create index error_reports_by_time on error_reports (sent_at);
  create table telemetry (sent_at integer not null, type text not null, data text not null);
  create index telemetry_by_time on telemetry (sent_at);
  create table feedback (
    sent_at integer not null,
    type text not null,
    category text not null,
    message text not null,
    name text not null,
    grade text not null,
    version text not null,
    player_hash text not null
  );
  create index feedback_by_player on feedback (player_hash);

  create table hash_key (value blob not null);
  insert into hash_key values (randomblob(32));
  `,
  `
  -- A class code that a device made without a connection belongs to the first who saved it.
  create table teacher_codes (
    code text primary key,
    user_key text not null references saves on delete cascade,
    player_code text not null
  ) without rowid;
  create index teacher_codes_by_key on teacher_codes (user_key);
  insert or ignore into teacher_codes
    select teacher_code, user_key, player_code from saves
    where is_teacher = 1 and teacher_code <> '' order by rowid;

  -- The faction war's sums, kept up with every save. A week counts up to a billion points
  -- of a player, so that no crafted save takes a sum beyond whole numbers.
  create table faction_members (faction text primary key, members integer not null) without rowid;
  insert into faction_members values ('knights', 0), ('mages', 0), ('scholars', 0), ('wizards', 0);
  update faction_members set members =
    (select count(*) from saves where on_boards = 1 and faction = faction_members.faction);
  create table faction_weeks (
    week_start text not null,
    faction text not null,
    points integer not null,
    primary key (week_start, faction)
  ) without rowid;
  insert into faction_weeks
    select week_start, faction, sum(min(weekly_xp, 1000000000)) from saves
    where on_boards = 1 group by week_start, faction;
  drop index saves_by_faction;

  create view faction_changes (week_start, faction, points, sign) as select '', '', 0, 0;
  create trigger faction_changed instead of insert on faction_changes begin
    update faction_members set members = members + new.sign where faction = new.faction;
    insert into faction_weeks
      values (new.week_start, new.faction, new.sign * min(new.points, 1000000000))
      on conflict do update set points = points + excluded.points;
    delete from faction_weeks
      where week_start = new.week_start and faction = new.faction and points = 0;
  end;
  create trigger save_added after insert on saves begin
    insert into faction_changes values (new.week_start, new.faction, new.weekly_xp, new.on_boards);
  end;
  create trigger save_changed after update of on_boards, faction, week_start, weekly_xp on saves
  begin
    insert into faction_changes values
      (old.week_start, old.faction, old.weekly_xp, -old.on_boards),
      (new.week_start, new.faction, new.weekly_xp, new.on_boards);
  end;
  create trigger save_removed after delete on saves begin
    insert into faction_changes values (old.week_start, old.faction, old.weekly_xp, -old.on_boards);
  end;
  `,
  `
  -- Where a guest has signed in, the save under the guest's key stays behind. What belongs
  -- together is known by keys, which are secret, and never by player codes, which can be guessed.
  create table guest_links (
    account_key text not null references saves on delete cascade,
    guest_key text not null references saves on delete cascade,
    -- Of the account's game. The next player of a family account has another one.
    player_code text not null,
    -- Until somebody plays on under the guest's key.
    is_left integer not null default 1,
    primary key (account_key, guest_key)
  ) without rowid;
  create index guest_links_by_guest on guest_links (guest_key);
  -- Codes have hidden these. The account's next save links and hides what is the same player's.
  update saves set on_boards = 1 where on_boards = 0;

  create trigger teacher_code_moved after update of user_key on teacher_codes begin
    update classes set owner_key = new.user_key
      where join_code = new.code and owner_key = old.user_key;
  end;
  `,
  `
  -- Pupils know the code of their class, so once its teacher has deleted her game nobody gets it
  -- who lacks the uid that opened the class. Her other devices have that.
  create table retired_codes (code text primary key, class_uid text) without rowid;
  create trigger code_retired after insert on retired_codes begin
    delete from teacher_codes where code = new.code
      and user_key not in (select user_key from saves where class_uid = new.class_uid);
  end;
  `,
];

/**
 * The order matters: the folder has to exist before the file, the settings come before the first
 * transaction, and the tables are complete before the connection is returned. Whatever fails on
 * the way is thrown, so a caller never holds a database with half its tables.
 */
export function openDatabase(folder: string): Database {
  // SQLite creates a missing file but no missing folder. With recursive, a folder that is already
  // there is no error.
  mkdirSync(folder, { recursive: true });
  const db = new SqliteDatabase(join(folder, 'calcarion.db'));
  // Readers go on while a save is being written. Recent writes can lie in a second file beside the
  // database for a while, so a copy of the main file alone, taken while the server runs, may lack
  // them.
  db.pragma('journal_mode = WAL');
  // Every answered save is on the disk, even when the power fails right after.
  db.pragma('synchronous = FULL');
  // SQLite keeps this setting for each connection and not in the file, and ignores a change to it
  // inside a transaction, so it has to stand before migrate. The cascades rest on it: deleting a
  // row of saves takes its save_records, teacher_codes and guest_links along, and deleting a class
  // takes its students.
  db.pragma('foreign_keys = ON');
  migrate(db);
  return db;
}

/**
 * Position is the only name a step has. A file at version 2 has had the first two of the four
 * steps, so it gets the third and the fourth and is then marked 4. Putting a step in between or
 * taking one out would shift the count for files that exist already, which would then skip a step
 * or run one twice.
 */
function migrate(db: Database): void {
  // The number stands in the file's header and is 0 in a new file, so an empty database gets all
  // steps.
  const version = db.pragma('user_version', { simple: true }) as number;
  // With a version of 5 and four steps, slice would find nothing to run, but the mark would be set
  // back to 4. The newer server would later run its fifth step a second time, on tables that have
  // it already.
  if (version > MIGRATIONS.length) {
    // The caller gets an error and no connection, so nobody else could close the file.
    db.close();
    throw new Error('The data folder belongs to a newer version of the game server');
  }
  // SQLite can take back changes to tables as well as rows. When a step fails, all steps of this
  // start are undone together with the mark, and the next start begins from the same version.
  db.transaction(() => {
    // Later steps build on earlier ones. The third sets on_boards in saves, which fires the
    // trigger save_changed from the second: a hidden save with 30 points this week adds 0 for its
    // old state and 30 for its new one, so the faction sums stay right.
    for (const step of MIGRATIONS.slice(version)) db.exec(step);
    db.pragma(`user_version = ${MIGRATIONS.length}`);
  })();
}
