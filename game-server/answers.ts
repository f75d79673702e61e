import type { Refusal, Refused } from '../contract/sync-messages';

export const refuse = (error: Refusal): Refused => ({ ok: false, error });

export const refuseFor = (seconds: number): Refused => ({
  ...refuse('too_many'),
  retry_after: seconds,
});
