/*
 * Builds the answer for a request that is turned down.
 */
import type { Refusal, Refused } from '../contract/sync-messages';

export const refuse = (error: Refusal): Refused => ({ ok: false, error });
