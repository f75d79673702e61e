/** Codes by which the server says no. Every refusal has status 200, except a missing app secret (403). */
export type Refusal =
  | 'unauthorized'
  | 'bad_request'
  | 'unknown_action'
  | 'not_found'
  | 'outdated'
  | 'sign_in_required'
  | 'too_many'
  | 'forbidden — sign in again as the operator'
  | 'not_owner'
  | 'not_in_class'
  | 'invalid_code'
  | 'teacher_cannot_join_own_class';

export interface Refused {
  ok: false;
  error: Refusal;
  /** With `too_many`: for how many more seconds. */
  retry_after?: number;
}

/** What the game knows about a player. The server keeps fields it does not know. */
export type StateRecord = Record<string, unknown>;
/** Fact key, such as `6x7`, to mastery level. */
export type MasteryRecord = Record<string, unknown>;

/** Where a player's game lay before a sign-in moved it. The record's `guestSaves` lists them. */
export interface GuestSave {
  key: string;
  code: string;
}

/** Body of a save: the whole record replaces the stored one. */
export interface CloudSaveRecord {
  /** The cloud key: an e-mail address after a sign-in, else a device id or a random id. */
  user_key: string;
  name: string;
  state: StateRecord;
  mastery: MasteryRecord;
  /** Referral code of the friend who brought this player. */
  claim_ref?: string;
  /**
   * The device counts `deeds` and `given` in the state. The save is refused as outdated while
   * the stored copy of the same game holds deeds that it lacks: load, merge and save again.
   * A load says the same with `merges=1`.
   */
  merges?: true;
}

/** Corrections by the operator that a device cannot read off the saved state. */
export interface Adjustment {
  /** Signed, to be added. */
  money?: number;
  /** Signed, to be added. */
  totalCorrect?: number;
  /** The new value. */
  dailyStreak?: number;
}

export interface LoadedSave {
  ok: true;
  state: StateRecord;
  mastery: MasteryRecord;
  /** Proves later requests for an account key without a new sign-in. */
  session?: string;
  adjust?: Adjustment;
  /** How many of the state's coins are a gift that no save holds yet. */
  gift?: number;
}

export interface RestoredSave extends Omit<LoadedSave, 'adjust' | 'gift'> {
  user_key: string;
}

export interface Done {
  ok: true;
  session?: string;
}

export interface DeleteRequest {
  user_key: string;
  /** The save that lists them may not have arrived yet. */
  guest_saves?: GuestSave[];
}

export interface LeaderboardRow {
  name: string;
  totalCorrect: number;
  weeklyXP: number;
  /** Achievement ids. */
  achievements: string[];
  /** Faction id or empty. */
  faction: string;
  dailyStreak: number;
  /** Two capitals. */
  country?: string;
}

export interface FactionRow {
  faction: string;
  total_xp: number;
  members: number;
}

export interface ClassListRow {
  name: string;
  grade: string;
  totalCorrect: number;
  dailyStreak: number;
  weeklyXP: number;
  /** Only on the teacher's own row. */
  isTeacher?: true;
}

/** All that a parent sees of a child. */
export interface ParentView {
  totalCorrect: number;
  dailyStreak: number;
  bestStreak: number;
  grade: string;
  /** Name of the rank. */
  rank: string;
}

/** A first sign-in finds no save yet, but proves the account. */
export type LoadAnswer = LoadedSave | (Refused & { session?: string });
export type SaveAnswer = Done | Refused;
export type RestoreAnswer = RestoredSave | Refused;
export type LeaderboardAnswer = { ok: true; leaderboard: LeaderboardRow[] } | Refused;
export type FactionWarAnswer = { ok: true; factions: FactionRow[] } | Refused;
export type ClassListAnswer = { ok: true; class: ClassListRow[] } | Refused;
export type ParentViewAnswer = { ok: true; player: ParentView } | Refused;
