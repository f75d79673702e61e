import type { Refusal, Refused } from '../contract/sync-messages';

export const refuse = (error: Refusal): Refused => ({ ok: false, error });

/** For who has to wait before the next try. */
export const refuseFor = (seconds: number): Refused => ({
  ...refuse('too_many'),
  retry_after: seconds,
});
