import { ECONOMY } from '../../empire/catalogue/economy-tuning';
import { upgradeLevel } from '../../rewards/shop/upgrades';
import type { Random } from '../../shared/random';
import type { PlayerState } from '../../shell/ground/state/player-state';
import { WORLDS } from '../curriculum/worlds';

const BASE_COINS = 10;
const COMBO_COINS = 5;
const MAGNET_COINS = 5;
const TIER_BONUS = 0.18;
const DOUBLE_CHANCE = 0.15;

/** Worlds that an adult does not find too easy. */
const ADULT_WORLDS = ['citadel', 'cosmos'];
const BELOW_LEVEL_SHARE = 0.3;

export const isBelowLevel = (player: Pick<PlayerState, 'adultMode' | 'currentWorld'>): boolean =>
  player.adultMode && !ADULT_WORLDS.includes(player.currentWorld);

/** Halves go up, also where binary fractions leave one a hair short: 25 × 2.26 is 56.5. */
const wholeCoins = (amount: number) => Math.round(amount + 1e-9);

/** Coins for a right answer, before the purse's limit. `streak` counts this answer. */
export function answerGain(
  player: PlayerState,
  streak: number,
  goldMultiplier: number,
  random: Random,
): number {
  const comboStart = upgradeLevel(player, 'banner') >= 1 ? 2 : 3;
  const combo = Math.floor(streak / comboStart) * COMBO_COINS;
  const magnet = upgradeLevel(player, 'magnet') * MAGNET_COINS;
  const tier = Math.max(
    0,
    WORLDS.findIndex(world => world.id === player.currentWorld),
  );
  const coins = wholeCoins((BASE_COINS + combo + magnet) * (1 + TIER_BONUS * tier));
  const isLucky = random() < DOUBLE_CHANCE * upgradeLevel(player, 'charm');
  const share = isBelowLevel(player) ? BELOW_LEVEL_SHARE : 1;
  return wholeCoins(coins * (isLucky ? 2 : 1) * goldMultiplier * share * ECONOMY.earnRate);
}
