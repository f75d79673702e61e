import { createHmac } from 'node:crypto';
import type { Database } from 'better-sqlite3';
import type { Feedback } from '../../contract/report-messages';

const KEPT_MS = 90 * 86_400_000;

/** The newest rows stay. With rows as small as the routes cut them, all three fit in 150 MB. */
const MOST_ROWS = { error_reports: 10_000, telemetry: 100_000, feedback: 10_000 };
type Table = keyof typeof MOST_ROWS;

export interface KeptError {
  type: string;
  message: string;
  stack: string;
  device: string;
  version: string;
  screen: string;
  playerCode: string;
  extra: string;
}

export type ReportStore = ReturnType<typeof makeReportStore>;

export function makeReportStore(db: Database, mostRows = MOST_ROWS) {
  const hashKey = db.prepare('select value from hash_key').pluck().get() as Buffer;
  // Player codes and cloud keys open whole games. The hash only tells which reports belong together.
  const hash = (secret: string) =>
    secret && createHmac('sha256', hashKey).update(secret).digest('hex');

  /** Makes the function that adds a row to a table and lets its oldest go. */
  function adding(table: Table, columns: string) {
    const insert = db.prepare(`insert into ${table} ${columns}`);
    const dropOldest = db.prepare(`delete from ${table} where rowid <= ?`);
    const add = db.transaction((row: object) => {
      dropOldest.run(Number(insert.run(row).lastInsertRowid) - mostRows[table]);
    });
    return (row: object): void => {
      // Each answer of a school brings one, and all would wait for the disk. A power failure may take the last.
      db.pragma('synchronous = NORMAL');
      try {
        add(row);
      } finally {
        db.pragma('synchronous = FULL');
      }
    };
  }

  const addError = adding(
    'error_reports',
    `(sent_at, type, message, stack, device, version, screen, player_hash, extra)
    values (@now, @type, @message, @stack, @device, @version, @screen, @playerHash, @extra)`,
  );
  const addEvent = adding('telemetry', '(sent_at, type, data) values (@now, @type, @data)');
  const addFeedback = adding(
    'feedback',
    `(sent_at, type, category, message, name, grade, version, player_hash)
    values (@now, @type, @category, @message, @name, @grade, @version, @playerHash)`,
  );
  const deleteFeedback = db.prepare('delete from feedback where player_hash = ?');
  const deleteOld = ['error_reports', 'telemetry'].map(table =>
    db.prepare(`delete from ${table} where sent_at < ?`),
  );

  return {
    keepError({ playerCode, ...report }: KeptError, now: number): void {
      addError({ ...report, playerHash: hash(playerCode), now });
    },
    keepEvent(type: string, data: string, now: number): void {
      addEvent({ now, type, data });
    },
    keepFeedback({ userKey, ...feedback }: Feedback, now: number): void {
      addFeedback({ ...feedback, playerHash: hash(userKey), now });
    },
    forget(userKey: string): void {
      deleteFeedback.run(hash(userKey));
    },
    /** Errors and events are of use for a season. */
    dropOld(now: number): void {
      for (const statement of deleteOld) statement.run(now - KEPT_MS);
    },
  };
}
