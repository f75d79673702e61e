/*
 * Lists the upgrades on sale and reads how far a player has come in each. The rows are fixed data,
 * while the levels lie in `player.upgrades` under the row's `id`, so a changed id would make a
 * level already bought read as 0.
 */
import { type PlayerState, state } from '../../shell/ground/state/player-state';

export interface Upgrade {
  /** Key of the level in the save. */
  id: string;
  name: string;
  icon: string;
  desc: string;
  maxLvl: number;
  /** Price of the first level; each further one costs `costMult` times as much. */
  cost: number;
  /**
   * The two rows with a factor of 1 have a single level, so their price has no next step to rise
   * to.
   */
  costMult: number;
}

export const UPGRADES: readonly Upgrade[] = [
  {
    id: 'pickaxe',
    name: 'Diamond Pickaxe',
    icon: '⛏️',
    desc: '+15% gold per answer',
    maxLvl: 5,
    cost: 100,
    costMult: 1.8,
  },
  {
    id: 'tome',
    name: 'Enchanted Tome',
    icon: '📕',
    desc: 'Streak grace on miss',
    maxLvl: 1,
    cost: 500,
    costMult: 1,
  },
  {
    id: 'banner',
    name: 'Quest Banner',
    icon: '🚩',
    desc: 'Combos start at 2',
    maxLvl: 1,
    cost: 400,
    costMult: 1,
  },
  {
    id: 'charm',
    name: 'Lucky Charm',
    icon: '🍀',
    desc: '15% double gold',
    maxLvl: 3,
    cost: 200,
    costMult: 2,
  },
  {
    id: 'crown',
    name: 'Royal Crown',
    icon: '👑',
    desc: '+10% gold per level',
    maxLvl: 5,
    cost: 300,
    costMult: 1.7,
  },
  {
    id: 'magnet',
    name: 'Coin Magnet',
    icon: '🧲',
    desc: '+5 gold on combos',
    maxLvl: 3,
    cost: 250,
    costMult: 1.6,
  },
];

/**
 * An upgrade never bought has no entry and counts as level 0, which makes its first price the
 * plain `cost`.
 */
export const upgradeLevel = (player: PlayerState, id: string): number => player.upgrades[id] ?? 0;

export const getUpgradeLevel = (id: string): number => upgradeLevel(state, id);
