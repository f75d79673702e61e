import type { Database } from 'better-sqlite3';

export type ReferralStore = ReturnType<typeof makeReferralStore>;

export function makeReferralStore(db: Database) {
  const selectOwner = db
    .prepare<[string, string], string>(
      'select user_key from saves where referral_code >= ? and referral_code < ? order by rowid limit 1',
    )
    .pluck();
  const insert = db.prepare(
    'insert or ignore into referrals (sender_key, owner_key) values (?, ?)',
  );
  const remove = db.prepare('delete from referrals where sender_key = @key or owner_key = @key');

  return {
    /** The first player whose key begins with the code. Later ones with such a key take it from nobody. */
    ownerOf: (code: string): string | undefined =>
      // "~" comes after every letter and digit.
      selectOwner.get(code, `${code}~`),
    /** Answers whether the pair is new. */
    note: (sender: string, owner: string): boolean => insert.run(sender, owner).changes === 1,
    forget: (key: string): void => {
      remove.run({ key });
    },
  };
}
