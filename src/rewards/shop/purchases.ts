import type { PlayerState } from '../../shell/ground/state/player-state';
import type { Consumable } from './consumables';
import { type Upgrade, upgradeLevel } from './upgrades';

/** Why nothing was bought: no more can be held, or the purse is too small. */
export type Refusal = 'full' | 'poor';

/** Price of the next level. */
export const upgradePrice = (player: PlayerState, upgrade: Upgrade): number =>
  Math.round(upgrade.cost * upgrade.costMult ** upgradeLevel(player, upgrade.id));

export const isMaxed = (player: PlayerState, upgrade: Upgrade): boolean =>
  upgradeLevel(player, upgrade.id) >= upgrade.maxLvl;

export function buyNextLevel(player: PlayerState, upgrade: Upgrade): Refusal | null {
  if (isMaxed(player, upgrade)) return 'full';
  const price = upgradePrice(player, upgrade);
  if (player.money < price) return 'poor';
  player.money -= price;
  player.upgrades[upgrade.id] = upgradeLevel(player, upgrade.id) + 1;
  return null;
}

/** A player at the limit hears of that first, even when short of coins. */
export function buyConsumable(player: PlayerState, item: Consumable, now: number): Refusal | null {
  if (item.soldOut(player, now)) return 'full';
  if (player.money < item.price) return 'poor';
  player.money -= item.price;
  item.take(player, now);
  return null;
}
