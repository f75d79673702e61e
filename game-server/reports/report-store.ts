import { createHmac } from 'node:crypto';
import type { Database } from 'better-sqlite3';
import type { Feedback } from '../../contract/report-messages';

const KEPT_MS = 90 * 86_400_000;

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

export function makeReportStore(db: Database) {
  const hashKey = db.prepare('select value from hash_key').pluck().get() as Buffer;
  // Player codes and cloud keys open whole games. The hash only tells which reports belong together.
  const hash = (secret: string) =>
    secret && createHmac('sha256', hashKey).update(secret).digest('hex');

  const insertError = db.prepare(`
    insert into error_reports
      (sent_at, type, message, stack, device, version, screen, player_hash, extra)
    values (@now, @type, @message, @stack, @device, @version, @screen, @playerHash, @extra)
  `);
  const insertEvent = db.prepare('insert into telemetry (sent_at, type, data) values (?, ?, ?)');
  const insertFeedback = db.prepare(`
    insert into feedback (sent_at, type, category, message, name, grade, version, player_hash)
    values (@now, @type, @category, @message, @name, @grade, @version, @playerHash)
  `);
  const deleteFeedback = db.prepare('delete from feedback where player_hash = ?');
  const deleteOld = ['error_reports', 'telemetry'].map(table =>
    db.prepare(`delete from ${table} where sent_at < ?`),
  );

  return {
    keepError({ playerCode, ...report }: KeptError, now: number): void {
      insertError.run({ ...report, playerHash: hash(playerCode), now });
    },
    keepEvent(type: string, data: string, now: number): void {
      insertEvent.run(now, type, data);
    },
    keepFeedback({ userKey, ...feedback }: Feedback, now: number): void {
      insertFeedback.run({ ...feedback, playerHash: hash(userKey), now });
    },
    forget(userKey: string): void {
      deleteFeedback.run(hash(userKey));
    },
    /** Errors and events are of use for a season; without an end they would fill the disk. */
    dropOld(now: number): void {
      for (const statement of deleteOld) statement.run(now - KEPT_MS);
    },
  };
}
