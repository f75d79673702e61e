import type { PlayerState } from '../../shell/ground/state/player-state';

export const FREE_COINS = 150;
const WAIT_MS = 5 * 60 * 1000;

/** Time until the next video pays, 0 or less when one is ready. */
export const freeCoinsWaitMs = (player: PlayerState, now: number): number =>
  // A time that lies ahead comes from a clock that was wrong.
  (player.lastRewardAdAt ?? 0) > now ? 0 : (player.lastRewardAdAt ?? 0) + WAIT_MS - now;
