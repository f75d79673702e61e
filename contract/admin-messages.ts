/*
 * Pairs each operator action with the fields it sends and the answer it brings: both interfaces
 * use the action names as keys, so `AdminAction`, read off the first, also picks the answer type
 * from the second.
 */
import type { Refused } from './sync-messages';

export interface AdminRequests {
  stats: object;
  /** Pages count from 1. */
  list_users: { page: number; search: string };
  /** Signed: a negative amount takes away. */
  give_gold: { user_key: string; amount: number };
  give_points: { user_key: string; amount: number };
  set_streak: { user_key: string; streak: number };
  remove_user: { user_key: string };
}
export type AdminAction = keyof AdminRequests;

export interface AdminUserRow {
  user_key: string;
  name: string;
  email: string;
  grade: string;
  total_correct: number;
  money: number;
  /** Days. */
  streak: number;
}

/**
 * `ok` tells the two shapes of each answer apart, so the fields beside it can be read only once it
 * is known to be true.
 */
export interface AdminAnswers {
  stats: { ok: true; total_users: number; total_correct: number; total_gold: number } | Refused;
  list_users: { ok: true; users: AdminUserRow[] } | Refused;
  give_gold: { ok: true; new_balance: number } | Refused;
  give_points: { ok: true; new_total: number } | Refused;
  set_streak: { ok: true } | Refused;
  /** Number of saves removed. */
  remove_user: { ok: true; deleted: number } | Refused;
}
