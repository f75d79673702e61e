/*
 * Remembers which accounts their owners have proven and which sessions are open for them.
 * `openSession` hands out the random token and stores only its hash, so `hasSession` hashes what
 * it is given before it looks. At a sign-in `markProven` must come before `openSession`, or the
 * first proof would delete the session just opened.
 */
import { createHash, randomBytes } from 'node:crypto';
import type { Database } from 'better-sqlite3';

export type AccountStore = ReturnType<typeof makeAccountStore>;

export function makeAccountStore(db: Database) {
  const insertProven = db.prepare('insert or ignore into proven_accounts (user_key) values (?)');
  const selectProven = db.prepare('select 1 from proven_accounts where user_key = ?');
  const deleteProven = db.prepare('delete from proven_accounts where user_key = ?');
  const insertSession = db.prepare('insert into sessions (token_hash, user_key) values (?, ?)');
  const selectSession = db.prepare('select 1 from sessions where token_hash = ? and user_key = ?');
  const deleteSessions = db.prepare('delete from sessions where user_key = ?');

  return {
    /** Until now anybody could get a session for this address, so those end. */
    markProven: db.transaction((userKey: string): void => {
      // `insert or ignore` changes one row at the first proof and none later, so further sign-ins
      // leave the sessions on other devices alone.
      if (insertProven.run(userKey).changes === 1) deleteSessions.run(userKey);
    }),
    isProven: (userKey: string): boolean => selectProven.get(userKey) !== undefined,
    openSession(userKey: string): string {
      const session = randomBytes(32).toString('hex');
      insertSession.run(hash(session), userKey);
      return session;
    },
    hasSession: (userKey: string, session: string): boolean =>
      selectSession.get(hash(session), userKey) !== undefined,
    forget(userKey: string): void {
      deleteSessions.run(userKey);
      deleteProven.run(userKey);
    },
  };
}

const hash = (session: string) => createHash('sha256').update(session).digest('hex');
